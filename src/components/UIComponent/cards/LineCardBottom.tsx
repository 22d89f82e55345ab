/*
 * Lays out what stands below a card's content: secondary chips in an upper row, then the
 * information lines beside the primary chips. The actions are first parted by type, and the
 * primary ones are split again into those shown and those kept behind a "more" chip. That chip is
 * a primary chip whose press opens an action sheet with the remaining actions. Colours come from
 * each action or else from the current theme, and nothing is stored between renders.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { Icon, radius, readable, space, surface, Text, Touchable, touchTarget } from '../foundation';
import { splitActions } from '../kit/splitActions';
import { SystemStyle } from '../kit/styles';
import { useModal } from '../sheets/ModalProvider';
import type { LineCardAction, LineContainerProps } from './cardProps';

interface LineCardBottomProps extends Pick<LineContainerProps, 'extraInfo' | 'extraInfoArray' | 'extraActions'> {
  /** The card is coloured, so its chips are white. */
  onColor: boolean;
}

/** The information lines and the action chips under a card's content. */
export function LineCardBottom({ extraInfo, extraInfoArray, extraActions = [], onColor }: LineCardBottomProps) {
  // An empty array counts as missing and falls back to `extraInfo`, whose blank lines are dropped:
  // "a\n\nb" gives two lines. Entries of the array are taken as they are.
  const lines = extraInfoArray?.length ? extraInfoArray : (extraInfo?.split('\n').filter(Boolean) ?? []);
  // Returning null matters, because an empty area would still add its padding to the card.
  if (lines.length === 0 && extraActions.length === 0) return null;
  const secondary = extraActions.filter(({ type }) => type === 'secondary');
  // An action without a type lands here too, since only "secondary" is filtered out.
  const { shown, more } = splitActions(extraActions.filter(({ type }) => type !== 'secondary'));
  return (
    <View style={[styles.area, extraActions.length > 0 && styles.drawnUp]}>
      {secondary.length > 0 && (
        <View style={styles.row}>
          {secondary.map((action, position) => (
            <SecondaryChip key={position} {...action} />
          ))}
        </View>
      )}
      {lines.length + shown.length > 0 && (
        <View style={styles.row}>
          <View style={styles.lines}>
            {lines.map((line, position) => (
              <Text
                key={position}
                size="caption"
                numberOfLines={1}
                color={readable(SystemTheme.status_identifier.processing.primary)}
              >
                {line}
              </Text>
            ))}
          </View>
          {more.length > 0 && <MoreChip actions={more} theme={shown[0]?.theme} onColor={onColor} />}
          {shown.map((action, position) => (
            <PrimaryChip key={position} {...action} onColor={onColor} />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * An action's theme replaces both colours together; they are not mixed with those of the app's
 * theme.
 */
function useChipColors(own: LineCardAction['theme']) {
  const { action } = useTheme();
  return own ?? action.positive;
}

function PrimaryChip({ name, theme, onPress, testID, onColor }: LineCardAction & { onColor: boolean }) {
  const { primary, secondary } = useChipColors(theme);
  return (
    <Touchable {...{ onPress, testID }} pressedOpacity={0.6} style={styles.target}>
      <View style={[SystemStyle.CardBottomActionItem, { backgroundColor: onColor ? surface.card : secondary }]}>
        <Text size="caption" weight="medium" align="center" color={readable(primary, secondary)}>
          {name}
        </Text>
      </View>
    </Touchable>
  );
}

/**
 * The chip borrows the theme of the first shown action so that it matches its neighbours. With no
 * such theme, `useChipColors` falls back to the positive colours.
 */
function MoreChip({
  actions,
  ...look
}: {
  actions: LineCardAction[];
  theme: LineCardAction['theme'];
  onColor: boolean;
}) {
  const { showActionSheet } = useModal();
  return (
    <PrimaryChip
      {...look}
      name={t('button.more')}
      testID="AI_APPROVAL_MORE"
      onPress={() => showActionSheet({ options: actions })}
    />
  );
}

function SecondaryChip({ name, theme, editable = true, onPress, testID }: LineCardAction) {
  const { primary, secondary } = useChipColors(theme);
  // A quarter of the window, so 100 on a window 400 wide. The hook has to stay above the early
  // return below, or the order of hooks would change when `editable` does.
  const minWidth = useWindowDimensions().width * 0.25;
  const label = (
    <Text size="caption" weight="medium" align="center" color={readable(primary, secondary)}>
      {name}
    </Text>
  );
  // Only an explicit false ends here, because a missing `editable` defaults to true. The label
  // then has no touch area, so `onPress` and `testID` go unused.
  if (!editable) return <View style={styles.plain}>{label}</View>;
  return (
    <Touchable {...{ onPress, testID }} pressedOpacity={0.6} style={styles.target}>
      <View style={[styles.outlined, { minWidth, borderColor: secondary }]}>
        {label}
        <Icon name="HeaderShow" size={12} color={primary} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  area: { paddingHorizontal: space.md, paddingBottom: space.sm },
  // A chip is lower than the area that takes its touch, which may reach into the margin of the content.
  drawnUp: { marginTop: -space.sm },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: space.sm,
  },
  lines: { flexGrow: 1, flexShrink: 1, paddingBottom: space.xs },
  target: { maxWidth: '100%', minHeight: touchTarget, justifyContent: 'center' },
  plain: { flexShrink: 1, paddingVertical: space.xs },
  outlined: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
});
