/*
 * Shapes score and rule records into what the screens show: sections by UTC day, a subtitle for a
 * credit adjustment, and titled rule texts. It draws and loads nothing; users are passed in, and
 * labels come from the current translations.
 */
import type { MeCreditRuleRecord, MeCreditTrxRecord, ScoreEvent } from '@contract/api/me';
import { formatUTCDate } from '@/common/dates';
import { joinTexts } from '@/common/format';
import { groupBy, sortedBy } from '@/common/lists';
import { getFndUserFullName, type UserCache } from '@/common/users';
import { t } from '@/i18n';

/** Newest first. Records without a date come last, under an empty title. */
export function readDays<Event extends ScoreEvent>(events: readonly Event[]) {
  // Negating turns an ascending sort into newest first. A missing date becomes 0, which is larger
  // than the negated timestamps and so sorts behind them.
  const sorted = sortedBy(events, ({ creation_date }) => -(creation_date ?? 0));
  // Needs the sorted list, because the sections follow the order in which their days first turn
  // up.
  const days = groupBy(sorted, ({ creation_date }) => (creation_date ? formatUTCDate(creation_date) : ''));
  return [...days].map(([title, data]) => ({ title, data }));
}

export function readCreditSubTitle(record: MeCreditTrxRecord, users: UserCache): string {
  const rated = getFndUserFullName(users, record.user_id);
  // A name made of blanks counts as missing, hence the `trim`. The rated user takes precedence
  // over the creator.
  if (rated.trim()) return t('MeCredit.RatedUser') + rated;
  const creator = getFndUserFullName(users, record.created_by);
  if (creator.trim()) return t('MeCredit.Creator') + creator;
  return joinTexts([record.document_num, record.description], '\n');
}

/** The rules make sense only together: with one kind missing there are none. */
export function readCreditRules(records: readonly MeCreditRuleRecord[]) {
  // The order is fixed here, whatever order the records came in, and records of another type drop
  // out.
  const kinds = [
    { title: t('MeScreen.MeCreditRule'), rules: records.filter(({ type }) => type === 'rule') },
    { title: t('MeCredit.CreditPayRule'), rules: records.filter(({ type }) => type === 'pay') },
  ];
  if (kinds.some(({ rules }) => rules.length === 0)) return [];
  return kinds.map(({ title, rules }) => ({
    title,
    text: joinTexts(
      rules.map(({ description }) => description),
      '\n',
    ),
  }));
}
