/*
 * Lets the user pick one or several people from a searchable, paged list. The search hook supplies
 * the rows and usePicks holds the choice, which changes through pure functions that take the old
 * Picks and give new ones. With MultiFlag a press only changes that state, and the bottom bar
 * later confirms all held ids. Without it a press ends the pick at once through pickUser. The
 * navigating actions and "select all" run through `finish`, which comes with the navigator.
 */
import { useState } from 'react';
import type { Id } from '@contract/base';
import type { FndUser } from '@contract/people';
import { ignoreFailure } from '@/common/promises';
import { formatNameAndNumber } from '@/common/users';
import type { ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { PickerBottomAction } from '@/components/UIComponent/kit/PickerBottomAction';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { getWebConfigByIds } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { describeUser } from '@/services/lists/pickerSources';
import { useHeldWhenAsked } from '@/services/lists/useHeldWhenAsked';
import { useLoad } from '@/services/loading/useLoad';
import { useFinishing, type ScreenProps } from '@/services/navigation';
import { NothingFound, PickerFrame } from '../PickerFrame';
import { heldEntries, isListed, readHeldIds } from '../selection';
import { confirmUsers, editBatch, pickUser } from './actPick';
import { heldTest, listedUsers, withAllToggled, withIds, withRecords, withToggled, type Picks } from './picks';
import { PAGE_SIZE, useUserSearch } from './useUserSearch';

export function UserPicker({ params }: ScreenProps<'UserPicker'>) {
  const { navigator, disabled, finish } = useFinishing();
  const picker = { navigator, params };
  const { bar, filtered, list, recent, fetchAll } = useUserSearch(params);
  const { picks, setPicks, heldOnOpening } = usePicks(params.selected, params.MultiFlag);

  // Rebuilt from the present picks on each render, so the names, the rows and the bar below agree
  // on who is held.
  const isHeld = heldTest(picks);
  const isLocked = ({ user_id }: FndUser) => isListed(params.UneditableUsers, user_id);
  const heldUsers = picks.records.filter(({ user_id }) => isHeld(user_id));
  // Keyed by text, so that the ids 7 and "7" find the same person. A record without a full name
  // gives '' and not undefined, because undefined would mark the entry as still being looked up.
  const names = new Map(heldUsers.map(({ user_id, full_name }) => [String(user_id), full_name ?? '']));
  // While the users held on opening are being fetched, an id without a record has no name and its
  // entry stays hidden. Once they are there, an id that still has no record shows as its own
  // number, for example "42".
  const nameOf = (id: Id) => names.get(String(id)) ?? (heldOnOpening ? String(id) : undefined);
  const picked = useHeldWhenAsked(list.question, picks.records);
  // Held and recent people lead the list only while nothing is filtered and "select all" is off.
  // Otherwise the rows are just what the search found.
  const above = filtered || picks.selectAll ? [] : [...(heldOnOpening ?? []), ...picked, ...recent];
  // The same person can be held, recent and found at once, so the joined list goes through
  // listedUsers, which leaves one row for each id and drops the excluded.
  const rows = listedUsers([...above, ...list.rows], params).map((user) => ({ user, selected: isHeld(user.user_id) }));

  function press(user: FndUser) {
    if (params.MultiFlag) setPicks((before) => withToggled(before, user));
    else showFailureOf(finish(() => pickUser(picker, picks.ids, user)));
  }

  // The records stay when an id is given up, so the person can still be listed. Emptying the
  // choice also ends "select all".
  const keepOnly = (ids: Picks['ids']) => setPicks((before) => withIds(before, ids));

  async function selectAll() {
    // Nothing comes back before the scope is known or after a failure, and the picks then stay as
    // they were.
    const found = await fetchAll();
    if (found) setPicks((before) => withAllToggled(before, found, params));
  }

  const batchEdit: ActionButtonItem = {
    title: t('button.batchEdit'),
    testID: 'CustomBatchPicker_edit',
    look: 'secondary',
    disable: picks.ids.length === 0,
    onPress: () => finish(() => editBatch(picker, picks.ids)),
  };

  // The closing text needs more than 40 loaded rows, twice the page size of 20, so short lists end
  // without it.
  return (
    <PickerFrame title={params.title}>
      <PageFilterContainer {...bar}>
        <PagedList
          list={list}
          data={rows}
          keyExtractor={({ user }) => String(user.user_id)}
          empty={<NothingFound text={t('MSG.NoMoreUserData')} />}
          endText={list.rows.length > 2 * PAGE_SIZE ? t('MSG.NoMoreUserData') : undefined}
          renderItem={({ item: { user, selected } }) => (
            <PickerRow
              {...{ selected, disabled }}
              title={formatNameAndNumber(user)}
              description={describeUser(user)}
              mark={params.MultiFlag ? 'box' : 'check'}
              locked={isLocked(user)}
              testID={`user_${user.user_id}`}
              onPress={() => press(user)}
            />
          )}
        />
      </PageFilterContainer>
      {params.MultiFlag && (
        <PickerBottomAction
          selected={heldEntries(picks.ids, nameOf, params.UneditableUsers)}
          actions={params.CustomBatchAddFlag ? [batchEdit] : []}
          selectAll={picks.selectAll}
          onSelectAll={params.FilterEnabled ? () => finish(selectAll) : undefined}
          onSelectedChange={(chips) => keepOnly(chips.map(({ value }) => value))}
          onPressDone={() => finish(() => confirmUsers(picker, picks.ids, heldUsers))}
        />
      )}
    </PickerFrame>
  );
}

/**
 * The ids count as held from the first render, and their records follow when the lookup answers.
 */
function usePicks(selected: unknown, multiple?: boolean) {
  // Read once, on the first render. A later change of the `selected` param doesn't reset what the
  // user has picked since.
  const [ids] = useState(() => readHeldIds(selected, multiple));
  const [picks, setPicks] = useState<Picks>({ ids, records: [], selectAll: false });
  const { data: heldOnOpening } = useLoad({
    enabled: ids.length > 0,
    load: () => getWebConfigByIds<FndUser>('user', ids),
    // Adds to the state of that moment and leaves its ids alone, so a press made during the lookup
    // isn't undone.
    onLoaded: (records) => setPicks((before) => withRecords(before, records)),
    onFailure: ignoreFailure,
  });
  return { picks, setPicks, heldOnOpening };
}
