/*
 * Lists sort orders by section, with one choice for each, and saves them as preferences. Presses
 * change just the local `chosen` record; the button sends the whole record and then reports the
 * resulting sort to the host. The selected prop seeds that record on the first render and isn't
 * read afterwards.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { savePreferences } from '@/services/preferences';
import { send } from '@/services/sending';
import { useTheme } from '@/store';
import { ClaimActionButton } from '../../BottomActionBar';
import { ink, space, Text } from '../../foundation';
import { PickerRow } from '../../kit/PickerRow';
import { sortValueOf, type SortConfigSection } from '../sortSections';

interface InlineUserInterfaceSettingProps {
  sections: readonly SortConfigSection[];
  /** The chosen value by profile key. */
  selected?: Record<string, string>;
  onConfirm: (values: string[], display: string) => void;
}

/** The sort orders of a list. "Done" saves the choice in the user's profile; if that fails, the picker stays open. */
export function InlineUserInterfaceSetting({ sections, selected = {}, onConfirm }: InlineUserInterfaceSettingProps) {
  const { theme } = useTheme();
  const navigator = useNavigator();
  const [chosen, setChosen] = useState(selected);

  async function save() {
    // The host hears of the choice after the save has gone through. Otherwise the return leaves
    // `chosen` as it is, so the user can press the button again.
    if (!(await send(navigator, { busy: t('HUD.Submitting'), request: () => savePreferences(chosen) })).done) return;
    // Turns the record back into the flat values and the display text that a sort condition holds.
    const sort = sortValueOf(sections, chosen);
    onConfirm(sort.selected, sort.force_display);
  }

  // A row writes under its own profile key, so choosing in one section leaves the others alone.
  // Pressing the ticked row sets the same value again: a choice can be replaced but not cleared.
  return (
    <>
      <ScrollView>
        {sections.map(({ key, title, data }) => (
          <View key={key}>
            <View style={[styles.header, { borderLeftColor: theme.primary }]}>
              <Text role="heading" size="caption" color={ink.soft}>
                {title}
              </Text>
            </View>
            {data.map(({ section, value, value_meaning }) => (
              <PickerRow
                key={value}
                title={value_meaning}
                mark="check"
                selected={chosen[section] === value}
                onPress={() => setChosen({ ...chosen, [section]: value })}
              />
            ))}
          </View>
        ))}
      </ScrollView>
      <ClaimActionButton actions={[{ title: t('button.done'), testID: 'FILTER_sort_done', onPress: save }]} />
    </>
  );
}

const styles = StyleSheet.create({
  header: {
    marginHorizontal: space.lg,
    marginTop: space.lg,
    marginBottom: space.xs,
    paddingLeft: space.sm,
    borderLeftWidth: 4,
  },
});
