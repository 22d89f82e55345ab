/*
 * Shows the filter bar with several arrangements of columns. Each Bar first loads the selections
 * for its columns, then collects the reports of the filter and prints the request fields worked
 * out from the latest one. The two sample bars at the end use the preview flag and need no
 * columns.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import { getSelectionUpdatedColumns } from '@/components/UIComponent/filter/columns/loadSelections';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { getFilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { space, Text } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { _NetworkError_ } from '@/services/failures';
import { Specimen } from '../Specimen';

function column(
  code: string,
  name: string,
  type: string,
  condition_type: FilterColumn['condition_type'],
): FilterColumn {
  return { code, name, type, condition_type, enabled_flag: 'Y' };
}

/**
 * These titles are translated once, when the module loads. The language must therefore be set
 * before the page is imported, and a change of language needs a fresh load.
 */
const number = column('document_num', t('Filter.invoiceNum'), 'text', 'like');
const kind = column('header_type_id', t('Filter.DocumentType'), 'header_type', 'in');
const date = column('submit_date', t('Filter.SubmitDate'), 'date', 'scope');
const created = column('creation_date', t('Filter.expenseCreationDate'), 'date', 'scope');
const amount = column('amount', t('Filter.Amount'), 'amount', 'scope');
const user = column('submit_user', t('Filter.SubmitUser'), 'user', 'in');
const comments = column('comments', t('Filter.comments'), 'text', 'like');
const currency = column('currency', t('Filter.currency'), 'currency', 'in');
const department = column('department_id', 'Department', 'department', 'in');
const city = column('city_id', 'City', 'city', 'equal');
/**
 * Brings its options along: list holds the codes in order, and hash gives the label for each code.
 */
const origin = {
  ...column('source', t('Filter.Type'), 'source', 'equal'),
  list: ['receipt', 'publicOrder'],
  hash: { receipt: t('claim.Receipt'), publicOrder: t('claim.CompanyOrder') },
};

/**
 * Arranged once outside the components, so each array stays the same object. Bar's effect depends
 * on that: an array made anew on each render would start the loading again each time.
 */
const BARS: Record<string, FilterColumn[]> = {
  'Search, chips, advanced panel and sort': generateFilterColums(
    [number, kind, date, user, created, comments, amount],
    true,
  ),
  'Option lists': generateFilterColums([origin, amount, user]),
  'Long lists': generateFilterColums([currency, department, city]),
  'Without chips': generateFilterColums([number, kind, date], true, [], true),
};

/** Under the bar stands what a list screen would send. */
function Bar({ arranged }: { arranged: FilterColumn[] }) {
  // Stays empty until the selections have loaded, so the filter first renders without columns.
  const [columns, setColumns] = useState<FilterColumn[]>([]);
  // Reports are appended to the previous state rather than to a captured array, so two in quick
  // succession both count. The number in the text shows how often the filter has reported.
  const [reports, setReports] = useState<FilterResult[]>([]);
  // The void operator drops the promise, because React would take a returned value for a cleanup
  // function. A failed load goes to _NetworkError_ and leaves the columns as they were.
  useEffect(() => void getSelectionUpdatedColumns(arranged).then(setColumns, _NetworkError_), [arranged]);
  const result = reports.at(-1) ?? {};
  // Before the first report the result is an empty object, so sort is undefined and JSON.stringify
  // leaves it out. Afterwards it is the first selected entry under 'sort', and it replaces a field
  // of that name from the spread.
  const fields = { ...getFilterRequestFields(result, columns), sort: result['sort']?.selected?.[0] };
  return (
    <View style={{ height: 680 }}>
      <SmartFilter
        source="myDocuments"
        columns={columns}
        preferenceSetting={arranged.some(({ search_flag }) => search_flag)}
        onFilter={(report) => setReports((before) => [...before, report])}
      >
        <Text testID="gallery.report" style={{ padding: space.lg }}>
          Report {reports.length}: {JSON.stringify(fields, null, 2)}
        </Text>
      </SmartFilter>
    </View>
  );
}

export default function FiltersPage() {
  return (
    <>
      {Object.entries(BARS).map(([title, arranged]) => (
        <Specimen key={title} title={title}>
          <Bar arranged={arranged} />
        </Specimen>
      ))}
      <Specimen title="Sample bar">
        <SmartFilter previewFlag />
      </Specimen>
      <Specimen title="Sample bar without chips">
        <SmartFilter previewFlag noBaseColumnFlag />
      </Specimen>
    </>
  );
}
