import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { BankAccountRecord } from '@contract/api/accounts';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { asRecords, isYes } from '@/common/json';
import { CellArrow, RequiredMark } from '@/components/UIComponent/cells/CellParts';
import { ink, radius, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { ZoomableImage } from '@/components/UIComponent/kit/ZoomableImage';
import { t } from '@/i18n';
import { bankCardOcr } from '@/services/api/accounts';
import { showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_, readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import type { RecordForm } from '../../form/useRecordForm';
import { PHOTO } from './readColumns';

/** A bank card's height to its width. */
const CARD_RATIO = 0.618;
const MARGIN = 18;

interface PhotoCellProps {
  form: RecordForm<BankAccountRecord>;
  column: ColumnDefinition;
  /** The server reads the number from a new photo. */
  recognises: boolean;
}

async function takePhoto({ form, recognises }: PhotoCellProps, url: string): Promise<void> {
  const card = recognises ? (await withBusy(bankCardOcr(url), t('Expense.InRecognizing'))).data?.data : undefined;
  form.change(({ account_number }) => ({
    ...card,
    bank_card_photo: url,
    account_number: card?.card_number || account_number,
  }));
}

export function PhotoCell(props: PhotoCellProps) {
  const { form, column } = props;
  const photo = form.record.bank_card_photo;
  const editable = !isYes(column.read_only);
  const height = CARD_RATIO * (useWindowDimensions().width - 2 * MARGIN);

  useHostEvent('ValueChange', (event) => {
    const answer = readPickerAnswer(event);
    const url = answer?.key === PHOTO && asRecords<Attachment>(answer.value)[0]?.attachment_url;
    if (url) showFailureOf(takePhoto(props, url));
  });

  const choose = () =>
    _ShowNativePicker_(form.finish().bank_card_photo ?? '', PHOTO, 'attachments', { MultiSelection: 'F' });

  return (
    <View style={styles.cell}>
      <View style={[styles.box, { height }]}>
        <Touchable disabled={!editable} onPress={choose} style={styles.head}>
          <Text color={editable ? ink.normal : ink.muted} style={styles.grow}>
            {column.end_user_column_name}
            {editable && isYes(column.required_flag) && <RequiredMark />}
          </Text>
          {editable && (
            <>
              <Text color={ink.soft}>{t(photo ? 'CredentialDetail.reupload' : 'CredentialDetail.upload')}</Text>
              <CellArrow />
            </>
          )}
        </Touchable>
        {!!photo && <ZoomableImage key={photo} attachment_url={photo} style={styles.photo} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { paddingHorizontal: MARGIN, paddingVertical: space.md, backgroundColor: surface.card },
  box: { borderWidth: 1, borderStyle: 'dashed', borderRadius: radius.md, borderColor: ink.faint, overflow: 'hidden' },
  head: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: space.md,
  },
  grow: { flex: 1 },
  photo: { flex: 1, marginBottom: space.sm },
});
