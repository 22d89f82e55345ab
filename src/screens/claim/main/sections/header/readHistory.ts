/** The rows of the version history and of the credit adjustments. */
import type { UnknownRecord } from '@contract/base';
import { formatDateLocal, formatDatetimeLocal } from '@/common/dates';
import { joinTexts } from '@/common/format';
import { asNumber, asRecord, asRecords, asText } from '@/common/json';
import { getFndUserFullName } from '@/common/users';
import { findText, t } from '@/i18n';
import { getHeaderDocumentColumns } from '../../facts/document';
import { getHeaderVersionColumns } from '../../facts/headerColumns';
import type { ClaimView, Row } from '../../screen/types';
import { getHeaderValueDisplay } from './readField';

export interface VersionRow extends Row {
  kind: 'version_info';
  creation_date: string;
  version_info: string;
}

export interface CreditRow extends Row {
  kind: 'crd_rule_result';
  id: number;
  title: string;
  subTitle: string;
  adjustScore: number | undefined;
  type: string | undefined;
}

export function readVersionRows(view: ClaimView): VersionRow[] {
  // The columns come from the header as it is now, not from the stored version. Each of them gives
  // a line with its old and new value, even when the two are equal.
  return asRecords(view.claim.old_version).map(({ creation_date, old_value, new_value }, index) => {
    const changes = getHeaderVersionColumns(getHeaderDocumentColumns(view)).map((column) => {
      // `asRecord` allows for a version that lacks one side. The `true` asks for the read-only
      // form of the value, since history cannot be edited.
      const shown = (values: unknown) =>
        getHeaderValueDisplay(view, column, asRecord(values)[column.application_column_name], true);
      return `${column.end_user_column_name}: ${shown(old_value)} → ${shown(new_value)}`;
    });
    // The key is the position in the list, so it belongs to another version if the order changes.
    return {
      kind: 'version_info',
      key: `old_version_${index}`,
      creation_date: formatDatetimeLocal(creation_date),
      version_info: changes.join('\n'),
    };
  });
}

function getCreditSubTitle(view: ClaimView, result: UnknownRecord): string {
  // An unknown user gives an empty text, so that the label does not stand there without a name.
  const named = (label: string, userId: unknown) => {
    const name = getFndUserFullName(view.store.baseDataReducer.fnd_user_list, userId).trim();
    return name && label + name;
  };
  // The date is checked first, so that a missing one is not formatted.
  const details = [
    result['creation_date'] ? formatDateLocal(result['creation_date']) : '',
    named(t('MeCredit.RatedUser'), result['user_id']),
    named(t('MeCredit.Creator'), result['created_by']),
    asText(result['description']),
  ];
  // There are two levels: the inner join puts the details on one line, separated by commas, and
  // the outer one sets the document number on a line above them.
  return joinTexts([asText(result['document_num']), joinTexts(details, ', ')], '\n');
}

export function readCreditRows(view: ClaimView): CreditRow[] {
  return asRecords(view.claim.crd_rule_result).map((result, index) => {
    // A result without a usable id takes its position instead, so key and `id` are present in each
    // row. An id of 0 is kept, because `??` replaces just null and undefined.
    const id = asNumber(result['result_id']) ?? index;
    // `type` stays undefined when there is no text for the rule type.
    return {
      kind: 'crd_rule_result',
      key: `crd_rule_result_${id}`,
      id,
      title: asText(result['rule_name']),
      subTitle: getCreditSubTitle(view, result),
      adjustScore: asNumber(result['adjust_score']),
      type: findText(`CrdRuleResult.Type.${asText(result['rule_type'])}`),
    };
  });
}
