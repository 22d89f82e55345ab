import type { DocumentConfig } from '@contract/engine';
import type { RelatedLine } from '@/common/claim/allocation';
import { listColumns } from '@/common/columns/definition';
import { getLineDisplayInfo } from '@/common/columns/display';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';

/** Asks for the names behind the lines' coded values, as far as the store lacks them. */
export function fetchLineTexts(lines: readonly RelatedLine[], config: DocumentConfig | undefined): void {
  const values = lines.flatMap(({ line, index }) => {
    const columns = listColumns(config?.claim_line?.[index]?.columns);
    return columns.length > 0 ? getLineDisplayInfo(line, columns) : [];
  });
  showFailureOf(fetchDisplayTexts(values.map(({ column_type, value }) => ({ column: { column_type }, value }))));
}
