/** What the chat has read of claims. */
import type { ClaimHeader } from '@contract/claim';
import { onOpening } from '@/common/opening';
import type { ClaimsRead, DocumentRead } from '@/services/document/editReader';
import type { OpenDocument } from '@/services/document/openDocument';

const MOST_KEPT = 20;

let readings: readonly { screen: unknown; document: DocumentRead }[] = [];
let left: ClaimHeader | undefined;
onOpening(() => {
  readings = [];
  left = undefined;
});

export function noteRead({ screen }: OpenDocument, { claim, config }: DocumentRead): void {
  readings = [{ screen, document: { claim, config } }, ...readings].slice(0, MOST_KEPT);
}

export function noteLeft(claim: ClaimHeader): void {
  left = claim;
}

/** A chat that hasn't read the open claim means it as it stands. */
export const claimsReadAt = ({ screen, claim, config = {} }: OpenDocument): ClaimsRead => ({
  last: readings.find((reading) => reading.screen === screen)?.document ?? { claim, config },
  all: readings.map(({ document }) => document.claim),
  left: () => left,
});
