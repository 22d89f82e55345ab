import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { t } from '@/i18n';
import { surface, Touchable } from '../foundation';

interface DropDownProps {
  /** Takes all the height there is, for content whose length changes while it is open. */
  tall?: boolean;
  /** Confirms. */
  onPressBeneath?: () => void;
  children: ReactNode;
}

/** The bars inside don't stand at the phone's edge, so they need no room for it. */
const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/** An editor that hangs from the filter bar, over the dimmed list. */
export function DropDown({ tall, onPressBeneath, children }: DropDownProps) {
  const beneath = [styles.beneath, tall ? styles.yields : styles.grows];
  return (
    <>
      <View style={[styles.editor, tall && styles.tall]}>
        <SafeAreaInsetsContext value={NO_INSETS}>{children}</SafeAreaInsetsContext>
      </View>
      {onPressBeneath ? (
        <Touchable
          accessibilityLabel={t('button.confirm')}
          pressedOpacity={1}
          onPress={onPressBeneath}
          style={beneath}
        />
      ) : (
        <View style={beneath} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  editor: { flexShrink: 1, backgroundColor: surface.card },
  tall: { flexGrow: 1, flexBasis: 440 },
  beneath: { height: '12%', backgroundColor: surface.scrim },
  grows: { flexGrow: 1 },
  // Where room is short, as over the keyboard, the strip goes before the rows do.
  yields: { flexShrink: 1000 },
});
