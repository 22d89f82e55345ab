import { useEffect, useImperativeHandle, useState, useSyncExternalStore, type Ref } from 'react';
import type { AssistantNavigation } from '../navigation';
import type { ChatSheet, ChatSheetHandle } from './ChatSheet';

export interface ChatSheetProps {
  ref: Ref<ChatSheetHandle>;
  url: string;
  navigation: AssistantNavigation;
  onOpened: () => void;
  /** When the sheet is out of sight again. */
  onClosed: () => void;
}

/** Makes the sheet's object once, and draws again at each of its changes. */
export function useChatSheet<Sheet extends ChatSheet>({ ref, url }: ChatSheetProps, create: () => Sheet): Sheet {
  const [sheet] = useState(create);
  useSyncExternalStore(sheet.subscribe, sheet.version);
  useEffect(() => sheet.setUrl(url), [sheet, url]);
  useImperativeHandle(ref, () => sheet, [sheet]);
  return sheet;
}
