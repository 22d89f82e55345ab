/** The revision copy: the claim with the pending values of its revision, in which the owner enters new ones. */
import type { ClaimHeader } from '@contract/claim';
import { isClaimInRevisionProgress } from '@/common/claim/status';
import { isRecord } from '@/common/json';
import { getRevisionCopy } from '../facts/document';
import { getHeaderVersionColumns, getHeaderVersionNames } from '../facts/headerColumns';
import { isSame } from '../facts/identity';
import { warningOf } from '../facts/reloaded';
import { isClaimRevisionChangable } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';

const namesIn = ({ config }: ClaimScreen) => getHeaderVersionNames(config.columns);

const pick = (claim: ClaimHeader, names: readonly string[]): ClaimHeader =>
  Object.fromEntries(names.map((name) => [name, claim[name]]));

function withPending(screen: ClaimScreen, claim = screen.claim): ClaimHeader {
  const pending = claim.new_version?.new_value;
  return isRecord(pending) ? { ...claim, ...pick(pending, namesIn(screen)) } : claim;
}

/** Makes the copy, when the document shown is being revised. */
export function deriveRevisionCopy(screen: ClaimScreen, overrides?: ClaimHeader): void {
  const { claim, config, misc } = screen;
  if (!isClaimInRevisionProgress(claim)) return;
  screen.lease.keep({ claim: { ...withPending(screen), ...overrides }, config, misc }, ['revision']);
}

/** The revision before its claim is read anew. None while it takes no entries. */
export function readRevision(screen: ClaimScreen) {
  if (!isClaimRevisionChangable(screen)) return undefined;
  const [saved, copy] = [withPending(screen, screen.state.savedClaim), getRevisionCopy(screen)];
  const entered = getHeaderVersionColumns(screen.config.columns).filter(
    ({ application_column_name: name }) => !isSame(name, saved[name], copy[name]),
  );
  return { saved, copy, entered };
}

/** Lays what was entered over what has become of the revision. Answers what to tell the user, if anything. */
export function joinRevision(screen: ClaimScreen, before: ReturnType<typeof readRevision>): string | undefined {
  if (!before) {
    deriveRevisionCopy(screen);
    return undefined;
  }
  const { saved, copy, entered } = before;
  const now = withPending(screen);
  const goesOn = isClaimRevisionChangable(screen);
  const isChangedThere = (name: string) => !isSame(name, saved[name], now[name]);
  const names = entered.map((column) => column.application_column_name);
  if (!goesOn || namesIn(screen).some(isChangedThere)) deriveRevisionCopy(screen, goesOn ? pick(copy, names) : {});

  const told = entered.filter(
    ({ application_column_name: name }) => !isSame(name, copy[name], now[name]) && (!goesOn || isChangedThere(name)),
  );
  return warningOf(
    told.map((column) => column.end_user_column_name),
    !goesOn,
  );
}
