// The office watches the server while a household uses it.
import { afterAll, expect, vi } from 'vitest';
import { startClock } from '#server/clock/clock.ts';
import { changeSettings } from '#server/features/monitor/settings.ts';
import { type Call, keepCall } from '#server/http/calls.ts';
import { editPerson, findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { type Phone, recordExpense } from './world.ts';

/**
 * Two of the three work in the office and are given their roles below. The third is an ordinary
 * household, whose phone is only opened inside the first test so that its arrival can be counted.
 */
const [root, helper, household] = ['09121234831', '09121234832', '09121234833'];
const { server } = world;
const { db, faults } = server;

world.register(root);
editPerson(db, findPersonByMobile(db, root)!.id, { firstName: 'مدیر', role: 'root' });
world.register(helper);
editPerson(db, findPersonByMobile(db, helper)!.id, { firstName: 'سمانه', role: 'staff' });

// Whoever else works on this machine is no alert.
const never = 1e9;
/**
 * A percentage cannot reach 1e9, so how full or busy this machine is raises no alert. The second
 * test later sets the critical disk limit itself, through the form.
 */
const calm = { cpuPct: never, memPct: never, diskWarnPct: never, diskCritPct: never, minTrafficRpm: never };
changeSettings(db, calm);
/**
 * The limits are changed before the clock starts, so no run of it meets the earlier ones. A
 * feature without begins adds nothing to the list; whatever the others return is kept for afterAll
 * to call.
 */
const stops = [startClock(server), ...server.features.flatMap(({ begins }) => begins?.(server) ?? [])];
afterAll(() => {
  for (const stop of stops) stop();
});

const openTab = ({ page }: Phone, name: string) =>
  page
    .getByRole('radiogroup', { name: 'بخش پایش' })
    .getByRole('radio', { name: new RegExp(`^${name}`) })
    .click();

test('what people do and what goes wrong is on the page without a touch', async ({ phone, hands }) => {
  const { shows, press, sheet, button } = hands;
  await phone.signIn(root, '/app/admin/monitor');
  await shows('همه‌چیز عادی است');
  await openTab(phone, 'کاربران');
  await shows('۱ کاربر');

  const theirs = await world.phoneOf(household);
  await shows('۲ کاربر');
  await openTab(phone, 'زنده');
  await shows('/app/bootstrap');
  // The fault is planned before the expense is recorded, because the push follows the recording.
  // It strikes once, so a later push can go through.
  faults.plan({ path: '/sync/push', status: 500, times: 1 });
  await recordExpense(theirs, 'نان', '۵۰۰۰۰');
  await shows(/^مشکل تازه: /);

  await openTab(phone, 'خطاها');
  await press(/\/sync\/push/);
  const problem = sheet('مشکل');
  // The problem has to be closed here: the same failure further down must be told as one that
  // happened again, not as a new one.
  await problem.getByRole('button', { name: 'حل شد' }).click();
  await shows('وضعیت به‌روز شد');
  await problem.getByRole('button', { name: 'بستن' }).click();
  await shows('هیچ مشکلی باز نیست');

  faults.plan({ path: '/sync/push', status: 500, times: 1 });
  await recordExpense(theirs, 'شیر', '۶۰۰۰۰');
  await shows(/^دوباره رخ داد: /);
  await button(/برگشته/).waitFor();

  await theirs.context.close();
  await openTab(phone, 'کاربران');
  await shows('۱ کاربر');
  // Only the office's own browser loses the network, and the server runs on, so the page must
  // notice the silence by itself. This comes last because nothing more can reach the page.
  await phone.context.setOffline(true);
  await shows('سرور ساکت است');
});

const call: Omit<Call, 'at'> = {
  personId: null,
  method: 'GET',
  route: '/profile',
  status: 200,
  ms: 5,
  ip: '',
  device: '',
  platform: '',
  version: '',
};

test('an alert comes with its threshold and goes with it, and a log is shortened by what was said', async ({
  phone,
  hands,
}) => {
  const { shows, press, sheet } = hands;
  await phone.signIn(root, '/app/admin/monitor');
  await shows('همه‌چیز عادی است');
  await openTab(phone, 'سرور');
  const settings = sheet('هشدار و نگهداری');
  const field = (name: string) => settings.getByLabel(name, { exact: true });
  const save = settings.getByRole('button', { name: 'ذخیره' });
  await press('ویرایش تنظیمات');
  await field('درخواست‌ها').click();
  // Zero days is under the minimum of one, so the form must explain itself and refuse to save.
  // Thirty makes it valid again for the save below.
  await field('درخواست‌ها').fill('۰');
  await settings.getByText('دست‌کم ۱ روز').waitFor();
  expect(await save.isDisabled()).toBe(true);
  await field('درخواست‌ها').fill('۳۰');
  // Practically every disk is fuller than 0.001 percent, so the alert comes on whatever machine
  // this runs. Raising the limit to 100 afterwards must take it away.
  await field('دیسک؛ بحرانی (٪)').fill('۰٫۰۰۱');
  await save.click();
  await shows('همین حالا بحرانی شد');
  await press('ویرایش تنظیمات');
  await field('دیسک؛ بحرانی (٪)').fill('۱۰۰');
  await save.click();
  await openTab(phone, 'نمای کلی');
  await shows('همه‌چیز عادی است');

  const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000);
  const oldCalls = () => Number(db.sql.get`SELECT count(*) AS n FROM call WHERE at < ${daysAgo(5).toISOString()}`!.n);
  // Keeping the last 7 days deletes only the call of 40 days ago, hence the one row announced. The
  // two of 6 days stay, and as they are older than 5 days oldCalls still counts 2.
  for (const age of [6, 6, 40]) keepCall(db, { ...call, at: daysAgo(age) });
  await openTab(phone, 'سرور');
  await press('پاک‌سازی «درخواست‌ها»');
  const purge = sheet('پاک‌سازی «درخواست‌ها»');
  await purge.getByText('۷ روز اخیر').click();
  await purge.getByText(/≈ ۱ ردیف/).waitFor();
  await purge.getByRole('button', { name: 'پاک کن' }).click();
  await shows('۱ ردیف پاک شد.');
  expect(oldCalls()).toBe(2);
});

test('who may not see addresses finds none, and deletes nothing', async ({ phone, hands }) => {
  await phone.signIn(helper, '/app/admin/monitor');
  await hands.shows('IP پنهان');
  await openTab(phone, 'زنده');
  await hands.shows('ورود و خروج');
  await openTab(phone, 'کاربران');
  await hands.shows('ساعت‌های شلوغ');
  await openTab(phone, 'سرور');
  await hands.shows('مدیریت گزارش‌ها');
  // A count does not wait, so on a page still loading the zeros below would prove nothing. The
  // log's name must be there first.
  await vi.waitFor(async () =>
    expect(await phone.page.getByText('درخواست‌ها', { exact: true }).count()).toBeGreaterThan(0),
  );
  expect(await phone.page.getByText('127.0.0.1').count()).toBe(0);
  expect(await hands.button(/^پاک‌سازی/).count()).toBe(0);
});
