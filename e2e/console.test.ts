// The staff console: who sees what there, and what becomes of those whom the office lets in and sends away again.
import { expect, vi } from 'vitest';
import { editPerson, findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const [root, newcomer, household] = ['09121234811', '09121234812', '09121234813'];
const { db } = world.server;

world.register(root);
editPerson(db, findPersonByMobile(db, root)!.id, { firstName: 'مدیر', role: 'root' });

test('the office lets a colleague in, widens what they may do, and closes their account', async ({ phone, hands }) => {
  const { press, shows, sheet, open } = hands;
  await phone.signIn(root, '/app/admin');
  // The root role sees every tool; the colleague's far smaller number below shows what the new
  // role leaves out.
  await shows('۳۳ ابزار');
  await open('/app/admin/roles');
  await press('نقش جدید');
  const role = sheet('نقش جدید');
  await role.getByRole('textbox', { name: 'نام' }).fill('بازبین');
  await role.getByRole('textbox', { name: 'کد' }).fill('reviewer');
  // Searches by code and waits for the group, so that the list is narrowed before the click. 'دیدن
  // صفحه' is the name of a right in several groups and would be ambiguous in the full list.
  const allow = async (form: typeof role, code: string, group: string, name: string) => {
    await form.getByPlaceholder('جست‌وجوی دسترسی…').fill(code);
    await form.getByRole('checkbox', { name: group, exact: true }).waitFor();
    await form.getByText(name, { exact: true }).click();
  };
  await allow(role, 'map_provider_menu', 'سرویس‌های نقشه', 'دیدن صفحه');
  await allow(role, 'user_menu', 'کاربران', 'دیدن صفحه');
  await allow(role, 'user_list', 'کاربران', 'دیدن فهرست');
  // Two of the rights lie in the same group, and each counts for itself.
  await role.getByText('دسترسی‌ها (۳)').waitFor();
  await role.getByRole('button', { name: 'ذخیره' }).click();
  await shows('کاربر • ۳ دسترسی');

  await open('/app/admin/users');
  await press('کاربر جدید');
  const user = sheet('کاربر جدید');
  await user.getByRole('textbox', { name: 'نام' }).first().fill('آرش');
  // The newcomer's number in Persian digits. It has to be stored in the same form as 09121234812,
  // by which the database and the sign-in look for it later.
  await user.getByRole('textbox', { name: 'موبایل' }).fill('۰۹۱۲۱۲۳۴۸۱۲');
  await user.getByLabel('رمز عبور').first().fill('Varnu#2026');
  await user.getByRole('button', { name: /^نقش/ }).click();
  await sheet('نقش').getByText('بازبین').click();
  await user.getByRole('button', { name: 'ذخیره' }).click();
  await shows('آرش');

  // The questions of the first day are another road.
  editPerson(db, findPersonByMobile(db, newcomer)!.id, { source: 'friend' });
  // A separate phone, so that the office and the colleague are signed in side by side.
  const other = await world.newPhone();
  const theirs = handsOf(other);
  await other.page.goto('/');
  await other.page.getByLabel('شماره موبایل').fill(newcomer);
  await theirs.press('ورود به وارنو');
  // The password that the office chose is the one that lets the colleague in.
  await other.page.getByLabel('رمز عبور').first().fill('Varnu#2026');
  await theirs.press('ورود');
  await other.page.waitForURL('**/app/**');
  await theirs.open('/app/admin');
  await theirs.shows('۳ ابزار');

  await open('/app/admin/roles');
  await press(/^بازبین/);
  const edit = sheet('ویرایش نقش');
  await allow(edit, 'currency_menu', 'ارزها', 'دیدن صفحه');
  await edit.getByRole('button', { name: 'ذخیره' }).click();
  // The colleague's open app offers to update itself after the role has changed; the wider rights
  // show once that is accepted.
  await theirs.press('به‌روزرسانی الان');
  await theirs.shows('۴ ابزار');

  await open('/app/admin/users');
  await press(/^آرش/);
  await press(/^غیرفعال‌سازی/);
  await shows('کاربر غیرفعال شد');
  // The tab is closed before the time for an undo is over.
  await phone.page.reload();
  // The reload took the undo offer away with the page, and the account must be closed all the
  // same. The second argument is the limit in milliseconds, so this may take up to a minute.
  await vi.waitFor(() => expect(findPersonByMobile(db, newcomer)!.enabled).toBe(false), 60_000);
  // The next thing that they ask for shows them out, unless the console has looked for news before.
  const field = other.page.getByLabel('شماره موبایل');
  // Either the console still stands and the click makes the next request, or the sign-in field is
  // there already and the click does nothing more. first is needed for the moment in which both
  // could match.
  await theirs.button('کاربران').or(field).first().click();
  await field.waitFor();
});

test('a household finds nothing in the console, and keeps none of its code', async ({ phone, hands }) => {
  await phone.signIn(household);
  // The app has to be stored on the phone first, or the search through the caches below would find
  // nothing for the wrong reason.
  await phone.keepApp();
  const kept = await phone.page.evaluate(async () => {
    const files: Record<string, { file: string; src?: string }> = await (await fetch('/files.json')).json();
    // Picks the built files by the source that they came from. Entries without a source become an
    // empty text and do not match.
    const ofStaff = Object.values(files).filter(({ src }) => /^src\/(?:admin\/|app\/staff-areas)/.test(src ?? ''));
    // caches.match looks through all caches of the page's origin and gives undefined for a file
    // that none holds.
    const found = await Promise.all(ofStaff.map(({ file }) => caches.match(`/${file}`)));
    return { files: ofStaff.length, kept: found.filter(Boolean).length };
  });
  expect(kept).toEqual({ files: expect.any(Number), kept: 0 });
  // Zero kept files would prove nothing if the filter had matched none, for instance after the
  // sources moved.
  expect(kept.files).toBeGreaterThan(3);
  await hands.open('/app/admin');
  await hands.shows('دسترسی مدیریتی نداری');
});

test('a page that is not on the phone says so without a network, and nothing starts anew for it', async ({
  phone,
  hands,
}) => {
  await phone.signIn(root, '/app/admin');
  // The console itself has to be loaded before the network goes; the currencies page has not been
  // opened yet.
  await hands.shows('۳۳ ابزار');
  await phone.goOffline();
  // A mark on window is lost with a full page load, so finding it at the end proves that the app
  // went on running.
  await phone.page.evaluate(() => Object.assign(window, { isStillOpen: true }));
  await hands.open('/app/admin/currencies');
  await hands.button('تلاش دوباره').waitFor();
  expect(await phone.page.evaluate(() => 'isStillOpen' in window)).toBe(true);
});
