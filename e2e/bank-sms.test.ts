import { afterAll, beforeAll, expect, test } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { openWorld, type Phone, type World } from './world.ts';

interface PhoneHandles {
  openLink(link: string): void;
  readonly sms: {
    deliver(message: { address: string; body: string; date: number }): void;
    setSupported(isSupported: boolean): void;
  };
}
declare const varnuPhone: PhoneHandles;

let world: World;
let phone: Phone;
let mobile: string;
beforeAll(async () => {
  world = await openWorld();
  mobile = provideFamily(world.server.db);
  phone = await world.newPhone();
  await phone.page.addInitScript(() => localStorage.setItem('varnu.phone.smsAccess', 'granted'));
  await phone.signIn(mobile);
});
afterAll(() => world.close());

const press = (name: string | RegExp) =>
  phone.page.getByRole('button', { name, exact: true }).locator('visible=true').first().click();
const open = (link: string) => phone.page.evaluate((to) => varnuPhone.openLink(to), link);
const deliver = (address: string, body: string) =>
  phone.page.evaluate(
    ([from, text]) => varnuPhone.sms.deliver({ address: from!, body: text!, date: Date.now() }),
    [address, body],
  );
const accountCalled = (called: string) => world.recordsOf(mobile, 'hesab-banki').find(({ name }) => name === called)!;
/** The family counts in tomans, its banks in rials. Its own amounts are rounder than those here. */
const booked = (tomans: string) =>
  world
    .recordsOf(mobile, 'transaction')
    .filter(({ mablagh }) => mablagh === tomans)
    .map(({ transactionType, hesabBankiId, hesabBankiMaghsadId }) =>
      [transactionType, hesabBankiId, hesabBankiMaghsadId].filter(Boolean),
    );

test('a linked account is heard, money that moves between two accounts is one transfer, and strangers are only asked about', async () => {
  const { page } = phone;
  const [savings, salary] = [accountCalled('پس‌انداز'), accountCalled('حقوق نرگس')];
  await open(`/app/sms-link?account=${savings.id}`);
  await page.getByLabel('سرشماره').fill('BANKX');
  await press('بررسی اتصال');
  await press('همین را ذخیره کن');
  await page.getByRole('heading', { name: '«پس‌انداز» وصل شد' }).waitFor();
  await press('تمام');

  await deliver('BankX', 'انتقال 7,312,340 ریال از حساب شما\nمانده 2,000,000,000 ریال');
  await deliver('MELLAT', 'واریز به حساب شما\nمبلغ: ۷٬۳۱۲٬۳۴۰ ریال\nمانده: ۶۱۷٬۲۰۰٬۰۰۰ ریال');
  await deliver('SHOP', 'برداشت 151,230 ریال مانده 2,000,000 ریال');
  await open('/app/sms-inbox');
  await page.getByRole('heading', { name: 'SHOP' }).waitFor();
  await press('ثبت به‌عنوان انتقال');
  await expect.poll(() => booked('731234')).toEqual([['enteghal', savings.id, salary.id]]);
  await press('بازگرداندن');
  await expect.poll(() => booked('731234')).toEqual([]);
  await page.getByRole('heading', { name: 'احتمالاً یک انتقال' }).waitFor();
  expect(booked('15123')).toEqual([]);
  expect(phone.errors).toEqual([]);
});

test('pasted messages become transactions on a phone that reads none', async () => {
  const { page } = phone;
  const { id } = accountCalled('خرج خانه');
  await page.evaluate(() => varnuPhone.sms.setSupported(false));
  await open(`/app/sms-paste-import?account=${id}`);
  await page
    .getByLabel('متن پیامک')
    .fill('برداشت 732,340 ریال مانده 9,000,000 ریال\n\nواریز 48,734 تومان\n\nسلام، شام چی داریم؟');
  await page.getByText('۲ تراکنش شناسایی شد').waitFor();
  await press('افزودن');
  await press('بررسی و ثبت');
  // The phone's own way back leads to the field, and then asks before what was pasted is lost.
  await page.goBack();
  await page.goBack();
  await press('ادامه');
  await press('بررسی و ثبت');
  await press('ثبت ۲ تراکنش');
  await expect
    .poll(() => [...booked('73234'), ...booked('48734')])
    .toEqual([
      ['hazine', id],
      ['daramad', id],
    ]);
  expect(phone.errors).toEqual([]);
});
