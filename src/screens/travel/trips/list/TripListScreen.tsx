/*
 * Lists trips in two modes, chosen by ClaimImportFlag. Normally there is a tab strip, a delete
 * action on some cards and a button for a new trip; in import mode the cards are selectable, and
 * the button brings the picked trip into the claim line being edited. The tab and the filter
 * result go into useTrips, which gives back the paged list and the counts. That list's reload also
 * refreshes the counts, so a deletion needs no separate step for them. The pick is kept by id
 * beside the list, and a new filter clears it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { joinTexts } from '@/common/format';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { getClaimLineDefaultContontainProps, type LineContainerProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import type { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useFilterBar } from '@/components/UIComponent/filter/useListFilter';
import { space } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { TabStrip } from '@/components/UIComponent/kit/TabStrip';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { TripRecordCell } from '@/components/UIComponent/travel/TripRecordCell';
import { t } from '@/i18n';
import { deleteOneTrip } from '@/services/api/trips';
import { useImport } from '@/services/lists/useImport';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import { askAndDelete } from '../deletion';
import { importTrip } from './actImport';
import { tripFilterColumns } from './readQuery';
import { TRIP_STATUS, useTrips, type ListedTrip, type TripTab } from './useTrips';

const TABS: readonly TripTab[] = ['pending', 'used'];

/**
 * Adapts a sort condition's route for the filter bar. A route to UserInterfaceSetting is passed on
 * with Root set to TripRecord; another route, or none, gives undefined.
 */
function sortSettings(condition: SelectionItem) {
  const route = getSelectionRouteParam(condition, undefined, { source: 'TripRecord' });
  return route?.target === 'UserInterfaceSetting' ? { ...route, Root: 'TripRecord' as const } : undefined;
}

/** The user's trips; opened from a line, those of which one can go into that line. */
export function TripListScreen({ params }: ScreenProps<'TripRecord'>) {
  const isImport = Boolean(params.ClaimImportFlag);
  const navigator = useNavigator();
  const { negative } = useTheme().action;
  // Import mode shows no tab strip, so there the tab stays at pending and used trips aren't asked
  // for.
  const [tab, setTab] = useState<TripTab>('pending');
  const [columns] = useState(tripFilterColumns);
  const { result, barProps } = useFilterBar(columns, sortSettings, 'trip_record');
  const { list, counts } = useTrips(params, tab, result);
  // A look at the picked trip reloads the first page only, and the pick holds even if it lies beyond.
  const [pickedId, pick] = useState<number>();
  const { importDisabled, start } = useImport(() => pick(undefined));

  // The bar still has to learn the result, since its own result feeds useTrips. The pick is
  // dropped because the picked trip may not match the new filter.
  function takeFilter(filter: FilterResult) {
    barProps.onFilter(filter);
    pick(undefined);
  }

  function cardOf({ id, document_num, start_place_name, end_place_name }: ListedTrip): Partial<LineContainerProps> {
    if (isImport) {
      const selectLabel = joinTexts([start_place_name, end_place_name], ', ');
      return { selectable: true, selectLabel, selected: id === pickedId, onPressSelect: () => pick(id) };
    }
    // Deletion is offered under the pending tab, to a trip without a document number. A pending
    // trip that already carries one gets no action, just like the trips under used.
    if (tab !== 'pending' || document_num) return {};
    const onPress = () => askAndDelete(navigator, () => deleteOneTrip(id), list.reload);
    return { extraActions: [{ name: t('button.delete'), theme: negative, onPress }] };
  }

  function bottomActions(): ActionButtonItem[] {
    if (!isImport) {
      const onPress = () => navigator.navigate('AMapCheckIn');
      return [{ title: t('CheckInMap.createTrip'), testID: 'trip_record_create_trip', onPress }];
    }
    // Compared with undefined, so an id of 0 would still count as a pick. Until there is one,
    // import mode has no button.
    if (pickedId === undefined) return [];
    const onPress = () => start(() => importTrip(navigator, params.lineTripRecordId, pickedId));
    return [{ title: t('button.import'), testID: 'trip_record_claim_import', disable: importDisabled, onPress }];
  }

  // The spread order matters: cardOf overrides the defaults, while testID and onPress come last
  // and hold in both modes. Pressing a card opens the trip, read-only when its status is 1.
  const renderTrip = ({ item: trip }: { item: ListedTrip }) => (
    <ClaimLineContainer
      {...getClaimLineDefaultContontainProps()}
      {...cardOf(trip)}
      testID="trip_record_card"
      onPress={() =>
        navigator.push('TripRecordDetail', { trip_id: trip.id, read_only: trip.status === TRIP_STATUS.used })
      }
    >
      <TripRecordCell trip={trip} showDocumentNum={!isImport} />
    </ClaimLineContainer>
  );

  // extraData carries the pick because picking leaves list.rows unchanged, and the cards would
  // otherwise not be redrawn with the new selection.
  return (
    <ScreenFrame>
      {!isImport && (
        <TabStrip
          tabs={TABS}
          shown={tab}
          titleOf={(name) => t(`CheckInMap.status.${name}`)}
          countOf={(name) => counts[name]}
          exactCounts
          onPick={setTab}
        />
      )}
      <PageFilterContainer {...barProps} onFilter={takeFilter}>
        <PagedList
          list={list}
          data={list.rows}
          extraData={pickedId}
          keyExtractor={(trip) => String(trip.id)}
          renderItem={renderTrip}
          contentContainerStyle={styles.cards}
          empty={<NoDataBackgroundView description={t('CheckInMap.no_data')} backgroundColor="transparent" />}
        />
        <ClaimActionButton actions={bottomActions()} />
      </PageFilterContainer>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ cards: { paddingTop: space.sm } });
