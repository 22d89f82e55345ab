/*
 * Shows the statements a user has to tick before agreeing. Each press toggles a statement's key in
 * a local set, and the size of that set decides whether the button can be pressed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toggledSet } from '@/common/lists';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { hairline, IconButton, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import type { TranslationSet } from '@/i18n';

/**
 * The keys serve as React keys and as members of the given set too, so they have to differ from
 * one another.
 */
const CONSENTS = [
  'PrivacyPolicy.AgreePrivacyPolicy',
  'PrivacyPolicy.AgreeThirdInfo',
  'PrivacyPolicy.AggreeNote',
] as const;

export function ConsentBlock({ text, onAgree }: { text: TranslationSet['get']; onAgree: () => unknown }) {
  // The ticks live here, not in the parent, so they outlast a change of policy or language there
  // for as long as this block stays mounted.
  const [given, setGiven] = useState<ReadonlySet<string>>(new Set());
  // Two ticks of three leave the button disabled.
  const disable = given.size < CONSENTS.length;
  return (
    <View style={styles.block}>
      {CONSENTS.map((consent) => (
        <View key={consent} style={styles.row}>
          <IconButton
            role="checkbox"
            aria-checked={given.has(consent)}
            name={given.has(consent) ? 'ItemSelected' : 'AllDeselected'}
            label={text(consent)}
            onPress={() => setGiven((before) => toggledSet(before, consent))}
          />
          <Text size="caption" color={ink.normal} style={styles.text}>
            {text(consent)}
          </Text>
        </View>
      ))}
      <ClaimActionButton
        actions={[{ title: text('button.agree'), testID: 'PrivacyPolicy.agree', disable, onPress: onAgree }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { borderTopWidth: hairline, borderColor: surface.border },
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: space.xs, paddingRight: space.lg },
  text: { flex: 1 },
});
