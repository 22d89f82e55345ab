import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, DocumentLine, LineOf, LinePath } from '@contract/claim';
import type { EngineRecords } from '@contract/documentTypes';
import type { DocumentConfig, DocumentMisc, EngineMessage, LineConfig } from '@contract/engine';
import { add, subtract } from './decimal';
import { DocumentError } from './DocumentError';
import type { Scope } from './formula/compile';
import type { DocumentModel } from './model/DocumentModel';
import type { Tally } from './model/Formulas';
import { LINE_PATHS } from './model/lineArrays';
import { PENDING, type Records } from './Records';
import { idOf, recordsOf } from './values';

/** One state of a document. It is never changed, and shares all that it can with the state before it. */
export interface DocumentState {
  claim: ClaimHeader;
  config: DocumentConfig;
  misc: DocumentMisc;
  sums: readonly number[];
}

/** Lines may read header totals that depend on the lines; they get this many rounds to agree. */
const MAX_ROUNDS = 3;
const TROUBLE_LEVEL = 3;
const NO_LINES: readonly DocumentLine[] = [];

const isSameRecord = (a: UnknownRecord, b: UnknownRecord) => Object.keys(a).every((name) => a[name] === b[name]);

/**
 * The document while one run changes it. It copies what it touches and nothing else, and keeps each
 * line's computed fields, its columns and the running sums right after every single change.
 */
export class Draft {
  /** The run's own copy of the header. Its line arrays change through the methods below only. */
  readonly claim: ClaimHeader;
  readonly info: EngineMessage[] = [];
  private config: DocumentConfig;
  private readonly sums: number[];
  /** The header as the lines last saw it. */
  private seenByLines: ClaimHeader;

  constructor(
    readonly model: DocumentModel,
    readonly base: DocumentState,
    readonly records: Records,
  ) {
    this.claim = { ...base.claim };
    this.config = base.config;
    this.sums = base.sums.slice();
    this.seenByLines = base.claim;
  }

  scopeOf(record: UnknownRecord): Scope {
    return { record, claim: this.claim, sums: this.sums };
  }

  lines<Path extends LinePath>(path: Path): readonly LineOf<Path>[] {
    return this.claim[path] ?? NO_LINES;
  }

  /** The lines that pass a test, with their positions. */
  findLines<Path extends LinePath>(
    path: Path,
    test: (line: LineOf<Path>) => unknown,
  ): { line: LineOf<Path>; index: number }[] {
    return this.lines(path).flatMap((line, index) => (test(line) ? { line, index } : []));
  }

  /** A record that an edit names; undefined while it is on its way. */
  require<Kind extends keyof EngineRecords>(kind: Kind, id: number): EngineRecords[Kind] | undefined {
    const record = this.records.find(kind, id);
    if (record === undefined) throw new DocumentError(`${this.model.say('recordGone')} (${kind} ${id})`);
    return record === PENDING ? undefined : record;
  }

  /** Tells the user of trouble that doesn't stop the run. */
  report(text: string): void {
    if (!this.info.some(({ data }) => data === text)) this.info.push({ level: TROUBLE_LEVEL, data: text });
  }

  /** Takes `line` over and puts it at `index`, in place of the line there or behind the last. */
  putLine(path: LinePath, index: number, line: DocumentLine): void {
    const scope = this.scopeOf(line);
    const part = this.model.partOf(path, line);
    const lines = this.ownLines(path);
    const before = lines[index];
    part.derive(scope, before);
    this.count(this.talliesOf(path), scope, before && this.scopeOf(before));
    lines[index] = line;
    this.putConfig(path, index, part.configFor(scope));
  }

  /** Sets fields of a line, without the consequences that an edit of them would have. */
  patchLine(path: LinePath, index: number, fields: UnknownRecord): void {
    const line = this.lines(path)[index];
    if (line && !isSameRecord(fields, line)) this.putLine(path, index, { ...line, ...fields });
  }

  removeLine(path: LinePath, index: number): void {
    const line = this.lines(path)[index];
    if (!line) return;
    this.count(this.talliesOf(path), undefined, this.scopeOf(line));
    this.ownLines(path).splice(index, 1);
    this.ownConfigs(path).splice(index, 1);
  }

  /** Takes `lines` over, in place of all that the array holds. Those that it holds already stay as they are. */
  replaceLines(path: LinePath, lines: DocumentLine[]): void {
    const known = new Set(this.lines(path));
    const tallies = this.talliesOf(path);
    for (const { slot } of tallies) this.sums[slot] = 0;
    const configs = lines.map((line) => {
      const scope = this.scopeOf(line);
      const part = this.model.partOf(path, line);
      if (!known.has(line)) part.derive(scope);
      this.count(tallies, scope, undefined);
      return part.configFor(scope);
    });
    Object.assign(this.claim, { [path]: lines });
    this.config = { ...this.config, [path]: configs };
  }

  /** Works out the header, and the lines again if they read something of it that has changed. */
  deriveHeader(): void {
    const scope = this.scopeOf(this.claim);
    this.model.header.dropOutdated(scope, this.base.claim);
    this.model.header.derive(scope);
    for (let round = 0; round < MAX_ROUNDS && this.linesAreBehind(); round++) {
      this.deriveAllLines();
      this.model.header.derive(scope);
    }
    this.seenByLines = { ...this.claim };
  }

  toState(): DocumentState {
    const { columns } = this.model.header.configFor(this.scopeOf(this.claim));
    const config = columns === this.config.columns ? this.config : { ...this.config, columns };
    return { claim: this.claim, config: this.withAdvanceScope(config), misc: this.currentMisc(), sums: this.sums };
  }

  /** Some types repay only the supplier advances that were paid on the ledger lines of their own lines. */
  private withAdvanceScope(config: DocumentConfig): DocumentConfig {
    if (this.model.type.advance_dimension_config !== 'lease_contract_ledger_line') return config;
    const links = this.lines('claim_line').flatMap((line) => recordsOf(line.link_ledger_lines));
    const ledger = [...new Set(links.flatMap((link) => idOf(link['ledger_line_id']) || []))];
    const known = config['_DE:supplier_advance_search_scope']?.ledger ?? [];
    return known.join() === ledger.join() ? config : { ...config, '_DE:supplier_advance_search_scope': { ledger } };
  }

  /** Bank transactions are offered by the document's branch. */
  private currentMisc(): DocumentMisc {
    const { misc } = this.base;
    const branch_id = this.claim.branch_id ?? undefined;
    if (misc.transactionScope && misc.transactionScope['branch_id'] === branch_id) return misc;
    return { ...misc, transactionScope: branch_id === undefined ? {} : { branch_id } };
  }

  private linesAreBehind(): boolean {
    return this.model.formulas.watchedFields.some((field) => this.claim[field] !== this.seenByLines[field]);
  }

  private deriveAllLines(): void {
    this.seenByLines = { ...this.claim };
    this.sums.fill(0);
    for (const path of LINE_PATHS) {
      this.lines(path).forEach((before, index) => {
        const scope = this.scopeOf({ ...before });
        const part = this.model.partOf(path, before);
        part.derive(scope, before);
        this.count(this.talliesOf(path), scope, undefined);
        if (!isSameRecord(scope.record, before)) this.ownLines(path)[index] = scope.record;
        this.putConfig(path, index, part.configFor(scope));
      });
    }
  }

  private talliesOf(path: LinePath): readonly Tally[] {
    return this.model.formulas.tallies.get(path) ?? [];
  }

  private count(tallies: readonly Tally[], added: Scope | undefined, removed: Scope | undefined): void {
    for (const { slot, termOf } of tallies) {
      const plus = added ? termOf(added) : 0;
      const minus = removed ? termOf(removed) : 0;
      if (plus !== minus) this.sums[slot] = add(this.sums[slot] ?? 0, minus === 0 ? plus : subtract(plus, minus));
    }
  }

  private putConfig(path: LinePath, index: number, config: LineConfig): void {
    if (this.config[path]?.[index] !== config) this.ownConfigs(path)[index] = config;
  }

  private ownLines(path: LinePath): DocumentLine[] {
    const header: Partial<Record<LinePath, DocumentLine[]>> = this.claim;
    const lines = header[path];
    if (lines && lines !== this.base.claim[path]) return lines;
    return (header[path] = lines?.slice() ?? []);
  }

  private ownConfigs(path: LinePath): LineConfig[] {
    if (this.config === this.base.config) this.config = { ...this.config };
    const configs = this.config[path];
    if (configs && configs !== this.base.config[path]) return configs;
    return (this.config[path] = configs?.slice() ?? []);
  }
}
