/*
 * Ties one editor to the life of a screen: it opens the receipt, then feeds hand-backs and host
 * events into the same editor, whose changes come back as React state to draw from.
 */
import { useState } from 'react';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, useNavigator, type ScreenParams } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { openReceipt } from './actOpen';
import { takeHandBack, takeHostAnswer, takeScan } from './actResults';
import { blankDraft, createReceiptEditor } from './editor';

/** Opens the editor and keeps it listening. Draw from `view`; act on `editor`. */
export function useReceiptEditor(params: ScreenParams<'ReceiptDetail'>) {
  const navigator = useNavigator();
  const calendar = useCalendarSheet();
  const config = useAppSelector((state) => state.expenseReceiptConfigReducer);
  const base = useAppSelector((state) => state.baseDataReducer);
  const [draft, setDraft] = useState(blankDraft);
  // The initializer runs on the first render, so the editor keeps that render's params, navigator
  // and calendar. A new editor on each render would start from blankDraft and lose what was
  // entered.
  const [editor] = useState(() => createReceiptEditor({ params, navigator, calendar }, setDraft));

  const opening = useLoad({ load: () => openReceipt(editor) });
  useHandBack<'ReceiptDetail'>((result) => takeHandBack(editor, result));
  useHostEvent('ValueChange', (event) => takeHostAnswer(editor, event));
  useHostEvent('NativeNotification', (event) => takeScan(editor, event));

  // The view holds this render's state, while the editor's getters give the latest, even in the
  // middle of an action.
  return { editor, opening, view: { params, draft, config, base } };
}
