/*
 * Titles a claim line with its type's name, or nothing if unknown; other paths use getLineTitle.
 */
import { getLineTitle } from '../../main/facts/document';
import { getLineBlock, getLineType } from '../facts/line';
import type { LineView } from '../screen/types';

export function readTitle(view: LineView): string {
  if (view.path === 'claim_line') return getLineType(view)?.type ?? '';
  return getLineTitle(view, view.path, getLineBlock(view));
}
