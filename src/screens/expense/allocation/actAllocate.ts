/** Every change is written to the working copy and to the claim at once, so leaving needs no commit. */
import type { Allocation, Share } from '@/common/claim/allocation';
import { oneAtATime } from '@/common/promises';
import { endEditing } from '@/services/endEditing';
import { t } from '@/i18n';
import { choose } from '@/services/alerts';
import { editDocument, settle } from '@/services/document/editing';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import type { AllocationParams } from '@/services/navigation/params/expense';
import { store } from '@/store';
import {
  addedAllocation,
  changedAmount,
  evenAllocation,
  hasTaxDifference,
  removedAllocation,
  taxAutoAllocation,
  type ItemizeRequest,
} from './edits';
import { readView, type AllocationView } from './readView';

export interface AllocationScreen {
  params: AllocationParams;
  navigator: Navigator;
}

const currentView = ({ params }: AllocationScreen) => readView(store.getState(), params);

/** The view once all that was typed has reached the claim. */
export async function settledView(screen: AllocationScreen): Promise<AllocationView> {
  await settle();
  return currentView(screen);
}

/** The request is worked out when its turn comes, from what the edits before it have left. */
async function run(screen: AllocationScreen, request: (allocation: Allocation) => ItemizeRequest): Promise<void> {
  await editDocument({
    place: 'working',
    edits: () => request(currentView(screen).allocation),
    into: ['working', 'main'],
  }).catch(_NetworkError_);
}

function runOnLine(screen: AllocationScreen, id: string, request: (share: Share) => ItemizeRequest): Promise<void> {
  return run(screen, (allocation) => allocation.shares.filter(({ line }) => line['_DE:id'] === id).flatMap(request));
}

export async function autoAllocate(screen: AllocationScreen): Promise<void> {
  const expenseId = currentView(screen).record?.expense_id;
  if (!expenseId) return;
  endEditing();
  await withBusy(() => run(screen, () => evenAllocation(expenseId)), t('HUD.Processing'));
}

export const addAllocation = oneAtATime(async (screen: AllocationScreen): Promise<void> => {
  const expenseId = currentView(screen).record?.expense_id;
  if (!expenseId) return;
  endEditing();
  await withBusy(() => run(screen, (allocation) => addedAllocation(allocation, expenseId)), t('HUD.Adding'));
});

export function changeAmount(screen: AllocationScreen, lineId: string, text: string): Promise<void> {
  return runOnLine(screen, lineId, (share) => changedAmount(share, text));
}

export function removeAllocation(screen: AllocationScreen, lineId: string): Promise<void> {
  endEditing();
  return runOnLine(screen, lineId, removedAllocation);
}

/** "No" leaves, while a tap beside the alert stays. */
const askAboutTax = () =>
  choose({ title: t('itemize.AutoAllocateTaxQuery') }, [
    { text: t('button.No'), style: 'cancel', answer: 'leave' },
    { text: t('button.Yes'), answer: 'adjust' },
  ]);

/** The header's back button. When the amount typed last is refused, its line stays in sight. */
export const finishAllocation = oneAtATime(async (screen: AllocationScreen): Promise<void> => {
  if (!(await settle())) return;
  const { editable, allocation } = currentView(screen);
  const answer = editable && hasTaxDifference(allocation) ? await askAboutTax() : 'leave';
  if (!answer) return;
  if (answer === 'adjust') await run(screen, taxAutoAllocation);
  screen.navigator.goBack();
});

/** The phone's back key and gesture ask nothing, but keep what was typed. */
export async function leaveAllocation(screen: AllocationScreen): Promise<void> {
  if (await settle()) screen.navigator.goBack();
}
