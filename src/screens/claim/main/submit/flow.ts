/**
 * Saving and submitting as a state machine. This file only says what follows what; `actSubmit` does the work of
 * each step and reports how it ended.
 *
 *   confirming → locating → checking → uploading → accepted
 *                   ↑                      ├→ blocked, warned, pickingApprovers
 *            "Submit Anyway"               └→ polling → reloading → (as after uploading)
 *                                                ⇅
 *                                             waiting
 */
import type { Maybe } from '@contract/base';
import type { RuleResult } from '@contract/rules';
import { isRuleException, isRuleWarning } from '@/common/rules/levels';
import type { Position } from '@/services/host/location';
import { ClaimLockStatus } from '../screen/enums';

/** A draft, the changes that an approver asked for, or the revision of an approved claim. */
export type Submission = 'claim' | 'modification' | 'revision';

/** Where the server has left a submission. */
export interface SubmitOutcome {
  /** It is still in the user's hands. */
  isKept: boolean;
  val_rule_result: readonly RuleResult[];
  lock_status?: Maybe<string>;
  /** The document type has its approvers picked once the server has checked it. */
  picksApprovers: boolean;
}

const RESTING = ['idle', 'blocked', 'warned', 'pickingApprovers', 'accepted'] as const;
export type Step =
  | (typeof RESTING)[number]
  | 'saving'
  | 'confirming'
  | 'locating'
  | 'checking'
  | 'uploading'
  | 'polling'
  | 'waiting'
  | 'reloading';

export interface Flow {
  step: Step;
  /** None while a lock is watched for which no submission waits. */
  submission?: Submission;
  position?: Position;
  /** Set from "Submit Anyway" on, for that one attempt. */
  anyway?: { picksApprovers: boolean };
  /** The status with which the last lock ended. */
  lockEnd?: Maybe<string>;
  /** The last warnings came from an asynchronous check, so the server already holds the claim. */
  wasCheckedAsync?: boolean;
}

export type FlowEvent =
  | { type: 'savePressed' }
  | { type: 'submitPressed'; submission: Submission }
  | { type: 'anywayPressed'; submission: Submission; picksApprovers: boolean }
  /** The claim was opened in the middle of a submission. */
  | { type: 'resumed'; submission?: Submission; outcome: SubmitOutcome }
  /** The step has done its work and has nothing to tell. */
  | { type: 'passed' }
  | { type: 'located'; position?: Position }
  | { type: 'lockRead'; lock_status: Maybe<string> }
  | { type: 'answered'; outcome: SubmitOutcome }
  /** Finished, cancelled, refused or failed: the user knows, and nothing follows. */
  | { type: 'ended' };

export const IDLE: Flow = { step: 'idle' };

function route(flow: Flow, { isKept, val_rule_result, lock_status, picksApprovers }: SubmitOutcome): Flow {
  if (lock_status === ClaimLockStatus.Locked) return { ...flow, step: 'polling' };
  if (!flow.submission) return IDLE;
  const wasCheckedAsync = lock_status === ClaimLockStatus.AsyncSubmit;
  const { submission, position } = flow;
  if (!isKept && !wasCheckedAsync) return { step: 'accepted' };
  if (val_rule_result.some(isRuleException)) return { step: 'blocked', submission };
  if (val_rule_result.some(isRuleWarning)) return { step: 'warned', submission, wasCheckedAsync };
  return submission === 'claim' && picksApprovers ? { step: 'pickingApprovers', position } : IDLE;
}

function start(flow: Flow, event: FlowEvent): Flow {
  switch (event.type) {
    case 'savePressed':
      return { step: 'saving' };
    case 'submitPressed':
      return { step: 'confirming', submission: event.submission };
    case 'anywayPressed': {
      const { submission, picksApprovers } = event;
      return { step: 'locating', submission, anyway: { picksApprovers }, wasCheckedAsync: flow.wasCheckedAsync };
    }
    case 'resumed':
      return route({ ...IDLE, submission: event.submission }, event.outcome);
    default:
      return flow;
  }
}

function afterPassing({ step, submission }: Flow): Step {
  if (step === 'confirming') return submission === 'claim' ? 'locating' : 'checking';
  return step === 'checking' ? 'uploading' : 'polling';
}

function afterLocating({ anyway, submission }: Flow): Step {
  if (!anyway) return 'checking';
  return submission === 'claim' && anyway.picksApprovers ? 'pickingApprovers' : 'uploading';
}

/** The same flow comes back for an event that changes nothing, such as a press while something is under way. */
export function advance(flow: Flow, event: FlowEvent): Flow {
  if (RESTING.some((step) => step === flow.step)) return start(flow, event);
  switch (event.type) {
    case 'passed':
      return { ...flow, step: afterPassing(flow) };
    case 'located':
      return { ...flow, step: afterLocating(flow), position: event.position };
    case 'lockRead':
      if (event.lock_status === ClaimLockStatus.Locked) return { ...flow, step: 'waiting' };
      return { ...flow, step: 'reloading', lockEnd: event.lock_status };
    case 'answered':
      return route(flow, event.outcome);
    case 'ended':
      return { ...IDLE, wasCheckedAsync: flow.wasCheckedAsync };
    default:
      return flow;
  }
}
