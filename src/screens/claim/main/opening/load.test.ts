/*
 * Opens a related document through `openScreen`, with the document API and the engine mocked, and
 * reads the header rows that result. A first screen holds the claim that names the document, a
 * second one is opened as the related view. A last step opens the document from itself and checks
 * that the root route is handed on.
 */
import { expect, it, vi } from 'vitest';
import { getLinkClaimDetail } from '@/services/api/documents';
import { modifyClaim } from '@/services/engine';
import { testScreen } from '../screen/testScreen';
import { readField } from '../sections/header/readField';
import { readHeaderRows } from '../sections/header/readHeader';
import { showLinkDocument } from '../sections/links/actLinks';
import { openScreen } from './load';

vi.mock('@/services/api/documents');
vi.mock('@/services/engine');
// `openScreen` starts this without awaiting it, so here it settles at once and does none of the
// real check.
vi.mock('./baseData', () => ({ initConfigCheck: async () => {} }));

it('shows a related document with its pending revision, and leads back to the approval from any depth', async () => {
  const description = {
    application_column_name: 'description',
    column_type: 'text',
    row_id: 1,
    enabled_flag: 'Y',
    revision_flag: 'Y',
  };
  const config = { columns: { list: ['description'], hash: { description } } };
  // The engine hands the claim back unchanged, so both descriptions read below come from the
  // mocked detail.
  vi.mocked(modifyClaim).mockImplementation(async (claim) => ({ claim, config, misc: {}, engine: {} }) as never);
  vi.mocked(getLinkClaimDetail).mockResolvedValue({
    header_id: 7,
    description: 'Two days',
    new_version: { revision_status: 'submitted', new_value: { description: 'Three days' } },
  });
  // Has to exist before the related document opens: `initLinkDocument` looks for header 7 among
  // the linked records of the claim in the main slot, and the signature expected below comes from
  // there.
  const approval = testScreen({ claim: { link_header: { header_id: 7, header_id_signature: 'signed' } } });
  const related = testScreen({}, { RelatedViewOnly: true, ApproveFlag: true, linkHeaderId: 7, Root: 'ClaimMain' });
  Object.assign(related, { name: 'LinkDocument' });

  await openScreen(related);
  expect(getLinkClaimDetail).toHaveBeenCalledWith('signed');
  const values = readHeaderRows(related).flatMap((row) =>
    'column' in row ? readField(related, row.column, row.kind === 'revision_column').value : [],
  );
  expect(values).toEqual(['Three days', 'Two days']);
  expect(approval.store.claimHeaderReducer.versionClaimHeaderData).toEqual({});

  await showLinkDocument(related, { header_id: 7 });
  expect(related.navigator.push).toHaveBeenCalledWith('LinkDocument', expect.objectContaining({ Root: 'ClaimMain' }));
});
