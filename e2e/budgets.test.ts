// Budgets hold what was spent against what was planned: at once, without a network, and month by month.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { openWorld, recordExpense, type World } from './world.ts';

const mobile = '09121234591';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  world.register(mobile);
});
afterAll(() => world.close());

const categoryId = (name: string) =>
  String(world.recordsOf(mobile, 'transaction-category').find((category) => category.name === name)!.id);

test('a family sets caps, spends on the way and plans the next month', async () => {
  const bought = {
    ...{ mablagh: '5000000', currencyId: tomanCurrencyId, transactionType: 'hazine' },
    ...{ tarikh: new Date().toISOString(), categoryId: categoryId('سوپرمارکت') },
  };
  const { db } = world.server;
  db.transaction(() =>
    changeRecords(db, findPersonByMobile(db, mobile)!.id, [{ kind: 'transaction', id: 'shop', doc: bought }]),
  );
  const phone = await world.newPhone();
  const { page } = phone;
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
  const shows = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first().waitFor();
  const dialog = (name: string) => page.getByRole('dialog', { name, exact: true });
  const openLink = async (link: string) => {
    await page.evaluate(
      (address) => (window as unknown as { varnuPhone: { openLink(link: string): void } }).varnuPhone.openLink(address),
      link,
    );
    await page.waitForURL((url) => url.pathname === link.split('?')[0]);
  };
  const addBudget = async (category: string, amount: number) => {
    await openLink(`/app/budgets?suggest=${categoryId(category)}&amount=${amount}`);
    const form = dialog('بودجه‌ی جدید');
    await form.getByRole('button', { name: 'ذخیره' }).click();
    await form.waitFor({ state: 'detached' });
  };

  await phone.signIn(mobile);
  await addBudget('خوراک خانه', 10_000_000);
  await shows('۵۰٪ مصرف شده');
  await addBudget('سوپرمارکت', 6_000_000);
  await button('خوراک خانه › سوپرمارکت').waitFor();
  // The smaller budget is a part of the larger one.
  await shows('۵۰٪ مصرف شده');
  await shows('۵٬۰۰۰٬۰۰۰ تومان');

  await phone.goOffline();
  await openLink('/app/home');
  await recordExpense(phone, 'نان', '1000000');
  await openLink('/app/budgets');
  await shows('۶۰٪ مصرف شده');
  await shows('۴٬۰۰۰٬۰۰۰ تومان');

  await phone.context.setOffline(false);
  await button('بعدی').click();
  await button('خوراک خانه').click();
  await button('ویرایش بودجه').click();
  const change = dialog('ویرایش بودجه');
  await change.getByLabel('مبلغ بودجه').fill('12000000');
  await change.getByText('فعال', { exact: true }).click();
  await change.getByRole('button', { name: 'ذخیره' }).click();
  await shows('غیرفعال (۱)');
  await button('قبلی').click();
  await shows('۶۰٪ مصرف شده');
  expect(phone.errors).toEqual([]);
});
