/*
 * Edits one certificate, which is either the user's own or part of an external person. The record
 * is loaded before the form mounts, and the form then holds the changes until saving. An own
 * certificate is written to the user's list on the server, while that of an external person is
 * only handed back to the editor it came from.
 */
import type { Certificate } from '@contract/api/accounts';
import { formatFiscalDate } from '@/common/dates';
import { asText } from '@/common/json';
import { ColumnCell } from '@/components/columns/ColumnCell';
import { openPicker } from '@/components/columns/openColumnEditor';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { useRecordForm } from '@/components/columns/useRecordForm';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { deleteUserCard } from '@/services/api/me';
import { changingUser, listOfUser, saveUserList, upToDateUser } from '@/services/currentUser';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, type ScreenProps } from '@/services/navigation';
import type { CertificateParams } from '@/services/navigation/params/accounts';
import { send, type Sending } from '@/services/sending';
import { store } from '@/store';
import { isDefault } from '../form/cards';
import { deleteQuestion, pickFromList, remindOfRequired } from '../form/editing';
import { fixedColumn } from '@/components/columns/fixedColumn';
import { FormPage } from '../form/FormPage';
import { KIND_LIST, kindsOf, kindText, withCertificate } from './certificates';

/**
 * An id means a certificate in the user's list, looked up in the up-to-date user; if it is gone,
 * the form starts empty. Without an id, an own certificate begins with just the user's id, and
 * another one with the card that was passed, if there is one.
 */
async function loadCertificate({ edit_type, card_id, card_obj }: CertificateParams): Promise<Certificate> {
  if (card_id) return listOfUser(await upToDateUser(), 'user_cards').find((held) => held.card_id === card_id) ?? {};
  return edit_type === 'me_card' ? { user_id: store.getState().baseDataReducer.user_data.user_id } : (card_obj ?? {});
}

/** One of the user's own certificates, or one that goes back to the editor of an external person. */
export function MeCertificateEdit({ params }: ScreenProps<'MeCertificateEdit'>) {
  const load = useLoad({ load: () => loadCertificate(params) });
  return (
    <ScreenFrame>
      <Loaded load={load}>{(initial) => <CertificateForm {...{ params, initial }} />}</Loaded>
    </ScreenFrame>
  );
}

function CertificateForm({ params, initial }: { params: CertificateParams; initial: Certificate }) {
  const { edit_type, card_id, card_index, application_column_name } = params;
  const form = useRecordForm('MeCertificateEdit', initial);
  const { navigator, record } = form;
  const texts = useDisplayTexts(kindsOf([record]));

  // The picker may hand back an empty selection, which leaves the present kind in place. The kind
  // is single, so the first code is taken.
  useHandBack<'MeCertificateEdit'>(({ type, selected }) => {
    if (type === KIND_LIST && selected?.length) form.change({ card_type: asText(selected[0]) });
  });

  // Saving and deleting end alike: back to the list with a request to refresh, but only once the
  // sending is done. After a failure or a refusal the form stays open.
  async function sendThenLeave(sending: Sending<unknown, never>) {
    if ((await send(navigator, sending)).done) navigator.handBack('MeCertificate', { refreshFlag: true });
  }

  function save() {
    const typed = form.finish();
    // Spaces are taken out before the check, not after it: '12 34 5' is saved as '12345', and a
    // number made of spaces alone becomes empty and counts as missing.
    const edited = { ...typed, card_no: asText(typed.card_no).replace(/\s/g, '') };
    if (!edited.card_type || !edited.card_no) return remindOfRequired();
    // The external person's editor keeps the certificate for now, so nothing is sent. card_index
    // and the column's name go along to tell it where the certificate belongs.
    if (edit_type !== 'me_card')
      return navigator.handBack('ExternalPerson', { card_index, current_certificate: edited, application_column_name });
    // Works on the list that saveUserList passes in, not on the one this screen was loaded from.
    const request = () => saveUserList('user_cards', (list) => withCertificate(list, edited));
    return sendThenLeave({ busy: t('HUD.Saving'), request });
  }

  // Takes the id as an argument because it is built only where card_id is known to be set. The
  // default certificate, like a new one, gets no delete button.
  const deleteAction = (id: number) => ({
    title: t('button.delete'),
    positive: false,
    testID: 'Certificate_delete',
    onPress: () =>
      sendThenLeave({
        ask: deleteQuestion(),
        busy: t('HUD.Deleting'),
        // Wrapped in a function, so the deletion isn't started when the button's handler builds
        // the sending; the question goes along as ask.
        request: () => changingUser(deleteUserCard(id)),
      }),
  });

  const { card_type, card_no, time_limit } = record;
  const kind = fixedColumn('card_type', 'card_type', 'MeCertificateEditScreen.card_type', { required_flag: 'Y' });
  const number = fixedColumn('card_no', 'card_no', 'MeCertificateEditScreen.card_no', { required_flag: 'Y' });
  const expiry = fixedColumn('time_limit', 'date', 'MeCertificateEditScreen.time_limit');
  const pickKind = () =>
    pickFromList(navigator, 'MeCertificateEdit', kind, {
      type: KIND_LIST,
      selected: card_type ? [card_type] : null,
      MultiFlag: false,
    });
  // Shared by the three cells. Its press opens the date picker for the expiry; the cell for the
  // kind sets its own onPress after the spread, which therefore wins.
  const cell = { form, editable: true, onPress: () => openPicker(form, expiry) };

  return (
    <>
      <FormPage>
        <ColumnCell {...cell} column={kind} value={card_type} display={kindText(record, texts)} onPress={pickKind} />
        <ColumnCell {...cell} column={number} value={card_no} display={asText(card_no)} kind="text_input" />
        <ColumnCell {...cell} column={expiry} value={time_limit} display={formatFiscalDate(time_limit)} />
      </FormPage>
      <ClaimActionButton
        actions={[
          ...(card_id && !isDefault(record) ? [deleteAction(card_id)] : []),
          { title: t('button.save'), testID: 'Certificate_save', onPress: save },
        ]}
      />
    </>
  );
}
