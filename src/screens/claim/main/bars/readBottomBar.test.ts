/*
 * Pins down which buttons and extra entries the bottom bar has for a given claim, document type,
 * company and way of opening it. Each case is turned into a test screen, readBottomBar is run on
 * it, and the titles are compared as one joined text, which also fixes their order. The platform
 * test goes through the real store instead, and the last one through the screen's state.
 */
import { expect, it, vi } from 'vitest';
import type { CompanyInterface } from '@contract/api/profile';
import type { ClaimHeader } from '@contract/claim';
import type { HeaderType } from '@contract/config';
import type { WorkflowStatus } from '@contract/workflow';
import { translations } from '@/i18n';
import { store } from '@/store';
import { updatePlatformDataAction, updatePlatformItemHashAction } from '@/store/actions';
import type { ClaimRouteParams } from '../screen/state';
import { testScreen } from '../screen/testScreen';
import type { ClaimScreen } from '../screen/types';
import { readBottomBar } from './readBottomBar';

// The expected titles are the English texts, so the language has to be fixed before a bar is read.
translations.setLanguage('en_US');

/**
 * What a case leaves out stays undefined or empty, so each row names just the settings that its
 * result depends on.
 */
interface Case {
  claim?: ClaimHeader;
  type?: HeaderType;
  company?: CompanyInterface;
  params?: ClaimRouteParams;
}

/**
 * Makes a screen whose store holds the type and the company of the case. The claim gets type 1,
 * the key under which the type is filed.
 */
function screenOf({ claim, type, company, params }: Case): ClaimScreen {
  const screen = testScreen({ claim: { header_type_id: 1, ...claim } }, params);
  // Read before the getter is replaced, because the mocked store is spread from the real one.
  const state = screen.store;
  vi.spyOn(screen, 'store', 'get').mockReturnValue({
    ...state,
    baseDataReducer: { ...state.baseDataReducer, profile: { company_interface: company } },
    globalConfigReducer: { ...state.globalConfigReducer, global_header_types: { list: [1], hash: { 1: type ?? {} } } },
  });
  return screen;
}

/**
 * A bar without actions passes undefined here, which becomes the empty text, the same as an empty
 * list.
 */
const titles = (items: readonly { title: string }[] = []) => items.map(({ title }) => title).join(', ');
/**
 * Numbers the nodes from 1, one node to a step: route('approved', 'approving') has an approved
 * node at step 1 and one still approving at step 2.
 */
const route = (...statuses: WorkflowStatus[]): ClaimHeader => ({
  status: 'submitted',
  workflow: statuses.map((status, index) => ({ path_id: index + 1, sequence_num: index + 1, status })),
});
/**
 * The pathId of 1 fits the first node that route makes, so the first status of a route is that of
 * the approver.
 */
const params = { ApproveFlag: true, pathId: 1 };
const approving = { params, claim: route('approving') };
/**
 * Withdrawal is allowed by the type here, so the history rows differ by the route alone.
 */
const history = { params: { ...params, ApproveHistoryFlag: true }, type: { allow_workflow_withdraw: 'Y' } } as const;

// Neighbouring rows mostly differ in one setting, which shows what that setting does. An empty
// type has no staff_flag, hence Save without Submit in the first row. In the history rows the next
// step decides: still approving allows Withdraw, already approved does not, whatever the third
// node says.
it.each<[Case, string]>([
  [{}, 'Save'],
  [{ type: { staff_flag: 'Y' }, claim: { status: 'withdrawed' } }, 'Save, Submit'],
  [{ claim: { status: 'submitted', path_status: 'modifying' } }, 'Withdraw, Submit Modification'],
  [{ claim: route('approved') }, 'Withdraw'],
  [{ claim: route('approved'), company: { disable_withdraw_after_approved_step: 'Y' } }, ''],
  [{ claim: route(), type: { allow_withdraw: 'N' } }, ''],
  [{ claim: { status: 'checked' } }, ''],
  [{ claim: { status: 'checked' }, company: { always_allow_withdraw_before_approved: 'Y' } }, 'Withdraw'],
  [{ claim: { status: 'approved' }, type: { close_flag: 'Y', close_name: 'Settle' } }, 'Settle'],
  [{ claim: { status: 'approved', new_version: { revision_status: 'incomplete' } } }, 'Save'],
  [{ claim: { status: 'approved', new_version: { revision_status: 'submitted' } } }, 'Withdraw'],
  [{ claim: { status: 'rejected' } }, 'Edit'],
  [{ params: { ShareFlag: true } }, ''],
  [{ params: { ViewOnlyFlag: true } }, ''],
  [{ params: { ...params, RelatedViewOnly: true } }, 'Back To Current Approval'],
  [{ ...approving, type: { allow_fallback: '3' } }, 'Reject, Approve'],
  [{ ...approving, type: { allow_fallback: '4' } }, 'Fallback, Reject, Approve'],
  [{ ...approving, type: { forward_approver_flag: 'Y' } }, 'Reject, Approve, Transfer'],
  [{ ...approving, company: { approval_back_modification_enabled: 'Y' } }, 'Reject and Modify, Reject, Approve'],
  [{ ...approving, type: { allow_fallback: '2', forward_approver_flag: 'Y' } }, 'Reject, Approve, More'],
  [{ params, claim: route('copied') }, 'Confirm'],
  [{ ...history, claim: route('approved', 'approving', 'approved') }, 'Withdraw'],
  [{ ...history, claim: route('approved', 'approved', 'approving') }, ''],
])('%j has the buttons "%s"', (given, expected) => {
  // The comparison covers actions alone; the extra entries have their own tests below.
  expect(titles(readBottomBar(screenOf(given)).actions)).toBe(expected);
});

// The document offers platform items only when its type and status are both listed for the
// platform, here type 1 and "approved".
it('offers the travel platforms of the document, a single one by its name', () => {
  const screen = testScreen({ claim: { header_type_id: 1, header_id: 9, status: 'approved' } });
  const extrasWith = (...names: string[]) => {
    const value = { header: names.map((title) => ({ title })) };
    // The key joins the platform, the header type, the status and the header_id of the claim
    // above, so a change to one of them has to be made in both places.
    store.dispatch(updatePlatformItemHashAction({ key: 'book_1_approved_9', value }));
    return titles(readBottomBar(screen).extraActions);
  };
  store.dispatch(updatePlatformDataAction({ book: { header_type_ids: [1], status: ['approved'] } }));
  // No item gives no entry, one lends its own title, and two share the general one.
  expect([extrasWith(), extrasWith('Rail'), extrasWith('Rail', 'Air')]).toEqual(['', 'Rail', 'Booking']);
});

it('folds the views of an approver from five on', () => {
  const screen = screenOf({ params, claim: { budget_type: 'P', internal_type: 'claim' } });
  const viewsWith = (...names: string[]) => {
    // Each name becomes one view, with its index as the id. Budget and History Data come from the
    // claim and the params, so two names make four views and three make five.
    screen.setState({ bi_approve: names.map((name, id) => ({ id, name })) });
    return titles(readBottomBar(screen).extraActions);
  };
  expect(viewsWith('A', 'B')).toBe('Budget, History Data, A, B');
  // At five views the first two stay, and A, B and C move behind Others.
  expect(viewsWith('A', 'B', 'C')).toBe('Budget, History Data, Others');
});
