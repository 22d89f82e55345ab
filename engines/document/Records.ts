import type { EngineRecords } from '@contract/documentTypes';
import type { DocumentDataSource } from '@contract/engine';

type Kind = keyof EngineRecords;

/** The record has been asked for. This pass of the run only serves to find out what else is needed. */
export const PENDING = Symbol('pending');

/**
 * The records that one run needs. Edits are plain synchronous code: a pass notes what it lacks, all
 * of that is fetched at once, and the pass is repeated. So most edits never wait, and the import of
 * fifty expenses waits once.
 */
export class Records {
  private known?: Map<string, unknown>;
  private wanted: { kind: Kind; id: number }[] = [];

  /** @param openTypeId Given for edits of an open document, before which callers clear that type's expenses. */
  constructor(
    private readonly source: DocumentDataSource,
    private readonly openTypeId?: number,
  ) {}

  get areComplete(): boolean {
    return this.wanted.length === 0;
  }

  /** Undefined when there is no such record. */
  find<K extends Kind>(kind: K, id: number): EngineRecords[K] | undefined | typeof PENDING {
    const key = `${kind}/${id}`;
    if (this.known?.has(key)) return this.known.get(key) as EngineRecords[K] | undefined;
    this.wanted.push({ kind, id });
    return PENDING;
  }

  /** A record that came with an edit, or is in the document already, need not be fetched. */
  provide<K extends Kind>(kind: K, id: number, record: EngineRecords[K] | undefined): void {
    (this.known ??= new Map()).set(`${kind}/${id}`, record);
  }

  async fetchWanted(): Promise<void> {
    const byKey = new Map(this.wanted.map((entry) => [`${entry.kind}/${entry.id}`, entry]));
    this.wanted = [];
    const lacking = [...byKey].filter(([key]) => !this.known?.has(key));
    await Promise.all(
      lacking.map(async ([, { kind, id }]) => {
        const asked = kind === 'expense' && this.openTypeId !== undefined ? `typed_expense:${this.openTypeId}` : kind;
        this.provide(kind, id, (await this.source.getDataById<EngineRecords[Kind]>(asked, id)) ?? undefined);
      }),
    );
  }
}
