/*
 * Follows notifications from the plan or the server's news to the phone and on to the page a tap
 * opens. One phone is signed in before all tests and shared by them, so their order matters: the
 * last one logs it out. The page offers varnuPhone, through which the tests move the clock, read
 * what is planned or shown, and tap. News is posted to the local server under the mobile number,
 * which a second phone shares in one test.
 */
import { beforeAll, expect } from 'vitest';
import { test, world } from './road.ts';
import type { Phone } from './world.ts';

interface ShownNotification {
  readonly id: string;
  readonly title: string;
}
interface PhoneHandles {
  setNow(now: number): void;
  openLink(link: string): void;
  readonly notifications: {
    readonly planned: readonly ShownNotification[];
    readonly shown: readonly ShownNotification[];
    tap(id: string, button?: number): void;
  };
}
declare const varnuPhone: PhoneHandles;

const mobile = '09121110915';
const minute = 60_000;

let phone: Phone;
beforeAll(async () => {
  phone = await world.newPhone();
  // An init script runs before the page's own scripts at every load, so the permission is already
  // there when the app starts and again after each reload.
  await phone.page.addInitScript(() => localStorage.setItem('varnu.phone.notifications', 'granted'));
  await phone.signIn(mobile, '/app/reminders');
});

const button = (name: string | RegExp, { page } = phone) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true').first();
const open = (link: string, { page } = phone) => page.evaluate((to) => varnuPhone.openLink(to), link);
const notify = (news: object) =>
  fetch(`${world.home}/__local/notify`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ mobile, ...news }),
  });

/** What the phone has shown by the name once the clock stands there. */
const shownAt = (moment: number, title: string) =>
  phone.page.evaluate(
    ([time, name]) => {
      // The clock is moved before the list is read, in the same call, so the answer includes what
      // that moment brings at once. What comes later needs polling by the caller.
      varnuPhone.setNow(time as number);
      return varnuPhone.notifications.shown.filter((notification) => notification.title === name).map(({ id }) => id);
    },
    [moment, title],
  );

test('a daily reminder comes at its hour, once, however often the app is opened, and opens the notifications', async () => {
  const { page } = phone;
  await button('افزودن یادآوری روزانه').click();
  const form = page.getByRole('dialog', { name: 'افزودن یادآوری روزانه' });
  await form.getByLabel('عنوان').fill('داروی مادر');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await button(/^داروی مادر/).waitFor();
  const isPlanned = () =>
    page.evaluate(() => varnuPhone.notifications.planned.some(({ title }) => title === 'داروی مادر'));
  await expect.poll(isPlanned).toBe(true);

  // The clock of the page counts as the phone's.
  const nine = await page.evaluate(() => {
    // Finds the next nine o'clock: at 8:30 that is today's, at 9:10 tomorrow's. The reminder is
    // thus always still ahead when the clock is moved.
    const next = new Date();
    if (next.getHours() >= 9) next.setDate(next.getDate() + 1);
    return next.setHours(9, 0, 0, 0);
  });
  // Opening the app again must not plan the reminder a second time, which would show as two ids
  // below.
  await page.reload();
  await button(/^داروی مادر/).waitFor();
  expect(await shownAt(nine - minute, 'داروی مادر')).toEqual([]);
  await expect.poll(() => shownAt(nine + minute, 'داروی مادر')).toHaveLength(1);
  const [id] = await shownAt(nine + 5 * minute, 'داروی مادر');
  await page.evaluate((shown) => varnuPhone.notifications.tap(shown!), id);
  await page.waitForURL('**/app/notifications');
});

test('what is switched off on one phone is neither told nor listed on any', async () => {
  const other = await world.newPhone();
  await other.signIn(mobile, '/app/notification-settings');
  const group = other.page.getByRole('radiogroup', { name: 'چک‌ها' });
  await group.getByRole('radio', { name: 'خاموش' }).click();
  await other.page.getByText('۱ دسته خاموش است').waitFor();
  await open('/app/notification-settings');
  // The first phone must have heard of the switch before any news is sent, or it might still tell
  // of what was switched off elsewhere.
  await phone.page.getByText('۱ دسته خاموش است').waitFor();

  await notify({ event: 'chek.due', title: 'چک خاموش', message: 'نباید دیده شود' });
  // This one is sent second on purpose: once it is seen, the silenced one has had its turn, and
  // its absence from the page and the records means something.
  await notify({ event: 'budget.exceeded', title: 'بودجه روشن', message: 'باید دیده شود' });
  await phone.page.getByText('بودجه روشن').first().waitFor();
  expect(world.recordsOf(mobile, 'notification').map(({ title }) => title)).toEqual(['بودجه روشن']);
  await open('/app/notifications');
  await button(/بودجه روشن/).click();
  await phone.page.waitForURL('**/app/budgets');
});

test('nothing that was planned outlives the log-out', async () => {
  const { page } = phone;
  await open('/app/profile');
  await button(/خروج از حساب/).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'خروج از حساب' }).click();
  // The plans are read only when the sign-in form stands there, since the log-out takes a moment
  // to finish.
  await page.getByLabel('شماره موبایل').waitFor();
  expect(await page.evaluate(() => varnuPhone.notifications.planned)).toEqual([]);
});
