import type { EpochMs, Maybe, UnknownRecord } from '../base';
import type { PlatformConfig } from '../config';

/** For which documents the partner platforms offer booking and price queries. */
export type PlatformData = Partial<Record<'book' | 'query', PlatformConfig>>;

export interface PlatformItem {
  title?: string;
  /** The platform's code. */
  source?: string;
  destination?: string;
}

/** The offers for the whole document under "header", and for its lines under their internal type. */
export type PlatformItems = Record<string, PlatformItem[] | undefined>;

/** What a platform is told of the journey. Only a booking names its document and line. */
export interface PlatformRequest {
  header_id?: number;
  line_id?: Maybe<number>;
  platform?: string;
  equipment: string;
  client: string;
  destination?: string;
  dep_city?: unknown;
  arr_city?: unknown;
  start_date?: Maybe<EpochMs>;
  end_date?: Maybe<EpochMs>;
}

/** The way into a partner platform: with `sso_type` "form" a form of `data` posted to `url`, else `url`. */
export interface SignOnPage {
  sso_type?: string;
  url?: string;
  data?: UnknownRecord;
}

export interface LineBookingStatus {
  /** 1: ordered. */
  status?: number;
  source?: string;
  url?: string;
}
