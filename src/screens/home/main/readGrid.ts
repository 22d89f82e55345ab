/*
 * Turns the server's application list into the pages of the home grid. Entries that may not be
 * offered are dropped, one closing cell is appended, and the result is cut by a page size that
 * follows from the stored row count.
 */
import type { Application } from '@contract/api/home';
import type { HostPictureName } from '@contract/host';
import { asRecords, isNonEmptyText, isYes } from '@/common/json';
import { t } from '@/i18n';
import { kindOf } from '@/services/applications/keys';

export const GRID_COLUMNS = 4;
const MORE_PICTURE: HostPictureName = 'index-more';
const MOST_ROWS = 4;
export const ROW_CHOICES = [2, 3, MOST_ROWS];

/**
 * Strict equality decides, so a stored text '3' falls back to 4 rows just as undefined does.
 */
export const rowsPerPage = (stored: unknown) => ROW_CHOICES.find((rows) => rows === stored) ?? MOST_ROWS;

export function isOffered(application: Application): boolean {
  if (!isNonEmptyText(application.key_value)) return false;
  return kindOf(application) !== 'expHeaderType-' || (isYes(application.enabled) && isYes(application.staff_flag));
}

/** The grid's cells, page by page. The last cell leads to all applications. */
export function readGridPages(list: Application[] | undefined, wantedRows: unknown, tint: string): Application[][] {
  const more = { key_value: 'static_more', name: t('Home.AllApplications'), icon: MORE_PICTURE, tint_color: tint };
  const cells = [...asRecords(list).filter(isOffered), more];
  const pageSize = GRID_COLUMNS * rowsPerPage(wantedRows);
  // With 3 rows a page holds 12 cells: 12 offered applications plus the closing cell make 13,
  // hence two pages.
  return Array.from({ length: Math.ceil(cells.length / pageSize) }, (_, page) =>
    cells.slice(page * pageSize, (page + 1) * pageSize),
  );
}
