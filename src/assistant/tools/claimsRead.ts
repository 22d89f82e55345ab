/** What the chat has read of claims. */
import type { ClaimHeader } from '@contract/claim';
import { onOpening } from '@/common/opening';
import type { ClaimsRead } from '@/services/document/editReader';
import type { OpenDocument } from '@/services/document/openDocument';

const MOST_KEPT = 20;

let readings: readonly { screen: unknown; claim: ClaimHeader }[] = [];
onOpening(() => (readings = []));

export function noteRead({ screen }: OpenDocument, claim: ClaimHeader): void {
  readings = [{ screen, claim }, ...readings].slice(0, MOST_KEPT);
}

/** A chat that hasn't read the open claim means it as it stands. */
export const claimsReadAt = ({ screen, claim: shown }: OpenDocument): ClaimsRead => ({
  last: readings.find((reading) => reading.screen === screen)?.claim ?? shown,
  all: readings.map(({ claim }) => claim),
});
