import { useState } from 'react';
import { getAmountFormat } from '@/common/format';
import { isPresent } from '@/common/json';
import { uniqueBy } from '@/common/lists';
import { t } from '@/i18n';
import { _HandleError_, confirm } from '@/services/alerts';
import { withBusy } from '@/services/host/hud';
import { useLoad } from '@/services/loading/useLoad';
import type { ScreenParams } from '@/services/navigation';
import type { BindingKind } from './kinds';
import { differ, holdsAll, readBalance, totalOf, type AmountInfo } from './readBinding';

/** The records of one kind that are shown as bound. Nothing of it reaches the server before `bind`. */
export function useBound<Item>(kind: BindingKind<Item>, params: ScreenParams<'ExpenseBindingManager'>) {
  const { ExpenseId, AmountInfo: expense, AvailableBindingTypes = [], ViewOnlyFlag } = params;
  const isAvailable = AvailableBindingTypes.includes(kind.type);
  const load = useLoad({
    query: ExpenseId,
    enabled: isAvailable,
    busy: true,
    load: async (id) => (isPresent(id) ? kind.fetchBound(id) : []),
  });
  const [bound, setBound] = useState<readonly Item[]>();
  const stored = bound ?? load.data ?? [];
  const [edited, setEdited] = useState<readonly Item[]>();
  const items = edited ?? stored;

  async function autoMatch() {
    if (!isPresent(ExpenseId)) return;
    const proposals = await withBusy(kind.fetchProposals(ExpenseId), t('HUD.Processing'));
    if (proposals.length === 0) return _HandleError_(t(kind.texts.noMatch));
    if (holdsAll(kind, items, proposals)) return _HandleError_(t(kind.texts.allImported));
    if (items.length === 0 || (await confirm({ title: t(kind.texts.replace), destructive: true })))
      setEdited(proposals);
  }

  return {
    type: kind.type,
    title: t(kind.texts.title),
    controls: kind.controls,
    load,
    items,
    ids: items.map(kind.idOf).filter(isPresent),
    isAvailable,
    isShown: items.length > 0 || (isAvailable && (!ViewOnlyFlag || load.status === 'failed')),
    hasChanged: differ(kind, stored, items),
    summary: kind.summarise(items),
    balance: expense && readBalance(kind, items, expense),
    describeTotal: (measure: AmountInfo) => kind.describeTotal(getAmountFormat(totalOf(kind, items, measure))),
    autoMatch,
    add(added: readonly Item[] = []) {
      if (added.length > 0) setEdited(uniqueBy([...added, ...items], kind.idOf));
    },
    remove: (gone: Item) =>
      setEdited((before = stored) => before.filter((item) => kind.idOf(item) !== kind.idOf(gone))),
    async bind(expenseId: number) {
      await kind.bind(expenseId, items);
      setBound(items);
    },
  };
}

/** What doesn't depend on the kind of record. */
export type Bound = Omit<ReturnType<typeof useBound<unknown>>, 'items' | 'add' | 'remove'>;
