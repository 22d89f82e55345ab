import {
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { usePreferences } from '@/services/preferences';
import { useTheme } from '@/store';
import { IconButton } from '../foundation';
import { SearchField } from '../kit/SearchField';
import { ConditionSource, PreferenceSettingEnum, type FilterColumn } from './columns/filterColumn';
import type { FilterItem, FilterResult } from './conditions/FilterItem';
import { SearchTextItem } from './conditions/SearchTextItem';
import { Coverable } from './Coverable';
import { refusingEmoji } from './emoji';
import { FilterPanelState, type FilterHandle } from './panel/FilterPanelState';
import { FilterRows } from './panel/FilterRows';
import { Panel } from './panel/Panel';
import { readConditions } from './panel/readConditions';
import { SampleBar } from './panel/SampleBar';
import { SETTING_ROOTS } from './selectionRoute';
import { generateSortConfigSections, sortValueOf } from './sortSections';

export interface PageFilterContainerProps {
  ref?: Ref<FilterHandle>;
  /** The list. It stays mounted while an editor covers it. */
  children?: ReactNode;
  /** Arranged and completed columns. Keep them in state: every new list starts from its defaults and reports. */
  columns?: readonly FilterColumn[];
  /** Each segment keeps values of its own. */
  segment?: string;
  /** Lets the order follow the user's profile, and tells the settings button where to return to. */
  source?: ConditionSource;
  /** Told when the columns or the segment change, and whenever a change of the user's takes effect. */
  onFilter?: (result: FilterResult) => void;
  /** Takes over the chips of long lists and the sort button; hand the changed condition to `forceUpdateCondition`. */
  onPressHeader?: (condition: FilterItem) => void;
  /** The same for a selection row or a date field inside the panel. */
  onPressContent?: (condition: FilterItem, isStart?: boolean) => void;
  viewOnlyFlag?: boolean;
  /** Shows the settings button. */
  preferenceSetting?: boolean;
  /** Laid over the starting values. */
  defaultConditions?: FilterResult;
  /** The code of a condition that the owner is editing itself. */
  externalEditingColumn?: string;
  /** Told when the panel opens an editor of its own. */
  onInternalEdit?: () => void;
  /** Draws a fixed sample instead, with `noBaseColumnFlag` one without chips. */
  previewFlag?: boolean;
  noBaseColumnFlag?: boolean;
}

const NO_COLUMNS: readonly FilterColumn[] = [];

/** The filter area over a list. `SmartFilter` adds the pickers and the calendar to it. */
export function PageFilterContainer(props: PageFilterContainerProps) {
  return props.previewFlag ? <SampleBar noBaseColumnFlag={props.noBaseColumnFlag} /> : <LiveFilter {...props} />;
}

function LiveFilter({ ref, columns = NO_COLUMNS, segment = 'segment', ...props }: PageFilterContainerProps) {
  const { source, externalEditingColumn } = props;
  const preferences = usePreferences();
  const profileSort = sortValueOf(generateSortConfigSections(source) ?? [], preferences);
  const input = { ...props, columns, segment, profileSort };

  const [panel] = useState(() => new FilterPanelState(input));
  useLayoutEffect(() => panel.setInput(input));
  useImperativeHandle(ref, () => panel, [panel]);
  useEffect(() => panel.initialise(), [panel, columns, segment]);
  useEffect(() => panel.syncSort(), [panel, preferences, source]);

  const { bySegment, openCode } = useSyncExternalStore(panel.subscribe, panel.getSnapshot);
  const groups = readConditions(columns, bySegment[segment] ?? {}, [openCode, externalEditingColumn]);
  const open = groups.all.find((item) => item.application_column_name === openCode);
  const searched = groups.search.find((item) => item instanceof SearchTextItem);

  return (
    <View style={styles.fill}>
      <FilterRows
        groups={groups}
        settingsButton={props.preferenceSetting && <SettingsButton source={source} />}
        searchField={searched && <FilterSearch item={searched} panel={panel} />}
        viewOnlyFlag={props.viewOnlyFlag}
        onPress={(condition) => panel.pressCondition(condition)}
      />
      <Coverable
        cover={
          open &&
          !externalEditingColumn && (
            <Panel open={open} advanced={groups.advanced} panel={panel} onPressContent={props.onPressContent} />
          )
        }
      >
        {props.children}
      </Coverable>
    </View>
  );
}

function FilterSearch({ item, panel }: { item: SearchTextItem; panel: FilterPanelState }) {
  const search = (text: string) => panel.search(item.application_column_name, text);
  const named = item.title ? t('Placeholder.searchBy', { name: item.title }) : t('button.search');
  return (
    <SearchField
      value={item.search_text}
      placeholder={item.column_info?.hint || named}
      onChangeText={refusingEmoji(search)}
      onClear={() => search('')}
      testID="FILTER_search"
    />
  );
}

function SettingsButton({ source }: { source?: ConditionSource }) {
  const navigator = useNavigator();
  const { action } = useTheme();
  const { Filter, BottomAction } = PreferenceSettingEnum;
  const preferenceSettingList = source === ConditionSource.ApproveList ? [Filter, BottomAction] : [Filter];
  return (
    <IconButton
      name="FilterSettingIcon"
      size={18}
      color={action.negative.primary}
      label={t('PreferenceSetting.title')}
      testID="FILTER_settings"
      onPress={() =>
        navigator.push('PreferenceSetting', { Root: source && SETTING_ROOTS[source], preferenceSettingList })
      }
    />
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
