/*
 * Follows one identity card from its first picture to a submitted document. Who may read the
 * record, and whether it can still change, depends on the documents that name it, so the
 * submission in the middle divides the test.
 */
import type { CredentialRecord } from '@contract/api/credentials';
import { expect, it } from 'vitest';
import { TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import { SAMPLE } from '../files';
import { claimOf, meal, openCompany } from '../testing/company';

it('shows a credential only to those whom its document reaches, and keeps it as it was submitted', async () => {
  const { alice, bob, signIn } = await openCompany();
  // Without an id the call starts a new record; with one it adds a side to that record.
  const read = (who: typeof alice, type: string, id?: number, attachment_url = SAMPLE.receipt) =>
    who.data<CredentialRecord>('POST', 'productapi/credentialsOcr/ocr', { type, attachment_url, id });
  const { id } = await read(alice, 'ID_card_front');
  const find = (who: typeof alice) => who.data('GET', `productapi/credentialsOcr/findById?type=ID_card_front&id=${id}`);

  await expect(read(alice, 'ID_card_back', id, SAMPLE.invoice)).rejects.toThrow('400');
  await expect(read(bob, 'ID_card_back', id)).rejects.toThrow('403');
  await expect(find(bob)).rejects.toThrow('403');
  const whole = await read(alice, 'ID_card_back', id);
  // The name comes from the front and the authority from the back, now together under one id.
  expect(whole).toMatchObject({ id, name: 'Quentin Marsh', authority: 'Harbour District Police' });

  const line = { ...meal(10), type_id: LINE.other, user_id_card: id };
  await alice.submit({ ...claimOf([line]), header_type_id: TYPE.assetHandover });
  // The record now belongs to a submitted document, so another picture goes into a copy with a new
  // id.
  expect((await read(alice, 'ID_card_back', id, SAMPLE.travelBannerEn)).id).not.toBe(id);
  // Bob can read it through the document, and finds it untouched by the picture sent after
  // submission.
  expect(await find(bob)).toEqual(whole);
  await expect(find(await signIn('ivy'))).rejects.toThrow('403');
});
