/*
 * Moves through the app as a person does, by links, the back button, the keyboard and reloads, and
 * checks where each way leads and what is still there afterwards. Some tests share one phone,
 * signed in as a member of a household with data, and with it one browser history and one set of
 * records; they therefore begin by opening the page they need. Tests that depend on a clean
 * history or on signing in take a phone of their own. What must have reached the server is read
 * from its records, the rest from the page.
 */
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { strayed } from './addresses.ts';
import { test, world } from './road.ts';
import { handsOf, recordExpense } from './world.ts';

const member = provideFamily(world.server.db);
/** The phone of a member whose household has something in it. */
const phone = await world.phoneOf(member);
const { press, open } = handsOf(phone);

test('an address written in another way does not get past a right', async () => {
  // The same forbidden page with a slash at the end, a doubled slash, an encoded letter, a detour
  // through home, and inside another link. In the last one %2561 becomes %61 when decoded once and
  // the letter a when decoded twice.
  const disguises = [
    '/app/admin/users/',
    '/app//admin/users',
    '/app/%61dmin/users',
    '/app/home/../admin/users',
    '/app/open?to=/app/admin/users',
    '/app/open?to=%20/app/%2561dmin/users/',
  ];
  expect(
    await strayed(
      phone,
      disguises.map((address) => [address, '/app/home']),
    ),
  ).toEqual([]);
  // These are not other spellings of the page but addresses that lead nowhere, so they must end in
  // a message instead of at home. In the third, the question mark stands behind the # and so
  // belongs to the fragment, not to the query.
  for (const [address, answer] of [
    ['/APP/admin/users', 'چنین صفحه‌ای نیست'],
    ['/app/open?to=/app/open?to=/app/admin/users', 'یافت نشد'],
    ['/app/open#?to=/app/admin/users', 'یافت نشد'],
  ] as const) {
    // Two of the answers read alike. Without going home in between, the text left by one address
    // could pass for the answer to the next.
    await open('/app/home');
    await phone.page.evaluate((link) => varnuPhone.openLink(link), address);
    await phone.page.getByText(answer).waitFor();
  }
});

test('back closes the sheet, then the page, leads to the section before, and leaves only at a second press', async ({
  phone: mine,
  hands,
}) => {
  const { page } = mine;
  await mine.signIn('09124000001');
  await hands.press('دارایی');
  await hands.press('اقساط');
  // However hastily it was tapped, one sheet is open.
  await page.getByRole('navigation').getByRole('button', { name: 'بیشتر' }).dblclick();
  // Playwright refuses to wait on a locator that matches two elements, so this also fails if the
  // double tap has opened two sheets.
  const sheet = page.getByRole('dialog');
  await sheet.waitFor();
  await page.goBack();
  await sheet.waitFor({ state: 'detached' });
  expect(page.url()).toContain('/app/aghsat');
  await page.goBack();
  await page.waitForURL('**/app/daraei');
  await page.goBack();
  await page.waitForURL('**/app/home');
  // The way back lies where the profile was tapped: the second half of a double tap does not take it.
  const { x, y, width, height } = (await hands.button('پروفایل').boundingBox())!;
  // The taps go to a point on the screen, not to the button, so the second lands on whatever lies
  // there by then.
  for (const _ of ['first', 'second']) await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.waitForURL('**/app/profile');
  await hands.press('بازگشت');
  await page.waitForURL('**/app/home');

  const hint = page.getByText('برای خروج یک بار دیگه');
  await page.goBack();
  await hint.waitFor();
  // Once the hint is gone, the first press no longer counts: the next one must bring the hint
  // again and stay at home. Only a press while the hint stands leaves the app.
  await hint.waitFor({ state: 'detached' });
  await page.goBack();
  await hint.waitFor();
  expect(page.url()).toContain('/app/home');
  await page.goBack();
  await page.waitForURL('about:blank');
});

test('a section keeps its place while others are shown; a page that was closed starts afresh', async () => {
  const { page } = phone;
  // Sections that were left can remain in the document unseen, so the list is looked for in the
  // visible main alone.
  const list = page.locator('main:visible');
  await open('/app/transactions');
  await press('جست‌وجوی تراکنش‌ها…');
  await page.getByRole('searchbox').fill('نان');
  // The list begins anew when the search has found something.
  const isFound = async () => (await list.locator('[data-row]').allInnerTexts()).every((row) => row.includes('نان'));
  await expect.poll(isFound).toBe(true);
  const scroll = (main: HTMLElement) => {
    main.scrollTo(0, 400);
    return main.scrollTop;
  };
  // The browser stops a scroll at the end of the content, so the position stays under 400 until
  // enough rows are there. The scroll is repeated until it holds.
  await expect.poll(() => list.evaluate(scroll)).toBe(400);
  await open('/app/home');
  await press('بیشتر');
  // Home has a shortcut of the same name behind the sheet.
  await page.getByRole('dialog').getByRole('button', { name: 'تراکنش‌ها', exact: true }).first().click();
  await page.waitForURL('**/app/transactions');
  expect(await page.getByRole('searchbox').inputValue()).toBe('نان');
  expect(await list.evaluate((main) => main.scrollTop)).toBe(400);

  const thirtyDays = page.getByRole('radio', { name: '۳۰' });
  await open('/app/sync-audit');
  await thirtyDays.click();
  expect(await thirtyDays.isChecked()).toBe(true);
  // Going back closes this page, and its choice goes with it. The transactions were merely left
  // for another section, which is why their search and position were kept.
  await page.goBack();
  await page.waitForURL('**/app/transactions');
  await open('/app/sync-audit');
  expect(await thirtyDays.isChecked()).toBe(false);
});

test('a link opens above the form that is being filled in, and the way back leads there', async () => {
  const { page } = phone;
  await open('/app/home');
  await press('تراکنش جدید');
  const title = page.getByRole('dialog').getByLabel('عنوان');
  await title.fill('نیمه‌کاره');
  await open('/app/aghsat/1');
  // The button on the page leads up to the list the record belongs to, although nobody came from
  // there. The browser's back then returns to what lay beneath the link, the half-filled form.
  await press('بازگشت');
  await page.waitForURL('**/app/aghsat');
  expect(await title.isVisible()).toBe(false);
  await page.goBack();
  expect(await title.inputValue()).toBe('نیمه‌کاره');
  // With a title typed in, going back may not drop the form silently: it asks first, and the
  // address is home again once that is confirmed.
  await page.goBack();
  await press('بستن بدون ذخیره');
  await title.waitFor({ state: 'detached' });
  expect(page.url()).toContain('/app/home');
});

test('the keyboard goes on where it left a page, and two sheets that come back with it can be used', async () => {
  const { page } = phone;
  await open('/app/talab');
  const debt = page.getByRole('button', { name: 'آقای فتحی', exact: true });
  await debt.press('Enter');
  await page.waitForURL('**/app/talab/*');
  await page.goBack();
  await expect.poll(() => debt.evaluate((row) => row === document.activeElement)).toBe(true);

  await press('ثبت طلب و بدهی');
  const amount = page.getByRole('textbox', { name: 'مبلغ' });
  await amount.fill('5000');
  // Escape on a changed form raises a question, so two sheets lie over the page when it is left.
  // After the return the question must take its answer and the form beneath it new input.
  await page.keyboard.press('Escape');
  // One of another form may still be fading out.
  await page.getByText('بدون ذخیره بسته شود؟').last().waitFor();
  await open('/app/hadaf');
  await open('/app/talab');
  await press('ادامه');
  await amount.fill('7000');
  await press('انصراف');
});

test('a deletion that waits for its undo is finished at the next start', async () => {
  const { page } = phone;
  const isKept = () => world.recordsOf(member, 'transaction').some(({ description }) => description === 'کلوچه');
  const row = page.getByText('کلوچه').locator('visible=true');
  await open('/app/home');
  await recordExpense(phone, 'کلوچه', '250000');
  // The server must have the expense first, or its absence at the end could simply mean that it
  // never arrived.
  await expect.poll(isKept).toBe(true);
  await open('/app/transactions');
  await page.getByRole('button', { name: 'کلوچه' }).click({ button: 'right' });
  await press('حذف');
  await page.getByText('تراکنش حذف شد').waitFor();
  expect(isKept()).toBe(true);
  // The reload comes while the undo is still offered and the server still has the record. The new
  // start has to know of the deletion and carry it out, since the page that was waiting is gone.
  await page.reload();
  await expect.poll(isKept).toBe(false);
  expect(await row.count()).toBe(0);
});

test('links open their page from a cold start, after signing in when that is needed first', async ({
  phone: mine,
  hands,
}) => {
  const { page } = mine;
  const shows = async (address: string, text: string) => {
    await page.waitForURL(`**${address}`);
    await page.getByText(text).locator('visible=true').first().waitFor();
  };
  await page.goto('/invite/k7');
  await shows('/invite/k7', 'این لینک دعوت معتبر نیست');
  // The link is given before anybody is signed in, so it must outlast the whole sign-in and be
  // followed afterwards.
  await mine.signInByHand('09124000003', '/?link=varnudex://price-board/USD');
  await shows('/app/price-board', 'روند قیمت');
  await page.goto('/app/aghsat/calendar');
  await shows('/app/aghsat/calendar', 'اقساط');
  // The calendar was loaded directly, with no list before it, so the button must find the page
  // above by the address and not by the history.
  await hands.press('بازگشت');
  await page.waitForURL('**/app/aghsat');
  await page.goto('/invite/k7');
  await shows('/invite/k7', 'این لینک دعوت معتبر نیست');
});

test('a page does what a link asks of it once, and again when the link comes again', async () => {
  const { page } = phone;
  const rule = world.recordsOf(member, 'recurring-transaction').find((each) => each.transactionType === 'hazine');
  const payment = page.getByRole('dialog', { name: 'ثبت پرداخت' });
  for (let time = 1; time <= 2; time++) {
    await open(`/app/recurring?ask=paid&rule=${rule!.id}`);
    await payment.waitFor();
    // The request leaves the address as soon as it is met. Thus a reload does not open the sheet
    // again, while the second round, with the same link, does.
    await page.waitForURL('**/app/recurring');
    await page.goBack();
    await payment.waitFor({ state: 'detached' });
  }
  await page.reload();
  await page.getByText(`${rule!.title}`).first().waitFor();
  expect(await payment.count()).toBe(0);
});

test('the app says when the network is there again', async () => {
  const { page, context } = phone;
  await open('/app/home');
  await context.setOffline(true);
  await page.getByLabel('آفلاین').waitFor();
  await context.setOffline(false);
  await page.getByText('اتصال برقرار شد').waitFor();
});

test('the person chooses what stands on the bottom bar', async () => {
  const { page } = phone;
  const bar = page.getByRole('navigation', { name: 'بخش‌های اصلی' });
  await open('/app/home');
  await press('بیشتر');
  await press('ویرایش');
  const tile = page.getByRole('button', { name: 'جابه‌جایی بودجه‌ها' }).last();
  // Two rows up, then over the second place of the bar.
  for (const key of ['ArrowUp', 'ArrowUp', 'ArrowUp']) await tile.press(key);
  await press('تمام');
  await page.goBack();
  await bar.getByText('بودجه‌ها').waitFor();
  await page.reload();
  await bar.waitFor();
  // The whole row is compared after a reload, so the choice must have been stored, stand in its
  // place and leave five entries on the bar.
  expect(await bar.getByRole('button').allInnerTexts()).toEqual(['خانه', 'دارایی', 'بودجه‌ها', 'نمای بازار', 'بیشتر']);
});

test('an app that was left open starts afresh when the server has a newer build', async ({ phone: mine, hands }) => {
  const { page } = mine;
  // Nothing of the old build was kept.
  await page.addInitScript(() => Object.defineProperty(navigator, 'serviceWorker', { value: undefined }));
  await mine.signIn('09124000004');
  await page.route('**/assets/categories-screen*', (route) => route.fulfill({ status: 404 }));
  // The wait begins before the page is opened, or the load could be missed. The missing file makes
  // the app load itself anew, and lifting the route then lets the second attempt find it.
  const renewed = page.waitForEvent('load').then(() => page.unrouteAll());
  await hands.open('/app/categories');
  await renewed;
  await page.waitForURL('**/app/categories');
  await page.getByText('نان').first().waitFor();
});
