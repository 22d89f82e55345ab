/*
 * Builds situations around approving: waiting claims, questions, earlier rounds, rule warnings and
 * audit results. Most use `forBob`, as the manager is the one who decides. The helpers drive the
 * same functions as the routes do, such as `submit`, `ask` and `decide`, so the order of calls
 * becomes the history of the document. Ageing a document between two steps sets them apart in
 * time.
 */
import { addApprovers, ask } from '../approval/additions';
import { decide } from '../approval/decisions';
import { TYPE } from '../company/documentTypes';
import { USER } from '../company/people';
import { submit } from '../documents/submission';
import { inTurn, times } from '../lists';
import { preferencesOf } from '../preferences';
import type { State } from '../state';
import { goods, hotelBillPicture, purchase, trip } from './ordinaryDay';
import { forBob, type Situations } from './situation';
import { aged, approved, as, decided, line, submitted, waitingNode } from './stage';

/**
 * The amount matters little to most callers, so it defaults to 120; the description often does
 * matter, as some rules go by it.
 */
const waiting = (state: State, description: string, amount = 120) =>
  submitted(as(state, 'alice'), description, [line('meal', amount)]);

/**
 * Bob asks from the node that waits for a decision. `user` is the person asked, either a colleague
 * or Alice, who owns the claim.
 */
function asking(user: number, state: State) {
  const claim = waiting(state, 'Lunch with Eastgate Foods');
  const { path_id } = waitingNode(claim);
  ask(as(state, 'bob'), { path_id, approver_list: [user], question: 'Were you there too?' });
}

function everyKindOfNode(state: State) {
  const request = submitted(as(state, 'alice'), 'Demo laptops', [goods('Laptop', 2, 6500)], purchase);
  // Rejecting, ageing by a day and submitting again leaves an earlier round behind the current
  // one.
  decided(state, request, 'rejected', 'Two are enough.');
  aged(1, request);
  submit(state, request, true);
  const bob = as(state, 'bob');
  // Fetched after the second submission, as the questions and additions below belong to the new
  // round.
  const node = waitingNode(request);
  const { path_id } = node;
  node.rich_text = ['I compared three offers.', 'This one includes three years of service.'];
  // Two people are asked but only Ivy answers below, so Jack's question stays open.
  ask(bob, { path_id, approver_list: [USER.ivy, USER.jack], question: 'Is this model good enough?' });
  // Looked up before `addApprovers` puts Ivy on the route a second time, so this finds the node
  // with her question.
  const answer = request.route.find(({ user_id }) => user_id === USER.ivy);
  decide(as(state, 'ivy'), { path_id: answer?.path_id, status: 'answered', note: 'Yes, easily.' });
  const added = [
    { user_id: USER.ivy, reason: 'Knows the hardware' },
    { user_id: USER.grace, type: 'C' },
  ];
  addApprovers(bob, { path_id, sequence_target: 1, sequence_array: [added] });
}

function rejectedTwice(state: State) {
  const claim = waiting(state, 'Lunch with Eastgate Foods');
  const node = waitingNode(claim);
  // Called before each later step, it pushes back what has happened so far. With six calls in all,
  // the first submission ends up six days old and the last one is new.
  const aDayPasses = () => aged(1, claim);
  aDayPasses();
  ask(as(state, 'bob'), { path_id: node.path_id, approver_list: [USER.david], question: 'Were you there too?' });
  aDayPasses();
  const answer = claim.route.find(({ user_id }) => user_id === USER.david);
  decide(as(state, 'david'), { path_id: answer?.path_id, status: 'answered', note: 'No, I was away.' });
  // Each reason makes one round of rejection and new submission, so the claim ends up waiting
  // again.
  for (const reason of ['Please name the guests.', 'One guest is still missing.']) {
    aDayPasses();
    decided(state, claim, 'rejected', reason);
    aDayPasses();
    submit(state, claim, true);
  }
}

function auditedClaim(state: State) {
  // The switches are set first, so audit assistance is already on when the claim is submitted.
  state.settings.switches = ['AI001', 'IAA001'];
  submitted(as(state, 'alice'), 'Dealer conference', [
    line('hotel', 1166, { attachments: [hotelBillPicture] }),
    line('meal', 1280),
    line('meal', 96),
  ]);
}

export const approvalSituations: Situations = {
  threeWaiting: forBob('Three plain claims wait for the manager', (state) => {
    // The ages run 3, 2, 1 and the amounts 100, 101, 102, so the claims differ in both.
    times(3, (index) => aged(3 - index, waiting(state, `Lunch ${index + 1}`, 100 + index)));
  }),
  inboxOfThousands: forBob('3,000 documents wait for the manager, who has decided on 120', (state) => {
    const owners = (['alice', 'david', 'emma', 'jack'] as const).map((user) => as(state, user));
    // Ages run from 200 down to 81, which puts these decided claims before all the waiting ones.
    times(120, (index) =>
      aged(200 - index, approved(inTurn(owners, index), `Earlier claim ${index + 1}`, [line('taxi', 30)])),
    );
    // Fifty claims share a day: ages fall from 60 to 0.02 in steps of 0.02. Every third claim is a
    // travel claim, and amounts run from 10 to 909 before they repeat.
    times(3000, (index) => {
      const header = index % 3 === 0 ? trip(TYPE.travelClaim, 70) : {};
      const claim = submitted(inTurn(owners, index), `Claim ${index + 1}`, [line('taxi', 10 + (index % 900))], header);
      return aged((3000 - index) / 50, claim);
    });
  }),
  approvalWarning: forBob('A rule warns when the claim is approved', (state) => {
    // Only the description differs from the next situation, so the wording is what brings about
    // the warning here and the stop there. Rewording it would change the outcome.
    waiting(state, 'An urgent lunch');
  }),
  approvalBlocked: forBob('A rule stops the approval of the claim', (state) => {
    waiting(state, 'Lunch on a frozen budget');
  }),
  batchWithOneFailing: forBob('Of three waiting claims the second cannot be approved', (state) => {
    // The second description is the one that stops approval; the claims around it are ordinary, so
    // a batch partly succeeds.
    ['Lunch 1', 'Lunch on a frozen budget', 'Lunch 3'].forEach((description, index) =>
      aged(3 - index, waiting(state, description)),
    );
  }),
  sensitiveWord: forBob('A claim to comment on: "gift" needs confirming, "bribe" is blocked', (state) => {
    waiting(state, 'Flowers for a customer');
  }),
  openQuestion: {
    description: 'The manager has asked David a question',
    user: 'david',
    arrange: (state) => asking(USER.david, state),
  },
  questionToOwner: {
    description: 'The manager has asked Alice about her claim',
    user: 'alice',
    arrange: (state) => asking(USER.alice, state),
  },
  waitingForDeputy: {
    description: 'A large claim waits for the general manager, in whose place Emma approves',
    user: 'emma',
    // The first approval is given here, so the claim has moved on to the next approver. `void`
    // drops the result, as `arrange` returns nothing.
    arrange: (state) => void decided(state, waiting(state, 'Dinner at the trade fair', 3200), 'approved'),
  },
  allInboxTabs: forBob('Something to approve, to comment on and to take note of', (state) => {
    const header = { sequence_array: [[{ user_id: USER.bob, type: 'C' }]] };
    submitted(as(state, 'ivy'), 'Conference ticket', [line('other', 600)], header);
    const request = submitted(as(state, 'ivy'), 'Test phones', [goods('Phone', 2, 900)], purchase);
    // The route exists only once the request is submitted, so its nodes of type O are given to Bob
    // afterwards.
    for (const node of request.route) if (node.type === 'O') node.user_id = USER.bob;
    waiting(state, 'Dinner with dealers', 1280);
  }),
  richRoute: forBob('A route with an earlier round, questions, added people and a long comment', everyKindOfNode),
  earlierRounds: forBob('A claim that was rejected twice, the first time after a question', rejectedTwice),
  earlierRoundsMultiLine: forBob('The same rounds in a company that shows parallel lines', (state) => {
    state.settings.companyFlags['workflow_multi_line_flag'] = 'Y';
    rejectedTwice(state);
  }),
  auditResults: forBob('Audit assistance is on; a claim has system, manual and AI results', auditedClaim),
  auditResultsByRule: forBob('The same results for a manager who has them grouped by rule', (state) => {
    auditedClaim(state);
    // The profile is stored as JSON text, so the object is turned into a string first.
    const preferences = JSON.stringify({ intelligent_approval_assistant_view: 'RG' });
    preferencesOf(as(state, 'bob')).profiles.set('user_interface', preferences);
  }),
  auditWarnsOfClose: {
    description: 'Documents → All: audit assistance is on, and a rule warns when Alice closes her request',
    user: 'alice',
    arrange(state) {
      state.settings.switches = ['AI001', 'IAA001'];
      approved(as(state, 'alice'), 'Trip with unsettled costs', [line('train', 553)], trip(TYPE.travelRequest, 10));
    },
  },
  auditWarnsOfApproval: forBob('Audit assistance is on, and a rule warns of the approval', (state) => {
    state.settings.switches = ['AI001', 'IAA001'];
    waiting(state, 'An urgent lunch');
  }),
  auditStopsApproval: forBob('Audit assistance is on, and a rule stops the approval', (state) => {
    state.settings.switches = ['AI001', 'IAA001'];
    waiting(state, 'Lunch on a frozen budget');
  }),
};
