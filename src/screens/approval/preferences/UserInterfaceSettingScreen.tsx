/*
 * Shows sections of options, one value to be picked in each, and saves them together. The caller
 * supplies the sections through the params, so the screen knows no preference by name. Stored
 * values are fitted to the options on offer, then the user's picks are laid over them.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { UserInterface } from '@contract/api/profile';
import { Colors } from '@/common/theme';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import type { ScreenProps } from '@/services/navigation';
import type { SortConfigSection } from '@/services/preferences';
import { useStoredPreferences } from './useStoredPreferences';

/** A value that a section doesn't offer counts as its first, or as none. */
function storedValues(sections: readonly SortConfigSection[], stored: UserInterface): UserInterface {
  // A section without an option to fall back on adds no entry, so its key is left out of what is
  // saved.
  return Object.fromEntries(
    sections.flatMap(({ key, data, startsUnchosen }) => {
      // If a section offers `a` and `b` and `x` is stored, the result is `a`. With
      // `startsUnchosen` it is none, and no row gets a check mark.
      const option = data.find(({ value }) => value === stored[key]) ?? (startsUnchosen ? undefined : data[0]);
      return option ? [[key, option.value]] : [];
    }),
  );
}

/** Picks one value in each of a few preferences, such as the order of a list. */
export function UserInterfaceSettingScreen({ params }: ScreenProps<'UserInterfaceSetting'>) {
  const { title = '', sections = [] } = params;
  const { stored, save } = useStoredPreferences(params.Root, { ProfileRefreshFlag: true });
  // Kept apart from the stored values, so that a load that answers late can't undo a pick.
  const [picked, setPicked] = useState<UserInterface>({});
  // Once loaded, this also holds the first options that stood in for unknown values, and pressing
  // the button saves those too, even if the user has touched nothing.
  const values = { ...(stored && storedValues(sections, stored)), ...picked };

  return (
    <ScreenFrame title={title} style={styles.page}>
      <ScrollView>
        {sections.map(({ key, title: heading, data }) => (
          <View key={key}>
            <Text role="heading" weight="bold" color={ink.normal} style={styles.heading}>
              {heading}
            </Text>
            {data.map(({ value, value_meaning }) => (
              <PickerRow
                key={value}
                title={value_meaning}
                mark="check"
                selected={values[key] === value}
                onPress={() => setPicked({ ...picked, [key]: value })}
              />
            ))}
          </View>
        ))}
      </ScrollView>
      <ClaimActionButton actions={[{ title: t('button.done'), onPress: () => save(values, t('HUD.Submitting')) }]} />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  heading: { paddingHorizontal: space.lg, paddingVertical: space.sm, backgroundColor: Colors.WhiteSmoke },
});
