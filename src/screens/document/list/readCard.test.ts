/*
 * Checks which action a card offers and which colour its status takes. A table runs readCardAction
 * through its branches, one call for each entry, and a second test reads one row twice, with the
 * revision followed and without.
 */
import { expect, it } from 'vitest';
import type { DocumentListItem } from '@contract/api/documents';
import type { CompanyInterface } from '@contract/api/profile';
import type { HeaderType } from '@contract/config';
import { SystemTheme } from '@/common/theme';
import { readCard, readCardAction, type CardActionKind } from './readCard';

/**
 * Ids to complete a row; readCardAction looks at none of them.
 */
const ids = { header_id: 1, document_id: 1, header_type_id: 1 };

// Several neighbours differ in one setting, to show what that setting does. A rejected document
// can be deleted until not_allow_delete is 'Y', and a checked one can be withdrawn only once the
// company allows it.
it.each<[Partial<DocumentListItem>, HeaderType, CompanyInterface, CardActionKind | undefined]>([
  [{}, {}, {}, undefined],
  [{ status: 'incomplete', internal_type: 'payment' }, {}, {}, undefined],
  [{ status: 'rejected' }, {}, {}, 'delete'],
  [{ status: 'rejected' }, { not_allow_delete: 'Y' }, {}, undefined],
  [{ status: 'preapproved' }, {}, {}, 'withdraw'],
  [{ status: 'submitted' }, { allow_withdraw: 'N' }, {}, undefined],
  [{ status: 'submitted' }, {}, { disable_withdraw_after_approved_step: 'Y' }, undefined],
  [{ status: 'checked' }, {}, {}, undefined],
  [{ status: 'checked' }, {}, { always_allow_withdraw_before_approved: 'Y' }, 'withdraw'],
  [{ status: 'completed' }, { close_flag: 'Y' }, {}, 'close'],
  [{ status: 'approved' }, {}, {}, undefined],
  [{ status: 'closed' }, { close_flag: 'Y' }, {}, undefined],
])('%j of the type %j in a company with %j offers %s', (row, type, company, action) => {
  expect(readCardAction({ ...ids, ...row }, type, company)).toBe(action);
});

it('colours the status by a revision only where that is asked for', () => {
  // The two statuses disagree on purpose, so the colour tells which of them was read.
  const row: DocumentListItem = { ...ids, status: 'approved', revision_status: 'rejected' };
  const { failed, completed } = SystemTheme.status_identifier;
  expect(readCard(row, undefined, true).statusInfo?.statusColor).toEqual(failed);
  expect(readCard(row, undefined, false).statusInfo?.statusColor).toEqual(completed);
});
