/*
 * Answers questions about one department's budget. Each handler first resolves the department from
 * the body through askedDepartment, which refuses an unknown one, and then reads the figures with
 * budgetOf from the state. They differ in what goes out: one budget with a description, a pair of
 * budgets, or one budget as it comes.
 */
import { departments } from '../company/organisation';
import { budgetOf, poolAbove } from '../documents/budgets';
import type { Call } from '../http/call';
import { PRODUCT, routes } from '../http/call';
import { numberOf } from '../http/input';
import { badRequest } from '../http/refusal';

/** The department is the company's one dimension. */
function askedDepartment({ var: { body, language } }: Call) {
  const department = departments[language].find(({ department_id }) => department_id === numberOf(body['department']));
  if (!department) throw badRequest('No budget has these dimensions.', '没有符合这些维度的预算。');
  return department;
}

function detail(c: Call) {
  const { department_id, department_name } = askedDepartment(c);
  const { budget_breakdown_amount, budget_breakdown_balance, ...figures } = budgetOf(c.var.state, department_id);
  const description = `${c.var.say('Yearly budget', '年度预算')}: ${department_name}`;
  // Spreading false adds nothing, so the balance goes out only when the breakdown amount is not 0.
  // The amount itself is held back either way.
  return c.json({ description, ...figures, ...(budget_breakdown_amount !== 0 && { budget_breakdown_balance }) });
}

function breakdown(c: Call) {
  const { department_id } = askedDepartment(c);
  const source_cid = poolAbove(department_id);
  if (!source_cid) throw badRequest('There is no budget above this one to break down.', '该部门没有可分解的上级预算。');
  // The source pool comes first, then the department, whose source_cid points back at it.
  return c.json([budgetOf(c.var.state, source_cid), { ...budgetOf(c.var.state, department_id), source_cid }]);
}

/** These answer without the usual envelope. */
export const budgetRoutes = routes()
  .post(`${PRODUCT}/glBudgetClaim/detail`, detail)
  .post(`${PRODUCT}/glBudgetClaim/detailBreakdown`, breakdown)
  .post(`${PRODUCT}/glBudgetClaim/currentDetailBreakdown`, (c) =>
    c.json(budgetOf(c.var.state, askedDepartment(c).department_id)),
  );
