/*
 * Takes a user through the pickers that fill a claim's columns, and then through those for a
 * receipt's passengers and for the answerers of an open question. Most tests begin a new document
 * with startNew, tap the label that column gives them to open a picker, and read the value beside
 * it once the choice is made. Lists that take several entries end with confirm or a "Done" button,
 * while a single choice closes on the tap itself. Faults and page routes are laid before the step
 * that should meet them, so moving a tap across one changes what is tested.
 */
import { TYPE } from '../server/company/documentTypes';
import { DEPARTMENT } from '../server/company/organisation';
import { USER } from '../server/company/people';
import { CITY } from '../server/company/places';
import { RECEIPT } from '../server/company/receiptTypes';
import type { App, OpenOptions } from './support/App';
import { startClaim } from './support/claim';
import { expect, test } from './support/fixture';
import { openInbox } from './support/inbox';

/**
 * The app has to be open before startClaim can work in it. The options go to the opening alone, as
 * with the language in the department test.
 */
async function startNew(app: App, typeId: number, options?: OpenOptions) {
  await app.open(options);
  await startClaim(app, typeId);
}

/**
 * Gives locators, which look the element up anew at each use, so one pair made before the picker
 * opens still serves after it closes. For 'users_hosts' the ids are COLUMN_users_hosts and
 * COLUMN_users_hosts_value.
 */
const column = (app: App, name: string) => ({ label: app.id(`COLUMN_${name}`), value: app.id(`COLUMN_${name}_value`) });
const confirm = (app: App) => app.id('PickerBottomAction_confirm').click();

test('a supplier is searched, marked as a favourite, picked and given up, also after a failed load', async ({
  app,
  server,
}) => {
  await startNew(app, TYPE.supplierInvoice);
  const supplier = column(app, 'supplier_supplier_id');
  await expect(supplier.label).toBeVisible();
  // Requests left over from opening the claim must be done before the fault is laid, so that the
  // picker's own search meets it.
  await app.idle();
  await server.fault({ kind: 'serverError', path: 'masterData/search' });
  await supplier.label.click();
  await app.answerAlert('Confirm');
  await app.id('LIST_retry').click();

  // A count of -1 keeps the fault until clearFaults, which matters because text typed key by key
  // can start more than one search. The delay of 1500 ms leaves time to see the progress bar.
  await server.fault({ kind: 'slow', path: 'masterData/search', count: -1, delay_ms: 1500 });
  await app.id('SearchBarInput').pressSequentially('Supplier 125');
  // The rows of before must not pass for the answer.
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  await server.clearFaults();
  // The star's id is the row's id with "_frequent" behind it. The same locator is asked again
  // after the picker was closed and reopened, to show that the mark lasted.
  const star = app.id('supplier-|-2125_frequent');
  await star.click();
  await expect(star).toBeChecked();
  // One tap on a supplier that is already held gives it up, as happens further down. A double tap
  // must therefore count as one pick, or its second half would empty the column again.
  await app.id('supplier-|-2125').dblclick();
  await expect(supplier.value).toContainText('Supplier 125');

  await supplier.label.click();
  await expect(star).toBeChecked();
  await app.id('supplier-|-2125').click();
  // A check for hidden text also passes where nothing is shown yet, so the form's label is awaited
  // first.
  await expect(supplier.label).toBeVisible();
  await expect(app.text(/Supplier 125/)).toBeHidden();
});

test('several guests are collected across searches', async ({ app }) => {
  await startNew(app, TYPE.entertainmentClaim);
  const guests = column(app, 'multi_external_person_guests');
  await guests.label.click();
  await app.id('external_person-|-783').click();
  // Had the row moved up, the next tap would meet its neighbour.
  await expect(app.page.getByRole('checkbox')).toHaveText([/Nora/, /Oscar/, /Paula/]);
  await app.id('SearchBarInput').fill('Nora');
  // Nora's row was there before the search too. Waiting for row 782 to go makes sure that the tap
  // falls on the filtered list.
  await expect(app.id('external_person-|-782')).toBeHidden();
  await app.id('external_person-|-781').click();
  await confirm(app);
  // The names stand in the order of picking, Paula before Nora, although the list shows Nora
  // first.
  await expect(guests.value).toContainText(/Paula Stone.*Nora Field/);

  await guests.label.click();
  await expect(app.button('Paula Stone')).toBeVisible();
  // Within the picker a chosen guest is a button with the name on it, and tapping it takes the
  // guest out. The column follows only after confirm.
  await app.button('Paula Stone').click();
  await confirm(app);
  await expect(guests.value).not.toContainText('Paula');
});

test('held guests that could not be looked up stay when another chip is removed', async ({ app }) => {
  await startNew(app, TYPE.entertainmentClaim);
  const guests = column(app, 'multi_external_person_guests');
  await guests.label.click();
  await app.id('external_person-|-783').click();
  await confirm(app);
  await expect(guests.value).toContainText('Paula Stone');

  await app.idle();
  // Only a lookup whose body names guest 783 gets status 400, and others go on to the server. A
  // request without a body counts as not naming the guest.
  await app.page.route(/masterData\/byIds/, (route) =>
    route.request().postData()?.includes('783') ? route.fulfill({ json: {}, status: 400 }) : route.continue(),
  );
  await guests.label.click();
  await app.answerAlert('Cancel');
  await app.id('SearchBarInput').fill('Nora');
  await app.id('external_person-|-781').click();
  // With the lookup failed there is no chip for Paula, yet the picker must still hold her id.
  // Removing Nora's chip next would lose Paula if the selection were rebuilt from the visible
  // chips.
  await expect(app.button('Paula Stone')).toBeHidden();
  await app.button('Nora Field').click();
  await expect(app.id('external_person-|-781')).not.toBeChecked();
  // Lifted before confirming, so that a lookup of 783 from here on reaches the server and the
  // column can show the name.
  await app.page.unrouteAll();
  await confirm(app);
  await expect(guests.value).toContainText('Paula Stone');
});

test('a new guest is picked, although the list could not be loaded again at first', async ({ app, server }) => {
  await startNew(app, TYPE.entertainmentClaim);
  const guests = column(app, 'multi_external_person_guests');
  await guests.label.click();
  await app.id('external_person-|-783').click();
  await app.id('create_external_person').click();
  // Every visible text field gets the same digits, which is why the new guest is later recognised
  // by 13800000000.
  for (const input of await app.page.getByRole('textbox').filter({ visible: true }).all())
    await input.fill('13800000000');
  // The fault concerns the search alone: the guest is saved, and it is the loading of the list
  // afterwards that fails. Laid before the picker opened, it would have hit the first list
  // instead.
  await server.fault({ kind: 'disconnected', path: 'masterData/search' });
  await app.button('Save').click();
  await app.answerAlert('Cancel', 'Network is not available');
  await app.id('LIST_retry').click();
  // No row is tapped after the retry, so the new guest has to be selected already, behind Paula,
  // who was picked before.
  await confirm(app);
  await expect(guests.value).toContainText(/Paula Stone.*13800000000/);
});

test('users that could not be loaded can be asked for again beneath the recent ones', async ({ app, server }) => {
  await startNew(app, TYPE.entertainmentClaim);
  await app.idle();
  await server.fault({ kind: 'disconnected', path: 'findPageUsersByCond' });
  await column(app, 'user_charge_user').label.click();
  await app.answerAlert('Cancel');
  // Alice comes from the recent users, which do not depend on the failed request. Bob appears only
  // once the retry has brought the full list.
  await expect(app.id(`user_${USER.alice}`)).toBeVisible();
  await app.id('LIST_retry').click();
  await expect(app.id(`user_${USER.bob}`)).toBeVisible();
});

test('a new search of users starts at the top and pages, and "Select All" takes the text as typed', async ({ app }) => {
  const asked: unknown[] = [];
  // Gives each length of search text its own range of ids, so rows of one search cannot pass for
  // those of another: 'a' starts at 20000 and its second page at 20020, 'an' starts at 30000. This
  // holds while places stay below 10000.
  const idOf = (search_text: string, place: number) => 10_000 * (search_text.length + 1) + place;
  // Answers in place of the server with 20 users for whatever page is asked. The total of 40 tells
  // the list that a second page exists.
  await app.page.route(/findPageUsersByCond/, (route) => {
    const { page_num, page_size, search_text = '' } = route.request().postDataJSON();
    asked.push([search_text, page_num, page_size]);
    const user = (index: number) => ({ user_id: idOf(search_text, 20 * (page_num - 1) + index), full_name: 'Someone' });
    const page_info = Array.from({ length: 20 }, (_, index) => user(index));
    return route.fulfill({ json: { data: { page_info, total_count: 40 } } });
  });
  await startNew(app, TYPE.entertainmentClaim);
  await column(app, 'users_hosts').label.click();
  for (const text of ['a', 'an']) {
    await app.id('FILTER_search').fill(text);
    // By the second round the list has been scrolled down for 'a', so seeing the first row of 'an'
    // proves that a new search returns to the top.
    await expect(app.id(`user_${idOf(text, 0)}`)).toBeInViewport();
    await app.page.mouse.move(200, 400);
    // A single turn of the wheel may come before the list can scroll, so it is repeated every 100
    // ms until page 2 has been asked for with this text.
    await expect(async () => {
      await app.page.mouse.wheel(0, 2000);
      expect(asked).toContainEqual([text, 2, 20]);
    }).toPass({ intervals: [100], timeout: 15_000 });
  }

  // With the page's clock standing still, a search that waits for a timer cannot start. "Bob" can
  // then reach the server only if "Select All" reads the text as it stands in the field.
  await app.page.clock.install();
  await app.page.clock.pauseAt(Date.now() + 60_000);
  await app.id('FILTER_search').fill('Bob');
  // The event goes straight to the element, without the checks and waiting that an ordinary click
  // makes first.
  await app.text('Select All').dispatchEvent('click');
  // "Select All" asks for one page of 1000 where scrolling asks for pages of 20. The polling runs
  // in the test's own process, so the stopped clock does not hold it up.
  await expect.poll(() => asked).toContainEqual(['Bob', 1, 1000]);
});

test('cities come from the hot list and the search, and a favourite gets a tab', async ({ app }) => {
  await startNew(app, TYPE.travelClaim);
  const destinations = column(app, 'cities_destination_cities');
  await destinations.label.click();
  await app.id(`HOT_CITY_${CITY.beijing}`).click();
  await app.id('SearchBarInput').fill('Tok');
  await app.id(`${CITY.tokyo}_frequent`).click();
  await app.id(`city_${CITY.tokyo}`).click();
  await app.id('SearchBarInput_Clear').click();
  await expect(app.id('Segment_item_Personal')).toBeVisible();
  // The favourite has brought a new tab, but the view must stay on the tab that was open.
  await expect(app.id('Segment_item_Domestic')).toHaveAttribute('aria-selected', 'true');
  await app.button('Done').click();
  await expect(destinations.value).toContainText(/Beijing.*Tokyo/);

  await destinations.label.click();
  await app.id(`SELECTED_CITY_${CITY.beijing}`).click();
  await app.button('Done').click();
  await expect(destinations.value).toContainText('Tokyo');
  await expect(destinations.value).not.toContainText('Beijing');
});

test('held cities stay while the line is down', async ({ app, server }) => {
  await startNew(app, TYPE.travelClaim);
  const destinations = column(app, 'cities_destination_cities');
  await destinations.label.click();
  await app.id(`HOT_CITY_${CITY.beijing}`).click();
  await app.button('Done').click();
  await expect(destinations.value).toContainText('Beijing');

  // The path is wider than 'masterData/search' in the other tests, so looking up the held city by
  // its id fails as well. Beijing must stay held without that answer.
  await server.fault({ kind: 'disconnected', path: 'masterData', count: -1 });
  await destinations.label.click();
  await app.id(`HOT_CITY_${CITY.shenzhen}`).click();
  await app.button('Done').click();
  await expect(destinations.value).toContainText(/Beijing.*Shenzhen/);
});

test('a department is found through the tree, and one city with a tap, in Chinese', async ({ app }) => {
  await startNew(app, TYPE.entertainmentClaim, { lang: 'zh_CN' });
  const department = column(app, 'department_charge_department');
  await department.label.click();
  // The new claim already holds a department, and the picker opens where that one is listed. The
  // test has to step out through a button before it can reach Beijing.
  await expect(app.id(`department_${DEPARTMENT.salesEast}_select`)).toBeChecked();
  await app.button('上海总部').click();
  await app.id(`department_${DEPARTMENT.beijing}_click`).click();
  await app.text(/^客户服务部/).click();
  await expect(department.value).toContainText('客户服务部');

  await column(app, 'city_venue_city').label.click();
  await app.id(`HOT_CITY_${CITY.shenzhen}`).click();
  await expect(column(app, 'city_venue_city').value).toContainText('深圳');
});

test('users are narrowed by department, all selected, and offered again as recent ones', async ({ app, server }) => {
  await startNew(app, TYPE.entertainmentClaim);
  const hosts = column(app, 'users_hosts');
  await hosts.label.click();
  await app.id('FILTER_filter').click();
  await app.id('FILTER_department_ids').click();
  // The suffix _click opens a department to show those beneath it, while _select chooses the
  // department itself.
  await app.id(`department_${DEPARTMENT.shanghai}_click`).click();
  await app.id(`department_${DEPARTMENT.finance}_select`).click();
  await app.page.getByRole('switch').click();
  await expect(app.text('Department(Not Contain)')).toBeVisible();
  await confirm(app);
  await app.button('Done').click();
  // Alice leaves the list once the filtered answer is in, so the last request read next is the
  // filtered one. The switch shows there as 'N' for child departments.
  await expect(app.id(`user_${USER.alice}`)).toBeHidden();
  expect(await server.lastBody('findPageUsersByCond')).toMatchObject({
    department_ids: [DEPARTMENT.finance],
    contain_child_department: 'N',
  });

  // Takes the users that the filter left, Carol among them. Having been picked here, she is then
  // offered as a recent one in another column.
  await app.text('Select All').click();
  await expect(app.id(`user_${USER.carol}`)).toBeChecked();
  await confirm(app);
  await expect(hosts.value).toContainText('Carol');

  const employee = column(app, 'user_charge_user');
  await employee.label.click();
  await expect(app.id(`user_${USER.carol}`)).toBeVisible();
  await app.id('FILTER_search').pressSequentially('nobody at all');
  // A search without a match must also hide the recent users, not just the loaded ones.
  await expect(app.id(`user_${USER.carol}`)).toBeHidden();
  await app.id('FILTER_search').fill('Bob');
  await app.id(`user_${USER.bob}`).click();
  await expect(employee.value).toContainText('Bob');
});

test('one batch edit adds a line for each picked colleague', async ({ app }) => {
  await startNew(app, TYPE.travelClaim);
  await app.showSection('Fellow Travellers');
  await app.text(/^Batch Add/).click();
  await app.id(`user_${USER.david}`).click();
  await app.id(`user_${USER.emma}`).click();
  await app.id('CustomBatchPicker_edit').click();
  await app.page.getByRole('textbox').fill('Same train');
  await app.id('LINE_DETAIL_done').click();
  // Two colleagues were picked and the text was typed once, so it has to stand on two lines.
  await expect(app.text(/Same train/)).toHaveCount(2);
  await expect(app.text(/Emma Liu/)).toBeVisible();
});

test('several passengers reach the receipt, and a favourite is set after a question', async ({ app }) => {
  await app.open({ situation: 'receipts' });
  await app.id('HOME_static_expense').click();
  await app.id('EXPENSE_add_new').click();
  await app.id('EXPENSE.add_from_Manual').click();
  await app.id('COLUMN__invoice_type').click();
  await app.id(`Receipt_type_picker_${RECEIPT.taxi}`).click();

  await app.text('Passengers').click();
  const star = app.id('external_person-|-781_frequent');
  await star.click();
  // Here the star asks before it sets the mark, and the mark is awaited before guests are picked.
  await app.answerAlert('Confirm');
  await expect(star).toBeChecked();
  await app.id('external_person-|-783').click();
  await app.id('external_person-|-781').click();
  await confirm(app);
  await expect(app.text(/Paula Stone.*Nora Field/)).toBeVisible();
});

test('more people are asked an open question', async ({ app }) => {
  await openInbox(app, { situation: 'openQuestion', user: 'bob' });
  await app.id('Approval_0').click();
  await app.showSection('Approval Process');
  await app.text('Add Answerer').click();
  await app.id(`user_${USER.emma}`).click();
  // Emma's row has been tapped by now, so the list is loaded and David's absence means that he is
  // not offered.
  await expect(app.id(`user_${USER.david}`)).toBeHidden();
  await confirm(app);
  await app.answerAlert('Confirm', 'Emma Liu');
  // Emma's name was also in the picker, so the picker has to be gone before her name can count as
  // part of the approval.
  await expect(app.id('PickerBottomAction_confirm')).toBeHidden();
  await expect(app.text(/Emma Liu/)).toBeVisible();
});
