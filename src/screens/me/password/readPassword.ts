/*
 * Turns the typed password form into rule results, fault flags and a permission to save, and a
 * numeric score into a label, colour and bar width. The form reader runs the rule check on the new
 * password and builds the other answers on its outcome. No state is kept between calls.
 */
import { t, type TextKey } from '@/i18n';

export const DEFAULT_LENGTH_MIN = 8;

export const PasswordInputEnum = { Old: 'old', New: 'new', Repeat: 'repeat' } as const;

export type PasswordInput = (typeof PasswordInputEnum)[keyof typeof PasswordInputEnum];

export type Passwords = Record<PasswordInput, string>;

/**
 * None of the patterns has the `g` flag, so `test` carries no position from one call to the next.
 * The last one covers the four ASCII punctuation ranges; a space or a letter such as é satisfies
 * none of the four.
 */
const MUST_CONTAIN: [RegExp, TextKey][] = [
  [/[A-Z]/, 'MePassword.Rule.UppercaseLetter'],
  [/[a-z]/, 'MePassword.Rule.LowercaseLetter'],
  [/\d/, 'MePassword.Rule.Number'],
  [/[!-/:-@[-`{-~]/, 'MePassword.Rule.SpecialCharacter'],
];

export function checkPassword(password: string, length_min: number) {
  return [
    { result: password.length >= length_min, title: t('MePassword.Rule.CharactersLength', { length_min }) },
    ...MUST_CONTAIN.map(([pattern, key]) => ({ result: pattern.test(password), title: t(key) })),
  ];
}

export function readPasswordForm(typed: Passwords, length_min: number) {
  const rules = checkPassword(typed.new, length_min);
  const isValid = rules.every(({ result }) => result);
  // An untouched form shows no fault: three empty strings make all flags false. It still can't be
  // saved, because an empty new password fails the letter and digit rules.
  const faulty: Record<PasswordInput, boolean> = {
    old: !typed.old && Boolean(typed.new || typed.repeat),
    new: typed.new !== '' && !isValid,
    repeat: typed.repeat !== typed.new,
  };
  return { rules, faulty, maySave: isValid && !faulty.old && !faulty.repeat };
}

const BAD = { text: 'MePassword.Score.Bad', color: '#d9534f', width: '20%' } as const;

const SCORES = [
  BAD,
  { text: 'MePassword.Score.Weak', color: '#f0ad4e', width: '40%' },
  { text: 'MePassword.Score.Mediocre', color: '#f0ad4e', width: '60%' },
  { text: 'MePassword.Score.Good', color: '#5cb85c', width: '80%' },
  { text: 'MePassword.Score.Great', color: '#5cb85c', width: '100%' },
] as const;

/**
 * An index outside 0 to 4 yields undefined, so 5 or -1 reads like score 0.
 */
export const readScore = (score: number) => SCORES[score] ?? BAD;
