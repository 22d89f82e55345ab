/*
 * Gives a comment box the shortcuts in the store and a way to delete one.
 */
import type { Id } from '@contract/base';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { deleteShortcut, loadMissingShortcuts } from './shortcuts';

/** The user's shortcuts, to be spread over a `ShortcutInputCell`. */
export function useShortcuts() {
  // The load's own result isn't used: it fills the store if the list there is empty, and the
  // selector picks it up.
  useLoad({ load: loadMissingShortcuts });
  const shortcutArray = useAppSelector((state) => state.baseDataReducer.shortcut);
  const navigator = useNavigator();
  return { shortcutArray, onPressDeleteShortcut: (cid: Id) => deleteShortcut(navigator, cid) };
}
