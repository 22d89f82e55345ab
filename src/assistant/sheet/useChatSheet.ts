import { useEffect, useImperativeHandle, useState, useSyncExternalStore, type Ref, type RefObject } from 'react';
import type { WebViewHandle } from '@/components/UIComponent/web/webViewTypes';
import { useBackKey } from '@/services/host/useBackKey';
import type { AssistantNavigation } from '../navigation';
import type { ChatSheet, ChatSheetHandle } from './ChatSheet';

export interface ChatSheetProps {
  ref: Ref<ChatSheetHandle>;
  url: string;
  navigation: AssistantNavigation;
  /** Whether the screens are covered. */
  onCover: (covered: boolean) => void;
  onOpened: () => void;
  /** When the sheet is out of sight again. */
  onClosed: () => void;
}

/** Makes the sheet's object once, and draws again at each of its changes. */
export function useChatSheet<Sheet extends ChatSheet>(
  { ref, url, onCover }: ChatSheetProps,
  page: RefObject<WebViewHandle | null>,
  create: () => Sheet,
): Sheet {
  const [sheet] = useState(create);
  useSyncExternalStore(sheet.subscribe, sheet.version);
  useEffect(() => sheet.setUrl(url), [sheet, url]);
  useImperativeHandle(ref, () => sheet, [sheet]);

  const { isInFront, isInSight } = sheet;
  useEffect(() => {
    onCover(isInSight);
    return () => onCover(false);
  }, [onCover, isInSight]);
  useBackKey(() => sheet.close(), isInFront);
  // A keyboard that the page has called up is the page's to send away.
  useEffect(() => {
    if (!isInFront) page.current?.injectJavaScript('document.activeElement && document.activeElement.blur(); true;');
  }, [page, isInFront]);
  return sheet;
}
