/** Imported only once the password screen is open. */
import { ZxcvbnFactory } from '@zxcvbn-ts/core';
import { commonPasswords } from './commonPasswords';

// It finds repeats, sequences, dates and dressed-up words by itself.
const estimator = new ZxcvbnFactory({ dictionary: { passwords: commonPasswords }, maxLength: 64 });

/** From 0, guessed at once, to 4. */
export const scoreOf = (password: string): number => estimator.check(password).score;
