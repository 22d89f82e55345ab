/** The claim lines and the advance lines, in the order and the groups in which they are listed. */
import type { ClaimLine } from '@contract/claim';
import type { SummarizeClaimLine } from '@/common/enums';
import type { LineContainerProps } from '@/components/UIComponent/cards/cardProps';
import { getGroupClaimLineSection, placeLines } from '@/components/UIComponent/cards/lineGroups';
import { getLineArrangement, getLineData } from '../../facts/document';
import type { ClaimScreen } from '../../screen/types';

export interface ClaimLineRow extends Pick<LineContainerProps, 'borderMarginStyle' | 'showSeparator'> {
  kind: 'claim_line';
  key: string;
  line: ClaimLine;
  /** The line's place in `claim_line`, wherever it is listed. */
  index: number;
  /** On the card that opens a group. */
  group?: { summarize: SummarizeClaimLine; lines: ClaimLine[] };
  /** The card tells how much is repaid, in place of its description. */
  isRepayment?: boolean;
}

const keyOf = (line: ClaimLine, index: number) => `line_${line.line_id}_${line.creation_date}_${index}`;

export function readClaimLineRows(screen: ClaimScreen): ClaimLineRow[] {
  const lines = getLineData(screen, 'claim_line');
  const { summarize, sortBy } = getLineArrangement(screen);
  return screen.remember('claim line rows', [lines, summarize, sortBy], () =>
    placeLines(getGroupClaimLineSection(lines, summarize, sortBy)).map(({ line, index, frame, groupLines }) => ({
      kind: 'claim_line',
      key: keyOf(line, index),
      line,
      index,
      borderMarginStyle: frame.borderMarginStyle,
      showSeparator: frame.showSeparator,
      group: groupLines && { summarize, lines: groupLines },
    })),
  );
}

export function readAdvanceRows(screen: ClaimScreen, isRepayment: boolean): ClaimLineRow[] {
  const lines = getLineData(screen, 'claim_line');
  const card = { kind: 'claim_line', borderMarginStyle: 'full', showSeparator: false, isRepayment } as const;
  return screen.remember('advance rows', [lines, isRepayment], () =>
    lines.flatMap((line, index) =>
      line.internal_type === 'advance' ? { ...card, key: keyOf(line, index), line, index } : [],
    ),
  );
}
