/** Serials into a new claim, the open claim or its edited line. Each way answers whether it has left the list. */
import type { LinePath } from '@contract/claim';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import type { DocumentEdit } from '@/services/document/editing';
import { importIntoDocument, importIntoNewClaim } from '@/services/document/importing';
import { getOpenDocument } from '@/services/document/openDocument';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';
import { areOfOneAccount, type ListedSerial } from './readSerials';

/**
 * One edit that sets the serial_id of the line at index; path is 'claim_line' unless the caller
 * names another.
 */
const serialAt = (index: number, { serial_id }: ListedSerial, path: LinePath = 'claim_line') => ({
  path: `${path}/${index}/serial_id`,
  value: serial_id,
});

async function importAndReturn(navigator: Navigator, edit: DocumentEdit): Promise<boolean> {
  const isDone = await importIntoDocument(edit);
  // Leaves only after a successful import, so after a failed one the list and its picks are still
  // there.
  if (isDone) navigator.goBack();
  return isDone;
}

export async function claimSerials(
  navigator: Navigator,
  serials: readonly ListedSerial[],
  intoOpenClaim = false,
): Promise<boolean> {
  // Checked before either way in, so serials of different accounts end with a message and no
  // change to a claim.
  if (!areOfOneAccount(serials)) {
    _HandleError_(t('TransSerial.InvalidAccount'));
    return false;
  }
  if (!intoOpenClaim) {
    const createProps = { trans_serial_ids: serials.map(({ serial_id }) => serial_id).join(',') };
    return importIntoNewClaim(navigator, { source: 'trans_serial', createProps, Root: 'TransSerialMain' });
  }
  if (!getOpenDocument()) return false;
  return importAndReturn(navigator, {
    place: 'main',
    // New lines go after the existing ones: with 2 lines and 2 serials the paths are
    // claim_line/2/serial_id and claim_line/3/serial_id. A claim without lines starts at 0.
    edits: ({ claim_line }) => serials.map((serial, at) => serialAt((claim_line?.length ?? 0) + at, serial)),
  });
}

export async function importIntoLine(navigator: Navigator, serial: ListedSerial | undefined): Promise<boolean> {
  const { claim, path, index } = store.getState().claimHeaderReducer.currentClaimLineIndexData;
  // index is compared with undefined because 0 is a valid line, the first.
  if (!serial || !claim || index === undefined) return false;
  return importAndReturn(navigator, { place: 'line', edits: [serialAt(index, serial, path)] });
}
