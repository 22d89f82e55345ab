import type { LineType } from '@contract/config';
import { asList, isPresent } from '@/common/json';
import { settleForChild } from '@/services/document/editing';
import { getMiscValidLineTypes } from '../../main/facts/document';
import { getAssignedLineType } from '../facts/line';
import type { LineScreen, LineView } from '../screen/types';

const isAdvance = (type: LineType | undefined) => type?.internal_type === 'advance';

/** An advance stays an advance, and no other line becomes one. */
function readTypeCandidates(view: LineView): LineType[] {
  const scopeIds = asList(view.columns.hash['type_id']?.scope?.type_id);
  const advance = isAdvance(getAssignedLineType(view, view.line.type_id));
  const validIds = getMiscValidLineTypes(view, advance ? 'advance_line' : 'claim_line');
  return scopeIds
    .map((id) => getAssignedLineType(view, id))
    .filter(isPresent)
    .filter((type) => isAdvance(type) === advance && validIds.includes(type.type_id));
}

/** The picker writes the changed line as the working line, and goes back. */
export async function switchLineType(screen: LineScreen): Promise<void> {
  if (!(await settleForChild(screen))) return;
  const { claim, index: currentIndex, navigator } = screen;
  navigator.push('LineTypePicker', { types: readTypeCandidates(screen), claim, currentIndex });
}
