/*
 * Draws a filter bar over its children and lays the editor of the open condition on top of them.
 * The state lives in the InvoiceFilter, which changes in place, so handlers here change it first
 * and then force a render. onDone tells the owner that an editor was closed.
 */
import { useReducer, type ReactNode } from 'react';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { Coverable } from '@/components/UIComponent/filter/Coverable';
import { DropDown } from '@/components/UIComponent/filter/DropDown';
import { FilterHeaderBar } from '@/components/UIComponent/filter/FilterHeaderBar';
import { FilterOptionList } from '@/components/UIComponent/filter/FilterOptionList';
import { PanelButtons } from '@/components/UIComponent/filter/panel/Panel';
import type { InvoiceFilter } from './InvoiceFilter';

interface FilteredProps {
  filter: InvoiceFilter;
  onDone: () => void;
  children: ReactNode;
}

/** The filter bar, and under it the list or the condition that is open. */
export function Filtered({ filter, onDone, children }: FilteredProps) {
  // React can't see changes inside the filter object. Counting up is what makes this component
  // read it again.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const { receiptTypes } = useCardMasterData();
  // Runs on each render, so the type condition gets its options as soon as the master data is
  // there. Until then it is offered an empty list.
  filter.offerTypes(Object.values(receiptTypes ?? {}));

  function change(work: () => void) {
    work();
    redraw();
  }
  const show = (index?: number) => change(() => filter.show(index));
  // Closes the editor before telling the owner, so onDone finds no condition open. Moving straight
  // to another condition goes through `show` alone and doesn't call onDone.
  function done() {
    show();
    onDone();
  }

  const { open, conditions } = filter;
  // A reset leaves the editor open, and the owner hears of it once the editor is closed.
  const editor = open && (
    <DropDown onPressBeneath={done}>
      <FilterOptionList
        item={open}
        onPressOption={(value) => change(() => open.pressOption(value))}
        onChangeText={redraw}
      />
      <PanelButtons onReset={() => change(() => open.reset())} onDone={done} />
    </DropDown>
  );
  return (
    <>
      <FilterHeaderBar items={conditions} onPress={(index) => (conditions[index] === open ? done() : show(index))} />
      <Coverable cover={editor}>{children}</Coverable>
    </>
  );
}
