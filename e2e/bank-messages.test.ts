import { afterAll, beforeAll, expect, test } from 'vitest';
import { addJalaliMonths } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { findSetting } from '#server/store/settings.ts';
import { presetPreference } from '../scripts/browser.ts';
import { openWorld, type Phone, recordExpense, type World } from './world.ts';

const mobile = '09121234021';

let world: World;
let phone: Phone;
/** All that left the phone. */
const sent: string[] = [];

const accountId = () => world.recordsOf(mobile, 'hesab-banki')[0]!.id as string;
const balance = () => Number(world.recordsOf(mobile, 'hesab-banki')[0]!.mojodi);
const transactionsOf = (toman: string) =>
  world.recordsOf(mobile, 'transaction').filter(({ mablagh }) => mablagh === toman);

beforeAll(async () => {
  world = await openWorld();
  world.register(mobile);
  const { db } = world.server;
  const sender = { name: '', sender: 'BANKX', isActive: true, hesabBankiId: accountId() };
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
  changeRecords(db, findPersonByMobile(db, mobile)!.id, [
    { kind: 'sms-sender', id: crypto.randomUUID(), doc: sender },
    { kind: 'aghsat', id: crypto.randomUUID(), doc: loan },
  ]);
  phone = await world.newPhone();
  phone.context.on('request', (request) => sent.push(request.url(), request.postData() ?? ''));
  phone.page.on('websocket', (socket) => socket.on('framesent', ({ payload }) => sent.push(String(payload))));
  await phone.page.addInitScript(() => localStorage.setItem('varnu.phone.smsAccess', 'granted'));
  await presetPreference(phone.page, 'sms.autoCapture.v2', '1');
  await phone.signIn(mobile);
});
afterAll(() => world.close());

interface PlayedPhone {
  readonly sms: { deliver(message: object): void };
  openLink(link: string): void;
}
const deliver = (body: string) =>
  phone.page.evaluate((text) => {
    const { varnuPhone } = window as unknown as { varnuPhone: PlayedPhone };
    varnuPhone.sms.deliver({ address: 'BankX', body: text, date: Date.now() });
  }, body);
const open = (link: string) =>
  phone.page.evaluate((to) => (window as unknown as { varnuPhone: PlayedPhone }).varnuPhone.openLink(to), link);
const seen = (text: string, timeout = 30_000) =>
  phone.page.getByText(text).locator('visible=true').first().waitFor({ timeout });

test('an expense stands among the others two seconds after the bank’s message', async () => {
  const before = balance();
  // By then the phone knows whose messages these are.
  await open('/app/aghsat');
  await seen('وام خانه');
  await deliver('خرید از نان سنگک\nمبلغ 150,000 ریال\nمانده 2,000,000 ریال\nپیگیری 99887766');
  await seen('۱۵۰٬۰۰۰ ﷼ خودکار ثبت شد', 2000);
  const expense = { currencyId: tomanCurrencyId, transactionType: 'hazine', description: 'خرید از نان سنگک' };
  await expect.poll(() => transactionsOf('15000')).toMatchObject([expense]);
  expect(balance() - before).toBe(-150_000);
  const { db } = world.server;
  const reported = () => findSetting(db, findPersonByMobile(db, mobile)!.id, `reported-balance/${accountId()}`)?.value;
  await expect.poll(reported).toMatchObject({ balanceRial: 2_000_000, source: 'sms' });
});

test('an expense that was typed at the till stays one when the bank tells of it', async () => {
  await open('/app/home');
  await phone.page.waitForURL('**/app/home');
  await recordExpense(phone, 'ناهار', '200000');
  await deliver('برداشت 2,000,000 ریال\nمانده 9,000,000 ریال');
  await deliver('برداشت 70,000 ریال\nمانده 8,930,000 ریال');
  await seen('۷۰٬۰۰۰ ﷼ خودکار ثبت شد');
  await expect.poll(() => transactionsOf('7000').length).toBe(1);
  expect(transactionsOf('200000')).toMatchObject([{ description: 'ناهار' }]);
});

test('an installment that the bank took is asked about, and paid with one expense, to and fro', async () => {
  const { page } = phone;
  const before = balance();
  await open('/app/aghsat');
  await deliver('برداشت 11,305,000 ریال بابت قسط\nمانده 488,695,000 ریال');
  const record = async () => {
    await seen('قسطِ ثبت‌نشده');
    await page
      .getByRole('button', { name: /وام خانه .*ثبت$/ })
      .locator('visible=true')
      .first()
      .click();
    await seen('تبریک! قسط ۴ از ۱۲ ثبت شد');
    await expect.poll(() => balance() - before).toBe(-11_305_000);
    expect(transactionsOf('1130500')).toHaveLength(1);
    expect(world.recordsOf(mobile, 'aghsat')[0]).toMatchObject({ tedadAghsatPardakhtShode: 4 });
  };
  await record();
  await page.getByRole('button', { name: 'بازگرداندن' }).click();
  await expect.poll(() => balance() - before).toBe(0);
  expect(transactionsOf('1130500')).toEqual([]);
  await record();
  expect(phone.errors).toEqual([]);
});

test('nothing of a message left the phone but the title of its transaction', async () => {
  const unescaped = sent
    .join('\n')
    .replace(/\\u([\da-f]{4})/gi, (_, code: string) => String.fromCharCode(Number.parseInt(code, 16)));
  const all = decodeURIComponent(unescaped.replace(/%(?![\da-f]{2})/gi, '%25'));
  expect(all).toContain('خرید از نان سنگک');
  for (const secret of ['99887766', 'مانده', '150,000', 'بابت قسط', 'BankX']) expect(all).not.toContain(secret);
});
