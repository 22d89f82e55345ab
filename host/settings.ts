export const LANGUAGES = {
  en_US: 'English',
  zh_CN: '简体中文',
  zh_TW: '繁體中文',
  ja_JP: '日本語',
  es_ES: 'Español',
} as const;

/** What a host hands over as the company's colours. The first meets WCAG AA throughout; "standard" hands over nothing. */
export const THEMES: Record<string, object | undefined> = {
  ocean: {
    theme: { primary: '#0F66D0', secondary: '#EEF5FF' },
    action: {
      positive: { primary: '#0F66D0', secondary: '#EAF4FF', disable: '#A8CBF5', disable_secondary: '#F2F8FF' },
      negative: { primary: '#5F6680', secondary: '#F4F4F8', disable: '#C8CAD4', disable_secondary: '#F4F4F8' },
    },
  },
  standard: undefined,
  // The pale shades that the client works out by itself turn grey for a colour this dark.
  forest: {
    theme: { primary: '#1B8560', secondary: '#EAF7F1' },
    action: {
      positive: { primary: '#1B8560', secondary: '#E0F3EB', disable: '#A9D6C4', disable_secondary: '#F0F9F5' },
    },
  },
  ember: { theme: { primary: '#D2491C' }, action: { positive: { primary: '#D2491C' } } },
  paper: {
    theme: { primary: '#4F46E5' },
    action: { positive: { primary: '#4F46E5', secondary: '#EEEDFC' } },
    navigation: { background: '#FFFFFF', tint: '#1F2430' },
  },
};

/** Which phone is played, and for whom. The settings are the query of the page's address. */
export interface PhoneSettings {
  /** A user name of the demo company; empty when nobody is signed in. */
  user: string;
  /** The user name or id of the person for whom `user` acts. */
  actingFor: string;
  lang: string;
  theme: string;
  platform: 'android' | 'ios';
  /** Whether the user may switch between companies. */
  companies: 'one' | 'several';
  /** The assistant's bridge sheet. */
  bridge: 'on' | 'off';
  /** The user's answer when the client asks for a permission. */
  permissions: 'granted' | 'denied';
  /** In percent of the usual size. */
  textSize: '100' | '130' | '200';
  /** Whether the client is told that one is on. The reading itself is left to the desktop's own. */
  screenReader: 'on' | 'off';
}

export type SignInSettings = Partial<Pick<PhoneSettings, 'user' | 'actingFor'>>;

const DEFAULTS: PhoneSettings = {
  user: 'alice',
  actingFor: '',
  lang: 'en_US',
  theme: 'ocean',
  platform: 'android',
  companies: 'one',
  bridge: 'on',
  permissions: 'granted',
  textSize: '100',
  screenReader: 'off',
};

export function readSettings(search: string): PhoneSettings {
  const given = [...new URLSearchParams(search)].filter(([name]) => Object.hasOwn(DEFAULTS, name));
  return { ...DEFAULTS, ...Object.fromEntries(given) };
}

export function queryOf(values: object): string {
  const defaults: Record<string, string> = { ...DEFAULTS };
  const telling = Object.entries(values).filter(([name, value]) => value !== undefined && value !== defaults[name]);
  return `?${new URLSearchParams(telling)}`;
}
