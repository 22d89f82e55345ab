/** What the card of a time line or custom line shows. */
import type { EpochMs, Maybe } from '@contract/base';
import type { LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { RuleResult } from '@contract/rules';
import { getLineCountInfo, type LineBadge } from '@/common/claim/lineBadges';
import { isColumnEnabled, isColumnShown, listColumns } from '@/common/columns/definition';
import { isAvailableColumnType } from '@/common/columns/types';
import type { ValueOf } from '@/common/enums';
import { asNumber, asRecord, asText, isNonEmptyText } from '@/common/json';
import { t } from '@/i18n';
import {
  displayTextOf,
  getLineModuleInfoLayout,
  isCommentColumn,
  requiredFirst,
  TEXTLESS_TYPES,
  type DisplayedLine,
  type InfoLayout,
} from './infoLayout';

/**
 * The module type selects the builder in `MODULES` as well as icon and colors. The template below
 * selects the form of the header; the two differ, as a default module can end up with a calendar
 * header.
 */
export const ModuleLineTypeEnum = { calendar: 'calendar_duration', leave: 'time_leave', default: 'default' } as const;
export type ModuleLineTypeEnum = ValueOf<typeof ModuleLineTypeEnum>;

export const ModuleLineTemplateEnum = {
  calendar: 'calendar_duration',
  datetime: 'date_datetime',
  default: 'default',
} as const;
export type ModuleLineTemplateEnum = ValueOf<typeof ModuleLineTemplateEnum>;

/** The module types that a custom line block may choose by its `mobile_module_type`. */
export const CustomModuleWhiteList: readonly ModuleLineTypeEnum[] = [ModuleLineTypeEnum.calendar];

/**
 * Stands in for a header value that is missing or empty.
 */
export const NO_VALUE = '---';

export interface ModuleTheme {
  primary: string;
  tint: string;
  background: string;
}

/**
 * Normally one of `calendar`, `datetime` and `default` is filled, matching `templateType`. The
 * header copes with a missing one by showing a placeholder.
 */
export interface ModuleLineProps {
  moduleType: string;
  templateType: ModuleLineTemplateEnum;
  validFlag?: boolean;
  countInfo?: LineBadge[];
  colorTheme?: ModuleTheme;
  calendar?: {
    columnType: 'date' | 'datetime';
    durationType?: 'date' | 'time';
    startDatetime?: Maybe<EpochMs>;
    endDatetime?: Maybe<EpochMs>;
  };
  /**
   * The type is kept as a plain string; "datetime" adds a clock to the header and other types show
   * the date alone.
   */
  datetime?: { columnType: string; datetimeValue?: EpochMs };
  default?: { displayValue: string };
  headerTitle?: string;
  infoLayout?: InfoLayout;
  onPressDelete?: () => void;
}

export interface ModuleLineSource extends DisplayedLine {
  path: LinePath;
  moduleType: string;
  validFlag: boolean;
  /** The line's block of the document configuration, with its `theme` and `info_layout`. */
  block?: Maybe<Record<string, unknown>>;
  /** The server's results for the whole document. */
  ruleResults?: Maybe<readonly RuleResult[]>;
  /** The number of the document engine's own results for this line. */
  engineResultCount?: number;
  approveFlag?: boolean;
  approveHistoryFlag?: boolean;
}

type ModuleFields = Partial<ModuleLineProps>;

/**
 * These columns are kept out of the automatic info layout by the calendar and default modules,
 * even where just one of them is in the header.
 */
const DATE_COLUMNS = ['start_datetime', 'end_datetime'];
/**
 * Ordered from large to small, because the title uses the first unit with a value.
 */
const DURATION_UNITS = ['day', 'hour', 'minute'] as const;
const DURATION_COLUMNS = DURATION_UNITS.map((unit) => `duration_${unit}`);
const NUMBER_TYPES = ['advance_amount', 'amount', 'decimal', 'exchange_rate', 'integer', 'total_amount'];
/**
 * Column types passed over at first when the default module looks for a header; they can still get
 * there when nothing else is available.
 */
const NO_HEADER_TYPES = [...TEXTLESS_TYPES, ...NUMBER_TYPES, 'external_uri'];

function timesOf({ line }: DisplayedLine) {
  return { startDatetime: line.start_datetime, endDatetime: line.end_datetime };
}

/**
 * The column type is fixed to "datetime", so the header has a clock at both ends. `durationType`
 * decides which of date and clock is the larger.
 */
function calendarModule(source: ModuleLineSource): ModuleFields {
  // A unit without an enabled column is ignored, even if the line holds a value for it.
  const units = DURATION_UNITS.filter((unit) => isColumnEnabled(source.columns?.hash[`duration_${unit}`]));
  // Skips units that are 0 or missing. With 1 day and 4 hours the title names the day alone; with
  // 0 days and 3 hours it names the hours.
  const unit = units.find((each) => source.line[`duration_${each}`]);
  // "time" needs at least one enabled unit and no day among them. Without any enabled unit it
  // stays "date".
  const durationType = units.length > 0 && !units.includes('day') ? 'time' : 'date';
  return {
    templateType: ModuleLineTemplateEnum.calendar,
    calendar: { columnType: 'datetime', durationType, ...timesOf(source) },
    headerTitle: unit ? `${asText(source.line[`duration_${unit}`])} ${t(`claim.TimeLine.${unit}`)}` : '',
    infoLayout: getLineModuleInfoLayout(source, [...DATE_COLUMNS, ...DURATION_COLUMNS], source.block?.['info_layout']),
  };
}

function leaveModule(source: ModuleLineSource): ModuleFields {
  // An empty day leaves `default` out, and the card then shows the placeholder. The template stays
  // the default one, as this builder doesn't set it.
  const day = source.line['line_date'];
  return {
    ...(isNonEmptyText(day) && { default: { displayValue: day } }),
    infoLayout: getLineModuleInfoLayout(source, ['line_date']),
  };
}

/**
 * With two date columns both times are read from the line's fixed fields, so the order of the
 * columns doesn't matter. With one, the value comes from that column itself, which may be the end
 * date, and its name becomes the title.
 */
function datesHeader(source: DisplayedLine, first: ColumnDefinition, second?: ColumnDefinition): ModuleFields {
  if (second) {
    // One column with a clock is enough to show a clock at both ends.
    const hasTime = first.column_type === 'datetime' || second.column_type === 'datetime';
    return {
      templateType: ModuleLineTemplateEnum.calendar,
      calendar: { columnType: hasTime ? 'datetime' : 'date', ...timesOf(source) },
    };
  }
  return {
    templateType: ModuleLineTemplateEnum.datetime,
    headerTitle: first.end_user_column_name,
    datetime: { columnType: first.column_type, datetimeValue: asNumber(source.line[first.application_column_name]) },
  };
}

function isAvailable(column: ColumnDefinition): boolean {
  const { id, application_column_name: name, column_type: type } = column;
  return Boolean(id && name && type) && isAvailableColumnType(type) && isColumnShown(column);
}

function suitsHeader(column: ColumnDefinition): boolean {
  return !isCommentColumn(column) && !NO_HEADER_TYPES.includes(column.column_type);
}

function defaultModule(source: ModuleLineSource): ModuleFields {
  // Reads the configured layout each time; the names passed in matter only when there is none.
  const layoutWithout = (...names: string[]) =>
    getLineModuleInfoLayout(source, [...DATE_COLUMNS, ...names], source.block?.['info_layout']);
  const available = listColumns(source.columns).filter(isAvailable);

  // Hidden date columns are already gone here, so a hidden start leaves the end as the single
  // date.
  const [firstDate, secondDate] = available.filter((column) => DATE_COLUMNS.includes(column.application_column_name));
  if (firstDate) return { ...datesHeader(source, firstDate, secondDate), infoLayout: layoutWithout() };

  // Prefers a required column that suits a header, then an optional one. If none suits, the first
  // available column is used, so a line with just an amount still shows it.
  const header = requiredFirst(available).find(suitsHeader) ?? available[0];
  // Without any available column there is no title, and the header falls back to the placeholder.
  if (!header) return { infoLayout: layoutWithout() };
  return {
    headerTitle: header.end_user_column_name,
    default: { displayValue: displayTextOf(source, header) || NO_VALUE },
    infoLayout: layoutWithout(header.application_column_name),
  };
}

/**
 * A map accepts any string as module type; one without an entry gives undefined, and the card
 * keeps its bare defaults.
 */
const MODULES = new Map<string, (source: ModuleLineSource) => ModuleFields>([
  [ModuleLineTypeEnum.calendar, calendarModule],
  [ModuleLineTypeEnum.leave, leaveModule],
  [ModuleLineTypeEnum.default, defaultModule],
]);

/**
 * The theme is taken whole or not at all, so configured colors aren't mixed with those of a
 * default theme. Empty strings pass this check; CustomLineContent rejects them later.
 */
function blockTheme(block: ModuleLineSource['block']): ModuleFields {
  const { primary, tint, background } = asRecord(block?.['theme']);
  const isComplete = typeof primary === 'string' && typeof tint === 'string' && typeof background === 'string';
  return isComplete ? { colorTheme: { primary, tint, background } } : {};
}

export function getModuleLineProps(source: ModuleLineSource): ModuleLineProps {
  const { line, path, moduleType, validFlag, ruleResults, engineResultCount, approveFlag, approveHistoryFlag } = source;
  // The attachment columns go to the count badges, as their values have no text for the info
  // layout.
  const files = listColumns(source.columns).filter((column) => column.column_type === 'attachments');
  // The order of the spreads matters: the module's fields come last so that its `templateType`
  // replaces the default set above them.
  return {
    moduleType,
    validFlag,
    countInfo: getLineCountInfo(ruleResults, line, files, engineResultCount, path, approveFlag, approveHistoryFlag),
    templateType: ModuleLineTemplateEnum.default,
    ...blockTheme(source.block),
    ...MODULES.get(moduleType)?.(source),
  };
}
