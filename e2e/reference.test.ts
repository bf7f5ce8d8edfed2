// What the office saves about wages, money and numbers to call is on a household's open phone at once; what would harm
// households is refused in words.
import { expect } from 'vitest';
import { jalaliToDate, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { editPerson, findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const [root, household] = ['09121234821', '09121234822'];
const { db } = world.server;

world.register(root);
// The role can only be given once register has created the person.
editPerson(db, findPersonByMobile(db, root)!.id, { role: 'root' });

/** Seven hours of an ordinary day in the present month, for 100,000 tomans each. */
function workOneDay() {
  const { year, month } = yearMonthOf(Date.now());
  // At most one of three days in a row has weekday 6, so find always has a result. If the 5th has
  // it, the 6th is taken.
  const day = [5, 6, 7].map((number) => jalaliToDate(year, month, number)).find((date) => toJalali(date).weekday < 6)!;
  const at = (hour: number) => new Date(new Date(day).setHours(hour)).toISOString();
  const job = { employerName: 'کارگاه', payBasis: 'hourly', hourlyRate: '100000', currencyId: tomanCurrencyId };
  // From 8 to 15 is seven hours, which at 100,000 makes a gross wage of 700,000.
  const punches = [{ id: 'punch', checkIn: at(8), checkOut: at(15) }];
  world.write(
    household,
    { kind: 'employment', id: 'job', doc: job },
    { kind: 'work-shift', id: 'day', doc: { employmentId: 'job', workDate: at(8), kind: 'work', punches } },
  );
}

test('wages, rates and numbers reach an open phone', async ({ phone, hands }) => {
  world.register(household);
  workOneDay();
  // A hundred dollars lent, so that a later change of the dollar rate shows up in this household's
  // figures.
  const lent = { no: 'talab', mablagh: '100', currencyId: dollarCurrencyId, mokhatabId: 'sara' };
  world.write(
    household,
    { kind: 'contract', id: 'sara', doc: { firstName: 'سارا' } },
    { kind: 'talab', id: 'lent', doc: lent },
  );
  const theirs = handsOf(await world.phoneOf(household, '/?link=/app/payroll/payslip'));
  // 700,000 less 7% insurance, which is 49,000, leaves 651,000.
  await theirs.shows('۶۵۱٬۰۰۰ تومان');

  const { press, sheet, shows, open } = hands;
  await phone.signIn(root, '/?link=/app/admin/wage-policies');
  await press(/^۱۴۰۵/);
  const policy = sheet('ویرایش سیاست حقوق');
  const insurance = policy.getByLabel('بیمه سهم کارگر');
  const save = policy.getByRole('button', { name: 'ذخیره' });
  // The share is written as a fraction. A word cannot be read, and a bare 8 is answered with a
  // hint that 0.07 means 7%; both must keep saving disabled.
  for (const [typed, problem] of [
    ['هفت', 'این عدد خوانده نشد'],
    ['۸', '۰٫۰۷ یعنی ۷٪'],
  ] as const) {
    await insurance.fill(typed);
    await insurance.blur();
    await policy.getByText(problem).waitFor();
    expect(await save.isDisabled()).toBe(true);
  }
  await insurance.fill('۰٫۰۸');
  await save.click();
  // At 0.08 the insurance is 56,000, leaving 644,000. The payslip has been open all along and is
  // not reloaded.
  await theirs.shows('۶۴۴٬۰۰۰ تومان');

  // The household's page is opened before the rate is changed, so the new figure has to reach a
  // page already on the screen.
  await theirs.open('/app/talab');
  await open('/app/admin/currency-rates');
  await press(/^دلار آمریکا/);
  await press('ویرایش');
  const rate = sheet('ویرایش نرخ');
  await rate.getByLabel('نرخ').fill('۲۰۰۰۰۰۰');
  await rate.getByRole('button', { name: 'ذخیره' }).click();
  // 100 dollars at 2,000,000 rials are 200,000,000 rials; a toman is ten rials, hence 20,000,000.
  await theirs.shows(/۲۰٬۰۰۰٬۰۰۰/);

  await theirs.open('/app/kifpool');
  await open('/app/admin/kifpool-tamas');
  await press('شماره تماس جدید');
  const contact = sheet('شماره تماس جدید');
  await contact.getByLabel('نام').fill('بخش مالی');
  await contact.getByLabel('شماره تماس').fill('۰۲۱۱۲۳۴۵۶۷۸');
  await contact.getByRole('button', { name: 'ذخیره' }).click();
  await theirs.shows('بخش مالی');

  await open('/app/admin/currencies');
  await hands.button('کارهای بیشتر').first().focus();
  await phone.page.keyboard.press('Enter');
  await phone.page.getByRole('dialog').getByRole('button', { name: 'حذف' }).click();
  await phone.page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  // The deletion is reported first and the refusal follows, because the currency is still in use.
  // The toman must be in the list in the end.
  await shows('ارز حذف شد');
  await shows('هنوز از این مورد استفاده می‌شود');
  await shows('تومان');
});
