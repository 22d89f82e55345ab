/*
 * Reads and saves what users set for themselves: profiles, favourites and saved comments, all held
 * in the object that `preferencesOf` returns for the caller. Handlers change that object in place.
 * Profiles are texts under a code, favourites are keys in one set, and saved comments form a list.
 * Two of the readable profiles come from company data instead and cannot be saved here.
 */
import { invoiceProfile } from '../company/settings';
import type { Call, Caller } from '../http/call';
import { DESK, done, PRODUCT, routes } from '../http/call';
import { numberOf, parsed, recordsOf, textOf, valuesOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';
import { recordsInScope } from '../masterData/catalogue';
import { favouriteKey, preferencesOf } from '../preferences';

/** The other profiles belong to the company. */
const PERSONAL_PROFILES = ['user_interface', 'mobile_home_menu'];

/**
 * The company's two codes are answered first, so a personal entry cannot take their place. A code
 * with nothing saved gives undefined, and the JSON answer then carries the code without a value.
 */
function profileText(caller: Caller, code: string): string | undefined {
  if (code === 'company_interface') return JSON.stringify(caller.state.settings.companyInterface);
  if (code === 'invoice') return JSON.stringify(invoiceProfile);
  return preferencesOf(caller).profiles.get(code);
}

function saveProfiles(c: Call) {
  const entries = recordsOf(c.var.json).map(
    ({ profile_code, value }) => [textOf(profile_code), textOf(value)] as const,
  );
  // Goes through all entries before the next loop stores any, so a forbidden code at the end
  // leaves the earlier ones unsaved too. The outcome of `parsed` is dropped, because profiles are
  // stored as text.
  for (const [code, value] of entries) {
    if (!PERSONAL_PROFILES.includes(code)) throw forbidden();
    parsed(value);
  }
  // When a code is sent twice, the later value stays.
  for (const [code, value] of entries) preferencesOf(c.var).profiles.set(code, value);
  return done(c);
}

/**
 * Makes the handler for one type of record. The type goes into the key because all favourites
 * share one set. Any flag but 'Y' removes the favourite, and both adding twice and removing an
 * absent one succeed without effect.
 */
const saveFavourite = (type: string) => (c: Call) => {
  const { favourites } = preferencesOf(c.var);
  const key = favouriteKey(type, textOf(c.var.body['favorite_id']));
  if (c.var.body['flag'] === 'Y') favourites.add(key);
  else favourites.delete(key);
  return done(c);
};

const SHORTCUTS = `${PRODUCT}/workflow/commonExpr`;

export const preferenceRoutes = routes()
  .post(`${DESK}/profile`, (c) =>
    c.json(
      valuesOf(c.var.body['profile_code']).map((code) => ({ profile_code: code, value: profileText(c.var, code) })),
    ),
  )
  .put(`${DESK}/profile`, saveProfiles)
  .post(`${PRODUCT}/cities/favorite/save`, saveFavourite('city'))
  .post(`${PRODUCT}/project/favorite/save`, saveFavourite('project'))
  .post(`${PRODUCT}/supplier/favorite/save`, saveFavourite('supplier'))
  .post(`${PRODUCT}/costCenter/favorite/save`, saveFavourite('cost_center'))
  .post(`${PRODUCT}/externalPerson/favorite/save`, saveFavourite('external_person'))
  .get(`${PRODUCT}/externalPerson/favorite/find`, (c) => {
    const found = recordsInScope(c.var, 'external_person', { type_id: c.req.query('type_id'), frequent_use_flag: 'Y' });
    return done(c, { page_info: found, total_count: found.length });
  })
  .get(SHORTCUTS, (c) => c.json(preferencesOf(c.var).shortcuts))
  .post(SHORTCUTS, (c) => {
    // Trimming comes before both the test for emptiness and the comparison, so blanks alone are
    // refused and ' Agreed ' counts as the same comment as 'Agreed'.
    const note = textOf(c.var.body['note']).trim();
    if (!note) throw badRequest('A saved comment cannot be empty.', '常用语不能为空。');
    const { shortcuts } = preferencesOf(c.var);
    const cid = c.var.state.newId('other');
    // A comment already saved is answered as a success without a second entry; its id has been
    // drawn by then and stays unused. The id also serves as the sequence number.
    if (!shortcuts.some((known) => known.note === note)) shortcuts.push({ cid, title: '', note, sequence_num: cid });
    return done(c);
  })
  .delete(SHORTCUTS, (c) => {
    const preferences = preferencesOf(c.var);
    // The filtered list is a new array, so it must be assigned to the preferences object to last.
    // An unknown id leaves the same entries and still succeeds.
    preferences.shortcuts = preferences.shortcuts.filter(({ cid }) => cid !== numberOf(c.req.query('cid')));
    return done(c);
  });
