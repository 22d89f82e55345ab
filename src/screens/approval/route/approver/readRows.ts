/*
 * Decides which rows the approver editor shows for an edit type, and in what order. Rows are plain
 * data: the screen picks a component by type and uses the title as the React key, so titles within
 * one list have to differ. The closing box also depends on the form, so it comes and goes as the
 * order type changes.
 */
import { t, type TextKey } from '@/i18n';
import { addAsApproverTitle } from '../pickers';
import { choosesFallbackType, offersClosingQueries, type ApproverForm, type Params } from './readForm';

export type UserPickerType = 'approve' | 'copy' | 'transfer';

/**
 * Extra fields belong to one type each, so code has to narrow the type before reading picker_type
 * or required_flag.
 */
export type EditRow = { title: string } & (
  | { type: 'user_picker'; picker_type: UserPickerType }
  | { type: 'text_input'; required_flag?: string }
  | { type: 'order_type' | 'position_picker' | 'check_box' | 'workflow_node_picker' | 'fallback_type_picker' }
);

function peopleRows(withPositions: boolean): EditRow[] {
  const approvers: EditRow[] = withPositions
    ? [
        { type: 'user_picker', picker_type: 'approve', title: addAsApproverTitle('user') },
        { type: 'position_picker', title: addAsApproverTitle('position') },
      ]
    : [{ type: 'user_picker', picker_type: 'approve', title: t('Approver.PickerType.addAsApproval') }];
  return [
    ...approvers,
    { type: 'user_picker', picker_type: 'copy', title: t('Approver.PickerType.addAsCC') },
    { type: 'text_input', title: t('Approver.AddReason') },
  ];
}

export function readRows(params: Params, form: ApproverForm, withPositions: boolean): EditRow[] {
  // Gives a list of one row or none, so an optional row can be spread in its place.
  const rowIf = (isShown: boolean, type: 'check_box' | 'fallback_type_picker', title: TextKey): EditRow[] =>
    isShown ? [{ type, title: t(title) }] : [];
  // Tests the same condition as the request body does for close_child, so a tick is sent only
  // while its box is offered.
  const closing = (title: TextKey) => rowIf(offersClosingQueries(params, form), 'check_box', title);

  // There is no default: with strict null checks, a new edit type without a case fails to compile
  // because the function could end without a return.
  switch (params.EditType) {
    case 'claim_approver':
      return peopleRows(withPositions);
    case 'approval_approver':
      return [
        { type: 'order_type', title: t('Approver.OrderType') },
        ...peopleRows(withPositions),
        ...closing('Approver.ClosePendingQueryExtraApprover'),
      ];
    case 'forward':
      return [
        { type: 'user_picker', picker_type: 'transfer', title: t('Approver.PickerType.transferTo') },
        { type: 'text_input', title: t('Approver.TransferReason') },
        ...closing('Approver.ClosePendingAfterTransfer'),
      ];
    case 'fallback':
      return [
        ...rowIf(choosesFallbackType(params), 'fallback_type_picker', 'Approver.PickerType.fallback.type'),
        { type: 'workflow_node_picker', title: t('Approver.PickerType.fallback.node') },
        { type: 'text_input', title: t('Approver.FallbackReason'), required_flag: params.require_reason ?? 'N' },
      ];
  }
}

/**
 * Fallback has no entry, so its title has to come with the params. A title in the params also wins
 * over the ones here.
 */
const TITLES: Partial<Record<Params['EditType'], TextKey>> = {
  claim_approver: 'Approver.EditExtraApprover',
  approval_approver: 'Approver.EditWorkflow',
  forward: 'button.transfer',
};

export function readTitle({ title, EditType }: Params): string {
  const usual = TITLES[EditType];
  return title ?? (usual ? t(usual) : '');
}
