/*
 * Shows one bank account and lets the user change, save or delete it. The outer component loads
 * the record and mounts the form only when the record is there, so the form's state starts from
 * loaded data. One list of columns, built from the screen's params and the company profile,
 * decides both which cells are drawn and what must be filled in before saving. Cells write into
 * the shared form, and a press on a picked column opens a picker whose answer comes back into that
 * form. Saving and deleting run through the form's submit and leave the choice of destination to
 * the store functions.
 */
import type { BankAccountRecord } from '@contract/api/accounts';
import { codedIds } from '@/common/columns/keys';
import { asList, isYes, memberOf } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { ColumnCell } from '@/components/columns/ColumnCell';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { useRecordForm } from '@/components/columns/useRecordForm';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { prefetchFiles } from '@/services/host/attachments';
import { useLoad } from '@/services/loading/useLoad';
import type { ScreenProps } from '@/services/navigation';
import type { BankAccountParams } from '@/services/navigation/params/accounts';
import { useAppSelector } from '@/store';
import { isDefault } from '../../form/cards';
import { remindOfRequired } from '../../form/editing';
import { FormPage } from '../../form/FormPage';
import { deleteAccount, loadAccount, saveAccount } from './actStore';
import { PhotoCell } from './PhotoCell';
import { cellKindOf, displayOf, isComplete, isNewAccount, PAYMENT_TYPES, PHOTO, readColumns } from './readColumns';
import { loadCountries, useAccountPickers } from './useAccountPickers';

/**
 * Kept outside the component, so the cells get the same object on each render.
 */
const IN_GROUPS = { autoSliceLength: 4 };

/** One bank account: the user's own, an external person's, or that of a document's column. */
export function BankAccountDetail({ params }: ScreenProps<'BankAccountDetail'>) {
  const load = useLoad({
    load: () => loadAccount(params),
    onLoaded: ({ bank_card_photo }) => prefetchFiles(bank_card_photo ? [{ attachment_url: bank_card_photo }] : []),
  });
  return (
    <ScreenFrame>
      <Loaded load={load}>{(initial) => <AccountForm {...{ params, initial }} />}</Loaded>
    </ScreenFrame>
  );
}

function AccountForm({ params, initial }: { params: BankAccountParams; initial: BankAccountRecord }) {
  const form = useRecordForm('BankAccountDetail', initial);
  const { navigator, submit } = form;
  const company = useAppSelector((state) => state.baseDataReducer.profile.company_interface);
  const countries = useAppSelector((state) => state.baseDataReducer.country_config);
  // The country list is a help, not a condition: if it can't be loaded, the form still works and
  // the country shows as empty text. Opening the country picker asks again while the list is
  // empty.
  useLoad({ load: loadCountries, onFailure: ignoreFailure });
  const texts = useDisplayTexts(codedIds(PAYMENT_TYPES, asList(form.record.payment_type)));
  const openPicker = useAccountPickers(form);
  const columns = readColumns(params, company);

  // Checks and sends the same object that form.finish() gives, so what was checked is what gets
  // saved. If a required column is empty, the user is reminded and nothing is sent.
  function save() {
    const account = form.finish();
    return isComplete(account, columns) ? submit(() => saveAccount(navigator, params, account)) : remindOfRequired();
  }

  const saveAction = { title: t('button.save'), testID: 'BankAccount_save', onPress: save };
  const deleteAction = {
    title: t('MeBankAccountEditScreen.DeleteCurAccount'),
    positive: false,
    testID: 'BankAccount_delete',
    onPress: () => submit(() => deleteAccount(navigator, params)),
  };
  // A new account has nothing stored to delete, and the default account gets no delete button.
  const mayDelete = !isNewAccount(params) && !isDefault(form.record);

  return (
    <>
      <FormPage>
        {columns.map((column) => {
          const name = column.application_column_name;
          const value = memberOf(form.record, name);
          return name === PHOTO ? (
            <PhotoCell
              key={name}
              {...{ form, column }}
              recognises={isYes(params.customized_account_auto_recognition)}
            />
          ) : (
            <ColumnCell
              key={name}
              {...{ form, column, value }}
              kind={cellKindOf(column)}
              display={displayOf(name, value, texts, countries)}
              editable={!isYes(column.read_only)}
              input={IN_GROUPS}
              onPress={openPicker}
            />
          );
        })}
      </FormPage>
      {!params.EditDisableFlag && <ClaimActionButton actions={mayDelete ? [deleteAction, saveAction] : [saveAction]} />}
    </>
  );
}
