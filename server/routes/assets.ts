/** The search of assets, with the attributes that the company has given them. */
import { assetColumns, assets } from '../company/assets';
import { DESK, done, PRODUCT, routes } from '../http/call';
import type { Fields } from '../http/input';
import { listOf } from '../http/input';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf } from '../http/search';

/**
 * Makes a getter for one field, the form in which the search helpers expect to be told what to
 * compare.
 */
const field = (name: string) => (asset: Fields) => asset[name];

/** An attribute's condition is always a list: of one text, of two bounds, or of the values wanted. */
function attributeFilter(name: string, type: string): Filters<Fields>[string] {
  return (query) => {
    // The helpers read their condition from a query by key, so the list is repacked for each type.
    // Text takes the first entry alone. A `lov` condition is already the list that `oneOf` needs.
    // For other types, a `price` of [100, 500] becomes `price_from` 100 and `price_to` 500.
    const [first, second] = listOf(query[name]);
    if (type === 'text') return like(field(name))({ [name]: first }, name);
    if (type === 'lov') return oneOf(field(name))(query, name);
    return between(field(name))({ [`${name}_from`]: first, [`${name}_to`]: second }, name);
  };
}

/**
 * The attribute filters come first, so a fixed filter below wins over an attribute of the same
 * name. They are built from the English columns but used for every language, which requires that
 * column names and types don't depend on the language.
 */
const FILTERS: Filters<Fields> = {
  ...Object.fromEntries(
    assetColumns.en.map(({ application_column_name: name, column_type }) => [name, attributeFilter(name, column_type)]),
  ),
  code: like(field('code')),
  name: like(field('name')),
  asset_number: like(field('asset_number')),
  type_ids: oneOf(field('type_id')),
  status_codes: oneOf(field('asset_status')),
  owner_branch_ids: oneOf(field('owner_branch_id')),
  location_ids: oneOf(field('location_id')),
  enabled_flag: oneOf(field('enabled_flag')),
};

export const assetRoutes = routes()
  .post(`${PRODUCT}/assets/v2/findAssetByPage`, (c) => {
    // The search runs over the assets in the caller's language, so a text condition has to be
    // written in that language to match.
    const page_info = filtered<Fields>(assets[c.var.language], c.var.body, FILTERS);
    // The count is that of the records returned in this same answer.
    return done(c, { page_info, total_count: page_info.length });
  })
  .post(`${DESK}/exptypecolumn/source`, (c) =>
    c.json(c.var.body['source'] === 'fnd_asset' ? assetColumns[c.var.language] : []),
  );
