/*
 * Lets a person send events to the running phone through its remote. The chosen example supplies
 * both the event's name and its payload, which is shown as JSON text; Fire parses whatever text
 * stands there and emits it under that name. The keyboard buttons call the remote directly and
 * ignore the text.
 */
import { useState } from 'react';
import type { HostEvents } from '@contract/host';
import { readInvoiceCode, SAMPLE_INVOICE_CODE } from '../pickers/invoiceCode';
import type { PhoneRemote } from '../remote';
import { useTask } from '../ui/useTask';
import { Choice, optionsOf } from './Choice';
import { Folded } from './Folded';

/**
 * A union of pairs, so each event name goes only with its own payload type.
 */
type Example = { [Name in keyof HostEvents]: [Name, HostEvents[Name]] }[keyof HostEvents];

/**
 * With satisfies the entries are checked, yet the keys stay literal and can serve as Title.
 */
const EXAMPLES = {
  Refresh: ['NativeNotification', { type: 'refresh', key: {} }],
  'Invoice scanned': [
    'NativeNotification',
    { type: 'scan_qr_code', key: { invoice_input: readInvoiceCode(SAMPLE_INVOICE_CODE) } },
  ],
  'Change password': ['NativeNotification', { type: 'change_password' }],
  'Start a claim': ['NativeNotification', { type: 'init_claim', key: { asr_header: '{"header_type_id":11}' } }],
  'Value picked': ['ValueChange', { value: { description: 'Picked in the host' } }],
  'Downloads finished': ['DownloadStatusChange', []],
} satisfies Record<string, Example>;

type Title = keyof typeof EXAMPLES;

/** Fires a host event by hand: an example, whose content can be edited first. */
export function Events({ phone }: { phone: () => PhoneRemote | undefined }) {
  const [title, setTitle] = useState<Title>('Refresh');
  // Undefined means untouched; an emptied field is an edit and stays empty.
  const [edited, setEdited] = useState<string>();
  const { failure, run } = useTask();
  const [name, example] = EXAMPLES[title];
  const content = edited ?? JSON.stringify(example);

  // The edit is dropped, or the old event's text would go out under the new name.
  function choose(chosen: string) {
    setTitle(chosen as Title);
    setEdited(undefined);
  }

  // Parsing happens inside the async task, so malformed JSON rejects that task. Without a phone
  // the optional call skips even the parsing.
  return (
    <Folded title="Host events">
      <Choice<string> label="Event" value={title} options={optionsOf(Object.keys(EXAMPLES))} onChange={choose} />
      <label>
        <span>{name}</span>
        <input value={content} spellCheck={false} onChange={(event) => setEdited(event.target.value)} />
      </label>
      <footer>
        <button onClick={() => run(async () => phone()?.emit(name, JSON.parse(content)))}>Fire</button>
        <button onClick={() => phone()?.setKeyboard(true)}>Show keyboard</button>
        <button onClick={() => phone()?.setKeyboard(false)}>Hide keyboard</button>
        <p role="status">{failure}</p>
      </footer>
    </Folded>
  );
}
