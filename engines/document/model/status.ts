import type { UnknownRecord } from '@contract/base';
import { isRecord } from '../values';

const isChangeable = (status: unknown) => !status || status === 'incomplete' || status === 'withdrawed';

/** The owner is still working on the document, or may take it up again. */
export const isDraft = (claim: UnknownRecord): boolean =>
  isChangeable(claim['status']) || claim['status'] === 'rejected';

/** The owner is working on a revision of the approved document. */
export function isBeingRevised({ new_version: revision }: UnknownRecord): boolean {
  return isRecord(revision) && Object.keys(revision).length > 0 && isChangeable(revision['revision_status']);
}
