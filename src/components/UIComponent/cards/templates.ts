/** Which columns a card template refers to. A reference is "&" and a column's name. */
import type { Maybe } from '@contract/base';
import type { CardTemplate, HeaderType } from '@contract/config';
import { sameId } from '@/common/json';
import { unique } from '@/common/lists';

const DEFAULT_AMOUNT_TEMPLATE = '&claim_amount';
const DEFAULT_DESCRIPTION_TEMPLATE = '&default_date - &comments';

/** Only the first reference of an amount template counts. */
class CardAmountGrammar {
  /** Totals of the header, which no line has. */
  static readonly blackListColumns: readonly string[] = ['total_amount', 'advance_amount'];

  private readonly column: string | undefined;

  constructor(template: Maybe<CardTemplate>) {
    this.column = template?.match(/&(\w+)/)?.[1];
  }

  getDepends(): string[] {
    return this.column && !CardAmountGrammar.blackListColumns.includes(this.column) ? [this.column] : [];
  }
}

export class CardDescriptionGrammar {
  /** Asks for the column's label in front of its value. */
  static readonly labelSuffixRegex = /_with_label$/;

  private readonly references: string[];

  constructor(template: Maybe<CardTemplate>) {
    this.references = (template?.match(/&[a-z_]\w*/gi) ?? []).map((reference) => reference.slice(1));
  }

  getDepends(): string[] {
    return unique(this.references.map(withoutLabelSuffix));
  }
}

function withoutLabelSuffix(name: string): string {
  return name.replace(CardDescriptionGrammar.labelSuffixRegex, '');
}

export interface AmountReference {
  path: string;
  withLabel: boolean;
}

export function getCardAmountColumn(template: Maybe<CardTemplate>): AmountReference | undefined {
  const [name] = new CardAmountGrammar(template || DEFAULT_AMOUNT_TEMPLATE).getDepends();
  if (!name) return undefined;
  const path = withoutLabelSuffix(name) || name;
  return { path, withLabel: path !== name };
}

export interface LineTemplates {
  amount: CardTemplate;
  description: CardTemplate;
}

/** The line type's own templates in this document type, else the document type's, else the defaults. */
export function getLineTemplates(headerType: Maybe<HeaderType>, lineTypeId: unknown): LineTemplates {
  const own = headerType?.exp_type_assign?.find((entry) => sameId(entry.line_type_id, lineTypeId));
  return {
    amount: own?.crd_line_amount || headerType?.crd_defaultline_amount || DEFAULT_AMOUNT_TEMPLATE,
    description: own?.crd_line_description || headerType?.crd_defaultline_description || DEFAULT_DESCRIPTION_TEMPLATE,
  };
}

/** For a line of the open document, whose line types are read from the full configuration that was loaded with it. */
export function getOpenLineTemplates(listed: Maybe<HeaderType>, full: Maybe<HeaderType>, lineTypeId: unknown) {
  const type = listed && {
    crd_defaultline_amount: listed.crd_defaultline_amount,
    crd_defaultline_description: listed.crd_defaultline_description,
    exp_type_assign: full?.exp_type_assign,
  };
  return getLineTemplates(type, lineTypeId);
}
