// What a household owns is worth what it is worth: bought, sold and bought again, on the phone and in the server's report.
import { expect } from 'vitest';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import { assets } from '#server/features/market/assets.ts';
import { historyByMonth } from '#server/features/market/portfolio.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const mobile = '09121234591';

const ownerId = () => findPersonByMobile(world.server.db, mobile)!.id;
/**
 * Read anew at each call, so that a poll sees the latest balance.
 */
const account = () => world.recordsOf(mobile, 'hesab-banki')[0]!;
const rows = (kind: string) => world.recordsOf(mobile, kind);

world.register(mobile);
/**
 * The id goes beside the document and not into it. Opening at zero in 2020, before the dates
 * picked below, lets later balances be read as plain sums of what the tests do.
 */
const { id, ...wallet } = account();
const opened = { ...wallet, noe: 'card', mojodiAvaliye: '0', mojodiAvaliyeTarikh: '2020-01-01T00:00:00.000Z' };
world.write(mobile, { kind: 'hesab-banki', id: id as string, doc: opened });
/**
 * One phone serves the whole file, and the tests build on each other: the second and third start
 * on the page, and with the records, that the one before them left.
 */
const phone = await world.phoneOf(mobile);
const { page } = phone;
const { press, shows, sheet, open } = handsOf(phone);

/**
 * The field is found by how its name begins, since the button's name may go on after the label.
 * Each ArrowUp moves the year back by one.
 */
async function yearsBack(field: string, years: number) {
  await press(new RegExp(`^${field}`));
  for (let year = 0; year < years; year++) await page.getByRole('listbox', { name: 'سال' }).press('ArrowUp');
  await press('تأیید');
}

/**
 * Waiting until the sheet has left the page keeps the next press from landing on a form that is
 * still closing.
 */
async function save(title: string) {
  await sheet(title).getByRole('button', { name: 'ذخیره' }).click();
  await sheet(title).waitFor({ state: 'detached' });
}

test('bought, sold and bought again: what was earned is counted once', async () => {
  await open('/app/daraei/my-types');
  await press('نوع دارایی جدید');
  await sheet('نوع دارایی جدید').getByLabel('نام').fill('سهم کارگاه');
  // Typed in rials: 2,000,000 rials are the 200,000 tomans awaited below.
  await sheet('نوع دارایی جدید').getByLabel('قیمت هر واحد').fill('2000000');
  await save('نوع دارایی جدید');
  await shows('۲۰۰٬۰۰۰ تومان');

  await open('/app/daraei');
  await press('آره، بریم');
  const form = sheet('دارایی جدید');
  await press(/^نوع دارایی/);
  await sheet('انتخاب نوع دارایی')
    .getByRole('button', { name: /سهم کارگاه/ })
    .first()
    .click();
  await form.getByLabel('مقدار').fill('10');
  // The proposed price has to be there before the total is typed. Ten for 1,000,000 tomans then
  // cost 100,000 each, against a worth of 200,000, which makes the gain of 100%.
  await expect.poll(() => form.getByLabel('مبلغ هر واحد').inputValue()).toBe('۲۰۰٬۰۰۰');
  await form.getByLabel('مبلغ کل').fill('1000000');
  await yearsBack('تاریخ خرید', 2);
  await save('دارایی جدید');
  await shows('۲٬۰۰۰٬۰۰۰ تومان');
  await shows('۱۰۰٪');

  await press('سهم کارگاه');
  await press('فروش');
  await press('همه');
  await sheet('فروش دارایی').getByLabel('مبلغ کل فروش').fill('1500000');
  await yearsBack('تاریخ فروش', 1);
  // The one account is proposed.
  await page.getByText('به حساب واریز شود').click();
  await save('فروش دارایی');
  await shows('از این دارایی چیزی نمانده است');
  // The sheet takes tomans and the account holds rials, as text: 1,500,000 tomans arrive as
  // 15000000.
  await expect.poll(() => account().mojodi).toBe('15000000');

  await open('/app/daraei');
  await shows('همه‌ی دارایی‌های تو فروخته شده‌اند');
  await press('خرید یا افزودن دارایی');
  await press(/^نوع دارایی/);
  await sheet('انتخاب نوع دارایی')
    .getByRole('button', { name: /سهم کارگاه/ })
    .first()
    .click();
  // No total is typed, so the proposed price stands: ten at 200,000 tomans cost just what they are
  // worth. The gain awaited below is therefore the sale's alone, 1,500,000 less 1,000,000.
  await sheet('دارایی جدید').getByLabel('مقدار').fill('10');
  await save('دارایی جدید');
  await shows('+۵۰۰٬۰۰۰');

  await expect.poll(() => rows('daraei').length).toBe(2);
  // In rials, ten units at 2,000,000. The purchase that was sold adds neither to the value nor to
  // the cost of the latest month.
  expect(historyByMonth(world.server.db, ownerId()).at(-1)).toMatchObject({ totalValue: 20e6, totalCost: 20e6 });
});

test('sold and bought again on one day: the sale keeps what it earned, and each purchase its record', async () => {
  await press('سهم کارگاه');
  await press('فروش');
  await sheet('فروش دارایی').getByLabel('مقدار فروش').fill('9');
  // Nine units had cost 1,800,000 tomans, so selling them for 2,800,000 earns a million.
  await sheet('فروش دارایی').getByLabel('مبلغ کل فروش').fill('2800000');
  await save('فروش دارایی');
  await press('خرید');
  await sheet('خرید بیشتر').getByLabel('مقدار').fill('9');
  await shows('۱ عدد ← ۱۰ عدد');
  await save('خرید بیشتر');
  await open('/app/daraei');
  // 500,000 of the year before, and a million today.
  await shows('+۱٬۵۰۰٬۰۰۰');
  // A record keeps the amount that was bought, not what is left of it: the first ten are all sold
  // and nine of the second ten, yet both still say 10.
  await expect.poll(() => rows('daraei').map(({ meghdar }) => meghdar)).toEqual(['10', '10', '9']);
});

test('a price that arrives changes nothing that was typed, and dollars take their worth from the account', async () => {
  await press('خرید یا افزودن دارایی');
  await page.getByRole('dialog').getByText('خرید یا افزودن دارایی').click();
  await press(/^نوع دارایی/);
  const types = sheet('انتخاب نوع دارایی');
  // Typed with the Arabic yeh and Latin digits, while the name has the Persian yeh and Persian
  // digits; the search has to treat them as the same.
  await types.getByPlaceholder('جست‌وجو…').fill('طلاي 18');
  await types
    .getByRole('button', { name: /طلای ۱۸ عیار/ })
    .first()
    .click();
  const form = sheet('دارایی جدید');
  await form.getByLabel('مقدار').fill('2');
  const offered = () => form.getByLabel('مبلغ هر واحد').inputValue();
  // The price proposed before a currency or a total is chosen, kept to show further down that the
  // 50 is new.
  const first = await offered();
  await press(/^ارز/);
  await sheet('ارز').getByText('دلار آمریکا').click();
  await form.getByLabel('مبلغ کل').fill('100');
  await page.getByText('از حساب کسر شود').click();
  await shows('به نرخ همان روز');
  // The market moves meanwhile.
  const gold = assets.find(({ code }) => code === 'gold_18k')!;
  const news = { currentPriceCurrencyId: rialCurrencyId, lastFetchedAt: new Date().toISOString() };
  world.server.realtime.publish('price-board', 'price-board.batch', {
    items: [{ id: gold.id, currentPrice: 1_000_000, ...news }],
  });
  // That nothing changes can't be polled for, so the news gets a fixed half second to do its harm.
  await page.waitForTimeout(500);
  expect(await form.getByLabel('مبلغ کل').inputValue()).toBe('۱۰۰');
  // A hundred dollars for two grams make 50 each. The published price of 1,000,000 must not take
  // its place.
  expect(await offered()).toBe('۵۰');
  expect(first).not.toBe('۵۰');
  await save('دارایی جدید');

  const expense = () => rows('transaction').find(({ transactionType }) => transactionType === 'hazine');
  await expect.poll(expense).toBeDefined();
  expect(expense()).toMatchObject({ mablagh: '100' });
  const paid = readAmount(expense()!.rialMablagh);
  // More than 100,000 rials for each dollar, so a plain 100 that was never converted fails here.
  // The 15,000,000 below is what the sale in the first test brought in.
  expect(paid).toBeGreaterThan(10_000_000);
  await expect.poll(() => Number(account().mojodi)).toBe(15_000_000 - paid);

  // It was only half of that: the account gets the rest back.
  await press('طلای ۱۸ عیار');
  await press('کارهای بیشتر');
  await press('ویرایش');
  await sheet('ویرایش دارایی').getByLabel('مبلغ کل').fill('50');
  await save('ویرایش دارایی');
  // What is still missing from the account, as a share of the first payment. Rounding to whole
  // percents leaves room for small differences in the rial amount.
  await expect.poll(() => Math.round(((15_000_000 - Number(account().mojodi)) / paid) * 100)).toBe(50);
});

test('a purchase that turns out to be another asset takes along what was sold of it', async () => {
  const pick = async (name: RegExp) => {
    await press(/^نوع دارایی/);
    await sheet('انتخاب نوع دارایی').getByRole('button', { name }).first().click();
  };
  await open('/app/daraei');
  await press('خرید یا افزودن دارایی');
  await page.getByRole('dialog').getByText('خرید یا افزودن دارایی').click();
  await pick(/^نقره/);
  await sheet('دارایی جدید').getByLabel('مقدار').fill('10');
  await save('دارایی جدید');
  await press('نقره');
  await press('فروش');
  await sheet('فروش دارایی').getByLabel('مقدار فروش').fill('4');
  await save('فروش دارایی');
  await press('کارهای بیشتر');
  await press('ویرایش');
  await pick(/^طلای ۲۴/);
  await save('ویرایش دارایی');
  // Ten grams less the four sold, now listed under the other type.
  await shows('۶ گرم');
  // Sales of the earlier tests are in this list too, so the check asks only that the new name is
  // among them.
  const soldNames = () => rows('daraei-foroush').map(({ daraeiType }) => (daraeiType as { name: string }).name);
  await expect.poll(soldNames).toContain('طلای ۲۴ عیار');
});

test('a type that is deleted while it is being bought is no longer chosen, and a link to a price of its own finds it', async () => {
  await open('/app/daraei');
  await press('خرید یا افزودن دارایی');
  await page.getByRole('dialog').getByText('خرید یا افزودن دارایی').click();
  const [form, types] = [sheet('دارایی جدید'), sheet('انتخاب نوع دارایی')];
  await press(/^نوع دارایی/);
  await types.getByRole('button', { name: 'نوع دارایی جدید' }).click();
  await sheet('نوع دارایی جدید').getByLabel('نام').fill('فرش');
  await save('نوع دارایی جدید');
  // The button carries the new type's name only once the form has chosen it, so pressing it also
  // proves the choice before the type is deleted.
  await form.getByRole('button', { name: /^نوع دارایی.*فرش/ }).click();
  await types.getByPlaceholder('جست‌وجو…').fill('فرش');
  // The others leave the list in the next moment.
  const more = types.getByRole('button', { name: 'گزینه‌های بیشتر', exact: true });
  // A click fails when several buttons match, so the search has to narrow the list to one first.
  await expect.poll(() => more.count()).toBe(1);
  await more.click();
  await sheet('فرش').getByText('حذف').click();
  await page.getByText('می‌دانم و دارایی‌ها').click();
  await press('حذف نوع دارایی');
  await form.getByText('انتخاب نوع دارایی').waitFor();
  await form.getByRole('button', { name: 'انصراف' }).click();

  // The record supplies the id of the person's own type, which the link needs.
  const own = rows('daraei').find(({ daraeiType }) => (daraeiType as { name: string }).name === 'سهم کارگاه')!;
  await open(`/app/price-board?open=${own.daraeiTypeId}`);
  await sheet('نمودار قیمت').getByText('سهم کارگاه').waitFor();
});
