/** What a check answers: what is wrong, and where to mend it. */
import type { ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import { getDocumentHeaderLineValidationInfo, type ColumnValidationItem } from '@/common/columns/validation';
import { isPresent } from '@/common/json';
import type { ClaimView } from '../screen/types';

/**
 * Each kind carries just what follow in actChecks.ts needs to open the place. A new kind needs a
 * case there, and an entry in BUTTONS unless 'button.goToEdit' suits it.
 */
export type Remedy =
  | { kind: 'section'; section: 'claim_header' | 'goods_transport_detail' }
  | { kind: 'attachmentCategories'; column: string }
  | { kind: 'line'; path: LinePath; index: number }
  | { kind: 'allocation'; index: number }
  | { kind: 'addCustomLine'; typeId: number }
  | { kind: 'addBudgetLine' }
  | { kind: 'pickPreceding' }
  /** The fault names a place that can't be opened. */
  | { kind: 'nowhere' };

export interface Fault {
  title: string;
  message?: string;
  /** The header columns to mark. */
  invalidColumns?: ColumnValidationItem[];
  /**
   * Without it the alert only tells the fault and offers no way on.
   */
  remedy?: Remedy;
}

export type Mode = 'plain' | 'modify' | 'revision' | 'approval';
export type Check = (view: ClaimView, mode: Mode) => Fault | undefined;

export const definitionsOf = ({ hash }: ColumnSet) => Object.values(hash).filter(isPresent);

/**
 * Turns the mode into three flags of which at most one is true: 'revision' gives false, true,
 * false, and 'plain' gives three times false. Their order must match the parameters of the
 * validation.
 */
export function failuresOf(record: ClaimHeader | DocumentLine, columns: readonly ColumnDefinition[], mode: Mode) {
  const flags = [mode === 'modify', mode === 'revision', mode === 'approval'] as const;
  return getDocumentHeaderLineValidationInfo(record, columns, ...flags).infoItems;
}
