import { FlatList, StyleSheet, View } from 'react-native';
import type { Bulletin } from '@contract/api/home';
import { formatDatetimeLocal } from '@/common/dates';
import { asText } from '@/common/json';
import { Icon, ink, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { fetchExternalPage } from '@/services/externalPage';
import { withBusy } from '@/services/host/hud';
import { useNavigator, type ScreenProps } from '@/services/navigation';

export function CompanyBulletinScreen({ params: { company_bulletin = [] } }: ScreenProps<'CompanyBulletin'>) {
  return (
    <ScreenFrame>
      {company_bulletin.length === 0 ? (
        <NoDataBackgroundView description={t('Home.NoBulletin')} />
      ) : (
        <FlatList
          data={company_bulletin}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => <BulletinRow {...item} />}
        />
      )}
    </ScreenFrame>
  );
}

function BulletinRow({ title, url, last_update_date }: Bulletin) {
  const navigator = useNavigator();
  const link = asText(url);
  const hasLink = link.trim() !== '';

  async function show() {
    const source = await withBusy(fetchExternalPage(link));
    if (navigator.isFocused()) navigator.push('WebView', { source, title });
  }

  return (
    <Touchable disabled={!hasLink} onPress={show} style={styles.row}>
      <View style={styles.texts}>
        <Text size="title">{title}</Text>
        <Text size="caption" color={ink.soft}>
          {`${t('Home.LastUpdate')}: ${formatDatetimeLocal(last_update_date)}`}
        </Text>
      </View>
      {hasLink && <Icon name="ArrowRightGray" size={16} />}
      <View style={CellStyles.SeperateBottom} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, padding: space.lg, backgroundColor: surface.card },
  texts: { flex: 1, gap: space.xs },
});
