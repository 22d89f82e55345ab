/*
 * Hosts the list of card transactions and the title menu that switches between its tabs. One
 * FlowList is mounted at a time, and a pick in the menu replaces it, so filter, ticks and pages do
 * not carry over. The statuses and configuration load alongside, and the list does not wait for
 * them.
 */
import { useState } from 'react';
import { ignoreFailure } from '@/common/promises';
import { Coverable } from '@/components/UIComponent/filter/Coverable';
import { NavigationSwitchControl, SwitchMenu } from '@/components/UIComponent/kit/TitleSwitch';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import type { ScreenProps } from '@/services/navigation';
import { loadStatuses } from '@/services/setup/headerTypes';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';
import { FlowList } from './FlowList';
import type { FlowTab } from './readFlows';

const TABS: readonly FlowTab[] = ['pending', 'used', 'giving', 'obsoleted'];
/**
 * The tabs offered when the screen was opened to import into an expense.
 */
const IMPORT_TABS: readonly FlowTab[] = ['pending', 'giving'];

const titleOf = (tab: FlowTab) => t(`TransactionFlow.status.${tab}`);

/** For the cards' document lines, and for the card of a bound expense. */
function loadConfiguration() {
  // Statuses already in the store are used as they are, and only missing ones are requested.
  return Promise.all([
    store.getState().baseDataReducer.status.hash[0] ?? loadStatuses(0),
    loadMissing(commonNeeds('accumulation_type', 'pay_method', 'expense_source', 'receipt_type', 'invoice_type')),
  ]);
}

/** The user's card transactions. Opened from the binding screen, it hands the picked ones back. */
export function TransactionFlowManagerScreen({ params }: ScreenProps<'TransactionFlowManager'>) {
  // Every pick starts afresh, that of the shown tab too.
  const [{ tab, picks }, setShown] = useState({ tab: 'pending' as FlowTab, picks: 0 });
  const [isPicking, setPicking] = useState(false);
  // A failure is ignored because the list works without this data: a document line then merely
  // lacks the meaning of its status.
  useLoad({ load: loadConfiguration, onFailure: ignoreFailure });

  // The count becomes the key of FlowList, and a new key makes React build the list anew. Picking
  // 'pending' again on the first tab takes it from 0 to 1, although the tab is the same.
  function pick(picked: FlowTab) {
    setPicking(false);
    setShown({ tab: picked, picks: picks + 1 });
  }

  const menu = isPicking && (
    <SwitchMenu
      choices={params.ExpenseImportFlag ? IMPORT_TABS : TABS}
      current={tab}
      titleOf={titleOf}
      onPick={pick}
      onClose={() => setPicking(false)}
    />
  );
  return (
    <ScreenFrame
      headerTitle={
        <NavigationSwitchControl title={titleOf(tab)} open={isPicking} onPress={() => setPicking(!isPicking)} />
      }
    >
      <Coverable cover={menu}>
        <FlowList key={picks} tab={tab} params={params} />
      </Coverable>
    </ScreenFrame>
  );
}
