/*
 * Chooses the inline picker for a selection condition by the target of its route, and shows it in
 * a drop-down. The condition supplies the held values, the route tells what can be picked, and the
 * answer goes to onConfirm. Nothing here changes the condition; that is left to the host.
 */
import { t } from '@/i18n';
import { NoDataBackgroundView } from '../../kit/NoDataBackgroundView';
import type { ConditionSource } from '../columns/filterColumn';
import type { SelectionItem } from '../conditions/SelectionItem';
import { DropDown } from '../DropDown';
import type { SelectionRouteParam } from '../selectionRoute';
import { generateSortConfigSections, sortChoicesOf } from '../sortSections';
import {
  InlineBasicItemPicker,
  InlineCityPicker,
  InlineDepartmentPicker,
  InlineLongWebConfigPicker,
  InlineUserPicker,
} from './bodies';
import type { InlineBodyProps } from './InlinePicker';
import { InlineUserInterfaceSetting } from './InlineUserInterfaceSetting';

interface FilterInlinePickerProps extends Pick<InlineBodyProps, 'onConfirm'> {
  condition: SelectionItem;
  /** The picker screen that would edit the condition; its inline twin is shown. */
  route: SelectionRouteParam | undefined;
  /**
   * Read for the sort orders when the route brings no sections of its own.
   */
  source?: ConditionSource;
}

/** A picker that opens under the filter bar instead of on a screen of its own. */
export function FilterInlinePicker(props: FilterInlinePickerProps) {
  // The sort settings are the exception that doesn't ask for the tall panel.
  return (
    <DropDown tall={props.route?.target !== 'UserInterfaceSetting'}>
      <Body {...props} />
    </DropDown>
  );
}

function Body({ condition, route, source, onConfirm }: FilterInlinePickerProps) {
  // heldName is given for exactly one value, because the text of several is a joined list, which
  // the picker would take for the name of the first.
  const body = {
    selected: condition.selected,
    heldName: condition.selected.length === 1 ? condition.value_display() : undefined,
    MultiFlag: condition.multiple,
    onConfirm,
  };
  switch (route?.target) {
    case 'LongWebConfigPicker':
      return <InlineLongWebConfigPicker {...body} type={route.type} scope={route.scope ?? undefined} />;
    case 'BasicItemPicker':
      return <InlineBasicItemPicker {...body} items={route.items} />;
    case 'UserPicker':
      return <InlineUserPicker {...body} scope={route.scope ?? undefined} />;
    case 'DepartmentPicker':
      return <InlineDepartmentPicker {...body} scope={route.scope ?? undefined} />;
    case 'CityPicker':
      return <InlineCityPicker {...body} scope={route.scope ?? undefined} />;
    case 'UserInterfaceSetting': {
      const sections = route.sections ?? generateSortConfigSections(source) ?? [];
      // The settings work with one value per profile key, so the flat selection is first matched
      // to the sections.
      const selected = sortChoicesOf(sections, condition.selected);
      return <InlineUserInterfaceSetting sections={sections} selected={selected} onConfirm={onConfirm} />;
    }
    // Reached without a route, or with a target that has no inline picker.
    default:
      return <NoDataBackgroundView description={t('MSG.NoAvailableData')} />;
  }
}
