/*
 * Takes new people through the first questions of the app, from the code sent to their mobile up
 * to the home page. comeNew brings a phone to the first question and giveName answers it; after
 * that the tests press answers in the order in which the questions come. Waiting for a question's
 * heading keeps a test in step with the app. The network is cut and restored along the way, so
 * answers have to be kept on the phone and reach the server later. Each test uses a number that
 * nobody has registered.
 */
import { expect } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { handsOf, type Phone } from './world.ts';

const press = (phone: Phone, name: string | RegExp) => handsOf(phone).press(name);
/**
 * Waits for the question to appear as a heading, and fails by timeout if it does not.
 */
const isAsked = ({ page }: Phone, question: string) => page.getByRole('heading', { name: question }).waitFor();

/** Signs a number in that nobody had before; its first question is on the screen then. */
async function comeNew(phone: Phone, mobile: string) {
  await phone.page.goto('/');
  await phone.page.getByLabel('شماره موبایل').fill(mobile);
  await press(phone, 'ورود به وارنو');
  await phone.page.getByText('کد تأیید ارسال شد به').waitFor();
  // The code is typed without choosing a field, so its input must already have the focus. The text
  // awaited above also shows that a code was sent before it is read.
  await phone.page.keyboard.type(await world.lastCode(mobile));
  await isAsked(phone, 'سلام! به وارنو خوش اومدی');
}

/**
 * Does not wait for the next question, so it serves for refused names too. The label is matched
 * exactly because other labels may contain the same word.
 */
async function giveName(phone: Phone, name: string) {
  await phone.page.getByLabel('نام', { exact: true }).fill(name);
  await press(phone, 'بعدی');
}

test('a new person answers the questions, and the app knows the answers', async ({ phone }) => {
  const { page } = phone;
  const mobile = '09124000001';
  await comeNew(phone, mobile);
  // A digit makes the name unacceptable, and the question stays.
  await giveName(phone, 'مریم ۲');
  await page.getByText('یه اسمِ واقعی بنویس').waitFor();
  // The spaces around the name must be gone in the greeting and in the server's record.
  await giveName(phone, ' مریم ');
  await isAsked(phone, 'خوشبختم مریم!');
  await press(phone, 'معرفیِ دوست یا خانواده');
  await press(phone, 'بزن بریم');

  await press(phone, 'بله، رمز بذارم');
  await page.getByLabel('رمز جدید').fill('Sangak-1403');
  await page.getByLabel('تکرار رمز').fill('Sangak-1403');
  await press(phone, 'ذخیره‌ی رمز');

  await isAsked(phone, 'با تومان حساب می‌کنی یا ریال؟');
  // The answer about currency is given offline, and the next question has to come all the same.
  await phone.goOffline();
  await page.getByRole('button', { name: /^ریال/ }).click();
  await isAsked(phone, 'خونه‌ات اجاره‌ایه یا ملکِ خودت؟');
  await phone.context.setOffline(false);
  await press(phone, 'ملکِ خودم');
  await press(phone, 'مجرد');
  await press(phone, 'آزاد و فریلنسر');

  // From here to the home page there is no network, so the account and its count come from the
  // phone alone.
  await phone.goOffline();
  await press(phone, 'اضافه‌ش کن');
  const form = page.getByRole('dialog');
  await form.getByLabel('نام', { exact: false }).first().fill('حساب حقوق');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await isAsked(phone, 'پیامک‌های این حساب رو هم وصل کنیم؟');
  await press(phone, 'بعداً');
  await isAsked(phone, '۱ حساب اضافه شد');
  await press(phone, 'بعدی');

  // Which expenses are needs is asked once there are any.
  await page.waitForURL('**/app/home');
  await page.getByText('سلام، مریم').waitFor();
  // The balance is in rials before the connection returns, so the choice is already in force on
  // the phone.
  await page.getByText('۰ ریال', { exact: true }).first().waitFor();
  await phone.context.setOffline(false);
  // Polled, because the answers travel only after reconnecting. The source is what the answer
  // about friends or family is stored as.
  await expect
    .poll(() => findPersonByMobile(world.server.db, mobile))
    .toMatchObject({ firstName: 'مریم', source: 'friend', currencyId: rialCurrencyId });
});

test('a closed app goes on at the question where it was, and lets nobody past it', async ({ phone }) => {
  const { page } = phone;
  await comeNew(phone, '09124000002');
  await giveName(phone, 'رضا');
  await press(phone, 'تلگرام');
  await press(phone, 'بزن بریم');
  await isAsked(phone, 'می‌خوای رمز عبور بذاری؟');
  // Asking for another page leads back to the open question. The address is remembered: once the
  // questions are skipped, the app goes there and not to the home page.
  await page.goto('/app/transactions');
  await isAsked(phone, 'می‌خوای رمز عبور بذاری؟');
  await press(phone, 'فعلاً نه');
  await press(phone, 'رد کردنِ همه');
  await page.waitForURL('**/app/transactions');
  await page.goto('/');
  await page.getByText('سلام، رضا').waitFor();
});

test('a lost connection ends no first run, and who is back is called by name', async ({ phone }) => {
  const { page, context } = phone;
  // The store's code comes while the person is still signing in.
  const isStoreHere = page.waitForEvent('requestfinished', (request) => /sqlite.*\.wasm$/.test(request.url()));
  await comeNew(phone, '09124000003');
  await isStoreHere;
  await context.setOffline(true);
  await giveName(phone, 'سارا');
  for (const answer of ['تلگرام', 'بزن بریم', 'فعلاً نه']) await press(phone, answer);
  await isAsked(phone, 'با تومان حساب می‌کنی یا ریال؟');
  // Skipping the rest has to work offline as well, and end on the home page.
  await press(phone, 'رد کردنِ همه');
  await page.waitForURL('**/app/home');
  await context.setOffline(false);
  await page.getByText('سلام، سارا').waitFor();
});

test('a new household comes from its first expenses to its first budget', async ({ phone, hands }) => {
  const { page } = phone;
  const mobile = '09124000004';
  await comeNew(phone, mobile);
  await giveName(phone, 'مینا');
  // After the password is declined, the plain "next" accepts the currency as proposed; the last
  // answer says that the home is rented.
  for (const answer of ['تلگرام', 'بزن بریم', 'فعلاً نه', 'بعدی', 'اجاره‌ای']) {
    await press(phone, answer);
  }
  // A rent that was told is a payment of every month.
  await page.getByRole('textbox', { name: 'اجاره‌ی ماهانه' }).fill('9000000');
  await press(phone, 'بعدی');
  await isAsked(phone, 'اجاره رو چندمِ ماه می‌دی؟');
  await press(phone, /^روزِ اجاره/);
  // Matched exactly, or the 15th and the 25th would fit as well.
  await hands.sheet('روزِ اجاره').getByText('۵', { exact: true }).click();
  await press(phone, 'هر ماه حسابش کن');
  for (const answer of ['مجرد', 'صاحب کسب‌وکار', 'اضافه‌ش کن']) await press(phone, answer);
  const account = page.getByRole('dialog');
  await account.getByLabel('نام', { exact: false }).first().fill('حساب حقوق');
  await account.getByLabel('موجودیِ امروز').fill('30000000');
  await account.getByRole('button', { name: 'ذخیره' }).click();
  await press(phone, 'بعداً');
  await isAsked(phone, '۱ حساب اضافه شد');
  // What the bank's messages would bring in.
  const food = world.recordsOf(mobile, 'transaction-category').find(({ name }) => name === 'خوراک خانه')!;
  const spent = { transactionType: 'hazine', categoryId: food.id, currencyId: tomanCurrencyId, includeInReport: true };
  // One, two and three million, spent one, two and three days ago: together the 6,000,000 in 3
  // days that the app tells below.
  world.write(
    mobile,
    ...[1, 2, 3].map((day) => ({
      kind: 'transaction',
      id: `e-${day}`,
      doc: { ...spent, mablagh: `${day}000000`, tarikh: new Date(Date.now() - day * 86_400_000).toISOString() },
    })),
  );
  const { id } = findPersonByMobile(world.server.db, mobile)!;
  // The wait is set up before the phone is told, so that a quick answer is not missed.
  const isTold = page.waitForResponse((response) => response.url().includes('/sync/'));
  world.server.realtime.tell(id, 'notification.table', { tableName: 'transaction' });
  await isTold;
  // The response shows only that the data has arrived. The pause gives the page time to store it
  // before the next question is worked out from it.
  await page.waitForTimeout(1000);
  await press(phone, 'بعدی');
  await isAsked(phone, 'در ۳ روزِ گذشته ۶٬۰۰۰٬۰۰۰ تومان خرج کردی');
  await press(phone, 'بعدی');
  await isAsked(phone, 'کدوم‌ها ضروری‌اند؟');
  await press(phone, 'بعداً');
  // What may be spent a day would be a guess after three days, and is not told.
  await page.waitForURL('**/app/home');
  // Matching against an array also checks its length: the rent must have been written down exactly
  // once.
  expect(world.recordsOf(mobile, 'recurring-transaction')).toMatchObject([{ title: 'اجاره', mablagh: '9000000' }]);

  await press(phone, 'بودجه‌ها');
  await press(phone, 'آره، بریم');
  // The last dialog is the one opened most recently, should another still be beneath it.
  const budget = page.getByRole('dialog').last();
  await budget.getByLabel('مبلغ بودجه').fill('8000000');
  await budget.getByRole('button', { name: /دسته/ }).first().click();
  await hands.sheet(/دسته/).getByRole('button', { name: 'خوراک خانه' }).first().click();
  await press(phone, 'ذخیره');
  await hands.shows('خوراک خانه');
});
