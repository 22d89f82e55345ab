/** Imported only once the password screen is open. */
import { ZxcvbnFactory } from '@zxcvbn-ts/core';

// The estimator finds repeats, sequences and dates by itself. Its list of leaked passwords would add 400 kB to the
// phone's bundle for a bar that only advises, so it gets just the words and key rows that most of them are made of.
const COMMON = `password 123456 12345 abc123 abcd1234 qwerty admin welcome letmein iloveyou login hello test user master secret changeme monkey
  dragon sunshine princess football baseball spring summer autumn winter company expense woaini woaini1314 5201314
  qwer qwertyuiop asdf asdfgh asdfghjkl zxcv zxcvbn zxcvbnm qaz wsx edc 1qaz 2wsx 1q2w3e 1q2w3e4r qwe asd zxc !@# !@#$`;

const estimator = new ZxcvbnFactory({ dictionary: { passwords: COMMON.split(/\s+/) }, maxLength: 64 });

/** From 0, guessed at once, to 4. */
export const scoreOf = (password: string): number => estimator.check(password).score;
