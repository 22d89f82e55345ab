/*
 * Feeds lists of events through `advance` and compares the steps they lead to with a line of step
 * names. One table starts from `IDLE`, the other from a claim that has just reached its upload,
 * and the last test looks at the whole flow object instead of its step. Events are plain objects,
 * so any order can be tried without a screen or a server.
 */
import { expect, it } from 'vitest';
import { advance, IDLE, type FlowEvent, type Submission, type SubmitOutcome } from './flow';

const WARNING = { exception_level: 50 };
const EXCEPTION = { exception_level: 99 };

/**
 * With nothing overridden, this outcome leads from an upload back to `idle`: kept, no rule
 * results, no lock and no approvers to pick.
 */
const outcome = (more: Partial<SubmitOutcome>) => ({
  isKept: true,
  val_rule_result: [],
  picksApprovers: false,
  ...more,
});
const answered = (more: Partial<SubmitOutcome>): FlowEvent => ({ type: 'answered', outcome: outcome(more) });
const press = (submission: Submission): FlowEvent => ({ type: 'submitPressed', submission });
const anyway = (picksApprovers = false): FlowEvent => ({ type: 'anywayPressed', submission: 'claim', picksApprovers });
const lockRead = (lock_status: string): FlowEvent => ({ type: 'lockRead', lock_status });
const passed: FlowEvent = { type: 'passed' };
const ended: FlowEvent = { type: 'ended' };
const located: FlowEvent = { type: 'located' };
const locked = answered({ lock_status: 'locked' });
const warned = answered({ val_rule_result: [WARNING] });

/**
 * Leaves a claim at `uploading`: the press gives `confirming`, the first `passed` `locating`,
 * `located` `checking`, and the second `passed` `uploading`.
 */
const untilUpload = [press('claim'), passed, located, passed];

/**
 * The events of `start` are applied silently. Each of `events` adds one name, so an event that is
 * ignored shows up as the previous step repeated, as in `saving saving saving idle`.
 */
function stepsAfter(start: FlowEvent[], events: FlowEvent[]): string {
  let flow = start.reduce(advance, IDLE);
  return events.map((event) => (flow = advance(flow, event)).step).join(' ');
}

it.each<[string, FlowEvent[], string]>([
  ['a claim', [...untilUpload, answered({ isKept: false })], 'confirming locating checking uploading accepted'],
  ['a modification is not located', [press('modification'), passed, passed], 'confirming checking uploading'],
  ['nor is a revision', [press('revision'), passed, passed, ended], 'confirming checking uploading idle'],
  ['presses during a save', [{ type: 'savePressed' }, press('claim'), anyway(), ended], 'saving saving saving idle'],
  [
    'a lock for which nothing waits',
    [{ type: 'resumed', outcome: outcome({ lock_status: 'locked' }) }, lockRead(''), answered({ isKept: false })],
    'polling reloading idle',
  ],
  [
    'a modification never leads to the route editor',
    [press('modification'), passed, passed, answered({ picksApprovers: true })],
    'confirming checking uploading idle',
  ],
])('%s', (_name, events, steps) => expect(stepsAfter([], events)).toBe(steps));

it.each<[string, FlowEvent[], string]>([
  ['exceptions win over warnings', [answered({ val_rule_result: [WARNING, EXCEPTION] })], 'blocked'],
  ['passed rules stop nothing', [answered({ val_rule_result: [{ exception_level: 0 }] })], 'idle'],
  ['warnings are overridden without checks', [warned, anyway(), located], 'warned locating uploading'],
  ['approvers are picked', [answered({ picksApprovers: true })], 'pickingApprovers'],
  ['also in spite of warnings', [warned, anyway(true), located], 'warned locating pickingApprovers'],
  [
    'a lock is watched until it ends',
    [locked, lockRead('locked'), press('claim'), passed, lockRead(''), warned],
    'polling waiting waiting polling reloading warned',
  ],
])('after the upload: %s', (_name, events, steps) => expect(stepsAfter(untilUpload, events)).toBe(steps));

// The second press builds a new flow without `anyway`. Were the consent kept, `located` would skip
// `checking`, and the last `passed` would end in `polling`. `toEqual` ignores the undefined
// `position` that `located` leaves behind.
it('lets the consent to warnings count for one attempt only', () => {
  const failed = [...untilUpload, warned, anyway(), located, ended];
  expect([...failed, ...untilUpload].reduce(advance, IDLE)).toEqual({ step: 'uploading', submission: 'claim' });
});
