import { randomUUID } from 'node:crypto';
import type { ExpenseGroup } from '@contract/api/expenses';
import type { ThirdPartyOrderRecord } from '@contract/orders';
import type { TransactionFlowRecord } from '@contract/transactions';
import type { TransSerialLogEntry, TransSerialRecord } from '@contract/travel';
import type { BookingState } from './booking/stored';
import type { Settings } from './company/settings';
import { defaultSettings } from './company/settings';
import type { StoredDocument } from './documents/document';
import type { Expense } from './expenses/expense';
import type { CustomizedAccount, Delegation, Login, OwnRecord, StoredCredential, StoredPerson } from './me/stored';
import type { Bilingual } from './language';
import type { LedgerState } from './ledgers/stored';
import { firstCustomizedAccounts, firstDelegations } from './me/stored';
import type { StoredTrip } from './trips/trip';

export type StoredFile = Uint8Array<ArrayBuffer>;

/** What the server remembers for one person. */
export interface Preferences {
  /** Profile code to JSON text. */
  profiles: Map<string, string>;
  /** Saved approval comments. */
  shortcuts: { cid: number; title: string; note: string; sequence_num: number }[];
  /** Entries of `favouriteKey`. */
  favourites: Set<string>;
  noticeDismissed: boolean;
}

/** `user_id` holds the record. */
export type Held<Item> = Item & { user_id: number; expense_id?: number };

export interface StoredSerial {
  serial_id: number;
  record: Bilingual<TransSerialRecord>;
  /** Whoever of them claims it first has it. */
  holders: number[];
  log: TransSerialLogEntry[];
}

interface Evidence {
  orders: Held<Bilingual<ThirdPartyOrderRecord>>[];
  cardTransactions: Held<TransactionFlowRecord>[];
  serials: StoredSerial[];
  trips: StoredTrip[];
}

/** Each kind of id has a range of its own, so that a mix-up shows at once. */
const FIRST_IDS = {
  header: 100_001,
  document: 200_001,
  path: 300_001,
  line: 400_001,
  expense: 500_001,
  receipt: 600_001,
  result: 700_001,
  other: 900_001,
};

/** Everything about the company that changes while a server runs. */
export class State {
  readonly settings: Settings = defaultSettings();
  /** By header id. */
  readonly documents = new Map<number, StoredDocument>();
  readonly expenses = new Map<number, Expense>();
  readonly evidence: Evidence = { orders: [], cardTransactions: [], serials: [], trips: [] };
  readonly ledgers: LedgerState = { marks: [], shares: [] };
  readonly booking: BookingState = { visits: new Map(), orders: new Map() };
  /** By user id, the tags that were added or changed; the latest of an id counts. */
  readonly tags = new Map<number, ExpenseGroup[]>();
  readonly files = new Map<string, StoredFile>();
  /** By user id. */
  readonly preferences = new Map<number, Preferences>();
  /** By user id, for those who have changed theirs. */
  readonly ownRecords = new Map<number, OwnRecord>();
  readonly delegations: Delegation[] = firstDelegations();
  readonly externalPersons: StoredPerson[] = [];
  readonly credentials = new Map<number, StoredCredential>();
  readonly customizedAccounts: CustomizedAccount[] = firstCustomizedAccounts();
  readonly logins = new Map<number, Login>();
  /** One-time token to the words that it confirms. */
  readonly confirmations = new Map<string, { userId: number; text: string }>();
  /** The secret part of a report's address, to the header id of its document. */
  readonly reportKeys = new Map<string, number>();
  readonly typingToken = randomUUID();
  private readonly nextIds = { ...FIRST_IDS };

  constructor(readonly situation: string) {}

  newId(kind: keyof typeof FIRST_IDS): number {
    return this.nextIds[kind]++;
  }
}
