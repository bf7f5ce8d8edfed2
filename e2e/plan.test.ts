// A month is divided out of what came in, a week is looked back on, and the years ahead follow the same goals.
import { startOfDay } from '#core/model/day-number.ts';
import {
  addMonths,
  formatJalaliDateLong,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  yearMonthOf,
} from '#core/model/jalali.ts';

import { tomanCurrencyId } from '#core/model/money.ts';
import type { Change } from '#server/store/changes.ts';
import { test, world } from './road.ts';

/** Each try has a household of its own. */
let tries = 0;
const toman = (millions: number) => ({ mablagh: String(millions * 1e6), currencyId: tomanCurrencyId });

/** It earns sixty million tomans a month, spends fifteen on food, owes a rent of twenty and saves ten. */
function newHousehold(): string {
  const mobile = `0912123470${tries++}`;
  world.register(mobile);
  const today = new Date().toISOString();
  const [year, month] = [new Date().getFullYear(), new Date().getMonth()];
  const months = [1, 2, 3].flatMap((ago): Change[] => {
    const first = jalaliMonthStart(addMonths(yearMonthOf(new Date()), -ago));
    const transaction = (id: string, day: number, doc: object): Change => ({
      kind: 'transaction',
      id: `${id} ${ago}`,
      doc: { tarikh: startOfDay(first, day - 1).toISOString(), includeInReport: true, ...doc },
    });
    return [
      transaction('pay', 1, { transactionType: 'daramad', categoryId: 'salary', ...toman(60) }),
      ...[1, 6, 11, 16, 21, 26].map((day) =>
        transaction(`bread ${day}`, day, { transactionType: 'hazine', categoryId: 'food', ...toman(2.5) }),
      ),
      {
        kind: 'hadaf-variz',
        id: `saved ${ago}`,
        doc: {
          hadafId: 'camera',
          tarikh: new Date(year, month - ago, 15).toISOString(),
          vahedType: 'toman',
          meghdar: '10000000',
        },
      },
    ];
  });
  const rent = { title: 'اجاره', startDate: today, nextRunAt: today, confirmMode: 'manual', ...toman(20) };
  const camera = {
    onvan: 'دوربین',
    vahedType: 'toman',
    meghdar: '90000000',
    mahaneBarname: '10000000',
    vaziat: 'faal',
  };
  world.write(
    mobile,
    // After a short month the last salary is recent enough to be asked about if it had none.
    { kind: 'transaction-category', id: 'salary', doc: { type: 'daramad', name: 'حقوق' } },
    { kind: 'transaction-category', id: 'food', doc: { type: 'hazine', name: 'خوراک', isNeed: true } },
    { kind: 'hadaf', id: 'camera', doc: camera },
    { kind: 'recurring-transaction', id: 'rent', doc: rent },
    ...months,
  );
  return mobile;
}

test('what is free goes to a goal, stays confirmed, and a week that is done stays so', async ({ phone, hands }) => {
  const { page } = phone;
  const { shows, press } = hands;
  await phone.signIn(newHousehold(), '/app/plan');

  const line = (key: string) => page.locator(`[id="plan.line.${key}"]`);
  await line('free').getByText('۱۵٬۰۰۰٬۰۰۰ تومان').waitFor();
  await press('۲٬۰۰۰٬۰۰۰ تومان بیشتر برای دوربین');
  await line('goal:camera').getByText('۱۲٬۰۰۰٬۰۰۰ تومان').waitFor();
  await line('free').getByText('۱۳٬۰۰۰٬۰۰۰ تومان').waitFor();
  await press('تأییدِ برنامه');
  await shows('برنامه تأیید شده');
  await page.reload();
  await shows('برنامه تأیید شده');

  await page.goto('/app/checkin');
  await shows(/هفته.* چطور گذشت؟/);
  for (const step of ['بعدی', 'بعدی', /^(بعداً|عالیه، ادامه)$/, 'بعدی']) await press(step);
  await shows('تقریباً تمومه');
  await page.route('**/checkin/week', (route) =>
    route.request().method() === 'GET' ? route.abort() : route.continue(),
  );
  await press('تمومه، ثبتش کن');
  await shows('۱ هفته پشت سر هم چکاپ کردی');

  // Sixty million are missing, and each month brings ten from this one on, on the day of the last deposit.
  await page.goto('/app/timeline');
  const now = new Date();
  const { day } = toJalali(new Date(now.getFullYear(), now.getMonth() - 1, 15));
  const last = addMonths(yearMonthOf(now), 5);
  await shows(formatJalaliDateLong(jalaliToDate(last.year, last.month, day), 'fa'));
  await page.getByRole('slider').press('End');
  await shows(/«دوربین» .* روز زودتر/);
});
