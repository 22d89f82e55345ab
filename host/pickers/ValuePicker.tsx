/*
 * Searches the company's records as the user types and answers with the key of the one tapped,
 * together with the text to display for it. The search object is rebuilt on each render, but
 * `useCompanyData` asks again only when its JSON changes. The hint for an empty result waits for
 * data, so it doesn't show during the first load, and Clear is offered only for a filled field
 * that isn't required.
 */
import { useState } from 'react';
import type { UnknownRecord } from '@contract/base';
import type { PickedDisplay } from '@contract/host';
import { keyFieldOf } from '@engines/data/keyFields';
import { asRecord, asRecords, asText, isYes } from '@/common/json';
import { Failure, Field, Row, Sheet } from '../ui/parts';
import { say } from '../ui/say';
import { useCompanyData } from './companyData';
import { answer, columnTitle, type PickerProps } from './picker';

/**
 * Only page 1 is requested, so records beyond the first hundred have to be reached through the
 * search text.
 */
const PAGE_SIZE = 100;
const VALUE_LIST = 'lov:';
/**
 * The first three match as endings, the last three only as whole names: `full_name` and `type`
 * count, `type_id` and `filename` don't.
 */
const NAME_FIELD = /(_meaning|_name|_number|^name|^type|^description)$/;
const ACCOUNT_OWNERS: Record<string, string> = { user_account: 'user_id', supplier_account: 'supplier_id' };

/**
 * Narrows an account search to its owner: kind `user_account` with `pay_id` 7 adds `user_id: 7`,
 * replacing a `user_id` already in the scope. Other kinds keep the scope as given.
 */
function scopeOf({ kind, params }: PickerProps): UnknownRecord {
  const owner = ACCOUNT_OWNERS[kind];
  return { ...asRecord(params.scope), ...(owner && params.pay_id ? { [owner]: params.pay_id } : {}) };
}

/**
 * Gives the distinct, non-empty texts, `value_meaning` first and the rest in the record's own
 * field order. A `value_meaning` and `type_name` of "Taxi" with a `description` of "City rides"
 * give two entries, "Taxi" and "City rides".
 */
function namesOf(record: UnknownRecord): string[] {
  const fields = Object.keys(record).filter((field) => NAME_FIELD.test(field));
  return [...new Set(['value_meaning', ...fields].map((field) => asText(record[field])).filter(Boolean))];
}

/** Cells find a value list's text only under the type "lov" with the list's name beside it. */
function displayOf(kind: string, value: string, text: string): PickedDisplay {
  const type = kind.startsWith(VALUE_LIST)
    ? { column_type: 'lov', lov_name: kind.slice(VALUE_LIST.length) }
    : { column_type: kind };
  return { ...type, value, display_info: text };
}

/** Picks one of the company's records of a column type. */
export function ValuePicker(picker: PickerProps) {
  const { kind, params } = picker;
  const [text, setText] = useState('');
  const search = { type: kind, text, page_size: PAGE_SIZE, page_num: 1, scope: scopeOf(picker) };
  const { data, failure } = useCompanyData('productapi/masterData/search', search);
  const records = asRecords(data);

  return (
    <Sheet title={columnTitle(picker)} close={picker.close} full>
      <Field type="search" label={say('Search', '搜索')} value={text} onChange={setText} />
      <Failure text={failure} />
      <div className="rows">
        {records.map((record) => {
          const value = asText(record[keyFieldOf(kind)]);
          // A record without any name shows its key as the title; names after the second are not
          // shown.
          const [name = value, detail] = namesOf(record);
          const pick = () => answer(picker, value, { display: displayOf(kind, value, name) });
          return <Row key={value} title={name} detail={detail} chosen={value === picker.value} onPress={pick} />;
        })}
      </div>
      {data !== undefined && records.length === 0 && <p className="hint">{say('Nothing found.', '没有找到结果。')}</p>}
      {picker.value && !isYes(params.required_flag) && (
        <button className="secondary" onClick={() => answer(picker, '')}>
          {say('Clear', '清除')}
        </button>
      )}
    </Sheet>
  );
}
