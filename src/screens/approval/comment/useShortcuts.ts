import { useEffect } from 'react';
import { useAppSelector } from '@/store';
import { deleteShortcut, loadMissingShortcuts } from './shortcuts';

/** The user's shortcuts, to be spread over a `ShortcutInputCell`. */
export function useShortcuts() {
  useEffect(() => void loadMissingShortcuts(), []);
  const shortcutArray = useAppSelector((state) => state.baseDataReducer.shortcut);
  return { shortcutArray, onPressDeleteShortcut: deleteShortcut };
}
