/*
 * Fetches the company's lists from the data source side by side and turns them into lookups that
 * answer at once. Most go by id through an index built once, while rates are searched by currency
 * pair and day. The lookups work on what was loaded, so a later change at the source shows only
 * after another load. If one request fails, the whole load fails.
 */
import type { EpochMs } from '@contract/base';
import type { AccumulationType, LineType, PayMethod } from '@contract/config';
import type { BranchLedger, ExchangeRate, LedgerCurrency, TaxCodeRate } from '@contract/documentTypes';
import type { DocumentDataSource } from '@contract/engine';
import { divide } from '../decimal';
import { numberOf } from '../values';

/**
 * Applies to inverted rates only; a direct rate is returned as configured.
 */
const RATE_PLACES = 8;

/** The company's short lists. They are at hand before the first edit, so that typing never waits for the network. */
export interface CompanyTables {
  lineType(id: unknown): LineType | undefined;
  taxCode(id: unknown): TaxCodeRate | undefined;
  accumulationFactor(id: unknown): number;
  payFactor(methodId: unknown): number;
  branchCurrency(branchId: unknown): string | undefined;
  /** What one `from` is worth in `to` on that day; null when the company has no such rate. */
  rate(from: unknown, to: unknown, date: EpochMs): number | null;
}

/**
 * When two items share a key, the later one wins. A missing id is answered before `numberOf` sees
 * it, so it can't be turned into a number that matches an item.
 */
function finder<Item>(items: readonly Item[], keyOf: (item: Item) => number): (id: unknown) => Item | undefined {
  const byId = new Map(items.map((item) => [keyOf(item), item]));
  return (id) => (id === undefined || id === null ? undefined : byId.get(numberOf(id)));
}

function rateFinder(rates: readonly ExchangeRate[]): CompanyTables['rate'] {
  // Dropping rates of zero or less keeps the inversion below from dividing by zero. With the
  // newest first, the first match is the latest rate already in force; a rate without a start date
  // counts as starting at 0. `filter` makes a copy, so sorting leaves the caller's list in order.
  const latestFirst = rates.filter(({ rate }) => rate > 0).sort((a, b) => (b.start_date ?? 0) - (a.start_date ?? 0));
  const find = (from: unknown, to: unknown, date: EpochMs) =>
    latestFirst.find(
      (rate) => rate.from_currency === from && rate.to_currency === to && (rate.start_date ?? 0) <= date,
    );
  return (from, to, date) => {
    if (from === to) return 1;
    const direct = find(from, to, date);
    if (direct) return direct.rate;
    // Reached only without a direct rate, even if the opposite one is newer. A rate of 4 from B to
    // A gives 0.25 from A to B.
    const opposite = find(to, from, date);
    return opposite ? divide(1, opposite.rate, RATE_PLACES) : null;
  };
}

export async function loadCompanyTables(source: DocumentDataSource): Promise<CompanyTables> {
  const [lineTypes, taxCodes, accumulationTypes, payMethods, branches, ledgers, rates] = await Promise.all([
    source.getWebConfig<LineType>('line_type'),
    source.getWebConfig<TaxCodeRate>('tax_code'),
    source.getWebConfig<AccumulationType>('accumulation_type'),
    source.getWebConfig<PayMethod>('pay_method'),
    source.getWebConfig<BranchLedger>('branch'),
    source.getWebConfig<LedgerCurrency>('gl_ledger'),
    source.getWebConfig<ExchangeRate>('exchange_rate'),
  ]);
  const accumulationType = finder(
    accumulationTypes.filter((type) => type.enabled === 'Y'),
    (type) => type.type_id,
  );
  const payMethod = finder(payMethods, (method) => method.method_id);
  const branch = finder(branches, (record) => record.department_id);
  const ledger = finder(ledgers, (record) => record.ledger_id);
  return {
    lineType: finder(lineTypes, (type) => type.type_id),
    taxCode: finder(taxCodes, (code) => code.tax_code_id),
    // An unknown or disabled type counts as 1, but a configured 0 stays 0.
    accumulationFactor: (id) => accumulationType(id)?.factor ?? 1,
    payFactor: (id) => payMethod(id)?.factor ?? 1,
    // Goes from branch to ledger to currency; a gap at either link ends in undefined.
    branchCurrency: (id) => ledger(branch(id)?.ledger1)?.currency_code,
    rate: rateFinder(rates),
  };
}
