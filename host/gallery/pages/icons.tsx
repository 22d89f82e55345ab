/*
 * Draws every icon in the registry in a wrapping grid with its name beneath, so a new registry key
 * shows up here, and in the count in the title, without a change to this page.
 */
import { StyleSheet, View } from 'react-native';
import { Icons, type IconName } from '@/common/icons/registry';
import { Icon, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { Specimen } from '../Specimen';

/**
 * Object.keys is typed as plain strings, so the assertion is needed before a name can be handed to
 * Icon.
 */
const names = Object.keys(Icons) as IconName[];

export default function IconsPage() {
  return (
    <Specimen title={`${names.length} icons, each in its own tone`}>
      <View style={styles.grid}>
        {names.map((name) => (
          <View key={name} style={styles.cell}>
            <Icon name={name} size={32} />
            <Text size="tiny" align="center" color={ink.soft} style={styles.name}>
              {name}
            </Text>
          </View>
        ))}
      </View>
    </Specimen>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', backgroundColor: surface.card },
  cell: { width: 97, alignItems: 'center', gap: space.xs, paddingVertical: space.sm },
  name: { alignSelf: 'stretch' },
});
