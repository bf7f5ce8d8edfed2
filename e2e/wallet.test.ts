// Coins for a friend who came with the code, and for a task, however often an answer gets lost.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findPersonByMobile } from '#server/people/people.ts';
import { attachmentsOf } from '#server/store/attachments.ts';
import { changeRecords } from '#server/store/changes.ts';
import { approveClaim, claimsOf } from '#server/wallet/claims.ts';
import { openWorld, type Phone, recordExpense, type World } from './world.ts';

const host = '09121234601';
const friend = '09121234602';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world.close());

const shows = ({ page }: Phone, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true }).first().waitFor();
const press = ({ page }: Phone, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).first().click();
const personOf = (mobile: string) => findPersonByMobile(world.server.db, mobile)!.id;

/** So that the next expense is the third. */
function recordTwo(mobile: string) {
  const expense = (id: string) => ({
    kind: 'transaction',
    id,
    doc: { mablagh: '1000', transactionType: 'hazine', tarikh: new Date().toISOString() },
  });
  const { db } = world.server;
  db.transaction(() => changeRecords(db, personOf(mobile), [expense('first'), expense('second')]));
}

test('a friend signs up by the link, and both are paid after the first steps', async () => {
  const nargess = await world.newPhone();
  await nargess.signIn(host, '/?link=/app/moaref');
  await shows(nargess, 'هنوز کسی با کد شما نیامده');
  const code = await nargess.page.locator('p[dir=ltr]').first().innerText();

  const reza = await world.newPhone();
  world.register(friend);
  await reza.page.goto(`/invite/${code}`);
  await press(reza, 'ثبت‌نام / ورود با این دعوت');
  await reza.page.getByLabel('شماره موبایل').fill(friend);
  await press(reza, 'ورود به وارنو');
  await shows(reza, 'کد تأیید ارسال شد به');
  await reza.page.keyboard.type(await world.lastCode(friend));
  await shows(reza, 'کد دعوت ثبت شد');
  await shows(nargess, 'در انتظار فعالیت');

  recordTwo(friend);
  await press(reza, 'رفتن به خانه');
  await recordExpense(reza, 'نان', '20000');
  await shows(nargess, 'تأیید شد');
  await shows(nargess, 'از دعوت‌ها تا حالا: ۵۰٬۰۰۰');
  expect([...nargess.errors, ...reza.errors]).toEqual([]);
  await reza.context.close();
  await nargess.context.close();
});

test('a claim whose answer was lost is made once, and paid once', async () => {
  const phone = await world.newPhone();
  await phone.signIn(host, '/?link=/app/padash');
  const { page } = phone;
  await press(phone, 'انجام دادم');
  const sheet = page.getByRole('dialog', { name: 'ثبت درخواست پاداش' });
  await sheet.getByLabel('نام کاربری / لینک / توضیح').fill('صفحه‌ی نرگس');
  const picker = page.waitForEvent('filechooser');
  await sheet.getByRole('button', { name: 'افزودن اسکرین‌شات' }).click();
  await press(phone, 'گالری');
  await (await picker).setFiles({ name: 'shot.png', mimeType: 'image/png', buffer: await page.screenshot() });
  await sheet.getByRole('img', { name: 'اسکرین‌شات' }).waitFor();
  world.server.faults.plan({ path: '/padash/darkhast', lose: 'answer', times: 1 });
  await sheet.getByRole('button', { name: 'ارسال درخواست' }).click();
  await shows(phone, 'درخواست ثبت شد');
  await shows(phone, 'در انتظار بررسی');
  const claims = claimsOf(world.server.db, personOf(host));
  expect(claims).toHaveLength(1);
  const place = { owner: personOf(host), objectType: 'padash_daryaft', objectId: claims[0]!.id };
  expect(attachmentsOf(world.server.db, { ...place, objectColumn: 'madrak_tasvir' })).toHaveLength(1);

  approveClaim(world.server, claims[0]!.id);
  await shows(phone, 'دریافت شد');
  expect(phone.errors).toEqual([]);
});
