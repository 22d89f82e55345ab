/*
 * Renders the two halves of a mode picker: a title that shows the current mode, and an overlay
 * that lists the modes above a scrim. Neither half keeps state, so the parent owns the mode and
 * whether the overlay is open. Picking a mode calls `onPick` alone, which leaves closing the
 * overlay to its handler.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { ApprovalStatusEnum, type InboxMode } from './inboxRows';

/**
 * Indexed by InboxMode below, so a mode added to ApprovalStatusEnum needs a title here before this
 * compiles.
 */
const TITLES = { current: 'Approval.Current', history: 'Approval.History' } as const;

/** The header's title, which opens the choice between waiting and decided nodes. */
export function NavigationSwitchControl(props: { mode: InboxMode; open: boolean; onPress: () => void }) {
  const { tint } = useTheme().navigation;
  return (
    <Touchable aria-expanded={props.open} testID="NavigationSwitchControl" onPress={props.onPress} style={styles.title}>
      <Text size="heading" weight="bold" color={tint}>
        {t(TITLES[props.mode])}
      </Text>
      <Icon name="ArrowExpand" size={16} color={tint} />
    </Touchable>
  );
}

/**
 * The scrim takes the height that the list leaves, and a press on it closes without picking.
 */
export function ModeOverlay(props: { mode: InboxMode; onPick: (mode: InboxMode) => void; onClose: () => void }) {
  return (
    <>
      <View style={styles.modes}>
        {Object.values(ApprovalStatusEnum).map((mode) => (
          <PickerRow
            key={mode}
            title={t(TITLES[mode])}
            mark="check"
            selected={mode === props.mode}
            onPress={() => props.onPick(mode)}
          />
        ))}
      </View>
      <Pressable role="button" accessibilityLabel={t('button.cancel')} onPress={props.onClose} style={styles.scrim} />
    </>
  );
}

const styles = StyleSheet.create({
  title: { height: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  modes: { backgroundColor: surface.card },
  scrim: { flex: 1, backgroundColor: surface.scrim },
});
