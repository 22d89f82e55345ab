/** The document engine on the real data engine, and that on the demo company over HTTP. */
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { ClaimModification, DocumentEngineResult, EngineOption } from '@contract/engine';
import type { AjaxWrapper, HttpRequest } from '@contract/server';
import { createDataEngine } from '@engines/data';
import { keyFieldOf } from '@engines/data/keyFields';
import { DocumentEngine } from '@engines/document';
import { expect, it } from 'vitest';
import { documentTypes, isCreatable, TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import type { Client } from '../testing/company';
import { openCompany } from '../testing/company';

/**
 * Both days are epoch milliseconds of midnight at a fixed +08:00 offset, so the time zone of the
 * machine that runs the tests doesn't shift them.
 */
const MONDAY = Date.parse('2025-06-02T00:00+08:00');
const TUESDAY = Date.parse('2025-06-03T00:00+08:00');

/**
 * Keyed by `column_type`. Each value is truthy, because `filledIn` passes over falsy ones. A
 * `pair_date` is two timestamps joined by a comma, here Monday and then Tuesday.
 */
const TYPED_VALUES: Record<string, unknown> = {
  amount: '12.34',
  decimal: '2.5',
  integer: '2',
  text: 'C-2041',
  textarea: 'Fair',
  checkbox: 'Y',
  date: MONDAY,
  pair_date: `${MONDAY},${TUESDAY}`,
};

/**
 * Every lookup of this data engine goes through the client's own `body` call, so it is answered as
 * that person. The body is wrapped in `{ data }`, the shape in which the ajax function hands over
 * a response.
 */
function optionFor(client: Client): EngineOption {
  const dataEngine = createDataEngine();
  const ajax = async ({ method = 'GET', url, data }: HttpRequest) => ({ data: await client.body(method, url, data) });
  dataEngine.setAjaxWrapper({ getAjax: () => ajax } as AjaxWrapper);
  return { dataEngine };
}

/** A typed value, or else the first of the company's values, which must have a display text. */
async function valueFor(column: ColumnDefinition, option: EngineOption): Promise<unknown> {
  const type = column.column_type;
  if (type in TYPED_VALUES) return TYPED_VALUES[type];
  // Only the first record counts. A type without records gives undefined, and `filledIn` then
  // leaves the column empty.
  const [record] = await option.dataEngine.getWebConfig(type);
  const value = record?.[keyFieldOf(type)];
  // The column type is the assertion message, so a failure names the kind of value that has no
  // display text.
  if (value) expect(await DocumentEngine.stringifyColumns([{ column, value }], option), type).not.toEqual(['']);
  return value;
}

/** Enters something in every open column that is empty. */
async function filledIn(result: DocumentEngineResult, option: EngineOption): Promise<DocumentEngineResult> {
  // Edits are gathered against the claim as it came in and applied together at the end. What the
  // engine works out from one edit therefore doesn't change which other columns count as empty.
  const edits: ClaimModification[] = [];
  async function fill(prefix: string, record: ClaimHeader, columns?: ColumnSet) {
    for (const [name, column] of Object.entries(columns?.hash ?? {})) {
      const value = column.read_only === 'Y' ? undefined : await valueFor(column, option);
      // A column that holds 0 counts as empty too. `tax_amount` is left out by name, even when it
      // is open.
      if (value && !record[name] && name !== 'tax_amount') edits.push({ path: prefix + name, value });
    }
  }
  const { claim, config } = result;
  await fill('', claim, config.columns);
  // A line and its column configuration belong together by index, so the first line is edited
  // under `claim_line/0/`.
  for (const [index, line] of (claim.claim_line ?? []).entries()) {
    await fill(`claim_line/${index}/`, line as ClaimHeader, config.claim_line?.[index]?.columns);
  }
  return result.engine.modifyClaim(edits);
}

/**
 * `in` asks whether the key exists, not whether it has a value: `totalsOf({})` has all four keys,
 * each undefined. The list of totals thus stands in one place only.
 */
const isTotal = ({ application_column_name: name }: ColumnDefinition) => name in totalsOf({});

const totalsOf = ({ total_amount, total_pay_amount, advance_amount, leave_day }: ClaimHeader) => ({
  total_amount,
  total_pay_amount,
  advance_amount,
  leave_day,
});

const typesWithTotals = documentTypes.en.filter((type) => isCreatable(type) && type.columns?.some(isTotal));

it.each(typesWithTotals)('a $type is filled in, submitted and opened again', async (type) => {
  // A type that must follow a request needs a company with approved ones; the others start in the
  // empty company without a link.
  const mustFollow = type.request_required_flag === 'Y';
  const { alice } = await openCompany(mustFollow ? 'approvedRequests' : 'empty');
  const option = optionFor(alice);
  const preceding = (await alice.documents()).find((it) => it.header_type_id === type.preceding_types?.[0]?.type_id);
  const start = { header_type_id: type.type_id, linking_header_id: mustFollow ? preceding?.header_id : undefined };
  const { engine, misc } = await DocumentEngine.createClaim(start, option);
  // Normal line types are preferred. The advance types are used only when there are no normal
  // ones, and when both are missing the claim gets no lines.
  const lineTypes = misc.validNormalType?.length ? misc.validNormalType : (misc.validAdvanceType ?? []);
  // Adds one line for each valid type, since every `__NEXT__` appends another.
  const lined = await engine.modifyClaim(lineTypes.map((value) => ({ path: 'claim_line/__NEXT__/type_id', value })));
  const { claim, engine: filled } = await filledIn(lined, option);
  // Filling in the open columns must be enough for the engine to have no complaint before the
  // claim is sent.
  expect(await filled.checkClaim()).toEqual([]);
  // A request that takes invoices back has no figure of its own.
  const figure = claim.total_amount || claim.advance_amount || claim.leave_day;
  expect(Boolean(figure)).toBe(!type.internal_type?.startsWith('request_invoice_'));

  const sent = await alice.submit({ ...claim, ignore_warning: 'Y' });
  // No edits are passed, so this shows what the engine makes of the stored document by itself.
  const opened = await DocumentEngine.modifyClaim(await alice.open(sent), [], { ...option, readOnly: true });
  expect(opened.claim.status).toBe('submitted');
  // The server's answer and the reopened document must both carry the totals that the engine
  // worked out before submission.
  expect([totalsOf(sent), totalsOf(opened.claim)]).toEqual([totalsOf(claim), totalsOf(claim)]);
  expect(totalsOf(await DocumentEngine.copyInitClaim(opened.claim, option))).toEqual(totalsOf(claim));
});

it('agrees with the totals of the documents that an ordinary day starts with', async () => {
  const { alice } = await openCompany('base');
  const option = optionFor(alice);
  const documents = await alice.documents();
  // Without this the loop below would pass on an empty list.
  expect(documents).not.toEqual([]);
  for (const stored of await Promise.all(documents.map((document) => alice.open(document)))) {
    // With an empty list of edits, any difference from the stored amounts comes from the engine's
    // own calculation.
    const { claim } = await DocumentEngine.modifyClaim(stored, [], option);
    expect([claim.total_amount, claim.advance_amount], stored.description ?? '').toEqual([
      stored.total_amount,
      stored.advance_amount,
    ]);
  }
});

it('takes expenses from the pool and repays an advance', async () => {
  const { alice, bob, carol } = await openCompany('base');
  const option = optionFor(alice);
  const init_claim = { description: 'Fair', claim_line: [{ type_id: LINE.advance, receipt_amount: 10 }] };
  const request = await DocumentEngine.createClaim({ header_type_id: TYPE.advanceRequest, init_claim }, option);
  const advance = await alice.submit(request.claim);
  // The approvals are awaited in turn: bob decides step 0 and carol step 1, each with the path id
  // from the workflow that submitting returned.
  for (const [step, approver] of [bob, carol].entries()) {
    await approver.decide('approved', { path_id: advance.workflow?.[step]?.path_id });
  }

  const expenses = (await alice.pool()).filter((expense) => expense.receipt_amount);
  const { engine } = await DocumentEngine.createClaim({ header_type_id: TYPE.dailyClaim }, option);
  // The order matters: `__LAST__` means the line that the `__NEXT__` edit before it has appended,
  // so both link ids land on the advance line and not on an expense.
  const { claim } = await engine.modifyClaim([
    ...expenses.map(({ expense_id }) => ({ path: 'claim_line/__NEXT__/expense_id', value: expense_id })),
    { path: 'claim_line/__NEXT__/type_id', value: LINE.advance },
    { path: 'claim_line/__LAST__/link_header_id', value: advance.header_id },
    { path: 'claim_line/__LAST__/link_line_id', value: advance.claim_line?.[0]?.line_id },
  ]);
  // Lines keep the order of the edits, so the repayment of 10 comes after the expenses.
  const amounts = [...expenses.map((expense) => expense.receipt_amount), 10];
  expect(claim.claim_line?.map((line) => line.receipt_amount)).toEqual(amounts);
  expect(claim.claim_line?.at(-1)?.['_DE:offset_amount']).toBe(10);
  expect(totalsOf(await alice.save(claim))).toEqual(totalsOf(claim));
});

it('budget lines that were just worked out fit, though they leave a part of the total open', async () => {
  const { alice } = await openCompany('empty');
  const option = optionFor(alice);
  const start = await DocumentEngine.createClaim({ header_type_id: TYPE.purchaseRequest }, option);
  const { claim, engine } = await start.engine.modifyClaim([
    { path: 'claim_line/__NEXT__/type_id', value: start.misc.validNormalType?.[0] },
    { path: 'claim_line/0/price', value: 900 },
    ...[30, 250, 40].map((budget_amount) => ({ path: 'budget_line/__NEXT__', value: { budget_amount } })),
    { path: '_DE:budget_line_amount_to_ratio', value: 1 },
  ]);
  // 30, 250 and 40 of 900 are 3.33, 27.78 and 4.44 percent when rounded singly, 35.55 together.
  // The whole 320 is 35.56 percent, and the missing 0.01 is expected on the line of 250.
  expect(claim.budget_line?.map(({ ratio }) => ratio)).toEqual([3.33, 27.79, 4.44]);
  // Only complaints about budget lines matter here; the rest of the request is not filled in.
  expect((await engine.checkClaim()).filter(({ type }) => type === 'budget_line')).toEqual([]);
});
