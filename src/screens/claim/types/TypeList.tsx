/*
 * Lays out types in sections below a search field, for header types and line types alike. TypeList
 * owns the scrolling, the keys and the empty state, while the caller filters the sections and
 * decides through two render functions how headings and rows look. TypeHeading and TypeRow are the
 * usual pieces to return from those functions, and both place extra children at the right edge.
 */
import type { ReactElement, ReactNode } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import type { HeaderType, LineType } from '@contract/config';
import type { HostPictureName } from '@contract/host';
import {
  hairline,
  ink,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
  type TouchableProps,
} from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { TypeIcon } from '@/components/UIComponent/kit/TypeIcon';
import { t } from '@/i18n';
import type { TypeSection } from './readTypeRows';

/**
 * The list keeps no search text of its own. It hands each change to onSearch and expects the
 * caller to pass narrowed sections back.
 */
interface TypeListProps<Type> {
  sections: readonly TypeSection<Type>[];
  onSearch: (text: string) => void;
  renderHeading: (section: TypeSection<Type>) => ReactElement;
  renderType: (type: Type) => ReactElement;
}

/** Types in sections, under a search field. */
export function TypeList<Type extends HeaderType | LineType>(props: TypeListProps<Type>) {
  // Taps on rows are handled while the keyboard is open; by default the first tap would just close
  // it. The empty view appears when there are no sections at all, so collapsed sections, which
  // have headings but no data, don't bring it up. Sticky headings are turned off explicitly
  // because the platforms differ in their default.
  return (
    <View style={styles.page}>
      <SearchBarView onChangeText={props.onSearch} marginVertical={space.sm} />
      <SectionList<Type, TypeSection<Type>>
        sections={props.sections}
        initialNumToRender={30}
        keyExtractor={({ type_id }) => String(type_id)}
        keyboardShouldPersistTaps="handled"
        stickySectionHeadersEnabled={false}
        contentContainerStyle={styles.content}
        renderSectionHeader={({ section }) => props.renderHeading(section)}
        renderItem={({ item }) => props.renderType(item)}
        ListEmptyComponent={<NoDataBackgroundView description={t('MSG.NoAvailableData')} />}
      />
    </View>
  );
}

/**
 * The title grows to take the free width, which pushes children such as a fold icon to the end of
 * the row.
 */
export function TypeHeading({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <View style={styles.heading}>
      <Text numberOfLines={2} weight="bold" color={ink.normal} style={styles.grow}>
        {title}
      </Text>
      {children}
    </View>
  );
}

/**
 * Style is left out of the accepted touch props, so a caller can't replace the row layout.
 */
interface TypeRowProps extends Pick<TouchableProps, 'testID' | 'disabled' | 'onPress'> {
  type: HeaderType | LineType;
  fallbackPicture?: HostPictureName;
  children?: ReactNode;
}

export function TypeRow({ type, fallbackPicture, children, ...control }: TypeRowProps) {
  return (
    <Touchable {...control} style={styles.row}>
      <TypeIcon type={type} fallback={fallbackPicture} />
      <Text size="title" style={styles.grow}>
        {type.type}
      </Text>
      {children}
    </Touchable>
  );
}

/**
 * With flexGrow the content is at least as tall as the list, which gives the empty view the whole
 * height while long lists still scroll.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: surface.card },
  content: { flexGrow: 1, paddingBottom: space.xl },
  grow: { flex: 1 },
  heading: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.lg,
    borderTopWidth: 2,
    borderTopColor: surface.page,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    marginHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
  },
});
