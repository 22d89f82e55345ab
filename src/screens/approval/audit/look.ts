import { Colors, SystemTheme } from '@/common/theme';
import { font, readable } from '@/components/UIComponent/foundation';

/** Sets off what people have added to a result. */
export const NOTE_COLOR = Colors.DefaultButtonBlue;

export const SECONDARY_COLOR = readable(SystemTheme.m_claim_content.text.secondary);

export const messageStyle = { ...font.body, color: SECONDARY_COLOR };
