/** An owner reminds those for whom a document waits. */
import type { Asker } from '../documents/access';
import { findTask, owned } from '../documents/access';
import type { RouteNode, StoredDocument } from '../documents/document';
import { typeOf } from '../documents/document';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';

const HOUR = 3_600_000;

export function nodesToRemind(asker: Asker, document: StoredDocument): RouteNode[] {
  if (typeOf(owned(asker, document)).allow_reminder !== 'Y') throw forbidden();
  return document.route.filter(({ status }) => status === 'approving' || status === 'commenting');
}

export function remind(asker: Asker, pathIds: readonly unknown[]): void {
  const now = Date.now();
  // All tasks are checked before any is marked, so one refusal leaves every reminder time as it
  // was.
  const tasks = pathIds.map((id) => findTask(asker.state, id));
  for (const { document, node } of tasks) {
    if (!nodesToRemind(asker, document).includes(node)) throw changedMeanwhile();
    // The wait counts from the later of opening and last reminder. Opened at 9:00, reminded at
    // 11:00 and with a reminder_time of 2, a node can be reminded again from 13:00. Without a
    // reminder_time there is no wait.
    const since = Math.max(node.open_date ?? 0, node.last_reminder_time ?? 0);
    if (now - since < (typeOf(document).reminder_time ?? 0) * HOUR) {
      throw badRequest('It is too early for a reminder.', '尚未到可催办的时间。');
    }
  }
  for (const { node } of tasks) node.last_reminder_time = now;
}
