/** From a record of the history to the document that made the change. Failures pass on to the press. */
import type { LedgerHistoryRecord } from '@contract/api/ledgers';
import { oneAtATime } from '@/common/promises';
import { t } from '@/i18n';
import { getLinkClaimDetail } from '@/services/api/documents';
import { cacheClaim } from '@/services/document/linkedDocuments';
import { _HandleHud_, withBusy } from '@/services/host/hud';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { readRelatedLines } from './readHistory';

const ERROR_SECONDS = 2;

/**
 * Resolves to the cached result, which holds the claim together with its configuration; both
 * callers rely on that shape.
 */
function fetchDocument({ header_id_signature = '' }: LedgerHistoryRecord) {
  return withBusy(async () => {
    const claim = await getLinkClaimDetail(header_id_signature);
    return cacheClaim(claim.header_id ?? 0, claim);
  });
}

export const viewDocument = oneAtATime(async (navigator: Navigator, record: LedgerHistoryRecord) => {
  // The document is fetched before the push because its header type comes from the claim, not from
  // the history record.
  const { claim } = await fetchDocument(record);
  // Pushing after the user has left would put the document on top of an unrelated screen.
  if (!navigator.isFocused()) return;
  navigator.push('ClaimMain', {
    headerTypeId: claim.header_type_id,
    headerIdSignature: record.header_id_signature,
    ViewOnlyFlag: true,
    CacheDataFlag: false,
    CreateNewFlag: false,
    ShareFlag: false,
    ApproveFlag: false,
    ApproveHistoryFlag: false,
    GoBackFlag: true,
  });
});

export const viewRelatedLines = oneAtATime(
  async (navigator: Navigator, record: LedgerHistoryRecord, params: ScreenParams<'LedgerUpdateHistory'>) => {
    const result = await fetchDocument(record);
    if (!navigator.isFocused()) return;
    // Lines are matched after the focus check, so a user who has gone elsewhere isn't shown the
    // error below.
    const lines = readRelatedLines(result, record);
    // The record named line ids, but the document may no longer hold them. The user then stays on
    // the history.
    if (lines.line_data.length === 0) return _HandleHud_('error', t('MSG.NoAvailableData'), ERROR_SECONDS);
    const { ledger_config, ledger_config_id } = params;
    navigator.push('LedgerUpdateHistoryDetail', { mode: 'line', record, ...lines, ledger_config, ledger_config_id });
  },
);
