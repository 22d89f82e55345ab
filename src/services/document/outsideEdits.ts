/** Edits from outside: those of a chat, and those that a new claim is opened with. */
import type { ClaimModification, DocumentConfig, DocumentEngineResult } from '@contract/engine';
import { isLinePath, removalOf } from '@/common/claim/linePaths';
import { asNumber, isPresent, isRecord } from '@/common/json';
import { getPendingExchangeList, isStorable } from '@/services/engine';
import type { StoredDocument } from '@/store';
import { runEdits } from './editing';

type Edits = readonly ClaimModification[];

interface Rules {
  /** The values are names and dates as people write them. */
  byNames: boolean;
  /** Whether the user could make the edit on this document. One that they couldn't fails all of them. */
  offers?(edit: ClaimModification, document: StoredDocument): boolean;
}

/**
 * A new line starts with its type, which gives it columns for the other fields. They follow one by one, as does a type that
 * is named in words: the blank line has the column in which to look it up.
 */
function startLine(edit: ClaimModification): ClaimModification[] {
  const [, lines = '', name] = /^(\w+)\/__NEXT__(?:\/(.+))?$/.exec(edit.path) ?? [];
  if (!isLinePath(lines)) return [edit];
  const { type_id, ...fields } = name ? { [name]: edit.value } : isRecord(edit.value) ? edit.value : {};
  const isKnown = asNumber(type_id) !== undefined;
  const later = isKnown || !isPresent(type_id) ? fields : { type_id, ...fields };
  return [
    { path: `${lines}/__NEXT__`, value: isKnown ? { type_id } : {} },
    ...Object.entries(later).map(([field, value]) => ({ path: `${lines}/__LAST__/${field}`, value })),
  ];
}

const isRemoval = ({ path, value }: ClaimModification) => /^\w+\/(\d+|__LAST__)$/.test(path) && !isPresent(value);

/** A batch ends where a line comes, goes or gets its type: what follows needs the lines and columns of the result. */
function splitIntoBatches(edits: Edits): ClaimModification[][] {
  const batches: ClaimModification[][] = [[]];
  for (const edit of edits.flatMap(startLine)) {
    batches.at(-1)?.push(edit);
    if (/__NEXT__|\/type_id$/.test(edit.path) || isRemoval(edit)) batches.push([]);
  }
  return batches.filter((batch) => batch.length > 0);
}

/** An edit whose value can't be looked up is left out. */
async function exchanged(batch: Edits, config: DocumentConfig): Promise<Edits> {
  const outcomes = await Promise.allSettled(getPendingExchangeList(batch, config));
  return outcomes.flatMap((outcome) => (outcome.status === 'fulfilled' ? [outcome.value] : []));
}

/** Runs each batch on the result of the one before. It keeps nothing. */
export async function runOutsideEdits(
  edits: Edits,
  start: DocumentEngineResult,
  { byNames, offers = () => true }: Rules,
): Promise<DocumentEngineResult> {
  let document = start;
  for (const batch of splitIntoBatches(edits)) {
    const { claim, config, info } = document;
    const refused = batch.find((edit) => !offers(edit, document));
    if (refused) throw new Error(`The user can't change ${refused.path}.`);
    const stored = (byNames ? await exchanged(batch, config) : batch)
      .filter((edit) => isStorable(edit, config))
      .flatMap((edit) => (isRemoval(edit) ? removalOf(claim, edit.path) : [edit]));
    const result = await runEdits(document, stored);
    document = { ...result, info: [...info, ...result.info] };
  }
  return document;
}
