/*
 * Draws the favourite applications in two forms, a compact strip and a grid for editing, along
 * with a choice of rows per page. The components keep no state of their own: what they show comes
 * in as props, and each change goes out through a callback. In the grid, reordering by DragGrid
 * and removal by button both call onChange with a whole new list. Page markers are laid over the
 * cells to show where each page ends with the chosen number of rows.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Application } from '@contract/api/home';
import {
  BAR_TEXT_SCALE,
  Button,
  hairline,
  Icon,
  IconButton,
  ink,
  space,
  surface,
  testId,
  Text,
  textScale,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { ApplicationName, ApplicationPicture, homeItemStyles, pictureSide, NAMES_HEIGHT } from '../main/HomeItem';
import { GRID_COLUMNS, ROW_CHOICES } from '../main/readGrid';
import { DragGrid } from './DragGrid';
import { readPageEnds, withoutFavourite } from './readApplications';

/**
 * The picture is drawn from icon, so a copy is passed with attachment_url in its place and the
 * application in the list stays unchanged.
 */
function FavouritePicture({ application, side }: { application: Application; side: number }) {
  return (
    <ApplicationPicture application={{ ...application, icon: application.attachment_url }} side={side} tintsLogo />
  );
}

/**
 * The pictures scroll sideways and have no press handler; editing starts from the button alone,
 * which stays outside the scroll view and so remains visible however many favourites there are.
 */
export function FavouritesStrip({ favourites, onEdit }: { favourites: readonly Application[]; onEdit: () => void }) {
  return (
    <View style={styles.strip}>
      <Text size="title" weight="bold">
        {t('Home.Favorite')}
      </Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.grow}
        contentContainerStyle={styles.pictures}
      >
        {favourites.map((application) => (
          <FavouritePicture key={application.key_value} application={application} side={24} />
        ))}
      </ScrollView>
      <Button compact look="secondary" title={t('button.edit')} onPress={onEdit} />
    </View>
  );
}

/**
 * Exactly the choice equal to rows is marked. Pressing one changes nothing here until the parent
 * passes the new value back in.
 */
export function RowsPicker({ rows, onPick }: { rows: number; onPick: (rows: number) => void }) {
  const { primary } = useTheme().theme;
  return (
    <View role="radiogroup" accessibilityLabel={t('Home.PagingLineNum')} style={styles.rows}>
      <Text style={styles.grow}>{t('Home.PagingLineNum')}</Text>
      {ROW_CHOICES.map((choice) => (
        <Touchable
          key={choice}
          role="radio"
          aria-checked={choice === rows}
          onPress={() => onPick(choice)}
          style={styles.choice}
        >
          <Icon name={choice === rows ? 'ItemSelected' : 'ItemDeselected'} color={primary} />
          <Text>{choice}</Text>
        </Touchable>
      ))}
    </View>
  );
}

/**
 * The parent owns pending and has to pass back the list it gets from onChange; otherwise a dropped
 * or removed cell returns to its former place on the next render.
 */
interface EditingGridProps {
  pending: readonly Application[];
  rows: number;
  onChange: (pending: readonly Application[]) => void;
  onLift: (isLifted: boolean) => void;
}

export function EditingGrid({ pending, rows, onChange, onLift }: EditingGridProps) {
  const { width } = useWindowDimensions();
  // The columns share the full window width, so the grid must not be placed inside horizontal
  // padding, or its last column would run over the edge.
  const size = width / GRID_COLUMNS;
  // The height for the names grows with the user's text size. DragGrid uses this same height to
  // place cells and to find the target row, and the page markers use it too, so all three must
  // keep sharing one value.
  const height = pictureSide(size) + NAMES_HEIGHT * textScale(BAR_TEXT_SCALE) + space.xxl;
  // The remove button appears only while there is more than one favourite, so the last can't be
  // removed here. A page end counts rows from the top: with an end of 2 and a height of 100, the
  // marker starts at 200 less space.sm, which puts it across the border between two rows. Its
  // number ignores font scaling because the marker's height is fixed.
  return (
    <View style={styles.editing}>
      <Text size="caption" color={ink.muted} style={styles.hint}>
        {t('Home.PressDragToEditSequence')}
      </Text>
      <View>
        <DragGrid
          items={pending}
          keyOf={({ key_value }) => key_value}
          width={size}
          {...{ height, onLift }}
          onReorder={onChange}
        >
          {(application) => (
            <View {...testId(`FAVORITE_${application.key_value}`)} style={[homeItemStyles.cell, styles.cell]}>
              <FavouritePicture application={application} side={pictureSide(size)} />
              <ApplicationName application={application} />
              {pending.length > 1 && (
                <IconButton
                  name="ActionRemove"
                  size={18}
                  label={`${t('button.remove')} ${application.name}`}
                  onPress={() => onChange(withoutFavourite(pending, application))}
                  style={styles.badge}
                />
              )}
            </View>
          )}
        </DragGrid>
        {readPageEnds(pending.length, rows).map((end, page) => (
          <View key={page} style={[styles.pageEnd, { top: end * height - space.sm }]}>
            <View style={styles.rule} />
            <Text allowFontScaling={false} size="caption" color={ink.muted} style={styles.pageNumber}>
              {page + 1}
            </Text>
            <View style={styles.rule} />
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The markers lie over the grid, so pageEnd lets touches through to the cells beneath; without
 * that, a drag couldn't start there. The zIndex of editing keeps a lifted cell above the sibling
 * that follows when it is dragged past the lower edge.
 */
const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.xs,
  },
  pictures: { gap: space.sm },
  grow: { flex: 1 },
  rows: { flexDirection: 'row', alignItems: 'center', gap: space.md, paddingHorizontal: space.lg },
  choice: { minWidth: touchTarget, minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  editing: { zIndex: 1, paddingBottom: space.xl, borderBottomWidth: space.md, borderColor: surface.page },
  hint: { paddingHorizontal: space.lg, paddingBottom: space.sm },
  cell: { flex: 1, width: '100%', borderWidth: hairline / 2, borderColor: surface.line, backgroundColor: surface.card },
  // Only its corner takes the touch, so that the picture is left for dragging.
  badge: { position: 'absolute', top: -space.sm, right: -space.sm },
  pageEnd: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: space.lg,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'none',
  },
  rule: { flex: 1, height: 1, backgroundColor: ink.faint },
  pageNumber: { paddingHorizontal: space.sm, backgroundColor: surface.card },
});
