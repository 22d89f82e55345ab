import { useEffect, useState } from 'react';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useHandBack, useNavigator, type ScreenParams } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { readCodedValues } from '../form/readCodedValues';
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

  useEffect(() => void openReceipt(editor), [editor]);
  useHandBack<'ReceiptDetail'>((result) => takeHandBack(editor, result));
  useHostEvent('ValueChange', (event) => takeHostAnswer(editor, event));
  useHostEvent('NativeNotification', (event) => takeScan(editor, event));

  const view = { params, draft, config, base };
  // Typing changes no coded value, and so asks for nothing.
  const codes = JSON.stringify(readCodedValues(view).map(({ column, value }) => [column.column_type, value]));
  useEffect(() => void fetchDisplayTexts(readCodedValues(editor)), [editor, codes]);

  return { editor, view };
}
