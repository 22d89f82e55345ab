/** What the chat has read of claims. */
import type { ClaimHeader } from '@contract/claim';
import { onOpening } from '@/common/opening';
import type { ClaimsRead, DocumentRead } from '@/services/document/editReader';
import type { OpenDocument } from '@/services/document/openDocument';

const MOST_KEPT = 20;

/**
 * Newest first, so the first match for a screen is its latest reading.
 */
let readings: readonly { screen: unknown; document: DocumentRead }[] = [];
let afterEdits: ClaimHeader | undefined;
onOpening(() => {
  readings = [];
  afterEdits = undefined;
});

export function noteRead({ screen }: OpenDocument, { claim, config }: DocumentRead): void {
  // The twenty-first reading pushes out the oldest, whichever screen that belongs to.
  readings = [{ screen, document: { claim, config } }, ...readings].slice(0, MOST_KEPT);
}

export function noteAfterEdits(claim: ClaimHeader): void {
  afterEdits = claim;
}

export const claimsReadAt = ({ screen }: OpenDocument): ClaimsRead => ({
  last: readings.find((reading) => reading.screen === screen)?.document,
  all: readings.map(({ document }) => document.claim),
  // Looked up when it is called, so it also gives a claim noted after claimsReadAt has run, unlike
  // the two members above.
  afterEdits: () => afterEdits,
});
