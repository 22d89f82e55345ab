/*
 * Shows a credit score and level on a card above two switchable lists, one of score adjustments
 * and one of level changes. A single load brings the account and both lists, and the screen draws
 * them once that result is there. The chosen tab is local state, so switching picks another list
 * from the data already loaded. User names take a separate path: the load requests them on the
 * side, and the adjustment list reads them from the store.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MeCreditLevelTrxRecord, MeCreditTrxRecord } from '@contract/api/me';
import { ignoreFailure } from '@/common/promises';
import { ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { CreditItemContent } from '@/components/UIComponent/widgets/CreditItemContent';
import { t } from '@/i18n';
import { fetchMeCreditData, fetchMeCreditLevel, fetchMeCreditTrxData } from '@/services/api/me';
import { fetchUsers } from '@/services/document/lookups';
import { showClaimDetail } from '@/services/document/showClaimDetail';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { DayList, MeScoreHeaderCard } from './parts';
import { readCreditSubTitle } from './readScores';

async function fetchCredit() {
  // The three requests run side by side, and one rejection fails the whole load. Just the first
  // account row is used. If the answer is an empty list, `account` is undefined and the card shows
  // score 0 with no level after its label.
  const [[account], adjustments, levels] = await Promise.all([
    fetchMeCreditData(),
    fetchMeCreditTrxData(),
    fetchMeCreditLevel(),
  ]);
  // Deliberately not awaited: the lists can be drawn before the names are known, and a failed
  // lookup is swallowed instead of failing the load. Both people of a record are requested because
  // the subtitle may need either, first the rated user and then the creator.
  fetchUsers(adjustments.flatMap(({ created_by, user_id }) => [created_by, user_id])).catch(ignoreFailure);
  return { account, adjustments, levels };
}

export function MeCreditScreen() {
  const navigator = useNavigator();
  const credit = useLoad({ load: fetchCredit, busy: true });
  // Held here and not inside the function given to Loaded, since that is a plain callback and no
  // component, where a hook has no place. 0 selects the adjustments, and the other tab sets 1.
  const [tab, setTab] = useState(0);
  return (
    <ScreenFrame>
      <Loaded load={credit} placeholder={null}>
        {({ account, adjustments, levels }) => (
          <>
            <MeScoreHeaderCard
              title={String(account?.credit_score ?? 0)}
              description={t('MeCredit.CreditLevel') + (account?.level ?? '')}
              actionName={t('MeScreen.MeCreditRule')}
              actionFunc={() => navigator.push('MeCreditRule')}
            />
            <SegmentedControl
              selectedIndex={tab}
              firstTitle={t('MeCredit.CreditAdjustRecords')}
              secondTitle={t('MeCredit.CreditLevelAdjustRecords')}
              onFirstClick={() => setTab(0)}
              onSecondClick={() => setTab(1)}
              marginHorizontal={0}
            />
            {tab === 0 ? <Adjustments events={adjustments} /> : <Levels events={levels} />}
          </>
        )}
      </Loaded>
    </ScreenFrame>
  );
}

/**
 * Subscribes to the user cache, so names that reach the store after the list was drawn lead to a
 * new render with better subtitles. Until then a row falls back to its document number and
 * description. The title is the rule type, or the rule class when the type is empty.
 */
function Adjustments({ events }: { events: readonly MeCreditTrxRecord[] }) {
  const navigator = useNavigator();
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  return (
    <DayList events={events} idOf={({ trx_id }) => trx_id} emptyText={t('MeCredit.NoCreditAdjustRecords')}>
      {(record) => (
        <CreditItemContent
          id={record.trx_id}
          title={record.credit_rule_type || record.credit_rule_class}
          subTitle={readCreditSubTitle(record, users)}
          adjustScore={record.adjust_score}
          type={record.credit_rule_class}
          onPress={() => showClaimDetail(navigator, record.document_id)}
        />
      )}
    </DayList>
  );
}

/**
 * These rows can't be pressed, unlike the adjustments, and they need no user names: level and
 * description come straight from the record. Days and the empty notice are left to DayList.
 */
function Levels({ events }: { events: readonly MeCreditLevelTrxRecord[] }) {
  const { primary } = useTheme().theme;
  return (
    <DayList events={events} idOf={({ level_id }) => level_id} emptyText={t('MeCredit.NoCreditLevelAdjustRecords')}>
      {({ level, description }) => (
        <View style={styles.level}>
          <Text size="display" weight="bold" color={primary}>
            {level}
          </Text>
          <Text color={ink.normal} style={styles.description}>
            {description}
          </Text>
          <View style={CellStyles.SeperateBottom} />
        </View>
      )}
    </DayList>
  );
}

const styles = StyleSheet.create({
  level: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.lg,
    padding: space.lg,
    backgroundColor: surface.card,
  },
  description: { flex: 1 },
});
