/*
 * Lays out the applications of the home list as a wrapping grid, and as a carousel once they need
 * more than one page. The list in the store, the preferred number of rows and the theme's primary
 * colour go through readGridPages, which returns the cells page by page. Each cell becomes a
 * HomeItem that opens its application when pressed.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { space, surface } from '@/components/UIComponent/foundation';
import { Carousel } from '@/components/UIComponent/kit/Carousel';
import { LoadingRow } from '@/components/UIComponent/Loaded';
import { openApplication } from '@/services/applications/openApplication';
import { useNavigator } from '@/services/navigation';
import { usePreferences } from '@/services/preferences';
import { useAppSelector, useTheme } from '@/store';
import { HomeItem } from './HomeItem';
import { GRID_COLUMNS, readGridPages } from './readGrid';

export function ApplicationGrid({ isLoading }: { isLoading?: boolean }) {
  const navigator = useNavigator();
  const { width } = useWindowDimensions();
  const list = useAppSelector((state) => state.baseDataReducer.home_list.list);
  const cells = readGridPages(list, usePreferences()['mobile_home_app_paging_line_num'], useTheme().theme.primary);
  const paged = cells.length > 1;
  // The loading row shows only while there is no list yet, so a refresh leaves the existing cells
  // undisturbed. The extra bottom padding of a paged grid keeps the last row clear of the dots.
  const pages = cells.map((page, index) => (
    <View key={index} style={[styles.page, paged && styles.aboveDots]}>
      {page.map((application) => (
        <HomeItem
          key={application.key_value}
          application={application}
          size={width / GRID_COLUMNS}
          onPress={() => openApplication(navigator, application)}
        />
      ))}
      {isLoading && !list && (
        <View style={styles.rest}>
          <LoadingRow />
        </View>
      )}
    </View>
  ));
  return paged ? <Carousel pages={pages} width={width} dotColor={surface.border} /> : pages;
}

const styles = StyleSheet.create({
  page: { flexDirection: 'row', flexWrap: 'wrap' },
  rest: { flex: 1, justifyContent: 'center' },
  aboveDots: { paddingBottom: space.xl },
});
