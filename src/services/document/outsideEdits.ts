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
  /** Whether the user could make the edit on this document. */
  offers?(edit: ClaimModification, document: StoredDocument): boolean;
}

interface OutsideEdit extends ClaimModification {
  /** It belongs to a whole new line, which may be the copy of one that the chat has read. */
  isCopied?: boolean;
}

/**
 * A new line starts with its type, which gives it columns for the other fields. They follow one by one, as does a type that
 * is named in words: the blank line has the column in which to look it up.
 */
function startLine(edit: ClaimModification): OutsideEdit[] {
  const [, lines = '', name] = /^(\w+)\/__NEXT__(?:\/(.+))?$/.exec(edit.path) ?? [];
  if (!isLinePath(lines)) return [edit];
  const { type_id, ...fields } = name ? { [name]: edit.value } : isRecord(edit.value) ? edit.value : {};
  const isKnown = asNumber(type_id) !== undefined;
  const later = isKnown || !isPresent(type_id) ? fields : { type_id, ...fields };
  return [
    { path: `${lines}/__NEXT__`, value: isKnown ? { type_id } : {} },
    ...Object.entries(later).map(([field, value]) => ({ path: `${lines}/__LAST__/${field}`, value, isCopied: !name })),
  ];
}

const isRemoval = ({ path, value }: ClaimModification) => /^\w+\/(\d+|__LAST__)$/.test(path) && !isPresent(value);

/** A line comes or goes in a batch of its own, as that moves others. A type ends a batch: what follows needs its columns. */
function splitIntoBatches(edits: Edits): OutsideEdit[][] {
  const batches: OutsideEdit[][] = [[]];
  for (const edit of edits.flatMap(startLine)) {
    const movesLines = edit.path.includes('__NEXT__') || isRemoval(edit);
    if (movesLines) batches.push([]);
    batches.at(-1)?.push(edit);
    if (movesLines || edit.path.endsWith('/type_id')) batches.push([]);
  }
  return batches;
}

/** An edit whose value can't be looked up is left out. */
async function exchanged(batch: Edits, config: DocumentConfig): Promise<Edits> {
  const outcomes = await Promise.allSettled(getPendingExchangeList(batch, config));
  return outcomes.flatMap((outcome) => (outcome.status === 'fulfilled' ? [outcome.value] : []));
}

async function run(edits: Edits, document: DocumentEngineResult, byNames: boolean): Promise<DocumentEngineResult> {
  const { claim, config, info } = document;
  const stored = (byNames ? await exchanged(edits, config) : edits)
    .filter((edit) => isStorable(edit, config))
    .flatMap((edit) => (isRemoval(edit) ? removalOf(claim, edit.path) : [{ path: edit.path, value: edit.value }]));
  const result = await runEdits(document, stored);
  return { ...result, info: [...info, ...result.info] };
}

/**
 * Runs each batch on the result of the one before. It keeps nothing. An edit that the user couldn't make yet waits for the
 * others of its batch: a foreign currency opens the rate. One that stays closed fails them all; a copied line goes without.
 */
export async function runOutsideEdits(
  edits: Edits,
  start: DocumentEngineResult,
  { byNames, offers = () => true }: Rules,
): Promise<DocumentEngineResult> {
  let document = start;
  for (const batch of splitIntoBatches(edits)) {
    let waiting = batch;
    while (waiting.length > 0) {
      const open = waiting.filter((edit) => offers(edit, document));
      if (open.length === 0) break;
      document = await run(open, document, byNames);
      waiting = waiting.filter((edit) => !open.includes(edit));
    }
    // A copied line of which nothing can be entered fails too, such as one of an unknown type.
    const refused = waiting.find(({ isCopied }) => !isCopied || waiting === batch);
    if (refused) throw new Error(`The user can't change ${refused.path}.`);
  }
  return document;
}
