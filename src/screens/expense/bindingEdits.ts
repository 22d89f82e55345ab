/** Binding lines to an expense record. One line takes the record's amounts; of several, each would claim all of them. */
import type { ClaimModification } from '@contract/engine';
import { groupBy } from '@/common/lists';
import { DEFAULT_PRECISION } from '@/common/money';
import type { LinePlace } from '@/services/document/lineBindings';
import type { StoredDocument } from '@/store';
import { fetchRecord } from './fetchRecord';
import { claimShares, otherShares, type DecimalsOf } from './lineShares';

/** The fewest that any of the lines takes. */
function decimalsIn({ config }: StoredDocument, places: readonly LinePlace[]): DecimalsOf {
  return (name) => {
    const columns = places.map(({ path, index }) => config?.[path]?.[index]?.columns.hash[name]);
    return Math.min(...columns.map((column) => column?.scope?.precision ?? DEFAULT_PRECISION));
  };
}

/** Without an expense the lines let go of theirs. */
export async function getBindingEdits(
  document: StoredDocument,
  places: readonly LinePlace[],
  expenseId: number | null,
): Promise<ClaimModification[]> {
  const edits: ClaimModification[] = [];
  for (const [path, group] of groupBy(places, (place) => place.path)) {
    const lines = group.map(({ index }) => document.claim?.[path]?.[index] ?? {});
    const sharesOf = path === 'claim_line' ? claimShares : otherShares;
    const isShared = expenseId && lines.length > 1;
    const shares = isShared ? sharesOf(lines, await fetchRecord(expenseId), decimalsIn(document, group)) : [];
    group.forEach(({ index }, position) => {
      const values = Object.entries({ expense_id: expenseId, ...shares[position] });
      const known = values.filter(([, value]) => value !== undefined);
      edits.push(...known.map(([name, value]) => ({ path: `${path}/${index}/${name}`, value })));
    });
  }
  return edits;
}
