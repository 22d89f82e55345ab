/**
 * Saving and submitting as a state machine. This file only says what follows what; `actSubmit` does the work of
 * each step and reports how it ended.
 *
 *   confirming → locating → checking → uploading → accepted
 *                   ↑                      ├→ blocked, warned, pickingApprovers
 *            "Submit Anyway"               └→ polling ⇄ waiting → reloading → (as after uploading)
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
  /** The status with which the last lock ended, where the check of the lock has told. */
  lockEnd?: string;
  /** The check of the lock has failed, of which the user knows. The claim itself is read instead. */
  isUnreachable?: boolean;
  /** The warnings have come once more, since others had changed the claim. Nobody is asked a third time. */
  isRechecked?: boolean;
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
  | { type: 'stillLocked'; isUnreachable?: boolean }
  /** The lock has left no status to go on with. */
  | { type: 'lockGone' }
  /** The claim has to be read to know how it went. */
  | { type: 'untold'; lockEnd?: string }
  | { type: 'answered'; outcome: SubmitOutcome }
  /** Others have changed what the user has consented to. */
  | { type: 'changed' }
  /** Finished, cancelled, refused or failed: the user knows, and nothing follows. */
  | { type: 'ended' };

export const IDLE: Flow = { step: 'idle' };

function route(flow: Flow, { isKept, val_rule_result, lock_status, picksApprovers }: SubmitOutcome): Flow {
  if (lock_status === ClaimLockStatus.Locked) return { ...flow, step: 'polling' };
  if (!flow.submission) return IDLE;
  const wasCheckedAsync = lock_status === ClaimLockStatus.AsyncSubmit;
  const { submission, position, isRechecked } = flow;
  if (!isKept && !wasCheckedAsync) return { step: 'accepted' };
  if (val_rule_result.some(isRuleException)) return { step: 'blocked', submission };
  if (val_rule_result.some(isRuleWarning)) return { step: 'warned', submission, wasCheckedAsync, isRechecked };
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
      const { wasCheckedAsync, isRechecked } = flow;
      return { step: 'locating', submission, anyway: { picksApprovers }, wasCheckedAsync, isRechecked };
    }
    case 'resumed':
      return route({ ...IDLE, submission: event.submission }, event.outcome);
    default:
      return flow;
  }
}

function afterPassing({ step, submission, isUnreachable }: Flow): Step {
  if (step === 'confirming') return submission === 'claim' ? 'locating' : 'checking';
  if (step === 'checking') return 'uploading';
  return isUnreachable ? 'reloading' : 'polling';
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
    case 'stillLocked':
      return { ...flow, step: 'waiting', isUnreachable: event.isUnreachable };
    case 'lockGone':
      return { step: 'reloading', lockEnd: '' };
    case 'untold':
      return { ...flow, step: 'reloading', lockEnd: event.lockEnd };
    case 'answered':
      return route(flow, event.outcome);
    case 'changed':
      return { step: 'checking', submission: flow.submission, position: flow.position, isRechecked: true };
    case 'ended':
      return { ...IDLE, wasCheckedAsync: flow.wasCheckedAsync };
    default:
      return flow;
  }
}
