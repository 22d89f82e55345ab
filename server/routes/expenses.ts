/*
 * Serves the pool of expenses: listing it, handing expenses to others and back, merging, saving
 * receipts, tagging, and the settings for capture. Handlers that merely act on the body are built
 * with action, which answers without data, while expenses pass through presentExpense before they
 * go out. Listing is not free of side effects, since a look at the first page moves recognition
 * on.
 */
import { captureEntrances, columnsByScene, invoiceTypeSettings, RECEIPT, receiptTypes } from '../company/receiptTypes';
import { deleteExpenses, forward, giveBack, merge, takeBack } from '../expenses/actions';
import { moveRecognitionOn } from '../expenses/capture';
import { listExpenses } from '../expenses/pool';
import { presentExpense } from '../expenses/present';
import { saveReceipt, saveVatInvoice } from '../expenses/receipts';
import { addTag, changeTag, tagExpenses, tagsOf } from '../expenses/tags';
import type { Call, Caller } from '../http/call';
import { DESK, done, MINI, paged, PRODUCT, routes } from '../http/call';
import type { Fields } from '../http/input';
import { fieldsOf, idsOf, numberOf, parsed, recordsOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { distinct } from '../lists';

/** The counters ask for pages of one; only a first page of the list itself is a look at the pool. */
const isLookAtPool = ({ page_num, page_size }: Fields) => (numberOf(page_num) ?? 1) === 1 && numberOf(page_size) !== 1;

function listPage(c: Call) {
  const { body } = c.var;
  // Has to run before the list is read, so that the page already shows whatever moved. A body
  // without a page number counts as page 1, but with page_size 1 nothing moves.
  if (isLookAtPool(body)) moveRecognitionOn(c.var);
  const page = paged(listExpenses(c.var, body), body, (expense) => presentExpense(c.var, expense));
  // The date range goes back beside the page as it was received, and is undefined where the body
  // gave none.
  const { creation_date_from, creation_date_to } = body;
  return done(c, page, { user_expense_query_condition: { creation_date_from, creation_date_to } });
}

/** What is gone, or belongs to others, is left out. */
function expensesById(c: Call) {
  const { state, userId, body } = c.var;
  // An id given twice is looked up once, and an unknown id turns into an empty list that flatMap
  // swallows. Ids 4, 4 and 9, with 9 unknown, give one expense.
  const expenses = distinct(idsOf(body['expense_id'])).flatMap((id) => state.expenses.get(id) ?? []);
  // Holder and submitter can be different people, and being either one is enough.
  const own = expenses.filter(({ holder, submit_user }) => holder === userId || submit_user === userId);
  return own.map((expense) => presentExpense(c.var, expense));
}

/**
 * Turns a function of caller and body into a handler with an empty success answer. The function
 * has to finish synchronously, since its result is neither awaited nor sent; if it throws, the
 * success answer is not reached.
 */
const action = (act: (caller: Caller, body: Fields) => void) => (c: Call) => {
  act(c.var, c.var.body);
  return done(c);
};

/**
 * Shared by both merge routes. The client gets just the id of the expense that merge returns, not
 * the expense itself.
 */
const mergeRecords = (c: Call) =>
  done(c, { expense_id: merge(c.var, c.var.body['expense_id'], c.var.body['header_id']).expense_id });

export const expenseRoutes = routes()
  .post(`${PRODUCT}/expExpense/find/user`, listPage)
  .post(`${PRODUCT}/expExpense/find/claim/v2`, listPage)
  .post(`${PRODUCT}/expExpense/find/error/v2`, listPage)
  .post(`${MINI}/invoice/v2/list`, (c) => done(c, expensesById(c)))
  .post(`${DESK}/expense`, (c) => {
    // One route answers two questions: with an expense_id it gives those expenses, otherwise the
    // list that the body describes. Neither answer is paged or put in the envelope.
    if (c.var.body['expense_id']) return c.json(expensesById(c));
    return c.json(listExpenses(c.var, c.var.body).map((expense) => presentExpense(c.var, expense)));
  })
  .post(
    `${DESK}/expense/delete`,
    action((caller, { input }) => deleteExpenses(caller, fieldsOf(parsed(input))['expense_id'])),
  )
  .post(
    `${DESK}/update/receiptgiving`,
    action((caller, body) => forward(caller, body['expense_id'], body['goal_created_by'])),
  )
  .post(
    `${DESK}/update/receiptreturn`,
    action((caller, body) => giveBack(caller, body['expense_id'])),
  )
  .post(
    `${DESK}/update/receiptgivingcancel`,
    action((caller, body) => takeBack(caller, body['expense_id'])),
  )
  .post(`${PRODUCT}/receiptCombination/receiptMerge`, mergeRecords)
  .post(`${PRODUCT}/receiptCombination/purchaseInvoiceMerge`, mergeRecords)
  .post(`${DESK}/fapiao/add/receipt`, action(saveVatInvoice))
  .post(`${DESK}/fapiao/update/receipt`, action(saveVatInvoice))
  .post(
    `${DESK}/expense/receipt/update`,
    action((caller, { input }) => saveReceipt(caller, fieldsOf(parsed(input)))),
  )
  .get(`${PRODUCT}/receipt/config/judgmentSupportCheck`, (c) => {
    // The English list serves callers of either language, because only codes and the flag are read
    // from it.
    const type = receiptTypes.en.find(({ invoice_type }) => invoice_type === c.req.query('invoiceType'));
    // An unknown type is undefined, fails both tests and is refused. The blockchain type passes
    // even without the VAT flag.
    const isVerified = type?.vat_flag === 'Y' || type?.invoice_type === RECEIPT.blockchain;
    if (!isVerified) throw badRequest('This kind of receipt is not verified.', '该票据类型不支持查验。');
    return done(c);
  })
  .get(`${PRODUCT}/invoiceTypeConfig/findAllByCompanyId`, (c) => c.json(invoiceTypeSettings[c.var.language]))
  .get(`${PRODUCT}/receiptColumn/findColumnsGroupByConsumeScene`, (c) => done(c, columnsByScene))
  .get(`${PRODUCT}/invoice/entrance/get`, (c) => done(c, captureEntrances))
  .get(`${PRODUCT}/expenseGroup/findAll`, (c) => done(c, tagsOf(c.var)))
  .post(`${PRODUCT}/expenseGroup/addGroup`, (c) => done(c, addTag(c.var, c.var.body['group_name'])))
  .post(`${PRODUCT}/expenseGroup/updateGroup`, (c) => done(c, changeTag(c.var, c.var.body)))
  .post(`${PRODUCT}/expenseGroup/updateExpenseByGroup`, (c) => done(c, tagExpenses(c.var, recordsOf(c.var.json))));
