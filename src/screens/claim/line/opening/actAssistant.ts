/** The document is changed, or this editor closed, from elsewhere while a line is open here. */
import type { DocumentLine } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { keepEntries } from '../bridge/edit';
import type { LineScreen } from '../screen/types';
import { fetchRemoteAttachments } from './downloads';

/** What was entered here is in the result already. Without its line, nothing that lies above the claim has a point. */
function showChange(screen: LineScreen, result: DocumentEngineResult): void {
  const { path, line, lease, navigator } = screen;
  const lines: DocumentLine[] = result.claim[path] ?? [];
  const index = lines.findIndex((other) => other['_DE:id'] === line['_DE:id']);
  if (index < 0) return navigator.returnTo(navigator.topClaim());
  lease.keep({ ...result, info: [] }, [{ path, index }]);
  fetchRemoteAttachments(screen);
}

/** Until what it returns is called. A line of a linked document has nothing to follow, nor has the template of a batch. */
export function followOutsideChanges(screen: LineScreen): (() => void) | undefined {
  const { CacheDataFlag, RelatedViewOnly, BatchAddFlag } = screen.params;
  if (CacheDataFlag || RelatedViewOnly || BatchAddFlag) return undefined;
  return screen.lease.register({
    follow: (result) => showChange(screen, result),
    keepEntries: () => keepEntries(screen),
  });
}
