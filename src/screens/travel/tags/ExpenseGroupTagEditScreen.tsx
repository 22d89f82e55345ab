/*
 * Lets the user choose which tags some expenses carry, and manage the tags themselves. The tags
 * come from the store, while the pick and the editing mode are local state. The same cards serve
 * both modes: a press toggles the pick, or marks the one tag to delete. Adding, renaming and
 * deleting go through actTags, which puts the reloaded list into the store, and the screen draws
 * itself again from there. The pick reaches the expenses only with the Done button.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import type { ExpenseGroup } from '@contract/api/expenses';
import { asNumber, isYes } from '@/common/json';
import { toggledSet } from '@/common/lists';
import { ClaimActionButton, type BottomActionBar } from '@/components/UIComponent/BottomActionBar';
import { IconButton, ink, space, Text } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useTextPrompt } from '@/services/host/useTextPrompt';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector, useTheme } from '@/store';
import { SelectableCard } from '../SelectableCard';
import { deleteTag, nameTag, tagExpenses } from './actTags';

/**
 * Shared by the main button of both modes: Delete while editing, Done otherwise.
 */
const MAIN_BUTTON = 'EXPENSE_GROUP.update_grouping';

/** Picks the tags of some expenses. Its editing mode renames and deletes tags, and leaves the pick as it is. */
export function ExpenseGroupTagEditScreen({ params }: ScreenProps<'ExpenseGroupTagEdit'>) {
  const navigator = useNavigator();
  const { primary } = useTheme().action.positive;
  const tags = useAppSelector((state) => state.expenseReceiptConfigReducer.expense_group);
  // The pool has usually loaded them. If it could not, "no data" would invite the user to make them again.
  const load = useLoad({ load: () => loadMissing(commonNeeds('expense_group')) });
  // An id that asNumber cannot read becomes an empty list, which flatMap drops, so the set holds
  // numbers that can match tag.id. The function runs on the first render only, so later changes of
  // the params do not reset the pick.
  const [picked, setPicked] = useState<ReadonlySet<number>>(
    () => new Set(params.selected.flatMap((id) => asNumber(id) ?? [])),
  );
  // Undefined means picking, an empty object means editing with nothing marked, and `marked` holds
  // the one tag that Delete would remove.
  const [editing, setEditing] = useState<{ marked?: ExpenseGroup }>();
  // Without tags there is nothing to edit, so the screen acts as in picking mode, whose bar offers
  // Add, even while `editing` is still set.
  const isEditing = editing !== undefined && tags.length > 0;

  // nameTag sends nothing for an empty text and cuts a longer name to 125 characters.
  const askForNewName = useTextPrompt('new_expense_group', (text) => nameTag(navigator, text));
  const add = () => askForNewName({ title: t('button.add'), required_flag: 'Y' });

  // The id given when the prompt is opened comes back with the text. The check matters because
  // nameTag without an id would add a new tag instead of renaming this one.
  const askForOtherName = useTextPrompt<number>(
    'edit_expense_group',
    async (text, id) => id !== undefined && nameTag(navigator, text, id),
  );
  // The tag is spread first, so that the title and the input text set here win over fields of the
  // same name.
  const rename = (tag: ExpenseGroup) =>
    askForOtherName({ ...tag, title: t('button.edit'), required_flag: 'Y', input_text: tag.name }, tag.id);

  // If the deletion was not done, both the mark and the pick stay. Afterwards the editing mode
  // goes on with nothing marked, and the id leaves the pick, or Done would still send a deleted
  // tag. The pick is updated from its latest value, as time has passed during the request.
  async function remove(tag: ExpenseGroup) {
    if (!(await deleteTag(navigator, tag))) return;
    setEditing({});
    setPicked((ids) => new Set([...ids].filter((id) => id !== tag.id)));
  }

  function renderTag({ item: tag }: { item: ExpenseGroup }) {
    const isActive = isYes(tag.enabled_flag);
    // The same highlight means "marked for deletion" while editing and "picked for the expenses"
    // otherwise.
    const selected = isEditing ? editing.marked?.id === tag.id : picked.has(tag.id);
    // Only one tag can be marked at a time: pressing another replaces it, pressing the marked one
    // clears it. Picking has no such limit.
    const toggle = () =>
      isEditing ? setEditing(selected ? {} : { marked: tag }) : setPicked((ids) => toggledSet(ids, tag.id));
    return (
      // A deleted tag can be taken off the expenses, but not put on.
      <SelectableCard
        label={tag.name}
        selected={selected}
        disable={!isActive}
        onPressSelect={toggle}
        onPress={() => (isActive || selected) && toggle()}
      >
        <View style={styles.tag}>
          <Text color={isActive ? ink.strong : ink.muted} style={styles.name}>
            {tag.name}
          </Text>
          {isEditing && (
            <IconButton
              name="BottomActionEdit"
              size={18}
              color={primary}
              label={`${t('button.edit')} ${tag.name}`}
              onPress={() => rename(tag)}
              style={styles.edit}
            />
          )}
        </View>
      </SelectableCard>
    );
  }

  function bottomBar(): BottomActionBar {
    if (isEditing) {
      const { marked } = editing;
      // The tag is taken from this render, so the one deleted is the one the user sees marked.
      const onPress = () => marked && remove(marked);
      return {
        actions: [{ title: t('button.delete'), positive: false, disable: !marked, testID: MAIN_BUTTON, onPress }],
      };
    }
    // An empty pick is sent too, as an empty list for each expense, so Done can also take tags
    // off.
    const onPress = () => tagExpenses(navigator, params.expenseIds, [...picked]);
    return {
      actions: [{ title: t('button.done'), testID: MAIN_BUTTON, onPress }],
      extraActions: [{ title: t('button.add'), iconInfo: { source: 'BottomActionAdd' }, onPress: add }],
    };
  }

  // Entering the editing mode starts with nothing marked, and cancelling drops the mark. The pick
  // survives both.
  const modeSwitch = tags.length > 0 && (
    <HeaderButton
      title={t(isEditing ? 'button.cancel' : 'button.edit')}
      testID="EXPENSE_GROUP.switch_editing"
      onPress={() => setEditing(isEditing ? undefined : {})}
    />
  );
  return (
    <ScreenFrame headerRight={modeSwitch}>
      <FlatList
        data={tags}
        keyExtractor={({ id }) => String(id)}
        renderItem={renderTag}
        contentContainerStyle={styles.tags}
        ListEmptyComponent={
          <Loaded load={load}>
            <NoDataBackgroundView description={t('MSG.NoAvailableData')} backgroundColor="transparent" />
          </Loaded>
        }
      />
      <ClaimActionButton {...bottomBar()} />
    </ScreenFrame>
  );
}

/**
 * The negative margins let the edit button spread beyond its place in the row, so its size adds
 * less to the card's height.
 */
const styles = StyleSheet.create({
  tags: { flexGrow: 1, paddingVertical: space.sm },
  tag: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1 },
  edit: { marginVertical: -space.md, marginRight: -space.md },
});
