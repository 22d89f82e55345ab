/*
 * Hands the header's attachments to the host for download and keeps in `loadingAttachments` the
 * addresses still awaited; reports from the host take them out again.
 */
import type { Attachment } from '@contract/claim';
import { listColumns } from '@/common/columns/definition';
import { asRecords, memberOf } from '@/common/json';
import { uuid } from '@/common/uuid';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { getHeaderDocumentColumns } from '../../facts/document';
import type { ClaimScreen } from '../../screen/types';

/** Has the host download the header's attachments. Call it whenever the claim was loaded, saved or replaced. */
export function fetchRemoteAttachment(screen: ClaimScreen): void {
  const { claim } = screen;
  const attachments = [
    ...listColumns(getHeaderDocumentColumns(screen))
      .filter(({ column_type }) => column_type === 'attachments')
      .map((column) => claim[column.application_column_name]),
    memberOf(claim.new_version?.new_value, 'attachments'),
  ].flatMap((list) => asRecords<Attachment>(list));
  // Set before the host is called, so that its first report already finds the addresses; an
  // attachment without one is not waited for.
  screen.setState({ loadingAttachments: attachments.flatMap(({ attachment_url }) => attachment_url ?? []) });
  ReactActionHandler.downloadAttachments(JSON.stringify(attachments), 'Y');
}

export function onDownloadStatusChange(screen: ClaimScreen, finished: readonly string[]): void {
  const { loadingAttachments } = screen.state;
  const left = loadingAttachments.filter((url) => !finished.includes(url));
  // With a and b awaited, a report of b and x leaves a and renews the uuid; a report of x alone
  // redraws nothing.
  if (left.length < loadingAttachments.length)
    screen.setState({ loadingAttachments: left, attachment_session_uuid: uuid() });
}
