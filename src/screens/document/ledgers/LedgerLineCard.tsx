/*
 * Draws one ledger line as a card, in the same container and content that claim lines use. The
 * texts come from the line and the global line types in the store.
 */
import type { LedgerLine } from '@contract/api/ledgers';
import {
  getClaimLineDefaultContontainProps,
  summaryOf,
  type LineContainerProps,
} from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getLedgerLineContentProps } from '@/components/UIComponent/cards/ledgerCards';
import { useAppSelector } from '@/store';

interface LedgerLineCardProps extends Partial<LineContainerProps> {
  line?: LedgerLine;
  index: number;
  /** Of the line's ledger. */
  number?: string;
}

export function LedgerLineCard({ line, index, number, ...frame }: LedgerLineCardProps) {
  const lineTypes = useAppSelector((state) => state.globalConfigReducer.global_line_types);
  const content = getLedgerLineContentProps(line, lineTypes, number);
  // Spread order decides who wins: the caller's frame props override the defaults and the select
  // label, but not the test id, which follows the index.
  return (
    <ClaimLineContainer
      {...getClaimLineDefaultContontainProps()}
      selectLabel={summaryOf(content)}
      {...frame}
      testID={`Ledger_LINE_${index}`}
    >
      <ClaimLineInfoContent {...content} />
    </ClaimLineContainer>
  );
}
