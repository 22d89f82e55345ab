/** The menu's actions on the document as a whole: printing, mailing and copying. */
import type { PrintTemplate } from '@contract/config';
import { asRecords, isNonEmptyText, isYes } from '@/common/json';
import { sortedBy } from '@/common/lists';
import { chooseAmong } from '@/components/UIComponent/sheets/chooseAmong';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchPrintReport, fetchTemplatePrintReport, sendClaimToEmail } from '@/services/api/documents';
import { clearDataData, copyInitClaim, setDataData } from '@/services/engine';
import { showReport } from '@/services/host/attachments';
import { withBusy } from '@/services/host/hud';
import { send } from '@/services/sending';
import { takeDocumentOption } from '../bridge/option';
import { getExpHeaderType } from '../facts/document';
import type { ClaimScreen } from '../screen/types';

const OK = 200;

/**
 * Fetches the report of the claim and opens it. Without a template the general report is requested
 * by header_id alone. It throws on a bad answer, so whoever starts it has to deal with the
 * rejection.
 */
async function print(screen: ClaimScreen, template?: PrintTemplate): Promise<void> {
  const { header_id = 0 } = screen.claim;
  const request = template ? fetchTemplatePrintReport(header_id, template.id) : fetchPrintReport(header_id);
  const { status, data: address } = await withBusy(request, t('HUD.Sending'));
  // A status of 200 is not enough by itself: an answer without an address throws as well, since
  // there would be nothing to show.
  if (status !== OK || !isNonEmptyText(address)) throw new Error(t('MSG.ServerError'));
  // The user may have closed the claim during the request, and then the report is dropped without
  // a message. A format_type of "Excel" in any casing gives .xls, while any other value, or no
  // template, gives .pdf.
  if (screen.isOpen) showReport(address, header_id, template?.format_type?.toLowerCase() === 'excel' ? '.xls' : '.pdf');
}

/** With several templates the user picks one; the type's defaults stand first. */
export function printClaim(screen: ClaimScreen): Promise<unknown> {
  const templates = asRecords(getExpHeaderType(screen)?.exp_print_template_list);
  // With an empty list templates[0] is undefined, so print falls back to the general report.
  if (templates.length <= 1) return print(screen, templates[0]);
  // Flags of N, Y, N get the ranks 1, 0, 1, which moves the second template to the front.
  const options = sortedBy(templates, ({ default_flag }) => (isYes(default_flag) ? 0 : 1)).map((template) => ({
    name: template.name ?? '',
    onPress: () => print(screen, template),
  }));
  return chooseAmong(screen.modal, options, t('claim.PickPrintTemplate'));
}

export async function mailClaim({ claim: { header_id }, store, navigator }: ClaimScreen): Promise<void> {
  const address = store.baseDataReducer.user_data.email_address;
  // A claim without a header_id ends here too, with the same message as a missing address, before
  // anything is sent.
  if (!header_id || !isNonEmptyText(address)) return _HandleError_(t('claim.InvalidEmailAddress'));
  const { done, answer } = await send(navigator, {
    busy: t('HUD.Sending'),
    request: () => sendClaimToEmail(header_id, address),
    failureTitle: t('claim.MailSuccessfullyFailed'),
  });
  // The request can be done and still carry another status than 200, which counts as a failure.
  // When it is not done, no message is added here.
  if (done) _HandleError_(t(answer.status === OK ? 'claim.MailSuccessfullySent' : 'claim.MailSuccessfullyFailed'));
}

/** The copy opens above this claim, which keeps its own slots meanwhile. */
export async function copyClaim(screen: ClaimScreen): Promise<void> {
  const { claim, navigator } = screen;
  // The slot is filled before the copy starts and cleared once it ends, even when it fails, so
  // that no stale claim stays behind.
  setDataData('claim', claim.link_header ? [claim, claim.link_header] : [claim]);
  // A claim carries only a short record of its preceding document, which later runs must not take for the whole.
  const copying = copyInitClaim(claim, takeDocumentOption(screen, {})).finally(() => clearDataData('claim'));
  const copy_init_claim = await withBusy(copying, t('HUD.Processing'));
  // If another screen has come to the front meanwhile, the copy is dropped instead of opening over
  // it.
  if (!navigator.isFocused()) return;
  navigator.push('LinkedClaim', {
    headerTypeId: claim.header_type_id,
    createProps: JSON.stringify({ copy_init_claim }),
    sourceDocument: claim.document_id,
    Root: screen.name,
    CreateNewFlag: true,
    CopyInitFlag: true,
  });
}
