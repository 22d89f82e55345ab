import type { Maybe } from '@contract/base';
import { RuleResultLevel } from '@/common/enums';
import { Colors, RuleResultTheme } from '@/common/theme';
import { ink } from '../foundation';

/** `accent` is for bars and borders; it is too light to read, so texts take the deeper `text`. */
export const levelLook = {
  exception: { icon: 'RuleResultExpIcon', accent: RuleResultTheme.exception, text: ink.danger },
  warning: { icon: 'RuleResultWarnIcon', accent: RuleResultTheme.warning, text: ink.warning },
} as const satisfies Record<RuleResultLevel, object>;

export function levelBackground(level: Maybe<string>, ofWarnings: string = Colors.WhiteSmoke): string {
  return level === RuleResultLevel.Exception ? Colors.RuleResultExceptionBackground : ofWarnings;
}
