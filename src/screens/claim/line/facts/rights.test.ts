/*
 * Builds lines from small overrides with testView and checks the functions of rights.ts against
 * them. The first table runs five of those functions on each line and joins the names of the
 * rights that hold into one string, so a right granted by mistake fails a row just as a missing
 * one does. The second table filters a few column names through takesValueFor. The constants and
 * helpers before the tables supply the recurring documents, nodes, params and store parts.
 */
import { expect, it } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { column } from '@/common/testSupport';
import { ME, testView, type TestLine } from '../screen/testLine';
import {
  areSavedAttachmentsProtected,
  isLineChangable,
  isLineColumnEditable,
  isLineModifiable,
  isLineTypeChangable,
  takesValueFor,
} from './rights';

const files = column('attachments', 'attachments');
/**
 * A submitted document with a single workflow node, path 5, that belongs to ME and is approving.
 * The override is spread last, so inApproval({ status: 'answering' }) changes the node's status
 * while the document itself stays submitted.
 */
const inApproval = (node: WorkflowPath) => ({
  status: 'submitted' as const,
  workflow: [{ path_id: 5, user_id: ME, status: 'approving' as const, ...node }],
});
/**
 * PathId has to equal the path_id of the node in inApproval, and the key in nodeRights, for the
 * three to describe the same approval step.
 */
const approver = { ApproveFlag: true, PathId: 5 };
const company = (company_interface: Record<string, string>) => ({
  baseDataReducer: { profile: { company_interface } },
});
/**
 * The detail for node 5 names no columns at all. Its mere presence is enough for isLineModifiable,
 * which asks whether there is a detail and not what is in it.
 */
const nodeRights = { claimHeaderReducer: { workflow_column_detail: { 5: [{ type: 'line' as const, columns: [] }] } } };
const linkable = {
  claimHeaderReducer: {
    document_misc: { precedingHeaderTypes: [{ type_id: 2, link_type: 'L' as const, enabled: 'Y' as const }] },
  },
};
/**
 * With nothing but this column, isLineChangable finds no column to edit and depends on
 * isLinkAvailable. That is why adding linkable to the store turns 'retype' into 'retype change
 * attach'.
 */
const readOnly = [column('comments', 'text', { read_only: 'Y' })];
const answering = inApproval({ status: 'answering' });
const modifying = inApproval({ status: 'modifying' });

// The words of an expectation must stand in the order of the keys of rights below, because the
// strings are compared whole. Some rows pin down the order of the checks: somebody asked who is
// only looking loses 'attach' but keeps 'protected', since areSavedAttachmentsProtected doesn't
// consult isViewOnly.
it.each<[string, TestLine, string]>([
  ['a draft', {}, 'retype change attach'],
  ['a line without a type', { line: { type_id: 0 } }, 'retype'],
  ['a payment', { claim: { internal_type: 'payment' } }, ''],
  ['a time line', { params: { LinePath: 'time_line' } }, 'change attach'],
  ['nothing but read-only columns', { columns: readOnly }, 'retype'],
  ['read-only columns and a link to choose', { columns: readOnly, store: linkable }, 'retype change attach'],
  ['a submitted document', { claim: { status: 'submitted' } }, ''],
  ['a document sent back', { claim: modifying }, 'modify attach protected'],
  [
    'sent back, where files may be deleted',
    { claim: modifying, store: company({ allow_attachment_deletion_when_modifying: 'Y' }) },
    'modify attach',
  ],
  ['a revision', { claim: { ...modifying, new_version: { revision_id: 1 } } }, ''],
  ['an approver', { claim: inApproval({ type: 'P' }), params: approver }, 'attach protected'],
  ['one who has decided', { claim: inApproval({ type: 'P', status: 'approved' }), params: approver }, 'protected'],
  [
    'finance with column rights',
    { claim: inApproval({ type: 'A' }), params: approver, store: nodeRights },
    'modify attach',
  ],
  [
    'column rights and a time line',
    { claim: inApproval({ type: 'A' }), params: { ...approver, LinePath: 'time_line' }, store: nodeRights },
    '',
  ],
  ['a copy', { claim: inApproval({ type: 'C' }), params: approver }, 'protected'],
  [
    'a copy that may attach',
    { claim: inApproval({ type: 'C' }), params: approver, store: company({ cc_allows_attachments: 'Y' }) },
    'attach protected',
  ],
  ['somebody asked', { claim: answering }, 'attach protected'],
  ['somebody asked about a rejected document', { claim: { ...answering, status: 'rejected' } }, ''],
  ['somebody asked, only looking', { claim: answering, params: { ViewOnlyFlag: true } }, 'protected'],
  ['a linked line seen from a draft', { params: { RelatedViewOnly: true } }, ''],
])('knows the rights of %s', (_name, given, expected) => {
  const view = testView(given);
  // The attach right is asked for the files column directly, so it doesn't matter whether the
  // view's own columns contain it.
  const rights = {
    retype: isLineTypeChangable(view),
    change: isLineChangable(view),
    modify: isLineModifiable(view),
    attach: isLineColumnEditable(view, files),
    protected: areSavedAttachmentsProtected(view),
  };
  // A right that doesn't hold contributes an empty array, which flatMap drops. A draft leaves
  // retype, change and attach, joined as 'retype change attach', and a line without rights gives
  // an empty string.
  const granted = Object.entries(rights).flatMap(([name, holds]) => (holds ? [name] : []));
  expect(granted.join(' ')).toBe(expected);
});

it.each<[string, TestLine, string[]]>([
  ['a draft', {}, ['attachments', 'comments', 'expenses']],
  ['an approver', { claim: inApproval({ type: 'P' }), params: approver }, ['attachments']],
])('takes only the answers that are open to %s', (_name, given, expected) => {
  // The read-only address is here because its type sends takesValueFor to the column's own right,
  // where it is refused even on a draft. No column is called expenses, so that name follows
  // isLineEditable alone: open on a draft, closed to an approver.
  const view = testView({
    ...given,
    columns: [files, column('comments'), column('site', 'address', { read_only: 'Y' })],
  });
  expect(['attachments', 'comments', 'site', 'expenses'].filter((name) => takesValueFor(view, name))).toEqual(expected);
});
