/*
 * Connects submission to the claim screen: loading takes up an unfinished submission, the approval
 * checks guard a decision, and a flag handed back submits despite warnings.
 */
import { showFailureOf } from '@/services/failures';
import type { Room } from '../screen/types';
import { passesApprovalChecks } from './actChecks';
import { resumeSubmission, submitAnyway } from './actSubmit';
import { LockNotice } from './LockNotice';

export const submitRoom: Room = {
  Overlay: LockNotice,
  // Nobody waits for a lock to end.
  onLoaded: (screen) => showFailureOf(resumeSubmission(screen)),
  mayDecide: passesApprovalChecks,
  onHandBack: (screen, { AiSubmitWarningConfirmFlag }) => AiSubmitWarningConfirmFlag && void submitAnyway(screen),
};
