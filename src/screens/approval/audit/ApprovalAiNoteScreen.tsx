/*
 * Edits the note and files of one audit result and sends both together. The stored note and files
 * seed the local state and stay the baseline against which changes are detected. Files aren't
 * returned by the picker call: it opens the host's picker, and the answer arrives later as a
 * `ValueChange` event. After a successful save the screen hands a refresh flag back, on which
 * ClaimAiApprovalScreen reloads its results.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Attachment } from '@contract/claim';
import { asRecords, isYes } from '@/common/json';
import { ClaimActionButton, type ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import {
  font,
  Icon,
  IconButton,
  ink,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { updateIntelligentAuditingList } from '@/services/api/audit';
import { _HandleError_ } from '@/services/failures';
import { attachmentLimits, showAttachment } from '@/services/host/attachments';
import { _ShowNativePicker_, readPickedList, readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useEntryGuard, type ScreenProps } from '@/services/navigation';
import { send } from '@/services/sending';
import { useTheme } from '@/store';
import { ShortcutInputCell } from '../comment/ShortcutInputCell';

const AttachmentMaxCount = 2;
const MAX_NOTE_LENGTH = 500;
/**
 * Sent along with the request and expected in the answer, so that answers to other pickers are
 * told apart.
 */
const PICKER_KEY = 'answer_attachments';

function useNoteAttachments(initial: Attachment[]) {
  const [attachments, setAttachments] = useState(initial);
  useHostEvent('ValueChange', (event) => {
    const answer = readPickerAnswer(event);
    if (answer?.key !== PICKER_KEY) return;
    const picked = readPickedList(answer.value);
    // The picker was given the current files, so its answer replaces the list instead of adding to
    // it. Of three picked files the first two stay and the message appears, as the next check
    // counts them before the cut.
    setAttachments(asRecords<Attachment>(picked).slice(0, AttachmentMaxCount));
    if (picked.length > AttachmentMaxCount)
      _HandleError_(t('claim.AiApproval.maxAttachmentLimit', { AttachmentMaxCount }));
  });
  return {
    attachments,
    pick: () =>
      _ShowNativePicker_(JSON.stringify(attachments), PICKER_KEY, 'full_attachments', {
        MultiSelection: 'F',
        ...attachmentLimits(),
      }),
    // Matches by URL, so entries sharing a URL go together.
    remove: (removed: Attachment) =>
      setAttachments(attachments.filter((kept) => kept.attachment_url !== removed.attachment_url)),
  };
}

/** A note on one audit result, with up to two files. */
export function ApprovalAiNoteScreen({ params }: ScreenProps<'ApprovalAiNote'>) {
  const { rule_id, result_id, extraInfo = {} } = params;
  // Read from the params again at each render, whereas the state below takes it up at the first
  // render alone.
  const stored = { note: extraInfo.input_text ?? '', attachments: extraInfo.attachments ?? [] };
  const [note, setNote] = useState(stored.note);
  const { attachments, pick, remove } = useNoteAttachments(stored.attachments);
  // Compared as JSON text: undoing an edit by hand makes the entry count as unchanged again, while
  // another order of the files counts as a change.
  const { navigator } = useEntryGuard(JSON.stringify({ note, attachments }) !== JSON.stringify(stored));
  const title = extraInfo.actionTitle || t('button.done');
  // Spaces alone don't satisfy a required note, nor do files without a note. The text is still
  // sent untrimmed.
  const disabled = isYes(extraInfo.required_flag) && note.trim() === '';
  const positive = !params.NegativeActionFlag;
  const { primary } = useTheme().action[positive ? 'positive' : 'negative'];

  async function save() {
    const request = () => updateIntelligentAuditingList({ rule_id, result_id, notes: note, attachments });
    // Without `done` nothing is handed back, and the entry stays as typed for another try.
    const { done } = await send(navigator, { busy: t('HUD.Loading'), request });
    if (done) navigator.handBack(params.Root, { RefreshAiApprovalFlag: true });
  }

  // Offered below two files; at the limit the button goes, and removing a file brings it back.
  const add: ExtraActionItem = {
    title: t('claim.AiApproval.addAttachment'),
    iconInfo: { source: 'BottomActionAdd' },
    textStyle: font.caption,
    onPress: pick,
  };
  return (
    <ScreenFrame
      title={extraInfo.title}
      headerRight={
        params.ModalFlag && <HeaderButton title={title} color={primary} disabled={disabled} onPress={save} />
      }
      style={styles.page}
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <ShortcutInputCell
          testID="ApprovalNote"
          disableShortcutFlag
          value={note}
          onChangeText={setNote}
          maxLength={MAX_NOTE_LENGTH}
          placeholder={extraInfo.placeholder}
          requiredFlag={extraInfo.required_flag}
        />
        {attachments.map((attachment, index) => (
          <AttachmentRow key={index} attachment={attachment} onRemove={() => remove(attachment)} />
        ))}
      </ScrollView>
      <ClaimActionButton
        extraActions={attachments.length < AttachmentMaxCount ? [add] : []}
        actions={[
          {
            title,
            disable: disabled,
            positive,
            testID: 'ApprovalNote_submit',
            onPress: save,
          },
        ]}
      />
    </ScreenFrame>
  );
}

/**
 * The row is two separate targets: the name opens the file, the icon removes it. A file without a
 * name shows its URL.
 */
function AttachmentRow({ attachment, onRemove }: { attachment: Attachment; onRemove: () => void }) {
  const { file_name, attachment_url } = attachment;
  return (
    <View style={styles.row}>
      <Touchable onPress={() => showAttachment(attachment)} style={styles.file}>
        <Icon name="FileAttachment" />
        <Text numberOfLines={1} ellipsizeMode="middle" style={styles.name}>
          {file_name || attachment_url}
        </Text>
      </Touchable>
      <IconButton
        name="LineDelete"
        size={18}
        color={ink.soft}
        label={t('button.delete')}
        testID={`${attachment_url}_delete`}
        onPress={onRemove}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  content: { gap: space.xs, paddingHorizontal: space.lg, paddingVertical: space.lg },
  row: { flexDirection: 'row' },
  file: { flex: 1, minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.sm },
  name: { flex: 1 },
});
