/*
 * Serves the ledger lists, single ledgers, their history, their completion marks and their shares.
 * Lists are built from rows that pair a ledger with its presented header and, at line level, one
 * live line, so that one table of filters serves both levels. A change of status is appended to
 * `state.ledgers.marks` instead of being written on the ledger, and shares are likewise records of
 * their own. The two handlers that take a batch check every entry before they write the first.
 */
import type { LedgerKind } from '@contract/api/ledgers';
import { ledgerColumns, ledgerConfigs } from '../company/ledgers';
import { isEmployed } from '../company/people';
import type { Call } from '../http/call';
import { done, paged, PRODUCT, routes } from '../http/call';
import type { Fields } from '../http/input';
import { idsOf, numberOf, recordsOf } from '../http/input';
import { badRequest, notFound } from '../http/refusal';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf } from '../http/search';
import { allowed, isOwn, isShared, ledgerWith, mayRead, mayUse } from '../ledgers/access';
import type { Ledger, Line } from '../ledgers/ledger';
import { allLedgers, liveLines, remainingOf } from '../ledgers/ledger';
import { findLedger, presentHeader, presentHistory, presentLedger } from '../ledgers/present';

/**
 * At line level a ledger gives several rows, which share the one header presented for it.
 */
interface Row {
  ledger: Ledger;
  header: ReturnType<typeof presentHeader>;
  /** At line level. */
  line?: Line;
}

/**
 * The keys are the names of the body's fields. `remaining_amount` is the filter that changes its
 * source with the level: a row with a line is compared by that line's remainder, a row without one
 * by the header's.
 */
const FILTERS: Filters<Row> = {
  ledger_header_id: oneOf(({ header }) => header.id),
  status: oneOf(({ header }) => header.status),
  line_status: oneOf(({ line }) => line?.status),
  number: like(({ header }) => header.number),
  supplier_id: oneOf(({ header }) => header.supplier_id),
  creation_date: between(({ header }) => header.creation_date),
  comments: like(({ line }) => line?.comments),
  remaining_amount: between(({ header, line }) => (line ? remainingOf(line) : header.remaining_amount)),
};

function listLedgers(c: Call, kind: LedgerKind) {
  const { state, body } = c.var;
  // Only 'Y' asks for ledgers shared with the caller; any other value, or none, lists the caller's
  // own.
  const isListed = body['ledger_share'] === 'Y' ? isShared : isOwn;
  const rows = allLedgers(state)
    .filter(({ config }) => config.id === numberOf(body['ledger_config_id']) && config.ledger_type === kind)
    .filter((ledger) => isListed(c.var, ledger))
    .toReversed()
    .flatMap((ledger): Row[] => {
      const row = { ledger, header: presentHeader(ledger) };
      // A ledger without live lines gives no row at line level, though the header level still
      // lists it.
      return body['type'] === 'line' ? liveLines(ledger).map((line) => ({ ...row, line })) : [row];
    });
  // Filtering and paging count rows, so a ledger with three matching lines takes up three entries,
  // each presented with its one line. At header level `line` is undefined and no narrowing is
  // passed on.
  return done(
    c,
    paged(filtered(rows, body, FILTERS), body, ({ ledger, line }) => presentLedger(ledger, line && [line])),
  );
}

/** All of them, or after a refusal none. */
function setStatus(c: Call) {
  const { state, userId, body } = c.var;
  const { ledger_type: level, status } = body;
  if (status !== 'complete' && status !== 'incomplete') throw badRequest('There is no such status.', '状态无效。');
  const ledgers = allLedgers(state);
  const marks = idsOf(body['ids']).map((id) => {
    const ledger = allowed(c.var, ledgerWith(ledgers, level, id), mayUse);
    const lines = liveLines(ledger).filter((line) => (level === 'header' || line.id === id) && line.status !== status);
    return { ledger_header_id: ledger.id, ledger_line_ids: lines.map((line) => line.id) };
  });
  // Reached only when every id has passed; from here on nothing in the loop refuses.
  for (const mark of marks)
    state.ledgers.marks.push({ ...mark, status, created_by: userId, creation_date: Date.now() });
  return done(c);
}

/**
 * Takes the level from the table name, so 'payment_ledger_line' gives 'line'. The pattern is
 * anchored at both ends, and a name with anything before or after is refused as not found. The
 * comparison also narrows the type from string to the two levels.
 */
function levelIn(table: string) {
  const level = /^(?:payment|lease_contract)_ledger_(header|line)$/.exec(table)?.[1];
  if (level !== 'header' && level !== 'line') throw notFound();
  return level;
}

/**
 * At line level `id` is a line's id: `ledgerWith` finds the ledger by it, and the same id then
 * narrows the history to that line. At header level the history of the whole ledger is given. This
 * asks for `mayRead`, where a change of status asks for `mayUse`.
 */
function history(c: Call, table: string, id: number | undefined) {
  const level = levelIn(table);
  const ledger = allowed(c.var, ledgerWith(allLedgers(c.var.state), level, id), mayRead);
  const page_info = presentHistory(ledger, level === 'line' ? id : undefined);
  return done(c, { page_info, total_count: page_info.length });
}

/**
 * Gate for listing, adding and removing shares: each of them needs `isOwn`, so having a ledger
 * shared with you is not enough to pass it on.
 */
const ownLedger = (c: Call, { ledger_header_id }: Fields) =>
  allowed(c.var, ledgerWith(allLedgers(c.var.state), 'header', numberOf(ledger_header_id)), isOwn);

function addShares(c: Call) {
  const { state, userId, json } = c.var;
  const wanted = recordsOf(json).map((entry) => {
    // A missing `share_id` becomes 0, so that the check below has a number to look up.
    const [ledger, share_id = 0] = [ownLedger(c, entry), numberOf(entry['share_id'])];
    if (ledger.config.ledger_setup?.standard_share_flag !== 'Y' || entry['share_type'] !== 'U' || !isEmployed(share_id))
      throw badRequest('The ledger cannot be shared with them.', '无法与所选对象共享该台账。');
    return { ledger, share_id };
  });
  // The caller, and people whom the ledger already reaches, are passed over without a refusal.
  // `isShared` is asked with the recipient's id in place of the caller's, and afresh for each
  // entry.
  for (const { ledger, share_id } of wanted) {
    if (share_id === userId || isShared({ state, userId: share_id }, ledger)) continue;
    const made = { id: state.newId('other'), created_by: userId, creation_date: Date.now() };
    state.ledgers.shares.push({
      ...made,
      share_type: 'U',
      share_id,
      ledger_config_id: ledger.config.id,
      ledger_header_id: ledger.id,
    });
  }
  return done(c);
}

function removeShare(c: Call, id: number | undefined) {
  const { ledgers } = c.var.state;
  // The share is looked up first because it names the ledger whose ownership counts. Spreading an
  // unmatched `find` gives an empty object, so an unknown id reaches `ownLedger` without a ledger
  // id instead of failing on destructuring.
  ownLedger(c, { ...ledgers.shares.find((share) => share.id === id) });
  ledgers.shares = ledgers.shares.filter((share) => share.id !== id);
  return done(c);
}

export const ledgerRoutes = routes()
  .get(`${PRODUCT}/ledgerConfig`, (c) => done(c, ledgerConfigs[c.var.language]))
  .get(`${PRODUCT}/ledgerColumn/:table`, (c) => done(c, ledgerColumns(c.var.say, levelIn(c.req.param('table')))))
  .post(`${PRODUCT}/document/v2/list/paymentLedgerForUser`, (c) => listLedgers(c, 'payment'))
  .post(`${PRODUCT}/document/v2/list/leaseContractLedger`, (c) => listLedgers(c, 'lease_contract'))
  .post(`${PRODUCT}/ledger/findByIds`, (c) => {
    // Ids for which `findLedger` gives nothing are dropped, so the count may be lower than the
    // number of ids sent.
    const found = idsOf(c.var.body['ids']).flatMap((id) => findLedger(c.var, c.var.body['ledger_type'], id) ?? []);
    return done(c, { page_info: found, total_count: found.length });
  })
  .post(`${PRODUCT}/paymentLedger/updateStatus`, setStatus)
  .get(`${PRODUCT}/ledgerUpdateHistory/findHistory/:table/:id`, (c) =>
    history(c, c.req.param('table'), numberOf(c.req.param('id'))),
  )
  .post(`${PRODUCT}/ledgerShare/findByLedger`, (c) => {
    const { id } = ownLedger(c, c.var.body);
    return done(
      c,
      c.var.state.ledgers.shares.filter(({ ledger_header_id }) => ledger_header_id === id),
    );
  })
  .post(`${PRODUCT}/ledgerShare/batchInsert`, addShares)
  .delete(`${PRODUCT}/ledgerShare/:id`, (c) => removeShare(c, numberOf(c.req.param('id'))));
