/** The fields of a check-in, as the form cells want them described. */
import type { ColumnDefinition } from '@contract/columns';
import { t, type TextKey } from '@/i18n';

const column = (application_column_name: string, column_type: string, title: TextKey) => (): ColumnDefinition => ({
  application_column_name,
  column_type,
  end_user_column_name: t(title),
});

export const placeColumn = column('place_name', 'text', 'CheckInMap.manualCheckIn.location');
export const timeColumn = column('business_time', 'datetime', 'CheckInMap.manualCheckIn.time');
export const remarkColumn = column('remarks', 'textarea', 'CheckInMap.remark');
