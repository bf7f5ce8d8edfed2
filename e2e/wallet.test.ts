// Coins for a friend who came with the code, and for a task, however often an answer gets lost.
import { expect } from 'vitest';
import { approveClaim, claimsOf } from '#server/features/wallet/claims.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { attachmentsOf } from '#server/store/attachments.ts';
import { test, world } from './road.ts';
import { handsOf, recordExpense } from './world.ts';

const host = '09121234601';
const friend = '09121234602';

/**
 * Takes for granted that the number already belongs to somebody; call it after registering or
 * signing in.
 */
const personOf = (mobile: string) => findPersonByMobile(world.server.db, mobile)!.id;

/** So that the next expense is the third. */
function recordTwo(mobile: string) {
  const expense = (id: string) => ({
    kind: 'transaction',
    id,
    doc: { mablagh: '1000', transactionType: 'hazine', tarikh: new Date().toISOString() },
  });
  world.write(mobile, expense('first'), expense('second'));
}

test('a friend signs up by the link, and both are paid after the first steps', async () => {
  // Her page is opened before the friend comes and is not reloaded, so each later message on it
  // has to arrive by itself.
  const nargess = await world.phoneOf(host, '/?link=/app/moaref');
  const reza = await world.newPhone();
  const [she, he] = [handsOf(nargess), handsOf(reza)];
  await she.shows('هنوز کسی با کد شما نیامده');
  const code = await nargess.page.locator('p[dir=ltr]').first().innerText();

  world.register(friend);
  await reza.page.goto(`/invite/${code}`);
  await he.press('ثبت‌نام / ورود با این دعوت');
  await reza.page.getByLabel('شماره موبایل').fill(friend);
  await he.press('ورود به وارنو');
  await he.shows('کد تأیید ارسال شد به');
  // The code is typed without choosing a field, so the page must have put the focus there.
  await reza.page.keyboard.type(await world.lastCode(friend));
  await he.shows('کد دعوت ثبت شد');
  await she.shows('در انتظار فعالیت');

  // Two expenses are written on the server and the third is made by hand on the phone; that one
  // turns waiting into confirmed.
  recordTwo(friend);
  await he.press('رفتن به خانه');
  await recordExpense(reza, 'نان', '20000');
  await she.shows('تأیید شد');
  await she.shows('از دعوت‌ها تا حالا: ۵۰٬۰۰۰');
});

test('a claim whose answer was lost is made once, and paid once', async ({ phone, hands }) => {
  await phone.signIn(host, '/?link=/app/padash');
  const { page } = phone;
  const { press, shows, sheet } = hands;
  await press('انجام دادم');
  const claim = sheet('ثبت درخواست پاداش');
  await claim.getByLabel('نام کاربری / لینک / توضیح').fill('صفحه‌ی نرگس');
  // The wait begins before the click and is awaited only afterwards. Awaiting it here would hang,
  // and starting it later could miss the chooser.
  const picker = page.waitForEvent('filechooser');
  await claim.getByRole('button', { name: 'افزودن اسکرین‌شات' }).click();
  await press('گالری');
  // A screenshot of the page serves as a real PNG, so no image file is needed.
  await (await picker).setFiles({ name: 'shot.png', mimeType: 'image/png', buffer: await page.screenshot() });
  await claim.getByRole('img', { name: 'اسکرین‌شات' }).waitFor();
  // The server gets the claim but the phone hears nothing back, so it has to ask again for the
  // form to succeed.
  world.server.faults.plan({ path: '/padash/darkhast', lose: 'answer', times: 1 });
  await claim.getByRole('button', { name: 'ارسال درخواست' }).click();
  await shows('درخواست ثبت شد');
  await shows('در انتظار بررسی');
  const claims = claimsOf(world.server.db, personOf(host));
  // The repeated request must find the claim already made, and the picture must hang on it once as
  // well.
  expect(claims).toHaveLength(1);
  // An attachment is found by its owner together with the type, id and column of the record it
  // belongs to.
  const place = { owner: personOf(host), objectType: 'padash_daryaft', objectId: claims[0]!.id };
  expect(attachmentsOf(world.server.db, { ...place, objectColumn: 'madrak_tasvir' })).toHaveLength(1);

  // Approval happens inside the server, without a request from the phone; the open page has to
  // learn of it.
  approveClaim(world.server, claims[0]!.id);
  await shows('دریافت شد');
});
