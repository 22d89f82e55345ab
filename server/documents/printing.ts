/** A document on paper: its lines as a spreadsheet, or else a sample. */
import { randomUUID } from 'node:crypto';
import { lineTypes } from '../company/lineTypes';
import { COMPANY_CURRENCY } from '../company/organisation';
import { nameOf } from '../company/people';
import { SAMPLE } from '../files';
import type { Caller } from '../http/call';
import { textOf } from '../http/input';
import { notFound } from '../http/refusal';
import type { StoredDocument } from './document';
import { amountOf, typeOf } from './document';

type Row = (string | number)[];

function rowsOf({ language, say }: Caller, document: StoredDocument): Row[] {
  const { description, claim_line = [] } = document.content;
  return [
    [typeOf(document, language).type ?? '', document.document_num],
    [nameOf(document.owner, language) ?? '', textOf(description)],
    [],
    ...claim_line.map((line) => [
      lineTypes[language].find(({ type_id }) => type_id === line.type_id)?.type ?? '',
      textOf(line.receipt_currency),
      line.receipt_amount ?? 0,
    ]),
    [],
    [say('Total', '合计'), COMPANY_CURRENCY, amountOf(document)],
  ];
}

/** Cells between tabs. An entered text must neither end its cell nor be run as a formula. */
function asSpreadsheet(rows: readonly Row[]): string {
  const cellOf = (cell: Row[number]) =>
    typeof cell === 'number' ? cell : cell.replace(/\s+/g, ' ').replace(/^(?=[=+\-@"])/, "'");
  return `\uFEFF${rows.map((row) => row.map(cellOf).join('\t')).join('\r\n')}`;
}

/** Answers the name under which the file is kept. */
export function printDocument(caller: Caller, document: StoredDocument, templateId?: number): string {
  const template = typeOf(document).exp_print_template_list?.find(({ id }) => id === templateId);
  if (templateId !== undefined && !template) throw notFound();
  if (template?.format_type !== 'excel') return SAMPLE.invoice;
  const name = `${randomUUID()}.xls`;
  caller.state.files.set(name, new TextEncoder().encode(asSpreadsheet(rowsOf(caller, document))));
  return name;
}
