/*
 * Gives the client the records that its forms choose from. The general routes take the record type
 * from the body and leave it to the catalogue to find, scope and search the records. The remaining
 * routes mostly ask the same catalogue for a fixed type, such as users, cities or branches, and
 * then narrow or reshape the result. The caller goes along with every search and listing.
 */
import { invoicingFacts } from '../company/invoicing';
import { COMPANY_CURRENCY, lineOfDepartments } from '../company/organisation';
import type { Caller } from '../http/call';
import { DESK, done, paged, pageOf, PRODUCT, routes } from '../http/call';
import type { Fields } from '../http/input';
import { fieldsOf, idsOf, listOf, numberOf, parsed, textOf, valuesOf } from '../http/input';
import { keyOf, recordsByIds, recordsInScope, recordsOfType, search } from '../masterData/catalogue';
import { findRecord } from '../masterData/records';
import { signedInUser } from '../masterData/users';
import { preferencesOf } from '../preferences';

const DATA = `${PRODUCT}/masterData`;

/**
 * Searches by text first and then narrows by department, so both conditions must hold. Without
 * department ids everybody found is kept.
 */
function findUsers(caller: Caller, query: Fields): Fields[] {
  const departmentIds = idsOf(query['department_ids']);
  const withChildren = query['contain_child_department'] === true || query['contain_child_department'] === 'Y';
  return search(caller, 'user', textOf(query['search_text']), query).filter((user) => {
    // The line starts with the user's own department. If it is 30, 20, 10, a request for 10 finds
    // the user when child departments count; otherwise only 30 is compared and the user is left
    // out.
    const line = lineOfDepartments(numberOf(user['department_id']));
    return (
      departmentIds.length === 0 || (withChildren ? line : line.slice(0, 1)).some((id) => departmentIds.includes(id))
    );
  });
}

/**
 * In the list of ordered branches the order of the spreads matters: invoicing facts override a
 * branch's own fields, and the company id and currency override both. A branch without facts
 * simply gains none. A city counts as hot by either of its two marks, and a user interface never
 * saved is answered as an empty object.
 */
export const masterDataRoutes = routes()
  .post(`${DATA}/list`, (c) => {
    const { type, params } = c.var.body;
    return done(c, recordsInScope(c.var, textOf(type), fieldsOf(params)));
  })
  .post(`${DATA}/byIds`, (c) => done(c, recordsByIds(c.var, textOf(c.var.body['type']), valuesOf(c.var.body['ids']))))
  .post(`${DATA}/search`, (c) => {
    const { type, text, scope } = c.var.body;
    return done(c, pageOf(search(c.var, textOf(type), textOf(text), fieldsOf(scope)), c.var.body));
  })
  .post(`${DATA}/validate`, (c) => {
    const { values, scope } = c.var.body;
    const type = textOf(c.var.body['type']);
    // The scope limits what is valid, so a record that exists outside it is rejected. The answer
    // holds the accepted values as they were sent and in their order; `textOf` is applied just for
    // the comparison.
    const valid = recordsInScope(c.var, type, fieldsOf(scope)).map((record) => keyOf(type, record));
    return done(
      c,
      listOf(values).filter((value) => valid.includes(textOf(value))),
    );
  })
  .post(`${DATA}/record`, (c) => done(c, findRecord(c.var, textOf(c.var.body['kind']), numberOf(c.var.body['id']))))
  .get(`${DATA}/info/user`, (c) => done(c, signedInUser(c.var)))
  .get(`${DATA}/info/user_interface`, (c) => done(c, parsed(preferencesOf(c.var).profiles.get('user_interface')) ?? {}))
  .post(`${DESK}/webconfig/query/search/new`, (c) => {
    // What remains of the body serves twice, as the scope of the search and as the source of the
    // page fields.
    const { type, search_text, ...scope } = c.var.body;
    // Lists of values share the type 'lov' and are told apart by name: `lov_name` 'colour'
    // searches the type 'lov:colour'.
    const name = type === 'lov' ? `lov:${textOf(scope['lov_name'])}` : textOf(type);
    return done(c, pageOf(search(c.var, name, textOf(search_text), scope), scope));
  })
  .post(`${PRODUCT}/users/v2/findPageUsersByCond`, (c) =>
    done(
      c,
      paged(findUsers(c.var, c.var.body), c.var.body, (user) => user),
    ),
  )
  .post(`${PRODUCT}/cities/getHotCity`, (c) =>
    done(
      c,
      recordsOfType(c.var, 'city').filter((city) => city['hot'] || city['frequent_use_flag'] === 'Y'),
    ),
  )
  .get(`${DESK}/depart/getOrdered`, (c) =>
    c.json(
      recordsOfType(c.var, 'branch').map((branch) => ({
        ...branch,
        ...invoicingFacts[c.var.language][String(branch['department_id'])],
        branch_company_id: branch['department_id'],
        currency_code: COMPANY_CURRENCY,
      })),
    ),
  );
