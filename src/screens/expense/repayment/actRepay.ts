import type { OpenAdvance } from '@contract/api/documents';
import { uniqueBy } from '@/common/lists';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { cacheDocument } from '@/services/document/linkedDocuments';
import { getOpenDocument } from '@/services/document/openDocument';
import { withBusy } from '@/services/host/hud';
import { readRepaymentEdits } from './readRepayment';

/** Answers whether the open claim has got its lines. A failure rejects, and leaves the claim as it was. */
export async function importRepayments(advances: readonly OpenAdvance[]): Promise<boolean> {
  const claim = getOpenDocument();
  const edits = readRepaymentEdits(advances, claim?.misc);
  if (!claim || edits.length === 0) {
    _HandleError_(t('MSG.NoAvailableData'));
    return false;
  }
  // The cards and the editor of the new lines show the documents that they repay.
  const documents = uniqueBy(
    advances.filter(({ document_id }) => document_id),
    ({ document_id }) => document_id,
  );
  await withBusy(async () => {
    await Promise.all(documents.map(({ header_id, document_id }) => cacheDocument(header_id, { document_id })));
    await claim.edit((document, run) => run(document, edits));
  }, t('HUD.Processing'));
  return true;
}
