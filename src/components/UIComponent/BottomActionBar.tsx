import {
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { IconName } from '@/common/icons';
import { getActionColor, type ActionModule } from '@/common/theme';
import { useTheme } from '@/store';
import {
  Button,
  CappedText,
  font,
  hairline,
  Icon,
  ink,
  radius,
  space,
  steady,
  surface,
  Text,
  Touchable,
  touchTarget,
} from './foundation';

interface ActionItem {
  title: string;
  iconInfo?: { source: IconName; tintColor?: string };
  disable?: boolean;
  testID?: string;
  onPress?: () => unknown;
}

export interface ActionButtonItem extends ActionItem {
  type?: 'text';
  /** With `positive`, picks the button's colours out of the theme. Filled and positive unless given. */
  look?: ActionModule;
  positive?: boolean;
  /** Takes its share of the row by the length of its title, and not an equal one. */
  fitsTitle?: boolean;
  buttonStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export interface ExtraActionItem extends ActionItem {
  textStyle?: Pick<TextStyle, 'fontSize'> & { color?: string };
}

export interface BottomActionBar {
  actions?: readonly ActionButtonItem[];
  extraActions?: readonly ExtraActionItem[];
  /** Stands above the main buttons, as what they act on. */
  note?: string;
  backgroundColor?: string;
  /** The bar stands inside a list, away from the screen's edge. */
  inline?: boolean;
}

/** How much of the window's width a button takes that stands alone. */
const LONE_BUTTON_SHARE = 0.6;

/** The bar that ends a screen: main buttons sharing the width, under a scrolling row of extra actions. */
export function ClaimActionButton({
  actions = [],
  extraActions = [],
  note,
  backgroundColor = surface.card,
  inline,
}: BottomActionBar) {
  const { bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const widest = actions.length === 1 && !inline ? width * LONE_BUTTON_SHARE : undefined;
  if (actions.length === 0 && extraActions.length === 0) return null;
  return (
    <CappedText>
      <View
        role="toolbar"
        style={[styles.bar, { backgroundColor, paddingBottom: Math.max(bottom, space.sm) }, inline && styles.inline]}
      >
        {(note || extraActions.length > 0) && (
          <View style={styles.top}>
            {Boolean(note) && (
              <Text size="caption" color={ink.soft} style={styles.note}>
                {note}
              </Text>
            )}
            <ExtraActionRow actions={extraActions} />
          </View>
        )}
        {actions.length > 0 && (
          <View style={[styles.mainRow, inline && styles.stacking]}>
            {actions.map((item) => (
              <MainButton key={item.testID ?? item.title} {...item} widest={widest} />
            ))}
          </View>
        )}
      </View>
    </CappedText>
  );
}

/** A scrolling row of small actions, laid out from the right. */
export function ExtraActionRow({ actions }: { actions: readonly ExtraActionItem[] }) {
  return (
    <ScrollView
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.mirrored}
      contentContainerStyle={styles.extras}
    >
      {actions.map((item) => (
        <ExtraChip key={`${item.testID}_${item.title}`} {...item} />
      ))}
    </ScrollView>
  );
}

const MainButton = steady(function MainButton({
  title,
  iconInfo,
  disable,
  testID,
  onPress,
  look,
  positive,
  fitsTitle,
  buttonStyle,
  textStyle,
  widest,
}: ActionButtonItem & { widest?: number }) {
  const { maxWidth = widest, ...face } = StyleSheet.flatten(buttonStyle) ?? {};
  return (
    <Button
      {...{ title, testID, onPress, look, positive, textStyle }}
      disabled={disable}
      icon={iconInfo?.source}
      iconColor={iconInfo?.tintColor}
      style={[fitsTitle ? styles.fittingButton : styles.mainButton, { maxWidth }]}
      faceStyle={[styles.mainFace, face]}
    />
  );
});

const ExtraChip = steady(function ExtraChip({ title, iconInfo, disable, testID, onPress, textStyle }: ExtraActionItem) {
  const { width } = useWindowDimensions();
  const { color, tintColor } = getActionColor(useTheme(), true, !disable, 'secondary');
  return (
    <Touchable
      {...{ testID, onPress }}
      disabled={disable}
      pressedOpacity={0.6}
      style={[styles.chipTarget, styles.mirrored]}
    >
      <View style={[styles.chip, { minWidth: width * 0.2, maxWidth: width * 0.8 }]}>
        <Text
          weight="medium"
          align="center"
          color={disable ? ink.faint : (textStyle?.color ?? color)}
          style={[styles.chipTitle, { fontSize: textStyle?.fontSize ?? font.body.fontSize }]}
        >
          {title}
        </Text>
        {iconInfo && <Icon name={iconInfo.source} size={16} color={iconInfo.tintColor ?? tintColor} />}
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  inline: { borderTopWidth: 0, paddingBottom: space.md },
  bar: { paddingTop: space.xs, gap: space.xxs, borderTopWidth: hairline, borderTopColor: surface.line },
  top: { flexDirection: 'row', alignItems: 'center' },
  note: { paddingLeft: space.lg, paddingVertical: space.xs },
  // The row is mirrored and each chip mirrored back, so that it starts at the right edge and scrolls to the left.
  mirrored: { transform: [{ scaleX: -1 }] },
  extras: { paddingHorizontal: space.lg, gap: space.sm },
  chipTarget: { minHeight: touchTarget, justifyContent: 'center' },
  chip: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: space.xs,
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderRadius: radius.md,
    borderColor: surface.border,
  },
  chipTitle: { flexGrow: 1, flexShrink: 1 },
  mainRow: { flexDirection: 'row', justifyContent: 'center', gap: space.md, paddingHorizontal: space.lg },
  // A list has room for a second row, which reads better than two wrapped titles.
  stacking: { flexWrap: 'wrap', rowGap: 0 },
  mainButton: { flex: 1 },
  fittingButton: { flexGrow: 1, flexShrink: 1 },
  mainFace: { paddingHorizontal: space.xs },
});
