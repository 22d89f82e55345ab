/** The user's own record and delegations; banks; the persons and accounts that are entered for a document. */
import { externalPersonLevels } from '../company/accounting';
import { banks, countries, subBranches } from '../company/banks';
import { findFile } from '../files';
import { DESK, done, pageOf, PRODUCT, routes, THIRD } from '../http/call';
import { idsOf, textOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { contains } from '../http/search';
import { signedInUser } from '../masterData/users';
import { ownDelegation, saveDelegation } from '../me/delegations';
import { addCustomizedAccount, addExternalPerson, readableAccounts } from '../me/payees';
import { deleteAccount, deleteCertificate, updateUser } from '../me/profile';

/**
 * The handlers unpack the request and wrap the result with `done`, while the rules for changing
 * data sit in the imported functions. `query/bank` differs: it answers with the bare list.
 * `findByIds` reads its ids from `c.var.json`, not from `c.var.body`, and filters the accounts
 * that the caller may read, so an unknown or foreign id is simply absent from the answer and
 * causes no refusal.
 */
export const accountRoutes = routes()
  .get(`${PRODUCT}/users/findCurrentUser`, (c) => done(c, signedInUser(c.var)))
  .post(`${PRODUCT}/users/updateCurrentUser`, (c) => done(c, updateUser(c.var, c.var.body)))
  .post(`${PRODUCT}/userAccounts/deleteUserAccount`, (c) => done(c, deleteAccount(c.var, c.var.body['account_id'])))
  .post(`${PRODUCT}/userCards/deleteUserCard`, (c) => done(c, deleteCertificate(c.var, c.var.body['card_id'])))
  .get(`${PRODUCT}/agent/detail`, (c) => done(c, ownDelegation(c.var, c.req.query('id'))))
  .post(`${PRODUCT}/agent/saveOrUpdate`, (c) => done(c, saveDelegation(c.var, c.var.body)))
  .get(`${PRODUCT}/customConfig/findCustomConfigByTypes`, (c) => done(c, c.var.state.settings.accountColumns ?? []))
  .get(`${THIRD}/nationality`, (c) => done(c, countries[c.var.language]))
  .post(`${DESK}/webconfig/query/bank`, (c) => c.json(banks[c.var.language]))
  .post(`${DESK}/webconfig/query/search`, (c) => {
    const { bank_name, search_text } = c.var.body;
    // An account keeps the bank's name in the language that it was entered in.
    const inEither = [...subBranches.en, ...subBranches.zh].filter((branch) => branch.bank_name === bank_name);
    // With a bank name, the branches of that exact name are searched in both languages; without
    // one, only those in the caller's language, so that no branch is offered twice. The search
    // text is then looked for in the branch's own name.
    const found = (bank_name ? inEither : subBranches[c.var.language]).filter(({ bank_branch }) =>
      contains(bank_branch, textOf(search_text)),
    );
    // The page is cut after filtering, so its limits count matches and not the whole list of
    // branches.
    return done(c, pageOf(found, c.var.body));
  })
  .get(`${PRODUCT}/bankCard/ocr`, async (c) => {
    // The caller names the photo by its address, and only a file that the state knows can be
    // found.
    const photo = await findFile(c.var.state, c.req.query('attachment_url') ?? '');
    if (!photo) throw badRequest('The card cannot be read.', '无法识别该银行卡。');
    // The demo reads no pictures: the same photo always gives the same made-up number.
    const card_number = `99900${`${photo.length}`.padStart(11, '0')}`;
    // The bank is the first of the list in the caller's language, whatever the photo shows.
    return done(c, { card_number, bank_name: banks[c.var.language][0]?.bank_name });
  })
  .post(`${PRODUCT}/customizedAccounts/insertOrUpdate`, (c) => done(c, { id: addCustomizedAccount(c.var, c.var.body) }))
  .post(`${PRODUCT}/customizedAccounts/findByIds`, (c) =>
    done(
      c,
      readableAccounts(c.var).filter(({ id }) => idsOf(c.var.json).includes(id)),
    ),
  )
  .get(`${PRODUCT}/externalPersonLevel/findAll`, (c) => done(c, externalPersonLevels[c.var.language]))
  .post(`${PRODUCT}/externalPersons/v2/insertOrUpdate`, (c) => done(c, { id: addExternalPerson(c.var, c.var.body) }));
