/*
 * Shows one list of expense records at a time and lets the user switch lists, filter, pick records
 * and add new ones. The outer component holds what must outlast a switch: the parameters, the
 * capture menu, the configuration promise and the shared `own` record. `PoolPage` holds the list,
 * filter and selection, and is mounted anew on each pick. It also decides which events and
 * handed-back flags reload the list, and passes a `Pool` object down to the rows and the bottom
 * bar.
 */
import { useRef, useState } from 'react';
import { Coverable } from '@/components/UIComponent/filter/Coverable';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { HeaderBackButton, HeaderButton } from '@/components/UIComponent/HeaderButton';
import { NavigationSwitchControl, SwitchMenu } from '@/components/UIComponent/kit/TitleSwitch';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useHandBack, useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { refreshProfile } from '@/services/preferences';
import { BottomBar } from './BottomBar';
import { useCapture, type Capture } from './capture/useCapture';
import { loadMissingConfiguration } from './configuration';
import { useOccupied } from './imports/useOccupied';
import { RecognitionBanner } from './list/RecognitionBanner';
import { RecordList } from './list/RecordList';
import { usePoolList } from './list/usePoolList';
import { ExpenseListStatus, LIST_NAMES, type OwnRecord, type Pool, type PoolParams } from './pool';

const titleOf = (status: ExpenseListStatus) => t(`Expense.${LIST_NAMES[status]}`);

/** The user's expense records: where they arrive, and where they are picked for a claim. */
export function TallyCraftDeskScreen(props: ScreenProps<'TallyCraftDesk'>) {
  // Everything below uses this result and not `props.params`.
  const params = useOccupied(props.params);
  const capture = useCapture(params);
  // The function itself is passed, so React calls it for the initial state and not on later
  // renders. Each page then gets the same promise, and switching lists doesn't load the
  // configuration again.
  const [configured] = useState(loadMissingConfiguration);
  // Each pick in the status menu starts its list afresh, with no filter and no selection.
  const [shown, setShown] = useState({ status: ExpenseListStatus.Pending as ExpenseListStatus, picks: 0 });
  // Lives out here because a ref inside `PoolPage` would be reset by each pick and open the menu
  // again.
  const menuIsDue = useRef(params.AutoImportFlag);
  // The setter is dropped, so all pages share one object for the whole visit. A null
  // `lineExpenseId` becomes undefined.
  const [own] = useState<OwnRecord>({ expenseId: params.lineExpenseId ?? undefined });

  // Opens the menu on the first call only, and only if `AutoImportFlag` was set at the start;
  // later loads find the flag cleared.
  function onLoaded() {
    if (menuIsDue.current) capture.openMenu();
    menuIsDue.current = false;
  }

  return (
    <PoolPage
      key={shown.picks}
      status={shown.status}
      onPickStatus={(status) => setShown({ status, picks: shown.picks + 1 })}
      {...{ params, own, capture, configured, onLoaded }}
    />
  );
}

interface PoolPageProps {
  status: ExpenseListStatus;
  params: PoolParams;
  own: OwnRecord;
  capture: Capture;
  configured: Promise<void>;
  onLoaded: () => void;
  onPickStatus: (status: ExpenseListStatus) => void;
}

/**
 * Mounted under a key that counts picks, so choosing the status already shown also starts over: a
 * second pick changes the key from 1 to 2 whatever the status.
 */
function PoolPage({ status, params, own, capture, configured, onLoaded, onPickStatus }: PoolPageProps) {
  const navigator = useNavigator();
  // Picking a status needs no call to close the menu, as the new page starts with false.
  const [menuOpen, setMenuOpen] = useState(false);
  const { list, filter, selection, counts, loadChanged } = usePoolList(status, params, configured, onLoaded);
  const isPending = status === ExpenseListStatus.Pending;
  const pool: Pool = {
    navigator,
    params,
    status,
    own,
    // The selection goes first, since the picked records may not be in the list that comes back.
    refresh() {
      selection.clear();
      showFailureOf(list.reload());
    },
  };

  // A used record leads to its document, which may have let go of it.
  useOnFocus(() => showFailureOf(!isPending && list.loaded && list.reread()));
  useReloadWhenUnsure(() => loadChanged(list.reread));

  // Reads the flags that another screen hands back. `ForwardedFlag` wins over the refresh flags,
  // because its refresh reloads the list anyway and clears the selection too. The profile flags
  // are checked on their own, so they can cause a reload besides.
  useHandBack<'TallyCraftDesk'>((told) => {
    const { ForwardedFlag, ExpenseRefreshFlag, RefreshFlag, ProfileRefreshFlag, PreferenceRefreshFlag } = told;
    // What was picked is a colleague's now.
    if (ForwardedFlag) pool.refresh();
    else if (isPending && (ExpenseRefreshFlag || RefreshFlag)) showFailureOf(loadChanged(list.reload));
    // The list waits for the profile; if that fails, it isn't reloaded and the failure goes to
    // `showFailureOf`.
    if (ProfileRefreshFlag || PreferenceRefreshFlag) showFailureOf(refreshProfile().then(list.reload));
  });
  // `useCapture` listens to the same notification to collect the recognition's ID; here it only
  // brings the pending list up to date.
  useHostEvent('NativeNotification', ({ type }) => {
    if (type === 'refresh' && isPending) showFailureOf(list.reload());
  });

  // A used list with a total of 5 ends in " (5)"; the pending list shows no count.
  const count = !isPending && list.total > 0 ? ` (${list.total})` : '';
  const showUnusable = () => navigator.push('PendingInvoice', { PurchaseInvoiceFlag: params.PurchaseInvoiceFlag });
  return (
    <ScreenFrame
      headerTitle={
        <NavigationSwitchControl
          title={titleOf(status) + count}
          open={menuOpen}
          onPress={() => setMenuOpen(!menuOpen)}
        />
      }
      headerLeft={<HeaderBackButton onPress={navigator.goBack} />}
      headerRight={
        isPending &&
        capture.available && (
          <HeaderButton title={t('button.add')} testID="EXPENSE_add_new" onPress={capture.openMenu} />
        )
      }
    >
      <Coverable
        cover={
          menuOpen && (
            <SwitchMenu
              choices={Object.values(ExpenseListStatus)}
              current={status}
              titleOf={titleOf}
              onPick={onPickStatus}
              onClose={() => setMenuOpen(false)}
            />
          )
        }
      >
        <PageFilterContainer {...filter.barProps}>
          <RecordList
            {...{ pool, list, selection }}
            identificationIds={capture.identificationIds}
            banner={<RecognitionBanner counts={counts} onPress={showUnusable} />}
          />
          {isPending && <BottomBar pool={pool} selection={selection} />}
        </PageFilterContainer>
      </Coverable>
    </ScreenFrame>
  );
}
