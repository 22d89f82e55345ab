/*
 * Keeps the deliveries being worked on, from scan or typing to the decision. New numbers are
 * looked up at the server and join the list as cards; receiving or rejecting sends the selected
 * ones and takes them off again. Each change of the list goes through keep, which holds the ref,
 * the state and the selection together.
 */
import { useRef, useState } from 'react';
import type { Delivery } from '@contract/claim';
import { formatFiscalDatetime } from '@/common/dates';
import { asText, parseJson } from '@/common/json';
import { uniqueBy } from '@/common/lists';
import { t, type TextKey } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { deliveryQuery, deliveryUpdate } from '@/services/api/deliveries';
import { showFailure } from '@/services/failures';
import { _HandleHud_, withBusy } from '@/services/host/hud';
import { readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useSelection } from '@/services/lists/useSelection';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useEntryGuard } from '@/services/navigation';
import { send } from '@/services/sending';
import { SCANNER, usePopup } from './hostPickers';

export type DeliveryItem = Delivery & { delivery_num: string; add_time: string };

const SUCCESS_SECONDS = 2;

const tell = (text: TextKey) => _HandleError_(t(text), '', t('button.confirm'));

/** A number that the server doesn't know is a card all the same. */
async function lookUp(number: string, add_time = formatFiscalDatetime(Date.now())): Promise<DeliveryItem> {
  // The default applies when the answer is an empty list. Of several records the first counts.
  const [record = { delivery_num: number }] = await deliveryQuery(number);
  return { ...record, delivery_num: asText(record.delivery_num), add_time };
}

/** The clerk's working list, which the host's scanner and popups feed. It lives as long as the screen. */
export function useReceiving() {
  const [items, setItems] = useState<readonly DeliveryItem[]>([]);
  const { navigator } = useEntryGuard(items.length > 0);
  // The list as of the last change. Code that has waited for the server must read this, as its own
  // `items` dates from an earlier render.
  const latest = useRef(items);
  const selection = useSelection(items, 'delivery_num');

  function keep(list: readonly DeliveryItem[]) {
    latest.current = list;
    setItems(list);
    // Drops what is no longer listed from the selection.
    selection.keepListed(list);
  }

  function remove(gone: readonly DeliveryItem[]) {
    keep(latest.current.filter((item) => !gone.includes(item)));
  }

  /** Answers whether all could be looked up. If not, none is added. */
  async function add(numbers: readonly string[]): Promise<boolean> {
    // Compares with the list only. A number that occurs twice within one scan is looked up twice
    // and folded into one card below.
    const fresh = numbers.filter((number) => !latest.current.some(({ delivery_num }) => delivery_num === number));
    if (fresh.length === 0) {
      tell('MSG.DeliveryReduplicate.failed');
      return true;
    }
    try {
      const found = await withBusy(Promise.all(fresh.map((number) => lookUp(number))));
      // Read after the wait, so cards added or removed in the meantime are respected.
      const before = latest.current;
      keep(uniqueBy([...before, ...found.filter((item) => item.delivery_num)], (item) => item.delivery_num));
      // With 2 cards listed and 3 numbers scanned, one of them known, the list grows to 4. That is
      // less than 2 + 3, so the user is told about duplicates.
      if (latest.current.length < before.length + numbers.length) tell('MSG.DeliveryReduplicate.success');
      return true;
    } catch (failure) {
      showFailure(failure, { remark: t('Delivery.notAdded', { numbers: fresh.join(', ') }) });
      return false;
    }
  }

  /** They may have been received or rejected, though no answer came. */
  async function lookUpAgain() {
    // The old time is passed along, or each card would show the time of this reload.
    const lookups = latest.current.map(({ delivery_num, add_time }) => lookUp(delivery_num, add_time));
    const renewed = await withBusy(Promise.all(lookups));
    keep(uniqueBy([...renewed, ...latest.current], (item) => item.delivery_num));
  }
  useReloadWhenUnsure(lookUpAgain);

  async function decide(status: 'received' | 'rejected', note: string) {
    // Held before sending, so exactly the deliveries sent leave the list, even if the selection
    // changes while waiting.
    const sent = selection.records;
    const deliveries = sent.map(({ delivery_num }) => ({ delivery_num }));
    const { done } = await send(navigator, {
      busy: t('HUD.Loading'),
      request: () => deliveryUpdate(status, deliveries, note),
    });
    // The list and the selection stay as they are for another try.
    if (!done) return false;
    const success = status === 'received' ? 'HUD.DeliveryReceiveSuccess' : 'HUD.DeliveryRejectSuccess';
    _HandleHud_('success', t(success), SUCCESS_SECONDS);
    remove(sent);
    selection.clear();
    return true;
  }

  useHostEvent('ValueChange', async (event) => {
    const answer = readPickerAnswer(event);
    // Gives false for another picker's answer, which the array check then turns away along with
    // malformed values.
    const scanned = answer?.key === SCANNER && parseJson(answer.value);
    if (Array.isArray(scanned)) await add(scanned.map(asText));
  });

  const typeNumber = usePopup('manual', (number) => add([number]));
  const receive = usePopup('received', (note) => decide('received', note));
  const reject = usePopup('rejected', (note) => decide('rejected', note));

  return { items, selection, remove, typeNumber, receive, reject };
}
