import { listColumns } from '@/common/columns/definition';
import { startDownloads } from '@/components/columns/downloads';
import type { LineScreen } from '../screen/types';

/** Has the host download the line's attachments, those of hidden columns too. */
export function fetchRemoteAttachments(screen: LineScreen): void {
  const columns = listColumns(screen.columns).filter(({ column_type }) => column_type === 'attachments');
  startDownloads(
    screen,
    columns.map((column) => screen.line[column.application_column_name]),
  );
}
