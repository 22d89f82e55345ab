/** The host keeps local copies of attachments, which the cells show. */
import type { Attachment } from '@contract/claim';
import { asRecords } from '@/common/json';
import { uuid } from '@/common/uuid';
import { ReactActionHandler } from '@/services/host/nativeModules';

/**
 * `state` is what the last `setState` put there: `startDownloads` fills the list and
 * `onDownloadStatusChange` shortens it as files arrive.
 */
interface DownloadingScreen {
  readonly state: { loadingAttachments: readonly string[] };
  setState(changes: { loadingAttachments: string[]; attachment_session_uuid?: string }): void;
}

/** `lists` are the values of attachment columns. */
export function startDownloads(screen: DownloadingScreen, lists: readonly unknown[]): void {
  const attachments = lists.flatMap((list) => asRecords<Attachment>(list));
  // An attachment without an address becomes an empty list that `flatMap` drops, so no cell waits
  // for it.
  screen.setState({ loadingAttachments: attachments.flatMap(({ attachment_url }) => attachment_url ?? []) });
  ReactActionHandler.downloadAttachments(JSON.stringify(attachments), 'Y');
}

export function onDownloadStatusChange(screen: DownloadingScreen, finished: readonly string[]): void {
  const { loadingAttachments } = screen.state;
  const left = loadingAttachments.filter((url) => !finished.includes(url));
  // With a and b loading, a report of b leaves a and sets a fresh uuid. A report naming none of
  // these files changes no state.
  if (left.length < loadingAttachments.length)
    screen.setState({ loadingAttachments: left, attachment_session_uuid: uuid() });
}
