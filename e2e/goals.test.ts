// Savings goals keep up with prices, count what is put in once, and are reached by two people together.
import { expect } from 'vitest';
import { toLatinDigits } from '#core/model/format.ts';
import { idBeside, newId } from '#core/model/ids.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const family = '09121234592';
const friend = '09121234593';
/**
 * Made here because the seeding and the tests both need them, the tests to open a goal by its
 * path.
 */
const [trip, laptop] = [newId(), newId()];

world.register(family);
{
  const inTomans = { vahedType: 'toman', vaziat: 'faal' };
  const monthAgo = new Date(Date.now() - 32 * 86_400_000).toISOString();
  const saved = (hadafId: string, meghdar: string) => ({
    kind: 'hadaf-variz',
    id: newId(),
    doc: { hadafId, meghdar, tarikh: monthAgo, vahedType: 'toman' },
  });
  world.write(
    family,
    { kind: 'hadaf', id: trip, doc: { ...inTomans, onvan: 'سفر کیش', meghdar: '90000000' } },
    saved(trip, '54000000'),
    { kind: 'hadaf', id: laptop, doc: { ...inTomans, onvan: 'لپ‌تاپ هستی', meghdar: '65000000' } },
    saved(laptop, '12000000'),
  );
}

/**
 * Gives undefined while the server has no such goal, which a poll simply tries again.
 */
const statusOf = (id: string) => world.recordsOf(family, 'hadaf').find((goal) => goal.id === id)?.vaziat;

test('a goal that is pegged keeps its worth, and one that is reached is celebrated once', async ({ phone, hands }) => {
  const { sheet, shows, press, open } = hands;
  await phone.signIn(family);

  await open('/app/hadaf');
  // 54,000,000 of 90,000,000 is 60 percent.
  await shows('۶۰٪');
  await press('هدف جدید');
  await press(/^دلخواه/);
  const form = sheet('هدف جدید');
  await form.getByLabel('هدف چیست؟').fill('گوشی تازه');
  await form.getByLabel('مقدار').fill('60000000');
  await form.getByRole('button', { name: 'قفل به دلار آمریکا' }).click();
  // The field shows Persian digits and a Persian decimal sign, and Number would make NaN of
  // either.
  const dollars = Number(toLatinDigits(await form.getByLabel('مقدار').inputValue()).replace('٫', '.'));
  // Sixty million tomans' worth of them, and not sixty million.
  expect(dollars).toBeGreaterThan(50);
  // The bounds are wide because the rate is not fixed here. An amount left at 60,000,000 when the
  // unit changed would fall far outside.
  expect(dollars).toBeLessThan(5000);
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });

  await open(`/app/hadaf/${trip}`);
  await shows('۱ ماه دیگر');
  // From here to the closing of the goal the phone works from its own records; the server hears of
  // it once the network is back.
  await phone.goOffline();
  await press('واریز');
  const deposit = sheet('واریز به هدف');
  // 54,000,000 and 36,000,000 reach the 90,000,000 exactly, which brings up the sheet awaited
  // below.
  await deposit.getByLabel('مقدار').fill('36000000');
  await deposit.getByRole('button', { name: /^از حساب کسر شود/ }).click();
  await deposit.getByRole('button', { name: /^حساب بانکی/ }).click();
  await sheet('حساب بانکی')
    .getByRole('button', { name: /^کیف پول نقدی/ })
    .click();
  await deposit.getByRole('button', { name: 'ذخیره' }).click();

  const reached = sheet('به هدف رسیدی!');
  await reached.waitFor();
  expect(await reached.getByText('تورم').count()).toBe(0);
  await reached.getByRole('button', { name: /^خریدم/ }).click();
  await sheet(/دسته/).getByRole('button', { name: /^سفر/ }).first().click();
  await shows('تراکنش ثبت شد و هدف بسته شد');
  await phone.context.setOffline(false);
  await expect.poll(() => statusOf(trip)).toBe('takmil');
  // Read after the poll has seen the goal closed. The deposit booked 36,000,000 and the purchase
  // books the remaining 54,000,000, in whichever order, hence the sorting. Together they take
  // 90,000,000 tomans from the account, which is 900,000,000 rials.
  const booked = world
    .recordsOf(family, 'transaction')
    .filter(({ description }) => String(description).includes('سفر کیش'));
  // What was put in from the account is not booked again.
  expect(booked.map(({ mablagh }) => mablagh).sort()).toEqual(['36000000', '54000000']);
  // What was put aside without a transaction leaves the account now.
  expect(world.recordsOf(family, 'hesab-banki')[0]?.mojodi).toBe('-900000000');
  await shows('تکمیل‌شده');
});

test('a friend saves along, and the open page of the owner follows by itself', async () => {
  const [owner, other] = [await world.newPhone(), await world.newPhone()];
  const [hers, his] = [handsOf(owner), handsOf(other)];
  // The owner's page stays on this goal for the whole test without a reload, so what it shows
  // later has come to it by itself.
  await Promise.all([owner.signIn(family, `/app/hadaf/${laptop}`), other.signIn(friend)]);
  await hers.press('دعوت هم‌پس‌انداز');
  const invitation = hers.sheet('دعوت هم‌پس‌انداز');
  await invitation.getByLabel('نام عضو').fill('مینا');
  await invitation.getByLabel('شماره موبایل').fill(friend);
  await invitation.getByRole('button', { name: 'ارسال دعوت' }).click();

  await his.open('/app/shared-goals');
  await his.press('می‌پذیرم');
  await his.press('واریز سهمم');
  const share = his.sheet('واریز سهمم');
  await share.getByLabel('مبلغ').fill('3000000');
  // The server's answer to the first deposit is lost, so the phone cannot know from it whether the
  // money was counted.
  world.server.faults.plan({ path: `/hadaf/${laptop}/members/deposit`, times: 1, lose: 'answer' });
  // It is said for a few seconds only.
  const isTold = his.shows('سهمت ثبت شد');
  await share.getByRole('button', { name: 'ذخیره' }).click();
  // 12,000,000 from the seeding and 3,000,000 from the friend.
  await hers.shows('۱۵٬۰۰۰٬۰۰۰ تومان از ۶۵٬۰۰۰٬۰۰۰ تومان');
  // If the sheet is still open after the lost answer, the same deposit is saved again; the check
  // at the end allows one record for both attempts.
  if (await share.isVisible()) await share.getByRole('button', { name: 'ذخیره' }).click();
  await isTold;
  // The shares are of what has been saved, not of the goal: 12 of 15 million is 80 percent, 3 of
  // 15 is 20.
  await hers.shows('۸۰٪');
  await hers.shows('۲۰٪');
  // The seeded deposits carry no contributor, so this leaves those made by a member.
  const given = world.recordsOf(family, 'hadaf-variz').filter(({ contributorId }) => contributorId);
  expect(given).toHaveLength(1);
});

test('a deposit follows the transaction of its account, corrected where all transactions are', async ({
  phone,
  hands,
}) => {
  const saver = '09121234613';
  const tarikh = new Date().toISOString();
  world.register(saver);
  // Registering has provided categories and an account, and the transaction below has to refer to
  // those by their ids.
  const categories = world.recordsOf(saver, 'transaction-category');
  const transaction = {
    mablagh: '3000000',
    currencyId: tomanCurrencyId,
    transactionType: 'hazine',
    tarikh,
    description: 'هدف: سفر',
    ...{
      categoryId: categories.find(({ type }) => type === 'hazine')?.id,
      hesabBankiId: world.recordsOf(saver, 'hesab-banki')[0]?.id,
    },
  };
  // Amount and date match the transaction. The link between the two is the transaction's id,
  // derived from the deposit's own id and written into the deposit below.
  const deposit = {
    hadafId: 'trip',
    tarikh,
    noe: 'variz',
    vahedType: 'toman',
    meghdar: '3000000',
    gheymatDarZaman: '10',
  };
  world.write(
    saver,
    { kind: 'hadaf', id: 'trip', doc: { onvan: 'سفر', vahedType: 'toman', meghdar: '9000000' } },
    { kind: 'transaction', id: idBeside('first', 1), doc: transaction },
    { kind: 'hadaf-variz', id: 'first', doc: { ...deposit, transactionId: idBeside('first', 1) } },
  );
  await phone.signIn(saver, '/app/transactions');
  // The correction is made on the transaction alone. That the goal then shows 2,000,000 instead of
  // 3,000,000 means the deposit went along with it.
  await hands.press(/هدف: سفر/);
  const form = hands.sheet('ویرایش تراکنش');
  await form.getByLabel('مبلغ').first().fill('2000000');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  await hands.open('/app/hadaf/trip');
  await hands.shows('۲٬۰۰۰٬۰۰۰ تومان');
});
