/** Which part of a document a rule result is about, and what that part is called. */
import type { Maybe } from '@contract/base';
import type { ClaimLine, CustomLine, LinePath } from '@contract/claim';
import type { DocumentBlock, LineType } from '@contract/config';
import type { RuleResult, RuleSourceType } from '@contract/rules';
import { findText, t } from '@/i18n';
import { sameId } from '../json';
import { getRuleResultsByLevel, type RuleResults } from './levels';

/**
 * Some names differ from the values they hold: EXPTL holds 'NEXPTL'. `satisfies` rejects a value
 * that is no RuleSourceType, while `as const` keeps the exact strings as types.
 */
export const RuleResultSourceTypeEnum = {
  ALL: 'ALL',
  EXP: 'EXP',
  EXPL: 'EXPL',
  EXPAL: 'EXPAL',
  EXPTL: 'NEXPTL',
  EXPBL: 'NEXPBL',
  EXPBA: 'NEXPBA',
  EXPBT: 'NEXPBT',
  EXPCL: 'NEXPCL',
  NPAY: 'NPAY',
} as const satisfies Record<string, RuleSourceType>;

/** @public */
export const LineRuleResultSource: readonly RuleSourceType[] = [
  'EXPL',
  'EXPAL',
  'NEXPTL',
  'NEXPBL',
  'NEXPBA',
  'NEXPBT',
  'NEXPCL',
];

/** A result that knows the block of the document under which it is listed. */
export interface FormattedRuleResult extends RuleResult {
  source_type: RuleSourceType;
  /** The source type; for a custom line also the id of its type. */
  source_key: string;
  source_name: string;
}

type ClaimLines = Maybe<readonly ClaimLine[]>;
type CustomLines = Maybe<readonly CustomLine[]>;
type Blocks = Maybe<readonly DocumentBlock[]>;

/**
 * EXPAL has no path of its own: filterLineRuleResult asks for the type without claim lines, so
 * results of advance lines come out as EXPL and match 'claim_line'.
 */
export const LINE_PATHS: Partial<Record<RuleSourceType, LinePath>> = {
  EXPL: 'claim_line',
  NEXPTL: 'time_line',
  NEXPBL: 'budget_line',
  NEXPBA: 'budget_adjustment_line',
  NEXPBT: 'budget_transfer_line',
  NEXPCL: 'custom_line',
};

/**
 * These are names of document blocks, not line paths: NEXPBA is 'budget_adjustment' here and
 * 'budget_adjustment_line' above. NEXPCL is absent because custom blocks are found by the id of
 * their type.
 */
const BLOCK_NAMES: Partial<Record<RuleSourceType, string>> = {
  EXPL: 'claim_line',
  EXPAL: 'claim_line',
  NEXPBL: 'budget_line',
  NEXPBA: 'budget_adjustment',
  NEXPBT: 'budget_adjustment_transfer',
};

export function getSourceTypeTitle(type: RuleSourceType): string {
  return findText(`RuleResult.${type}`) ?? type;
}

function claimLineOf(result: RuleResult, lines: ClaimLines): ClaimLine | undefined {
  return lines?.find((line) => sameId(line.line_id, result.source_id));
}

/**
 * First step from a custom line's result to its title: source id to line, line to type id.
 * customBlockOf then goes from the type id to the block.
 */
function customTypeOf(result: RuleResult, lines: CustomLines): Maybe<number> {
  return lines?.find((line) => sameId(line.id, result.source_id))?.type_id;
}

function customBlockOf(typeId: Maybe<number>, blocks: Blocks): DocumentBlock | undefined {
  return blocks?.find((block) => block.name === 'custom_line' && sameId(block.custom_type_id, typeId));
}

/** Without the claim lines, advance lines are not told apart. Unknown sources count as the header. */
export function getResultSourceType(result: RuleResult, claimLines?: ClaimLines): RuleSourceType {
  if (result.source === 'EXPL' || result.source === 'NEXPL') {
    // A claim line that isn't found counts as an ordinary one, giving EXPL.
    return claimLineOf(result, claimLines)?.internal_type === 'advance' ? 'EXPAL' : 'EXPL';
  }
  // EXPAL is skipped because only the line's internal type may decide it; a result whose source is
  // literally 'EXPAL' ends up as EXP.
  return LineRuleResultSource.find((type) => type !== 'EXPAL' && type === result.source) ?? 'EXP';
}

export function filterLineRuleResult(lineId: Maybe<number>, path: string, result: RuleResult): boolean {
  // The number check keeps a line without an id from matching a result without a source id.
  return typeof lineId === 'number' && result.source_id === lineId && LINE_PATHS[getResultSourceType(result)] === path;
}

/** The shown results, each with the key, title and place of its block. */
export function formatValRuleResults(
  results: RuleResults,
  claimLines: ClaimLines,
  customLines: CustomLines,
  blocks: Blocks,
  advanceTitle?: Maybe<string>,
): FormattedRuleResult[] {
  return getRuleResultsByLevel(results).map((result) => {
    const type = getResultSourceType(result, claimLines);
    const customType = type === 'NEXPCL' ? customTypeOf(result, customLines) : undefined;
    // A NEXPCL result on a line of type 7 gets the key NEXPCL_7 and the block whose custom_type_id
    // is 7. If its line isn't found, the key is plain NEXPCL.
    const block = customType
      ? customBlockOf(customType, blocks)
      : blocks?.find(({ name }) => name === BLOCK_NAMES[type]);
    // The result is spread first so that the derived members win. Its own sequence_num survives
    // when the block has no numeric one; getSourceBlocks later sorts line blocks by that number
    // and groups them by source_key.
    return {
      ...result,
      source_type: type,
      source_key: customType ? `${type}_${customType}` : type,
      source_name: (type === 'EXPAL' ? advanceTitle : block?.title) || getSourceTypeTitle(type),
      ...(typeof block?.sequence_num === 'number' && { sequence_num: block.sequence_num }),
    };
  });
}

/** The title of a result's group in the audit view. */
export function getDefaultSourceName(
  result: RuleResult,
  claimLines: ClaimLines,
  customLines: CustomLines,
  blocks: Blocks,
  lineTypes: Maybe<readonly LineType[]>,
): string {
  const sourceType = getResultSourceType(result, claimLines);
  const fallback = result.group_name ?? getSourceTypeTitle(sourceType);
  if (sourceType === 'NEXPCL') {
    const type = customBlockOf(customTypeOf(result, customLines), blocks)?.title;
    return type ? t('AiApproval.sourceToGroupName.NEXPCL', { type }) : fallback;
  }
  // Advance lines share the EXPL text; the name of the line's type fills it in.
  if (sourceType === 'EXPL' || sourceType === 'EXPAL') {
    const typeId = claimLineOf(result, claimLines)?.type_id;
    const type = lineTypes?.find((lineType) => sameId(lineType.type_id, typeId))?.type;
    return type ? t('AiApproval.sourceToGroupName.EXPL', { type }) : fallback;
  }
  return findText(`AiApproval.sourceToGroupName.${sourceType}`) ?? fallback;
}

/** @public */
export function getSourceTypeRuleResultsById<Result extends RuleResult>(
  results: Maybe<readonly Result[]>,
  sourceType: string,
  sourceId: Maybe<number>,
): Result[] {
  // Needs results that already carry source_type. Null and undefined ids count as equal, so a
  // missing sourceId picks the results about no line.
  return getRuleResultsByLevel(results).filter(
    (result) => result.source_type === sourceType && (result.source_id ?? null) === (sourceId ?? null),
  );
}

/** The wanted block if it has results of the level, else "ALL". */
export function getValidActiveSourceKey(results: RuleResults, level: Maybe<string>, wanted?: Maybe<string>): string {
  const hasResults = getRuleResultsByLevel(results, level).some((result) => result.source_key === wanted);
  // The check of `wanted` matters when it is missing, as a result without a source_key would then
  // match it.
  return wanted && hasResults ? wanted : RuleResultSourceTypeEnum.ALL;
}
