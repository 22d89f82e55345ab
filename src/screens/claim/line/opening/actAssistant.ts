/** The saved document is changed, or this editor closed, from elsewhere while a line is open here. */
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { runEdits } from '@/services/document/editing';
import { keepEntries } from '../bridge/edit';
import { generateLineOption } from '../bridge/option';
import { leave } from '../screen/leave';
import type { LineScreen, LineView } from '../screen/types';
import { fetchRemoteAttachments } from './downloads';

function findLine({ path, line }: LineView, claim: ClaimHeader | undefined) {
  const lines: DocumentLine[] = claim?.[path] ?? [];
  const index = lines.findIndex((other) => other['_DE:id'] === line['_DE:id']);
  return { index: index < 0 ? lines.length : index, line: lines[index] };
}

/** Answers how to show the line as it is after the change. What was entered here is in `former` already. */
async function takeChange(screen: LineScreen, result: DocumentEngineResult, former: ClaimHeader): Promise<() => void> {
  const { path, navigator, lease } = screen;
  const { index, line } = findLine(screen, result.claim);
  if (!line && findLine(screen, former).line) {
    // Closing it would also close what covers it, and drop what is being entered there.
    if (!navigator.isFocused()) throw new Error('The line is being worked on.');
    return () => leave(screen);
  }
  // Only the template of a batch isn't part of the document.
  const edits = line ? [] : [{ path: `${path}/__NEXT__`, value: screen.line }];
  const shown = await runEdits(result, edits, (claim) => generateLineOption(screen, claim));
  return () => {
    lease.keep(shown, [{ path, index }]);
    fetchRemoteAttachments(screen);
  };
}

/** Until what it returns is called. A line of a linked document has nothing to follow. */
export function followOutsideChanges(screen: LineScreen): (() => void) | undefined {
  if (screen.params.CacheDataFlag || screen.params.RelatedViewOnly) return undefined;
  return screen.lease.register({
    follow: (result, former) => takeChange(screen, result, former),
    keepEntries: () => keepEntries(screen),
  });
}
