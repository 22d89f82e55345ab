/*
 * Holds the checks that judge a document when it is submitted, approved or closed. Each rule
 * belongs to one occasion and looks at the header or at single lines; it returns a level, and its
 * `message` then turns that level into text. `describeRules` builds the list for one language, so
 * the messages are already worded when a rule runs. The rules keep no state: the outcome depends
 * on the document alone.
 */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { RuleKind } from '@contract/rules';
import { contains } from '../http/search';
import type { Say } from '../language';
import { bilingual } from '../language';
import { LINE } from './lineTypes';

/**
 * Zero is a real verdict, "looked at and passed", whereas undefined means that the rule has
 * nothing to say. Compare with undefined rather than testing for truth, or passed results get
 * lost.
 */
export const LEVEL = { passed: 0, warning: 1, blocking: 99 };

export type Occasion = 'submission' | 'approval' | 'closing';

const WARNING_AMOUNT = 1000;
const BLOCKING_AMOUNT = 5000;
/** From this total on the general manager approves too. */
export const LARGE_TOTAL = 3000;
export const YEARLY_BUDGET = 200_000;

/** A step with a role answers for those rules only. */
export const AMOUNTS_ROLE = '71';
/**
 * Maps a role to values of `rule_id`: role '71' answers for rule 1, the amount of one line.
 * Renumbering that rule has to be followed here.
 */
export const RULE_ROLES = new Map([[AMOUNTS_ROLE, [1]]]);

/** A rule judges the header or each claim line: it gives a level, or nothing when it has nothing to say. */
export interface Rule {
  rule_id: number;
  occasion: Occasion;
  /** Manual and AI rules run only while audit assistance is switched on. */
  val_type: RuleKind;
  rule_name: string;
  message(level: number): string;
  header?(document: ClaimHeader): number | undefined;
  line?(line: ClaimLine, document: ClaimHeader): number | undefined;
}

/**
 * One matching word is enough. The English and the Chinese word are both tried, whatever language
 * the caller uses.
 */
const mentions = (document: ClaimHeader, ...words: string[]) =>
  words.some((word) => contains(document.description, word));

/** The check of such a document takes a few seconds, for which the document is locked. */
export const checksSlowly = (document: ClaimHeader) => mentions(document, 'slow', '慢');

const hasProof = (line: ClaimLine) => Boolean(line.expense_id || line.attachments?.length);

/**
 * Only lines of claims count, and lines that repay an advance are left out. The higher limit is
 * tested first, since an amount above it also passes the lower one: 5000 blocks, 4999.99 warns,
 * 999 gives nothing. A missing amount counts as 0.
 */
function amountLevel(line: ClaimLine, document: ClaimHeader) {
  if (document.internal_type !== 'claim' || line.internal_type === 'advance') return undefined;
  const amount = line.claim_amount ?? 0;
  if (amount >= BLOCKING_AMOUNT) return LEVEL.blocking;
  return amount >= WARNING_AMOUNT ? LEVEL.warning : undefined;
}

function describeRules(say: Say): Rule[] {
  // Makes a header rule with one fixed level, which is why its message ignores the level it is
  // given.
  const byWord = (rule_id: number, occasion: Occasion, level: number, words: string[], message: string): Rule => ({
    rule_id,
    occasion,
    val_type: 'auto',
    rule_name: say('Budget and Settlement', '预算与结算'),
    message: () => message,
    header: (document) => (mentions(document, ...words) ? level : undefined),
  });
  return [
    {
      rule_id: 1,
      occasion: 'submission',
      val_type: 'auto',
      rule_name: say('Amount of One Line', '单笔金额'),
      line: amountLevel,
      // The limits are written out in these texts, so they must change together with
      // `WARNING_AMOUNT` and `BLOCKING_AMOUNT`.
      message: (level) =>
        level === LEVEL.blocking
          ? say('CNY 5,000 or more cannot be claimed on one line.', '单笔金额达到 5,000 元，不可报销。')
          : say('This line is CNY 1,000 or more. Please check it.', '单笔金额达到 1,000 元，请核对。'),
    },
    byWord(2, 'approval', LEVEL.warning, ['urgent', '紧急'], say('The budget is nearly used up.', '预算即将用完。')),
    byWord(3, 'approval', LEVEL.blocking, ['frozen', '冻结'], say('The budget is frozen.', '预算已冻结。')),
    byWord(
      4,
      'closing',
      LEVEL.warning,
      ['unsettled', '未结'],
      say('Some costs have not been claimed yet.', '尚有费用未报销。'),
    ),
    byWord(
      5,
      'closing',
      LEVEL.blocking,
      ['disputed', '争议'],
      say('A disputed document cannot be closed.', '存在争议的单据不能关闭。'),
    ),
    {
      rule_id: 6,
      occasion: 'submission',
      val_type: 'manual',
      rule_name: say('Business Purpose', '业务事由'),
      // Passes for every document, so that the reminder to a human reader comes up each time the
      // rule is run.
      header: () => LEVEL.passed,
      message: () => say('Check that the costs match the stated purpose.', '请确认费用与事由相符。'),
    },
    {
      rule_id: 7,
      occasion: 'submission',
      val_type: 'ai',
      rule_name: say('Proof of Meals and Hotels', '餐饮住宿凭证'),
      // Lines other than meals and hotels get undefined, not passed; otherwise each of them would
      // report an attached receipt.
      line(line) {
        if (line.type_id !== LINE.meal && line.type_id !== LINE.hotel) return undefined;
        return hasProof(line) ? LEVEL.passed : LEVEL.warning;
      },
      message: (level) =>
        level === LEVEL.passed
          ? say('A receipt is attached.', '已附发票。')
          : say('No receipt is attached.', '未附发票。'),
    },
  ];
}

export const rules = bilingual(describeRules);
