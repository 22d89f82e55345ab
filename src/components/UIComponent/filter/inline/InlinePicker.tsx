/*
 * Shows the options of a source in a searchable list and answers with the picked values and their
 * display text. A single choice answers at the first press. A multiple choice collects values in
 * `held`, which outlives searches, and answers when the bar is confirmed. The selected and
 * heldName props are read on the first render and later changes are ignored, so a host that moves
 * on to another condition has to mount a new picker.
 */
import { useMemo, useState, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { joinTexts } from '@/common/format';
import { sortedBy } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { Spinner } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useHeldWhenAsked } from '@/services/lists/useHeldWhenAsked';
import { usePagedList } from '@/services/lists/usePagedList';
import { useLoad } from '@/services/loading/useLoad';
import { useTheme } from '@/store';
import { NoDataBackgroundView } from '../../kit/NoDataBackgroundView';
import { PickerBottomAction } from '../../kit/PickerBottomAction';
import { PickerRow } from '../../kit/PickerRow';
import { SearchBarView } from '../../kit/SearchBarView';
import { PagedList } from '../../PagedList';
import type { SelectionValue } from '../columns/filterColumn';
import { holds, toggled } from '../conditions/selection';
import type { PickerOption, PickerSource } from './sources';

/** What every inline picker takes from its host. */
export interface InlineBodyProps {
  /** The values held on opening. */
  selected?: SelectionValue[];
  /** What the chip calls a single held value. */
  heldName?: string;
  /** Several values, confirmed on a bar; otherwise one press answers. */
  MultiFlag?: boolean;
  /**
   * An empty array means that the choice was cleared.
   */
  onConfirm: (values: SelectionValue[], display: string) => void;
}

export interface OptionRowProps {
  option: PickerOption;
  selected: boolean;
  multiple?: boolean;
  onPress: () => void;
}

interface InlinePickerProps extends InlineBodyProps {
  source: PickerSource;
  renderRow?: (row: OptionRowProps) => ReactElement;
  placeholder?: string;
  /** Between the texts of a multiple choice. */
  separator?: string;
  /**
   * Puts the rows of held values before the others.
   */
  heldFirst?: boolean;
  /** In a single choice, pressing the held value answers it again instead of clearing it. */
  keepsChoice?: boolean;
}

const plainRow = ({ option, multiple, ...row }: OptionRowProps) => (
  <PickerRow {...row} title={option.display} description={option.description} mark={multiple ? 'box' : 'check'} />
);

/** A search field over the rows of a source, and in a multiple choice the bar with what is held. */
export function InlinePicker({ source, MultiFlag, onConfirm, renderRow = plainRow, ...props }: InlinePickerProps) {
  const { theme } = useTheme();
  const [text, setText] = useState('');
  // Kept apart from `held` so that names are resolved for the values held on opening, not for
  // those pressed later, whose rows bring their names along.
  const [heldAtFirst] = useState(props.selected ?? []);
  const [held, setHeld] = useState(heldAtFirst);
  const list = usePagedList({
    query: text,
    fetchPage: source.search,
    idOf: (option: PickerOption) => option.value,
    pageSize: source.pageSize,
    clearOnChange: source.pageSize !== undefined,
  });
  const first = useHeldWhenAsked(list.question, held);
  const nameOf = useNames(source, heldAtFirst, props.heldName, held, list.rows);

  // The order comes from `first` and the mark from `held`. A place taken from `held` would make a
  // row jump to the top at the very press that marks it.
  const rows = useMemo(() => {
    const place = ({ value }: PickerOption) => (props.heldFirst && holds(first, value) ? 0 : 1);
    return sortedBy(list.rows, place).map((option) => ({ option, selected: holds(held, option.value) }));
  }, [list.rows, first, held, props.heldFirst]);

  function press(option: PickerOption, selected: boolean) {
    // With 3 held, pressing 3 answers [], or [3] under keepsChoice; pressing 5 answers [5]. `held`
    // isn't touched, since the host has its answer.
    if (!MultiFlag) return onConfirm(selected && !props.keepsChoice ? [] : [option.value], option.display);
    // The updater form works on the latest values, so two quick presses both count.
    setHeld((values) => toggled(values, option.value));
  }

  // The spinner covers the wait for the first answer. After a failure the list is drawn instead,
  // or the spinner would turn without end.
  return (
    <View style={styles.fill}>
      <SearchBarView placeholder={props.placeholder} onChangeText={setText} />
      {!list.loaded && !list.failed && rows.length === 0 ? (
        <Spinner size="large" color={theme.primary} style={styles.fill} />
      ) : (
        <PagedList
          list={list}
          data={rows}
          keyExtractor={({ option }) => String(option.value)}
          renderItem={({ item }) =>
            renderRow({ ...item, multiple: MultiFlag, onPress: () => press(item.option, item.selected) })
          }
          empty={<NoDataBackgroundView description={t('MSG.NoAvailableData')} />}
        />
      )}
      {MultiFlag && (
        <PickerBottomAction
          selected={held.map((value) => ({ value, display: nameOf(value), editable: true }))}
          onSelectedChange={(entries) => setHeld(entries.map(({ value }) => value))}
          onPressDone={() => onConfirm(held, joinTexts(held.map(nameOf), props.separator ?? ', '))}
        />
      )}
    </View>
  );
}

/** The names of held values, which outlive the search that showed them. */
function useNames(
  source: PickerSource,
  heldAtFirst: SelectionValue[],
  heldName: string | undefined,
  held: SelectionValue[],
  rows: readonly PickerOption[],
) {
  // Keys are texts because the same id can come as a number or as a text. heldName is stored for
  // the first value, so it makes sense just for a single held one.
  const [known, setKnown] = useState<ReadonlyMap<string, string>>(
    () => new Map(heldName ? [[String(heldAtFirst[0]), heldName]] : []),
  );
  // Later entries win, so a resolved name replaces heldName.
  const remember = (options: readonly PickerOption[]) =>
    setKnown(
      (before) => new Map([...before, ...options.map(({ value, display }) => [String(value), display] as const)]),
    );

  // A failure is ignored because names are needed for display alone: the values can still be
  // confirmed, and one without a name shows its id.
  useLoad({
    enabled: heldAtFirst.length > 0,
    load: () => source.resolve(heldAtFirst),
    onLoaded: remember,
    onFailure: ignoreFailure,
  });

  // A marked value has to be named before a new search takes its row away. After marking 3,
  // "Travel", and searching for something else, the bar still says "Travel".
  const unnamed = rows.filter(({ value }) => holds(held, value) && !known.has(String(value)));
  // Setting state while rendering makes React render again at once. The test on `known` ends the
  // cycle: once remembered, a value is no longer unnamed.
  if (unnamed.length > 0) remember(unnamed);

  return (value: SelectionValue) => known.get(String(value)) ?? String(value);
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
