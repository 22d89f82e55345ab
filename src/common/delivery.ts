/** The consignments in which a document's paper receipts travel to the finance office. */
import type { EpochMs, Maybe } from '@contract/base';
import type { Delivery, DeliveryStatus } from '@contract/claim';
import { t, type TextKey } from '@/i18n';
import { formatDatetimeLocal } from './dates';
import { SystemTheme, type MergedTheme } from './theme';
import { findValueListEntry, type ValueList } from './valueLists';

/**
 * `satisfies` checks each value against the contract's statuses and still keeps the literal types.
 */
const DeliveryStatusEnum = {
  Pending: 'pending',
  Delivered: 'delivered',
  Received: 'received',
  Rejected: 'rejected',
} as const satisfies Record<string, DeliveryStatus>;

export interface DeliveryDisplay {
  title: string;
  value: string;
  theme: { primary: string; secondary: string; background: string; tint?: string };
}

/**
 * The key type admits null and undefined, so that a status can be looked up without a check first.
 */
const STATUS_TEXTS = new Map<Maybe<string>, TextKey>([
  [DeliveryStatusEnum.Pending, 'Delivery.Pending'],
  [DeliveryStatusEnum.Delivered, 'Delivery.Delivered'],
  [DeliveryStatusEnum.Received, 'Delivery.Received'],
  [DeliveryStatusEnum.Rejected, 'Delivery.Rejected'],
]);

const { text, actions } = SystemTheme.m_claim_content;

/**
 * The status starts as the empty text, for which `getStatusInfo` has no word of its own, and the
 * creation date is the device's current time.
 */
export function generateNewDelivery(deliveryNumber: string, linkType: string | undefined): Delivery {
  return { delivery_num: deliveryNumber, link_type: linkType, delivery_status: '', creation_date: Date.now() };
}

/** The date of the latest step that the delivery has reached. */
export function generateDatetimeInfo(
  created: Maybe<EpochMs>,
  delivered: Maybe<EpochMs>,
  received: Maybe<EpochMs>,
  rejected: Maybe<EpochMs>,
  theme?: Maybe<MergedTheme>,
): DeliveryDisplay | undefined {
  // Ordered from the last step back to the first, because the first one with a date is taken. The
  // dates aren't compared: a rejected delivery shows its rejection even if another step bears a
  // later date. Moving an entry changes which step wins.
  const steps: { title: TextKey; date: Maybe<EpochMs> }[] = [
    { title: 'Delivery.RejectedDate', date: rejected },
    { title: 'Delivery.ReceivedDate', date: received },
    { title: 'Delivery.DeliveredDate', date: delivered },
    { title: 'Delivery.CreationDate', date: created },
  ];
  // A date of 0 is falsy and is passed over like null. With no date at all the caller gets
  // undefined and has nothing to show.
  const latest = steps.find((step) => step.date);
  if (!latest) return undefined;
  // `||` rather than `??` makes an empty colour in the theme fall back to the system's as well.
  const background = theme?.action.negative.secondary || actions.negative.background;
  return { title: t(latest.title), value: formatDatetimeLocal(latest.date), theme: { ...text, background } };
}

/** `statuses` is the value list "Delivery Status", whose words go before the client's own. */
export function getStatusInfo(status: Maybe<string>, statuses: ValueList, theme?: Maybe<MergedTheme>): DeliveryDisplay {
  // An entry that is found decides the text alone: if its meaning is null, the value is empty and
  // the client's word isn't used. An unknown status with no entry gives the empty text too.
  const entry = findValueListEntry(statuses, status);
  const ownText = STATUS_TEXTS.get(status);
  // A rejected delivery keeps the system's failure colours under any company theme; the other
  // statuses, unknown ones included, take the theme's background where it has one.
  const colors =
    status === DeliveryStatusEnum.Rejected
      ? SystemTheme.status_identifier.failed
      : { primary: text.primary, background: theme?.action.negative.secondary || actions.positive.background };
  // `secondary` comes after the spread, so the text's secondary colour holds for a rejected
  // delivery too.
  return {
    title: t('Delivery.DeliveryStatus'),
    value: (entry ? entry.value_meaning : ownText && t(ownText)) ?? '',
    theme: { ...colors, secondary: text.secondary },
  };
}
