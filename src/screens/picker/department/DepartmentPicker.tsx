/*
 * Lets the user walk the department tree level by level, or search it, and hands the choice back
 * to the opener. `useDepartments` supplies the tree and the list; `level` says whose children are
 * shown, and a typed text replaces that level with the matches. With `MultiFlag` a press only
 * changes `held`, and the bar's button ends the screen through `done`. Without it the press itself
 * goes to `choose`. Both ways end in `returnChoice`, which decides by the opener's parameters.
 */
import { useState } from 'react';
import type { Id } from '@contract/base';
import { getDisplayKey } from '@/common/columns/keys';
import { asText, isPresent, isYes } from '@/common/json';
import { sortedBy } from '@/common/lists';
import { ClaimSwitchCell } from '@/components/UIComponent/cells/ClaimSwitchCell';
import { toggled } from '@/components/UIComponent/filter/conditions/selection';
import { DepartmentRow } from '@/components/UIComponent/kit/DepartmentRow';
import { PickerBottomAction } from '@/components/UIComponent/kit/PickerBottomAction';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useHeldWhenAsked } from '@/services/lists/useHeldWhenAsked';
import { useFinishing, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { NothingFound, PickerFrame } from '../PickerFrame';
import { returnChoice } from '../result/actWayBack';
import type { Choice } from '../result/readWayBack';
import { heldEntries, isListed, pressedChoice, readHeldIds } from '../selection';
import { storeTexts } from '../valueList/source';
import { Trail } from './Trail';
import { departmentText } from './tree';
import { useDepartments, type Department } from './useDepartments';

export function DepartmentPicker({ params }: ScreenProps<'DepartmentPicker'>) {
  const { navigator, disabled, finish } = useFinishing();
  const [text, setText] = useState('');
  const { tree, searching, list } = useDepartments(params, text);

  const [heldOnOpening] = useState(() => readHeldIds(params.selected, params.MultiFlag));
  const [held, setHeld] = useState<readonly Id[]>(heldOnOpening);
  // Undefined until the user opens a level. Until then the level is worked out on each render,
  // because the tree is still empty on the first one: a held department 3 under parent 2 gives the
  // top level at first, and level 2 once the rows arrive. An initial state would stay at the top.
  // It reads `heldOnOpening`, so that toggling rows doesn't move the level.
  const [openedLevel, openLevel] = useState<number>();
  const level = openedLevel ?? tree.firstLevel(heldOnOpening);
  const texts = useAppSelector((state) => state.claimHeaderReducer.global_display_info);
  // A department that has been closed since is not in the tree.
  const nameOf = (id: Id) => tree.find(id)?.department_name ?? texts[getDisplayKey('department', id)];
  const isLocked = (id: Id) => isListed(params.UneditableDepartments, id);

  const [withChildren, setWithChildren] = useState(params.contain_child_department ?? 'Y');
  const asksAboutChildren = params.edit_type === 'filter' && params.Root === 'UserPicker';
  const childrenNote = t(`Filter.ContainChildDepartment.${isYes(withChildren) ? 'positive' : 'negative'}`);

  // The flag goes along with every choice, also where the switch isn't shown; it is then the
  // opener's value, or 'Y'.
  const choose = (choice: Choice) =>
    finish(() => returnChoice(navigator, 'department', params, { ...choice, contain_child_department: withChildren }));

  function select(department: Department) {
    const id = department.department_id;
    if (params.MultiFlag) setHeld((before) => toggled(before, id));
    else showFailureOf(choose({ ...pressedChoice(held, id), display: departmentText(department) }));
  }

  // `values` keeps every held id, but only those found in the tree get a text. With 3 and 42 held
  // and 42 unknown, both ids are handed back while `display` names 3 alone.
  function done() {
    const found = held.map(tree.find).filter(isPresent);
    const named = found.map((entry) => ({ value: entry.department_id, display: departmentText(entry) }));
    storeTexts('department', named);
    return choose({ values: held, display: named.map(({ display }) => display).join(',') });
  }

  const first = useHeldWhenAsked(level, held);
  // A search result never offers its children, since opening a level has no visible effect while
  // the matches are shown. `selected` follows the current `held`, whereas the order of a level
  // follows `first`.
  const rows = (searching ? list.rows : tree.childrenOf(level)).map((department) => ({
    department,
    selected: isListed(held, department.department_id),
    hasChildren: !searching && tree.childrenOf(department.department_id).length > 0,
  }));

  // A press on a step of the trail opens the level that lists that department, not its children:
  // on the trail 1, 2, 3 a press on 2 shows the children of 1. Matches keep the order in which the
  // search returned them; only a level is sorted, with held departments first.
  return (
    <PickerFrame title={asksAboutChildren ? `${params.title ?? ''}(${childrenNote})` : params.title}>
      {asksAboutChildren && (
        <ClaimSwitchCell
          title={t('Filter.ContainChildDepartment.remind')}
          value={isYes(withChildren)}
          onSwitchValueChange={(on) => setWithChildren(on ? 'Y' : 'N')}
        />
      )}
      <SearchBarView onChangeText={setText} />
      {!searching && <Trail departments={tree.trailTo(level)} onPress={(step) => openLevel(tree.levelAround(step))} />}
      <PagedList
        // Every level starts at its top.
        key={searching ? 'search' : level}
        list={list}
        data={
          searching ? rows : sortedBy(rows, ({ department }) => (isListed(first, department.department_id) ? 0 : 1))
        }
        keyExtractor={({ department }) => String(department.department_id)}
        empty={<NothingFound />}
        renderItem={({ item: { department, ...row } }) => (
          <DepartmentRow
            {...row}
            title={departmentText(department)}
            description={asText(department.description).trim()}
            disabled={disabled || !department.inScope}
            locked={isLocked(department.department_id)}
            testID={`department_${department.department_id}`}
            onSelect={() => select(department)}
            onOpen={() => openLevel(department.department_id)}
          />
        )}
      />
      {params.MultiFlag && (
        <PickerBottomAction
          selected={heldEntries(held, nameOf, params.UneditableDepartments)}
          onSelectedChange={(chips) => setHeld(chips.map(({ value }) => value))}
          onPressDone={done}
        />
      )}
    </PickerFrame>
  );
}
