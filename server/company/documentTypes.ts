/*
 * Describes the kinds of document a person can meet: their header columns, kinds of line, extra
 * blocks and the links from one kind to another. describeTypes builds the whole list for one
 * language out of shared columns, shared line types and a few bundles of common settings, which an
 * entry spreads first and then overrides. The ledger and invoicing types, described elsewhere, are
 * appended at the end. Other code reaches the list through documentTypes or findType, and asks the
 * small predicates at the bottom what a type allows.
 */
import type { SummaryColumn } from '@contract/config';
import type { DocumentTypeDefinition } from '@contract/documentTypes';
import type { Language, Say } from '../language';
import { bilingual } from '../language';
import { ATTACHMENT_TYPE, GUEST_SCOPE, TYPING_SERVICE } from './accounting';
import { carrierLicence, driverCard, handoverBlocks } from './assets';
import { budgetBlocks } from './budgetBlocks';
import { advanced, amountHint, column, hidden, readOnly, required } from './columns';
import { guestColumns, guestLineAccount } from './guestFee';
import { describeInvoicingTypes } from './invoicingTypes';
import { ledgerTypes } from './ledgerTypes';
import type { LineTypeName } from './lineTypes';
import { COLOURS, describeLines, LINE } from './lineTypes';
import { expenseSources } from './receiptTypes';
import { samplerColumns } from './sampler';

/**
 * These numbers are the identity of a type: links between documents, the registers and the home
 * page's keys, such as expHeaderType-11, are built from them. They must stay unique across the
 * whole list, since findType returns the first match and a second type with the same number would
 * not be found. Their order has no effect; the order of the list in describeTypes does.
 */
export const TYPE = {
  dailyClaim: 11,
  travelClaim: 12,
  entertainmentClaim: 13,
  supplierInvoice: 14,
  travelRequest: 15,
  advanceRequest: 16,
  purchaseRequest: 17,
  leaveRequest: 18,
  payment: 19,
  contract: 20,
  contractPayment: 21,
  sampler: 22,
  settlement: 27,
  tripReport: 28,
  supplierAdvance: 90,
  supplierPayment: 91,
  project: 92,
  guestFee: 60,
  bankClaim: 80,
  assetHandover: 100,
} as const;

/**
 * Registers have their own series of numbers, apart from TYPE. A link names one in link_source,
 * and books describes it under the same number. The settlement can follow a purchase request in
 * two ways, directly and through orderLines, so there the type number alone does not identify a
 * link.
 */
export const BOOK = { orderLines: 1, contracts: 2 } as const;

/**
 * The travel claim's block of fellow travellers. Its name, 'custom_line', is shared with the
 * contacts below and with the handover's two blocks, so custom_type_id is what distinguishes them
 * and must differ from 52, 101 and 102.
 */
const PARTICIPANTS_BLOCK = 51;
/**
 * The contract payment's block of colleagues, which also carries the button for adding one's
 * manager.
 */
const CONTACTS_BLOCK = 52;

/**
 * Adds to the shared definition what the entries below also state. Only type_code is compulsory.
 * The names in finance_columns are those of header columns: the purchase request lists
 * 'cost_center_id', the name of the costCentre column that it puts in its header.
 */
export interface DocumentType extends DocumentTypeDefinition {
  /** Document numbers start with it. */
  type_code: string;
  /** The header columns that finance may fill in while it reviews. */
  finance_columns?: string[];
  /** "P": approvers are shown the department's budget. */
  budget_type?: string;
}

/**
 * Makes the header columns that several types have in common. describeTypes calls it once for a
 * language, so the types of that language share the very same objects. A type that needs a variant
 * therefore spreads a copy, as in { ...period, ...required }; changing a column in place would
 * change it for the other types too.
 */
function describeHeaderColumns(say: Say) {
  // owner, trip and decisionNotes are lists and have to be spread into a header, while the others
  // are single columns. The decision notes are hidden columns, yet they carry hints that differ
  // for approving and rejecting.
  return {
    description: column('description', 'textarea', say('Description', '事由'), required, {
      hint: say('What is it for?', '请填写事由'),
      revision_flag: 'Y',
    }),
    owner: [
      column('charge_user', 'user', say('Employee', '报销人'), required),
      column('charge_department', 'department', say('Department', '部门'), required),
      column('branch_id', 'branch', say('Branch', '分公司'), required),
    ],
    project: column('project_id', 'project', say('Project', '项目'), { revision_flag: 'Y' }),
    costCentre: column('cost_center_id', 'cost_center', say('Cost Centre', '成本中心')),
    supplier: column('supplier_id', 'supplier', say('Supplier', '供应商')),
    period: column('start_end_datetime', 'pair_date', say('Period', '起止日期')),
    trip: [
      column('destination_cities', 'cities', say('Destinations', '目的地')),
      column('trip_purpose', 'lov:Trip Purpose', say('Purpose', '出差目的')),
    ],
    total: column('total_amount', 'total_amount', say('Total', '总金额'), readOnly),
    attachments: column('attachments', 'attachments', say('Attachments', '附件')),
    decisionNotes: [
      column('note_approve', 'textarea', say('Approve', '同意'), hidden, {
        hint: say('Add a comment', '请输入审批意见'),
      }),
      column('note_reject', 'textarea', say('Reject', '驳回'), hidden, {
        hint: say('Say what should be changed', '请说明驳回原因'),
      }),
    ],
  };
}

/**
 * The order of the result matters. The home page takes the first eight creatable types as everyday
 * documents, from the expense claim to the leave request, and puts the rest in its last group. A
 * type inserted among these eight pushes the leave request into that last group.
 */
function describeTypes(say: Say): DocumentType[] {
  const { description, owner, project, costCentre, supplier, period, trip, total, attachments, decisionNotes } =
    describeHeaderColumns(say);
  // The total stands high, so that an approver sees it without scrolling.
  const header = (...own: (typeof description)[]) => [description, total, ...owner, ...own, ...decisionNotes];
  // Worked out once and then looked up by name, so two documents that use the same kind of line
  // share its columns.
  const described = describeLines(say);
  // Keeps the order of the names given. The empty columns list is a default which the described
  // line may replace; it lets later code read or spread columns without a check. The line objects
  // are new with each call, but their columns are shared, so the guest fee and the asset handover
  // build a new list with their extra column instead of pushing to the old one.
  const lines = (...names: LineTypeName[]) =>
    names.map((name) => ({ line_type_id: LINE[name], enabled_flag: 'Y' as const, columns: [], ...described[name] }));

  // The texts that start with '&' refer to header columns by name, so a type without total_amount
  // has to override crd_amount. The two kinds of advance point it to '&advance_amount', and the
  // leave request and the new project, which have no amount in their header, set it to null.
  const usual = {
    enabled: 'Y',
    staff_flag: 'Y',
    allow_workflow_withdraw: 'Y',
    crd_description: '&description',
    crd_amount: '&total_amount',
  } as const;
  // The sources are read from the English list whatever the language, as only the source is kept
  // and no label. An entry without one becomes an empty list, which flatMap drops, so no gaps
  // remain. Having expense_sources at all is what takesReceipts looks for, so the supplier payment
  // and the guest fee, which start from claim, set it back to undefined.
  const claim = {
    ...usual,
    internal_type: 'claim',
    group_num: 1,
    group_name: say('Claims', '报销'),
    expense_sources: expenseSources.en.flatMap(({ source }) => source ?? []),
  };
  // Has no expense_sources, so a type built on it takes no receipts unless it adds them. Several
  // types replace internal_type afterwards, for example with 'request_absence' for leave; that
  // works only because their own fields follow the spread.
  const request = { ...usual, internal_type: 'request', group_num: 2, group_name: say('Requests', '申请') };
  // Must be spread after claim or request, because it replaces their group. With ...request,
  // ...rare a type keeps internal_type 'request' but moves from group 2 to group 3; the other way
  // round it would stay in group 2. It also brings the purple tint.
  const rare = { ...COLOURS.purple, group_num: 3, group_name: say('More', '更多') };
  // Used in two shapes. advanced() turns it into a list of property and value pairs for the
  // attachments column, and the contract payment also spreads it as it is into that column's
  // scope. Keeping it in one place makes both say the same.
  const attachmentKinds = {
    enable_attachment_type: 'Y' as const,
    available_attachment_type: Object.values(ATTACHMENT_TYPE),
  };
  // Shared by the travel claim and the supplier payment. Type and department carry the enabled
  // flag, whereas the amount carries the compute flag instead. The satisfies clause checks the
  // shape without widening the type of the list.
  const summary_columns = [
    { application_column_name: 'type_id', end_user_column_name: say('Type', '费用类型'), summary_enabled_flag: 'Y' },
    {
      application_column_name: 'charge_department',
      end_user_column_name: say('Department', '费用部门'),
      summary_enabled_flag: 'Y',
    },
    {
      application_column_name: 'claim_amount',
      end_user_column_name: say('Claimed Amount', '报销金额'),
      summary_compute_flag: 'Y',
    },
  ] satisfies SummaryColumn[];
  // The account's scope formula reads '&supplier_id' from the document, so a header that has the
  // account must have the supplier as well; spreading the pair ensures it. The supplier is a copy
  // with required laid over it, which leaves the optional column of the other types untouched.
  const payee = [
    { ...supplier, ...required },
    column('supplier_account_id', 'supplier_account', say('Supplier Account', '供应商账户'), {
      scope_formulas: { supplier_id: '&supplier_id' },
    }),
  ];
  // What a travel claim takes over from the travel request it follows. The period is listed by its
  // start and its end, not by start_end_datetime, the name of the column that shows it.
  const ofTheTrip = ['start_datetime', 'end_datetime', 'destination_cities', 'trip_purpose', 'project_id'];
  // Only the cards of a book show these.
  const bookTotals = [
    column('total_claim_amount', 'amount', say('Total', '总额'), readOnly, hidden),
    column('fh_total_claim_amount', 'amount', say('Settled', '已结算'), readOnly, hidden),
  ];

  // Within an entry the later field wins, so the shared bundles stand first. Two checks below have
  // limits worth knowing. On a purchase request's budget line, a total of 1000 and a share of 30
  // expect 300, with a tolerance of 0.02 + 1000 / 5000 = 0.22: 300.20 passes and 300.30 gets the
  // message. It is skipped while the share or the amount is empty. On a leave request, a day may
  // count exactly 0 or 1, or anything between.
  return [
    {
      ...claim,
      ...COLOURS.orange,
      type_id: TYPE.dailyClaim,
      type_code: 'EXP',
      type: say('Expense Claim', '日常报销单'),
      attachment_url: 'ico_basic',
      columns: header(project, column('user_account_id', 'user_account', say('Pay Into', '收款账户')), attachments),
      exp_type_assign: lines(
        'taxi',
        'mileage',
        'drive',
        'meal',
        'office',
        'hotel',
        'train',
        'other',
        'pager',
        'advance',
      ),
      returning_types: [{ type_id: TYPE.advanceRequest, kind: 'petty_cash' }],
    },
    {
      ...claim,
      ...COLOURS.blue,
      type_id: TYPE.travelClaim,
      type_code: 'TRV',
      type: say('Travel Claim', '差旅报销单'),
      attachment_url: 'ico_travel',
      description: say(
        'Hotels up to **CNY 600** a night. See the [travel policy](pages/travel-policy).',
        '住宿每晚不超过 **600 元**，详见[差旅制度](pages/travel-policy)。',
      ),
      description_use_markdown: 'Y',
      summary_columns,
      split_flag: 'Y',
      split_columns: [column('charge_department', 'department', say('Department', '费用部门'))],
      submit_approver_flag: 'S',
      allow_reminder: 'Y',
      reminder_time: 24,
      columns: header(period, ...trip, project, costCentre, attachments),
      exp_type_assign: lines('flight', 'train', 'taxi', 'hotel', 'mileage', 'drive', 'meal', 'office', 'other'),
      preceding_types: [{ type_id: TYPE.travelRequest, link_type: 'HL', header_columns: ofTheTrip }],
      blocks: [
        {
          name: 'custom_line',
          custom_type_id: PARTICIPANTS_BLOCK,
          title: say('Fellow Travellers', '同行人'),
          enabled_flag: 'Y',
          modify_flag: 'Y',
          sequence_num: 20,
          columns: [
            column('user_id', 'user', say('Colleague', '同事'), required, { batch_create_flag: 'Y' }),
            column('comments', 'text', say('Comments', '备注')),
          ],
        },
      ],
    },
    {
      ...claim,
      ...COLOURS.purple,
      type_id: TYPE.entertainmentClaim,
      type_code: 'ENT',
      type: say('Entertainment Claim', '招待费报销单'),
      attachment_url: 'ico_meal',
      submit_approver_flag: 'Y',
      forward_approver_flag: 'Y',
      allow_fallback: '2',
      fallback_type: '3',
      require_reason: 'Y',
      allow_reminder: 'Y',
      columns: header(
        column('customer_id', 'customer', say('Customer', '客户')),
        column('guests', 'multi_external_person', say('Guests', '来宾'), { scope: GUEST_SCOPE }),
        column('hosts', 'users', say('Hosts', '陪同人员')),
        column('venue_city', 'city', say('City', '招待城市')),
        attachments,
      ),
      exp_type_assign: lines('meal', 'taxi', 'other'),
    },
    {
      ...claim,
      ...COLOURS.green,
      type_id: TYPE.supplierInvoice,
      type_code: 'SUP',
      type: say('Supplier Invoice', '供应商发票报账单'),
      attachment_url: 'ico_invoice',
      invoice_source: 'purchase',
      columns: header(supplier, attachments),
      exp_type_assign: lines('office', 'other'),
    },
    {
      ...request,
      ...COLOURS.blue,
      type_id: TYPE.travelRequest,
      type_code: 'TRQ',
      type: say('Travel Request', '出差申请单'),
      attachment_url: 'ico_flight',
      close_flag: 'Y',
      close_name: say('Finish Trip', '结束行程'),
      revision_flag: 'Y',
      columns: header({ ...period, ...required }, ...trip, project),
      exp_type_assign: lines('flight', 'train', 'hotel', 'other'),
      following_types: [
        { type_id: TYPE.travelClaim },
        { type_id: TYPE.advanceRequest, request_link_num: 1 },
        { type_id: TYPE.tripReport },
      ],
    },
    {
      ...request,
      ...COLOURS.green,
      type_id: TYPE.advanceRequest,
      type_code: 'ADV',
      type: say('Advance Request', '借款申请单'),
      attachment_url: 'ico_advance',
      crd_amount: '&advance_amount',
      allow_withdraw: 'N',
      columns: [
        description,
        column('advance_amount', 'advance_amount', say('Advance', '借款金额'), readOnly),
        ...owner,
      ],
      exp_type_assign: lines('advance'),
      preceding_types: [{ type_id: TYPE.travelRequest, link_type: 'H', header_columns: ['description'] }],
    },
    {
      ...request,
      ...COLOURS.purple,
      type_id: TYPE.purchaseRequest,
      type_code: 'PUR',
      type: say('Purchase Request', '采购申请单'),
      attachment_url: 'ico_purchase',
      split_flag: 'Y',
      close_flag: 'Y',
      allow_fallback: '2',
      fallback_type: '1',
      allow_reminder: 'Y',
      forward_approver_flag: 'Y',
      finance_columns: ['cost_center_id'],
      columns: header(
        supplier,
        costCentre,
        column('contact_email', 'email', say('Contact E-mail', '联系邮箱')),
        column('contact_mobile', 'mobile', say('Contact Mobile', '联系手机')),
        column('contract_num', 'text', say('Contract Number', '合同编号'), {
          validation: '^C-\\d{4}$',
          hint: say('Such as C-2041', '如 C-2041'),
        }),
        column('prices_compared', 'checkbox', say('Prices Compared', '已比价'), required),
        {
          ...attachments,
          ...advanced(attachmentKinds),
        },
        ...bookTotals,
      ),
      exp_type_assign: lines('goods'),
      following_types: [{ type_id: TYPE.settlement }],
      blocks: [
        {
          name: 'budget_line',
          enabled_flag: 'Y',
          budget_amount_source: 'total_amount',
          columns: [
            column('ratio', 'decimal', say('Share', '比例')),
            column('budget_amount', 'amount', say('Amount', '金额'), amountHint),
            column('comments', 'text', say('Comments', '备注')),
          ],
          checks: [
            {
              // Either is rounded to two decimals, and may be one more unit off so that the sum is right.
              when:
                'NOT EMPTY(&ratio) AND NOT EMPTY(&budget_amount) AND ' +
                'ABS(&budget_amount - &__CLAIM__/total_amount * &ratio / 100) > 0.02 + ABS(&__CLAIM__/total_amount) / 5000',
              column: 'budget_amount',
              message: say('The amount no longer fits its share', '金额与比例不符'),
            },
          ],
        },
      ],
    },
    {
      ...request,
      ...COLOURS.orange,
      type_id: TYPE.leaveRequest,
      type_code: 'LVE',
      type: say('Leave Request', '请假单'),
      internal_type: 'request_absence',
      attachment_url: 'ico_leave',
      crd_amount: null,
      columns: [
        description,
        ...owner,
        column('absence_id', 'absence_type', say('Kind of Leave', '假期类型'), required),
        { ...period, ...required },
        column('leave_day', 'decimal', say('Days', '天数'), readOnly, hidden),
      ],
      blocks: [
        {
          name: 'time_line',
          title: say('Days', '请假明细'),
          enabled_flag: 'Y',
          working_days_only: 'Y',
          checks: [
            {
              when: '&day_number < 0 OR &day_number > 1',
              column: 'day_number',
              message: say('A day counts between 0 and 1', '每天的天数应在 0 到 1 之间'),
            },
          ],
        },
      ],
    },
    {
      ...claim,
      ...COLOURS.green,
      type_id: TYPE.payment,
      type_code: 'PAY',
      type: say('Payment', '付款单'),
      internal_type: 'payment',
      attachment_url: 'ico_advance',
      columns: header(),
      exp_type_assign: lines('other'),
    },
    {
      ...request,
      ...rare,
      type_id: TYPE.supplierAdvance,
      type_code: 'SAD',
      type: say('Supplier Advance', '供应商预付单'),
      internal_type: 'request_supplier',
      attachment_url: 'ico_advance',
      crd_amount: '&advance_amount',
      columns: [
        description,
        column('advance_amount', 'advance_amount', say('Advance', '预付金额'), readOnly),
        ...owner,
        ...payee,
      ],
      exp_type_assign: lines('advance'),
    },
    {
      ...claim,
      ...rare,
      type_id: TYPE.supplierPayment,
      type_code: 'SPY',
      type: say('Supplier Payment', '供应商付款单'),
      internal_type: 'claim_supplier',
      attachment_url: 'ico_invoice',
      expense_sources: undefined,
      invoice_source: 'purchase',
      delivery_flag: 'Y',
      summary_columns,
      exp_print_template_list: [
        { id: 1, name: say('List of Lines', '明细清单'), format_type: 'excel' },
        { id: 2, name: say('Payment Slip', '付款凭单'), format_type: 'pdf', default_flag: 'Y' },
      ],
      columns: header(...payee),
      exp_type_assign: lines('office', 'other', 'advance'),
      returning_types: [{ type_id: TYPE.supplierAdvance, kind: 'supplier_advance' }],
      advance_dimension_config: 'lease_contract_ledger_line',
    },
    {
      ...request,
      ...rare,
      type_id: TYPE.project,
      type_code: 'PRJ',
      type: say('New Project', '立项单'),
      internal_type: 'manage_project',
      attachment_url: 'ico_book',
      crd_amount: null,
      columns: [
        description,
        ...owner,
        column(
          'project_json',
          'project_json',
          say('Project', '项目'),
          advanced({ customized_project_staff_list_flag: 'Y' }),
        ),
      ],
    },
    {
      ...request,
      ...rare,
      type_id: TYPE.contract,
      type_code: 'CON',
      type: say('Contract', '合同'),
      attachment_url: 'ico_book',
      columns: header(...payee, ...bookTotals),
      exp_type_assign: lines('instalment'),
      following_types: [{ type_id: TYPE.contractPayment }, { type_id: TYPE.settlement }],
    },
    {
      ...usual,
      ...rare,
      type_id: TYPE.contractPayment,
      type_code: 'CPY',
      type: say('Contract Payment', '合同付款单'),
      internal_type: 'claim',
      attachment_url: 'ico_invoice',
      report_name: say('Compliance', '合规报告'),
      budget_type: 'P',
      columns: header(...payee, {
        ...attachments,
        ...advanced(attachmentKinds),
        scope: { ...attachmentKinds, ai_attachment: TYPING_SERVICE },
      }),
      exp_type_assign: lines('instalment', 'drive'),
      preceding_types: [
        { type_id: TYPE.contract, link_type: 'HL', header_columns: ['supplier_id', 'supplier_account_id'] },
      ],
      blocks: [
        {
          name: 'custom_line',
          custom_type_id: CONTACTS_BLOCK,
          title: say('Contacts', '联系人'),
          sequence_num: 20,
          enabled_flag: 'Y',
          columns: [column('user_id', 'user', say('Colleague', '同事'), required)],
          buttons: [
            {
              id: 1,
              code: 'manager',
              button_position: 'custom_line',
              button_name: say('Add My Manager', '添加主管'),
              enabled_flag: 'Y',
            },
          ],
        },
      ],
    },
    {
      ...usual,
      ...rare,
      type_id: TYPE.settlement,
      type_code: 'SET',
      type: say('Purchase Settlement', '采购结算单'),
      internal_type: 'claim',
      attachment_url: 'ico_purchase',
      columns: header(supplier),
      exp_type_assign: lines('goods'),
      preceding_types: [
        { type_id: TYPE.purchaseRequest, link_type: 'L', header_columns: ['supplier_id'] },
        { type_id: TYPE.purchaseRequest, link_type: 'L', link_source: BOOK.orderLines },
        {
          type_id: TYPE.contract,
          link_type: 'H',
          link_source: BOOK.contracts,
          link_override: 'Y',
          header_columns: ['supplier_id'],
        },
      ],
    },
    {
      ...request,
      ...rare,
      type_id: TYPE.tripReport,
      type_code: 'REP',
      type: say('Trip Report', '出差报告'),
      attachment_url: 'ico_travel',
      request_required_flag: 'Y',
      request_link_num: 8,
      columns: header(...trip),
      exp_type_assign: lines('other'),
      preceding_types: [
        { type_id: TYPE.travelRequest, link_type: 'MH', header_columns: ['description', 'trip_purpose'] },
      ],
    },
    {
      ...claim,
      ...rare,
      type_id: TYPE.guestFee,
      type_code: 'FEE',
      type: say('Guest Fee', '来宾费用单'),
      attachment_url: 'ico_others',
      expense_sources: undefined,
      columns: header(...guestColumns(say)),
      exp_type_assign: lines('other').map((line) => ({ ...line, columns: [...line.columns, guestLineAccount(say)] })),
    },
    {
      ...usual,
      ...rare,
      type_id: TYPE.bankClaim,
      type_code: 'BNK',
      type: say('Bank Claim', '流水认领单'),
      internal_type: 'claim',
      attachment_url: 'ico_advance',
      columns: header(),
      exp_type_assign: lines('bankItem'),
    },
    {
      ...request,
      ...rare,
      type_id: TYPE.sampler,
      type_code: 'SMP',
      type: say('Column Sampler', '字段示例单'),
      attachment_url: 'ico_others',
      columns: header(...samplerColumns(say)),
      exp_type_assign: lines('sample'),
      blocks: [budgetBlocks(say).transfer],
    },
    {
      ...request,
      ...rare,
      type_id: TYPE.assetHandover,
      type_code: 'AST',
      type: say('Asset Handover', '资产移交单'),
      attachment_url: 'ico_office',
      revision_flag: 'Y',
      columns: header(carrierLicence(say)),
      exp_type_assign: lines('other').map((line) => ({ ...line, columns: [...line.columns, driverCard(say)] })),
      blocks: handoverBlocks(say),
    },
    ...ledgerTypes(say, { request: { ...request, ...rare }, header, payee, instalments: lines('instalment') }),
    ...describeInvoicingTypes(say),
  ];
}

/**
 * Read it as documentTypes[language]. Both languages go through the same function, so code that
 * needs only numbers or flags can use either.
 */
export const documentTypes = bilingual(describeTypes);

/**
 * Accepts a number or its text, so '11' and 11 both find the expense claim. Undefined or text that
 * is no number becomes NaN, which equals nothing, and the result is undefined; callers must allow
 * for that. The language matters only to those who show labels.
 */
export const findType = (typeId: unknown, language: Language = 'en') =>
  documentTypes[language].find(({ type_id }) => type_id === Number(typeId));

/**
 * Tests internal_type and not the number, so a further type marked 'payment' would be held back
 * too. The supplier and contract payments have other internal types and stay creatable. The home
 * page filters its documents with this.
 */
export const isCreatable = (type: DocumentType) => type.internal_type !== 'payment';

/**
 * Both conditions are needed: the payment is built on claim and so has expense_sources, but nobody
 * can create one. Only undefined counts as having none; an empty list would still pass.
 */
export const takesReceipts = (type: DocumentType) => type.expense_sources !== undefined && isCreatable(type);

/**
 * One column of type 'trans_serial' on one kind of line is enough. The comparison is exact, so a
 * supplier payment, whose internal type is 'claim_supplier', fails before its lines are looked at.
 * A type without lines gets an empty list by default and yields false instead of an error.
 */
export const takesSerials = ({ internal_type, exp_type_assign = [] }: DocumentType) =>
  internal_type === 'claim' &&
  exp_type_assign.some(({ columns }) => columns.some(({ column_type }) => column_type === 'trans_serial'));
