/*
 * Lists the flights of a receipt under a caption. The raw value is turned into rows first, and the
 * rows are then drawn by a component that can also be used without the caption.
 */
import { StyleSheet, View } from 'react-native';
import type { DisplayTexts } from '@contract/columns';
import { Icon, ink, space, Text } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { readFlights, type FlightRow } from './readFlights';
import { Section } from './Section';

export function FlightSection({ flights, texts }: { flights: unknown; texts: DisplayTexts }) {
  // Read before anything is drawn, so that a receipt without flights shows no caption over an
  // empty space.
  const rows = readFlights(flights, texts);
  if (rows.length === 0) return null;
  return (
    <Section caption={t('VatReceiptDetail.trips.title')}>
      <Flights rows={rows} />
    </Section>
  );
}

/**
 * Returns a bare array, so the parent's gap spaces the rows. They carry no id, hence the index as
 * key.
 */
export function Flights({ rows }: { rows: readonly FlightRow[] }) {
  return rows.map(({ number, route, details }, index) => (
    <View key={index} style={styles.flight}>
      <Text weight="bold">{number}</Text>
      <View style={styles.texts}>
        <Text weight="bold">{route}</Text>
        <Text size="caption" color={ink.soft}>
          {details}
        </Text>
      </View>
      <Icon name="ReceiptFlightDetail" />
    </View>
  ));
}

/**
 * The texts take the free width, which pushes the icon to the far edge.
 */
const styles = StyleSheet.create({
  flight: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
});
