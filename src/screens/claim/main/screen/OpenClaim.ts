import { shallowEqual } from 'react-redux';
import { Listeners } from '@/common/Listeners';
import { SlotLease, type DocumentOwner } from '@/services/document/SlotLease';
import { store, type AppState, type StoredDocument } from '@/store';
import { initialState } from './state';
import type { ClaimScreen } from './types';

type Surroundings = Pick<ClaimScreen, 'name' | 'params' | 'navigator' | 'calendar' | 'modal' | 'rooms'>;

const nothing = {};

/** Editors write their working copies, whose slots begin with "current", at every edit. None of that shows here. */
function differsVisibly(before: AppState, after: AppState): boolean {
  const shown = ({ claimHeaderReducer, ...slices }: AppState) => [
    ...Object.values(slices),
    ...Object.entries(claimHeaderReducer).flatMap(([name, value]) => (name.startsWith('current') ? [] : [value])),
  ];
  return !shallowEqual(shown(before), shown(after));
}

/** The screen object of one open claim. */
export class OpenClaim implements ClaimScreen {
  readonly name;
  readonly params;
  readonly navigator;
  readonly calendar;
  readonly modal;
  readonly rooms;
  readonly lease = new SlotLease();
  state;
  isOpen = false;

  private readonly listeners = new Listeners();
  private readonly memory = new Map<string, { inputs: readonly unknown[]; value: unknown }>();
  private changes = 0;
  private announced = 0;
  private scroll: ClaimScreen['scrollToSection'] | undefined;

  constructor({ name, params, navigator, calendar, modal, rooms }: Surroundings) {
    this.name = name;
    this.params = params;
    this.navigator = navigator;
    this.calendar = calendar;
    this.modal = modal;
    this.rooms = rooms;
    this.state = initialState(params);
  }

  get store() {
    return this.lease.read();
  }

  get claim(): ClaimScreen['claim'] {
    return this.document.claim ?? nothing;
  }

  get config(): ClaimScreen['config'] {
    return this.document.config ?? nothing;
  }

  get misc(): ClaimScreen['misc'] {
    return this.document.misc ?? nothing;
  }

  get engine(): ClaimScreen['engine'] {
    return this.document.engine ?? nothing;
  }

  private get document(): StoredDocument {
    const { claimHeaderReducer: slots, claimHeaderCacheReducer: cache } = this.store;
    const { CacheDataFlag, headerId } = this.state;
    if (CacheDataFlag && headerId) return cache.claim_data_cache[headerId] ?? nothing;
    return {
      claim: slots.claim_header,
      config: slots.document_config,
      misc: slots.document_misc,
      engine: slots.document_engine,
    };
  }

  /** Starts following the store. What it returns ends the screen's life. */
  open(owner: DocumentOwner): () => void {
    this.lease.owner = owner;
    this.isOpen = true;
    let seen = this.store;
    const unsubscribe = store.subscribe(() => {
      const before = seen;
      seen = this.store;
      if (differsVisibly(before, seen)) this.announceSoon();
    });
    return () => {
      this.isOpen = false;
      unsubscribe();
      this.lease.release();
      for (const room of this.rooms) room.onClose?.(this);
    };
  }

  /** A related document is read from the cache, and leaves the slots to the claim that it was opened from. */
  comeToFront(): void {
    if (!this.params.RelatedViewOnly) this.lease.take();
    if (this.announced !== this.changes) this.announce();
  }

  setState: ClaimScreen['setState'] = (changes) => {
    this.state = { ...this.state, ...changes };
    this.announce();
  };

  remember<Value>(key: string, inputs: readonly unknown[], build: () => Value): Value {
    const known = this.memory.get(key);
    if (known && shallowEqual(known.inputs, inputs)) return known.value as Value;
    const value = build();
    this.memory.set(key, { inputs, value });
    return value;
  }

  scrollToSection(key: string, rowIndex: number): void {
    this.scroll?.(key, rowIndex);
  }

  attachList(scroll: ClaimScreen['scrollToSection']): () => void {
    this.scroll = scroll;
    return () => (this.scroll = undefined);
  }

  subscribe = this.listeners.subscribe;

  version = () => this.changes;

  /** One result reaches the store as several actions; the rows are worked out once, when all have arrived. */
  private announceSoon(): void {
    const change = (this.changes += 1);
    queueMicrotask(() => {
      if (change === this.changes) this.announce();
    });
  }

  /** A covered claim sleeps, and is drawn when it comes to the front. */
  private announce(): void {
    this.changes += 1;
    if (!this.navigator.isFocused()) return;
    this.announced = this.changes;
    this.listeners.notify();
  }
}
