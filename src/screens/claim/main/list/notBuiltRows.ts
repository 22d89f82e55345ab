import type { Row } from '../screen/types';

export interface NotBuiltRow extends Row {
  kind: 'not_built';
}

/** Says plainly that there is content which the client cannot show yet; an empty section would deny it. */
export function notBuiltRows(what: string, hasContent: unknown = true): NotBuiltRow[] {
  return hasContent ? [{ kind: 'not_built', key: `not_built_${what}` }] : [];
}
