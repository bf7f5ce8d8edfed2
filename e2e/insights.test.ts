/*
 * Seeds one person's records directly on the server and then reads what the home stories make of
 * them. The records are regular needed expenses over three past months and two recent transfers to
 * the same card. The test answers the question about that card, checks on the server that both
 * transfers left the reports, and opens the explanation behind a figure. It ends by making sure
 * that the question does not return. The seeding has to be complete before the phone signs in.
 */
import { beforeAll, expect } from 'vitest';
import { addMonths, jalaliToDate, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { writeSetting } from '#server/store/settings.ts';
import { test, world } from './road.ts';

const mobile = '09121110961';
const card = '۶۲۱۹…۴۴۱۲';

/** Three months of bread, little money, and two transfers to a card of which nobody said whose it is. */
beforeAll(() => {
  // Registration comes first: the settings and records below belong to a person who has to exist
  // by then.
  world.register(mobile);
  const { db } = world.server;
  // Home is reduced to the stories widget.
  const widgets = [{ id: 'stories', key: 'varnu_stories', size: 'medium' }];
  writeSetting(db, findPersonByMobile(db, mobile)!.id, '/home-layout', { version: 2, widgets });
  // `more` is spread last, so it can add a category or a description and could also replace a
  // default.
  const spend = (id: string, time: number, more: object) => ({
    kind: 'transaction',
    id,
    doc: {
      transactionType: 'hazine',
      mablagh: '400000',
      currencyId: tomanCurrencyId,
      includeInReport: true,
      tarikh: new Date(time).toISOString(),
      ...more,
    },
  });
  world.write(mobile, {
    kind: 'transaction-category',
    id: 'bread',
    doc: { type: 'hazine', name: 'نان', isNeed: true },
  });
  for (const ago of [1, 2, 3]) {
    // Counts back from the current month, which itself gets none of these expenses.
    const { year, month } = addMonths(yearMonthOf(Date.now()), -ago);
    // The unary plus turns the date into milliseconds, and 43,200,000 of them are twelve hours.
    // Seven days in each of three months give 21 expenses, at 400,000 each 2,800,000 a month.
    const days = [2, 6, 10, 14, 18, 22, 26].map((day) => +jalaliToDate(year, month, day) + 43_200_000);
    world.write(mobile, ...days.map((time, index) => spend(`${ago} ${index}`, time, { categoryId: 'bread' })));
  }
  const transfer = { description: `کارت به کارت به ${card}` };
  // Neither transfer has a category, and both start out counted in reports, which the answer has
  // to change.
  world.write(mobile, spend('first', Date.now() - 60_000, transfer), spend('second', Date.now(), transfer));
});

test('home asks once whose a card is, and says on what a figure rests', async ({ phone, hands }) => {
  const { page } = phone;
  const { press, shows, sheet } = hands;
  await phone.signIn(mobile);
  await press(/^استوری.*پیشنهادها/);
  // Two transfers of 400,000 make the 800,000 shown. The invisible marks U+2066 and U+2069 isolate
  // the card number inside the right-to-left sentence and are part of the text to match.
  await shows(`۲ کارت‌به‌کارت به «\u2066${card}\u2069» زدی (۸۰۰٬۰۰۰ تومان).`);
  await press('بگو چی بوده');
  await sheet('این کارت‌به‌کارت چی بود؟')
    .getByRole('button', { name: /^به خودم/ })
    .click();
  await shows('برچسبِ کارت‌به‌کارت ذخیره شد');
  // Keeps just the two seeded transfers that still count in reports. After the answer that the
  // card is one's own, none may be left.
  const counted = () =>
    world
      .recordsOf(mobile, 'transaction')
      .filter(({ id, includeInReport }) => /first|second/.test(String(id)) && includeInReport);
  expect(counted()).toEqual([]);

  await page.goto('/app/home');
  await press(/^استوری.*هدف و بودجه/);
  await shows(/^پول نقدت هزینه‌های ضروری ۰ ماه رو پوشش می‌ده/);
  await press('ببین از کجا اومده');
  const reasons = sheet('این عدد از کجا اومده؟');
  await reasons.getByText('اطمینان').waitFor();
  await reasons.getByRole('button', { name: 'بستن' }).click();
  await page.goto('/app/home');
  // Wait for a story that is there before counting the other; otherwise zero could just mean that
  // the stories had not loaded.
  await hands.button(/^استوری.*امروز/).waitFor();
  expect(await hands.button(/^استوری.*پیشنهادها/).count()).toBe(0);
});
