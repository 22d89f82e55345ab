/** Points and credit. Both follow from how a person's documents have fared, so they change with every decision. */
import type { MeCreditLevelTrxRecord, MeCreditTrxRecord, MePointTrxRecord } from '@contract/api/me';
import type { StoredDocument } from '../documents/document';
import { isApproved, isInApproval, typeOf } from '../documents/document';
import type { Caller } from '../http/call';

/**
 * The rules that people read are built from these constants too, so a change here shows in both.
 */
const POINTS_A_DOCUMENT = 20;
const FIRST_SCORE = 80;
const SCORE = { approved: 3, rejected: -5 };
/**
 * From 80, two approvals are needed for an A: 83 is still a B, 86 is an A.
 */
const LEAST_FOR_A = 85;

/**
 * The caller's documents, the one changed longest ago first. `creditHistory` adds up the scores in
 * this order, so another order would change when a level was reached. `toSorted` works on a copy.
 */
const ownDocuments = ({ state, userId }: Caller) =>
  [...state.documents.values()]
    .filter(({ owner }) => owner === userId)
    .toSorted((one, other) => one.last_update_date - other.last_update_date);

/**
 * What an entry for points and one for credit have in common. The document's own id serves as the
 * id of the entry, and its last change as the date, so a later change to the document moves the
 * entry.
 */
const adjustmentOf = ({ header_id, document_id, document_num, last_update_date }: StoredDocument) => ({
  trx_id: header_id,
  document_id,
  document_num,
  creation_date: last_update_date,
});

/**
 * One entry for each approved document, worked out anew on each call. A document that is no longer
 * approved takes its points with it.
 */
export function pointAdjustments(caller: Caller): MePointTrxRecord[] {
  return ownDocuments(caller)
    .filter(isApproved)
    .map((document) => ({
      ...adjustmentOf(document),
      adjust_point: POINTS_A_DOCUMENT,
      header_type_id: document.header_type_id,
      header_type: typeOf(document, caller.language).type,
      type: caller.say('Approved', '审批通过'),
      description: document.content.description,
    }));
}

/**
 * Nothing is booked from frozen to balance; a document changes sides with its status. Three
 * approved and one in approval give a balance of 60 and 20 frozen.
 */
export function pointAccount(caller: Caller) {
  return {
    point_balance: POINTS_A_DOCUMENT * pointAdjustments(caller).length,
    point_frozen: POINTS_A_DOCUMENT * ownDocuments(caller).filter(({ status }) => isInApproval(status)).length,
  };
}

export function creditAdjustments(caller: Caller) {
  const { say } = caller;
  return ownDocuments(caller).flatMap((document) => {
    // The step of the route that rejected the document, which also tells who did it. For a
    // document with another status this is false.
    const rejecter = document.status === 'rejected' && document.route.find(({ status }) => status === 'rejected');
    // Drafts and documents in approval don't count either way.
    if (!rejecter && !isApproved(document)) return [];
    return {
      ...adjustmentOf(document),
      adjust_score: rejecter ? SCORE.rejected : SCORE.approved,
      credit_rule_type: rejecter ? say('Document rejected', '单据被驳回') : say('Document approved', '单据审批通过'),
      credit_rule_class: say('Compliance', '合规'),
      created_by: rejecter ? rejecter.user_id : undefined,
      description: document.content.description,
    } satisfies MeCreditTrxRecord;
  });
}

const levelOf = (score: number) => (score >= LEAST_FOR_A ? 'A' : 'B');

/**
 * Replays the adjustments from the first score on, and notes a level only where it changes. Two
 * approvals and a rejection go 80, 83, 86, 81: an A is noted at 86 and a B at 81.
 */
export function creditHistory(caller: Caller) {
  let credit_score = FIRST_SCORE;
  const levels: MeCreditLevelTrxRecord[] = [];
  for (const { adjust_score, trx_id, creation_date } of creditAdjustments(caller)) {
    // Taken before the score is changed, as the comparison below needs both levels.
    const before = levelOf(credit_score);
    credit_score += adjust_score;
    const level = levelOf(credit_score);
    const description = caller.say(`The score reached ${credit_score}.`, `信用分达到 ${credit_score} 分。`);
    if (level !== before) levels.push({ level_id: trx_id, creation_date, level, description });
  }
  return { account: { credit_score, level: levelOf(credit_score) }, levels };
}

/**
 * Each text becomes an object with a `description`, the shape in which `creditRules` gives its
 * texts too.
 */
export const pointRules = ({ say }: Caller) =>
  [
    say(
      `Each approved document earns ${POINTS_A_DOCUMENT} points.`,
      `每张审批通过的单据获得 ${POINTS_A_DOCUMENT} 积分。`,
    ),
    say('Points are frozen while their document is in approval.', '单据审批期间，相应积分处于冻结状态。'),
  ].map((description) => ({ description }));

/**
 * The rejection needs no sign in the text, as its score is negative and brings its own.
 */
export const creditRules = ({ say }: Caller) =>
  [
    ['rule', say(`An approved document: +${SCORE.approved}`, `单据审批通过：+${SCORE.approved}`)],
    ['rule', say(`A rejected document: ${SCORE.rejected}`, `单据被驳回：${SCORE.rejected}`)],
    ['pay', say(`A, from ${LEAST_FOR_A} on: paid on approval.`, `A 级（${LEAST_FOR_A} 分及以上）：审批后即付款。`)],
    ['pay', say('B: paid once the paper receipts are in.', 'B 级：收到纸质单据后付款。')],
  ].map(([type, description]) => ({ type, description }));
