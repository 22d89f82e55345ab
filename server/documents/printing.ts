/** A document on paper: a PDF of plain text, or a spreadsheet. */
import { randomUUID } from 'node:crypto';
import { lineTypes } from '../company/lineTypes';
import { COMPANY_CURRENCY } from '../company/organisation';
import { nameOf } from '../company/people';
import type { Caller } from '../http/call';
import { textOf } from '../http/input';
import { notFound } from '../http/refusal';
import { times } from '../lists';
import { formatAmount } from '../values';
import type { StoredDocument } from './document';
import { amountOf, typeOf } from './document';

type Row = (string | number)[];

const LINES_OF_A_PAGE = 40;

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

/** Latin letters and figures take a font that every viewer has; the Chinese one may be missing. */
function showText(line: string): string {
  const runs = line
    .split(/([^ -~]+)/)
    .map((run, index) =>
      index % 2 === 0
        ? `/Latin 12 Tf <${Buffer.from(run).toString('hex')}> Tj`
        : `/Chinese 12 Tf <${Buffer.from(run, 'utf16le').swap16().toString('hex')}> Tj`,
    );
  return `T* ${runs.join(' ')}`;
}

const FONTS = '<</Latin<</Type/Font/Subtype/Type1/BaseFont/Helvetica/Encoding/WinAnsiEncoding>>/Chinese 3 0 R>>';

/** It names fonts that viewers bring themselves, so it needs no font file. */
function asPdf(rows: readonly Row[]): string {
  const lines = rows.map((row) =>
    row.map((cell) => (typeof cell === 'number' ? formatAmount(cell) : cell)).join('   '),
  );
  const pages = times(Math.ceil(lines.length / LINES_OF_A_PAGE), (page) => {
    const shown = lines.slice(page * LINES_OF_A_PAGE, (page + 1) * LINES_OF_A_PAGE);
    return `BT 18 TL 56 800 Td ${shown.map(showText).join(' ')} ET`;
  });
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${pages.length}/Kids[${pages.map((_, page) => `${4 + 2 * page} 0 R`).join(' ')}]>>`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[' +
      '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/W[1 95 500]' +
      '/FontDescriptor<</Type/FontDescriptor/FontName/STSong-Light/Flags 6>>' +
      '/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>>>]>>',
    ...pages.flatMap((content, page) => [
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources<</Font${FONTS}>>/Contents ${5 + 2 * page} 0 R>>`,
      `<</Length ${content.length}>>\nstream\n${content}\nendstream`,
    ]),
  ];
  let file = '%PDF-1.4\n';
  let table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
  for (const [index, object] of objects.entries()) {
    table += `${String(file.length).padStart(10, '0')} 00000 n \n`;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  return `${file}${table}trailer\n<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF\n`;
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
  const [suffix, write] = template?.format_type === 'excel' ? ['.xls', asSpreadsheet] : ['.pdf', asPdf];
  const name = randomUUID() + suffix;
  caller.state.files.set(name, new TextEncoder().encode(write(rowsOf(caller, document))));
  return name;
}
