/*
 * Renders the foot of a picker and works out what is still held after chips are removed or the bar
 * is cleared. Both go through `keep`, which stores the remaining entries locally and reports them
 * to the owner. The local result counts only as long as `selected` is the same array it was made
 * from. Chips, the clear button and the check for "Confirm" all read this one list, so they agree
 * with each other before the owner has answered.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { getActionColor } from '@/common/theme';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { ClaimActionButton, type ActionButtonItem } from '../BottomActionBar';
import { CappedText, Icon, ink, space, surface, Text, Touchable, touchTarget } from '../foundation';
import { useModal } from '../sheets/ModalProvider';
import { Checkbox } from './Checkbox';
import { HeldChips } from './HeldChips';
import { splitActions } from './splitActions';

/**
 * `value` is what tells entries apart: removing a chip drops every entry with the same value.
 */
export interface PickerSelectedEntry<Value = string | number> {
  value: Value;
  display: string;
  /** Only an editable entry can be removed. */
  editable?: boolean;
  /** Held, but without a name yet. It gets no chip, and stays when chips are removed. */
  hidden?: boolean;
}

/**
 * `title` is also the React key of a shown control, so titles have to differ within one list.
 */
export interface PickerExtraAction {
  title: string;
  icon: IconName;
  testID?: string;
  onPress: () => unknown;
}

export interface PickerBottomActionProps<Entry> {
  /**
   * Compared by identity. An owner that builds a new array on each render ends the local edit with
   * its next render, and one that changes the array in place isn't noticed.
   */
  selected: readonly Entry[];
  /** Called with what is left after a chip was removed or the bar was cleared. */
  onSelectedChange: (entries: Entry[]) => void;
  onPressDone?: () => unknown;
  /** With `required_flag`, nothing can be confirmed while nothing is held. */
  extra_info?: { required_flag?: boolean };
  /** Main buttons before "Confirm". */
  actions?: readonly ActionButtonItem[];
  extraActions?: readonly PickerExtraAction[];
  onSelectAll?: () => unknown;
  selectAll?: boolean;
}

/** The foot of every multi-select picker: what is held as chips, the small controls, and "Confirm". */
export function PickerBottomAction<Entry extends PickerSelectedEntry<unknown>>(props: PickerBottomActionProps<Entry>) {
  const { selected, actions = [], onSelectAll, selectAll = false } = props;
  const theme = useTheme();

  // A removal shows at once, and holds until the owner hands in another list.
  const [edit, setEdit] = useState<{ of: readonly Entry[]; left: Entry[] }>();
  // Say `selected` is array A with 1, 2 and 3, and 2 is removed: `edit` holds A and [1, 3], so [1,
  // 3] shows while the prop is still A. As soon as another array comes in, that one shows, even if
  // it contains 2 again.
  const held = edit?.of === selected ? edit.left : selected;
  const keep = (stays: (entry: Entry) => boolean) => {
    // Filters `held` and not `selected`, so a second removal made before the owner answers keeps
    // the first one.
    const left = held.filter(stays);
    setEdit({ of: selected, left });
    props.onSelectedChange(left);
  };

  // Hidden entries are left out of the chips only. They still count in `held`, so a single hidden
  // entry is enough to enable "Confirm" under `required_flag`, and they are part of what is
  // reported.
  const chips = held.filter(({ hidden }) => !hidden);
  const confirm: ActionButtonItem = {
    title: t('button.confirm'),
    testID: 'PickerBottomAction_confirm',
    disable: Boolean(props.extra_info?.required_flag) && held.length === 0,
    onPress: props.onPressDone,
  };
  const { primary } = theme.action.positive;

  // Clearing keeps the entries that aren't editable: of an editable A and a fixed B, B stays, and
  // the clear button remains enabled because `held` isn't empty.
  return (
    <View style={styles.bar}>
      {chips.length > 0 && (
        <HeldChips entries={chips} onRemove={(removed) => keep(({ value }) => value !== removed.value)} />
      )}
      <CappedText>
        <View style={styles.controls}>
          <ExtraActions actions={props.extraActions ?? []} color={primary} />
          <Control
            title={t('button.clear')}
            icon="DateClear"
            color={getActionColor(theme, false, true, 'secondary').color}
            disabled={held.length === 0}
            testID="PickerBottomAction_clear"
            onPress={() => keep(({ editable }) => !editable)}
          />
          {onSelectAll && (
            <Touchable role="checkbox" aria-checked={selectAll} onPress={onSelectAll} style={styles.control}>
              <Text color={primary}>{t('button.selectAll')}</Text>
              <Checkbox checked={selectAll} color={primary} />
            </Touchable>
          )}
        </View>
      </CappedText>
      <ClaimActionButton actions={[...actions, confirm]} />
    </View>
  );
}

/**
 * What `splitActions` returns as `more` is reached through a sheet, whose options carry `name`
 * where an action has `title`; the other fields go over unchanged.
 */
function ExtraActions({ actions, color }: { actions: readonly PickerExtraAction[]; color: string }) {
  const { showActionSheet } = useModal();
  const { shown, more } = splitActions(actions);
  return (
    <View style={styles.extras}>
      {shown.map((action) => (
        <Control key={action.title} {...action} color={color} />
      ))}
      {more.length > 0 && (
        <Control
          title={t('button.more')}
          icon="BottomActionMore"
          color={color}
          testID="PickerBottomAction_more"
          onPress={() => showActionSheet({ options: more.map(({ title, ...action }) => ({ ...action, name: title })) })}
        />
      )}
    </View>
  );
}

/**
 * The disabled colour takes precedence over the one passed in, for icon and text alike.
 */
function Control(props: PickerExtraAction & { color: string; disabled?: boolean }) {
  const { title, icon, testID, disabled, onPress } = props;
  const color = disabled ? ink.faint : props.color;
  return (
    <Touchable {...{ testID, disabled, onPress }} style={styles.control}>
      <Icon name={icon} size={14} color={color} />
      <Text color={color} style={styles.shrinks}>
        {title}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, borderTopColor: surface.line, backgroundColor: surface.card },
  controls: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: space.md,
    paddingHorizontal: space.lg,
  },
  extras: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: space.md },
  control: { minHeight: touchTarget, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  shrinks: { flexShrink: 1 },
});
