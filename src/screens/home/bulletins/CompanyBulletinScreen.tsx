/*
 * Lists the company's bulletins and opens the linked page of a pressed one. The bulletins come
 * from the navigation parameters or, without them, from a request of the screen's own, and both
 * ways end in the same list component. A row with a link fetches its page first and then pushes
 * the web view with the result.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import type { Bulletin } from '@contract/api/home';
import { formatDatetimeLocal } from '@/common/dates';
import { asList, asText } from '@/common/json';
import { Icon, ink, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { getHomeList } from '@/services/api/home';
import { fetchExternalPage } from '@/services/externalPage';
import { withBusy } from '@/services/host/hud';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';

/** Without a list, as when the home page's never arrived, it loads one. */
export function CompanyBulletinScreen({ params: { company_bulletin } }: ScreenProps<'CompanyBulletin'>) {
  // An empty list in the parameters still counts as given: it causes no request and leads straight
  // to the notice that there are no bulletins.
  const load = useLoad({
    enabled: !company_bulletin,
    load: async () => asList<Bulletin>((await getHomeList()).data?.company_bulletin),
  });
  // Shared by both branches, so that given and loaded bulletins look the same.
  const draw = (bulletins: readonly Bulletin[]) => <BulletinList bulletins={bulletins} />;
  return <ScreenFrame>{company_bulletin ? draw(company_bulletin) : <Loaded load={load}>{draw}</Loaded>}</ScreenFrame>;
}

/**
 * The notice takes the place of the whole list when there is nothing to draw.
 */
function BulletinList({ bulletins }: { bulletins: readonly Bulletin[] }) {
  if (bulletins.length === 0) return <NoDataBackgroundView description={t('Home.NoBulletin')} />;
  return (
    <FlatList
      data={bulletins}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => <BulletinRow {...item} />}
    />
  );
}

function BulletinRow({ title, url, last_update_date }: Bulletin) {
  const navigator = useNavigator();
  const link = asText(url);
  // A url of spaces counts as none. The row then cannot be pressed and has no arrow, but still
  // shows its title and date.
  const hasLink = link.trim() !== '';

  async function show() {
    // The page is fetched before navigating, under a busy indicator, because the web view takes
    // the finished source as a parameter.
    const source = await withBusy(fetchExternalPage(link));
    // The user may have left while the page was loading; pushing it then would put it on top of a
    // screen that did not ask for it.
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
