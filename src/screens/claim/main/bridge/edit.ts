/** The one door through which the claim changes. Edits wait their turn; a failing one rejects and changes nothing. */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import { endEditing } from '@/components/UIComponent/cells/endEditing';
import { editDocument, editsSettled, type DocumentEdit } from '@/services/document/editing';
import { checkClaim, engineCheckClaim, isLiveHandle, modifyClaim } from '@/services/engine';
import { getRevisionCopy } from '../facts/document';
import { isInRevision } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';
import { takeDocumentOption } from './option';
import { storeDocument, storeRevisionCopy } from './write';

export type Edits = DocumentEdit['edits'];

/**
 * Runs edits on the document shown, and makes the result the document. With `write`, the result goes there instead
 * (`writeLine`, `storeWorkingCopy`) and the document stays as it was.
 */
export function editClaim(
  screen: ClaimScreen,
  edits: Edits,
  write: DocumentEdit['write'] = (result) => storeDocument(screen, result),
): Promise<DocumentEngineResult | undefined> {
  return editDocument({
    from: () => ({ claim: screen.claim, engine: screen.engine }),
    edits,
    option: (claim) => takeDocumentOption(screen, claim),
    write,
  });
}

/** While the claim is being revised, a header edit changes the revision copy alone. */
export function editHeader(screen: ClaimScreen, edits: Edits): Promise<DocumentEngineResult | undefined> {
  if (!isInRevision(screen)) return editClaim(screen, edits);
  return editDocument({
    from: () => ({ claim: getRevisionCopy(screen) }),
    edits,
    option: (claim) => takeDocumentOption(screen, claim),
    write: (result) => storeRevisionCopy(screen, result),
  });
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

/**
 * Before saving, submitting, leaving or opening a child: takes what is being typed, and waits for every edit.
 * Answers false when one of them failed, which its own caller has shown.
 */
export function settle(): Promise<boolean> {
  endEditing();
  return editsSettled();
}

/** Settles before a child opens. Answers false when the user has left meanwhile, or another tap has opened one. */
export async function settleForChild(screen: ClaimScreen): Promise<boolean> {
  await settle();
  return screen.isOpen && screen.navigator.isFocused();
}
