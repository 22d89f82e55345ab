import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { ignoreFailure } from '@/common/promises';
import { space, surface } from '@/components/UIComponent/foundation';
import { showFailureOf } from '@/services/failures';
import type { ClaimScreen, Row, ScreenPartProps } from '../screen/types';
import { ClaimCell } from './ListCells';
import { emptyList, isHeading, readList, type ClaimList } from './readRows';
import { SectionTabs } from './SectionTabs';

const USUAL_ROW_HEIGHT = 72;

/** Works the rows out once for each change of the screen. */
function useClaimList(screen: ClaimScreen): ClaimList {
  const read = useMemo(() => {
    let list = emptyList;
    return () => (list = screen.remember('list', [screen.version()], () => readList(screen, list)));
  }, [screen]);
  return useSyncExternalStore(screen.subscribe, read);
}

const keyOf = (row: Row) => row.key;
const kindOf = (row: Row) => row.kind;

/** The tab bar over the windowed list of all sections. */
export function SectionList({ screen }: ScreenPartProps) {
  const { entries, rows } = useClaimList(screen);
  const list = useRef<LegendListRef>(null);
  const headingOf = (key: string | undefined) => rows.findIndex((row) => isHeading(row) && row.entry.key === key);
  // Who is asked something starts at the question.
  const [start] = useState(() => headingOf(screen.state.CurrentAction?.key));
  // The sections that a jump passes don't take the tab from the one it goes to.
  const jumps = useRef(0);
  const lastTarget = useRef(screen.state.CurrentAction?.key);

  const jump = useEffectEvent(async (key: string, rowIndex: number) => {
    const heading = headingOf(key);
    if (heading < 0) return;
    lastTarget.current = key;
    jumps.current += 1;
    await list.current?.scrollToIndex({ index: Math.min(heading + rowIndex, rows.length - 1) }).catch(ignoreFailure);
    jumps.current -= 1;
  });
  // A claim that has just come to the front draws its new rows first.
  useEffect(() => screen.attachList((...target) => queueMicrotask(() => showFailureOf(jump(...target)))), [screen]);

  function followScrolling() {
    const view = list.current?.getState();
    if (jumps.current > 0 || !view) return;
    // A row that is within a pixel of the top has reached it.
    const first = view.positionAtIndex(view.start + 1) - view.scroll < 1 ? view.start + 1 : view.start;
    // The last sections may be too short to reach the top: at the list's end, the one jumped to keeps its tab.
    const stuck = view.isAtEnd ? rows.slice(view.start).filter(isHeading) : [];
    const heading = stuck.find(({ entry }) => entry.key === lastTarget.current);
    const entry = (heading ?? rows.slice(0, first + 1).findLast(isHeading))?.entry;
    if (entry && entry.type !== screen.state.CurrentAction?.type) screen.setState({ CurrentAction: entry });
  }

  const renderRow = useCallback(({ item }: { item: Row }) => <ClaimCell row={item} screen={screen} />, [screen]);
  return (
    <>
      <SectionTabs screen={screen} entries={entries} />
      <LegendList
        ref={list}
        initialScrollIndex={start > 0 ? start : undefined}
        data={rows}
        keyExtractor={keyOf}
        getItemType={kindOf}
        renderItem={renderRow}
        estimatedItemSize={USUAL_ROW_HEIGHT}
        recycleItems={false}
        keyboardShouldPersistTaps="handled"
        onScroll={followScrolling}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: surface.card },
  content: { paddingBottom: space.xl },
});
