/** The company's reports on the documents that are selected for a batch. */
import type { ApprovalListItem, ApprovalReport } from '@contract/api/approval';
import { joinTexts } from '@/common/format';
import { isYes } from '@/common/json';
import type { ModalService } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { isAbsoluteAddress, withQuery } from '@/services/addresses';
import { fetchSmartBiApproveConfig } from '@/services/api/approval';
import { fetchBudgetReport } from '@/services/api/budgets';
import { _HandleError_, _NetworkError_, showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';

/**
 * The scheme is optional, but a dot and an ending of at least two letters are required:
 * 'bi.example.com' matches and 'budget' doesn't. A path has to start with a slash and contain no
 * whitespace.
 */
const WEB_ADDRESS = /^(https?:\/\/)?([a-zA-Z0-9.-]+\.[a-zA-Z]{2,})(\/[^\s]*)?$/;

export async function fetchReports(): Promise<ApprovalReport[]> {
  const reports = await fetchSmartBiApproveConfig('approve_list');
  // A report without a resource id is left out, as sourceOf chooses the kind of source by it.
  return reports.filter((report) => isYes(report.enabled_flag) && report.resource_id);
}

/** A report is a page at an address of its own, or else the server's budget report. */
async function sourceOf({ resource_id = '' }: ApprovalReport, documentNums: string) {
  if (WEB_ADDRESS.test(resource_id)) {
    const userId = store.getState().baseDataReducer.user_data.user_id;
    const address = isAbsoluteAddress(resource_id) ? resource_id : `https://${resource_id}`;
    return { uri: withQuery(address, { userId, documentNums }) };
  }
  const html = (await withBusy(() => fetchBudgetReport(documentNums), t('HUD.Processing'))).data;
  // Empty HTML gives undefined, which openReport answers with a message instead of an empty page.
  return html ? { html } : undefined;
}

export function openReport(navigator: Navigator, report: ApprovalReport, items: readonly ApprovalListItem[]) {
  const numbers = items.map((item) => item.document_num);
  // The second handler takes failures of sourceOf, such as a failed budget request, but not errors
  // thrown while the page is opened.
  return sourceOf(report, joinTexts(numbers, ', ')).then(
    (source) =>
      source
        ? navigator.push('WebView', { source, title: report.name, ModalFlag: true })
        : _HandleError_(t('MSG.NoAvailableData')),
    _NetworkError_,
  );
}

export function offerReports(
  navigator: Navigator,
  modal: ModalService,
  reports: readonly ApprovalReport[],
  items: readonly ApprovalListItem[],
): void {
  const options = reports.map((report) => ({
    name: report.name ?? '',
    onPress: () => openReport(navigator, report, items),
  }));
  // The sheet appears only when there is a choice. A single report opens at once, and with none
  // the optional chaining makes no call.
  if (options.length > 1) modal.showActionSheet({ options });
  else showFailureOf(options[0]?.onPress());
}
