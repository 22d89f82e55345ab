/*
 * Places the summary row as banner and the panel as overlay.
 */
import type { Room } from '../screen/types';
import { RuleDetailPanel } from './RuleDetailPanel';
import { RuleSummary } from './RuleSummary';

export const rulesRoom: Room = { Banner: RuleSummary, Overlay: RuleDetailPanel };
