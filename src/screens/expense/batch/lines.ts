/** The claim lines of the working copy, as the batch screens hold on to them. */
import type { Id } from '@contract/base';
import type { ClaimHeader, ClaimLine } from '@contract/claim';

export interface HeldLine {
  /** Stays with the line when the assistant adds or removes others, which its index does not. */
  id: Id;
  /** Its place in `claim_line`. */
  index: number;
  line: ClaimLine;
}

export function holdLine({ line, index }: Omit<HeldLine, 'id'>): HeldLine {
  return { id: line['_DE:id'] ?? index, index, line };
}

export function linesOf(claim: ClaimHeader | undefined): HeldLine[] {
  return (claim?.claim_line ?? []).map((line, index) => holdLine({ line, index }));
}

/** The lines with these ids, in this order, where they stand now. */
export function findLines(claim: ClaimHeader | undefined, ids: readonly Id[]): HeldLine[] {
  const byId = new Map(linesOf(claim).map((held) => [held.id, held]));
  return ids.flatMap((id) => byId.get(id) ?? []);
}

export const isOrdinary = ({ line }: HeldLine) => line.internal_type !== 'advance';
