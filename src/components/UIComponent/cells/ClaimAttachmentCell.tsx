/*
 * Shows a column's attachments as two tabs in a framed box, images in a horizontal strip and other
 * files in a vertical list. The cell itself keeps only the choice of tab: both lists, the access
 * facts and the handlers come from the owner, and presses on attachments are handed back to it.
 * Which attachments are still being categorised is worked out once from both lists and the store,
 * then passed to the tab on show and to the counter under the box.
 */
import { memo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Attachment } from '@contract/claim';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { isYes } from '@/common/json';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { useAppSelector } from '@/store';
import { radius, space, surface, Text, Touchable } from '../foundation';
import { SegmentedControl } from '../kit/SegmentedControl';
import {
  isBeingCategorised,
  isRemovable,
  mayEditAttachments,
  mayEditCategories,
  type AttachmentAccess,
} from './attachmentFacts';
import { AddTile, FileRow, ImageTile, NoAttachments } from './AttachmentItems';
import { CellArrow, CellRow, CellSeparator, CellTitle, RequiredMark } from './CellParts';
import { useSingleOpenRow } from './SwipeableContainerCell';

/**
 * A tile or row whose handler is missing stays visible and its press does nothing, while the
 * category action is left out altogether.
 */
export interface ClaimAttachmentCellProps extends AttachmentAccess {
  /** Tells this editing's automatic categorisations from those of other screens. */
  sessionUuid?: string;
  /** Changes when downloads have finished, so that the thumbnails are made anew. */
  downloadMark?: string;
  titleColor?: string;
  imgAttachment: readonly Attachment[];
  fileAttachment: readonly Attachment[];
  addNewImageHandler?: (columnName: string) => unknown;
  addNewFileHandler?: (columnName: string) => unknown;
  pressEditCategoryHandler?: (columnName: string) => unknown;
  /** Images are removed from their viewer, which the owner opens. */
  pressImageHandler?: (
    columnName: string,
    url: string,
    attachmentId: Attachment['attachment_id'],
    removable: boolean,
  ) => unknown;
  pressFileHandler?: (url: string, fileName: string) => unknown;
  removeFileHandler?: (columnName: string, url: string) => unknown;
}

/** The images and the other files of an attachments column, under two tabs. */
export const ClaimAttachmentCell = memo(function ClaimAttachmentCell(props: ClaimAttachmentCellProps) {
  const { column, imgAttachment, fileAttachment } = props;
  // Lives here and not with the owner, so new attachments in the props leave the chosen tab as it
  // is; a remount goes back to the images.
  const [showsFiles, setShowsFiles] = useState(false);
  const detections = useAppSelector((state) => state.baseDataReducer.ai_attachment_type_hash);
  // Both lists together, since the right to edit categories and the counter concern the whole
  // column. With 3 images and 2 files the tabs say 3 and 2, and the counter can reach 5.
  const attachments = [...imgAttachment, ...fileAttachment];
  // Keeps the very objects from the props. The tabs look them up with `includes`, which compares
  // by identity, so an attachment copied on the way would lose its busy state.
  const categorising = attachments.filter((attachment) =>
    isBeingCategorised(attachment, detections, props.sessionUuid),
  );
  // Only the chosen tab is mounted, so switching away discards the other one's scroll position.
  const Tab = showsFiles ? FilesTab : ImagesTab;
  return (
    <View style={styles.cell}>
      <CellRow hideSeparator>
        <CellTitle
          title={column.end_user_column_name || t('component.attachment')}
          titleColor={props.titleColor}
          required={isYes(column.required_flag) && !props.viewOnly}
        />
        {props.pressEditCategoryHandler && mayEditCategories(props, attachments) && <CategoryAction {...props} />}
      </CellRow>
      <View style={styles.box}>
        <SegmentedControl
          selectedIndex={showsFiles ? 1 : 0}
          firstTitle={`${t('component.image')} (${imgAttachment.length})`}
          secondTitle={`${t('component.file')} (${fileAttachment.length})`}
          onFirstClick={() => setShowsFiles(false)}
          onSecondClick={() => setShowsFiles(true)}
          paddingTop={0}
          paddingBottom={0}
        />
        <View style={styles.tab}>
          <Tab cell={props} categorising={categorising} />
        </View>
      </View>
      {categorising.length > 0 && (
        <Text role="status" size="caption" color={Colors.DefaultTint} style={styles.progress}>
          {`${t('MSG.AttachmentTypeAIDetecting')} (${categorising.length})`}
        </Text>
      )}
      <CellSeparator />
    </View>
  );
});

/**
 * The required mark here follows the advanced setting `attachment_type_required` and is
 * independent of the mark on the cell's title.
 */
function CategoryAction({ column, titleColor = Colors.DarkGray, pressEditCategoryHandler }: ClaimAttachmentCellProps) {
  return (
    <Touchable onPress={() => pressEditCategoryHandler?.(column.application_column_name)} style={styles.categoryAction}>
      <Text color={titleColor}>
        {t('button.editCategory')}
        {isYes(getAdvanceConfigValue('attachment_type_required', column)) && <RequiredMark />}
      </Text>
      <CellArrow />
    </Touchable>
  );
}

interface TabProps {
  cell: ClaimAttachmentCellProps;
  categorising: readonly Attachment[];
}

/**
 * A tile's key joins position, address and download mark: the first image `a.jpg` goes from
 * `0_a.jpg_1` to `0_a.jpg_2` when the mark changes from 1 to 2, which remounts the tile. The
 * position keeps keys distinct when two images share an address.
 */
function ImagesTab({ cell, categorising }: TabProps) {
  const name = cell.column.application_column_name;
  const mayEdit = mayEditAttachments(cell);
  // The notice appears only when nothing can be added. An empty list that may be edited shows the
  // add tile instead.
  if (!mayEdit && cell.imgAttachment.length === 0)
    return <NoAttachments icon="NoImageAttachment" text={t('component.NoImageAttachment')} />;
  return (
    <>
      {mayEdit && <AddTile caption={t('component.AttachImage')} onPress={() => cell.addNewImageHandler?.(name)} />}
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.images}
      >
        {cell.imgAttachment.map((image, position) => (
          <ImageTile
            key={`${position}_${image.attachment_url}_${cell.downloadMark}`}
            attachment={image}
            beingCategorised={categorising.includes(image)}
            onPress={() =>
              cell.pressImageHandler?.(name, image.attachment_url ?? '', image.attachment_id, isRemovable(cell, image))
            }
          />
        ))}
      </ScrollView>
    </>
  );
}

function FilesTab({ cell, categorising }: TabProps) {
  // Must stay above the early return, because hooks have to run in the same order on every render.
  // The rows share this one callback.
  const onSwipeOpen = useSingleOpenRow();
  const name = cell.column.application_column_name;
  const mayEdit = mayEditAttachments(cell);
  if (!mayEdit && cell.fileAttachment.length === 0)
    return <NoAttachments icon="NoFileAttachment" text={t('component.NoFileAttachment')} />;
  return (
    <>
      {mayEdit && <AddTile caption={t('component.PickFile')} onPress={() => cell.addNewFileHandler?.(name)} />}
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.files}>
        {cell.fileAttachment.map((file, position) => {
          // A missing address is passed on as an empty string, so the key and the handlers get a
          // string in any case.
          const url = file.attachment_url ?? '';
          return (
            <FileRow
              key={`${position}_${url}`}
              attachment={file}
              beingCategorised={categorising.includes(file)}
              onPress={() => cell.pressFileHandler?.(url, file.file_name ?? '')}
              onRemove={isRemovable(cell, file) ? () => cell.removeFileHandler?.(name, url) : undefined}
              onSwipeOpen={onSwipeOpen}
            />
          );
        })}
      </ScrollView>
    </>
  );
}

/**
 * The box has a fixed height, so a long list of files scrolls inside it, and needs nested
 * scrolling when the form around it scrolls too.
 */
const styles = StyleSheet.create({
  cell: { paddingBottom: space.md },
  categoryAction: { flexDirection: 'row', alignItems: 'center', gap: space.xs, marginLeft: 'auto' },
  box: {
    height: 172,
    marginHorizontal: space.lg,
    borderWidth: 1,
    borderColor: surface.line,
    borderRadius: radius.md,
    overflow: 'hidden',
  },
  tab: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.md, paddingLeft: space.md },
  images: { gap: space.sm, paddingRight: space.md },
  files: { alignSelf: 'stretch' },
  progress: { marginHorizontal: space.lg, marginTop: space.sm },
});
