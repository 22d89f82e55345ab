/*
 * Shows a fixed list of items with a search bar, and hands the choice back to the screen named by
 * Root. With MultiFlag, presses collect values in local state, the bottom bar shows them as chips,
 * and confirm sends them all. Without it, a press answers at once. The order of the rows and the
 * answers of a filter come from the functions in choice.
 */
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import type { Id } from '@contract/base';
import { surface } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PickerBottomAction } from '@/components/UIComponent/kit/PickerBottomAction';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { columnAnswer } from '@/services/navigation/results';
import { filterAnswer, filterAnswerOfPress, heldEntries, readRows } from './choice';

/** One or several out of a fixed list that the opener brings. */
export function BasicItemPicker({ params }: ScreenProps<'BasicItemPicker'>) {
  const { MultiFlag, title = '', type, application_column_name } = params;
  const navigator = useNavigator();
  // Starts from the opener's choice and then goes its own way. Marks and chips follow this state,
  // while readRows gets the untouched params, so a toggle doesn't reorder the list.
  const [selected, setSelected] = useState(params.selected ?? []);
  const [search, setSearch] = useState('');

  // A new value goes to the end, so the answer keeps the order of pressing. The updater form lets
  // quick presses build on each other instead of on an outdated list.
  const toggle = (value: Id) =>
    setSelected((held) => (held.includes(value) ? held.filter((other) => other !== value) : [...held, value]));

  // Answers with a single value. The checks run in order, so EditType wins over an edit_type of
  // "filter". A value of 0 is handed back as it is by the other two branches, but clears the
  // condition in a filter.
  function press(value: Id) {
    if (params.EditType) navigator.handBack(params.Root, columnAnswer(params.InitParams, value));
    else if (params.edit_type === 'filter') navigator.handBack(params.Root, filterAnswerOfPress(params, value));
    else if (!params.MultiFlag) navigator.handBack(params.Root, { BasicItemPicker: value, application_column_name });
  }

  // Takes the same branches as press, but with the whole list. The last answer has another shape:
  // `type` and `selected` instead of a BasicItemPicker member.
  function confirm() {
    if (params.EditType) navigator.handBack(params.Root, columnAnswer(params.InitParams, selected));
    else if (params.edit_type === 'filter') navigator.handBack(params.Root, filterAnswer(params, selected));
    else if (params.MultiFlag) navigator.handBack(params.Root, { type, selected, application_column_name });
  }

  // readRows returns a new array on each render, so the FlatList redraws its marks after a toggle
  // without needing extraData.
  return (
    <ScreenFrame title={title} style={styles.page}>
      <SearchBarView onChangeText={setSearch} />
      <FlatList
        data={readRows(params, search)}
        // Countries share calling codes.
        keyExtractor={({ value, title }) => `${value} ${title}`}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.rows}
        ListEmptyComponent={<NoDataBackgroundView description={t('MSG.NoAvailableData')} />}
        renderItem={({ item: { title: text = '', value } }) => (
          <PickerRow
            title={text}
            mark={MultiFlag ? 'box' : 'check'}
            selected={selected.includes(value)}
            onPress={() => (MultiFlag ? toggle(value) : press(value))}
          />
        )}
      />
      {MultiFlag && (
        <PickerBottomAction
          selected={heldEntries(params, selected)}
          onSelectedChange={(chips) => setSelected(chips.map(({ value }) => value))}
          onPressDone={confirm}
        />
      )}
    </ScreenFrame>
  );
}

/**
 * flexGrow lets the content fill the list's height even when it has no rows, which gives the empty
 * view its room.
 */
const styles = StyleSheet.create({ page: { backgroundColor: surface.card }, rows: { flexGrow: 1 } });
