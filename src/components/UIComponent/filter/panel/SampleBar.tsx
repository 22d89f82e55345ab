/*
 * Draws a filter bar from sample columns and the same row component that takes real conditions,
 * with no values and a press handler that does nothing. The samples pass through
 * `generateFilterColums` and `readConditions`, so `noBaseColumnFlag` acts on the arrangement of
 * the columns. Plain boxes take the places of the settings button and the search field.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { radius, space, surface } from '../../foundation';
import { generateFilterColums } from '../columns/arrangeColumns';
import type { FilterColumn } from '../columns/filterColumn';
import { FilterRows } from './FilterRows';
import { readConditions } from './readConditions';

/** A bar that doesn't react, to show on the preference screen what its setting does. */
export function SampleBar({ noBaseColumnFlag }: { noBaseColumnFlag?: boolean }) {
  // Made while rendering, as `t` would otherwise be asked just once, at import, whatever language
  // is set later.
  const samples: FilterColumn[] = [
    { code: 'document_num', type: 'text', condition_type: 'like' },
    {
      code: 'header_type_id',
      name: t('PreferenceSetting.tab.filter.condition1'),
      type: 'header_type',
      condition_type: 'in',
    },
    { code: 'submit_date', name: t('PreferenceSetting.tab.filter.condition2'), type: 'date', condition_type: 'scope' },
    { code: 'creation_date', type: 'date', condition_type: 'scope' },
  ];
  // Copies the samples with the flag added, so a new sample needn't carry it.
  const enabled = samples.map((column) => ({ ...column, enabled_flag: 'Y' }));
  return (
    <FilterRows
      groups={readConditions(generateFilterColums(enabled, true, [], noBaseColumnFlag), {})}
      settingsButton={<View style={[styles.box, styles.settings]} />}
      searchField={<View style={styles.box} />}
      viewOnlyFlag
      previewFlag
      onPress={() => {}}
    />
  );
}

const styles = StyleSheet.create({
  box: { height: 28, borderRadius: radius.sm, backgroundColor: surface.page },
  settings: { width: 28, marginHorizontal: space.sm },
});
