/*
 * Checks the two rules of the category screen without rendering it: how a choice sets or removes a
 * category, and when a missing one holds the user back.
 */
import { expect, test } from 'vitest';
import { lacksCategory, toggleCategory } from './categories';

test('choosing the category that an attachment has takes it away', () => {
  const contract = { id: 3, type_name: 'Contract' };
  const categorised = toggleCategory({ file_name: 'a.pdf', attachment_type_id: 1 }, contract);
  expect(categorised).toEqual({ file_name: 'a.pdf', attachment_type_id: 3, attachment_type_name: 'Contract' });
  // The strict comparison also fails on keys that are present but undefined; both category fields
  // must be gone.
  expect(toggleCategory(categorised, contract)).toStrictEqual({ file_name: 'a.pdf' });
});

// Each row overrides the defaults below, where both flags are on. In the second row the attachment
// lacks a category, but the user couldn't add one, so it doesn't block.
test.each([
  ['a stored attachment', {}, { attachment_id: 1 }, true],
  ['a stored attachment that the user may not change', { Editable: true }, { attachment_id: 1 }, false],
  ['a new attachment beside those', { Editable: true }, {}, true],
  ['before any check has failed', { ValidationFlag: false }, {}, false],
  ['where categories are optional', { RequiredFlag: false }, {}, false],
])('a missing category blocks "done": %s', (_case, rules, attachment, blocks) => {
  expect(lacksCategory({ ValidationFlag: true, RequiredFlag: true, ...rules }, [attachment])).toBe(blocks);
});
