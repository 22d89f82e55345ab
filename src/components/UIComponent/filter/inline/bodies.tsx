/*
 * Puts one shared InlinePicker in front of different kinds of rows. Each wrapper builds a source
 * from its own props and hands the remaining body props through. The user, city and department
 * wrappers also pass the held ids through readIds, because their sources give row values as
 * decimal texts and a held number 7 has to meet the row value "7". City and department draw their
 * own rows.
 */
import type { UnknownRecord } from '@contract/base';
import { t } from '@/i18n';
import { DepartmentRow } from '../../kit/DepartmentRow';
import { PickerRow } from '../../kit/PickerRow';
import type { PickerItem } from '../selectionRoute';
import { InlinePicker, type InlineBodyProps } from './InlinePicker';
import { citySource, departmentSource, itemSource, readIds, userSource, valueListSource } from './sources';

type ScopedProps = InlineBodyProps & { scope?: UnknownRecord };

/**
 * An undefined scope reaches valueListSource as such, so its default of enabled records applies.
 * Held values go in as they are, since values of these lists can be numbers.
 */
export function InlineLongWebConfigPicker({ type = '', scope, ...body }: ScopedProps & { type?: string }) {
  return <InlinePicker {...body} source={valueListSource(type, scope)} heldFirst separator="," />;
}

export function InlineBasicItemPicker({ items = [], ...body }: InlineBodyProps & { items?: readonly PickerItem[] }) {
  // Items that the owner loads late start the picker anew.
  return <InlinePicker key={items.length} {...body} source={itemSource(items)} heldFirst />;
}

export function InlineUserPicker({ scope, selected, ...body }: ScopedProps) {
  return <InlinePicker {...body} source={userSource(scope)} selected={readIds(selected)} />;
}

export function InlineCityPicker({ scope, selected, ...body }: ScopedProps) {
  return (
    <InlinePicker
      {...body}
      source={citySource(scope)}
      selected={readIds(selected)}
      placeholder={t('City.SearchHint')}
      keepsChoice
      renderRow={({ option, multiple, ...row }) => (
        <PickerRow
          {...row}
          title={option.display}
          description={option.description}
          inline
          mark={multiple ? 'box' : 'check'}
        />
      )}
    />
  );
}

/**
 * In renderRow the row's own selected is renamed held, because the outer selected is the whole
 * list of ids. Departments outside the scope stay in the list and are passed on as disabled.
 */
export function InlineDepartmentPicker({ scope, selected, ...body }: ScopedProps) {
  return (
    <InlinePicker
      {...body}
      source={departmentSource(scope)}
      selected={readIds(selected)}
      keepsChoice
      renderRow={({ option, selected: held, onPress }) => (
        <DepartmentRow
          title={option.display}
          description={option.description}
          hasChildren={option.hasChildren}
          selected={held}
          disabled={option.outOfScope}
          onSelect={onPress}
        />
      )}
    />
  );
}
