/*
 * Pins down how application keys are sorted into kinds, which of them a delegate may use, and when
 * a banner address is given the token. The key tests work on bare `key_value` objects. The address
 * tests pass the launch values in, but the company's own address comes from the shared store, so
 * the last table sets it first.
 */
import { describe, expect, it } from 'vitest';
import { store } from '@/store';
import { updateBaseUrlAction } from '@/store/actions';
import { getValidAgentHomeList, kindOf } from './keys';
import { signedInAddress } from './signedInAddress';

const withKeys = (...keys: string[]) => keys.map((key_value) => ({ key_value }));
const links = (count: number) => withKeys(...Array.from({ length: count }, (_, index) => `TMC-${index}`));

describe('application keys', () => {
  // Fixed keys must match as a whole, while families match anywhere in the key. A repayment key
  // doesn't contain `ORDER_LIST-`, because an underscore follows `LIST` there.
  it.each([
    ['transSerial', 'transSerial'],
    ['transSerial2', undefined],
    ['ORDER_LIST-7', 'ORDER_LIST-'],
    ['ORDER_LIST_REPAYMENT-7', 'ORDER_LIST_REPAYMENT-'],
    ['my_tripRecordList', 'tripRecordList'],
  ])('%s is of the kind %s', (key_value, kind) => {
    expect(kindOf({ key_value })).toBe(kind);
  });

  it('lets a delegate use a few kinds only, and no more than fifteen applications', () => {
    // The empty object has no key and so no kind. `invoiceInfo` has one, but not one that is open
    // to delegates.
    const all = [{}, ...withKeys('invoiceInfo', 'TMC-a', 'ORDER_LIST_REPAYMENT-1', 'ORDER_LIST-1', 'invoiceScan')];
    expect(getValidAgentHomeList(all)).toEqual(withKeys('TMC-a', 'ORDER_LIST-1', 'invoiceScan'));
    expect(getValidAgentHomeList(all, false)).toEqual(withKeys('ORDER_LIST-1', 'invoiceScan'));
    // The first fifteen of twenty stay, in their order.
    expect(getValidAgentHomeList(links(20))).toEqual(links(15));
  });
});

it('adds the sign-in to a banner address that has a query already', () => {
  expect(signedInAddress('https://a.test/p?x=1', { token: 'a&b', lang: 'en_US', api_server: 'https://s.test/' })).toBe(
    'https://a.test/p?x=1&access_token=a%26b&locale=en_US&api_server=https%3A%2F%2Fs.test',
  );
});

// The host must match as a whole, whatever its case, and so must the port: `web.test` without 8080
// gets nothing. A known host at the start of a longer one, or before an `@`, doesn't count.
it.each([
  ['http://s.test/page', true],
  ['HTTP://WEB.test:8080?page', true],
  ['http://a.test/page', false],
  ['http://s.test.a.test/', false],
  ['http://s.test@a.test/', false],
  ['http://web.test/', false],
])('gives the token to the unencrypted banner %s: %s', (address, given) => {
  store.dispatch(updateBaseUrlAction('http://web.test:8080/front'));
  const opened = signedInAddress(address, { token: 'secret', lang: 'en_US', api_server: 'http://s.test/' });
  expect(opened.includes('secret')).toBe(given);
});
