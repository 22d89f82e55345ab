import type { DocumentLine } from '@contract/claim';

/** Keeps new ids apart from those in a document that an earlier start of the app has left. */
const ID_PREFIX = `new-${Date.now().toString(36)}-`;
let linesSeen = 0;

/**
 * Gives a line its engine id and its running number, in place. A stored line gets the same id each
 * time it is opened, so rows and check results outlast a reload.
 */
export function identify(line: DocumentLine): DocumentLine {
  const serial = ++linesSeen;
  const serverId = line.line_id || line.id;
  line['_DE:id'] ??= serverId ? `line-${serverId}` : ID_PREFIX + serial;
  line['_DE:index'] ??= serial;
  return line;
}

const IDENTITY_FIELDS = ['line_id', 'id', '_DE:id', '_DE:index', 'creation_date', 'order_status'];

/** What belongs to one line only and must not pass to a copy of it. */
export const isOwnField = (name: string): boolean => IDENTITY_FIELDS.includes(name) || name.startsWith('fin_');
