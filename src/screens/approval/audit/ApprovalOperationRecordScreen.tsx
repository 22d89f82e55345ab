/*
 * Lists the operations recorded on one audit result, as a timeline with a dot beside each entry.
 * The records arrive with the params and are formatted at each render; nothing is loaded here. An
 * entry shows user, time and text and, where present, a change of status and the number of files.
 * Pressing that number opens a lone file at once or offers a choice of several.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import {
  flexible,
  hairline,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { Markdown } from '@/components/UIComponent/kit/Markdown';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { showAttachment } from '@/services/host/attachments';
import type { ScreenProps } from '@/services/navigation';
import { messageStyle, NOTE_COLOR, SECONDARY_COLOR } from './look';
import { getFormatRecord, type FormattedOperationRecord, type StatusChange } from './readRecords';
import { useOpenLink } from './useOpenLink';

/** Who has marked, noted and attached what on one audit result. */
export function ApprovalOperationRecordScreen({ params }: ScreenProps<'ApprovalOperationRecord'>) {
  // Missing records count as none, which leads to the empty view; `flexGrow` lets the content fill
  // the height.
  return (
    <ScreenFrame style={styles.page}>
      <FlatList
        data={getFormatRecord(params.records ?? [])}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <Entry {...item} modal={params.ModalFlag} />}
        ListEmptyComponent={<NoDataBackgroundView description={t('MSG.NoAvailableData')} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
      />
    </ScreenFrame>
  );
}

function Entry({
  user,
  time,
  content,
  statusChange,
  attachments,
  files,
  modal,
}: FormattedOperationRecord & { modal?: boolean }) {
  const { showActionSheet } = useModal();
  const openLink = useOpenLink(modal);

  function showFiles() {
    // Each option takes the file's name, or else its URL, and opens that file itself, so the sheet
    // needs no other handler.
    const options = files.map((file) => ({
      name: file.file_name || file.attachment_url || '',
      onPress: () => showAttachment(file),
    }));
    // Two or more files bring up the sheet, one opens directly, and an empty list does nothing.
    if (options.length > 1) showActionSheet({ options });
    else options[0]?.onPress();
  }

  // The number shown comes from `attachments`, what opens from `files`.
  return (
    <View style={styles.entry}>
      <View style={styles.dot} />
      <View style={[styles.byline, wrapsWhenLarge()]}>
        <Text size="title" style={flexible}>
          {user}
        </Text>
        <Text size="caption" color={SECONDARY_COLOR}>
          {time}
        </Text>
      </View>
      <Markdown markdown={content} textStyle={messageStyle} onPressLink={openLink} />
      {statusChange && <StatusLine {...statusChange} />}
      {attachments > 0 && (
        <Touchable onPress={showFiles} style={styles.files}>
          <Text weight="medium" color={NOTE_COLOR}>
            {t('claim.AiApproval.attachmentCount', { attachments })}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

/**
 * The coloured words are nested in one outer Text, so they flow and wrap as parts of one sentence.
 */
function StatusLine({ from, fromColor, to, toColor }: StatusChange) {
  return (
    <Text color={SECONDARY_COLOR}>
      {t('claim.AiApproval.statusFromTo')} <Text color={fromColor}>{from}</Text> {t('claim.AiApproval.changeTo')}{' '}
      <Text color={toColor}>{to}</Text>
    </Text>
  );
}

/**
 * The dot lies outside the entry's box, in its left margin, so the border below an entry starts at
 * the text and not under the dot.
 */
const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  list: { flexGrow: 1 },
  entry: {
    gap: space.xxs,
    marginLeft: space.xxl,
    marginRight: space.lg,
    paddingVertical: space.md,
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
  },
  dot: {
    position: 'absolute',
    top: 20,
    left: -space.lg,
    width: 6,
    height: 6,
    borderRadius: radius.round,
    backgroundColor: NOTE_COLOR,
  },
  byline: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  files: { minHeight: touchTarget, justifyContent: 'center', alignSelf: 'flex-start' },
});
