/** The compiler is the judge here: it fails on every marked line that it would accept. */
import { expectTypeOf, test } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { ScreenParams } from './declared';
import { testNavigator } from './testNavigator';

const { push, navigate, handBack } = testNavigator();

test('a screen is opened with what it takes', () => {
  push('WebView', { source: { uri: 'https://example.com' } });
  // @ts-expect-error The source is required.
  push('WebView');
  // @ts-expect-error It would open the page too.
  navigate('WebView');

  push('UserPicker', { edit_type: 'receipt_giving' });
  // @ts-expect-error No such way back.
  push('UserPicker', { edit_type: 'recipt_giving' });

  push('WorkflowApprover', { EditType: 'forward', Root: 'ClaimMain', path_id: 3 });
  // @ts-expect-error No such parameter.
  push('WorkflowApprover', { EditType: 'forward', Root: 'ClaimMain', pth_id: 3 });
  // @ts-expect-error A screen that declares nothing takes nothing.
  push('MainTab', { title: '' });
});

test('a screen is handed what it receives', () => {
  handBack('ApprovalList', { ApprovalRefreshFlag: true });
  // @ts-expect-error The inbox would ignore it.
  handBack('ApprovalList', { refreshFlag: true });
  // @ts-expect-error A screen that declares nothing receives nothing.
  handBack('WebView', { RefreshFlag: true });
});

test('a Root is checked at both ends', () => {
  const params: ScreenParams<'WorkflowAddQuery'> = { Root: 'ClaimMain' };
  const { Root } = params;
  handBack(Root, { RefreshFlag: true });
  // @ts-expect-error Not every Root of that screen receives it.
  handBack(Root, { SuccessiveActiveFlag: true });
  // @ts-expect-error The inbox takes no column's value.
  push('CityPicker', { EditType: 'document_modify', Root: 'ApprovalList' });
});

test('a member that the contract lacks takes brackets', () => {
  const claim: ClaimHeader = {};
  expectTypeOf(claim['column1']).toBeUnknown();
  // @ts-expect-error No such member.
  expectTypeOf(claim.docment_id).toBeUnknown();
});
