import type { UnknownRecord } from '../base';

export interface ProfileEntry {
  profile_code: string;
  /** JSON text; empty or missing when nothing is stored. */
  value?: string | null;
}

/** The company's switches for the client. */
export interface CompanyInterface {
  /** Bytes. */
  claim_max_attachment_size?: number;
  filetype_whitelist?: string[];
  [setting: string]: unknown;
}

/** The user's preferences, by key. */
export type UserInterface = UnknownRecord;

/** The profile codes, parsed. A code that is not loaded yet is missing; one without a value is null. */
export interface Profile {
  company_interface?: CompanyInterface | null;
  user_interface?: UserInterface | null;
  invoice?: UnknownRecord | null;
  [code: string]: unknown;
}

/** A menu that the user may use. */
export type MenuEntry = string | { name?: string };
