/*
 * Sets up documents at chosen points between draft and decision, nearly all of them for alice. A
 * situation writes into the given state through draft, submitted or approved, and each call of
 * decided then adds one more answer, so the number of calls fixes how far a document has come.
 * Flags, switches and shared types that a situation needs go into the same state before its
 * documents are written.
 */
import { findType, TYPE } from '../company/documentTypes';
import { USER } from '../company/people';
import { revise } from '../documents/ownerActions';
import { replaceShares } from '../documents/shares';
import { inTurn, times } from '../lists';
import { goods, purchase, trip } from './ordinaryDay';
import { forAlice, type Situations } from './situation';
import { aged, approved, as, decided, draft, line, submitted } from './stage';

/** On the second line, so that a change of its amount has a result to show. */
const VAT_6 = 723;

/**
 * Builds a situation rather than a document: the lines are made inside the callback, once there is
 * a state to put them in.
 */
const claimOf = (count: number) =>
  forAlice(`A draft of ${count} lines`, (state) => {
    // Types take turns and amounts run from 10 to 99, then start again, so the line at index 90 is
    // 10 once more. Spreading the false that other indexes give adds no field, which leaves the
    // tax code on index 1 alone.
    const lines = times(count, (index) =>
      line(inTurn(['taxi', 'meal', 'office', 'other'] as const, index), 10 + (index % 90), {
        comments: `Line ${index + 1}`,
        ...(index === 1 && { tax_code_id: VAT_6 }),
      }),
    );
    draft(as(state, 'alice'), `Claim of ${count} lines`, lines);
  });

export const claimSituations: Situations = {
  claimOf5Lines: claimOf(5),
  claimOf50Lines: claimOf(50),
  claimOf500Lines: claimOf(500),
  extraApprovers: forAlice('A draft of a trip with three extra approvers, two of them in one step', (state) => {
    // Each inner list is one step. Ivy and Grace share the first step, and Jack has the second to
    // himself.
    const sequence_array = [
      [
        { type: 'P', user_id: USER.ivy, reason: 'Knows the customer' },
        { type: 'C', user_id: USER.grace },
      ],
      [{ type: 'P', user_id: USER.jack }],
    ];
    draft(as(state, 'alice'), 'Fair in Beijing', [line('taxi', 45)], { ...trip(TYPE.travelClaim, 5), sequence_array });
  }),
  purchaseDraft: forAlice('A draft of a purchase, whose cost can be shared between budgets', (state) => {
    draft(as(state, 'alice'), 'Demo laptops', [goods('Laptop', 2, 6500)], purchase);
  }),
  warningRule: forAlice('A draft that a rule warns of when it is submitted', (state) => {
    draft(as(state, 'alice'), 'Dinner with dealers', [line('meal', 1280), line('taxi', 45)]);
  }),
  blockingRule: forAlice('A draft that a rule blocks when it is submitted', (state) => {
    // The meal of 1,280 is the same as in the draft that only warns; the office line of 7,999 is
    // what this one adds.
    draft(as(state, 'alice'), 'New laptop', [line('office', 7999), line('meal', 1280)]);
  }),
  lockOnSubmit: forAlice('A draft that is locked for a few seconds when it is submitted', (state) => {
    draft(as(state, 'alice'), 'A slow check', [line('taxi', 45)]);
  }),
  lockedDraft: forAlice('A submission that is still being checked, and ends with a warning', (state) => {
    // The lock goes onto the document that draft hands back, so the draft has to exist first.
    draft(as(state, 'alice'), 'A slow check with a warning', [line('meal', 1280)]).lock = {};
  }),
  locationRequired: forAlice('A draft in a company that wants to know where it is submitted', (state) => {
    // The setting is JSON text holding a list of type codes. If the type were not found, the text
    // would read [null] instead of raising an error.
    const clock_in_header_type = JSON.stringify([findType(TYPE.dailyClaim)?.type_code]);
    // Adds two flags and keeps the company's other ones.
    Object.assign(state.settings.companyFlags, { clock_in_company: 'Y', clock_in_header_type });
    draft(as(state, 'alice'), 'Taxi to the customer', [line('taxi', 45)]);
  }),
  auditWarning: forAlice('Audit assistance is on, and a rule warns of a draft when it is submitted', (state) => {
    // Replaces the whole list of switches, so a switch that is not named here is off in this
    // situation.
    state.settings.switches = ['AI001', 'IAA001'];
    draft(as(state, 'alice'), 'Dinner with dealers', [line('meal', 1280)]);
  }),
  rejectedClaim: forAlice('A claim that finance has rejected', (state) => {
    const claim = submitted(as(state, 'alice'), 'Team dinner', [line('meal', 860)]);
    // The inner call runs first: the claim is approved once, which takes it to finance, and the
    // outer call then rejects it there.
    decided(state, decided(state, claim, 'approved', 'Fine by me.'), 'rejected', 'Please attach the receipt.');
  }),
  changesRequested: forAlice('A claim that the manager wants changed', (state) => {
    const claim = submitted(as(state, 'alice'), 'Team dinner', [line('meal', 860)]);
    decided(state, claim, 'modifying', 'Drinks are not covered.');
  }),
  requestsToClose: forAlice('Documents → All: one request closes, one warns, one cannot be closed', (state) => {
    // The three requests have the same line, amount and period. Only the description tells them
    // apart, so these texts should not be reworded casually.
    for (const description of ['Trip with disputed costs', 'Trip with unsettled costs', 'Finished trip']) {
      approved(as(state, 'alice'), description, [line('train', 553)], trip(TYPE.travelRequest, 10));
    }
  }),
  rejectedRevision: forAlice('Documents → All: an approved travel request whose revision was rejected', (state) => {
    const request = approved(as(state, 'alice'), 'Finished trip', [line('train', 553)], trip(TYPE.travelRequest, 10));
    // A copy of the approved content with one field changed, so the request keeps its own
    // description while the revision proposes the longer trip.
    const new_value = { ...request.content, description: 'Much longer trip' };
    revise(state, request, { revision_status: 'submitted', new_value });
    // The request was approved before it was revised, so this answer falls on the revision. The
    // order approve, revise, reject must stay.
    decided(state, request, 'rejected', 'That is too long.');
  }),
  financeMayEdit: {
    description: 'A purchase waits for finance, who may change its cost centre',
    user: 'carol',
    arrange(state) {
      // One approval moves the purchase past the manager, and it stops at finance, where carol
      // finds it.
      decided(state, submitted(as(state, 'david'), 'Mice', [goods('Mouse', 2, 60)], purchase), 'approved');
    },
  },
  sharedDocuments: forAlice('Documents → Share: a travel request and a claim, shared by colleagues', (state) => {
    state.settings.sharedTypes = [TYPE.travelRequest, TYPE.dailyClaim];
    approved(as(state, 'alice'), 'Fair in Beijing', [line('train', 553)], trip(TYPE.travelRequest, 10));
    const shared = [
      approved(as(state, 'david'), 'Dealers in the north', [line('train', 420)], trip(TYPE.travelRequest, 10)),
      approved(as(state, 'emma'), 'Team lunch', [line('meal', 320)]),
    ];
    // Every document is shared in the name of its own owner, David or Emma, and alice is the one
    // person it is shared with.
    for (const document of shared)
      replaceShares({ state, userId: document.owner }, document, [{ share_type: 'U', share_id: USER.alice }]);
  }),
  manyDocuments: forAlice('120 own documents: drafts, submitted and approved ones', (state) => {
    // Draft, submitted and approved take turns, which gives 40 of each. The age falls from 120 for
    // "Claim 1" to 1 for "Claim 120", so higher numbers are newer.
    times(120, (index) => {
      const write = inTurn([draft, submitted, approved], index);
      return aged(120 - index, write(as(state, 'alice'), `Claim ${index + 1}`, [line('taxi', 20 + index)]));
    });
  }),
};
