/*
 * Draws groups of applications in two ways: as titled grids of pressable cells, and as a
 * searchable list. Both share one title component, take the same section shape and hand a pressed
 * application to the caller's callback, so what a press means is decided outside. The grid form
 * keeps no state and draws the sections as given, while the search form owns its text and derives
 * its sections from it on each render.
 */
import { useState } from 'react';
import { SectionList, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Application, ApplicationGroup } from '@contract/api/home';
import {
  hairline,
  HostPicture,
  Icon,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
} from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { HomeItem, PLAIN_PICTURE } from '../main/HomeItem';
import { GRID_COLUMNS } from '../main/readGrid';
import { readHits, type Section } from './readApplications';

type Press = (application: Application) => unknown;

function GroupTitle({ title }: { title: string }) {
  return (
    <Text role="heading" numberOfLines={2} weight="bold" style={styles.title}>
      {title}
    </Text>
  );
}

/**
 * The sections arrive already filtered, and this only lays them out. With mayAdd set, each cell
 * gets a plus badge, but the press handler stays the same, so the caller must tell adding from
 * opening.
 */
export function Groups({ sections, mayAdd, onPress }: { sections: Section[]; mayAdd: boolean; onPress: Press }) {
  // Cells are sized from the window and not from a container, so the grid expects the full width;
  // four columns in a 400 point window give 100 points each. The hook makes the size follow
  // rotation.
  const size = useWindowDimensions().width / GRID_COLUMNS;
  const backgroundColor = useTheme().action.positive.primary;
  return sections.map(({ key, title, data }) => (
    <View key={key}>
      <GroupTitle title={title} />
      <View style={styles.grid}>
        {data.map((application) => (
          <HomeItem
            key={application.key_value}
            {...{ application, size }}
            onPress={() => onPress(application)}
            style={styles.cell}
          >
            {mayAdd && (
              <View style={[styles.badge, { backgroundColor }]}>
                <Icon name="ActionAdd" size={14} color={ink.inverse} />
              </View>
            )}
          </HomeItem>
        ))}
      </View>
    </View>
  ));
}

/**
 * The text lives in this component, so it is lost as soon as the caller stops rendering the
 * search. Blank text yields no sections, and the empty component tests the trimmed text too, so
 * that the notice about missing data shows up only after something was really typed.
 */
export function Search({ groups, onPress }: { groups: readonly ApplicationGroup[]; onPress: Press }) {
  const [text, setText] = useState('');
  return (
    <>
      <SearchBarView onChangeText={setText} marginVertical={space.sm} />
      <SectionList
        sections={readHits(groups, text)}
        keyExtractor={({ key_value = '' }) => key_value}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.hits}
        ListEmptyComponent={text.trim() ? <NoDataBackgroundView description={t('MSG.NoAvailableData')} /> : null}
        renderSectionHeader={({ section }) => <GroupTitle title={section.title} />}
        renderItem={({ item }) => (
          <Touchable onPress={() => onPress(item)} style={styles.hit}>
            <HostPicture name={item.attachment_url} fallback={PLAIN_PICTURE} color={item.tint_color} />
            <Text size="title" style={styles.name}>
              {item.name}
            </Text>
            <Icon name="ArrowRightGray" size={16} />
            <View style={CellStyles.SeperateBottom} />
          </Touchable>
        )}
      />
    </>
  );
}

/**
 * The hits container grows to the height of the list, which gives the empty notice the whole area
 * to fill. The badge is positioned absolutely so that it takes no room from the picture and name
 * in its cell.
 */
const styles = StyleSheet.create({
  hits: { flexGrow: 1 },
  title: {
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: hairline,
    borderBottomWidth: hairline,
    borderColor: surface.line,
    backgroundColor: surface.card,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  // The rule takes its width from the padding, so that names break as they do on the home page.
  cell: {
    paddingRight: space.xs - hairline,
    paddingBottom: space.sm,
    borderRightWidth: hairline,
    borderBottomWidth: hairline,
    borderColor: surface.line,
  },
  badge: { position: 'absolute', top: 6, right: 6, padding: 1, borderRadius: radius.round },
  hit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
  },
  name: { flex: 1 },
});
