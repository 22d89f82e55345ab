/*
 * Keeps the people, departments and positions that something is shared with, and carries changes
 * to them through pickers and the server. The params are read once into a starting state, and
 * LedgerShareFlag then decides which way a change takes. With the flag, additions and removals go
 * through changeLedger, which fetches the list again; without it they alter local state that
 * submit later sends or hands back. pick opens a picker, and its answer returns through
 * useHandBack to takePick.
 */
import { useState } from 'react';
import { t, type TextKey } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { submitClaimShare } from '@/services/api/documents';
import { addLedgerShare, deleteLedgerShare, fetchLedgerShareInfo } from '@/services/api/ledgers';
import { useHandBack, useEntryGuard, type ColumnAnswer, type Receiver } from '@/services/navigation';
import type { ShareDataType } from '@/services/navigation/params/claimSide';
import { columnAnswer } from '@/services/navigation/results';
import { send } from '@/services/sending';
import { useUserId } from '@/store';
import {
  claimShareOf,
  idsOfKind,
  itemsOf,
  kindNamed,
  newIds,
  ofKind,
  readStart,
  SHARE_TYPES,
  staffListOf,
  withChildrenSwitched,
  withPicked,
  type ShareParams,
} from './shareItems';

/**
 * The satisfies clause makes a share kind without a title a compile error, while as const keeps
 * the exact text keys for t.
 */
export const KIND_TITLES = {
  user: 'claim.ShareUser',
  department: 'claim.ShareDepartment',
  position: 'claim.SharePosition',
  user_exclude: 'claim.UserExclude',
} as const satisfies Record<ShareDataType, TextKey>;

/** A ledger's shares change on the server at once; those of a claim, and a staff list, stay here until "done". */
export function useShares(params: ShareParams) {
  const { LedgerShareFlag, ledger_config_id = 0, ledger_header_id = 0, headerId } = params;
  const userId = useUserId() ?? 0;
  // The initializer runs on the first render only, so start keeps the same references and can
  // serve as the baseline for isEdited.
  const [{ offered, kinds, fixed, ...start }] = useState(() => readStart(params));
  const [audience, setAudience] = useState(start.audience);
  const [items, setItems] = useState(start.items);
  // Items are compared by reference, so a new array counts as an edit even if its contents equal
  // the first ones.
  const isEdited = !LedgerShareFlag && (items !== start.items || audience !== start.audience);
  const { navigator, finish } = useEntryGuard(isEdited);

  async function changeLedger(change: () => Promise<unknown>) {
    // The fetch is chained after the change, so the list shown is what the server holds
    // afterwards. If either step fails, items stay as they were.
    const request = () => change().then(() => fetchLedgerShareInfo(ledger_header_id, ledger_config_id));
    const { done, answer } = await send(navigator, { busy: t('HUD.Submitting'), request });
    if (done) setItems(itemsOf(answer));
  }

  async function takePick(kind: ShareDataType, picked: unknown) {
    if (!LedgerShareFlag) return setItems(withPicked(items, kind, newIds(fixed, kind, picked), userId));
    const ledger = { share_type: SHARE_TYPES[kind], ledger_config_id, ledger_header_id };
    const shares = newIds(items, kind, picked).map((share_id) => ({ share_id, ...ledger }));
    if (shares.length > 0) await changeLedger(() => addLedgerShare(shares));
  }

  useHandBack<'ShareManager'>(({ ModifyFlag, ModifyParams }) => {
    const kind = kindNamed(ModifyParams?.data_type);
    return ModifyFlag && kind && takePick(kind, ModifyParams?.new_value);
  });

  function pick(kind: ShareDataType) {
    const locked = idsOfKind(fixed, kind);
    // Locked ids are added so that the picker shows them as selected too, although they are kept
    // in fixed and not in items.
    const selected = [...idsOfKind(items, kind), ...locked];
    const common = {
      title: t(KIND_TITLES[kind]),
      selected,
      Root: 'ShareManager',
      EditType: 'document_modify',
      MultiFlag: true,
      InitParams: { data_type: kind },
      scope: { enabled_flag: 'Y' },
    } as const;
    if (kind === 'department') return navigator.push('DepartmentPicker', { ...common, UneditableDepartments: locked });
    if (kind === 'position')
      return navigator.push('AbstractLongWebConfigPicker', { ...common, type: 'position', UneditableItems: locked });
    const { ExcludeUsers = [] } = params;
    // takePick only adds to a ledger, so users already selected there are passed as uneditable;
    // remove takes them away by key.
    navigator.push('UserPicker', { ...common, UneditableUsers: LedgerShareFlag ? selected : locked, ExcludeUsers });
  }

  async function remove(kind: ShareDataType, id: number) {
    const key = ofKind(items, kind).find(({ share_id }) => share_id === id)?.key;
    if (key) await changeLedger(() => deleteLedgerShare(key));
  }

  async function submit() {
    if (params.StaffListFlag) {
      const Root = params.Root as Receiver<ColumnAnswer> | undefined;
      return navigator.handBack(Root, Root && columnAnswer(params.InitParams, staffListOf(audience, items)));
    }
    if (!LedgerShareFlag) {
      if (!headerId) return _HandleError_(t('MSG.NoAvailableData'));
      const request = () => submitClaimShare(headerId, claimShareOf(params, audience, items, userId));
      // A submission that isn't done ends here, so the screen stays open with its edits.
      if (!(await send(navigator, { busy: t('HUD.Submitting'), request })).done) return;
    }
    navigator.handBack(params.Root, { RefreshFlag: true });
  }

  // The updater form works on the latest items, so two quick switches build on each other.
  const switchChildren = (id: number) => setItems((before) => withChildrenSwitched(before, id));
  return {
    offered,
    kinds,
    fixed,
    items,
    audience,
    setAudience,
    pick,
    remove,
    switchChildren,
    finish: () => finish(submit),
  };
}
