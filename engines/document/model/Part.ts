import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { DocumentCheck, DocumentColumn } from '@contract/documentTypes';
import type { ColumnTransformerContext, DocumentOption, LineConfig } from '@contract/engine';
import { round } from '../decimal';
import type { Evaluate, Scope } from '../formula/compile';
import { holds } from '../formula/functions';
import { isBlank, readNumber, textOf } from '../values';
import { placesOf } from './columns';
import type { CompiledFormula } from './Formulas';
import { inDependencyOrder, type Step } from './steps';

/** Changes a column while its test holds; `null` takes the column out of the set. */
export interface ColumnRule {
  name: string;
  test: Evaluate;
  change: Partial<ColumnDefinition> | null;
}

export interface PartDefinition {
  context: ColumnTransformerContext;
  columns: readonly DocumentColumn[];
  /** What the engine works out by itself. A column's formula takes the place of the step that writes its field. */
  steps: readonly Step[];
  /** They come before the columns' own rules. */
  rules?: readonly ColumnRule[];
  checks?: readonly DocumentCheck[];
  compile(formula: string): CompiledFormula;
}

const RULE_CHANGES = [
  ['required_when', { required_flag: 'Y' }],
  ['hidden_when', { hidden_flag: 'Y' }],
  ['read_only_when', { read_only: 'Y' }],
] as const;

/** Computed, but the user may enter another value. */
const SUGGESTED_FIELDS = ['receipt_currency', 'currency_code', 'exchange_rate', 'tax_amount'];
/** Read-only as columns, since pickers of their own choose them. */
const TYPE_FIELDS = ['type_id', 'header_type_id'];
/** Their defaults are the opening words of an approver's note, not values of the document. */
const NOTE_COLUMNS = ['note_approve', 'note_reject'];

function formulaStep(column: DocumentColumn, { evaluate, reads }: CompiledFormula): Step {
  const name = column.application_column_name;
  const places = placesOf(column);
  function stored(value: unknown): unknown {
    if (places === undefined) return typeof value === 'boolean' ? (value ? 'Y' : 'N') : (value ?? null);
    const number = readNumber(value);
    return number === undefined ? null : round(number, places);
  }
  return {
    reads,
    writes: [name],
    run(scope) {
      scope.record[name] = stored(evaluate(scope));
    },
  };
}

/** One kind of record of a document: the header, or the lines of one type. All its records share it. */
export class Part {
  /** The enabled columns, as the company configured them. */
  readonly columns: ReadonlyMap<string, DocumentColumn>;
  readonly checks: readonly (DocumentCheck & { test: Evaluate })[];
  private readonly steps: readonly Step[];
  private readonly rules: readonly ColumnRule[];
  private readonly defaults: readonly (readonly [name: string, value: Evaluate])[];
  private readonly scopes: readonly { name: string; member: string; evaluate: Evaluate }[];
  /** One column set for each outcome of the rules and scopes that has come up. */
  private readonly configs = new Map<string, LineConfig>();

  constructor(
    private readonly definition: PartDefinition,
    private readonly option: DocumentOption,
  ) {
    const { compile } = definition;
    const columns = definition.columns.filter((column) => column.enabled_flag === 'Y');
    this.columns = new Map(columns.map((column) => [column.application_column_name, column]));
    this.steps = inDependencyOrder([
      ...definition.steps.filter((step) => !step.writes.some((field) => this.columns.get(field)?.formula)),
      ...columns.flatMap((column) => (column.formula ? formulaStep(column, compile(column.formula)) : [])),
    ]);
    this.rules = [...(definition.rules ?? []), ...columns.flatMap((column) => this.rulesOf(column))];
    this.scopes = columns.flatMap(({ application_column_name: name, scope_formulas = {} }) =>
      Object.entries(scope_formulas).map(([member, formula]) => ({
        name,
        member,
        evaluate: compile(formula).evaluate,
      })),
    );
    this.checks = (definition.checks ?? []).map((check) => ({ ...check, test: compile(check.when).evaluate }));
    this.defaults = columns.flatMap(({ application_column_name: name, default_formula, default_value }) => {
      if (default_formula) return [[name, compile(default_formula).evaluate] as const];
      return isBlank(default_value) || NOTE_COLUMNS.includes(name) ? [] : [[name, () => default_value] as const];
    });
  }

  /** Works out the computed fields of `scope.record`, in place. */
  derive(scope: Scope, before?: UnknownRecord): void {
    for (const step of this.steps) step.run(scope, before);
    if (before) this.dropOutdated(scope, before);
  }

  /** What was picked from one list, such as a supplier's accounts, need not stand in the next. */
  dropOutdated(scope: Scope, before: UnknownRecord): void {
    const former = { ...scope, record: before };
    for (const { name, evaluate } of this.scopes) {
      const isFormer = !isBlank(before[name]) && scope.record[name] === before[name];
      if (isFormer && evaluate(scope) !== evaluate(former)) scope.record[name] = null;
    }
  }

  /** Gives the empty fields of `scope.record` their defaults, in place. */
  fillDefaults(scope: Scope): void {
    for (const [name, evaluate] of this.defaults) {
      if (isBlank(scope.record[name])) scope.record[name] = evaluate(scope) ?? null;
    }
  }

  /** The columns that people fill in. */
  get enteredNames(): string[] {
    return [...this.columns.keys()].filter((name) => !this.isComputed(name) && !name.startsWith('_DE:'));
  }

  /** No screen lets the owner fill this column in, though it isn't computed: it holds a default, or what was taken over. */
  isFixed(name: string): boolean {
    const column = this.columns.get(name);
    return (
      (column?.read_only === 'Y' || column?.hidden_flag === 'Y') &&
      !this.isComputed(name) &&
      !TYPE_FIELDS.includes(name)
    );
  }

  /** The fixed columns, and those of `fields` that have no column. */
  closedNames(fields: readonly string[]): string[] {
    return [
      ...this.enteredNames.filter((name) => this.isFixed(name)),
      ...fields.filter((name) => !this.columns.has(name)),
    ];
  }

  /** The columns as they stand for this record. Records with the same outcome of the rules get the same object. */
  configFor(scope: Scope): LineConfig {
    let outcome = '';
    for (const rule of this.rules) outcome += holds(rule.test(scope)) ? 'Y' : 'N';
    for (const { evaluate } of this.scopes) outcome += `|${textOf(evaluate(scope))}`;
    let config = this.configs.get(outcome);
    if (!config) {
      config = this.buildConfig(
        this.rules.filter((_, position) => outcome[position] === 'Y'),
        scope,
      );
      this.configs.set(outcome, config);
    }
    return config;
  }

  private isComputed(name: string): boolean {
    if (this.columns.get(name)?.formula) return true;
    return !SUGGESTED_FIELDS.includes(name) && this.steps.some((step) => step.writes.includes(name));
  }

  private rulesOf(column: DocumentColumn): ColumnRule[] {
    return RULE_CHANGES.flatMap(([member, change]) => {
      const formula = column[member];
      const name = column.application_column_name;
      return formula ? { name, test: this.definition.compile(formula).evaluate, change } : [];
    });
  }

  private buildConfig(rules: readonly ColumnRule[], scope: Scope): LineConfig {
    const { readOnly, openAttachments, columnTransformer } = this.option;
    const entries = this.definition.columns.flatMap((configured) => {
      const name = configured.application_column_name;
      const changes = rules.filter((rule) => rule.name === name).map((rule) => rule.change);
      if (changes.includes(null)) return [];
      const isClosed = readOnly && !(openAttachments && configured.column_type === 'attachments');
      const column: ColumnDefinition = Object.assign({ ...configured }, isClosed && { read_only: 'Y' }, ...changes);
      if (this.isComputed(name)) column.read_only = 'Y';
      for (const { member, evaluate } of this.scopes.filter((entry) => entry.name === name)) {
        column.scope = { ...column.scope, [member]: evaluate(scope) ?? undefined };
      }
      return [[name, columnTransformer?.(column, this.definition.context) ?? column] as const];
    });
    return { columns: { list: entries.map(([name]) => name), hash: Object.fromEntries(entries) } };
  }
}
