/**
 * The control routes of the demo server, below "demo/". The browser host and the journeys use
 * them; the client never does. Bodies and answers are plain JSON without the envelope; a bad
 * request is answered with a 4xx status and `{detail}`.
 */

export interface DemoPerson {
  /** What to sign in with, for example "alice". */
  user_name: string;
  user_id: number;
  full_name: string;
  /** One line on what this person is good for. */
  role: string;
  /** The user names of those this person may act for. */
  acts_for: string[];
}

export interface DemoSituation {
  name: string;
  area: string;
  title: string;
  description: string;
  /** The user name of the person who sees the situation best. */
  user_name: string;
}

/** A stop of the route along which the played phone can be moved. */
export interface DemoStop {
  name: string;
  longitude: number;
  latitude: number;
}

export interface DemoOverview {
  stops: DemoStop[];
  people: DemoPerson[];
  situations: DemoSituation[];
  /** The name of the situation that the server was last put into. */
  situation: string;
}

export interface SignInRequest {
  user_name: string;
  /** Act as the delegate of this person: a user name, or a user id as the client knows it. */
  acting_for?: string | number;
}

/** What a host learns by signing in, and hands on to the client at launch. */
export interface SignInAnswer {
  token: string;
  /** The server root, ending in "/". */
  api_server: string;
  /** The root of the hosted pages, ending in "/". */
  web_root: string;
  /** Whose documents the token reaches: the person acted for, in a delegation. */
  user_id: number;
  full_name: string;
  company_id: number;
  agent_flag: 'Y' | 'N';
  /** The user id of the delegate who signed in; only in a delegation. */
  agent_id?: number;
}

export type FaultKind =
  /** 401. */
  | 'signInExpired'
  /** 412. */
  | 'passwordExpired'
  /** 500 with a trace id. */
  | 'serverError'
  /** 200 with a refusing `resCode` and `message` as `resMsg`. */
  | 'refused'
  /** `status` (default 403) without a reason. */
  | 'bareStatus'
  /** 200 with the sign-in page of a hotel's network; the request never arrives. */
  | 'signInPage'
  /** The request is carried out, and the line drops before the answer. */
  | 'answerLost'
  /** 400 with `resCode` 13: the document was changed meanwhile. */
  | 'changedMeanwhile'
  /** The answer holds `value` (default null) wherever `member` stands; without one, a null in every list of records. */
  | 'misshapen'
  /** The request is carried out at once, its answer comes after `delay_ms` (default 3000). */
  | 'slow'
  /** The request is not carried out, and is left without an answer until the caller gives up. */
  | 'noAnswer'
  /** The request is not carried out, and the line drops at once. */
  | 'disconnected';

export interface Fault {
  kind: FaultKind;
  /** Hits requests whose path contains this text ("*" stands for anything). Default: all. */
  path?: string;
  method?: string;
  /** How many requests it hits. Default 1; -1 hits all until the faults are cleared. */
  count?: number;
  delay_ms?: number;
  status?: number;
  message?: string;
  member?: string;
  value?: unknown;
}

export interface ReceivedRequest {
  method: string;
  /** Below the server root, for example "iTallyCraftDesk/api/v1/claimheader". */
  path: string;
  query: Record<string, string>;
  body?: unknown;
  user_name?: string;
}

export interface UploadedFile {
  attachment_url: string;
  /** Where an outside service can fetch it. */
  download_url?: string;
  file_name: string;
  file_size: number;
}

/** A receipt that the host has captured: a file that it uploaded before, or a scanned code. */
export interface CaptureRequest {
  /** The kind that the client asked the host for: "scan_qr_code", "image_ocr", "file_ocr"… */
  kind?: string;
  file?: UploadedFile;
  code?: string;
  /** The claim that the receipt is captured for. */
  header_id?: number;
  purchase_invoice?: boolean;
}

export interface CaptureAnswer {
  expense_id: number;
}

export interface DemoRoutes {
  'GET demo/overview': { answer: DemoOverview };
  'POST demo/signIn': { body: SignInRequest; answer: SignInAnswer };
  /** Starts the company afresh (default situation "base"). Tokens stay valid; faults go. */
  'POST demo/reset': { body: { situation?: string }; answer: DemoSituation };
  'POST demo/faults': { body: Fault; answer: Fault };
  /** Disarms all faults and lets go of every request that is being held. */
  'DELETE demo/faults': { answer: Record<string, never> };
  /** The client's requests since the last reset, oldest first; query `path` and `method` narrow. */
  'GET demo/requests': { answer: ReceivedRequest[] };
  /** Needs "Authorization: Bearer <token>". A multipart form with the field "file". */
  'POST demo/files': { body: FormData; answer: UploadedFile };
  /** The file itself. Its name cannot be guessed, so a picture element may ask without a token. */
  'GET demo/files/{attachment_url}': { answer: Blob };
  /** Needs "Authorization: Bearer <token>". A code that is no invoice is answered with 400. */
  'POST demo/capture': { body: CaptureRequest; answer: CaptureAnswer };
  /** Needs "Authorization: Bearer <token>". Stands for what a payment service tells the server. */
  'POST demo/payAuthorisation': { body: { platform: string }; answer: Record<string, never> };
}
