import { listColumns } from '@/common/columns/definition';
import { memberOf } from '@/common/json';
import { startDownloads } from '@/components/columns/downloads';
import { getHeaderDocumentColumns } from '../facts/document';
import type { ClaimScreen } from '../screen/types';

/** Has the host download the header's attachments. Call it whenever the claim was loaded, saved or replaced. */
export function fetchRemoteAttachment(screen: ClaimScreen): void {
  const { claim } = screen;
  startDownloads(screen, [
    ...listColumns(getHeaderDocumentColumns(screen))
      .filter(({ column_type }) => column_type === 'attachments')
      .map((column) => claim[column.application_column_name]),
    memberOf(claim.new_version?.new_value, 'attachments'),
  ]);
}
