/*
 * Checks how approval items become inbox rows, quick actions, a batch selection, a sort order and
 * the request for a comment. The cases call the reading functions directly on small plain objects,
 * so no screen and no server take part. Most start from one approving item and change just the
 * facts that they are about.
 */
import { describe, expect, it } from 'vitest';
import type { ApprovalListItem } from '@contract/api/approval';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { translations } from '@/i18n';
import { readInboxQuery, waitingRow, type InboxSegment } from './inboxRows';
import { isBatchable, readCard, readQuickActions } from './readCard';
import { readNoteInfo } from './readNoteInfo';
import { readSelection } from './readSelection';

// Some expectations are whole English sentences, so the language has to be set before a case runs.
translations.setLanguage('en_US');

const rules = { allowsWarnings: false, richText: false };
/**
 * One number serves as `id`, `path_id` and `header_id`, and `more` is spread last so that it wins.
 * With `user_id` 1, item 2 gets the row key `2_1`.
 */
const item = (id: number, more?: Partial<ApprovalListItem>): ApprovalListItem => ({
  id,
  path_id: id,
  user_id: 1,
  header_id: id,
  header_type_id: 11,
  path_status: 'approving',
  ...more,
});

describe('a waiting row', () => {
  // Exception level 1 disables approving but leaves rejecting open, until warnings are allowed.
  // `disable_batch_approve` keeps an approving item out of a batch, but not a copied one.
  it.each<[Partial<ApprovalListItem>, Partial<typeof rules>, string[], boolean]>([
    [{ child_status: 'answered' }, {}, ['rejected', 'approved'], true],
    [{ child_status: 'answering' }, {}, ['open'], false],
    [{ exception_level: 1 }, {}, ['rejected', 'disabled'], false],
    [{ exception_level: 1 }, { allowsWarnings: true }, ['rejected', 'approved'], true],
    [{ disable_batch_approve: 'Y' }, {}, ['rejected', 'approved'], false],
    [{ path_status: 'copied', disable_batch_approve: 'Y' }, {}, ['confirmed'], true],
    [{ path_status: 'commenting' }, {}, ['commented'], true],
    [{ path_status: 'commenting' }, { richText: true }, ['open'], true],
  ])('%j under %j offers %j; in a batch: %s', (facts, switches, offered, batchable) => {
    const given = [item(1, facts), { ...rules, ...switches }] as const;
    const actions = readQuickActions(...given);
    // An action without a decision reads as `open`. Being disabled is looked at first, so the list
    // then no longer tells which decision it was.
    expect(actions.map(({ decision = 'open', disabled }) => (disabled ? 'disabled' : decision))).toEqual(offered);
    expect(isBatchable(...given)).toBe(batchable);
  });

  it('stands once for each approver that the user acts for, and names that approver', () => {
    const forFrank = item(1, {
      user_id: 2,
      created_by_vo: { user_name: 'ivy' },
      _real_approve_user_full_name: 'Frank',
    });
    expect(waitingRow(forFrank).key).not.toBe(waitingRow(item(1)).key);
    expect(readCard(waitingRow(forFrank), undefined).creator).toBe('Creator: ivy, Principal: Frank');
  });
});

it('keeps the order of ticking, and drops rows that are gone or cannot go in a batch', () => {
  const rows = [item(1), item(2), item(3, { child_status: 'answering' })].map(waitingRow);
  // Ticked in the order 2, 9, 3, 1: row 9 is not loaded and row 3 is still being answered, which
  // leaves 2 and 1. They are all that can be ticked here, but the list counts 120.
  const selection = readSelection({ rows, total: 120 }, new Set(['2_1', '9_1', '3_1', '1_1']), rules);
  expect(selection).toMatchObject({
    selected: [{ key: '2_1' }, { key: '1_1' }],
    pageSelected: true,
    fullySelected: false,
    summary: '2 of 3 selected（1 documents do not support batch operations）',
  });
});

// A pick in the filter beats the stored order, and picking `default` drops even that one.
it.each<[InboxSegment, FilterResult, string, string | undefined]>([
  ['approving', {}, 'open_date_asc', 'asc'],
  ['approving', { sort: { selected: ['open_date_desc'] } }, 'open_date_asc', 'desc'],
  ['copied', { sort: { selected: ['default'] } }, 'open_date_asc', undefined],
  ['history', {}, 'open_date_asc', undefined],
])('%s with %j and the stored order %s is sorted %s', (segment, filter, stored, order) => {
  expect(readInboxQuery(segment, filter, [], stored).fields.sorts?.[0]?.order).toBe(order);
});

describe('asking for the comment', () => {
  const type = (more: object) => ({ columns: [{ application_column_name: 'note_reject', ...more }] });
  const strict = { reject_note_flag: 'Y' } as const;

  it('takes the texts of the last type, and requires it if any type does', () => {
    // The last type has a hint but no column name, so the title still comes from the first.
    const types = [type({ required_flag: 'Y', hint: 'Why?', end_user_column_name: 'No' }), type({ hint: 'Reason' })];
    expect(readNoteInfo(types, 'rejected', {})).toMatchObject({
      title: 'No',
      placeholder: 'Reason',
      required_flag: 'Y',
    });
    expect(readNoteInfo(types, 'approved', strict)).toEqual({ approval_status: 'approved', title: 'Approve' });
  });

  it('follows the company only for a type that has the column', () => {
    expect(readNoteInfo([type({})], 'rejected', strict).required_flag).toBe('Y');
    expect(readNoteInfo([{ columns: [] }], 'rejected', strict).required_flag).toBeUndefined();
  });
});
