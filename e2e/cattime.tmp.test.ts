/*
 * Plays a story of categories made offline and merged after reconnecting, and notes the time after
 * nearly each step. It opens and closes a world of its own instead of taking the shared one. Each
 * note appends a label and the rounded milliseconds of performance.now to one file under /tmp, so
 * the difference between two neighbouring lines is the duration of what ran between them. The
 * steps depend on each other: the merge needs the child category that was made offline and has
 * since reached the server.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openWorld, recordExpense, type World } from './world.ts';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
// Runs after a failed test as well, so the world does not stay open.
afterAll(() => world.close());

test('categories are made and ordered offline, and one goes with its expenses into another', async () => {
  const phone = await world.newPhone();
  const { page, context } = phone;
  const mobile = '09121234568';
  // Reads the server and not the page, so it gives undefined until the phone's changes have
  // arrived.
  const categoryOf = (name: string) =>
    world.recordsOf(mobile, 'transaction-category').find((category) => category.name === name);
  // A text has to match the whole name. Otherwise 'حذف' would also find 'انتقال و حذف دسته', and a
  // click on several matches fails. A pattern decides for itself how much it matches.
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: typeof name === 'string' }).click();
  const sheet = page.getByRole('dialog');
  const create = async (name: string) => {
    await sheet.getByLabel('نام', { exact: true }).fill(name);
    await press('ذخیره');
    // Waits until the form is gone, so the next press cannot meet it while it closes.
    await sheet.waitFor({ state: 'detached' });
  };
  await phone.signIn(mobile);
  // The write is synchronous, so the line is on disk before the next step begins. The file is
  // created when absent, but its directory is not: without /tmp/cat this throws and the test
  // fails. Later runs append to the same file, and as the clock starts anew with each process,
  // only times of one run can be compared.
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `23 ${Math.round(performance.now())}\n`);
  await recordExpense(phone, 'نان سنگک', '250000');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `24 ${Math.round(performance.now())}\n`);
  await page.goto('/app/categories');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `25 ${Math.round(performance.now())}\n`);
  await page.getByText('خوراک خانه').first().waitFor();
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `26 ${Math.round(performance.now())}\n`);

  await context.setOffline(true);
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `28 ${Math.round(performance.now())}\n`);
  await press('دسته‌ی جدید');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `29 ${Math.round(performance.now())}\n`);
  await create('باغچه');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `30 ${Math.round(performance.now())}\n`);
  await press('زیردسته‌ی جدید در باغچه');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `31 ${Math.round(performance.now())}\n`);
  await create('گل');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `32 ${Math.round(performance.now())}\n`);
  await page.getByRole('button', { name: 'جابه‌جایی باغچه با کلیدهای بالا و پایین' }).press('ArrowUp');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `33 ${Math.round(performance.now())}\n`);
  // The page has shown all these changes already, while the server must not know them yet.
  expect(categoryOf('باغچه')).toBeUndefined();
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `34 ${Math.round(performance.now())}\n`);

  await context.setOffline(false);
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `36 ${Math.round(performance.now())}\n`);
  // The first half is needed: as long as neither category has arrived, both sides of the
  // comparison are undefined and would count as equal.
  const isPlanted = () => !!categoryOf('گل') && categoryOf('گل')?.parentId === categoryOf('باغچه')?.id;
  // The phone sends its changes in its own time after reconnecting, so this waits up to 15
  // seconds.
  await expect.poll(isPlanted, { timeout: 15_000 }).toBe(true);
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `38 ${Math.round(performance.now())}\n`);
  // filter returns a new array, so sorting it leaves the records as they were. Only top-level
  // expense categories are compared, since a child has its place within its parent.
  const last = world
    .recordsOf(mobile, 'transaction-category')
    .filter(({ type, parentId }) => type === 'hazine' && !parentId)
    .sort((a, b) => (a.sortOrder as number) - (b.sortOrder as number))
    .at(-1);
  expect(last?.name).not.toBe('باغچه');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `44 ${Math.round(performance.now())}\n`);

  // Moves the bread expenses to the child category and deletes bread, ending while the undo is
  // still on offer.
  const replaceBread = async () => {
    await press('کارهای دیگر با نان');
    await press('حذف');
    await press(/^انتقال تراکنش‌ها به دسته‌ی دیگر/);
    await sheet.getByRole('button', { name: 'باغچه › گل' }).click();
    await press('انتقال و حذف دسته');
    await page.getByText('دسته «نان» حذف شد').waitFor();
  };
  await replaceBread();
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `54 ${Math.round(performance.now())}\n`);
  await press('بازگرداندن');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `55 ${Math.round(performance.now())}\n`);
  // The undo has worked once bread is listed again, and only then can the second round find its
  // button.
  await page.getByRole('button', { name: 'کارهای دیگر با نان' }).waitFor();
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `56 ${Math.round(performance.now())}\n`);
  await replaceBread();
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `57 ${Math.round(performance.now())}\n`);
  // The message stays while the pointer rests on it.
  await page.mouse.move(0, 0);
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `59 ${Math.round(performance.now())}\n`);
  // The deletion may reach the server only when the time for an undo is over, hence the long
  // limit.
  await expect.poll(() => categoryOf('نان'), { timeout: 15_000 }).toBeUndefined();
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `60 ${Math.round(performance.now())}\n`);
  // The expense recorded at the start is the only one here, so the first record is the one that
  // was moved.
  expect(world.recordsOf(mobile, 'transaction')[0]?.categoryId).toBe(categoryOf('گل')?.id);
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `61 ${Math.round(performance.now())}\n`);
  await page.goto('/app/transactions');
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `62 ${Math.round(performance.now())}\n`);
  await page.getByText('باغچه › گل').waitFor();
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `63 ${Math.round(performance.now())}\n`);
  // Errors gathered by the phone during the whole story fail the test here, even if each step went
  // through.
  expect(phone.errors).toEqual([]);
  (await import('node:fs')).appendFileSync('/tmp/cat/times', `64 ${Math.round(performance.now())}\n`);
});
