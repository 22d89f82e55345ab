import { SectionList, type SectionListProps, type SectionListRef } from '@legendapp/list/section-list';
import { useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import type { SectionBase, SectionListScrollParams } from 'react-native';

export interface ScrollProtectedSectionListHandle {
  /** `itemIndex` counts the section's items from 0; -1 is its header. */
  scrollToLocation(location: SectionListScrollParams): void;
}

type Props<Item, Section extends SectionBase<Item>> = SectionListProps<Item, Section> & {
  ref?: Ref<ScrollProtectedSectionListHandle>;
};

/**
 * A windowed section list that reaches any item, laid out or not: the list underneath jumps to an
 * estimate and corrects itself as the rows are measured.
 */
export function ScrollProtectedSectionList<Item, Section extends SectionBase<Item>>({
  ref,
  ...props
}: Props<Item, Section>) {
  const list = useRef<SectionListRef>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useImperativeHandle(
    ref,
    () => ({
      // After the current work, so that rows which the same press adds are there to be reached.
      scrollToLocation(location) {
        clearTimeout(timer.current);
        timer.current = setTimeout(() => list.current?.scrollToLocation(location), 0);
      },
    }),
    [],
  );
  useEffect(() => () => clearTimeout(timer.current), []);
  return <SectionList<Item, Section> keyboardShouldPersistTaps="handled" recycleItems={false} {...props} ref={list} />;
}
