/*
 * Joins the Japanese topics into one flat table. Where two topics hold the same key, the one
 * spread later wins silently, so keep a key in one topic.
 */
import { approval } from './approval';
import { audit } from './audit';
import { claim } from './claim';
import { expense } from './expense';
import { general } from './general';
import { invoice } from './invoice';
import { lists } from './lists';
import { me } from './me';
import { messages } from './messages';
import { records } from './records';
import { travel } from './travel';

export const ja_JP = {
  ...general,
  ...messages,
  ...me,
  ...claim,
  ...audit,
  ...approval,
  ...lists,
  ...expense,
  ...invoice,
  ...records,
  ...travel,
};
