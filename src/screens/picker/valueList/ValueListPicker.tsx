/*
 * Lets the user pick from a searchable list of values, in two variants that differ in their source
 * and in how favourites are kept. Both wrap one inner component, which joins the found rows with
 * the held values. With MultiFlag a press toggles a value and the bottom bar confirms. Otherwise a
 * press chooses and goes back at once. Both ways end in `choose`, which stores the texts and
 * returns the choice. For external persons the list may also offer a button to create one.
 */
import { joinWords } from '@/common/format';
import { asNumber, isYes } from '@/common/json';
import { sortedBy } from '@/common/lists';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { PickerBottomAction } from '@/components/UIComponent/kit/PickerBottomAction';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import type { DescribedValue } from '@/services/lists/pickerSources';
import { useHeldWhenAsked } from '@/services/lists/useHeldWhenAsked';
import { useFinishing, type ScreenProps } from '@/services/navigation';
import { NothingFound, PickerFrame } from '../PickerFrame';
import { returnChoice } from '../result/actWayBack';
import type { Choice } from '../result/readWayBack';
import { heldEntries, isListed, pressedChoice } from '../selection';
import { storeTexts, type ValueList } from './source';
import { useFlaggedFavourites, useListedFavourites, type Favourites } from './useFavourites';
import { useHeldValues } from './useHeldValues';
import { useValueSearch } from './useValueSearch';
import { listItems, ValueRow } from './ValueRow';

type Props = ScreenProps<'AbstractLongWebConfigPicker' | 'LongWebConfigPicker'>;

/**
 * Fills in the defaults, so that the component can read keys of the scope without checking whether
 * there is one.
 */
function listOf(picker: ValueList['picker'], { type = '', scope, FullDataFlag }: Props['params']): ValueList {
  return { picker, type, scope: scope ?? {}, FullDataFlag };
}

/** Picks for a column of the opener's, which applies the choice itself. */
export function AbstractLongWebConfigPicker(props: Props) {
  const list = listOf('valueList', props.params);
  return <ValueListPicker {...props} source={list} favourites={useFlaggedFavourites(list)} />;
}

/** Picks for filters, forms and approval routes, or straight into the document: `edit_type` says which. */
export function LongWebConfigPicker(props: Props) {
  const list = listOf('documentList', props.params);
  return <ValueListPicker {...props} source={list} favourites={useListedFavourites(list)} />;
}

function ValueListPicker({ name, params, source, favourites }: Props & { source: ValueList; favourites?: Favourites }) {
  const { picker, type, scope } = source;
  const { navigator, disabled, finish } = useFinishing();
  // `press` can be passed here because function declarations are hoisted. It reads `held`, which
  // is assigned on the next line, so it must not be called before this render has got past that.
  const { list, search } = useValueSearch(source, params.ModalFlag, press);
  const held = useHeldValues(source, params.selected, list.rows);

  // Stores the texts of the named values before going back. `display` joins them with commas, so
  // entries A and B give "A,B".
  function choose(choice: Choice, named: readonly DescribedValue[]) {
    return finish(() => {
      storeTexts(type, named);
      const display = named.map((entry) => entry.display).join(',');
      return returnChoice(navigator, picker, params, { ...choice, display });
    });
  }

  function press(entry: DescribedValue) {
    // The entry with an empty value can't be part of a multiple choice, so pressing it does
    // nothing.
    if (params.MultiFlag) return entry.value !== '' && held.toggle(entry);
    // Pressing the held value again would return an empty choice: with 4 held, pressing 4 gives
    // []. For a required column of the `valueList` picker the press is ignored instead. The other
    // picker doesn't look at RequiredFlag.
    const staysChosen = picker === 'valueList' && params.RequiredFlag && isListed(held.values, entry.value);
    return !staysChosen && choose(pressedChoice(held.values, entry.value), [entry]);
  }

  // Shared by both layouts: an extra action in the bar for a multiple choice, a button of its own
  // for a single one.
  const newPerson = {
    title: joinWords(t('button.new'), params.title ?? ''),
    testID: 'create_external_person',
    // Root is the name of this screen, not of its opener. The edit type comes from `EditType` or
    // `edit_type`, depending on which picker is open.
    onPress: () =>
      navigator.push('ExternalPerson', {
        Root: name,
        type_id: asNumber(scope['type_id']),
        edit_type: picker === 'valueList' ? params.EditType : params.edit_type,
        line_index: params.line_index,
      }),
  };
  // Needs both the type and the flag in the scope, so other lists don't show the button even if
  // their scope has the flag.
  const createsPersons = type === 'external_person' && isYes(scope['allow_creation_external_person']);

  // Marks the rows by the values held now, while their order comes from `first` below.
  const items = listItems(type, list.rows, held.values, params.UneditableItems);
  // Values in here sort as 0 and all others as 1, which brings them to the top of the loaded rows.
  const first = useHeldWhenAsked(list.question, held.values);

  // A held value whose text isn't found yet gives the bar no name and stays hidden there, but
  // confirming still returns it.
  return (
    <PickerFrame title={params.title}>
      <SearchBarView onChangeText={search} />
      <PagedList
        list={list}
        data={sortedBy(items, ({ value }) => (isListed(first, value) ? 0 : 1))}
        keyExtractor={({ key }) => key}
        renderItem={({ item }) => (
          <ValueRow
            {...{ item, disabled, favourites }}
            multiple={params.MultiFlag}
            onPress={() => showFailureOf(press(item))}
          />
        )}
        empty={<NothingFound />}
      />
      {params.MultiFlag ? (
        <PickerBottomAction
          selected={heldEntries(held.values, (value) => held.find(value)?.display, params.UneditableItems)}
          extraActions={createsPersons ? [{ ...newPerson, icon: 'SectionActionAdd' }] : []}
          onSelectedChange={(chips) => held.setValues(chips.map(({ value }) => value))}
          onPressDone={() => choose({ values: held.values }, held.named)}
        />
      ) : (
        createsPersons && <ClaimActionButton actions={[newPerson]} />
      )}
    </PickerFrame>
  );
}
