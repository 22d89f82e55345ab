import type { Room, Section } from '../../screen/types';
import { ModuleLineCell } from './ModuleLineCell';
import { readModuleRows, type ModulePath } from './readRows';
import { readButtons, readExtraActions, readHeading } from './readSection';

/** Each is the name of a line array, of its kind of section and of its kind of row. */
const PATHS: ModulePath[] = [
  'time_line',
  'custom_line',
  'budget_line',
  'budget_adjustment_line',
  'budget_breakdown_line',
  'budget_transfer_line',
];

function sectionOf(path: ModulePath): Section {
  return {
    heading: (screen, entry) => readHeading(screen, path, entry),
    actions: (screen, entry) => readButtons(screen, path, entry),
    extraActions: (screen, entry) => readExtraActions(screen, path, entry),
    rows: (screen, entry) => readModuleRows(screen, path, entry),
  };
}

/** Time, budget and custom lines. */
export const moduleLinesRoom: Room = {
  sections: Object.fromEntries(PATHS.map((path) => [path, sectionOf(path)])),
  cells: Object.fromEntries(PATHS.map((path) => [path, ModuleLineCell])),
};
