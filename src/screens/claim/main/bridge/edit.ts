/** The claim screen's edits. Edits wait their turn; a failing one rejects and changes nothing. */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import type { Slot } from '@/services/document/slots';
import { editDocument, type DocumentEdit } from '@/services/document/editing';
import { checkClaim, engineCheckClaim, isLiveHandle, modifyClaim } from '@/services/engine';
import { isInRevision } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';
import { takeDocumentOption } from './option';

export type Edits = DocumentEdit['edits'];

/** An edit of this screen's own document, also while another claim is in front. */
export function editOf(screen: ClaimScreen, edits: Edits, place: Slot = 'main'): DocumentEdit {
  return { place, edits, option: (claim) => takeDocumentOption(screen, claim), lease: screen.lease };
}

export function editClaim(screen: ClaimScreen, edits: Edits): Promise<DocumentEngineResult | undefined> {
  return editDocument(editOf(screen, edits));
}

/** While the claim is being revised, a header edit changes the revision copy alone. */
export function editHeader(screen: ClaimScreen, edits: Edits): Promise<DocumentEngineResult | undefined> {
  return editDocument(editOf(screen, edits, isInRevision(screen) ? 'revision' : 'main'));
}

/** Opens a claim from the server, or a copy, in the engine with the option of the screen's mode. Stores nothing. */
export function runClaim(screen: ClaimScreen, claim: ClaimHeader): Promise<DocumentEngineResult> {
  return modifyClaim(claim, [], takeDocumentOption(screen, claim));
}

/** The engine's own check of the document shown. */
export function checkOpenClaim(screen: ClaimScreen): Promise<DocumentRuleResult[]> {
  const { engine, claim } = screen;
  return isLiveHandle(engine) ? engineCheckClaim(engine) : checkClaim(claim, takeDocumentOption(screen, claim));
}
