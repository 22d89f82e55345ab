/** Identity cards and business licences, as the server reads them from their pictures. */
import type { Maybe } from '../base';

/** What a picture shows. */
export type CredentialSide = 'ID_card_front' | 'ID_card_back' | 'business_license';

type IdCardField =
  | 'attachment_url_front'
  | 'attachment_url_back'
  | 'name'
  | 'sex'
  | 'ethnicity'
  | 'date_of_birth'
  | 'residential_address'
  | 'citizen_id_number'
  | 'authority'
  | 'period_of_validity';

type LicenceField =
  | 'attachment_url'
  | 'certificate_number'
  | 'social_credit_code'
  | 'company_name'
  | 'category'
  | 'legal_person'
  | 'registered_capital'
  | 'date_of_establishment'
  | 'business_term'
  | 'address'
  | 'business_scope'
  | 'registration_authority'
  | 'registration_date';

export interface CredentialRecord extends Partial<Record<IdCardField | LicenceField, Maybe<string>>> {
  /** What the document's column holds. */
  id?: number;
}
