/** Delivery numbers are edits of a claim that can be edited, and otherwise go to the server at once. */
import type { Maybe } from '@contract/base';
import type { Delivery } from '@contract/claim';
import { generateNewDelivery } from '@/common/delivery';
import { asText } from '@/common/json';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { addRemoteDelivery, deleteRemoteDelivery } from '@/services/api/deliveries';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { TextPrompt } from '@/services/host/TextPrompt';
import { send } from '@/services/sending';
import { editClaim } from '../../bridge/edit';
import { getDeliverySetup, isClaimEditable } from '../../facts/rights';
import { updateClaim } from '../../opening/fetchClaim';
import type { ClaimScreen, ClaimView } from '../../screen/types';

export const scanDelivery = () => _ShowNativePicker_(null, 'deliveries', 'scan_bar_code', null);

const promptOf = (screen: ClaimScreen) => screen.remember('deliveryPrompt', [], () => new TextPrompt('deliveries'));

export function typeDelivery(screen: ClaimScreen): void {
  promptOf(screen).ask({
    title: t('Delivery.EditNum'),
    required_flag: 'Y',
    placeholder: t('Delivary.DeliveryNumIsRequired'),
    button_title: t(isClaimEditable(screen) ? 'button.done' : 'button.submit'),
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
  if (!headerId || !linkType) return false;
  const { done, failure } = await send(screen.navigator, { busy, request: () => change(number, headerId, linkType) });
  if (done || failure) await updateClaim(screen);
  return done;
}

/** Answers whether the claim has the number now. */
async function addNumber(screen: ClaimScreen, number: string): Promise<boolean> {
  if (!fits(number, asText(getDeliverySetup(screen)['delivery_num_validation_condition']))) {
    _HandleError_('', t('MSG.DeliveryNumValidationError'));
    return false;
  }
  const linkType = linkTypeOf(screen);
  if (!number || !linkType) return false;
  const isIn = (held: Maybe<readonly Delivery[]>) => !!held?.some(({ delivery_num }) => delivery_num === number);
  if (isClaimEditable(screen))
    await editDeliveries(screen, (held) => (isIn(held) ? held : [...held, generateNewDelivery(number, linkType)]));
  else if (await changeOnServer(screen, t('HUD.Submitting'), addRemoteDelivery, number)) return true;
  // The reload shows a number that arrived although its answer was lost.
  return isIn(screen.claim.deliveries);
}

/** A scanned number that wasn't taken can be corrected in the popup, like a typed one. */
export function addDelivery(screen: ClaimScreen, entered: string): Promise<void> {
  return promptOf(screen).deliver(entered.trim(), (number) => addNumber(screen, number));
}

export function deleteDelivery(screen: ClaimScreen, number: string): Promise<unknown> {
  return isClaimEditable(screen)
    ? editDeliveries(screen, (held) => held.filter(({ delivery_num }) => delivery_num !== number))
    : changeOnServer(screen, t('HUD.Deleting'), deleteRemoteDelivery, number);
}
