/*
 * Opens a picker for the calling code of the user's phone number, first loading the nations into
 * the store if it holds none; the choice goes back to the `MeInfo` screen.
 */
import { t } from '@/i18n';
import { getNationalCallingCodes } from '@/services/api/me';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';
import { updateNationDataAction } from '@/store/actions';

const storedNations = () => store.getState().baseDataReducer.nation;

export async function pickCallingCode(navigator: Navigator, current: string): Promise<void> {
  if (storedNations().list.length === 0) {
    store.dispatch(updateNationDataAction(await withBusy(getNationalCallingCodes)));
  }
  // Read again, since the dispatch above may have just filled the store.
  const { list, hash } = storedNations();
  // Codes without an entry in the hash are left out. Norway with 47 is shown as "Norway(+47)" and
  // answers '47'.
  const items = list
    .flatMap((code) => hash[code] ?? [])
    .map(({ nationalityName = '', countryCallingCode: value = '' }) => ({
      title: `${nationalityName}(+${value})`,
      value,
    }));
  navigator.push('BasicItemPicker', { items, selected: [current], title: t('ColumnType.Nation'), Root: 'MeInfo' });
}
