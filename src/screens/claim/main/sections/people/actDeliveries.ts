/** Delivery numbers are edits of a claim that can be edited, and otherwise go to the server at once. */
import type { Delivery } from '@contract/claim';
import { generateNewDelivery } from '@/common/delivery';
import { asText } from '@/common/json';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { addRemoteDelivery, deleteRemoteDelivery } from '@/services/api/deliveries';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { send } from '@/services/sending';
import { editClaim } from '../../bridge/edit';
import { getDeliverySetup, isClaimEditable } from '../../facts/rights';
import { updateClaim } from '../../opening/fetchClaim';
import type { ClaimScreen, ClaimView } from '../../screen/types';

export const scanDelivery = () => _ShowNativePicker_(null, 'deliveries', 'scan_bar_code', null);

export function typeDelivery(view: ClaimView): void {
  _ShowNativePicker_(null, 'deliveries', 'pop_text_input', {
    title: t('Delivery.EditNum'),
    required_flag: 'Y',
    placeholder: t('Delivary.DeliveryNumIsRequired'),
    button_title: t(isClaimEditable(view) ? 'button.done' : 'button.submit'),
    button_color: Colors.DefaultTint,
  });
}

/** No number fits a pattern that can't be read. */
function fits(number: string, pattern: string): boolean {
  try {
    return new RegExp(pattern).test(number);
  } catch {
    return false;
  }
}

const linkTypeOf = (view: ClaimView) => asText(getDeliverySetup(view)['link_type']);

function editDeliveries(screen: ClaimScreen, change: (held: readonly Delivery[]) => readonly Delivery[]) {
  return editClaim(screen, ({ deliveries }) => [{ path: 'deliveries', value: change(deliveries ?? []) }]);
}

/** After a failure too the claim is loaded again, to show what the server holds. */
async function changeOnServer(screen: ClaimScreen, busy: string, change: typeof addRemoteDelivery, number: string) {
  const [headerId, linkType] = [screen.claim.header_id, linkTypeOf(screen)];
  if (!headerId || !linkType) return;
  const { done, failure } = await send(screen.navigator, { busy, request: () => change(number, headerId, linkType) });
  if (done || failure) await updateClaim(screen);
}

export async function addDelivery(screen: ClaimScreen, entered: string): Promise<void> {
  const number = entered.trim();
  if (!fits(number, asText(getDeliverySetup(screen)['delivery_num_validation_condition'])))
    return _HandleError_('', t('MSG.DeliveryNumValidationError'));
  const linkType = linkTypeOf(screen);
  if (!number || !linkType) return;
  if (!isClaimEditable(screen)) return changeOnServer(screen, t('HUD.Submitting'), addRemoteDelivery, number);
  await editDeliveries(screen, (held) =>
    held.some(({ delivery_num }) => delivery_num === number) ? held : [...held, generateNewDelivery(number, linkType)],
  );
}

export function deleteDelivery(screen: ClaimScreen, number: string): Promise<unknown> {
  return isClaimEditable(screen)
    ? editDeliveries(screen, (held) => held.filter(({ delivery_num }) => delivery_num !== number))
    : changeOnServer(screen, t('HUD.Deleting'), deleteRemoteDelivery, number);
}
