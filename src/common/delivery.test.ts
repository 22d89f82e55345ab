/*
 * Checks which date and which wording a delivery shows, with expected texts taken from the same
 * translations as the code.
 */
import { expect, test } from 'vitest';
import { t } from '@/i18n';
import { generateDatetimeInfo, getStatusInfo } from './delivery';

test('a delivery shows the date of its latest step', () => {
  expect(generateDatetimeInfo(1, 2, 3, 4)?.title).toBe(t('Delivery.RejectedDate'));
  // Null, 0 and undefined all mean a step not reached, which leaves the creation date.
  expect(generateDatetimeInfo(1, null, 0, undefined)?.title).toBe(t('Delivery.CreationDate'));
  expect(generateDatetimeInfo(null, null, null, null)).toBeUndefined();
});

test("the company's word for a status goes before the client's", () => {
  expect(getStatusInfo('received', [{ value_code: 'received', value_meaning: 'Filed' }]).value).toBe('Filed');
  // Without an entry in the value list the client's own word is used.
  expect(getStatusInfo('rejected', [])).toMatchObject({ value: t('Delivery.Rejected'), theme: { primary: '#FF4200' } });
  expect(getStatusInfo('', [])).toMatchObject({ value: '', theme: { background: '#EAF4FF' } });
});
