/*
 * Draws the photo of a bank card and takes a new one from the native picker. The choice doesn't
 * come back from the call that opens the picker but as a host event, matched by its key. The new
 * address goes into the form at once, and where recognition is on, the fields read from the card
 * follow in a second change.
 */
import type { BankAccountRecord } from '@contract/api/accounts';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { isEmptyColumnValue } from '@/common/format';
import { asRecords, isYes } from '@/common/json';
import type { RecordForm } from '@/components/columns/useRecordForm';
import { RequiredMark } from '@/components/UIComponent/cells/CellParts';
import { PhotoBox } from '@/components/UIComponent/kit/PhotoBox';
import { t } from '@/i18n';
import { bankCardOcr } from '@/services/api/accounts';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_, readPickedList, readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { PHOTO } from './readColumns';

interface PhotoCellProps {
  form: RecordForm<BankAccountRecord>;
  column: ColumnDefinition;
  /** The server reads the number from a new photo. */
  recognises: boolean;
}

async function takePhoto({ form, recognises }: PhotoCellProps, url: string): Promise<void> {
  // It stays, also when it can't be read.
  form.change({ bank_card_photo: url });
  if (!recognises) return;
  const card = (await withBusy(bankCardOcr(url), t('Expense.InRecognizing'))).data?.data ?? {};
  // What couldn't be read leaves alone what was typed.
  const read = Object.entries(card).filter(([, value]) => !isEmptyColumnValue(value));
  // The photo's address comes after the read fields, so nothing in the answer can replace it. The
  // number arrives as card_number and is copied to account_number, the name the form uses; without
  // one, a typed number stays.
  form.change({
    ...Object.fromEntries(read),
    bank_card_photo: url,
    ...(card.card_number && { account_number: card.card_number }),
  });
}

export function PhotoCell(props: PhotoCellProps) {
  const { form, column } = props;
  const photo = form.record.bank_card_photo;
  const editable = !isYes(column.read_only);

  useHostEvent('ValueChange', async (event) => {
    // An answer under another key, or one with no attachment, changes nothing. Of several
    // attachments the first counts.
    const answer = readPickerAnswer(event);
    const url = answer?.key === PHOTO && asRecords<Attachment>(readPickedList(answer.value))[0]?.attachment_url;
    if (url) await takePhoto(props, url);
  });

  const choose = () =>
    _ShowNativePicker_(form.finish().bank_card_photo ?? '', PHOTO, 'attachments', { MultiSelection: 'F' });

  const title = (
    <>
      {column.end_user_column_name}
      {editable && isYes(column.required_flag) && <RequiredMark />}
    </>
  );
  return <PhotoBox {...{ title, photo, editable }} onUpload={choose} />;
}
