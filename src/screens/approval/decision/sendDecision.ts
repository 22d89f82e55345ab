/** One approver's decision on one node, from the press to what became of it. */
import type { DecisionResult } from '@contract/api/approval';
import type { Flag, Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { RuleResult } from '@contract/rules';
import type { RuleResultLevel } from '@/common/enums';
import { asRecords } from '@/common/json';
import { getRuleResultsByLevel, getValidActiveLevel } from '@/common/rules/levels';
import { deleteWorkflowRichText, getApproveById, submitApprovalWithEdit } from '@/services/api/approval';
import { decisionBody } from '@/services/approval/decisions';
import { readSlot } from '@/services/document/slots';
import type { ApprovalNoteParams } from '@/services/navigation/params/approval';
import { readFirst, send, type Sender, type SensitiveFinding } from '@/services/sending';

export const APPROVAL_EVENT = 'expapproved';

/** The results that stood in a decision's way, and the gravest level among them. */
export interface RuleStop {
  level: RuleResultLevel;
  results: RuleResult[];
  /** In quick mode, the document that they are about: it is not the store's open claim. */
  document?: ClaimHeader;
}

export type DecisionOutcome =
  | { kind: 'accepted' }
  | { kind: 'unsent' }
  | { kind: 'stopped'; stop: RuleStop }
  | { kind: 'sensitive'; finding: SensitiveFinding };

export interface Opinion {
  note: string;
  closeChild: boolean;
  ignoreWarning: boolean;
}

/** The results that the decision itself has raised; an answer may carry those of earlier events too. */
export function getApprovalRuleResults(result: Maybe<DecisionResult>): RuleResult[] {
  return asRecords(result?.val_rule_result).filter(({ rule_event }) => rule_event === APPROVAL_EVENT);
}

function ruleStopOf(result: Maybe<DecisionResult>): RuleStop | undefined {
  const results = getRuleResultsByLevel(getApprovalRuleResults(result));
  const level = getValidActiveLevel(results);
  return level && { level, results };
}

/**
 * Gives the function that sends a screen's decision, as often as it takes. `onSending` brackets the requests, but not
 * the question about sensitive words between two of them.
 */
export function createDecisionSender(
  from: Sender,
  { extraInfo = {}, QuickApproveFlag }: ApprovalNoteParams,
  onSending: (sending: boolean) => void,
): (opinion: Opinion) => Promise<DecisionOutcome> {
  const { approval_status: status, pathId: path_id, userId: user_id, clientId: client_id } = extraInfo;
  if (!status || !path_id || !user_id) return async () => ({ kind: 'unsent' });
  const node = { status, path_id, user_id, client_id };
  let hasRichText = extraInfo.deleteRichTextFlag;
  let fetched: ClaimHeader | undefined;

  async function request({ note, closeChild, ignoreWarning }: Opinion, token?: string) {
    if (QuickApproveFlag) fetched = await readFirst(getApproveById(node.path_id));
    const document = QuickApproveFlag ? fetched : readSlot('main').claim;
    if (hasRichText) {
      await deleteWorkflowRichText(node.path_id);
      hasRichText = false;
    }
    const close_child: Flag = closeChild ? 'Y' : 'N';
    const { workflow, claim } = decisionBody(
      { ...node, note, close_child },
      { ...document, ...(ignoreWarning && { ignore_warning: 'Y' }) },
    );
    return submitApprovalWithEdit(workflow, claim, token);
  }

  return async (opinion) => {
    const { done, stop, finding } = await send(from, {
      busy: false,
      request(token) {
        onSending(true);
        return request(opinion, token).finally(() => onSending(false));
      },
      stop: (body) => ruleStopOf(body?.data),
      sensitive: (body) => body?.data,
    });
    if (done) return { kind: 'accepted' };
    if (stop) return { kind: 'stopped', stop: { ...stop, document: fetched } };
    if (finding) return { kind: 'sensitive', finding };
    return { kind: 'unsent' };
  };
}
