import type { ClaimHeader } from '@contract/claim';
import { DocumentLinePathEnum } from '../enums';
import { isPresent } from '../json';

const linesOf = (claim: ClaimHeader) => Object.values(DocumentLinePathEnum).map((path) => [path, claim[path]] as const);

/** What an upload has made of the claim. An answer without lines may lack all content, which then stays as it was sent. */
export function withContent(sent: ClaimHeader, answer: ClaimHeader): ClaimHeader {
  if (linesOf(answer).some(([, lines]) => lines?.length)) return answer;
  const told = Object.entries(answer).filter(([, value]) => isPresent(value));
  return { ...sent, val_rule_result: undefined, ...Object.fromEntries([...told, ...linesOf(sent)]) };
}
