/*
 * Drives the pages that turn bank messages into transactions in a real browser, and checks each
 * outcome on the page or in the server's records. The module signs one phone in to a demo family
 * with message access already granted, and the transfer and paste tests share it. The first two
 * tests open further phones of the same family, which still have to ask for access, and the last
 * one registers a person of its own. What one test books for the family stays there for the next,
 * so amounts are odd enough to be found again by value alone.
 */
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { messagesOfNewcomer } from '#server/demo/newcomer-messages.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const mobile = provideFamily(world.server.db);
const phone = await world.newPhone();
const { page } = phone;
const { button, press, shows, open } = handsOf(phone);
// An init script runs before the page's own scripts at every load, so it has to be registered
// before the sign-in opens the app.
await page.addInitScript(() => localStorage.setItem('varnu.phone.smsAccess', 'granted'));
await phone.signIn(mobile);

/**
 * Looked up afresh on each call, so a balance read through it is the current one. A name that the
 * family lacks gives undefined despite the assertion, and fails at the first property read.
 */
const accountCalled = (called: string) => world.recordsOf(mobile, 'hesab-banki').find(({ name }) => name === called)!;
/** The family counts in tomans, its banks in rials. Its own amounts are rounder than those here. */
const booked = (tomans: string) =>
  world
    .recordsOf(mobile, 'transaction')
    .filter(({ mablagh }) => mablagh === tomans)
    .map(({ transactionType, hesabBankiId, hesabBankiMaghsadId }) =>
      [transactionType, hesabBankiId, hesabBankiMaghsadId].filter(Boolean),
    );

test('the only bank that nobody linked is proposed for the only account without one, as soon as messages may be read', async () => {
  const other = await world.phoneOf(mobile);
  const hands = handsOf(other);
  await hands.open(`/app/sms-link?account=${accountCalled('پس‌انداز').id}`);
  await hands.button('اجازه می‌دهم').waitFor();
  // The message arrives before access is given, so the proposal has to come from messages that
  // were already waiting.
  await other.receive('BANKZ', 'برداشت 910,000 ریال\nمانده 5,000,000 ریال');
  await hands.press('اجازه می‌دهم');
  await hands.press('اجازه دادن');
  const number = other.page.getByRole('textbox', { name: 'سرشماره' });
  // The app fills this field by itself some time after access is given, hence the poll instead of
  // a single read.
  await expect.poll(() => number.inputValue()).toBe('BANKZ');
  // Whoever knows better finds the others, also those whose messages came only now.
  await number.fill('');
  await hands.press(/^MELLAT/);
  expect(await number.inputValue()).toBe('MELLAT');
});

test('the first page of the set-up has the phone ask, and a number that wrote nothing yet is not called linked', async () => {
  const newcomer = await world.phoneOf(mobile);
  const hands = handsOf(newcomer);
  // Counts at once without waiting, so a caller has to make sure that the page has settled.
  const linked = () => newcomer.page.getByText('پیامک وصله').count();
  await hands.open('/app/sms-onboarding');
  await hands.press('شروع');
  await hands.press('اجازه دادن');
  await hands.shows('کدام حساب‌ها را وصل کنیم؟');
  await expect.poll(linked).toBe(3);
  await hands.press('وصل کردن پیامک');
  await newcomer.page.getByRole('textbox', { name: 'سرشماره' }).fill('BANKQ');
  await hands.press('بررسی اتصال');
  await hands.press('همین را ذخیره کن');
  await hands.press('تمام');
  // This button shows that the page has taken in the saved number. Without the wait, the count
  // below could still be the one from before saving.
  await hands.button('تغییرِ شماره').waitFor();
  expect(await linked()).toBe(3);
});

test('a linked account is heard, money that moves between two accounts is one transfer, and strangers are only asked about', async () => {
  const [savings, salary] = [accountCalled('پس‌انداز'), accountCalled('حقوق نرگس')];
  await open(`/app/sms-link?account=${savings.id}`);
  await page.getByRole('textbox', { name: 'سرشماره' }).fill('BANKX');
  await press('بررسی اتصال');
  await press('همین را ذخیره کن');
  await page.getByRole('heading', { name: 'شماره‌ی «پس‌انداز» ذخیره شد' }).waitFor();
  await press('تمام');

  // The sender is spelled BankX here and was saved as BANKX, so the transfer below is found only
  // if case makes no difference.
  await phone.receive('BankX', 'انتقال 7,312,340 ریال از حساب شما\nمانده 2,000,000,000 ریال');
  // The same amount in Persian digits and another layout: 7,312,340 rials on both sides become one
  // transfer of 731,234 tomans.
  await phone.receive('MELLAT', 'واریز به حساب شما\nمبلغ: ۷٬۳۱۲٬۳۴۰ ریال\nمانده: ۶۱۷٬۲۰۰٬۰۰۰ ریال');
  // No account is linked to SHOP. Booked by mistake, its 151,230 rials would appear as 15123
  // tomans, which the end of this test looks for.
  await phone.receive('SHOP', 'برداشت 151,230 ریال مانده 2,000,000 ریال');
  await open('/app/sms-inbox');
  await page.getByRole('heading', { name: 'SHOP' }).waitFor();
  await press('ثبت به‌عنوان انتقال');
  // The order is type, source, destination: the money leaves the savings and reaches the salary
  // account.
  await expect.poll(() => booked('731234')).toEqual([['enteghal', savings.id, salary.id]]);
  await press('بازگرداندن');
  await expect.poll(() => booked('731234')).toEqual([]);
  // Undoing does not drop the two messages: they come back as a question. Waiting for it also
  // gives a wrong booking of the stranger's message time to show.
  await page.getByRole('heading', { name: 'احتمالاً یک انتقال' }).waitFor();
  expect(booked('15123')).toEqual([]);
});

test('pasted messages become transactions on a phone that reads none', async () => {
  const { id } = accountCalled('خرج خانه');
  await page.evaluate(() => {
    const { sms } = varnuPhone as unknown as { sms: { setSupported(isSupported: boolean): void } };
    sms.setSupported(false);
  });
  await open(`/app/sms-paste-import?account=${id}`);
  // Blank lines part the text into three messages. 732,340 rials make 73,234 tomans, 48,734 is in
  // tomans already, and the question about dinner is no transaction, so two are recognised.
  await page
    .getByLabel('متن پیامک')
    .fill('برداشت 732,340 ریال مانده 9,000,000 ریال\n\nواریز 48,734 تومان\n\nسلام، شام چی داریم؟');
  await page.getByText('۲ تراکنش شناسایی شد').waitFor();
  await press('افزودن');
  await press('بررسی و ثبت');
  // The phone's own way back leads to the field, and then asks before what was pasted is lost.
  await page.goBack();
  await page.goBack();
  // Staying keeps the pasted text, which is why the review can still offer both transactions.
  await press('ادامه');
  await press('بررسی و ثبت');
  await press('ثبت ۲ تراکنش');
  // Each entry has two parts only, because booked drops the destination that an expense or an
  // income lacks.
  await expect
    .poll(() => [...booked('73234'), ...booked('48734')])
    .toEqual([
      ['hazine', id],
      ['daramad', id],
    ]);

  // The account holds what the bank says.
  await expect.poll(() => Number(accountCalled('خرج خانه').mojodi)).toBe(9_000_000 + 487_340);

  // Pasted once more, nothing is ticked.
  await open(`/app/sms-paste-import?account=${id}`);
  // Same amount and same balance as the expense recorded above, which is what marks it as perhaps
  // recorded already.
  await page.getByLabel('متن پیامک').fill('برداشت 732,340 ریال مانده 9,000,000 ریال');
  await press('افزودن');
  await press('بررسی و ثبت');
  await shows('شاید ثبت شده');
  expect(await button('ثبت ۰ تراکنش').isDisabled()).toBe(true);
});

test('somebody new brings in three months of messages: like payments are filed alike, and none is asked about twice', async () => {
  world.server.network.hasBanks = true;
  const number = '09123000052';
  const newcomer = await world.newPhone();
  const hands = handsOf(newcomer);
  await newcomer.page.addInitScript(() => localStorage.setItem('varnu.phone.smsAccess', 'granted'));
  world.register(number);
  // Written after the registration and before the sign-in, so the set-up finds one account to
  // link.
  world.write(number, { kind: 'hesab-banki', id: 'melli', doc: { name: 'ملی' } });
  await newcomer.signIn(number);
  await hands.open('/app/sms-onboarding');
  await hands.press('شروع');
  await hands.press('وصل کردن پیامک');
  await newcomer.page.getByRole('textbox', { name: 'سرشماره' }).fill('BANK MELLI');
  await hands.press('بررسی اتصال');
  await hands.press('بعدی');
  await hands.press('آره، بیاور');
  // The pattern takes whatever number the button shows; the exact count is compared with the demo
  // messages further down.
  await hands.press(/^ثبت \S+ تراکنش$/);
  await hands.press('ثبت همه');
  await hands.press('دست نزن');
  await hands.press('تمام');
  await hands.press('بعدی');
  await hands.shows('آماده‌ای!');

  // The records have to be complete before they are read once for the comparison below.
  await expect.poll(() => world.recordsOf(number, 'transaction').length).toBe(messagesOfNewcomer().length);
  const recorded = world.recordsOf(number, 'transaction');
  const titles = new Set(recorded.map(({ description }) => description));
  const places = new Set(recorded.map(({ categoryId }) => categoryId));
  // One title spread over two categories makes places the larger set, and two titles sharing a
  // category make it the smaller. A record without a category counts as one more place.
  expect(places.size).toBe(titles.size);
});
