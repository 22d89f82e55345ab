import type { DepartmentRecord } from '@contract/api/lookups';
import type { Id } from '@contract/base';
import { asText, sameId } from '@/common/json';
import { groupBy } from '@/common/lists';

/** The level of the departments without a parent. Any other level is named by its parent's id. */
export const TOP_LEVEL = 0;

const levelOf = (department: DepartmentRecord | undefined) => Number(department?.supervisor_id) || TOP_LEVEL;

export function departmentText({ department_name, department_code }: DepartmentRecord): string {
  const code = asText(department_code);
  return `${department_name ?? ''}${code && ` (${code})`}`;
}

export function readTree<Department extends DepartmentRecord>(departments: readonly Department[]) {
  const byLevel = groupBy(departments, levelOf);
  const byId = new Map(departments.map((department) => [Number(department.department_id), department]));
  const find = (id: Id | undefined) => byId.get(Number(id));

  /** The level that lists a department. One under an unknown parent would have no trail to leave it by. */
  const levelAround = (department: DepartmentRecord | undefined) =>
    find(levelOf(department))?.department_id ?? TOP_LEVEL;

  return {
    find,
    levelAround,
    childrenOf: (level: number): readonly Department[] => byLevel.get(Number(level)) ?? [],

    /** A single held department is shown among its siblings. */
    firstLevel: (held: readonly Id[]) => (held.length === 1 ? levelAround(find(held[0])) : TOP_LEVEL),

    /** From the topmost ancestor down to the department whose children the level lists. Parents may form a cycle. */
    trailTo(level: number): Department[] {
      const trail: Department[] = [];
      const isOnTrail = (id: number) => trail.some(({ department_id }) => sameId(department_id, id));
      for (let step = find(level); step && !isOnTrail(step.department_id); step = find(levelOf(step)))
        trail.unshift(step);
      return trail;
    },
  };
}
