/*
 * Lays out the approval inbox: a title that switches between current and history, tabs for the
 * kinds of current work, a filter around the list, and a bar for batch decisions. All of it reads
 * from a single useInbox() result, and picks of a mode, tab or row go back to that hook, which
 * supplies the next rows. The screen itself keeps just the open state of the title menu and loads
 * the reports that the batch bar offers.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ApprovalType } from '@/common/enums';
import { isYes } from '@/common/json';
import { ConditionSource } from '@/components/UIComponent/filter/columns/filterColumn';
import { Coverable } from '@/components/UIComponent/filter/Coverable';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { space } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { TabStrip } from '@/components/UIComponent/kit/TabStrip';
import { PagedList } from '@/components/UIComponent/PagedList';
import { NavigationSwitchControl, SwitchMenu } from '@/components/UIComponent/kit/TitleSwitch';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import { useAppSelector } from '@/store';
import { BatchBar } from './BatchBar';
import { InboxCard } from './InboxCard';
import { ApprovalStatusEnum, PageSize, type InboxMode } from './inboxRows';
import { fetchReports } from './reports';
import { useInbox } from './useInbox';

const titleOf = (mode: InboxMode) => t(mode === 'current' ? 'Approval.Current' : 'Approval.History');

/** The nodes that wait for the user, and those that the user has decided. */
export function ApprovalListScreen() {
  const inbox = useInbox();
  const { mode, kind, selection } = inbox;
  const [choosingMode, setChoosingMode] = useState(false);
  // The empty default holds until the reports arrive, and the batch bar shows no report button for
  // an empty list.
  const { data: reports = [] } = useLoad({ load: fetchReports });

  const isCurrent = mode === ApprovalStatusEnum.Current;
  const batchForbidden = useAppSelector(({ baseDataReducer: { profile } }) =>
    isYes(profile.company_interface?.approval_list_disable_batch),
  );
  // The header button and the batch bar both depend on this, so a selection that is still set
  // shows no bar once the list is empty or the kind is commenting.
  const offersBatch = isCurrent && kind !== 'commenting' && inbox.list.rows.length > 0 && !batchForbidden;

  // The menu covers the list, so it is closed along with the switch to the new mode.
  function pickMode(picked: InboxMode) {
    setChoosingMode(false);
    inbox.show(picked);
  }

  return (
    <ScreenFrame
      headerTitle={
        <NavigationSwitchControl
          title={titleOf(mode)}
          open={choosingMode}
          onPress={() => setChoosingMode(!choosingMode)}
        />
      }
      headerRight={
        offersBatch && (
          <HeaderButton title={t(selection ? 'button.cancel' : 'button.batch')} onPress={inbox.toggleBatch} />
        )
      }
    >
      <Coverable
        cover={
          choosingMode && (
            <SwitchMenu
              choices={Object.values(ApprovalStatusEnum)}
              current={mode}
              titleOf={titleOf}
              onPick={pickMode}
              onClose={() => setChoosingMode(false)}
            />
          )
        }
      >
        {isCurrent && (
          <TabStrip
            tabs={Object.values(ApprovalType)}
            shown={kind}
            titleOf={(tab) => t(`Approval.status.${tab}`)}
            exactCounts
            countOf={(tab) => inbox.counts[tab]}
            onPick={(picked) => inbox.show(mode, picked)}
          />
        )}
        <SmartFilter source={ConditionSource.ApproveList} preferenceSetting {...inbox.filterBar}>
          <Rows inbox={inbox} />
          {selection && offersBatch && (
            <BatchBar
              {...{ kind, selection, reports }}
              brokenOff={inbox.brokenOff}
              onSelectPage={inbox.selectPage}
              onSelectAll={inbox.selectAll}
            />
          )}
        </SmartFilter>
      </Coverable>
    </ScreenFrame>
  );
}

/**
 * Typed as constants so that t() receives the exact text keys; the mode picks the pair.
 */
const LIST_TEXTS = {
  current: { empty: 'Approval.NoApprovalRecord', end: 'claim.MyDocument.NoMoreDocument' },
  history: { empty: 'Approval.NoHistoryApprovalRecord', end: 'claim.MyDocument.NoMoreApprovalHistory' },
} as const;

/** Shorter lists end without a word. */
const MIN_ROWS_FOR_END: Record<InboxMode, number> = { current: 2 * PageSize + 1, history: 2 * PageSize };

/**
 * The end text waits for MIN_ROWS_FOR_END: if PageSize were 10, current would need 21 rows and
 * history 20. ticked is undefined outside batch selection, and this passes through to the card as
 * selected, where undefined and false mean different things.
 */
function Rows({ inbox }: { inbox: ReturnType<typeof useInbox> }) {
  const { mode, list, query, rules, ticked } = inbox;
  const { height } = useWindowDimensions();
  // The list redraws its visible rows when extraData changes, even if the rows themselves are the
  // same. The memo keeps one object while query, rules and ticked stay as they are, so other
  // renders of the screen don't force that.
  const extraData = useMemo(() => ({ query, rules, ticked }), [query, rules, ticked]);

  // The mode is part of each key, so a row found under both modes is not taken for the same one.
  // reload is replaced by the inbox's own retry, and the empty view takes half the window height.
  return (
    <PagedList
      list={{ ...list, reload: inbox.retry }}
      data={list.rows}
      extraData={extraData}
      estimatedItemSize={180}
      keyExtractor={(row) => `${row.mode}-${row.key}`}
      renderItem={({ item: row, index }) => (
        <InboxCard
          {...{ row, query, rules }}
          position={index}
          selected={ticked?.has(row.key)}
          onToggle={inbox.toggleRow}
        />
      )}
      contentContainerStyle={styles.rows}
      endText={list.rows.length >= MIN_ROWS_FOR_END[mode] ? t(LIST_TEXTS[mode].end) : undefined}
      empty={
        <View style={{ height: height / 2 }}>
          <NoDataBackgroundView description={t(LIST_TEXTS[mode].empty)} backgroundColor="transparent" />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({ rows: { paddingTop: space.sm, paddingBottom: space.xl } });
