/** Documents as the lists show and filter them. */
import { COMPANY_CURRENCY, COMPANY_ID } from '../company/organisation';
import { nameOf } from '../company/people';
import { nodeStatusMeanings, statusMeanings } from '../company/valueLists';
import type { Fields } from '../http/input';
import { recordsOf } from '../http/input';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf, sorted } from '../http/search';
import type { Language } from '../language';
import { sayIn } from '../language';
import { fiscalDay, formatAmount } from '../values';
import type { Asker } from './access';
import { isSharedWith } from './access';
import type { StoredDocument } from './document';
import { amountOf, isEditable, isInApproval, statusInWork, typeOf } from './document';

/**
 * Each key is a field of the query, and both lists below share the table. `created_by` and
 * `submit_user` both compare the owner, so a document entered by a delegate is found under the
 * person it belongs to.
 */
export const documentFilters: Filters<StoredDocument> = {
  header_type_id: oneOf((document) => document.header_type_id),
  document_num: like((document) => document.document_num),
  description: like((document) => document.content.description),
  created_by: oneOf((document) => document.owner),
  submit_user: oneOf((document) => document.owner),
  charge_department: oneOf((document) => document.content.charge_department),
  submit_date: between((document) => document.submit_date),
  total_amount: between(amountOf),
};

/** What the route is waiting for the owner to do. */
const ownersTurn = ({ route, owner }: StoredDocument) =>
  route.find(({ user_id, status }) => user_id === owner && (status === 'modifying' || status === 'answering'))?.status;

const PRESETS = new Map<unknown, (document: StoredDocument) => boolean>([
  ['todo', (document) => isEditable(document.status) || ownersTurn(document) !== undefined],
  ['submitted', (document) => isInApproval(statusInWork(document))],
]);

/** The newest first, unless the query asks for another order. */
export function ownDocuments({ state, userId }: Asker, query: Fields): readonly StoredDocument[] {
  // A missing or unknown preset lets every document through.
  const inPreset = PRESETS.get(query['preset']) ?? (() => true);
  const own = [...state.documents.values()]
    .filter((document) => document.owner === userId && document.status !== 'cancelled' && inPreset(document))
    .reverse();
  // The creation date comes after the sorts of the query, so it only decides where those leave a
  // tie, or where there are none.
  return sorted(filtered(own, query, documentFilters), [...recordsOf(query['sorts']), { field: 'creation_date' }], {
    creation_date: (document) => document.creation_date,
    // A draft has no submission date yet and takes its place by its creation date.
    submit_date: (document) => document.submit_date ?? document.creation_date,
  });
}

/**
 * Takes the same filters as the owner's list, but leaves the reversed order as it is and does not
 * read the query's sorts.
 */
export function sharedDocuments(asker: Asker, query: Fields): readonly StoredDocument[] {
  const shared = [...asker.state.documents.values()].filter((document) => isSharedWith(asker, document));
  return filtered(shared.reverse(), query, documentFilters);
}

/**
 * The type names its amount column with a leading "&": '&advance_amount' becomes 'advance_amount'.
 * A type without such a column gets no amount object.
 */
export function cardTexts(document: StoredDocument) {
  const amount_column = typeOf(document).crd_amount?.replace('&', '');
  return {
    description: document.content.description,
    amount_obj: amount_column ? { amount_column, value: amountOf(document) } : undefined,
  };
}

/**
 * Money comes first, for types that name an amount column. Otherwise an absence shows its length,
 * such as "2" with the suffix "day(s)", and "0" while no days are entered. Other types add no
 * amount fields to the card.
 */
function cardAmount(document: StoredDocument, language: Language) {
  if (typeOf(document).crd_amount) {
    return { show_crd_amount: formatAmount(amountOf(document)), show_crd_amount_prefix: COMPANY_CURRENCY };
  }
  if (typeOf(document).internal_type !== 'request_absence') return {};
  return {
    show_crd_amount: `${document.content.leave_day ?? 0}`,
    show_crd_amount_suffix: sayIn[language]('day(s)', '天'),
  };
}

/**
 * `status` remains the document's own while a revision is under way; the revision's status travels
 * beside it. The date shown is that of submission, or of creation for a draft.
 */
export function presentCard(document: StoredDocument, language: Language) {
  const { header_id, document_id, document_num, header_type_id, status, creation_date, submit_date } = document;
  const type = typeOf(document, language);
  const creator = nameOf(document.owner, language);
  // Undefined unless the route waits for the owner, and its meaning is then undefined as well.
  const workflow_status = ownersTurn(document);
  return {
    header_id,
    document_id,
    document_num,
    header_type_id,
    company_id: COMPANY_ID,
    exp_header_type: type.type,
    internal_type: type.internal_type,
    icon: type.attachment_url,
    tint_color: type.tint_color,
    background_color: type.background_color,
    status,
    status_meaning: statusMeanings[language][status],
    workflow_status,
    workflow_status_meaning: workflow_status && nodeStatusMeanings[language][workflow_status],
    revision_id: document.revision?.revision_id,
    revision_status: document.revision?.revision_status,
    creation_date,
    submit_date,
    date: fiscalDay(submit_date ?? creation_date),
    ...cardAmount(document, language),
    description: document.content.description,
    formula_description: cardTexts(document),
    creator,
    created_by_vo: { full_name: creator },
  };
}
