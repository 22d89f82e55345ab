/** The pages that help an approver to judge a claim. */
import type { Id, Maybe } from '@contract/base';
import { getFormRequestSource } from '@/common/formPage';
import { asText } from '@/common/json';
import { t } from '@/i18n';
import { buildAddress } from '@/services/addresses';
import { _HandleError_ } from '@/services/alerts';
import { getComplianceReport } from '@/services/api/approval';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { readLaunchValues } from '@/services/launch';
import { getExpHeaderType } from '../facts/document';
import type { ClaimScreen } from '../screen/types';

/**
 * Joined to the `base_url` in the store, whereas `BI_PREVIEW` is joined to the `api_server` among
 * the launch values.
 */
const BUDGET_PAGE = 'webpages/index.html#/pages/budget-situation/index';
const BI_PREVIEW = 'productapi/document/config/bi/approve/findPreviewUrl';

export async function showApproveBudget(screen: ClaimScreen): Promise<void> {
  // Read afresh on each call and not kept in the module, so a changed language or token is picked
  // up.
  const { lang, token } = await readLaunchValues('lang', 'token');
  const query = { language: lang, path_id: screen.state.pathId, source: 'PHONE', token };
  const uri = buildAddress(screen.store.baseDataReducer.base_url, BUDGET_PAGE, query);
  screen.navigator.push('WebView', { source: { uri }, title: t('NAVI:Budget') });
}

export function showHistorySummary(screen: ClaimScreen): void {
  _ShowNativePicker_('expense_summary', 'native_h5', 'native_h5', { path_id: screen.state.pathId });
}

export async function showComplianceReport(screen: ClaimScreen): Promise<void> {
  const { document_num } = screen.claim;
  if (!document_num) return;
  // The outer `data` is the response body and the inner one its payload. If either or the address
  // is missing, `uri` is undefined and the message below appears.
  const uri = (await withBusy(getComplianceReport(document_num))).data?.data?.url;
  // Comes before the alert as well as the push, so an approver who has left the claim sees
  // neither.
  if (!screen.isOpen) return;
  if (!uri) return _HandleError_(t('MSG.NoAvailableData'));
  // `||` and not `??`, so that an empty report name also gives way to the general title.
  const title = asText(getExpHeaderType(screen)?.report_name) || t('NAVI:Report');
  screen.navigator.push('WebView', { source: { uri }, title, HideGoBack: true });
}

export async function showApproveSmartBi(screen: ClaimScreen, report_id: Maybe<Id>, title: string): Promise<void> {
  const { api_server, lang, token } = await readLaunchValues('api_server', 'lang', 'token');
  const fields = { access_token: token, report_id, header_id: screen.claim.header_id };
  // The token and the ids go as form fields; only the locale is part of the address.
  const source = getFormRequestSource(buildAddress(api_server, BI_PREVIEW, { locale: lang }), fields);
  screen.navigator.push('WebView', { source, title });
}
