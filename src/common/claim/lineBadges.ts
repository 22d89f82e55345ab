/** The small counters on a line's card. */
import type { Maybe } from '@contract/base';
import type { Attachment, DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { DocumentConfig } from '@contract/engine';
import type { RuleResult } from '@contract/rules';
import { isImageAttachment } from '../attachments';
import { isColumnShown, listColumns } from '../columns/definition';
import type { IconName } from '../icons';
import { asRecords } from '../json';
import { getFormattedAIRuleResults, isRuleException } from '../rules/levels';
import { filterLineRuleResult } from '../rules/sources';

export interface LineBadge {
  type: 'EXPL_exception' | 'EXPL_warning' | 'RuleReusltDescription' | 'attachments_image' | 'attachments_file';
  typeUrl: IconName;
  count: number;
}

/**
 * A path outside this list gets an empty column list from getAttachmentColumns, whatever its
 * configuration holds.
 */
const PATHS_WITH_ATTACHMENTS: readonly LinePath[] = ['claim_line', 'time_line', 'custom_line'];

/**
 * `index` picks one column set from those configured for the path. Hidden or disabled attachment
 * columns are still returned here; getLineCountInfo leaves them out when it counts.
 */
export function getAttachmentColumns(
  config: Maybe<DocumentConfig>,
  path: LinePath = 'claim_line',
  index = 0,
): ColumnDefinition[] {
  if (!PATHS_WITH_ATTACHMENTS.includes(path)) return [];
  return listColumns(config?.[path]?.[index]?.columns).filter((column) => column.column_type === 'attachments');
}

/** The server's id of a line, which it has once it has been saved. */
export function getLineId(line: DocumentLine, path: LinePath): number | undefined {
  // Claim and time lines carry their id in `line_id`, lines on the other paths in `id`.
  const id = path === 'claim_line' || path === 'time_line' ? line.line_id : line.id;
  // An id held as text also counts as no id, because only a number passes.
  return typeof id === 'number' ? id : undefined;
}

/** `engineCount` is the number of the document engine's own results for the line. */
export function getLineCountInfo(
  results: Maybe<readonly RuleResult[]>,
  line: DocumentLine,
  attachmentColumns: Maybe<readonly ColumnDefinition[]>,
  engineCount = 0,
  path: LinePath = 'claim_line',
  approve = false,
  approveHistory = false,
): LineBadge[] {
  const lineId = getLineId(line, path);
  // An unsaved line passes an undefined id here, so the filter has to cope with a line that has
  // none.
  const ofLine = results?.filter((result) => filterLineRuleResult(lineId, path, result));
  const visible = getFormattedAIRuleResults(ofLine, approve, approveHistory);
  // Whatever is visible and no exception counts as a warning, so the first two badges add up to
  // `visible`: 5 results with 2 exceptions give 2 and 3.
  const exceptions = visible.filter(isRuleException).length;

  const attachments = (attachmentColumns ?? [])
    .filter(isColumnShown)
    .flatMap((column) => asRecords<Attachment>(line[column.application_column_name]));
  // Images are counted among the attachments of the shown columns, and the file badge takes the
  // remainder, so no attachment is counted twice.
  const images = attachments.filter((attachment) => isImageAttachment(attachment.attachment_url)).length;

  const badges: LineBadge[] = [
    { type: 'EXPL_exception', typeUrl: 'RuleResultExpIcon', count: exceptions },
    { type: 'EXPL_warning', typeUrl: 'RuleResultWarnIcon', count: visible.length - exceptions },
    { type: 'RuleReusltDescription', typeUrl: 'RuleReusltDescription', count: engineCount },
    { type: 'attachments_image', typeUrl: 'ImageCount', count: images },
    { type: 'attachments_file', typeUrl: 'FileCount', count: attachments.length - images },
  ];
  // The order of the array above is kept, and a line with nothing to report gets an empty list.
  return badges.filter((badge) => badge.count > 0);
}
