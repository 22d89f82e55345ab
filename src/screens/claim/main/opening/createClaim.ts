/** A new claim: from the opener's creation data, or the copy that it brought. */
import type { ClaimInitData, ClaimModification, DocumentEngineResult, LedgerReference } from '@contract/engine';
import { asNumber, asNumbers, asRecord, asRecords, asText, isRecord } from '@/common/json';
import { runOutsideEdits } from '@/services/document/outsideEdits';
import { createClaim } from '@/services/engine';
import { runClaim } from '../bridge/edit';
import { takeDocumentOption } from '../bridge/option';
import { getExpHeaderType, getHeaderType } from '../facts/document';
import type { ClaimScreen, ClaimView } from '../screen/types';

/**
 * Works for arrays too, because an empty one has no keys. Empty creation data thus reach the
 * engine as undefined.
 */
const unlessEmpty = <Value extends object>(value: Value) => (Object.keys(value).length > 0 ? value : undefined);
/**
 * '12,13' becomes [12, 13], and an empty text becomes undefined.
 */
const idsIn = (text: unknown) => unlessEmpty(asNumbers(asText(text).split(',')));

export function generateInitClaimData(view: ClaimView): ClaimInitData {
  const props = asRecord(view.state.createProps);
  // The header type is looked up in two places, and the second is asked only if the first has
  // none.
  const isProject = (getHeaderType(view) ?? getExpHeaderType(view))?.internal_type === 'manage_project';
  // A project starts with its own initial claim, and a header from the opener is then ignored.
  return {
    header_type_id: view.state.headerTypeId,
    linking_header_id: asNumber(props['linking_header_id']),
    init_claim: isProject ? { project_json: { enabled_flag: 'Y' } } : unlessEmpty(asRecord(props['asr_header'])),
    init_modifications: unlessEmpty(asRecords<ClaimModification>(props['init_modifications'])),
    expense_ids: idsIn(props['expense_ids']),
    serial_ids: idsIn(props['trans_serial_ids']),
    linking_ledger_id: unlessEmpty(asRecords<LedgerReference>(props['linking_ledger_id'])),
    _link_ledger_id: props['_link_ledger_id'] || undefined,
  };
}

export async function makeNewClaim(screen: ClaimScreen): Promise<DocumentEngineResult> {
  const copy = asRecord(screen.state.createProps)['copy_init_claim'];
  const creation_key = screen.state.SessionUUID;
  // Needs both the flag and a readable copy; otherwise the claim is created in the ordinary way.
  // The key comes after the spread, so it replaces one that the copy brought along.
  if (screen.state.CopyInitFlag && isRecord(copy)) return runClaim(screen, { ...copy, creation_key });
  const start = generateInitClaimData(screen);
  const init_claim = { ...start.init_claim, creation_key };
  // No claim exists yet, so the option is taken for an empty one.
  const created = await createClaim({ ...start, init_claim }, takeDocumentOption(screen, {}));
  // Runs on the created claim, so it has to wait for it. The values are names: 'Apollo' is looked
  // up and entered as the project's id, 3.
  return runOutsideEdits(start.init_modifications ?? [], created, { byNames: true });
}
