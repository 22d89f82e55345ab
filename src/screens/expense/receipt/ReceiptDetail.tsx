/*
 * Builds the screen of one receipt around an editor that useReceiptEditor supplies. The hook also
 * gives the view, a snapshot to render from, and the opening, whose progress is shown until the
 * draft is ready. The parts below read from the view and hand the editor to the functions that
 * act, so no part changes the receipt by itself. Leaving, deleting and saving all pass through the
 * same finish.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { isImageAttachment } from '@/common/attachments';
import { asRecords } from '@/common/json';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { getQRScanEnableFlag } from '@/components/UIComponent/expense/receiptTypes';
import { space, Spinner, surface } from '@/components/UIComponent/foundation';
import { HeaderBackButton, HeaderButton } from '@/components/UIComponent/HeaderButton';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useBackGuard, useFinishing, type ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import type { ReceiptEditor, ReceiptView } from './editor/editor';
import { isStandard } from './editor/readType';
import { useReceiptEditor } from './editor/useReceiptEditor';
import { pressAttachment, pressScan } from './form/actPress';
import { ReceiptColumns } from './form/ReceiptColumns';
import { deleteReceipt, leaveReceipt, saveReceipt } from './saving/actSave';
import { AttachmentPicker, ReceiptFile, ReceiptPicture } from './sections/Attachments';
import { ClaimSection } from './sections/ClaimSection';
import { ErrorBanner, OriginLine, SellerChip } from './sections/Notices';

/** Shows, enters or corrects one receipt. */
export function ReceiptDetail({ params }: ScreenProps<'ReceiptDetail'>) {
  const { editor, opening, view } = useReceiptEditor(params);
  const { theme } = useTheme();
  // Decides on the delete button and the bottom bar; the form and the attachment picker go by the
  // params in the view.
  const editable = !params.ViewOnlyFlag;
  const { finish } = useFinishing();
  // A save or a deletion that is under way needs this screen to land on.
  const leave = () => finish(() => leaveReceipt(editor));
  // The system's way back does the same as the header button; otherwise it would get past
  // leaveReceipt.
  useBackGuard(leave);
  // A receipt that has no id yet offers no deletion; it can only be saved or left.
  const mayDelete = editable && Boolean(params.receipt?.receipt_id);
  return (
    <ScreenFrame
      title={t('VatReceiptDetail.title')}
      style={styles.page}
      headerLeft={<HeaderBackButton onPress={leave} />}
      headerRight={
        mayDelete && <HeaderButton title={t('button.delete')} onPress={() => finish(() => deleteReceipt(editor))} />
      }
    >
      {view.draft.ready ? (
        <>
          <Receipt editor={editor} view={view} />
          {editable && <BottomBar editor={editor} view={view} onSave={() => finish(() => saveReceipt(editor))} />}
        </>
      ) : (
        <Loaded load={opening} placeholder={<Spinner size="large" color={theme.primary} style={styles.waiting} />} />
      )}
    </ScreenFrame>
  );
}

/**
 * What the parts of this screen share: the editor to act on and the view to draw.
 */
interface PartProps {
  editor: ReceiptEditor;
  view: ReceiptView;
}

/**
 * Lays out the receipt from top to bottom. A picture stands above the fields, so that they can be
 * compared with it, while another kind of file is a row below them. The picker appears only where
 * there is no proof and the receipt may be changed, so at most one of the three is shown.
 */
function Receipt({ editor, view }: PartProps) {
  const { receipt = {}, expenses, ViewOnlyFlag, ClaimHiddenFlag } = view.params;
  // The attachment that a receipt came with is its proof, and can't be exchanged.
  const [first] = asRecords(receipt.invoice_attachments);
  // Only the first attachment is considered. One without a URL can't be shown and counts as none,
  // which brings the picker back.
  const proof = first?.attachment_url ? first : undefined;
  const isPicture = isImageAttachment(proof?.attachment_url);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <ErrorBanner receipt={receipt} />
      {proof && isPicture && <ReceiptPicture attachment={proof} />}
      <ReceiptColumns editor={editor} view={view} />
      {proof && !isPicture && <ReceiptFile attachment={proof} />}
      {!proof && !ViewOnlyFlag && <AttachmentPicker view={view} onPress={() => pressAttachment(editor)} />}
      {expenses && !ClaimHiddenFlag && <ClaimSection record={expenses} />}
      <OriginLine view={view} />
      <SellerChip receipt={receipt} />
    </ScrollView>
  );
}

/**
 * Save is there for every type. A standard type changes its title to "save and verify" and makes
 * scanning possible.
 */
function BottomBar({ editor, view, onSave }: PartProps & { onSave: () => unknown }) {
  const verifiable = isStandard(view);
  const scan: ActionButtonItem = {
    title: t('Expense.QRScan'),
    look: 'secondary',
    testID: 'Receipt_QRScan',
    onPress: () => pressScan(editor),
  };
  // The title alone differs here; saveReceipt is called the same way in both cases.
  const save: ActionButtonItem = {
    title: t(verifiable ? 'button.saveAndVerify' : 'button.save'),
    testID: 'Receipt_Save_and_Verify',
    onPress: onSave,
  };
  // Scanning needs both a standard type and the permission read from the profile and user data.
  // With only one of them, the bar holds just the save button.
  const mayScan = verifiable && getQRScanEnableFlag(view.base.profile, view.base.user_data);
  return <ClaimActionButton actions={mayScan ? [scan, save] : [save]} />;
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  waiting: { flex: 1 },
  content: { paddingBottom: space.lg },
});
