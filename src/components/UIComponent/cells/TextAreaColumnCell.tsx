import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Maybe } from '@contract/base';
import { isYes } from '@/common/json';
import { Colors } from '@/common/theme';
import { ink, space, Text } from '../foundation';
import { CellRow, CellTitle } from './CellParts';
import { extraInfoPress, type ColumnCellProps } from './columnCell';
import { ColumnInput } from './ColumnInput';
import { maxTextAreaLength } from './textRules';
import { useTextDraft } from './useTextDraft';

export interface TextAreaColumnCellProps extends ColumnCellProps {
  value?: Maybe<string>;
  /** Governs only the required mark: a column that can't be edited gets a `ClaimViewOnlyInfoCell`. */
  editable?: boolean;
  /** Editing has ended; the text is not trimmed. May return the promise of the edit, as for `TextInputColumnCell`. */
  onBlur?: (columnName: string, value: string, source: string | undefined) => unknown;
  hideSeperateBottomFlag?: boolean;
}

/** A column of texts that run over several lines. */
export const TextAreaColumnCell = memo(function TextAreaColumnCell(props: TextAreaColumnCellProps) {
  const { column, titleColor, hasExtraInfo } = props;
  const name = column.application_column_name;
  const { text, draft, input, focusProps } = useTextDraft(props.value ?? '', (edited) =>
    props.onBlur?.(name, edited, column.source),
  );
  const [visited, setVisited] = useState(false);
  const limit = maxTextAreaLength(column);
  return (
    <CellRow hideSeparator={props.hideSeperateBottomFlag}>
      <CellTitle
        {...{ titleColor, hasExtraInfo }}
        title={column.end_user_column_name}
        required={props.editable && isYes(column.required_flag)}
        widthShare={1 / 3}
        onPress={extraInfoPress(props)}
        style={styles.title}
      >
        {visited && text !== '' && !name.includes('long_') && (
          <Text size="tiny" color={text.length > limit ? Colors.RuleResultException : ink.muted}>
            {`${text.length}/${limit}`}
          </Text>
        )}
      </CellTitle>
      <ColumnInput
        ref={input}
        column={column}
        barID={`${name}_textarea`}
        value={text}
        onChangeText={(changed) => draft.type(changed)}
        onFocus={() => {
          setVisited(true);
          focusProps.onFocus();
        }}
        onBlur={focusProps.onBlur}
        multiline
        scrollEnabled={false}
        maxLength={limit}
      />
    </CellRow>
  );
});

const styles = StyleSheet.create({
  // High enough for the counter, so that the form doesn't jump at the first key.
  title: { alignSelf: 'flex-start', justifyContent: 'flex-start', minHeight: 56, paddingTop: space.md },
});
