/** The company's master data, on which every document screen relies. */
import type { MenuEntry } from '@contract/api/profile';
import type { DisplayTexts } from '@contract/columns';
import type { AccumulationType, PayMethod } from '@contract/config';
import type { ExpenseSource, ReceiptType } from '@contract/expense';
import { asRecord, asText, isYes } from '@/common/json';
import { fetchPlatformData } from '@/services/api/booking';
import { fetchAiHelperConfig, fetchTranslationAll } from '@/services/api/home';
import { fetchFndPosition, fetchGlobalColumnAdvancedConfig } from '@/services/api/lookups';
import { fetchMenuUser, getCompanySwitchCheck } from '@/services/api/profile';
import { getInvoiceVerifyEnabled } from '@/services/api/receipts';
import { fetchValueList, getWebConfig } from '@/services/engine';
import { prefetchFiles } from '@/services/host/attachments';
import { fetchHeaderTypes, storeHeaderTypes } from '@/services/setup/headerTypes';
import { store } from '@/store';
import {
  updateAccumulationTypeDataAction,
  updateAiHelperConfigDataAction,
  updateDeliveryStatusAction,
  updateExpenseSourceAction,
  updateGlobalColumnAdvancedConfigAction,
  updateGlobalDisplayInfoAction,
  updateMenuUserAction,
  updatePayMethodDataAction,
  updatePlatformDataAction,
  updatePositionDataAction,
  updateReceiptTypeAction,
  updateSysConfigDataAction,
  updateVerifyEnabledInvoiceTypesAction,
  updateWorkflowErrorCodeAction,
  updateWorkflowStepAction,
} from '@/store/actions';

/** The receipt type that can be verified only where the company has booked it. */
const OPTIONALLY_VERIFIED_TYPE = '98';

/**
 * An answer without data counts as switched off. A failed call is not caught here, so it fails the
 * whole load.
 */
const isSwitchedOn = async (code: string) => isYes((await getCompanySwitchCheck(code)).data?.enabled_flag);

/** The server says no by failing. */
const verifiableTypes = () =>
  getInvoiceVerifyEnabled(OPTIONALLY_VERIFIED_TYPE).then(
    () => [OPTIONALLY_VERIFIED_TYPE],
    () => [],
  );

/**
 * Flattens two levels into one: `{ claim: { title: 'Claim' } }` becomes `{ claim_title: 'Claim'
 * }`. Should two pairs join to the same key, the later one wins.
 */
function toDisplayTexts(groups: unknown): DisplayTexts {
  return Object.fromEntries(
    Object.entries(asRecord(groups)).flatMap(([group, texts]) =>
      Object.entries(asRecord(texts)).map(([code, text]) => [`${group}_${code}`, asText(text)]),
    ),
  );
}

/** Stores all of it, or nothing when one load fails. `onMenus` is told the user's menus as soon as they are in. */
export async function loadMasterData(onMenus: (menus: MenuEntry[]) => void): Promise<void> {
  // Names and loads are matched by position, so a new load must be put at the same place in both
  // lists. All loads start at once, and one rejection skips everything after the wait; only
  // verifiableTypes turns a failure into a value. The two names ending in `ai_assist` and
  // `ai_approval` are also the keys under which the switches are stored, so renaming them changes
  // the stored data.
  const [
    headerTypes,
    receiptTypes,
    expenseSources,
    payMethods,
    accumulationTypes,
    workflowSteps,
    workflowErrorCodes,
    deliveryStatuses,
    platforms,
    translations,
    columnConfig,
    verifiable,
    positions,
    IAA001_ai_assist,
    AI001_ai_approval,
    assistants,
    menus,
  ] = await Promise.all([
    fetchHeaderTypes(),
    getWebConfig<ReceiptType>('receipt_type'),
    getWebConfig<ExpenseSource>('expense_source'),
    getWebConfig<PayMethod>('pay_method'),
    getWebConfig<AccumulationType>('accumulation_type'),
    fetchValueList('Workflow Step'),
    fetchValueList('Workflow Error Code'),
    fetchValueList('Delivery Status'),
    fetchPlatformData(),
    fetchTranslationAll(),
    fetchGlobalColumnAdvancedConfig(),
    verifiableTypes(),
    fetchFndPosition(),
    isSwitchedOn('IAA001'),
    isSwitchedOn('AI001'),
    fetchAiHelperConfig(),
    fetchMenuUser().then((entries) => {
      // Runs when this one call has answered, perhaps well before the others. The caller may
      // therefore have been told of menus that are not stored in the end, because another load
      // failed. An exception thrown by the callback fails the whole load as well.
      onMenus(entries);
      // Passed on so that the menus are stored together with the rest.
      return entries;
    }),
  ]);
  // Just the first entry is used. With an empty list this is undefined, and that is what gets
  // stored.
  const [assistant] = assistants;

  // Storing begins here, after the last wait, so a failed load leaves the earlier data untouched
  // as a whole.
  storeHeaderTypes(headerTypes);
  // Each action is dispatched by itself. A subscriber may thus see new receipt types beside old
  // payment methods for a moment, and should not rely on two of these parts changing together.
  [
    updateReceiptTypeAction(receiptTypes),
    updateExpenseSourceAction(expenseSources),
    updatePayMethodDataAction(payMethods),
    updateAccumulationTypeDataAction(accumulationTypes),
    updateWorkflowStepAction(workflowSteps),
    updateWorkflowErrorCodeAction(workflowErrorCodes),
    updateDeliveryStatusAction(deliveryStatuses),
    updatePlatformDataAction(platforms.data ?? {}),
    updateGlobalDisplayInfoAction(toDisplayTexts(translations.data?.data)),
    updateGlobalColumnAdvancedConfigAction(columnConfig.data),
    updateVerifyEnabledInvoiceTypesAction(verifiable),
    updatePositionDataAction(positions),
    updateSysConfigDataAction({ IAA001_ai_assist, AI001_ai_approval }),
    updateAiHelperConfigDataAction(assistant),
    updateMenuUserAction(menus),
  ].forEach((action) => store.dispatch(action));

  // The icon is fetched ahead of use and not waited for, so loadMasterData ends without regard to
  // it. No assistant, or one without an icon of its own, means nothing to fetch.
  const attachment_url = assistant?.custom_icon_attachment_url;
  if (attachment_url) prefetchFiles([{ attachment_url }]);
}
