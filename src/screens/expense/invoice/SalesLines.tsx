/*
 * Lists the sales lines of an invoice under a heading that shows their number and toggles between
 * a short and a full view. One boolean held by the list decides both how many lines appear and
 * which form each takes. Two tables of field names set what the forms show and in what order, and
 * the labels are looked up from those same names.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, ink, space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import type { SalesLine } from './readSalesLines';

/**
 * With five lines the collapsed list shows three, while the heading still says (5). With two,
 * slice simply returns both.
 */
const COLLAPSED_COUNT = 3;

/**
 * Number and name have fixed places in the row. Each remaining field is shown with a label whose
 * translation key is built from the field's name, so a new field needs a text under
 * VatReceiptDetail.items.
 */
type Field = Exclude<keyof SalesLine, 'number' | 'name'>;

const SHORT_FORM: Field[] = ['Amount', 'TaxRate', 'TaxAmount'];
/**
 * Each inner array is one row on screen, which puts the rate and the tax amount side by side.
 * FullForm takes the first field as the row's React key, so no array may be empty and no two may
 * start alike.
 */
const FULL_FORM: Field[][] = [
  ['ClassificationName'],
  ['ClassificationCode'],
  ['Specification'],
  ['Price'],
  ['Amount'],
  ['TaxRate', 'TaxAmount'],
];

const labelOf = (field: Field) => t(`VatReceiptDetail.items.${field}`);

export function SalesLines({ title, lines }: { title: string; lines: SalesLine[] }) {
  const [expanded, setExpanded] = useState(false);
  const color = useTheme().action.positive.primary;
  return (
    <>
      <Touchable aria-expanded={expanded} onPress={() => setExpanded(!expanded)} style={styles.heading}>
        <Text size="title" weight="bold" style={styles.fill}>
          {`${title}(${lines.length})`}
        </Text>
        <Text color={color}>{t(expanded ? 'button.collapse' : 'button.expandAll')}</Text>
        <Icon name={expanded ? 'HeaderDismiss' : 'HeaderShow'} size={16} color={color} />
      </Touchable>
      {(expanded ? lines : lines.slice(0, COLLAPSED_COUNT)).map((line) => (
        <View key={line.number} style={styles.row}>
          <Text weight="medium">{line.number}</Text>
          <View style={styles.fill}>
            <Text weight="medium" numberOfLines={expanded ? undefined : 1}>
              {line.name}
            </Text>
            {expanded ? <FullForm line={line} /> : <ShortForm line={line} />}
          </View>
        </View>
      ))}
    </>
  );
}

/**
 * Joined into a single text so that the caption is cut as a whole at one line. An empty value
 * still keeps its label.
 */
function ShortForm({ line }: { line: SalesLine }) {
  return (
    <Text size="caption" color={ink.soft} numberOfLines={1}>
      {SHORT_FORM.map((field) => `${labelOf(field)}:${line[field]}`).join(', ')}
    </Text>
  );
}

function FullForm({ line }: { line: SalesLine }) {
  return FULL_FORM.map((fields) => (
    <View key={fields[0]} style={styles.pairs}>
      {fields.map((field) => (
        <View key={field} style={[styles.row, styles.shrinks]}>
          <Text size="caption">{labelOf(field)}</Text>
          <Text size="caption" color={ink.soft} numberOfLines={1} style={styles.shrinks}>
            {line[field]}
          </Text>
        </View>
      ))}
    </View>
  ));
}

/**
 * Native flex items don't shrink by default, so shrinks goes on both the pair and its value to let
 * a long value be cut inside the row. The heading's negative margin takes back part of the height
 * that the touch target adds.
 */
const styles = StyleSheet.create({
  heading: {
    minHeight: touchTarget,
    marginVertical: -space.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
  },
  row: { flexDirection: 'row', gap: space.sm },
  pairs: { flexDirection: 'row', gap: space.lg, paddingTop: space.xxs },
  fill: { flex: 1 },
  shrinks: { flexShrink: 1 },
});
