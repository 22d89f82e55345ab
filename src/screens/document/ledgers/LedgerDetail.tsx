/*
 * Loads one ledger with its configuration and columns and turns it into rows for FieldList.
 * loadEntry gathers everything before anything is drawn, and Sections then builds a header part
 * and a line part, leaving out a part that has no columns. A missing configuration shows the empty
 * view, while a missing ledger still shows the header fields, without values.
 */
import type { LedgerConfig, LedgerLine, LedgerRecord } from '@contract/api/ledgers';
import { isYes } from '@/common/json';
import { startEarly } from '@/common/promises';
import { getLedgerLines, getLedgerLineTitle, getLedgerTitle } from '@/common/ledgers';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { getLedgerByIds } from '@/services/api/ledgers';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenParams, type ScreenProps } from '@/services/navigation';
import { FieldList, fieldRows, type FieldRow } from './FieldList';
import { LedgerLineCard } from './LedgerLineCard';
import { fetchLedgerColumns, loadLedgerConfig, type LedgerColumns } from './setup';

interface Entry {
  config: LedgerConfig;
  columns: LedgerColumns;
  ledger?: LedgerRecord;
}

async function loadEntry({ ledger_config_id, ledger_id, type }: ScreenParams<'LedgerDetail'>): Promise<Entry | null> {
  // The ledger request needs only the ids, so it starts before the configuration is awaited and
  // the two overlap. The columns depend on the configuration and have to wait for it.
  const found = startEarly(getLedgerByIds(type, ledger_config_id, [ledger_id]));
  const config = await loadLedgerConfig(ledger_config_id);
  if (!config) return null;
  const [{ header, line }, [ledger]] = await Promise.all([fetchLedgerColumns(config), found]);
  // Opened as a header, the ledger shows all its header columns. Opened as a line, it keeps those
  // flagged to show on lines.
  const shown = header.filter(({ show_on_line_flag }) => type === 'header' || isYes(show_on_line_flag));
  return { config, ledger, columns: { header: shown, line } };
}

/** A ledger header with its lines, or one line under the header fields that are meant for lines. */
export function LedgerDetail({ params: { ledger_config_id, ledger_id, type } }: ScreenProps<'LedgerDetail'>) {
  const load = useLoad({ query: { ledger_config_id, ledger_id, type }, load: loadEntry });
  return (
    <ScreenFrame>
      <Loaded load={load}>
        {(entry) => (entry ? <Sections {...entry} /> : <NoDataBackgroundView description={t('MSG.NoAvailableData')} />)}
      </Loaded>
    </ScreenFrame>
  );
}

function Sections({ config, columns, ledger }: Entry) {
  const navigator = useNavigator();

  function cardRow(line: LedgerLine, index: number): FieldRow {
    // The opened screen receives just the values of the line columns, not the whole line record.
    const values = columns.line.map(({ application_column_name: name }) => [name, line[name]]);
    const open = () =>
      navigator.push('CustomColumnInfo', { DataSource: Object.fromEntries(values), ColumnArray: columns.line });
    return { kind: 'other', key: `card_${index}`, element: <LedgerLineCard {...{ line, index }} onPress={open} /> };
  }

  const rows: FieldRow[] = [];
  // Title keys and field keys can't clash: the title is "header", while its fields are "header_"
  // followed by the column name.
  if (columns.header.length > 0) {
    rows.push({ kind: 'title', key: 'header', title: getLedgerTitle(config) });
    rows.push(...fieldRows('header', columns.header, ledger));
  }
  if (columns.line.length > 0 && ledger) {
    const lines = getLedgerLines(config, ledger);
    rows.push({ kind: 'title', key: 'line', title: getLedgerLineTitle(config) });
    // A single line is spelled out field by field below the title. With two or more, each becomes
    // a card that opens its fields; with none, the title stands alone.
    rows.push(...(lines.length === 1 ? fieldRows('line', columns.line, lines[0]) : lines.map(cardRow)));
  }
  return <FieldList rows={rows} />;
}
