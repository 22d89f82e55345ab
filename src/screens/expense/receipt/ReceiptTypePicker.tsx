/*
 * Lets the user choose a receipt type and hands its code back to the receipt screen. The rows come
 * from the store on every render, and a reload started by this screen writes newer types there, so
 * the list updates itself without local state. Types already stored can be picked while the reload
 * is still running.
 */
import { ScrollView, StyleSheet } from 'react-native';
import type { ReceiptType } from '@contract/expense';
import { ignoreFailure } from '@/common/promises';
import { getAvailableReceiptTypes } from '@/components/UIComponent/expense/receiptTypes';
import { surface } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { fetchInvoiceType } from '@/services/api/receipts';
import { getWebConfig } from '@/services/engine';
import { _SetUserDefault_ } from '@/services/host/userDefaults';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { store, useAppSelector } from '@/store';
import { updateInvoiceTypeAction, updateReceiptTypeAction } from '@/store/actions';
import { formattedTypes, isStandardCode } from './editor/readType';

/** After a failure the rows are those that the store holds. */
async function reloadTypes(): Promise<void> {
  // Each answer is stored as soon as it arrives, without waiting for the other. If one request
  // fails, the types or settings from the other are still used, though the load as a whole counts
  // as failed.
  await Promise.all([
    getWebConfig<ReceiptType>('receipt_type').then((types) => store.dispatch(updateReceiptTypeAction(types))),
    fetchInvoiceType().then((settings) => store.dispatch(updateInvoiceTypeAction(settings))),
  ]);
}

export function ReceiptTypePicker({ params }: ScreenProps<'ReceiptTypePicker'>) {
  const navigator = useNavigator();
  const config = useAppSelector((state) => state.expenseReceiptConfigReducer);
  // A failure is passed over quietly, since the stored rows can still be chosen from.
  const load = useLoad({ load: reloadTypes, onFailure: ignoreFailure });

  // The code is also kept as the last selected type, besides being handed back for the present
  // receipt.
  function choose(code: string) {
    _SetUserDefault_([{ key: 'last_selected_invoice_type', value: code }]);
    navigator.handBack('ReceiptDetail', { selected_invoice_type: code });
  }

  // The reloaded types and the reloaded settings both enter here, so either answer can change the
  // rows. Only when nothing results does the screen show the load's progress, and then the "no
  // data" picture; with one row or more, the load stays invisible.
  const types = getAvailableReceiptTypes(formattedTypes({ config }), config.invoice_type);
  return (
    <ScreenFrame style={styles.page}>
      {types.length === 0 && (
        <Loaded load={load}>
          <NoDataBackgroundView description={t('MSG.NoAvailableData')} />
        </Loaded>
      )}
      <ScrollView>
        {types.map(({ invoice_type: code, type_meaning = '', description }) => (
          <PickerRow
            key={code}
            title={type_meaning}
            titleLines={1}
            description={description}
            mark="check"
            selected={code === params.selected}
            testID={`Receipt_type_picker_${isStandardCode({ config }, code) ? 'vat' : code}`}
            onPress={() => choose(code)}
          />
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
