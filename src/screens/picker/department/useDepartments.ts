/*
 * Loads the departments for the picker and chooses which list it shows. The full list is always
 * kept as a tree, and a second list holds the matches while the text isn't blank. Both mark each
 * department with `inScope`, which the picker needs to disable rows.
 */
import { useMemo } from 'react';
import type { DepartmentRecord } from '@contract/api/lookups';
import type { Maybe, UnknownRecord } from '@contract/base';
import { getWebConfig, searchWebConfig } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { usePagedList } from '@/services/lists/usePagedList';
import { useNavigator, type ScreenParams } from '@/services/navigation';
import { readTree } from './tree';

/** One outside the opener's scope can't be picked, but still leads to its children. */
export type Department = DepartmentRecord & { inScope: boolean };

const ENABLED = { enabled_flag: 'Y' };
const SEARCH_SIZE = 100;

const idOf = ({ department_id }: DepartmentRecord) => department_id;

/**
 * The tree needs all enabled departments, because a pickable one may sit under a parent outside
 * the scope. Both requests run together, and if either fails the whole load fails.
 */
async function loadDepartments(scope: Maybe<UnknownRecord>): Promise<Department[]> {
  const [all, pickable] = await Promise.all([
    getWebConfig<DepartmentRecord>('department', ENABLED),
    getWebConfig<DepartmentRecord>('department', scope ?? ENABLED),
  ]);
  const pickableIds = new Set(pickable.map(idOf));
  return all.map((department) => ({ ...department, inScope: pickableIds.has(department.department_id) }));
}

async function searchDepartments(text: string, scope: Maybe<UnknownRecord>): Promise<Department[]> {
  const found = await searchWebConfig<DepartmentRecord>('department', text, SEARCH_SIZE, 1, scope ?? {});
  // The scope was part of the search, so each match counts as pickable.
  return found.map((department) => ({ ...department, inScope: true }));
}

/** The whole tree, and while there is a text, what matches it. */
export function useDepartments({ scope, ModalFlag }: ScreenParams<'DepartmentPicker'>, text: string) {
  const navigator = useNavigator();
  const all = usePagedList<unknown, Department>({
    query: scope,
    idOf,
    busyFor: ['reload'],
    fetchPage: async () => ({ rows: await loadDepartments(scope) }),
    onFailure: (failure) => !ModalFlag && _NetworkError_(failure, navigator.goBack),
  });
  // A text of blanks only is no search and leaves the tree on show.
  const searching = text.trim() !== '';
  const found = usePagedList<string, Department>({
    query: text,
    enabled: searching,
    idOf,
    fetchPage: async (query) => ({ rows: await searchDepartments(query, scope) }),
    onFailure: () => {},
  });
  // Typing renders again without new rows, so the tree is rebuilt only when the rows change.
  const tree = useMemo(() => readTree(all.rows), [all.rows]);
  return { tree, searching, list: searching ? found : all };
}
