import { afterAll, beforeAll, expect, test } from 'vitest';
import { routes } from '#app/routes.ts';
import type { Route } from '#core/navigation/route.ts';
import { provideFamily, provideStaff } from '#server/demo/households.ts';
import { systemRoles } from '#server/people/permissions.ts';
import { openWorld, type Phone, recordExpense, type World } from './world.ts';

let world: World;
let member: string;
/** The phone of a member whose household has something in it. */
let phone: Phone;
beforeAll(async () => {
  world = await openWorld();
  phone = await world.newPhone();
  member = provideFamily(world.server.db);
  await phone.signIn(member);
});
afterAll(() => world.close());

const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true });
const openLink = ({ page }: Phone, link: string) => page.evaluate((asked) => varnuPhone.openLink(asked), link);

interface Address {
  readonly path: string;
  readonly route: Route;
}

/** Every address of the app, with "1" for each parameter. */
const addressesOf = (list: readonly Route[], parent = ''): Address[] =>
  list.flatMap((route) => {
    const path = (route.path.startsWith('/') ? route.path : `${parent}/${route.path}`).replace(/:\w+/g, '1');
    return [{ path, route }, ...addressesOf(route.children ?? [], path)];
  });

type Way = readonly [asked: string, reached: string];

/** Where every address leads, by what the server says that the role may do. */
const waysOf = (role?: 'member' | 'staff'): Way[] => {
  const allowed: readonly string[] = systemRoles.find(({ id }) => id === role)?.permissions ?? [];
  return addressesOf(routes).map(({ path, route: { permission, hasPage } }) => {
    if (!role) return [path, /^\/(?:app|$)/.test(path) ? '/auth/login' : path];
    const isRefused = permission && !allowed.includes(permission);
    return [path, path === '/' || path === '/auth/login' || !hasPage || isRefused ? '/app/home' : path];
  });
};

/** Follows links inside the app and gives the first that led elsewhere, or to a page with nothing on it. */
const strayed = ({ page }: Phone, ways: readonly Way[]) =>
  page.evaluate(async (all) => {
    const failures: string[] = [];
    const shown = () => [...document.querySelectorAll('main')].find((main) => main.checkVisibility());
    const at = () => location.pathname + location.search;
    for (const [asked, reached] of all) {
      if (failures.length === 5) break;
      const before = at() === reached ? undefined : shown();
      const isThere = () => at() === reached && shown() !== before && shown()?.textContent;
      varnuPhone.openLink(asked);
      // The address follows in the next moment.
      await new Promise((resolve) => setTimeout(resolve));
      for (const end = Date.now() + 5000; !isThere() && Date.now() < end; ) await new Promise(requestAnimationFrame);
      if (!isThere() || shown()?.textContent.includes('خطایی رخ داد')) failures.push(`${asked} → ${at()}`);
    }
    return failures;
  }, ways);

test('every address opens its page or leads where the guard sends it, whoever asks', async () => {
  expect(await strayed(phone, waysOf('member'))).toEqual([]);
  const office = await world.newPhone();
  await office.page.goto('/');
  expect(await strayed(office, waysOf(undefined))).toEqual([]);
  await office.signInByHand(provideStaff(world.server.db)[0]!);
  expect(await strayed(office, waysOf('staff'))).toEqual([]);
  expect([...phone.errors, ...office.errors]).toEqual([]);
  await office.context.close();
});

test('an address written in another way does not get past a right', async () => {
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
  for (const [address, answer] of [
    ['/APP/admin/users', 'چنین صفحه‌ای نیست'],
    ['/app/open?to=/app/open?to=/app/admin/users', 'یافت نشد'],
    ['/app/open#?to=/app/admin/users', 'یافت نشد'],
  ] as const) {
    await openLink(phone, '/app/home');
    await openLink(phone, address);
    await phone.page.getByText(answer).waitFor();
  }
});

test('back closes the sheet, then the page, leads to the section before, and leaves only at a second press', async () => {
  const mine = await world.newPhone();
  const { page } = mine;
  await mine.signIn('09124000001');
  await button(mine, 'دارایی').click();
  await button(mine, 'اقساط').click();
  // However hastily it was tapped, one sheet is open.
  await page.getByRole('navigation').getByRole('button', { name: 'بیشتر' }).dblclick();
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
  const { x, y, width, height } = (await button(mine, 'پروفایل').boundingBox())!;
  for (const _ of ['first', 'second']) await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.waitForURL('**/app/profile');
  await button(mine, 'بازگشت').click();
  await page.waitForURL('**/app/home');

  const hint = page.getByText('برای خروج یک بار دیگه');
  await page.goBack();
  await hint.waitFor();
  await hint.waitFor({ state: 'detached' });
  await page.goBack();
  await hint.waitFor();
  expect(page.url()).toContain('/app/home');
  expect(mine.errors).toEqual([]);
  await page.goBack();
  await page.waitForURL('about:blank');
  await mine.context.close();
});

test('a section keeps its place while others are shown; a page that was closed starts afresh', async () => {
  const { page } = phone;
  const list = page.locator('main:visible');
  await openLink(phone, '/app/transactions');
  await button(phone, 'جست‌وجوی تراکنش‌ها…').click();
  await page.getByRole('searchbox').fill('نان');
  const scroll = (main: HTMLElement) => {
    main.scrollTo(0, 400);
    return main.scrollTop;
  };
  await expect.poll(() => list.evaluate(scroll)).toBe(400);
  await openLink(phone, '/app/home');
  await button(phone, 'بیشتر').click();
  // Home has a shortcut of the same name behind the sheet.
  await page.getByRole('dialog').getByRole('button', { name: 'تراکنش‌ها', exact: true }).first().click();
  await page.waitForURL('**/app/transactions');
  expect(await page.getByRole('searchbox').inputValue()).toBe('نان');
  expect(await list.evaluate((main) => main.scrollTop)).toBe(400);

  const thirtyDays = page.getByRole('radio', { name: '۳۰' });
  await openLink(phone, '/app/sync-audit');
  await thirtyDays.click();
  expect(await thirtyDays.isChecked()).toBe(true);
  await page.goBack();
  await page.waitForURL('**/app/transactions');
  await openLink(phone, '/app/sync-audit');
  expect(await thirtyDays.isChecked()).toBe(false);
});

test('a link opens above the form that is being filled in, and the way back leads there', async () => {
  const { page } = phone;
  await openLink(phone, '/app/home');
  await button(phone, 'تراکنش جدید').click();
  const title = page.getByRole('dialog').getByLabel('عنوان');
  await title.fill('نیمه‌کاره');
  await openLink(phone, '/app/aghsat/1');
  await button(phone, 'بازگشت').click();
  await page.waitForURL('**/app/aghsat');
  expect(await title.isVisible()).toBe(false);
  await page.goBack();
  expect(await title.inputValue()).toBe('نیمه‌کاره');
  await page.goBack();
  await button(phone, 'بستن بدون ذخیره').click();
  await title.waitFor({ state: 'detached' });
  expect(page.url()).toContain('/app/home');
});

test('a deletion that waits for its undo is finished at the next start', async () => {
  const { page } = phone;
  const isKept = () => world.recordsOf(member, 'transaction').some(({ description }) => description === 'کلوچه');
  const row = page.getByText('کلوچه').locator('visible=true');
  await openLink(phone, '/app/home');
  await recordExpense(phone, 'کلوچه', '250000');
  await expect.poll(isKept).toBe(true);
  await openLink(phone, '/app/transactions');
  await page.getByRole('button', { name: 'کلوچه' }).click({ button: 'right' });
  await button(phone, 'حذف').click();
  await page.getByText('تراکنش حذف شد').waitFor();
  expect(isKept()).toBe(true);
  await page.reload();
  await expect.poll(isKept).toBe(false);
  expect(await row.count()).toBe(0);
  expect(phone.errors).toEqual([]);
});

test('links open their page from a cold start, after signing in when that is needed first', async () => {
  const mine = await world.newPhone();
  const { page } = mine;
  const shows = async (address: string, text: string) => {
    await page.waitForURL(`**${address}`);
    await page.getByText(text).locator('visible=true').first().waitFor();
  };
  await page.goto('/invite/k7');
  await shows('/invite/k7', 'این لینک دعوت معتبر نیست');
  await mine.signInByHand('09124000003', '/?link=varnudex://price-board/USD');
  await shows('/app/price-board', 'روند قیمت');
  await page.goto('/app/aghsat/calendar');
  await shows('/app/aghsat/calendar', 'اقساط');
  await button(mine, 'بازگشت').click();
  await page.waitForURL('**/app/aghsat');
  await page.goto('/invite/k7');
  await shows('/invite/k7', 'این لینک دعوت معتبر نیست');
  expect(mine.errors).toEqual([]);
  await mine.context.close();
});

test('a page does what a link asks of it once, and again when the link comes again', async () => {
  const { page } = phone;
  const [rule] = world.recordsOf(member, 'recurring-transaction');
  const payment = page.getByRole('dialog', { name: 'ثبت پرداخت' });
  for (let time = 1; time <= 2; time++) {
    await openLink(phone, `/app/recurring?ask=paid&rule=${rule!.id}`);
    await payment.waitFor();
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
  await openLink(phone, '/app/home');
  await context.setOffline(true);
  await page.getByLabel('آفلاین').waitFor();
  await context.setOffline(false);
  await page.getByText('اتصال برقرار شد').waitFor();
});

test('the person chooses what stands on the bottom bar', async () => {
  const { page } = phone;
  const bar = page.getByRole('navigation', { name: 'بخش‌های اصلی' });
  await openLink(phone, '/app/home');
  await button(phone, 'بیشتر').click();
  await button(phone, 'ویرایش').click();
  const tile = page.getByRole('button', { name: 'جابه‌جایی بودجه‌ها' }).last();
  // Two rows up, then over the second place of the bar.
  for (const key of ['ArrowUp', 'ArrowUp', 'ArrowUp']) await tile.press(key);
  await button(phone, 'تمام').click();
  await page.goBack();
  await bar.getByText('بودجه‌ها').waitFor();
  await page.reload();
  await bar.waitFor();
  expect(await bar.getByRole('button').allInnerTexts()).toEqual(['خانه', 'دارایی', 'بودجه‌ها', 'نمای بازار', 'بیشتر']);
});

test('an app that was left open starts afresh when the server has a newer build', async () => {
  const mine = await world.newPhone();
  const { page, context } = mine;
  // Nothing of the old build was kept.
  await page.addInitScript(() => Object.defineProperty(navigator, 'serviceWorker', { value: undefined }));
  await mine.signIn('09124000004');
  await page.route('**/assets/categories-screen*', (route) => route.fulfill({ status: 404 }));
  const renewed = page.waitForEvent('load').then(() => page.unrouteAll());
  await openLink(mine, '/app/categories');
  await renewed;
  await page.waitForURL('**/app/categories');
  await page.getByText('نان').first().waitFor();
  expect(mine.errors).toEqual([]);
  await context.close();
});
