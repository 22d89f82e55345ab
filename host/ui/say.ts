import { settings } from '../phone/session';

/** The host's own texts: Chinese for the two Chinese settings, English for all others. */
export function say(english: string, chinese: string): string {
  return settings.lang.startsWith('zh') ? chinese : english;
}
