import { useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import type { ApprovalShortcut } from '@contract/api/approval';
import type { Id, Maybe } from '@contract/base';
import { isPresent, isYes } from '@/common/json';
import { DoneBar } from '@/components/UIComponent/cells/ColumnInput';
import { space } from '@/components/UIComponent/foundation';
import { SensitiveWordsNotice } from '@/components/UIComponent/workflow/SensitiveWordsNotice';
import { t } from '@/i18n';
import { CheckRow } from './CheckRow';
import { CountedInput } from './CountedInput';
import { ShortcutChips } from './ShortcutChips';

interface ShortcutInputCellProps {
  /** The comment. The parent holds it, so a press of its button always sees the last letter typed. */
  value: string;
  onChangeText: (text: string) => void;
  /** The end of the cell's test identifiers. */
  testID?: string;
  placeholder?: Maybe<string>;
  /** In UTF-16 units. */
  maxLength?: number;
  /** "Y" only chooses the placeholder. */
  requiredFlag?: Maybe<string>;
  autoFocus?: boolean;
  /** Of the box that holds the input, the counter and the save toggle. */
  inputHeight?: number;
  /** What the parent leaves free on each side; the chips are sized by it. */
  parentPaddingHorizontal?: number;
  /** On iOS it gives the keyboard a bar with "Done". */
  inputAccessoryViewID?: string;
  sensitiveWords?: readonly string[];
  sensitiveDecision?: string;
  /** Hides the save toggle and the shortcuts. */
  disableShortcutFlag?: boolean;
  shortcutArray?: readonly ApprovalShortcut[];
  onPressDeleteShortcut?: (cid: Id) => unknown;
  onChangeSaveAsShortcut?: (save: boolean) => void;
}

const MAX_SHORTCUTS = 20;

/** The comment box of the approval screens, with the user's saved comments as chips under it. */
export function ShortcutInputCell(props: ShortcutInputCellProps) {
  const { value, onChangeText, testID = '', maxLength = 255, inputHeight = 220, shortcutArray = [] } = props;
  const [saving, setSaving] = useState(false);
  const [editing, setEditing] = useState(false);
  const keyboardBarId = Platform.OS === 'ios' ? props.inputAccessoryViewID : undefined;
  const usualPlaceholder = isYes(props.requiredFlag) ? 'ApprovalNote.placeholderRequired' : 'ApprovalNote.placeholder';

  function toggleSaving() {
    setSaving(!saving);
    props.onChangeSaveAsShortcut?.(!saving);
  }

  function pressChip({ cid, note }: ApprovalShortcut) {
    if (!editing) onChangeText(`${value}${note ?? ''}`.slice(0, maxLength));
    else if (isPresent(cid)) props.onPressDeleteShortcut?.(cid);
  }

  const saveToggle = !props.disableShortcutFlag && shortcutArray.length < MAX_SHORTCUTS && (
    <CheckRow
      title={t('ApprovalNote.saveCommentAsShortcut')}
      size="caption"
      checked={saving}
      onPress={toggleSaving}
      testID={`ShortcutInput_save_btn_${testID}`}
      style={styles.toggle}
    />
  );

  return (
    <View style={styles.cell}>
      <CountedInput
        {...{ value, onChangeText, maxLength }}
        height={inputHeight}
        autoFocus={props.autoFocus}
        placeholder={props.placeholder || t(usualPlaceholder)}
        inputAccessoryViewID={keyboardBarId}
        testID={`ShortcutInput_input_${testID}`}
        accessory={saveToggle}
      />
      {keyboardBarId && <DoneBar nativeID={keyboardBarId} />}
      <SensitiveWordsNotice matchedWords={props.sensitiveWords} decision={props.sensitiveDecision} />
      {!props.disableShortcutFlag && shortcutArray.length > 0 && (
        <ShortcutChips
          {...{ editing, testID }}
          shortcuts={shortcutArray}
          parentPaddingHorizontal={props.parentPaddingHorizontal ?? 0}
          onToggleEditing={() => setEditing(!editing)}
          onPress={pressChip}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { gap: space.sm },
  toggle: { flexShrink: 1 },
});
