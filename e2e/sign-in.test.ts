/*
 * Tries the ways into the app, by code, password and fingerprint, and then what ends a session: a
 * token that ran out, a refusal by the server, logging out in another tab. Some helpers fill the
 * forms on a phone, others speak to the server directly where the phone should have no part.
 * Numbers differ from test to test because all share one world. A fault planned without `times`
 * stays until it is cleared, so the tests that plan one also clear it.
 */
import { expect } from 'vitest';
import { test, world } from './road.ts';
import { type Phone, recordExpense } from './world.ts';

/**
 * Leads to the code boxes for a number without a password, and to the password field for one that
 * has it, so the caller must know which to wait for.
 */
async function giveNumber({ page }: Phone, mobile: string) {
  await page.goto('/');
  await page.getByLabel('شماره موبایل').fill(mobile);
  await page.getByRole('button', { name: 'ورود به وارنو' }).click();
}

/** Types a code into the six boxes. */
async function giveCode({ page }: Phone, code: string) {
  // Typing has to wait until the boxes have come. Just the first is clicked: the page itself must
  // move the focus on from box to box.
  await page.getByText('کد تأیید ارسال شد به').waitFor();
  await page.getByRole('textbox').first().click();
  await page.keyboard.type(code);
}

const isHome = ({ page }: Phone) => page.waitForURL('**/app/home');

/**
 * Hands back the bare answer and leaves its status to the caller, since `fetch` does not throw for
 * a refusal such as 429.
 */
const postAuth = (path: string, body: object) =>
  fetch(`${world.home}/api/v1/auth/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });

/** Gives the number's owner a password, as the settings do. */
async function setPassword(mobile: string, password: string) {
  const post = (path: string, body: object) => postAuth(`forgot-password/mobile/${path}`, { mobile, ...body });
  await post('request', {});
  // Read after the request, which makes the server send a code. The same code then goes along with
  // both `verify` and `finish`.
  const code = await world.lastCode(mobile);
  await post('verify', { code });
  expect((await post('finish', { code, password })).status).toBe(200);
}

test('a number that is none is refused, a wrong code too, and the right one opens the app', async ({ phone }) => {
  const { page } = phone;
  world.register('09123000001');
  await giveNumber(phone, '0912');
  await page.getByText('شماره موبایل معتبر نیست').first().waitFor();
  // The way people write it: Persian digits, country code, blanks.
  await giveNumber(phone, '+۹۸ ۹۱۲ ۳۰۰ ۰۰۰۱');
  await page.getByText('کد تأیید ارسال شد به').waitFor();
  const code = await world.lastCode('09123000001');
  // What a stranger guesses elsewhere keeps the stranger out, not the owner.
  const guess = () => postAuth('login/mobile/verify', { mobile: '09123000001', code: '000000' });
  // Eleven guesses at once: one of them is turned away with 429, the other ten are not. The
  // phone's own tries below must not be held back by that.
  const guesses = await Promise.all(Array.from({ length: 11 }, guess));
  expect(guesses.filter(({ status }) => status === 429)).toHaveLength(1);
  // The wrong code must never be the real one by chance: if 111111 was sent, 222222 is typed,
  // otherwise 111111.
  await giveCode(phone, code === '111111' ? '222222' : '111111');
  await page.getByRole('alert').first().waitFor();
  expect(page.url()).toContain('/auth/login');
  await giveCode(phone, code);
  await isHome(phone);
});

test('a password opens the app, a wrong one does not, and a code stands in for a forgotten one', async () => {
  const mobile = '09123000002';
  await (await world.newPhone()).signIn(mobile);
  await setPassword(mobile, 'Sangak-1403');

  const phone = await world.newPhone();
  const { page } = phone;
  await giveNumber(phone, mobile);
  await page.getByLabel('رمز عبور', { exact: true }).fill('Barbari-1403');
  await page.getByRole('button', { name: 'ورود', exact: true }).click();
  await page.getByRole('alert').first().waitFor();
  await page.getByLabel('رمز عبور', { exact: true }).fill('Sangak-1403');
  await page.getByRole('button', { name: 'ورود', exact: true }).click();
  await isHome(phone);

  const other = await world.newPhone();
  await giveNumber(other, mobile);
  await other.page.getByRole('button', { name: 'ورود با کد یک‌بارمصرف' }).click();
  await other.page.getByText('کد تأیید ارسال شد به').waitFor();
  await giveCode(other, await world.lastCode(mobile));
  await isHome(other);
});

test('a fingerprint set up in the settings opens the app, and a finger drawn back does not', async ({ phone }) => {
  const { page } = phone;
  await phone.signIn('09123000006');
  await page.goto('/app/security');
  await page.getByRole('button', { name: 'ورود بیومتریک' }).click();
  await page.getByText('ورود با اثر انگشت / چهره').click();
  await page.getByText('دستگاه اندروید (این دستگاه)').waitFor();

  await page.goto('/app/profile');
  await page.getByRole('button', { name: 'خروج از حساب' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'خروج از حساب' }).click();
  const signIn = page.getByRole('button', { name: 'ورود با اثر انگشت' });
  await signIn.click();
  await page.getByRole('button', { name: 'انصراف' }).click();
  // A button rests for a moment after a tap.
  await page.waitForTimeout(400);
  // Opens the question again. Neither the finger drawn back nor the open question has signed
  // anybody in, so the address is still that of the login.
  await signIn.click();
  expect(page.url()).toContain('/auth/login');
  await page.getByRole('button', { name: 'اثر انگشت', exact: true }).click();
  await isHome(phone);
});

const expireTokens = (mobile: string) =>
  fetch(`${world.home}/__local/expire-tokens`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ mobile }),
  });

test('an expired token is renewed unnoticed, and a server that cannot be reached signs nobody out', async ({
  phone,
}) => {
  const { page } = phone;
  const mobile = '09123000003';
  await phone.signIn(mobile);
  await page.getByText('راه‌اندازی وارنو').waitFor();

  await expireTokens(mobile);
  world.server.faults.plan({ path: '/auth/oauth2/token/refresh', lose: 'answer' });
  // Listened for before the reload, as the request could fail before anybody waits for it. It
  // shows that the renewal was really tried and lost.
  const lost = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/token/refresh'));
  await page.reload();
  await lost;
  await page.getByText('راه‌اندازی وارنو').waitFor();

  world.server.faults.clear();
  // An accepted pull shows that the token was renewed in the end, though the earlier renewal had
  // lost its answer.
  const answered = page.waitForResponse((response) => response.url().includes('/sync/pull') && response.ok());
  await page.reload();
  await answered;
  expect(page.url()).toContain('/app/home');
});

test('unsent changes wait for whom the server signed out; somebody else is asked before they are deleted', async ({
  phone,
}) => {
  const { page, context } = phone;
  const [mobile, other] = ['09123000004', '09123000005'];
  const titles = () => world.recordsOf(mobile, 'transaction').map(({ description }) => description);
  // Ends the session from the server's side: the token has run out and its renewal is refused with
  // 401. Clearing lifts the other planned faults too, such as the 503 on pushes that kept the
  // expense on the phone, so the next sign-in can send it.
  const signOutByServer = async () => {
    await expireTokens(mobile);
    world.server.faults.plan({ path: '/auth/oauth2/token/refresh', status: 401 });
    await page.reload();
    await page.waitForURL('**/auth/login');
    world.server.faults.clear();
  };
  const enter = async (number: string) => {
    world.register(number);
    await page.getByLabel('شماره موبایل').fill(number);
    await page.getByRole('button', { name: 'ورود به وارنو' }).click();
    await page.getByText('کد تأیید ارسال شد به').waitFor();
    await giveCode(phone, await world.lastCode(number));
  };
  const question = page.getByRole('alertdialog');

  await phone.signIn(mobile);
  await page.getByText('راه‌اندازی وارنو').waitFor();
  // Pushes fail, so the expense stays on the phone as the one change that the question counts.
  world.server.faults.plan({ path: '/sync/push', status: 503 });
  await recordExpense(phone, 'هدیهٔ پنهان', '700000');
  await signOutByServer();
  await enter(other);
  await question.getByText('۱ تغییر از حساب دیگری').waitFor();
  await question.getByRole('button', { name: 'برگشت' }).click();
  await enter(mobile);
  await page.getByText('هدیهٔ پنهان').waitFor();
  await expect.poll(titles).toEqual(['هدیهٔ پنهان']);

  world.server.faults.plan({ path: '/sync/push', status: 503 });
  await recordExpense(phone, 'گل', '300000');
  await signOutByServer();
  await enter(other);
  await question.getByRole('button', { name: 'پاک شود و وارد شوم' }).click();
  await isHome(phone);
  await page.getByText('راه‌اندازی وارنو').waitFor();
  expect(await page.getByText('گل').count()).toBe(0);
  // The other person got neither expense, and the owner has only the first: the second was deleted
  // before it was ever sent.
  expect([world.recordsOf(other, 'transaction'), titles()]).toEqual([[], ['هدیهٔ پنهان']]);
  await context.close();
});

test('who signs out in one tab is signed out in all, and the next person finds their own there too', async ({
  phone,
}) => {
  const { page, context } = phone;
  const [mobile, other] = ['09123000007', '09123000008'];
  await phone.signIn(mobile);
  await recordExpense(phone, 'یادداشت', '100000');
  const second = await context.newPage();
  await second.goto('/app/home');
  await second.getByText('وارنو در برگه‌ی دیگری باز است').waitFor();

  await page.bringToFront();
  // A reload would hand the records to the other tab.
  await page.evaluate(() => varnuPhone.openLink('/app/profile'));
  await page.getByRole('button', { name: 'خروج از حساب' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'خروج از حساب' }).click();
  await second.waitForURL('**/auth/login');

  await phone.signInByHand(other);
  // With pushes failing, the second tab can have this expense only from the phone, not from the
  // server.
  world.server.faults.plan({ path: '/sync/push', status: 503 });
  await recordExpense(phone, 'دفتر', '200000');
  await second.bringToFront();
  await second.getByRole('button', { name: 'ادامه در اینجا' }).click();
  await second.getByText('دفتر').waitFor();
  expect(await second.getByText('یادداشت').count()).toBe(0);
  world.server.faults.clear();
});
