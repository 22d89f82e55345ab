/** How to reach each screen. A new screen gets a stop here; the tour fails while it has none. */
import { HANDOVER_BLOCK } from '../../server/company/assets';
import { TYPE } from '../../server/company/documentTypes';
import { LEDGER } from '../../server/company/ledgers';
import { LINE } from '../../server/company/lineTypes';
import { openChat, readyChat, tell } from '../support/assistant';
import { agree, back, button, first, option, see, text, tick, type Step, type Walk } from './steps';

/**
 * This and the next four are test ids on the home screen. As a plain string in a walk, each is a
 * press, so the home screen must be in front when its turn comes. `approved` and `reminder` use
 * this one by itself, because they choose a segment of the list before they open a document.
 */
const DOCUMENTS = 'HOME_static_document';
/**
 * The `inbox` walk uses this alone, since it stops at the list and approves from there with
 * `0_approve`. The walks about one document in the inbox go through `waiting` instead.
 */
const INBOX = 'HOME_static_approve';
/**
 * Unlike `openPool`, this press starts nothing afresh: the walk's own `situation` must supply the
 * receipts, as `filters` does with `receipts`. In `cards` it comes after a `back`, which must have
 * returned to the home screen first.
 */
const POOL = 'HOME_static_expense';
/**
 * Leads to the full list of applications, which `deliveries` only passes through to reach
 * `HOME_queryDelivery`. In `home`, the `back` from the invoice details returns to this list and
 * not to the home screen, so the edit button can be pressed right after it.
 */
const ALL = 'HOME_static_more';
/**
 * The way in for `me`, `profile` and `delegations`. The id is written with a dot where the four
 * above have underscores, and it must match the client's id to the letter.
 */
const ME = 'HOME.AboutMe';

/**
 * Opens the first of the user's own documents; the walk's `situation` decides which one that is.
 * It is spread at the head of a walk, so in `submission` the steps become the list, its row 0,
 * `CLAIM_submit` and the alert. The walk named `draft` spells out the same two presses, because it
 * makes a stop at the list between them.
 */
const draft = [DOCUMENTS, 'MyDocument_0'];
/**
 * Opens the first document that waits for the user's approval. No wait is needed between the two
 * presses: the tour lets the app come to idle before any step that doesn't follow a stop, so the
 * list has its rows before row 0 is pressed. Steps spread after this one start on the document
 * itself.
 */
const waiting = [INBOX, 'Approval_0'];
/**
 * Starts a new document of the given type from the home screen. The number becomes part of a test
 * id, so the type must be among those that the picker offers in that situation, or the press finds
 * nothing and the test fails. `pickers` writes both steps out, as it stops at the type picker in
 * between.
 */
const start = (type: number): Step[] => ['HOME.New', `HEADER_TYPE_${type}`];

/**
 * Presses a day in an open calendar. The text must match as a whole, so 13 finds "13" but neither
 * "130" nor "2013". The first match on the page wins: a number that also stands alone above the
 * calendar, or in an earlier month, would be pressed instead. `leave` presses 13 and then 14, for
 * the start and the end of one pair of dates.
 */
const day = (ofMonth: number): Step => text(String(ofMonth));

/**
 * A step that does more than one press is a function, which the tour calls with the app. This one
 * doesn't open the chat, so `openChat` has to come before it in the walk. It leaves a dialog over
 * the home screen, which is why the stop after it has a `showing`: the tour then looks the screen
 * up by its bare test id, even though a sheet hides it.
 */
const askForPage: Step = async (app) => {
  // `readyChat` only hands over the frame of a chat that is already open, once its navigation has
  // a button. The sentence goes out in English on every phone, as it isn't looked up in the
  // tables. Without an expected answer, `tell` returns as soon as Enter is pressed, so the result
  // has to be awaited separately.
  await tell(await readyChat(app), 'Book a hotel');
  // Waits for what the sentence brings up. The home screen counts as visible all along, so without
  // this the next stop could inspect the chat before the new page is there. The search covers the
  // app's own page and doesn't look into frames, so a heading inside the chat doesn't end the
  // wait. Exactly one heading may match: a second one in an open dialog would make the wait fail.
  await app.page.getByRole('dialog').getByRole('heading').waitFor();
};

// prettier-ignore
export const walks: Record<string, Walk> = {
  home: { situation: 'bulletins', steps: [
    see('HomeMain'), text(/^\(1\/2\)/), see('CompanyBulletin'), back, 'HOME_smartbi-spending', see('WebView'), back,
    ALL, see('MoreApplication'), 'HOME_invoiceInfo', see('InvoiceInfo'), back,
    button('Edit'), see('MoreApplication', 'editing'),
  ] },
  notice: { situation: 'notice', steps: [see('HomeMain', 'notice')] },
  consent: { situation: 'firstStart', steps: [see('PrivacyPolicy')] },
  deliveries: { situation: 'paperDeliveries', user: 'carol', steps: [
    ALL, 'HOME_queryDelivery', (app) => app.emit('ValueChange', { value: { finance_delivery_scan: '["D1001"]' } }),
    see('FinanceDelivery'),
  ] },
  me: { steps: [
    ME, see('AboutMe'), 'feedback', see('Feedback'), back, 'me_third', see('MeWechat'), back,
    'me_point', see('MePoint'), button('Point Rules'), see('MePointRule'), back, back,
    'me_credit', see('MeCredit'), button('Credit Rules'), see('MeCreditRule'), back, back,
    'me_account', see('MeAccount'), 'key_password', see('MePassword'),
  ] },
  profile: { steps: [
    ME, 'Alice Chen', see('MeInfo'), 'Phone_select_nation', see('BasicItemPicker'), back,
    'Certificate', see('MeCertificate'), 'Certificate_add', see('MeCertificateEdit'), back, back,
    'BankAccount', see('MeBankAccount'), 'BankAccount_add', see('BankAccountDetail'),
    'COLUMN_bank_name_bank_name', see('BankPicker'), 'cell_bank_picker_81',
    'COLUMN_bank_branch_bank_branch', see('SubBranchPicker'),
  ] },
  delegations: { steps: [
    ME, 'act_as_delegate', see('MeActAsDelegate'), back, 'agent_setting', see('MeDelegation'),
    'AGENT_addAgent', button('Approve'), see('MeAddDelegation'),
  ] },
  pickers: { steps: [
    'HOME.New', see('HeaderTypePicker'), `HEADER_TYPE_${TYPE.entertainmentClaim}`, see('ClaimMain', 'new'),
    'COLUMN_department_charge_department', see('DepartmentPicker'), back,
    'COLUMN_city_venue_city', see('CityPicker'), back,
    'COLUMN_multi_external_person_guests', 'external_person-|-783', see('AbstractLongWebConfigPicker'), back,
    'COLUMN_users_hosts', see('UserPicker'), 'FILTER_filter', see('UserPicker', 'filter'),
  ] },
  draft: { situation: 'claimOf5Lines', steps: [
    DOCUMENTS, see('MyDocuments'), 'MyDocument_0', see('ClaimMain', 'draft'), 'CLAIM_LINE_0', see('LineDetail'), back,
    'CLAIM_ACTION_add_line', see('LineTypePicker'), back,
    'ClaimLineBatchEdit', 'BatchSelectAll', see('LineBatchPicker'), button('Edit'), see('LineBatchEditManager'),
    'COLUMN_textarea_comments', see('LineBatchEdit'),
  ] },
  handover: { steps: [
    ...start(TYPE.assetHandover), `CLAIM_ACTION_batch_add_custom_line_${HANDOVER_BLOCK.recipients}`,
    see('CustomBatchPicker'), 'create_external_person', see('ExternalPerson'), back, back,
    'COLUMN_business_license_business_license', button('Taxi receipt'), see('CredentialDetail'),
  ] },
  leave: { steps: [
    ...start(TYPE.leaveRequest), 'COLUMN_pair_date_start_end_datetime', see('ClaimMain', 'calendar'),
    day(13), day(14), button('Done'), see('ClaimMain', 'leave'),
  ] },
  purchase: { situation: 'purchaseDraft', steps: [
    ...draft, button('Attach Image'), button('Taxi receipt'), (app) => app.sheet.getByRole('button', { name: 'Done' }).click(),
    see('ClaimMain', 'budget'), button('Edit Category'), see('AttachmentCategoryEdit'),
  ] },
  advances: { situation: 'openAdvances', steps: [
    DOCUMENTS, 'MyDocument_1', 'ClaimLinePivotTableSummary', see('PivotTableSummary'), back,
    'CLAIM_ACTION_add_supplier_advance', tick, see('RepaymentPicker'), back, 'CLAIM_mail_480', see('ClaimSetting'),
  ] },
  approved: { situation: 'approvedPayment', steps: [
    DOCUMENTS, 'Segment_item_All', 'MyDocument_0', see('ClaimMain', 'approved'),
    button('Edit Share'), 'SHARE_type_specific', see('ShareManager'),
  ] },
  following: { situation: 'approvedRequests', steps: [
    text('Travel Request'), see('ClaimList'), text('Training in Hangzhou'),
    'CLAIM_ACTION_add_linked_document', `HEADER_TYPE_${TYPE.travelClaim}`, see('LinkedClaim'),
    'CLAIM_ACTION_add_line', `LINE_TYPE_${LINE.hotel}`, 'COLUMN_link_line_action', option('Link Line'),
    see('LinkLinePicker'), 'claim_line_cell_0', see('LinkLineDetail'),
  ] },
  preceding: { situation: 'approvedRequests', steps: [
    ...start(TYPE.settlement), 'CLAIM_ACTION_add_link_document', see('LinkDocumentPicker'),
    'LINK_DOCUMENT_DETAIL_0', see('LinkDocument'), 'line_itemize_0', see('LinkExpenseItemize'), back, back,
    'LINK_DOCUMENT_Multi_0', 'LINK_DOCUMENT_Done',
    button('Ordered Goods'), see('LinkDocumentBookPicker'),
  ] },
  ledgers: { situation: 'ledgers', steps: [
    `HOME_standardLedger-${LEDGER.payment}`, tick, see('LedgerList'), 'Ledger_header_0', see('LedgerDetail'),
    'Ledger_LINE_0', see('CustomColumnInfo'), back, back, text('Contract Instalment'), 'Ledger_LINE_0_select',
    'Ledger.history', see('LedgerUpdateHistory'), text('View All Fields'), see('LedgerUpdateHistoryDetail'),
  ] },
  inbox: { situation: 'threeWaiting', steps: [
    INBOX, see('ApprovalList'), 'FILTER_settings', see('PreferenceSetting'), back,
    '0_approve', see('ApprovalNote'), back, button('Batch'), tick, see('ApprovalList', 'batch'),
  ] },
  filters: { situation: 'receipts', steps: [
    POOL, text('Filter'), see('TallyCraftDesk', 'filter'), 'FILTER_done', text('Sort'), see('TallyCraftDesk', 'sort'),
  ] },
  approver: { situation: 'richRoute', steps: [...waiting, text('Expand Query Info'), see('ClaimMain', 'route')] },
  warning: { situation: 'approvalWarning', steps: [
    ...waiting, see('ClaimMain', 'warning'), 'APPROVAL_approve', 'ApprovalNote_submit', see('ApprovalNote', 'warning'),
  ] },
  budgets: { situation: 'budgets', steps: [DOCUMENTS, text('More for the fair'), see('ClaimMain', 'transfer')] },
  contract: { situation: 'contractPayments', steps: [
    ...draft, see('ClaimMain', 'linked'), 'CLAIM_LINE_0', see('LineDetail', 'linked'),
  ] },
  route: { situation: 'sensitiveWord', steps: [
    ...waiting, text('Edit Workflow'), see('WorkflowManager'), button('Add Query'), see('WorkflowAddQuery'), back,
    button('Add Additional Approver'), see('WorkflowApprover'),
  ] },
  rounds: { situation: 'earlierRounds', steps: [
    ...waiting, text('View History Approval Process'), see('WorkflowHistory'),
  ] },
  audit: { situation: 'auditResults', steps: [
    ...waiting, see('ClaimMain', 'audit'), 'ClaimLineSummarizeSetting', see('UserInterfaceSetting'), back,
    text(/^(AI Audit|Revisión con IA|AI審査)/), see('ClaimAiApproval'), text('Pass'), text('Note'), see('ApprovalAiNote'), back,
    text('Historical Records'), see('ApprovalOperationRecord'),
  ] },
  submission: { situation: 'pickApprovers', steps: [...draft, 'CLAIM_submit', agree, see('WorkflowEdit')] },
  lanes: { situation: 'pickApproversInLines', steps: [...draft, 'CLAIM_submit', agree, see('WorkflowMultiLineEdit')] },
  reminder: { situation: 'toRemind', steps: [
    DOCUMENTS, 'Segment_item_Approving', 'MyDocument_0', button('Approval reminder'), see('WorkflowNodePicker'),
  ] },
  pool: { situation: 'failedInvoice', steps: [
    POOL, 'EXPENSE.pending_invoice', see('PendingInvoice'), back,
    'EXPENSE_add_new', see('TallyCraftDesk', 'adding'), 'EXPENSE.add_from_Manual', see('ReceiptDetail'),
    'COLUMN_currency_currency', see('LongWebConfigPicker'), back, 'COLUMN__invoice_type', see('ReceiptTypePicker'),
  ] },
  invoices: { situation: 'vatInvoices', steps: [
    POOL, text(/Lakeside/), see('VatReceiptDetail'), back,
    text('360.51'), see('ReceiptList'), text('Digital Invoice'), button('Blacklisted enterprises'), see('BlackListReason'),
  ] },
  items: { situation: 'flightItinerary', steps: [
    POOL, text(/1,880/), see('ReceiptDetail', 'flights'), 'COLUMN_Items_Items', see('InvoiceDetailItems'),
    'invoice_detail_items_0', see('InvoiceDetailItemsDetail'),
  ] },
  allocation: { situation: 'groupInClaim', steps: [
    ...draft, 'line_itemize_2', see('ExpenseItemize'), button('Split By Items'), see('ClaimSplitByItems'),
  ] },
  quickLook: { situation: 'quickLook', steps: [
    ...draft, 'CLAIM_ACTION_import_expense', 'EXPENSE._pending-false_0_select', see('TallyCraftDesk', 'importing'),
    button('Individual Import'), see('ExpenseImportQuickLook'),
  ] },
  invoicing: { situation: 'invoicing', steps: [...draft, 'CLAIM_ACTION_request_invoice', see('RequestInvoice')] },
  cards: { situation: 'cardTransactions', steps: [
    text('Card Transactions'), tick, see('TransactionFlowManager'), back,
    POOL, 'EXPENSE._pending-false_0_select', see('TallyCraftDesk'), text('Edit Group'), see('ExpenseGroupTagEdit'), back,
    'Expense.ViewLink.0', see('ExpenseBindingManager'), (app) => app.page.getByRole('tab').last().click(), 'ORDER_LIST.add', see('OrderListManager'),
  ] },
  orders: { situation: 'orders', steps: [text('My Orders'), see('OrderMain')] },
  serials: { situation: 'serials', steps: [
    text('Trans Serial'), tick, see('TransSerialMain'), 'TransSerial_71000030417_click', see('TransSerialDetail'),
  ] },
  trips: { situation: 'trips', steps: [
    text('Trips'), see('TripRecord'), 'trip_record_create_trip', see('AMapCheckIn'), back,
    first('trip_record_card'), see('TripRecordDetail'), 'trip_record_manual_check_in', see('ManualCheckIn'),
  ] },
  empty: { situation: 'empty', steps: [
    see('HomeMain', 'empty'), DOCUMENTS, see('MyDocuments', 'empty'), back,
    INBOX, see('ApprovalList', 'empty'), back, POOL, see('TallyCraftDesk', 'empty'),
  ] },
  failure: { faults: [{ kind: 'bareStatus', path: 'claim/mylist', count: -1 }], steps: [
    DOCUMENTS, agree, (app) => app.id('LIST_retry').waitFor(), see('MyDocuments', 'failed'),
  ] },
  assistant: { situation: 'assistant', steps: [
    see('HomeMain', 'itinerary'), openChat, see('HomeMain', 'chat'), askForPage, see('HomeMain', 'page'),
  ] },
  companyChat: { situation: 'ownAssistant', steps: [openChat, see('HomeMain', 'companyChat')] },
};

/** Names that no walk can show, and why. */
export const unseen = {
  MainTab: 'only holds the three tabs',
  HeaderDetail: 'is reserved, and has no screen',
};
