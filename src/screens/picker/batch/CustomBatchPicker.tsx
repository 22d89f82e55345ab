/*
 * Lets the user tick many records and leave by one of two ways: adding a line for each value, or
 * opening the line editor on a template. The route's params fix the source, the asset filter feeds
 * its conditions to the search, and the rows found get their looked-up texts before they are
 * listed. The ticks live in held, apart from the rows, so they do not depend on what the current
 * search shows. The list, the bottom bar and both ways out read them through values.
 */
import { useMemo } from 'react';
import { joinWords } from '@/common/format';
import { asNumber, isYes } from '@/common/json';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import type { ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { PickerBottomAction, type PickerExtraAction } from '@/components/UIComponent/kit/PickerBottomAction';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { useFinishing, useHandBack, type ScreenProps } from '@/services/navigation';
import { NothingFound, PickerFrame } from '../PickerFrame';
import { heldEntries } from '../selection';
import { storeTexts, type ValueList } from '../valueList/source';
import { useListedFavourites } from '../valueList/useFavourites';
import { useHeldValues } from '../valueList/useHeldValues';
import { listItems, ValueRow } from '../valueList/ValueRow';
import { addCustomLines, editCustomLines } from './actBatch';
import { getItemDescription, readCodedValues } from './assetColumns';
import { useAssetFilter } from './useAssetFilter';
import { useBatchSearch } from './useBatchSearch';

/** Picks many assets, persons or places, each of which becomes a custom line of the open claim. */
export function CustomBatchPicker({ params }: ScreenProps<'CustomBatchPicker'>) {
  const { type = '', customTypeId, application_column_name: name = '', UneditableItems, Root } = params;
  const source: ValueList = { picker: 'documentList', type, scope: params.scope ?? {} };
  // Both the type and the flag are needed. The result also tells the search that an empty list may
  // stay open, since the user can fill it from here.
  const createsPersons = type === 'external_person' && isYes(params.allow_creation_external_person);

  const { navigator, disabled, finish } = useFinishing();
  const { bar, conditions, displayColumns } = useAssetFilter(type);
  const { list, round, search, startOver } = useBatchSearch(source, conditions, createsPersons);
  const favourites = useListedFavourites(source);
  // Held in the order of ticking; shown and added with the latest first.
  const held = useHeldValues(source, params.selected?.toReversed(), list.rows);
  // Ticking 1, 2, 3 holds [1, 2, 3] and gives [3, 2, 1] here. The route's selected and the chips
  // of the bottom bar come in this latest-first order, so each is reversed again before it is
  // held.
  const values = held.values.toReversed();

  useHandBack<'CustomBatchPicker'>(({ RefreshFlag, created_value }) => {
    if (!RefreshFlag) return;
    const created = asNumber(created_value);
    // Added at the end, the new person counts as the latest tick and comes first in values.
    // Without a usable id nothing is ticked, but the list still starts over below.
    if (created) held.setValues((before) => [...before, created]);
    // Drops the text and raises the round, which gives the search bar a new key and makes the list
    // ask afresh, so that the new record can appear.
    startOver();
  });

  // Kept between renders, so the lookup gets the same array until the rows or the columns change.
  const codes = useMemo(
    () => list.rows.flatMap(({ data }) => readCodedValues(displayColumns, data)),
    [list.rows, displayColumns],
  );
  const texts = useDisplayTexts(codes);
  const rows = useMemo(() => {
    // Types other than asset have no display columns, and their rows keep the description that
    // they came with.
    if (displayColumns.length === 0) return list.rows;
    // Runs again when looked-up texts arrive, which replaces the ellipses in the descriptions.
    // Each row is copied, so the list's own rows stay as they were fetched.
    return list.rows.map((row) => ({ ...row, description: getItemDescription(displayColumns, row.data, texts) }));
  }, [list.rows, displayColumns, texts]);

  // The two ways out differ only in the function passed in. The texts of the held values go to
  // storeTexts first, while this screen still has them, and then the way starts with the values
  // latest first.
  const leaveBy = (way: typeof editCustomLines) =>
    finish(() => {
      storeTexts(type, held.named);
      return way(navigator, { customTypeId, name, values, Root });
    });
  const batchEdit: ActionButtonItem = {
    title: t('button.batchEdit'),
    testID: 'CustomBatchPicker_edit',
    look: 'secondary',
    disable: values.length === 0,
    onPress: () => leaveBy(editCustomLines),
  };
  const newPerson: PickerExtraAction = {
    title: joinWords(t('button.new'), params.title ?? ''),
    icon: 'SectionActionAdd',
    testID: 'create_external_person',
    // Root names this screen as the one to return to, where the hand-back handler above takes the
    // created value.
    onPress: () =>
      navigator.push('ExternalPerson', { Root: 'CustomBatchPicker', type_id: asNumber(source.scope['type_id']) }),
  };

  // Built once for both layouts below, so the list and the bottom bar behave alike under the
  // filter and under the text search.
  const content = (
    <>
      <PagedList
        list={list}
        data={listItems(type, rows, values, UneditableItems)}
        keyExtractor={({ key }) => key}
        renderItem={({ item }) => (
          <ValueRow {...{ item, disabled, favourites }} multiple onPress={() => held.toggle(item)} />
        )}
        empty={<NothingFound />}
      />
      <PickerBottomAction
        selected={heldEntries(values, (value) => held.find(value)?.display, UneditableItems)}
        extra_info={{ required_flag: true }}
        actions={[batchEdit]}
        extraActions={createsPersons ? [newPerson] : []}
        onSelectedChange={(chips) => held.setValues(chips.map(({ value }) => value).toReversed())}
        onPressDone={() => leaveBy(addCustomLines)}
      />
    </>
  );
  // The filter bar and the text search exclude each other, and an empty column list falls back to
  // the search even when the flag is set. The search bar has round as its key, so starting over
  // mounts it anew with an empty field, in step with the dropped text.
  return (
    <PickerFrame title={params.title}>
      {params.FilterEnabledFlag && bar.columns.length > 0 ? (
        <PageFilterContainer {...bar}>{content}</PageFilterContainer>
      ) : (
        <>
          <SearchBarView key={round} onChangeText={search} />
          {content}
        </>
      )}
    </PickerFrame>
  );
}
