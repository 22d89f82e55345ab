import { useEffect, useState } from 'react';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { showFailureOf } from '@/services/failures';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useHandBack, useNavigator, type ScreenParams } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { openReceipt } from './actOpen';
import { takeHandBack, takeHostAnswer, takeScan } from './actResults';
import { blankDraft, createReceiptEditor, type ReceiptEditor, type ReceiptView } from './editor';

/** Opens the editor and keeps it listening. Draw from `view`; act on `editor`. */
export function useReceiptEditor(params: ScreenParams<'ReceiptDetail'>): { editor: ReceiptEditor; view: ReceiptView } {
  const navigator = useNavigator();
  const calendar = useCalendarSheet();
  const config = useAppSelector((state) => state.expenseReceiptConfigReducer);
  const base = useAppSelector((state) => state.baseDataReducer);
  const [draft, setDraft] = useState(blankDraft);
  const [editor] = useState(() => createReceiptEditor({ params, navigator, calendar }, setDraft));

  useEffect(() => showFailureOf(openReceipt(editor)), [editor]);
  useHandBack<'ReceiptDetail'>((result) => takeHandBack(editor, result));
  useHostEvent('ValueChange', (event) => takeHostAnswer(editor, event));
  useHostEvent('NativeNotification', (event) => takeScan(editor, event));

  return { editor, view: { params, draft, config, base } };
}
