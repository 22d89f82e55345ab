/** Identity cards and business licences. The demo reads no pictures: each side always gives the same made-up fields. */
import type { CredentialRecord, CredentialSide } from '@contract/api/credentials';
import { numberOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import type { Language } from '../language';
import { bilingual } from '../language';
import type { StoredCredential } from '../me/stored';
import type { Asker } from './access';
import { isEditable } from './document';
import { documentsNaming, mayRead } from './entered';

/**
 * The record's field for the picture of each side. The keys also serve as the list of types that
 * can be read.
 */
const PICTURE_FIELDS: Record<CredentialSide, keyof CredentialRecord> = {
  ID_card_front: 'attachment_url_front',
  ID_card_back: 'attachment_url_back',
  business_license: 'attachment_url',
};

/**
 * The two sides of the card share no field, so reading one never overwrites what the other gave.
 */
const readings = bilingual<Record<CredentialSide, CredentialRecord>>((say) => ({
  ID_card_front: {
    name: say('Quentin Marsh', '马泽'),
    sex: say('Male', '男'),
    ethnicity: say('Han', '汉'),
    date_of_birth: '1988-04-12',
    residential_address: say('12 Lantern Lane, Harbour District', '港区灯笼巷12号'),
    citizen_id_number: '990101198804120011',
  },
  ID_card_back: {
    authority: say('Harbour District Police', '港区公安分局'),
    period_of_validity: '2020.06.01-2040.06.01',
  },
  business_license: {
    certificate_number: '99000000202401150001',
    social_credit_code: '91310000DEMO00077Y',
    company_name: say('Swift Heron Freight', '迅鹭货运有限公司'),
    category: say('Limited company', '有限责任公司'),
    legal_person: say('Rita Vale', '谷蕊'),
    registered_capital: say('CNY 2,000,000', '贰佰万元整'),
    date_of_establishment: '2016-03-08',
    business_term: '2016-03-08 - 2046-03-07',
    address: say('7 Dock Road, Harbour District', '港区码头路7号'),
    business_scope: say('Road freight, storage and removals', '道路货物运输、仓储、搬运'),
    registration_authority: say('Harbour District Market Office', '港区市场监督管理局'),
    registration_date: '2024-01-15',
  },
}));

/**
 * `hasOwn` keeps out names that every object inherits, such as "toString".
 */
const isSide = (type: string): type is CredentialSide => Object.hasOwn(PICTURE_FIELDS, type);

export const presentCredential = ({ id, fields }: StoredCredential): CredentialRecord => ({ ...fields, id });

/**
 * Either side of a card finds the same record, since only licence or not is compared. A missing
 * record and one of the wrong kind get the same answer, before access is looked at.
 */
export function findCredential(asker: Asker, type: string, id: unknown): StoredCredential {
  const found = asker.state.credentials.get(numberOf(id) ?? 0);
  if (!found || found.isLicence !== (type === 'business_license')) throw notFound();
  if (!mayRead(asker, found)) throw forbidden();
  return found;
}

/** A record that is somebody else's, or that has been submitted with a document, stays: the picture completes a copy. */
export function recognise(asker: Asker & { language: Language }, type: string, url: string, id?: unknown) {
  const { state, userId, language } = asker;
  // Has to come first: the rest uses the type as a key of the readings and picture fields.
  if (!isSide(type)) throw badRequest('This kind of certificate cannot be read.', '无法识别该类型的证照。');
  // Throws if the asker may not read the record, so nobody can copy a stranger's card by its id.
  // No id means a fresh record.
  const known = id ? findCredential(asker, type, id) : undefined;
  // `every` holds for an empty list, so a record that no document names yet is open to its
  // creator. One submitted document among several drafts is enough to close it.
  const isOpen =
    known?.created_by === userId && documentsNaming(state, known).every(({ status }) => isEditable(status));
  // Later spreads win: earlier fields first, then this side's reading, then its picture. Front
  // followed by back leaves both readings and both picture fields. The object is new, so a record
  // that was copied keeps its own fields.
  const credential: StoredCredential = {
    id: isOpen ? known.id : state.newId('other'),
    created_by: userId,
    isLicence: type === 'business_license',
    fields: { ...known?.fields, ...readings[language][type], [PICTURE_FIELDS[type]]: url },
  };
  // Replaces the open record under its id, or adds the copy beside the original.
  state.credentials.set(credential.id, credential);
  return credential;
}
