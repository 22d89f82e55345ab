/*
 * Shows a history record in one of two modes. In ledger mode it fetches the ledger's columns and
 * puts a summary of the change above the recorded values. In line mode the lines and their columns
 * arrive in the params, and each line gets a titled block. Either way the type names are loaded
 * first, because fieldRows reads them from the store when the rows are built.
 */
import type { ColumnDefinition } from '@contract/columns';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { getLedgerHeaderColumns, getLedgerLineColumns } from '@/services/api/ledgers';
import { useLoad } from '@/services/loading/useLoad';
import type { ScreenParams, ScreenProps } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector } from '@/store';
import { FieldList, fieldRows, type FieldRow } from '../FieldList';
import { readLineColumns, readShownColumns, readSummary } from './readHistory';

type Params = ScreenParams<'LedgerUpdateHistoryDetail'>;

async function loadLedgerColumns({ mode, ledger_config, ledger_config_id, type }: Params) {
  const fetchColumns = type === 'line' ? getLedgerLineColumns : getLedgerHeaderColumns;
  // Line mode, or a missing configuration, yields no columns but still waits for the types.
  const [columns] = await Promise.all([
    mode !== 'line' && ledger_config && ledger_config_id ? fetchColumns(ledger_config, ledger_config_id) : [],
    loadMissing(commonNeeds('global_line_types', 'global_header_types')),
  ]);
  return readShownColumns(columns);
}

/** Every field of the ledger as one change left it, or the lines of the document that made the change. */
export function LedgerUpdateHistoryDetail({ params }: ScreenProps<'LedgerUpdateHistoryDetail'>) {
  const load = useLoad({ load: () => loadLedgerColumns(params) });
  return (
    <ScreenFrame title={params.mode === 'line' ? t('Ledger.UpdateHistory.relatedLineDetail') : undefined}>
      <Loaded load={load}>{(columns) => <Fields {...{ params, columns }} />}</Loaded>
    </ScreenFrame>
  );
}

function Fields({ params, columns }: { params: Params; columns: readonly ColumnDefinition[] }) {
  const { mode, record, line_data = [], line_column_configs = [] } = params;
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);

  // These columns are made up for display. Their text is already set, even when blank, so
  // FieldList neither looks up codes nor formats a value for them.
  const summary = readSummary(record, users).map(({ name, label, text }): FieldRow => {
    const column = { application_column_name: name, end_user_column_name: label, column_type: 'text' };
    return { kind: 'field', key: name, column, text };
  });
  // Lines and column sets are matched by index. A line left without visible fields loses its title
  // too, but the numbering keeps its gaps: if the second of three is dropped, the titles end in 1
  // and 3. A single line has no number.
  const lines = line_data.flatMap((line, index): FieldRow[] => {
    const fields = fieldRows(`line${index}`, readLineColumns(line_column_configs[index]), line);
    const title = `${t('Ledger.UpdateHistory.relatedLineDetail')}${line_data.length > 1 ? index + 1 : ''}`;
    return fields.length > 0 ? [{ kind: 'title', key: `line${index}`, title }, ...fields] : [];
  });
  // The values come from the snapshot in the record, not from the ledger as it is now.
  const body = mode === 'line' ? lines : fieldRows('ledger', columns, record.history_data);
  // Takes the place of the body when it has no rows. In ledger mode the summary still stands above
  // it.
  const nothing: FieldRow = {
    kind: 'other',
    key: 'nothing',
    element: <NoDataBackgroundView description={t('MSG.NoAvailableData')} />,
  };
  return <FieldList rows={[...(mode === 'line' ? [] : summary), ...(body.length > 0 ? body : [nothing])]} />;
}
