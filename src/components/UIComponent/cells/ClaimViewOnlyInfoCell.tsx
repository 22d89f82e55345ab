/*
 * Shows a column's title and its value as selectable text, and takes no handler for changing it.
 */
import { memo } from 'react';
import type { Maybe } from '@contract/base';
import { t } from '@/i18n';
import { CellRow, CellTitle, CellValue } from './CellParts';
import { extraInfoPress, titleWithUnit, type ColumnCellProps, type TitleFontProps } from './columnCell';

export interface ClaimViewOnlyInfoCellProps extends ColumnCellProps, TitleFontProps {
  value?: Maybe<string>;
  hideSeperateBottom?: boolean;
}

/** A column that can only be read, and copied. */
export const ClaimViewOnlyInfoCell = memo(function ClaimViewOnlyInfoCell(props: ClaimViewOnlyInfoCellProps) {
  const { column, titleColor, titleSize, titleWeight, hasExtraInfo } = props;
  // The column `document_num` gets a translated title whatever its definition says; the others go
  // through `titleWithUnit`. Another special title belongs before that fallback.
  const title = column.application_column_name === 'document_num' ? t('claim.DocumentNum') : titleWithUnit(column);
  return (
    <CellRow hideSeparator={props.hideSeperateBottom}>
      <CellTitle {...{ title, titleColor, titleSize, titleWeight, hasExtraInfo }} onPress={extraInfoPress(props)} />
      <CellValue value={props.value} selectable />
    </CellRow>
  );
});
