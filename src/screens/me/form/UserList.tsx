/*
 * Shows one list of the signed-in user's record as cards and gives each card builder a `save` with
 * which to change that list. The cards are drawn from the store, so a save doesn't alter them
 * directly: it is followed by a reread of the user. After each reread the screen asks whether the
 * record is outdated and, if it is, puts a notice with a retry above the cards.
 */
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { space, surface } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { Outdated } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import {
  isUserOutdated,
  listOfUser,
  rereadUser,
  saveUserList,
  type UserListEntry,
  type UserListName,
} from '@/services/currentUser';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { useNavigator } from '@/services/navigation';
import { send } from '@/services/sending';
import { useAppSelector } from '@/store';
import { useRefreshFlag } from './useRefreshFlag';

/**
 * Takes a change instead of a finished list, so a card can alter its own entry without holding the
 * others.
 */
export type SaveList<Entry> = (change: (list: Entry[]) => Entry[]) => Promise<void>;

interface UserListProps<Name extends UserListName> {
  name: Name;
  /**
   * Each card needs a `testID` of its own, because the list uses it as the key.
   */
  cardOf(entry: UserListEntry<Name>, save: SaveList<UserListEntry<Name>>): ClaimHeaderContainerProps;
  emptyText: string;
  add?: ActionButtonItem;
}

/** One list of the user's record as cards. It always shows the stored record, and says when that is outdated. */
export function UserList<Name extends UserListName>({ name, cardOf, emptyText, add }: UserListProps<Name>) {
  const navigator = useNavigator();
  const user = useAppSelector((state) => state.baseDataReducer.user_data);
  const [missed, setMissed] = useState(false);
  // `isUserOutdated` is a plain call and not a hook, so its result is copied into state to make
  // the notice come and go.
  const noteMiss = () => setMissed(isUserOutdated());
  // Both outcomes end in `noteMiss`: a failed reread shows as the notice and does not reject.
  const reload = () => withBusy(rereadUser()).then(noteMiss, noteMiss);
  useRefreshFlag(reload, isUserOutdated);

  const save: SaveList<UserListEntry<Name>> = async (change) => {
    const { done } = await send(navigator, { busy: t('HUD.Saving'), request: () => saveUserList(name, change) });
    if (!done) return;
    // The save itself has succeeded by now, so a failure of the reread is reported separately.
    await rereadUser().catch((failure: unknown) => _NetworkError_(failure));
    noteMiss();
  };

  return (
    <ScreenFrame>
      {missed && <Outdated onRetry={reload} />}
      <FlatList
        data={listOfUser(user, name).map((entry) => cardOf(entry, save))}
        keyExtractor={({ testID = '' }) => testID}
        renderItem={({ item }) => <ClaimHeaderContainer {...item} />}
        ListEmptyComponent={<NoDataBackgroundView description={emptyText} backgroundColor={surface.page} />}
        contentContainerStyle={styles.list}
      />
      {add && <ClaimActionButton actions={[add]} />}
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, paddingVertical: space.sm },
});
