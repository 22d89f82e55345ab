/*
 * Shows the form cells: typed inputs, pickers, checkboxes, attachments, section headers and
 * banners. Column definitions come from one small helper, and the forms that react to input keep
 * their values in local state, so nothing typed here reaches a document. The attachment form also
 * uses the app's store and the host's download event, because its cells depend on more than their
 * props.
 */
import { useEffect, useReducer, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { asText } from '@/common/json';
import { multiplyMoney } from '@/common/money';
import { Colors } from '@/common/theme';
import { ClaimAttachmentCell } from '@/components/UIComponent/cells/ClaimAttachmentCell';
import { ClaimCheckboxCell } from '@/components/UIComponent/cells/ClaimCheckboxCell';
import { ClaimSectionHeader } from '@/components/UIComponent/cells/ClaimSectionHeader';
import { ClaimSectionHeaderView } from '@/components/UIComponent/cells/ClaimSectionHeaderView';
import { ClaimSwitchCell } from '@/components/UIComponent/cells/ClaimSwitchCell';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ColumnItemPickerCell } from '@/components/UIComponent/cells/ColumnItemPickerCell';
import { ColumnLineActionCell } from '@/components/UIComponent/cells/ColumnLineActionCell';
import { ColumnRadioPickerCell } from '@/components/UIComponent/cells/ColumnRadioPickerCell';
import { DocumentRuleResultCell } from '@/components/UIComponent/cells/DocumentRuleResultCell';
import { endEditing } from '@/services/endEditing';
import { TextAreaColumnCell } from '@/components/UIComponent/cells/TextAreaColumnCell';
import { TextInputColumnCell } from '@/components/UIComponent/cells/TextInputColumnCell';
import type { TypedValue } from '@/components/UIComponent/cells/textRules';
import { Button, space, surface, Text } from '@/components/UIComponent/foundation';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { useHostEvent } from '@/services/host/useHostEvent';
import { store } from '@/store';
import { updateAiAttachmentTypeHashDataAction } from '@/store/actions';
import { Specimen } from '../Specimen';

/**
 * Mixes English and Chinese in one long text, to show how cells wrap or cut both. It is used as a
 * value, as a file name and as a banner.
 */
const LONG = 'Quarterly review with the harbour authority and its two subcontractors, 第三季度港务局项目评审会议';
const REQUIRED = { required_flag: 'Y' } as const;
const nothing = () => {};

/**
 * The optional rest is spread last, so it can add flags and hints, and would also replace the
 * name, type or title if it held them.
 */
function column(name: string, type: string, title: string, rest?: Partial<ColumnDefinition>): ColumnDefinition {
  return { application_column_name: name, column_type: type, end_user_column_name: title, ...rest };
}

function Form({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Specimen title={title}>
      <View style={styles.form}>{children}</View>
    </Specimen>
  );
}

function TypedColumns() {
  // Points starts as a string and share as a number, since a TypedValue can be either. Columns
  // without an entry read as undefined until their first blur.
  const [record, setRecord] = useState<Record<string, TypedValue>>({ points: '12.50', share: 0.125 });
  // Save reads the edits without waiting for a redraw, as a document's queue does.
  const latest = useRef(record);
  const [saved, setSaved] = useState('');
  // The ref is updated before the state and the state is copied from it. Two blurs ahead of the
  // same redraw therefore both survive; building on record instead would drop the first one.
  const onBlur = (name: string, value: TypedValue) => {
    latest.current = { ...latest.current, [name]: value };
    setRecord(latest.current);
  };
  // Gathers the props that the typed cells share and reads the value under the column's own name.
  // It is spread first in each cell, so a prop after it wins. Share relies on that: its stored
  // fraction 0.125 is multiplied by 100 and shown as 12.5, and null as an empty text.
  const cell = (definition: ColumnDefinition) => ({
    column: definition,
    value: asText(record[definition.application_column_name]),
    editable: true,
    onBlur,
  });
  // Editing has to end first, so that a field that still has the focus can report its value
  // through onBlur. Only then does the ref hold the last edit; record in this closure would still
  // be the one from the last render.
  const save = () => {
    endEditing();
    setSaved(JSON.stringify(latest.current));
  };
  return (
    <Form title="Typed columns">
      <TextInputColumnCell {...cell(column('amount', 'amount', 'Amount', { ...REQUIRED, hint: '0.00' }))} />
      <TextInputColumnCell
        {...cell(column('points', 'decimal', 'Points'))}
        negativeFlag
        hasExtraInfo
        onPressExtraInfo={nothing}
      />
      <TextInputColumnCell
        {...cell(column('share', 'percentage', 'Share'))}
        value={record['share'] === null ? '' : String(multiplyMoney(record['share'], 100))}
      />
      <TextInputColumnCell
        {...cell(column('No', 'serial_num', '发票号码', { hint: '请输入发票号码' }))}
        autoSliceLength={4}
      />
      <TextInputColumnCell
        {...cell(column('rate', 'exchange_rate', 'Exchange rate of the day', REQUIRED))}
        titleColor={Colors.ClaimInvalid}
        buttonFuncElement={<Button compact title="Update" />}
      />
      <TextAreaColumnCell {...cell(column('comments', 'textarea', 'Comments', { hint: 'What was it for?' }))} />
      <Button title="Save" onPress={save} style={styles.inset} />
      {saved ? <Text size="caption" style={styles.inset}>{`Saved: ${saved}`}</Text> : null}
    </Form>
  );
}

function ChosenColumns() {
  // A picker may answer with one Id or with several, and null means nothing chosen. The display is
  // left undefined for null, and an array turns into a comma-separated text, such as "1,2".
  const [meal, setMeal] = useState<Id | Id[] | null>(null);
  const [purposes, setPurposes] = useState<Id | Id[] | null>(null);
  // Drives both the Prepaid checkbox and the switch, so changing one also changes the other.
  const [ticked, setTicked] = useState(true);
  // The name given here repeats the part after the colon in the column type, as in 'lov:Meal Kind'
  // and 'Meal Kind'. Keep the two in step when adding a picker.
  const scope = (lov_name: string) => ({ scope: { lov_name }, hint: 'Please choose' });
  return (
    <Form title="Chosen in place">
      <ColumnRadioPickerCell
        column={column('meal', 'lov:Meal Kind', 'Meal', { ...REQUIRED, ...scope('Meal Kind') })}
        currentValue={meal}
        display={meal?.toString()}
        changeHandler={setMeal}
      />
      <ColumnRadioPickerCell
        column={column('purposes', 'multi_lov:Trip Purpose', 'Purposes', scope('Trip Purpose'))}
        currentValue={purposes}
        display={purposes?.toString()}
        changeHandler={setPurposes}
      />
      <ClaimCheckboxCell
        column={column('prepaid', 'checkbox', 'Prepaid by the company', REQUIRED)}
        value={ticked}
        onPress={() => setTicked(!ticked)}
      />
      <ClaimCheckboxCell column={column('urgent', 'checkbox', 'Urgent')} view_only />
      <ClaimSwitchCell title="Close the following document" value={ticked} onSwitchValueChange={setTicked} />
    </Form>
  );
}

const ADDED = { full_name: 'Alice Chen', creation_date: Date.UTC(2024, 4, 10, 4) };
/**
 * The three images differ in what is known about them: the first has an attachment_id, the second
 * a type name, and the last neither. The URL of the last one is also the key under which the
 * effect below stores an AI result.
 */
const IMAGES: Attachment[] = [
  { ...ADDED, attachment_url: 'sample-receipt.png', attachment_id: 1 },
  { ...ADDED, attachment_url: 'hotel.png', attachment_type_name: 'Invoice' },
  { ...ADDED, attachment_url: 'new.png' },
];
/**
 * One short and one very long file name. The URLs become file0 and file1 and must stay distinct,
 * because removal finds a file by its URL.
 */
const FILES: Attachment[] = ['agenda.pdf', `${LONG}.docx`].map((file_name, index) => ({
  ...ADDED,
  file_name,
  attachment_url: `file${index}`,
  attachment_type_name: 'Contract',
}));

function Attachments() {
  // The reducer ignores any action, so countDownload can serve directly as the event handler, and
  // React keeps it the same function between renders. Each event raises the count, which changes
  // downloadMark from "0" to "1" and so makes the cell render again.
  const [downloads, countDownload] = useReducer((count: number) => count + 1, 0);
  const [files, setFiles] = useState(FILES);
  const [opened, setOpened] = useState('nothing');
  // Runs once after mounting. The stored result carries the session 'gallery', the same value the
  // cell gets as sessionUuid; change them together. The download is asked for the first image
  // only, and the list goes to the host as a JSON string.
  useEffect(() => {
    store.dispatch(updateAiAttachmentTypeHashDataAction({ 'new.png': { session_uuid: 'gallery', status: 'Y' } }));
    ReactActionHandler.downloadAttachments(JSON.stringify(IMAGES.slice(0, 1)), 'Y');
  }, []);
  useHostEvent('DownloadStatusChange', countDownload);
  // Gives two settings, each with the value 'Y'. Only the first attachment cell receives them; the
  // Proofs cell shows the plain, empty, view-only case.
  const advanced_config = ['enable_attachment_type', 'attachment_type_required'].map((property) => ({
    property,
    value: 'Y',
  }));
  return (
    <Form title={`Attachments (opened: ${opened})`}>
      <ClaimAttachmentCell
        column={column('attachments', 'attachments', '', { ...REQUIRED, advanced_config })}
        sessionUuid="gallery"
        downloadMark={String(downloads)}
        imgAttachment={IMAGES}
        fileAttachment={files}
        pressEditCategoryHandler={nothing}
        pressFileHandler={(_, name) => setOpened(name)}
        removeFileHandler={(_, url) => setFiles(files.filter((file) => file.attachment_url !== url))}
      />
      <ClaimAttachmentCell
        column={column('proofs', 'attachments', 'Proofs')}
        viewOnly
        imgAttachment={[]}
        fileAttachment={[]}
      />
    </Form>
  );
}

/**
 * Forms with state are components of their own, so typing in one doesn't render the others again.
 * The rest stands here directly, with fixed values and handlers that do nothing.
 */
export default function Cells() {
  return (
    <>
      <TypedColumns />
      <Form title="Shown and picked columns">
        <ClaimSectionHeaderView title="Basics" />
        <ClaimViewOnlyInfoCell column={column('document_num', 'text', '')} value="EX-2024-0042" />
        <ClaimViewOnlyInfoCell
          column={column('description', 'textarea', 'Description')}
          value={LONG}
          hasExtraInfo
          onPressExtraInfo={nothing}
        />
        <ColumnItemPickerCell
          column={column('project', 'project', 'Project', { ...REQUIRED, hint: 'Please choose' })}
        />
        <ColumnItemPickerCell
          column={column('centre', 'cost_center', 'Cost centre that carries the expense')}
          value={LONG}
        />
        <ColumnItemPickerCell column={column('user', 'user', '报销人', REQUIRED)} value="陈爱丽" readOnlyFlag />
        <ColumnLineActionCell title="Link Line" description="+ Tap to pick" required disabled={false} />
      </Form>
      <ChosenColumns />
      <Attachments />
      <Form title="Section headers and banners">
        <ClaimSectionHeader
          title="Expenses"
          requiredFlag="Y"
          action={{ title: 'Add', icon: 'SectionActionAdd', onPress: nothing }}
        />
        <ClaimSectionHeader
          title="Budget"
          markdownDescription={'Read the **travel** [policy](policy) first.\n\n- One line a day'}
          extraInfo={{ info: 'Over budget by 120.00', color: Colors.ClaimInvalid }}
        />
        <DocumentRuleResultCell description={LONG} dismissHandler={nothing} />
      </Form>
    </>
  );
}

const styles = StyleSheet.create({
  form: { backgroundColor: surface.card },
  inset: { marginHorizontal: space.xl },
});
