import type { ReactNode } from 'react';
import type { Id } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getAttachmentItemWithTypeInfo, isImageAttachment } from '@/common/attachments';
import { getNegativeFlag } from '@/common/columns/input';
import { asList, asRecords, asText, isYes } from '@/common/json';
import { getTitleColor } from '@/components/UIComponent/cells/columnCell';
import { ClaimAttachmentCell, type ClaimAttachmentCellProps } from '@/components/UIComponent/cells/ClaimAttachmentCell';
import { ClaimCheckboxCell } from '@/components/UIComponent/cells/ClaimCheckboxCell';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ColumnItemPickerCell } from '@/components/UIComponent/cells/ColumnItemPickerCell';
import { ColumnRadioPickerCell } from '@/components/UIComponent/cells/ColumnRadioPickerCell';
import { TextAreaColumnCell } from '@/components/UIComponent/cells/TextAreaColumnCell';
import { TextInputColumnCell, type TextInputColumnCellProps } from '@/components/UIComponent/cells/TextInputColumnCell';
import { steady } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { _NetworkError_ } from '@/services/failures';
import { showFile } from '@/services/host/attachments';
import { withBusy } from '@/services/host/hud';
import { finishDrafts } from '@/services/TextDraft';
import { useAppSelector } from '@/store';
import { addAttachment, editAttachmentCategories, removeAttachment, viewImage } from './attachments';
import { isDocumentForm, type ColumnForm, type DocumentForm } from './form';
import { getColumnCellKind, withDefaultHint, type ColumnCellKind } from './readColumnCell';

export interface ColumnCellProps {
  form: ColumnForm;
  column: ColumnDefinition;
  value: unknown;
  display: string;
  editable: boolean;
  /** The last check found fault with it. */
  invalid?: boolean;
  /** Overrules the choice by column type. */
  kind?: ColumnCellKind;
  /** Overrules whether a number may be negative, which is otherwise decided as for a line. */
  negativeFlag?: boolean;
  /** Overrules the colour that says whether it is editable or invalid. */
  titleColor?: string;
  /** A one-line input: whether its text wraps, and in groups of how many digits it shows a serial number. */
  input?: Pick<TextInputColumnCellProps, 'multiline' | 'autoSliceLength'>;
  /** A one-line input writes every change, not only the end of editing. For forms that need no engine run. */
  writesAtOnce?: boolean;
  /** Opens the column's editor. */
  onPress: (column: ColumnDefinition) => unknown;
  hasExtraInfo?: boolean;
  onPressExtraInfo?: (columnName: string) => unknown;
  /** Attachments: the stored ones can be neither removed nor recategorised. */
  keepsStored?: boolean;
  downloadMark?: ClaimAttachmentCellProps['downloadMark'];
  /** Stands beside a one-line input. */
  buttonFuncElement?: ReactNode;
  /** A one-line input that another row belongs to. */
  hideSeparator?: boolean;
}

/** An edit that fails has lost what the user entered, which they must know. */
const shown = (edit: Promise<unknown>) => edit.catch((failure: unknown) => _NetworkError_(failure));

/** A press leaves a phone's input focused. What was typed there came first, and the press may build on it. */
function writePressed(form: ColumnForm, column: ColumnDefinition, change: (current: unknown) => unknown) {
  finishDrafts();
  return form.write(column, change);
}

/** The cell of one column of a form, chosen by the column's type. */
export const ColumnCell = steady(function ColumnCell(props: ColumnCellProps) {
  const { form, value, display, editable, invalid = false, onPress, hasExtraInfo, onPressExtraInfo } = props;
  const column = withDefaultHint(props.column, value);
  const titleColor = props.titleColor ?? getTitleColor(editable, invalid);
  const shared = { column, titleColor, hasExtraInfo, onPressExtraInfo };
  const takeTyped = (_name: string, typed: unknown) => shown(form.write(column, () => typed));

  switch (props.kind ?? getColumnCellKind(column, editable, value)) {
    case 'view_only':
      return <ClaimViewOnlyInfoCell {...shared} value={display} hideSeperateBottom={props.hideSeparator} />;
    case 'text_area':
      return <TextAreaColumnCell {...shared} value={display} editable onBlur={takeTyped} />;
    case 'text_input':
      return (
        <TextInputColumnCell
          {...shared}
          {...props.input}
          value={display}
          editable
          negativeFlag={props.negativeFlag ?? getNegativeFlag(column.column_type, column.application_column_name)}
          buttonFuncElement={props.buttonFuncElement}
          hideSeperateBottomFlag={props.hideSeparator}
          // A percentage is stored as a fraction, which its half-typed text is not.
          onChangeText={props.writesAtOnce && column.column_type !== 'percentage' ? takeTyped : undefined}
          onBlur={takeTyped}
        />
      );
    case 'checkbox': {
      const toggle = () => shown(writePressed(form, column, (current) => (isYes(current) ? 'N' : 'Y')));
      return <ClaimCheckboxCell {...shared} value={isYes(display)} view_only={!editable} onPress={toggle} />;
    }
    case 'chips':
      return (
        <ColumnRadioPickerCell
          {...shared}
          currentValue={
            Array.isArray(value) ? asList<Id>(value) : typeof value === 'number' ? value : asText(value) || null
          }
          display={display}
          readOnlyFlag={false}
          FullDataFlag={form.pickerParams?.(column).FullDataFlag}
          changeHandler={(chosen) =>
            shown(
              withBusy(
                writePressed(form, column, () => chosen),
                t('HUD.Processing'),
              ),
            )
          }
        />
      );
    case 'link':
      return (
        <ColumnItemPickerCell
          column={column}
          titleColor={getTitleColor(true, false)}
          value={display}
          readOnlyFlag={false}
          onPressItem={onPress}
        />
      );
    case 'action':
      return <ColumnItemPickerCell {...shared} value={display} readOnlyFlag={false} onPressItem={onPress} />;
    case 'picker':
      return <ColumnItemPickerCell {...shared} value={display} readOnlyFlag={!editable} onPressItem={onPress} />;
    case 'attachments':
      return isDocumentForm(form) && <AttachmentsCell {...props} {...{ form, titleColor }} />;
  }
});

function AttachmentsCell({
  form,
  column,
  value,
  editable,
  keepsStored,
  downloadMark,
  titleColor,
}: ColumnCellProps & { form: DocumentForm; titleColor: string }) {
  const categories = useAppSelector((state) => state.baseDataReducer.attachment_type);
  const attachments = asRecords<Attachment>(value).map((entry) => getAttachmentItemWithTypeInfo(entry, categories));
  return (
    <ClaimAttachmentCell
      sessionUuid={form.sessionUuid}
      downloadMark={downloadMark}
      column={column}
      titleColor={titleColor}
      viewOnly={!editable}
      editable={keepsStored}
      imgAttachment={attachments.filter(({ attachment_url }) => isImageAttachment(attachment_url))}
      fileAttachment={attachments.filter(({ attachment_url }) => !isImageAttachment(attachment_url))}
      addNewImageHandler={() => addAttachment(form, column, 'attachments')}
      addNewFileHandler={() => addAttachment(form, column, 'giant_file_attachments')}
      pressEditCategoryHandler={() => editAttachmentCategories(form, column, form.validates)}
      pressImageHandler={(_name, url, id, removable) => viewImage(form, column, url, id, removable)}
      pressFileHandler={showFile}
      removeFileHandler={(_name, url) => shown(removeAttachment(form, column, url))}
    />
  );
}
