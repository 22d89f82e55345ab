/** An invoice's QR code reads: version, kind, invoice code, number, amount, date, check code, checksum. */
const INVOICE_CODE = /^01,\d{2},(\d*),(\d+),(-?[\d.]*),(\d{8}),(\w*)/;

export const SAMPLE_INVOICE_CODE = '01,04,031002300104,58213907,283.02,20260312,83920174650192837465,A1F3';

/** The `invoice_input` that a scanned code stands for; undefined when it is no invoice. */
export function readInvoiceCode(text: string) {
  const [matched, Code, No, Amount, date, checkCode = ''] = INVOICE_CODE.exec(text.trim()) ?? [];
  return matched ? { Code, No, Amount, Date: date, VCode: checkCode.slice(-6) } : undefined;
}
