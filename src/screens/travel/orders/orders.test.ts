import { expect, it } from 'vitest';
import { orderPageAddress } from './orderPage';
import { readOrderBys } from './readOrders';

const launch = { api_server: 'https://api.example/', lang: 'en_US', token: 'a+b/c=' };

it('encodes all of the order page’s address but the token', () => {
  expect(orderPageAddress('https://web.example', launch, { order_id: 'A&token=1#', source: 'x y' }, false)).toBe(
    'https://web.example/webpages/index.html?api_server=https%3A%2F%2Fapi.example' +
      '#/pages/travel-order-detail/travel-order-detail?orderId=A%26token%3D1%23&source=x%20y&locale=en_US&token=a+b/c=',
  );
});

it.each([
  ['Y', 'Y'],
  ['1', 'Y'],
  ['N', 'N'],
  [undefined, 'N'],
])('tells the page of the payer flag %s as %s', (transfer_person_pay_flag, told) => {
  const order = { order_id: '1', source: 's', transfer_person_pay_flag };
  expect(orderPageAddress('https://web.example', { ...launch, api_server: '' }, order, true)).toContain(
    `index.html#/pages/travel-order-detail/travel-order-detail?orderId=1&source=s&transfer_person_pay_flag=${told}&locale=`,
  );
});

it.each([
  ['order_date_asc', { orderBys: [{ alias: 'eo', field: 'order_date', type: 'asc' }] }],
  ['amount_desc', {}],
  [undefined, {}],
])('the preference %s sorts by %j', (preference, fields) => {
  expect(readOrderBys(preference)).toEqual(fields);
});
