/** The two ways of a list's records into a document. Each shows its own failure, and answers whether it went through. */
import type { HeaderType } from '@contract/config';
import { asRecords, isYes } from '@/common/json';
import { t } from '@/i18n';
import { store } from '@/store';
import { _HandleError_ } from '../alerts';
import { fetchAvailableHeaderTypes } from '../api/documents';
import { forgetImportables } from '../engine';
import { _NetworkError_ } from '../failures';
import { withBusy } from '../host/hud';
import type { NavigationPageType, Navigator } from '../navigation';
import { commonNeeds, loadMissing } from '../setup/loadMissing';
import { editDocument, type DocumentEdit } from './editing';

/** Into the open document, or into the line that is being edited. Give `tell` where a failure is told otherwise. */
export async function importIntoDocument(
  edit: DocumentEdit,
  tell: (failure: unknown) => void = (failure) => _NetworkError_(failure),
): Promise<boolean> {
  forgetImportables();
  const result = await withBusy(editDocument(edit), t('HUD.Importing')).catch(tell);
  return result !== undefined;
}

interface NewClaim {
  /** The kind of record, by which the server offers document types. */
  source: Parameters<typeof fetchAvailableHeaderTypes>[0];
  /** Narrows the offered types. */
  takes?: (type: HeaderType) => boolean;
  /** What the claim starts with, such as `{ expense_ids: '1,2' }`. */
  createProps: Record<string, string>;
  Root: NavigationPageType;
}

/** In the server's order. */
async function fetchTypeIds({ source, takes = () => true }: NewClaim): Promise<number[]> {
  const [{ data: offered }] = await Promise.all([
    fetchAvailableHeaderTypes(source),
    loadMissing(commonNeeds('global_header_types')),
  ]);
  const { hash } = store.getState().globalConfigReducer.global_header_types;
  return asRecords(offered)
    .map(({ type_id }) => type_id)
    .filter((id) => {
      const type = hash[id];
      return type && !isYes(type.disable_line_addition) && takes(type);
    });
}

/** Into a new claim, whose type the user picks when several fit. */
export async function importIntoNewClaim(navigator: Navigator, claim: NewClaim): Promise<boolean> {
  const types = await withBusy(fetchTypeIds(claim), t('HUD.Processing')).catch(_NetworkError_);
  if (types?.length === 0) _HandleError_(t('MSG.NoAvailableDocumentType'));
  if (!types?.length || !navigator.isFocused()) return false;
  // Leaving the claim tells the list, which the type picker leaves as it is.
  const start = { createProps: JSON.stringify(claim.createProps), Root: claim.Root };
  if (types.length > 1) navigator.push('HeaderTypePicker', { ...start, types });
  else navigator.push('ClaimMain', { ...start, headerTypeId: types[0], CreateNewFlag: true });
  return true;
}
