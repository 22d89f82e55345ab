import type { Application } from '@contract/api/home';
import { asRecords, isNonEmptyText, isYes } from '@/common/json';
import { t } from '@/i18n';
import { kindOf } from '@/services/applications/keys';

export const GRID_COLUMNS = 4;
const LEAST_ROWS = 2;
const MOST_ROWS = 4;

function isOffered(application: Application): boolean {
  if (!isNonEmptyText(application.key_value)) return false;
  return kindOf(application) !== 'expHeaderType-' || (isYes(application.enabled) && isYes(application.staff_flag));
}

/** The grid's cells, page by page. The last cell leads to all applications. */
export function readGridPages(list: Application[] | undefined, wantedRows: unknown, tint: string): Application[][] {
  const more = { key_value: 'static_more', name: t('Home.AllApplications'), icon: 'index-more', tint_color: tint };
  const cells = [...asRecords(list).filter(isOffered), more];
  const isValid = typeof wantedRows === 'number' && wantedRows >= LEAST_ROWS && wantedRows <= MOST_ROWS;
  const pageSize = GRID_COLUMNS * (isValid ? Math.floor(wantedRows) : MOST_ROWS);
  return Array.from({ length: Math.ceil(cells.length / pageSize) }, (_, page) =>
    cells.slice(page * pageSize, (page + 1) * pageSize),
  );
}
