// Reports say what the records say, and each figure leads to the transactions that it counts.
import { expect } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { test, world } from './road.ts';
import type { Phone } from './world.ts';

const mobile = '09121234613';

/** In 1405: month, day, category and thousands of tomans. */
const purchases = [
  [9, 5, 'اجاره', 20_000],
  [9, 8, 'سوپرمارکت', 3000],
  [9, 20, 'سوپرمارکت', 9000],
  [10, 2, 'سینما و سرگرمی', 1500],
  [10, 5, 'اجاره', 20_000],
  [10, 6, 'سوپرمارکت', 4000],
  [10, 7, 'نان', 600],
  [10, 8, 'سوپرمارکت', 2000],
] as const;

// Runs once as the file loads, before the tests. Registering comes first, because it provides the
// categories that the purchases refer to.
world.register(mobile);
{
  const categories = world.recordsOf(mobile, 'transaction-category');
  // Thousands become whole tomans by adding three zeros: 600 is stored as "600000". The purchase
  // of 10/8 alone is kept out of reports, so its 2,000,000 must be absent from the sums below.
  const changes = purchases.map(([month, day, category, thousands], index) => ({
    kind: 'transaction' as const,
    id: `purchase-${index}`,
    doc: {
      mablagh: `${thousands}000`,
      currencyId: tomanCurrencyId,
      transactionType: 'hazine',
      tarikh: jalaliToDate(1405, month, day).toISOString(),
      categoryId: categories.find(({ name }) => name === category)!.id,
      includeInReport: !(month === 10 && day === 8),
    },
  }));
  const salary = {
    kind: 'transaction' as const,
    id: 'salary',
    doc: {
      mablagh: '70000000',
      currencyId: tomanCurrencyId,
      transactionType: 'daramad',
      tarikh: jalaliToDate(1405, 9, 28).toISOString(),
      categoryId: categories.find(({ name }) => name === 'حقوق')!.id,
    },
  };
  world.write(mobile, ...changes, salary);
}

/** At noon of a day in 1405, or later. */
const openOn = ({ page }: Phone, link: string, month: number, day: number, year = 1405) =>
  page.evaluate(
    ([address, now]) => {
      // The clock is set before the link is opened, so the page works out its periods from the
      // given day.
      varnuPhone.setNow(now);
      varnuPhone.openLink(address);
    },
    [link, +jalaliToDate(year, month, day) + 43_200_000] as const,
  );

test('a running month: its balance, its parts, the transactions behind them, and its recap', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  const { press, shows } = hands;
  const openOnNinth = (link: string) => openOn(phone, link, 10, 9);

  await phone.signIn(mobile);
  await openOnNinth('/app/reports?tab=details');
  await shows('دی ۱۴۰۵');
  // 20,000 + 4000 + 600 + 1500 thousand are 26,100,000. The salary belongs to the month before, so
  // nothing stands against them.
  await shows(/-۲۶٬۱۰۰٬۰۰۰/);
  // Azar has three purchases: nobody wrote it down well enough to be held against it.
  expect(await page.getByText('ماه قبل').count()).toBe(0);
  const part = (name: RegExp) => page.getByRole('button', { name }).filter({ visible: true });
  // Shares of 26,100 thousand: 20,000 is 76.6%, 1500 is 5.7% and 4000 + 600 is 17.6%. Each is
  // rounded by itself, so together they make 101.
  await part(/^خانه ۷۷٪/).waitFor();
  await part(/^تفریح و سفر ۶٪/).waitFor();
  await part(/^خوراک خانه ۱۸٪/).click();
  await press('تراکنش‌های «خوراک خانه»');
  await page.waitForURL('**/app/transactions');
  const rows = page.locator('[data-row]').filter({ visible: true });
  // Waiting for the bread makes sure that the list is there, because count does not wait. Two rows
  // remain: the bread and the supermarket's 4,000,000, without the excluded purchase.
  await shows(/۶۰۰٬۰۰۰/);
  expect(await rows.count()).toBe(2);

  await openOnNinth('/app/reports/recap?year=1405&month=10');
  await shows('۷۷٪');
  await press(/^هزینه ۲۶٬۱۰۰٬۰۰۰/);
  await page.waitForURL('**/app/transactions');
  // Opened once more while there is a network, so that the reload below can show the recap from
  // what the phone has kept.
  await openOnNinth('/app/reports/recap?year=1405&month=10');

  await phone.goOffline();
  await page.reload();
  await shows('۲۶٬۱۰۰٬۰۰۰ تومان');
});

test('the story of a year, of a finished month and of a week, and the first morning of a year', async ({
  phone,
  hands,
}) => {
  const { press, shows: tells } = hands;
  await phone.signIn(mobile);
  await openOn(phone, '/app/reports', 10, 9);
  await tells(/^تو دی، .* خرج کردی\.$/);
  // 32,000 thousand in the ninth month and 26,100 in the tenth are 58.1 million. Months one to
  // eight have no records, which gives the 8 quiet ones.
  await openOn(phone, '/app/reports?period=yearToDate', 10, 9);
  // What is left nobody can say yet: the month runs.
  await tells(/۵۸٫۱ میلیون تومان خرج کردی\./);
  await tells('۸ ماهِ آرام (فروردین تا آبان)؛ تراکنشی ثبت نشده.');
  await tells('پرخرج‌ترین ماه');
  await tells('ماهِ جاری');

  // An offset of -1 is the month before: 20,000 + 3000 + 9000 thousand are 32 million.
  await openOn(phone, '/app/reports?range=month&offset=-1', 10, 9);
  // It was only written down from its fifth day on.
  await tells(/۳۲ میلیون تومان خرج کردی\./);
  const openTab = (name: string) => phone.page.getByRole('radio', { name }).click();
  await openTab('جزئیات');
  await tells('آذر ۱۴۰۵');
  await openTab('روایت');
  // One step further back lies a month without any record.
  await press('قبلی');
  await tells('این دوره تراکنشی ندارد');

  await openOn(phone, '/app/reports?range=week', 10, 9);
  // 20,000 + 4000 + 600 thousand are 24.6 million. The cinema on the 2nd falls in the week before,
  // and the purchase of the 8th stays excluded.
  await tells(/۲۴٫۶ میلیون تومان خرج کردی\./);

  // On the first day of 1406 the year so far is empty; nothing of 1405 may be carried into it.
  await openOn(phone, '/app/reports?period=yearToDate', 1, 1, 1406);
  await tells('این دوره تراکنشی ندارد');
});
