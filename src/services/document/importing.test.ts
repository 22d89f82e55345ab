/*
 * Checks that an import sees a record as the server has it now, even when the same record was
 * fetched for an earlier import. The network is mocked, while the fetching by `getDataById` is
 * real, and a fake handle puts the fetched record into the claim.
 */
import { expect, it, vi } from 'vitest';
import { getDataById, setDataEngineConfigure } from '../engine';
import { sendOverNetwork } from '../http/transport';
import { importIntoDocument } from './importing';
import { writeMain } from './writers';

vi.mock('../http/transport');

it.each(['trans_serial', 'trip_record', 'ledger_header', 'ledger_line'])(
  'an open document imports a %s as it is now',
  async (kind) => {
    let amount = 100;
    // Reads `amount` at each request, so a record kept from the first import would still say 100.
    vi.mocked(sendOverNetwork).mockImplementation(async () => {
      return { status: 200, headers: {}, data: { resCode: 200000, data: { id: 1, amount } } as never };
    });
    setDataEngineConfigure('https://host/', 'alice', 'en_US');
    const data = { claim: {}, config: {}, misc: {}, log: [], info: [] };
    const modifyClaim = vi.fn(async () => ({ ...data, engine, claim: { imported: await getDataById(kind, 1) } }));
    const engine = { checkClaim: () => [], getClaimData: () => data, modifyClaim };
    writeMain({ ...data, engine });

    // Even without edits the handle is run, and that is what fetches the record.
    await importIntoDocument({ place: 'main', edits: [] });
    amount = 40;
    await importIntoDocument({ place: 'main', edits: [] });
    expect(await modifyClaim.mock.results.at(-1)?.value).toMatchObject({ claim: { imported: { amount: 40 } } });
  },
);
