/*
 * Ties a filter bar to the editors of its conditions and keeps at most one inline picker open at a
 * time. A press on a header goes through `toggleInline`, which prepares the picker and then stores
 * the condition; a press on content goes to the handler from `useConditionPickers`. Both ways
 * build their route with `routeOf`. Confirmed values are written back through the `filter` ref, so
 * the container below stays the owner of the filter result and this component holds only which
 * condition is open.
 */
import { useImperativeHandle, useRef, useState } from 'react';
import { showFailureOf } from '@/services/failures';
import type { ConditionSource, SelectionValue } from './columns/filterColumn';
import type { FilterItem } from './conditions/FilterItem';
import { SelectionItem } from './conditions/SelectionItem';
import { Coverable } from './Coverable';
import { findPicker } from './findPicker';
import { FilterInlinePicker } from './inline/FilterInlinePicker';
import { PageFilterContainer, type PageFilterContainerProps } from './PageFilterContainer';
import type { FilterHandle } from './panel/FilterPanelState';
import {
  getRootFromSource,
  getSelectionRouteParam,
  type RouteExtraInfo,
  type SelectionRouteParam,
} from './selectionRoute';
import { useConditionPickers } from './useConditionPickers';

type OwnProps = 'onPressHeader' | 'onPressContent' | 'externalEditingColumn' | 'onInternalEdit';

export interface SmartFilterProps extends Omit<PageFilterContainerProps, OwnProps> {
  extraInfo?: RouteExtraInfo;
  /** Replaces `getSelectionRouteParam`, for the inline pickers and the pushed ones alike. */
  getSelectionRouteParamOverride?: (
    condition: SelectionItem,
    source: ConditionSource | undefined,
    extraInfo: RouteExtraInfo,
  ) => SelectionRouteParam | undefined;
}

/**
 * The filter bar of a list screen with everything that edits its conditions: inline pickers for chips and the order,
 * the calendar for dates, picker screens for the rows of the advanced panel.
 *
 *     const [arranged] = useState(() => generateFilterColums(definitions, true));
 *     const columns = useValueLists(arranged);
 *     <SmartFilter source="myDocuments" columns={columns} onFilter={setResult}>{list}</SmartFilter>
 *     // for the request: getFilterRequestFields(result, columns)
 */
export function SmartFilter({ ref, children, extraInfo, getSelectionRouteParamOverride, ...props }: SmartFilterProps) {
  const { source, segment = source } = props;
  const filter = useRef<FilterHandle>(null);
  // Holds the condition object itself together with the segment it was opened in. The check during
  // render drops it as soon as the two segments differ, before a picker of the old segment can be
  // shown.
  const [opened, setOpened] = useState<{ condition: SelectionItem; segment?: string }>();
  // A picker belongs to the segment that it was opened in.
  if (opened && opened.segment !== segment) setOpened(undefined);
  const inline = opened?.condition;
  const close = () => setOpened(undefined);

  // The empty dependency list keeps the handle stable. That works because each method reads
  // `filter.current` when called; until the container is mounted the calls do nothing and the
  // result is an empty object.
  useImperativeHandle(
    ref,
    () => ({
      forceUpdateCondition: (condition) => filter.current?.forceUpdateCondition(condition),
      forceUpdateColumn: (code, value) => filter.current?.forceUpdateColumn(code, value),
      reset: () => filter.current?.reset(),
      getFilterResult: () => filter.current?.getFilterResult() ?? {},
    }),
    [],
  );

  const root = getRootFromSource(source);
  function routeOf(condition: SelectionItem) {
    // `extraInfo` is spread last, so a `source` inside it wins over the one from the props.
    const info = { source, ...extraInfo };
    if (getSelectionRouteParamOverride) return getSelectionRouteParamOverride(condition, source, info);
    return getSelectionRouteParam(condition, root, info);
  }
  // Without a root the callback returns before `routeOf` runs, so the override isn't asked either.
  const editOutside = useConditionPickers(filter, (condition) => root && routeOf(condition));

  // A second press on the open column closes it, and conditions other than selections are ignored.
  // The picker opens only after `findPicker` resolves; a rejection leaves the state as it was and
  // goes to `showFailureOf`. `segment` is the one at the time of the press, so a switch during the
  // wait makes the render check discard the late picker.
  async function toggleInline(condition: FilterItem) {
    if (condition.application_column_name === inline?.application_column_name) return close();
    if (!(condition instanceof SelectionItem)) return;
    await findPicker(condition, routeOf);
    setOpened({ condition, segment });
  }

  function confirmInline(condition: SelectionItem, values: SelectionValue[], display: string) {
    // Changes the open condition in place and hands over that same object, so code that holds a
    // reference to it sees the new values too.
    filter.current?.forceUpdateCondition(Object.assign(condition, { selected: values, force_display: display }));
    close();
  }

  // The key makes React mount a new picker when another column is opened, so no inner state passes
  // from one condition to the next.
  const picker = inline && (
    <FilterInlinePicker
      key={inline.application_column_name}
      condition={inline}
      route={routeOf(inline)}
      source={source}
      onConfirm={(values, display) => confirmInline(inline, values, display)}
    />
  );

  return (
    <PageFilterContainer
      {...props}
      ref={filter}
      segment={segment}
      externalEditingColumn={inline?.application_column_name}
      onPressHeader={(condition) => showFailureOf(toggleInline(condition))}
      onPressContent={editOutside}
      onInternalEdit={close}
    >
      <Coverable cover={picker}>{children}</Coverable>
    </PageFilterContainer>
  );
}
