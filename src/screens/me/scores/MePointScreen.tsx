/*
 * Shows a point balance and its frozen part above a day-by-day list of adjustments, where pressing
 * a row opens the claim behind it. One load fetches the account, the adjustments and the header
 * types. The first two are returned to the screen, while the types go into the store. Each row
 * then looks up its own picture there by the type id on its record.
 */
import { StyleSheet, View } from 'react-native';
import type { MePointTrxRecord } from '@contract/api/me';
import { formatUTCDate } from '@/common/dates';
import { getNumberFormat, joinTexts } from '@/common/format';
import { flexible, HostPicture, ink, space, Text, Touchable } from '@/components/UIComponent/foundation';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { fetchMePointData, fetchMePointTrxData } from '@/services/api/me';
import { showClaimDetail } from '@/services/document/showClaimDetail';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import { fetchHeaderTypes, storeHeaderTypes } from '@/services/setup/headerTypes';
import { useAppSelector, useTheme } from '@/store';
import { DayList, MeScoreHeaderCard } from './parts';

async function fetchPoints() {
  // One rejected request fails the whole load, header types included. An empty account answer
  // leaves `account` undefined, which the card shows as a balance of 0 with 0 frozen.
  const [[account], adjustments, types] = await Promise.all([
    fetchMePointData(),
    fetchMePointTrxData(),
    fetchHeaderTypes(),
  ]);
  // Done before returning, so that the rows find the types in the store the first time they are
  // drawn. Returning first would leave them without pictures until a later store update, unless
  // the types were there already.
  storeHeaderTypes(types);
  return { account, adjustments };
}

export function MePointScreen() {
  const navigator = useNavigator();
  const points = useLoad({ load: fetchPoints, busy: true });
  return (
    <ScreenFrame>
      <Loaded load={points} placeholder={null}>
        {({ account, adjustments }) => (
          <>
            <MeScoreHeaderCard
              title={getNumberFormat(account?.point_balance ?? 0)}
              description={t('MePoint.FreezingPoint') + getNumberFormat(account?.point_frozen ?? 0)}
              actionName={t('MeScreen.MePointRule')}
              actionFunc={() => navigator.push('MePointRule')}
            />
            <DayList events={adjustments} idOf={({ trx_id }) => trx_id} emptyText={t('MePoint.NoPointData')}>
              {(adjustment) => <PointItem adjustment={adjustment} />}
            </DayList>
          </>
        )}
      </Loaded>
    </ScreenFrame>
  );
}

/**
 * A component of its own because it calls hooks: DayList calls its children function from
 * `renderItem`, which is a plain function and not a place for hooks.
 */
function PointItem({ adjustment }: { adjustment: MePointTrxRecord }) {
  // The record's own `type` and `description` stay on `adjustment` because the name `type` is
  // taken below by the header type from the store. The two are different things: one is a text in
  // the row, the other supplies the picture.
  const { header_type_id, header_type, creation_date, document_num, document_id, adjust_point } = adjustment;
  const navigator = useNavigator();
  const { primary } = useTheme().theme;
  // A record without a type id looks under key 0. If the hash holds nothing there, or the id is
  // unknown, `type` is undefined and the picture gets no name, while the heading still shows the
  // record's own `header_type`.
  const type = useAppSelector((state) => state.globalConfigReducer.global_header_types.hash[header_type_id ?? 0]);
  return (
    <Touchable onPress={() => showClaimDetail(navigator, document_id)} style={[CellStyles.ContentBorder, styles.card]}>
      <HostPicture name={type?.attachment_url} size={28} />
      <View style={styles.texts}>
        <Text size="title" weight="medium">
          {header_type}
        </Text>
        <View style={styles.ends}>
          <Text size="caption" color={ink.soft}>
            {creation_date ? t('MePoint.AdjustDate') + formatUTCDate(creation_date) : ''}
          </Text>
          <Text size="caption" color={ink.soft}>
            {document_num}
          </Text>
        </View>
        <View style={styles.ends}>
          <Text color={ink.normal} style={flexible}>
            {joinTexts([adjustment.type, adjustment.description], '\n')}
          </Text>
          <View style={styles.value}>
            <Text size="caption" color={ink.soft}>
              {t('MePoint.AdjustValue')}
            </Text>
            <Text size="display" weight="bold" color={primary}>
              {getNumberFormat(adjust_point)}
            </Text>
          </View>
        </View>
      </View>
    </Touchable>
  );
}

/**
 * `ends` may wrap when the texts don't fit side by side. The automatic left margin on `value`
 * keeps the number at the right edge even when it has moved to a line of its own.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: space.md, padding: space.md, marginVertical: space.xs },
  texts: { flex: 1, gap: space.xxs },
  ends: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: space.sm },
  value: { flexDirection: 'row', alignItems: 'baseline', gap: space.sm, marginLeft: 'auto' },
});
