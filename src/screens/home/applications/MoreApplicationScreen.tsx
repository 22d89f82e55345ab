/*
 * Shows the loaded applications in one of three modes: browsing, searching, or editing the
 * favourites. The mode follows from two pieces of state, the pending list and the search flag, and
 * header, body and the effect of a press all derive from them. Editing starts with a copy of the
 * loaded favourites in state, changes only that copy, and reaches the server when it is saved.
 * After a successful save the lists and the profile are fetched again, so that what is shown comes
 * from the server.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { Application } from '@contract/api/home';
import { asRecords } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { mayBookTravel } from '@/common/users';
import { surface } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { getMyAppList } from '@/services/api/home';
import { updateMyAppProfile } from '@/services/api/profile';
import { openApplication } from '@/services/applications/openApplication';
import { _NetworkError_ } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useBackGuard, useNavigator, type ScreenProps } from '@/services/navigation';
import { refreshProfile, savePreferences, usePreferences } from '@/services/preferences';
import { send } from '@/services/sending';
import { useAppSelector } from '@/store';
import { rowsPerPage } from '../main/readGrid';
import { useReceiptImports } from '../main/useReceiptImports';
import { EditingGrid, FavouritesStrip, RowsPicker } from './Favourites';
import { Groups, Search } from './Groups';
import { favouritesText, MOST_FAVOURITES, readGroups, withFavourite } from './readApplications';

/** All of the company's applications, and the choice of those that stand on the home page. */
export function MoreApplicationScreen({ params: { AgentHomeFlag } }: ScreenProps<'MoreApplication'>) {
  const navigator = useNavigator();
  // Without the lists there is nothing to show here, so the failure handler is given the way back
  // to the previous screen.
  const lists = useLoad({
    load: getMyAppList,
    busy: true,
    onFailure: (failure) => _NetworkError_(failure, navigator.goBack),
  });
  const favourites = asRecords(lists.data?.data?.myApps);
  const groups = asRecords(lists.data?.data?.allApps);
  const mayBook = useAppSelector((state) => mayBookTravel(state.baseDataReducer));

  /** The favourites while they are being edited. */
  const [pending, setPending] = useState<readonly Application[]>();
  // Stays undefined until a row count is picked. Until then the stored preference is displayed,
  // and saving sends no row count.
  const [pickedRows, pickRows] = useState<number>();
  const storedRows = rowsPerPage(usePreferences()['mobile_home_app_paging_line_num']);
  const rows = pickedRows ?? storedRows;
  // Set by the editing grid while a cell is lifted; it turns scrolling off, so that the page does
  // not move under the dragged cell.
  const [isLifted, setLifted] = useState(false);
  const [isSearching, setSearching] = useState(false);

  // Clearing the list is what ends the editing mode. The lifted flag must be cleared with it,
  // because the grid may vanish during a drag and the page would then stay unable to scroll.
  function stopEditing() {
    setPending(undefined);
    setLifted(false);
  }

  useReceiptImports('MoreApplication');
  // The guard is tied to editing, so that leaving backwards ends the editing first; outside of it
  // the condition is false.
  useBackGuard(stopEditing, pending !== undefined);

  // Editing ends only once the sending is done. After a failure the pending list is kept, so the
  // choice is not lost and can be sent again.
  async function save(chosen: readonly Application[]) {
    const { done } = await send(navigator, {
      busy: t('HUD.Sending'),
      request: () =>
        savePreferences(pickedRows ? { mobile_home_app_paging_line_num: pickedRows } : {}, () =>
          updateMyAppProfile(favouritesText(chosen)),
        ),
    });
    if (!done) return;
    stopEditing();
    // Both refreshes run side by side. A failed profile refresh is ignored, since the favourites
    // themselves have been stored by then.
    await Promise.all([lists.reload(), refreshProfile().catch(ignoreFailure)]);
  }

  // A press closes the search in any case. While editing it adds the application to the
  // favourites, otherwise it opens it.
  function press(application: Application) {
    setSearching(false);
    // The updater works on the latest list, so two quick presses both count. It leaves undefined
    // alone, so a late press cannot start the editing again.
    if (pending) return setPending((latest) => latest && withFavourite(latest, application));
    return openApplication(navigator, application);
  }

  // Editing takes precedence over searching: its two buttons replace the search button, so no
  // search can be started until the editing ends.
  function header() {
    const cancel = t('button.cancel');
    if (pending) {
      return {
        headerLeft: <HeaderButton title={cancel} testID="GLOBAL_BACK" onPress={stopEditing} />,
        headerRight: <HeaderButton title={t('button.done')} onPress={() => save(pending)} />,
      };
    }
    const face = isSearching ? { title: cancel } : ({ title: t('button.search'), icon: 'SearchBar' } as const);
    return { headerRight: <HeaderButton {...face} onPress={() => setSearching(!isSearching)} /> };
  }

  // The strip is the only way into editing, and it is left out with AgentHomeFlag, so an agent
  // never gets there. The key of the scroll view changes with the mode, which mounts it anew and
  // so starts each mode at the top.
  return (
    <ScreenFrame {...header()} style={styles.page}>
      <Loaded load={lists} placeholder={null}>
        {isSearching ? (
          <Search groups={groups} onPress={press} />
        ) : (
          <>
            {!AgentHomeFlag && !pending && (
              <FavouritesStrip favourites={favourites} onEdit={() => setPending(favourites)} />
            )}
            <ScrollView key={pending ? 'editing' : 'browsing'} scrollEnabled={!isLifted}>
              {pending && <RowsPicker rows={rows} onPick={pickRows} />}
              {pending && <EditingGrid pending={pending} rows={rows} onChange={setPending} onLift={setLifted} />}
              <Groups
                sections={readGroups(groups, { pending, agent: AgentHomeFlag ? { mayBook } : undefined })}
                mayAdd={pending !== undefined && pending.length < MOST_FAVOURITES}
                onPress={press}
              />
            </ScrollView>
          </>
        )}
      </Loaded>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
