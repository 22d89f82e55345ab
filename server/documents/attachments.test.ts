/*
 * Checks how the files of an approved revision merge with files attached to the document in the
 * meantime.
 */
import { expect, it } from 'vitest';
import { filesAfter } from './attachments';

it('keeps what an approver has attached while a revision of the files was decided', () => {
  const [old, kept, revised, added] = ['old', 'kept', 'revised', 'added'].map((attachment_url) => ({ attachment_url }));
  const revision = {
    revision_id: 1,
    creation_date: 1,
    revision_status: 'approved' as const,
    old_value: { attachments: [old, kept] },
    new_value: { attachments: [kept, revised] },
  };
  // `old` goes because the revision knew it and dropped it; `added` stays because neither side of
  // the revision names it.
  expect(filesAfter(revision, { attachments: [old, kept, added] })).toEqual({ attachments: [kept, revised, added] });
  expect(filesAfter({ ...revision, new_value: {} }, { attachments: [old] })).toEqual({});
});
