/*
 * Checks the store from outside: actions go in through dispatch, and only the resulting state is
 * looked at. Most cases dispatch a few actions in order to a new store and compare one part of the
 * base data with the expected value. Together they fix the rules for missing data, for repeated
 * updates to the same key, and for which objects must stay the same ones. The order of the
 * dispatched actions matters, since several rules are about whether the earlier or the later value
 * wins.
 */
import { describe, expect, it } from 'vitest';
import { DefaultBaseUrl } from '@/common/enums';
import { createAppStore, type StoreAction } from '.';
import * as actions from './actions';

/**
 * Makes a new store on each call, so no test sees another's state. Called without actions, it
 * gives the initial state to compare with.
 */
function stateAfter(...dispatched: StoreAction[]) {
  const store = createAppStore();
  for (const action of dispatched) store.dispatch(action);
  return store.getState();
}

const baseDataAfter = (...dispatched: StoreAction[]) => stateAfter(...dispatched).baseDataReducer;

describe('the store', () => {
  it('has a type of its own for each creator, and survives missing data in each', () => {
    // The actions module exports reducers too, told apart only by the end of their names. Every
    // other export is taken for a creator and called.
    const creators = Object.entries(actions).filter(([name]) => !name.endsWith('Reducer'));
    const empty = creators.map(([, create]) => (create as (data: undefined) => StoreAction)(undefined));
    // A set drops repeats, so two creators sharing a type would make it one smaller than the
    // number of creators.
    expect(new Set(empty.map(({ type }) => type)).size).toBe(creators.length);

    const { baseDataReducer, claimHeaderReducer } = stateAfter(...empty);
    expect(claimHeaderReducer).toEqual(stateAfter().claimHeaderReducer);
    // Two fields do change on missing data: the base URL takes the default, and the helper
    // configuration counts as loaded.
    expect(baseDataReducer).toEqual({ ...baseDataAfter(), base_url: DefaultBaseUrl, ai_helper_config_loaded: true });
  });

  it('keeps a document as the very object it was given, and leaves the other slices alone', () => {
    const store = createAppStore();
    const before = store.getState();
    store.dispatch({ type: 'UNKNOWN' });
    // Compared by identity: an unknown action must give back the same state object, or subscribers
    // would see a change where there is none.
    expect(store.getState()).toBe(before);

    const claim = { claim_line: [{ receipt_amount: 1 }] };
    store.dispatch(actions.updateClaimHeaderDataAction(claim));
    expect(store.getState().claimHeaderReducer.claim_header).toBe(claim);
    // The store holds the caller's own object, so freezing it would make the caller's later writes
    // fail.
    expect(Object.isFrozen(claim)).toBe(false);
    expect(store.getState().baseDataReducer).toBe(before.baseDataReducer);
  });

  it('merges master data by id: the newer record in the older place', () => {
    const { departments, gl_period } = baseDataAfter(
      actions.updateDepartmentListDataAction([{ department_id: 5, department_name: 'Old' }, { department_id: 2 }]),
      actions.updateDepartmentListDataAction([{ department_id: 9 }, { department_id: 5, department_name: 'New' }]),
      { type: 'GL_PERIOD', data: [{ period_id: 0 }, { period_id: '3' }, null, {}, { period_id: 4 }] },
    );
    // 5 keeps its first place although the second list names it after 9; only the new id 9 goes to
    // the end.
    expect(departments.list).toEqual([5, 2, 9]);
    expect(departments.hash[5]?.department_name).toBe('New');
    // Of the five records only id 4 is kept: 0, the string '3', null and a record without an id
    // are all dropped.
    expect(gl_period.list).toEqual([4]);
  });

  it('makes an empty or broken profile code null and keeps the others', () => {
    const entry = (profile_code: string, value: string) => ({ profile_code, value });
    const { profile } = baseDataAfter(
      actions.updateProfileCodeAction([entry('invoice', '{"a":1}'), entry('user_interface', '{"b":2}')]),
      actions.updateProfileCodeAction([entry('broken', '{'), entry('user_interface', ''), entry('last', '[1]')]),
    );
    // The lone brace cannot be parsed and becomes null without stopping the entries after it. The
    // second update replaces user_interface, while invoice, which it does not mention, stays.
    expect(profile).toEqual({ invoice: { a: 1 }, broken: null, user_interface: null, last: [1] });
  });

  it('keeps the first value of a switch, and only the attachments that are being typed', () => {
    const typing = { status: 'Y', session_uuid: 's' } as const;
    const state = baseDataAfter(
      actions.updateSysConfigDataAction({ AI001_ai_approval: false }),
      actions.updateSysConfigDataAction({ AI001_ai_approval: true, IAA001_ai_assist: true }),
      actions.updateAiAttachmentTypeHashDataAction({ a: typing, b: typing, c: { status: 'Y' } }),
      actions.updateAiAttachmentTypeHashDataAction({ a: { status: 'N' } }),
    );
    // The first value wins even when it is false, so the store has to test whether the key is
    // there, not whether its value is true.
    expect(state.sys_config).toEqual({ AI001_ai_approval: false, IAA001_ai_assist: true });
    // c is left out because it has no session_uuid, and a goes when its status turns to N.
    expect(state.ai_attachment_type_hash).toEqual({ b: typing });
  });

  it('takes statuses for the document type 0, but no empty list', () => {
    const data = [{ status_code: 'approved' }];
    const { status } = baseDataAfter(
      actions.updateStatusDataAction({ headerTypeId: 0, data }),
      actions.updateStatusDataAction({ headerTypeId: 0, data }),
      actions.updateStatusDataAction({ headerTypeId: 4, data: [] }),
    );
    // Two updates for type 0 list it once, and type 4 with its empty list leaves no trace in list
    // or hash.
    expect(status).toEqual({ list: [0], hash: { 0: data } });
  });

  it('sorts the shortcuts without changing the given list', () => {
    const given = [
      { cid: 1, note: '', sequence_num: 10 },
      { cid: 2, note: '', sequence_num: 2 },
      { cid: 3, note: '' },
    ];
    // The numbers are compared as numbers: 2 comes before 10, which text order would reverse. The
    // shortcut without a number comes first.
    expect(baseDataAfter(actions.updateShortcutAction(given)).shortcut.map(({ cid }) => cid)).toEqual([3, 2, 1]);
    expect(given[0]?.cid).toBe(1);
  });
});
