/** The revision copy: the claim with the pending values of its revision, in which the owner enters new ones. */
import type { ClaimHeader } from '@contract/claim';
import { isClaimInRevisionProgress } from '@/common/claim/status';
import { asRecord, isRecord } from '@/common/json';
import { getHeaderVersionNames } from '../facts/headerColumns';
import type { ClaimScreen } from '../screen/types';

/** Makes the copy, when the document shown is being revised. */
export function deriveRevisionCopy(screen: ClaimScreen, overrides?: ClaimHeader): void {
  const { claim, config, misc } = screen;
  if (!isClaimInRevisionProgress(claim)) return;
  const pending = claim.new_version?.new_value;
  const names = isRecord(pending) ? getHeaderVersionNames(config.columns) : [];
  const values = Object.fromEntries(names.map((name) => [name, asRecord(pending)[name]]));
  const savedRevision = { ...claim, ...values, ...overrides };
  screen.lease.keep({ claim: savedRevision, config, misc }, ['revision']);
  screen.setState({ savedRevision });
}
