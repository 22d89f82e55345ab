import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { getClaimLineDefaultContontainProps, type LineContainerProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import type { FilterHandle } from '@/components/UIComponent/filter/panel/FilterPanelState';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useConditionPickers } from '@/components/UIComponent/filter/useConditionPickers';
import { space } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { TabStrip } from '@/components/UIComponent/kit/TabStrip';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { TripRecordCell } from '@/components/UIComponent/travel/TripRecordCell';
import { t } from '@/i18n';
import { deleteOneTrip } from '@/services/api/trips';
import { useImport } from '@/services/lists/useImport';
import { useSelection } from '@/services/lists/useSelection';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import { askAndDelete } from '../deletion';
import { importTrip } from './actImport';
import { tripFilterColumns } from './readQuery';
import { TRIP_STATUS, useTrips, type ListedTrip, type TripTab } from './useTrips';

const TABS: readonly TripTab[] = ['pending', 'used'];

/** The user's trips; opened from a line, those of which one can go into that line. */
export function TripListScreen({ params }: ScreenProps<'TripRecord'>) {
  const isImport = Boolean(params.ClaimImportFlag);
  const navigator = useNavigator();
  const { negative } = useTheme().action;
  const [tab, setTab] = useState<TripTab>('pending');
  const [filter, setFilter] = useState<FilterResult>({});
  const [columns] = useState(tripFilterColumns);
  const { list, counts } = useTrips(params, tab, filter);
  const selection = useSelection(list.rows, 'id');
  const { importDisabled, start } = useImport(selection.clear);

  const bar = useRef<FilterHandle>(null);
  const editCondition = useConditionPickers(bar, (condition) => {
    const route = getSelectionRouteParam(condition, undefined, { source: 'TripRecord' });
    return route?.target === 'UserInterfaceSetting' ? { ...route, Root: 'TripRecord' } : undefined;
  });

  function takeFilter(result: FilterResult) {
    setFilter(result);
    selection.clear();
  }

  function cardOf({ id, document_num }: ListedTrip): Partial<LineContainerProps> {
    if (isImport)
      return { selectable: true, selected: selection.has(id), onPressSelect: () => selection.selectOnly(id) };
    if (tab !== 'pending' || document_num) return {};
    const onPress = () => askAndDelete(navigator, () => deleteOneTrip(id), list.reload);
    return { extraActions: [{ name: t('button.delete'), theme: negative, onPress }] };
  }

  function bottomActions(): ActionButtonItem[] {
    if (!isImport) {
      const onPress = () => navigator.navigate('AMapCheckIn');
      return [{ title: t('CheckInMap.createTrip'), testID: 'trip_record_create_trip', onPress }];
    }
    return selection.records.map(({ id }) => ({
      title: t('button.import'),
      testID: 'trip_record_claim_import',
      disable: importDisabled,
      onPress: () => start(() => importTrip(navigator, params.lineTripRecordId, id)),
    }));
  }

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
      <PageFilterContainer
        ref={bar}
        segment="trip_record"
        columns={columns}
        onFilter={takeFilter}
        onPressHeader={editCondition}
        onPressContent={editCondition}
      >
        <PagedList
          list={list}
          data={list.rows}
          extraData={selection}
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
