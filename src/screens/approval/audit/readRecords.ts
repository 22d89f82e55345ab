/** What people have done to an audit result: its latest note, and its history in words. */
import type { AuditOperationRecord, AuditResult } from '@contract/api/approval';
import type { Maybe } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { SignedInUser } from '@contract/people';
import { formatRecordTimeLocal } from '@/common/dates';
import { asRecords, asText, isPresent, sameId } from '@/common/json';
import { groupBy } from '@/common/lists';
import { Colors } from '@/common/theme';
import { ink } from '@/components/UIComponent/foundation/tokens';
import { t, type TextKey } from '@/i18n';

export interface LatestNoteInfo {
  createdBy?: Maybe<number>;
  operator?: Maybe<string>;
  noteContent: string;
  attachmentList: Attachment[];
}

export interface StatusChange {
  from: string;
  fromColor: string;
  to: string;
  toColor: string;
}

/** What one person did at one moment. */
export interface FormattedOperationRecord {
  id: number;
  user: string;
  time: string;
  /** Markdown. */
  content: string;
  statusChange: StatusChange | null;
  /** The number of files in the first attachment operation. */
  attachments: number;
  /** The files of all attachment operations. */
  files: Attachment[];
}

const MARK_CHANGE = 'exception_category_update';

/**
 * Types not listed here get the general wording in describe.
 */
const OPERATION_TEXTS = new Map<string | undefined, TextKey>([
  [MARK_CHANGE, 'claim.AiApproval.markedStatus'],
  ['attachments_new', 'claim.AiApproval.addedAttachment'],
  ['attachments_update', 'claim.AiApproval.modifiedAttachment'],
]);

/**
 * Keyed by text, because stateOf turns the state into text before looking it up.
 */
const STATES = new Map<string, { name: TextKey; color: string }>([
  ['-1', { name: 'claim.AiApproval.unmarked', color: ink.warning }],
  ['0', { name: 'claim.AiApproval.pass', color: ink.success }],
  ['1', { name: 'claim.AiApproval.warning', color: Colors.DefaultButtonBlue }],
  ['99', { name: 'claim.AiApproval.reject', color: ink.danger }],
]);
/**
 * Reads like an unmarked state but in the danger colour, which sets an unknown state apart from a
 * real lack of a mark.
 */
const UNKNOWN_STATE = { name: 'claim.AiApproval.unmarked', color: ink.danger } as const;

const isNote = ({ type }: AuditOperationRecord) => type === 'notes_new' || type === 'notes_update';
const isAttaching = ({ type }: AuditOperationRecord) => type === 'attachments_new' || type === 'attachments_update';
/**
 * Falls back on the operator's name when a record has no user id.
 */
const actorOf = (record: AuditOperationRecord) => record.created_by ?? record.operator;
/**
 * A missing record and text that cannot be parsed both give an empty list.
 */
const filesOf = (record?: AuditOperationRecord) => asRecords<Attachment>(record?.target_state);

export const recordsOf = (result: AuditResult) => asRecords(result.operation_record_list);

/** The note and the files of whoever wrote or attached last; nothing when that person has left neither. */
export function getMergedLatestRecord(result: AuditResult): LatestNoteInfo | undefined {
  // Mark changes are left out, so somebody who merely marks the result later does not displace the
  // author of the note.
  const records = recordsOf(result).filter((record) => isNote(record) || isAttaching(record));
  const last = records.at(-1);
  if (!last) return undefined;
  // For a note by 7, a note by 8 and then files by 7, the last actor is 7: the note and files of 7
  // are merged and the note of 8 is passed over.
  const ofAuthor = records.filter((record) => actorOf(record) === actorOf(last));
  const note = ofAuthor.findLast(isNote);
  // The latest attachment record stands for the whole list, so an update replaces the files of
  // earlier records and does not add to them.
  const attaching = ofAuthor.findLast(isAttaching);
  const noteContent = asText(note?.target_state);
  const attachmentList = filesOf(attaching);
  // An emptied latest note counts as no note; older text by the same person is not brought back.
  if (!noteContent && attachmentList.length === 0) return undefined;
  return {
    createdBy: note?.created_by ?? attaching?.created_by,
    operator: note?.operator || attaching?.operator,
    noteContent,
    attachmentList,
  };
}

/** The latest note, if it is the user's. */
export function getOwnNote(result: AuditResult, user: SignedInUser): LatestNoteInfo | undefined {
  const note = getMergedLatestRecord(result);
  // When an id is present it decides alone, even if the names agree. The name is compared just for
  // notes without an id.
  if (isPresent(note?.createdBy)) return sameId(note.createdBy, user.user_id) ? note : undefined;
  return note?.operator && note.operator === user.full_name ? note : undefined;
}

function stateOf(state: unknown) {
  const text = asText(state);
  // Empty text and the word "null" both mean unmarked, so a first mark reads as a change from
  // unmarked. A state such as "5" falls to UNKNOWN_STATE.
  return STATES.get(text === '' || text === 'null' ? '-1' : text) ?? UNKNOWN_STATE;
}

function statusChangeOf({ original_state, target_state }: AuditOperationRecord): StatusChange {
  const [from, to] = [stateOf(original_state), stateOf(target_state)];
  return { from: t(from.name), fromColor: from.color, to: t(to.name), toColor: to.color };
}

function describe(records: readonly AuditOperationRecord[], separator: string): string {
  return records
    .map(({ type }) => t(OPERATION_TEXTS.get(type) ?? 'claim.AiApproval.performedOperation'))
    .join(separator);
}

function sentenceOf(records: readonly AuditOperationRecord[]): string {
  const notes = records.filter(isNote);
  // Takes the first note of the entry that has text. If all were emptied, a general phrase says
  // that a note was added.
  const noteText = notes.map((note) => asText(note.target_state)).find(Boolean) ?? t('claim.AiApproval.addedNote');
  const others = records.filter((record) => !isNote(record) && !isAttaching(record));
  const comma = t('claim.AiApproval.commaJoiner');
  // In Latin script the joiner ends in a word, which would run into the next one.
  const and = t('claim.AiApproval.andJoiner').replace(/[a-z]$/i, '$& ');
  // Without a note the first item is false and is filtered out, so the joiner does not open the
  // sentence.
  const written = [notes.length > 0 && noteText, describe(records.filter(isAttaching), '，')].filter(Boolean).join(and);
  // Note and files come first, then marks and other operations. Either half may be empty without
  // leaving a stray comma.
  return [written, describe(others, comma)].filter(Boolean).join(comma);
}

/** One entry for all that one person did at one moment. */
export function getFormatRecord(records: readonly AuditOperationRecord[]): FormattedOperationRecord[] {
  // The key joins actor and time, so records of one person at one moment meet even when another
  // person's record lies between them. Records without an actor gather under the system's name.
  const entries = groupBy(
    asRecords(records),
    (record) => `${actorOf(record) ?? t('claim.AiApproval.system')}_${record.creation_date}`,
  );
  return [...entries.values()].map((entry, position) => {
    // Groups arise from a record, so an entry has at least one.
    const [first] = entry;
    // If a mark changed more than once in the same moment, the last change is the one shown.
    const markChange = entry.findLast(({ type }) => type === MARK_CHANGE);
    const attachings = entry.filter(isAttaching);
    return {
      id: first.id ?? position,
      user: first.operator ?? '',
      time: formatRecordTimeLocal(first.creation_date),
      content: sentenceOf(entry),
      statusChange: markChange ? statusChangeOf(markChange) : null,
      attachments: filesOf(attachings[0]).length,
      files: attachings.flatMap(filesOf),
    };
  });
}
