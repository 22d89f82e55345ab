/*
 * Brings claims to chosen points on their approval route, so that picking, adding, asking, sending
 * back and reminding can each be tried. The situations that pick approvers share one draft and
 * differ in the company settings put in place before it. Those further along start from a
 * submitted claim and take decisions on it in turn. Each decision works on the document the
 * previous one returned, so their order fixes where the claim stands.
 */
import { ask } from '../approval/additions';
import { TYPE } from '../company/documentTypes';
import { USER } from '../company/people';
import type { State } from '../state';
import { trip } from './ordinaryDay';
import type { Situations } from './situation';
import { aged, as, decided, draft, line, submitted, waitingNode } from './stage';

const entertainment = { header_type_id: TYPE.entertainmentClaim };

/**
 * Stays a draft, because approvers are picked only when the claim is submitted.
 */
function dinnerDraft(state: State) {
  draft(as(state, 'alice'), 'Dinner with Eastgate Foods', [line('meal', 480)], entertainment);
}

/**
 * The first decision approves the claim and moves it on to the general manager. The second only
 * leaves a comment, so the claim goes on waiting there.
 */
function atGeneralManager(state: State) {
  const claim = submitted(as(state, 'alice'), 'Dealer banquet', [line('meal', 3200)], entertainment);
  return decided(state, decided(state, claim, 'approved'), 'commented', 'They are our largest dealers.');
}

export const routeSituations: Situations = {
  pickApprovers: {
    description: 'An entertainment claim, whose approvers are picked at submission',
    user: 'alice',
    arrange: dinnerDraft,
  },
  pickApproversInLines: {
    description: 'The same claim in a company whose routes run in parallel lines',
    user: 'alice',
    arrange(state) {
      // Set before the draft is written, so the claim starts out in a company that already has
      // parallel lines.
      state.settings.companyFlags['workflow_multi_line_flag'] = 'Y';
      dinnerDraft(state);
    },
  },
  pickUsersOnly: {
    description: 'The same claim in a company that hides its approvers, and lets nobody add a position',
    user: 'alice',
    arrange(state) {
      state.settings.companyInterface['hide_approver_in_claim_workflows'] = 'Y';
      state.settings.companyInterface['workflow_disable_add_position_flag'] = 'Y';
      dinnerDraft(state);
    },
  },
  approversInChanges: {
    description: 'A claim that the manager wants changed, in a company where its owner may add approvers meanwhile',
    user: 'alice',
    arrange(state) {
      state.settings.companyInterface['submit_modification_add_approver_enabled'] = 'Y';
      // The manager's decision is 'modifying', not a rejection, so the claim goes back to Alice to
      // be changed.
      decided(state, submitted(as(state, 'alice'), 'Team dinner', [line('meal', 860)]), 'modifying', 'Ask David, too.');
    },
  },
  approversOnDraft: {
    description: 'A travel claim, to which approvers can be added while it is written',
    user: 'alice',
    arrange: (state) => void draft(as(state, 'alice'), 'Trade fair', [line('taxi', 80)], trip(TYPE.travelClaim, 10)),
  },
  toForward: {
    description: 'Emma can forward a claim in the name of the general manager, whose question is still open',
    user: 'emma',
    arrange(state) {
      // The question needs the path_id of the node that is waiting, so the claim must already be
      // with the general manager. Nobody answers Jack's question here, which keeps it open.
      const { path_id } = waitingNode(atGeneralManager(state));
      ask(as(state, 'frank'), { path_id, approver_list: [USER.jack], question: 'Who came from Beijing?' });
    },
  },
  toSendBack: {
    description: 'Finance can send a claim back to either of two approvers',
    user: 'carol',
    // One more approval, after the comment, takes the claim past the general manager to finance.
    // Two approvers are then behind it.
    arrange: (state) => void decided(state, atGeneralManager(state), 'approved'),
  },
  toRemind: {
    description: 'A travel claim has waited for two days; its type allows a reminder every 24 hours',
    user: 'alice',
    // Aged two days, well past the 24 hours after which a reminder is allowed.
    arrange: (state) =>
      void aged(2, submitted(as(state, 'alice'), 'Trade fair', [line('taxi', 80)], trip(TYPE.travelClaim, 10))),
  },
};
