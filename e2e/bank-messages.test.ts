/*
 * Delivers a bank's messages to a phone and checks that each payment moves the account once,
 * whether the bank or the person tells of it first. The tests share one phone and one account and
 * need their order: the balance in each message continues the one before, from 512,000,000 rials
 * down to 455,385,000. Messages speak in rials while transactions are held in tomans, a tenth of
 * that. What the phone sends is gathered from before it signs in, and the last test searches it,
 * so it has to stay last.
 */
import { expect } from 'vitest';
import { idBeside, newId } from '#core/model/ids.ts';
import { addJalaliMonths } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { findSetting } from '#server/store/settings.ts';
import { presetPreference } from '../scripts/browser.ts';
import { test, world } from './road.ts';
import { handsOf, recordExpense } from './world.ts';

const mobile = '09121234021';

/** All that left the phone. */
const sent: string[] = [];

const accountId = () => world.recordsOf(mobile, 'hesab-banki')[0]!.id as string;
const balance = () => Number(world.recordsOf(mobile, 'hesab-banki')[0]!.mojodi);
const transactionsOf = (toman: string) =>
  world.recordsOf(mobile, 'transaction').filter(({ mablagh }) => mablagh === toman);

world.register(mobile);
const sender = { name: '', sender: 'BANKX', isActive: true, hesabBankiId: accountId() };
/**
 * Twelve installments of 1,130,000 tomans make the 13,560,000. The first was due three months ago
 * and three are paid, which leaves the fourth for today.
 */
const loan = {
  title: 'وام خانه',
  aghsatType: 'banki',
  mablaghKol: '13560000',
  currencyId: tomanCurrencyId,
  hesabBankiId: accountId(),
  aghsatBanki: {
    teadadAghsat: 12,
    mablahgEachAghsat: '1130000',
    // The fourth installment is due today.
    tarikhAvalinSarresid: addJalaliMonths(Date.now(), -3).toISOString(),
    paidInstallmentsCount: 3,
  },
};
// Stored before the phone signs in, so that it can learn the sender and the loan from the server.
world.write(mobile, { kind: 'sms-sender', id: newId(), doc: sender }, { kind: 'aghsat', id: newId(), doc: loan });

const phone = await world.newPhone();
const { page } = phone;
const { press, shows, sheet, open } = handsOf(phone);
// Both listeners are attached before the first page is opened; a request sent earlier would escape
// the last test.
phone.context.on('request', (request) => sent.push(request.url(), request.postData() ?? ''));
// A frame's payload can be text or bytes, so it is turned into text for the search.
page.on('websocket', (socket) => socket.on('framesent', ({ payload }) => sent.push(String(payload))));
await page.addInitScript(() => localStorage.setItem('varnu.phone.smsAccess', 'granted'));
await presetPreference(page, 'sms.autoCapture.v2', '1');
await phone.signIn(mobile);

/** With the time that banks write. */
const deliver = (body: string) => phone.receive('BankX', `${body}\nساعت 10:15`);

test('an expense stands among the others two seconds after the bank’s message, and the account holds what the bank says', async () => {
  // By then the phone knows whose messages these are.
  await open('/app/aghsat');
  await shows('وام خانه');
  // The 150,000 rials are looked for below as 15000 tomans.
  await deliver('خرید از نان سنگک\nمبلغ 150,000 ریال\nمانده 512,000,000 ریال\nپیگیری 99887766');
  await page.getByText('۱۵۰٬۰۰۰ ﷼ خودکار ثبت شد').first().waitFor();
  // Its title says what it was, also in a household without a past.
  const bread = world.recordsOf(mobile, 'transaction-category').find(({ name }) => name === 'نان')!.id;
  const known = { currencyId: tomanCurrencyId, transactionType: 'hazine', categoryId: bread };
  const expense = { ...known, description: 'خرید از نان سنگک' };
  await expect.poll(() => transactionsOf('15000')).toMatchObject([expense]);
  // The balance is the one the bank states, not the old one less the expense.
  await expect.poll(balance).toBe(512_000_000);
  const { db } = world.server;
  const reported = () => findSetting(db, findPersonByMobile(db, mobile)!.id, `reported-balance/${accountId()}`)?.value;
  await expect.poll(reported).toMatchObject({ balanceRial: 512_000_000, source: 'sms' });
});

test('an expense that was typed at the till stays one when the bank tells of it', async () => {
  await open('/app/home');
  // The 200,000 tomans typed here are the 2,000,000 rials that the bank reports next.
  await recordExpense(phone, 'ناهار', '200000');
  await deliver('برداشت 2,000,000 ریال\nمانده 510,000,000 ریال');
  // A second, unrelated expense gives the test something to wait for, since an expense that was
  // not added can't be awaited.
  await deliver('برداشت 70,000 ریال\nمانده 509,930,000 ریال');
  await shows('۷۰٬۰۰۰ ﷼ خودکار ثبت شد');
  await expect.poll(() => transactionsOf('7000').length).toBe(1);
  expect(transactionsOf('200000')).toMatchObject([{ description: 'ناهار' }]);
});

test('an expense that the bank told of first stays one when somebody types it, with the name that they give it', async () => {
  const before = balance();
  await deliver('خرید 940,000 ریال\nمانده 508,990,000 ریال');
  await expect.poll(() => transactionsOf('94000')).toMatchObject([{ source: 'sms' }]);
  await open('/app/home');
  await recordExpense(phone, 'شام', '94000');
  await shows('پیامکِ بانک این را ثبت کرده بود؛ یکی شدند');
  // Still one transaction: it takes the typed name, and its source turns from sms to manual.
  await expect.poll(() => transactionsOf('94000')).toMatchObject([{ description: 'شام', source: 'manual' }]);
  // Told twice, taken off once.
  expect(balance() - before).toBe(-940_000);
});

test('an installment that the bank took is asked about, and paid with one expense, to and fro', async () => {
  const before = balance();
  await open('/app/aghsat');
  // The bank took 1,130,500 tomans, 500 more than the installment of the plan, and must still be
  // matched to it.
  await deliver('برداشت 11,305,000 ریال بابت قسط\nمانده 497,685,000 ریال');
  // Run twice, before and after the undo, with the same expectations. The expense is what the bank
  // took, 11,305,000 rials, and the paid installments go from three to four each time.
  const record = async () => {
    await shows('قسطِ ثبت‌نشده');
    await press(/وام خانه .*ثبت$/);
    await shows('تبریک! قسط ۴ از ۱۲ ثبت شد');
    await expect.poll(() => balance() - before).toBe(-11_305_000);
    expect(transactionsOf('1130500')).toHaveLength(1);
    expect(world.recordsOf(mobile, 'aghsat')[0]).toMatchObject({ tedadAghsatPardakhtShode: 4 });
  };
  await record();
  await press('بازگرداندن');
  // Undoing returns to the balance from before the message, so the message alone has not moved the
  // account.
  await expect.poll(() => balance() - before).toBe(0);
  expect(transactionsOf('1130500')).toEqual([]);
  await record();
});

test('a cheque of which the bank tells is cleared by that, and one that was ticked off before is paid once', async () => {
  const cheque = { chekType: 'pardakhti', currencyId: tomanCurrencyId, hesabBankiId: accountId() };
  const due = { ...cheque, tarikhSarRasid: new Date().toISOString() };
  const [told, ticked] = [newId(), newId()];
  // Both cheques are payments from the same account and due today, so the amount and the name tell
  // them apart.
  const write = (id: string, doc: object) => world.write(mobile, { kind: 'chek', id, doc: { ...due, ...doc } });
  write(told, { mablagh: '1830000', tarafHesabName: 'پخش امید' });
  write(ticked, { mablagh: '2400000', tarafHesabName: 'چاپخانه' });
  const stateOf = (id: string) => world.recordsOf(mobile, 'chek').find((one) => one.id === id)!.vaziat;
  await open(`/app/chek/${ticked}`);
  await press('وصول شد');
  await sheet('وصول چک').getByRole('button', { name: 'وصول شد' }).click();
  await expect.poll(() => stateOf(ticked)).toBe('vosul_shode');
  // 18,300,000 rials are the 1,830,000 tomans of the cheque that nobody ticked off.
  await deliver('چک 552 به مبلغ 18,300,000 ریال از حساب 12345678 برداشت شد\nمانده 479,385,000 ریال');
  await expect.poll(() => stateOf(told)).toBe('vosul_shode');
  await expect.poll(() => transactionsOf('1830000')).toMatchObject([{ description: 'پخش امید' }]);
  // By its balance the bank has not cashed the other one yet.
  await expect.poll(balance).toBe(479_385_000);
  await deliver('چک 553 به مبلغ 24,000,000 ریال از حساب 12345678 برداشت شد\nمانده 455,385,000 ریال');
  await expect.poll(balance).toBe(455_385_000);
  // The expense has an id derived from the cheque's own. Finding just that one shows that the
  // message added no second expense to the one made by ticking it off.
  expect(transactionsOf('2400000')).toMatchObject([{ id: idBeside(ticked, 1) }]);
});

test('nothing of a message left the phone but the title of its transaction', async () => {
  // Persian text can leave as JSON escapes or percent-encoded in an address. Both are undone
  // first, or the search for Persian words would miss them.
  const unescaped = sent
    .join('\n')
    .replace(/\\u([\da-f]{4})/gi, (_, code: string) => String.fromCharCode(Number.parseInt(code, 16)));
  // A percent sign without two hex digits after it would make decodeURIComponent throw, so it is
  // escaped beforehand.
  const all = decodeURIComponent(unescaped.replace(/%(?![\da-f]{2})/gi, '%25'));
  // This has to be found first: with nothing gathered, or text left undecoded, the absences below
  // would prove nothing.
  expect(all).toContain('خرید از نان سنگک');
  // These are spelled as in the messages. The amount is sought with its comma, because the
  // transaction itself holds it as 15000.
  for (const secret of ['99887766', 'مانده', '150,000', 'بابت قسط', 'BankX']) expect(all).not.toContain(secret);
});
