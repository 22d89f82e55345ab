/*
 * Joins a document type, the company's tables and the caller's options into one model that hands
 * out the parts governing the header and the lines. `load` fetches the data, and the private
 * constructor then assembles it without waiting for anything more. The header's part is built at
 * once; those of lines and blocks are built on first use and kept in two maps. All of them compile
 * their formulas through the same `formulas` object.
 */
import type { UnknownRecord } from '@contract/base';
import type { LinePath } from '@contract/claim';
import type { BlockDefinition, DocumentColumn, DocumentTypeDefinition } from '@contract/documentTypes';
import type { AdvanceKind, ConfiguredBlock, DocumentMisc, EngineOption } from '@contract/engine';
import { amountSteps } from '../compute/amounts';
import { durationSteps } from '../compute/durations';
import { standardSteps } from '../compute/standards';
import { headerSteps } from '../compute/totals';
import { DocumentError } from '../DocumentError';
import type { Scope } from '../formula/compile';
import { messagesIn, type Messages } from '../messages';
import { idOf, isBlank } from '../values';
import { completeColumn, withFallbacks } from './columns';
import { loadCompanyTables, type CompanyTables } from './companyTables';
import { Formulas } from './Formulas';
import { LINE_ARRAYS, LINE_PATHS } from './lineArrays';
import { describeMisc, isAdvanceType, type UsableLineType } from './misc';
import { claimLineColumns, headerColumns, timeLineColumns } from './ownColumns';
import { Part, type ColumnRule, type PartDefinition } from './Part';
import { isBeingRevised } from './status';

/** The record of this id holds what applies to all document types. */
const COMPANY_WIDE = 0;

/** A document type, made ready for one set of options. Every state of an open document shares it. */
export class DocumentModel {
  readonly formulas = new Formulas();
  readonly say: Messages;
  readonly header: Part;
  readonly misc: DocumentMisc;
  /** The "advance" lines of a request ask for an advance; those of any other document repay one. */
  readonly repaysAdvances: boolean;
  readonly blocks: readonly BlockDefinition[];
  private readonly lineTypes: readonly UsableLineType[];
  /**
   * Keyed by line type id, with undefined as the key for lines that have no readable id.
   */
  private readonly lineParts = new Map<number | undefined, Part>();
  /**
   * Keyed by the block object itself, which works because `blocks` is built once. Where no block
   * is configured, the path is the key.
   */
  private readonly blockParts = new Map<BlockDefinition | LinePath, Part>();

  static async load(typeId: unknown, option: EngineOption): Promise<DocumentModel> {
    // An id that can't be read counts as no type and leads to the empty form.
    const id = idOf(typeId) ?? COMPANY_WIDE;
    const [records, tables] = await Promise.all([
      option.dataEngine.getWebConfigByIds<DocumentTypeDefinition>('header_type_full', [COMPANY_WIDE, id]),
      loadCompanyTables(option.dataEngine),
    ]);
    // Picks records by their id, so the order in which the data source returns them doesn't
    // matter.
    const recordOf = (wanted: number) => records.find((record) => record.type_id === wanted);
    // A document without a type is an empty form; a type that the company doesn't know is a fault.
    const type = id === COMPANY_WIDE ? { type_id: id } : recordOf(id);
    if (!type) throw new DocumentError(`There is no document type ${id}`);
    return new DocumentModel(type, recordOf(COMPANY_WIDE)?.globals ?? [], tables, option);
  }

  private constructor(
    readonly type: DocumentTypeDefinition,
    private readonly globals: readonly DocumentColumn[],
    readonly tables: CompanyTables,
    readonly option: EngineOption,
  ) {
    this.say = messagesIn(option.language);
    // A type without an `internal_type` counts as repaying, since only a name that contains
    // "request" turns this off.
    this.repaysAdvances = !type.internal_type?.includes('request');
    // The order of these assignments matters: blocks and `misc` read the line types, and the
    // header's steps read the blocks and `repaysAdvances`.
    this.lineTypes = this.usableLineTypes();
    this.blocks = this.completeBlocks();
    this.misc = describeMisc(type, this.lineTypes);
    this.header = this.buildHeader();
  }

  /** The part of a line. A line of an unknown type gets one too, so that its document still opens. */
  partOf(path: LinePath, line: UnknownRecord): Part {
    if (path === 'claim_line') return this.linePart(idOf(line['type_id']));
    return this.blockPart(path, this.blockOf(path, line['type_id']));
  }

  /**
   * Custom lines can have several blocks, told apart by their type id. For other paths the first
   * block with a fitting name is taken, and the id is ignored.
   */
  blockOf(path: LinePath, customTypeId?: unknown): BlockDefinition | undefined {
    return this.blocks.find(
      (block) =>
        LINE_ARRAYS[path].blocks.includes(block.name) &&
        (path !== 'custom_line' || block.custom_type_id === idOf(customTypeId)),
    );
  }

  /**
   * Finds usable line types only, so a disabled one gives undefined, just like an unknown one.
   */
  lineType(id: unknown): UsableLineType | undefined {
    return this.lineTypes.find((type) => type.line_type_id === idOf(id));
  }

  /**
   * The line type's own kind wins. Without one the document decides: "supplier" in its internal
   * type gives `supplier_advance`, and anything else `petty_cash`.
   */
  advanceKindOf(typeId: unknown): AdvanceKind {
    const usual = this.type.internal_type?.includes('supplier') ? 'supplier_advance' : 'petty_cash';
    return this.lineType(typeId)?.advance_kind ?? usual;
  }

  isRepayment(line: UnknownRecord): boolean {
    return this.repaysAdvances && isAdvanceType(line);
  }

  /** The blocks as screens read them, each with the columns of an empty line. */
  describeBlocks(scope: Scope): ConfiguredBlock[] {
    return this.blocks.map((block) => {
      const path = LINE_PATHS.find((candidate) => LINE_ARRAYS[candidate].blocks.includes(block.name));
      // Claim lines get no columns here, because theirs depend on the type of the line and not on
      // the block.
      const part = path && path !== 'claim_line' ? this.blockPart(path, block) : undefined;
      // The empty record replaces the one in the scope, so that no values of an existing line
      // affect the columns.
      return { ...block, columns: part?.configFor({ ...scope, record: {} }).columns };
    });
  }

  private usableLineTypes(): UsableLineType[] {
    return (this.type.exp_type_assign ?? []).flatMap((assigned) => {
      const lineType = this.tables.lineType(assigned.line_type_id);
      // A line type can be switched off for the company or for this document type; either is
      // enough to drop it.
      if (!lineType || lineType.enabled === 'N' || assigned.enabled_flag === 'N') return [];
      // Advance types don't receive the company-wide columns. Columns are completed after the
      // merge, so the fallbacks are completed too.
      const columns = withFallbacks(assigned.columns, isAdvanceType(lineType) ? [] : this.globals);
      return { ...assigned, internal_type: lineType.internal_type, columns: columns.map(completeColumn) };
    });
  }

  /**
   * A type with usable line types but no block for them gets one in front. Defaults are spread
   * first, so a block's own values win. With an added block, the first configured one stands at
   * index 1 and gets number 2 unless it has its own.
   */
  private completeBlocks(): BlockDefinition[] {
    const configured = this.type.blocks ?? [];
    const lacksLineBlock = this.lineTypes.length > 0 && !configured.some((block) => block.name === 'claim_line');
    const blocks: BlockDefinition[] = lacksLineBlock ? [{ name: 'claim_line' }, ...configured] : configured;
    return blocks.map((block, position) => ({ enabled_flag: 'Y', sequence_num: position + 1, ...block }));
  }

  private buildHeader(): Part {
    const columns = headerColumns(this.type, this.option.literals ?? {});
    const rules: ColumnRule[] = [
      // Screens draw this column whenever it is listed, hidden or not.
      { name: 'submit_date', test: ({ claim }) => isBlank(claim.submit_date), change: null },
      // An approved document opens read-only, yet its owner can fill in a revision.
      ...columns
        .filter((column) => column.revision_flag === 'Y')
        .map((column) => ({
          name: column.application_column_name,
          // While a revision is under way, the column goes back to its configured `read_only`, or
          // to "N" if it has none.
          test: ({ claim }: Scope) => isBeingRevised(claim),
          change: { read_only: column.read_only ?? 'N' },
        })),
    ];
    const steps = headerSteps(this.formulas, this.tables, this.blocks, this.repaysAdvances);
    const compile = (formula: string) => this.formulas.ofHeader(formula);
    return new Part(
      { context: { type: 'Header' }, columns, steps, rules, checks: this.type.checks, compile },
      this.option,
    );
  }

  /**
   * For an unknown type the company-wide columns stand in, and there are no checks from the type.
   */
  private linePart(typeId: number | undefined): Part {
    const known = this.lineParts.get(typeId);
    if (known) return known;
    const type = this.lineType(typeId);
    // Stays undefined for ordinary lines. An advance line repays only in a document that isn't a
    // request, so in a request `advance` is set while `repays` is false.
    const advance = type && isAdvanceType(type) ? this.advanceKindOf(typeId) : undefined;
    const repays = advance !== undefined && this.repaysAdvances;
    const typeIds = this.lineTypes.map(({ line_type_id }) => line_type_id);
    const own = claimLineColumns(this.option.literals ?? {}, typeIds, advance, repays);
    const part = this.buildLinePart({
      context: { type: 'Line', lineTypeId: typeId },
      columns: withFallbacks(type?.columns ?? this.globals.map(completeColumn), own),
      steps: [...amountSteps(this.tables, repays), ...standardSteps(type, this.formulas)],
      checks: type?.checks,
    });
    this.lineParts.set(typeId, part);
    return part;
  }

  private blockPart(path: LinePath, block: BlockDefinition | undefined): Part {
    const known = this.blockParts.get(block ?? path);
    if (known) return known;
    // Time lines bring columns of their own as fallbacks; other blocks have just what is
    // configured. With no block at all, the list starts out empty.
    const own = path === 'time_line' ? timeLineColumns(this.option.literals ?? {}) : [];
    const part = this.buildLinePart({
      context: { type: LINE_ARRAYS[path].type, lineTypeId: block?.custom_type_id ?? undefined },
      columns: withFallbacks((block?.columns ?? []).map(completeColumn), own),
      steps: [],
      checks: block?.checks,
    });
    this.blockParts.set(block ?? path, part);
    return part;
  }

  private buildLinePart(definition: Omit<PartDefinition, 'compile'>): Part {
    // Duration steps come last and are derived from the merged columns, so the fallback columns
    // count as well.
    const steps = [...definition.steps, ...durationSteps(definition.columns)];
    return new Part({ ...definition, steps, compile: (formula) => this.formulas.ofLine(formula) }, this.option);
  }
}
