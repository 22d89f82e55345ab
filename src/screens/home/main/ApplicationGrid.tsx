import { useState } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Application } from '@contract/api/home';
import { HostPicture, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { openApplication } from '@/services/applications/openApplication';
import { useNavigator } from '@/services/navigation';
import { usePreferences } from '@/services/preferences';
import { useAppSelector, useTheme } from '@/store';
import { Carousel } from './Carousel';
import { GRID_COLUMNS, readGridPages } from './readGrid';

const PLAIN_PICTURE = 'ico_basic.png';

export function ApplicationGrid() {
  const { width } = useWindowDimensions();
  const list = useAppSelector((state) => state.baseDataReducer.home_list.list);
  const cells = readGridPages(list, usePreferences()['mobile_home_app_paging_line_num'], useTheme().theme.primary);
  const paged = cells.length > 1;
  const pages = cells.map((page, index) => (
    <View key={index} style={[styles.page, paged && styles.aboveDots]}>
      {page.map((application) => (
        <HomeItem key={application.key_value} application={application} size={width / GRID_COLUMNS} />
      ))}
    </View>
  ));
  return paged ? <Carousel pages={pages} width={width} dotColor={surface.border} /> : pages;
}

interface CellProps {
  application: Application;
  size: number;
}

function HomeItem({ application, size }: CellProps) {
  const navigator = useNavigator();
  const Picture = application.logo ? Logo : Tile;
  return (
    <Touchable
      testID={`HOME_${application.key_value}`}
      onPress={() => openApplication(navigator, application)}
      style={[styles.cell, { minHeight: size }]}
    >
      <Picture application={application} size={size} />
      <Text numberOfLines={2} align="center" style={styles.name}>
        {application.name}
      </Text>
    </Touchable>
  );
}

function Tile({ application: { icon, tint_color, background_color }, size }: CellProps) {
  const { secondary } = useTheme().theme;
  const side = 0.42 * size;
  const face = { width: side, height: side, borderRadius: 0.3 * side, backgroundColor: background_color || secondary };
  return (
    <View style={[styles.centred, face]}>
      <HostPicture name={icon} fallback={PLAIN_PICTURE} size={0.6 * side} color={tint_color} />
    </View>
  );
}

/** The host's picture stands in until the company's own has arrived. */
function Logo({ application: { logo, icon }, size }: CellProps) {
  const [loaded, setLoaded] = useState(false);
  const side = 0.42 * size;
  return (
    <View style={{ width: side, height: side }}>
      {!loaded && <HostPicture name={icon} fallback={PLAIN_PICTURE} size={side} />}
      <Image
        source={{ uri: logo }}
        resizeMode="contain"
        onLoad={() => setLoaded(true)}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexDirection: 'row', flexWrap: 'wrap' },
  aboveDots: { paddingBottom: space.xl },
  cell: {
    width: `${100 / GRID_COLUMNS}%`,
    alignItems: 'center',
    gap: 6,
    paddingTop: space.md,
    paddingHorizontal: space.xs,
  },
  name: { lineHeight: 17 },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
