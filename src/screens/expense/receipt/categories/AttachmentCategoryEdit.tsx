/*
 * Edits the categories of a list of attachments on a local copy and hands the changed ones back to
 * the screen named by Root. The rules on who may change what, and on what is missing, are in
 * categories.ts; this code holds the copy, offers the choices and decides how to leave.
 * Attachments are known by their position throughout, so the copy must keep the order and length
 * of the list that was given.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Attachment } from '@contract/claim';
import { getAttachmentItemWithTypeInfo } from '@/common/attachments';
import { joinTexts } from '@/common/format';
import { asText } from '@/common/json';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { HeaderText } from '@/components/UIComponent/HeaderText';
import { CellSeparator } from '@/components/UIComponent/cells/CellParts';
import { IconButton, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { useEntryGuard, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { Thumbnail } from '../sections/Attachments';
import { findChanged, lacksCategory, mayCategorise, toggleCategory } from './categories';

/** Gives the attachments of one column their categories. */
export function AttachmentCategoryEdit({ params }: ScreenProps<'AttachmentCategoryEdit'>) {
  const { Root, application_column_name, attachments: given = [] } = params;
  const { showActionSheet } = useModal();
  const knownTypes = useAppSelector((state) => state.baseDataReducer.attachment_type);
  // Filled once, when the screen opens. Types that reach the store later don't reset what the user
  // has chosen.
  const [attachments, setAttachments] = useState(() =>
    given.map((attachment) => getAttachmentItemWithTypeInfo(attachment, knownTypes)),
  );
  // Worked out against the given list on each render. Choosing category 3 for an attachment
  // without one makes it changed; choosing 3 again takes it away, and it no longer counts.
  const changed = findChanged(given, attachments);
  // The guard is told whether there are changes that leaving would lose.
  const { navigator } = useEntryGuard(changed.length > 0);

  // Opens the choice for the attachment at this position, with one option for each type of the
  // column.
  function offerCategories(position: number) {
    const options = params.attachmentTypes.map((type) => ({
      name: type.type_name ?? '',
      // Starts from the latest list and not from the one at the time the sheet was opened, so no
      // other change is lost. The position serves as the key because a new attachment has no
      // attachment_id.
      onPress: () =>
        setAttachments((list) =>
          list.map((entry, index) => (index === position ? toggleCategory(entry, type) : entry)),
        ),
    }));
    showActionSheet({ options });
  }

  // Without a Root there is no screen to hand anything to, so it just goes back, and missing
  // categories aren't checked. Otherwise a missing category shows an error and keeps the user
  // here. With three attachments of which the second was changed, only that one is handed back,
  // together with the column's name.
  function finish() {
    if (!Root) navigator.goBack();
    else if (lacksCategory(params, attachments)) _HandleError_(t('claim.MissingAttachmentType'));
    else navigator.handBack(Root, { AttachmentCategoryEditFlag: true, attachments: changed, application_column_name });
  }

  return (
    <ScreenFrame style={styles.page} headerTitle={params.RequiredFlag && <RequiredTitle />}>
      <ScrollView>
        {attachments.map((attachment, index) => (
          <AttachmentRow
            key={index}
            attachment={attachment}
            onEdit={mayCategorise(params, attachment) ? () => offerCategories(index) : undefined}
          />
        ))}
      </ScrollView>
      <ClaimActionButton actions={[{ title: t('button.done'), testID: 'edit_attachment_category', onPress: finish }]} />
    </ScreenFrame>
  );
}

/**
 * Replaces the plain title where categories are required, so that the demand is visible before
 * "done" is pressed.
 */
function RequiredTitle() {
  return (
    <View role="heading" style={styles.title}>
      <HeaderText size="title" weight="bold">
        {t('button.editCategory')}
      </HeaderText>
      <HeaderText size="caption">{t('claim.MissingAttachmentType')}</HeaderText>
    </View>
  );
}

/**
 * The edit button depends on onEdit: an attachment whose category may not be changed is still
 * listed, but without it.
 */
function AttachmentRow({ attachment, onEdit }: { attachment: Attachment; onEdit?: () => void }) {
  const { file_name, full_name, attachment_type_name } = attachment;
  return (
    <View style={styles.row}>
      <Thumbnail attachment={attachment} size={40} />
      <View style={styles.texts}>
        <Text numberOfLines={2}>{file_name}</Text>
        <Text size="caption" color={ink.soft}>
          {joinTexts([asText(full_name) || '---', attachment_type_name], ' | ')}
        </Text>
      </View>
      {onEdit && <IconButton name="ShortcutsEdit" label={t('button.editCategory')} onPress={onEdit} />}
      <CellSeparator />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  title: { alignItems: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
  },
  texts: { flex: 1 },
});
