// Budgets hold what was spent against what was planned: at once, without a network, and month by month.
import { tomanCurrencyId } from '#core/model/money.ts';
import { test, world } from './road.ts';
import { recordExpense } from './world.ts';

const mobile = '09121234591';

world.register(mobile);

/**
 * Finds the id by the category's name, which works only after the registration above has given
 * this person categories.
 */
const categoryId = (name: string) =>
  String(world.recordsOf(mobile, 'transaction-category').find((category) => category.name === name)!.id);

test('a family sets caps, spends on the way and plans the next month', async ({ phone, hands }) => {
  // Dated now, so that it falls into the current month, and written before the sign-in, so that
  // the phone starts with it.
  const bought = {
    mablagh: '5000000',
    currencyId: tomanCurrencyId,
    transactionType: 'hazine',
    tarikh: new Date().toISOString(),
    categoryId: categoryId('سوپرمارکت'),
  };
  world.write(mobile, { kind: 'transaction', id: 'shop', doc: bought });
  const { button, press, shows, sheet, open } = hands;
  const addBudget = async (category: string, amount: number) => {
    // The address fills in category and amount, which leaves only the saving to do.
    await open(`/app/budgets?suggest=${categoryId(category)}&amount=${amount}`);
    const form = sheet('بودجه‌ی جدید');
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
  // What is left of the larger budget: 10,000,000 less 5,000,000.
  await shows('۵٬۰۰۰٬۰۰۰ تومان');

  await phone.goOffline();
  await open('/app/home');
  // Bread belongs to the larger budget too: 6,000,000 of 10,000,000 is 60%, and 4,000,000 are
  // left, all worked out on the phone.
  await recordExpense(phone, 'نان', '1000000');
  await open('/app/budgets');
  await shows('۶۰٪ مصرف شده');
  await shows('۴٬۰۰۰٬۰۰۰ تومان');

  await phone.context.setOffline(false);
  await press('بعدی');
  await press('خوراک خانه');
  await press('ویرایش بودجه');
  const change = sheet('ویرایش بودجه');
  await change.getByLabel('مبلغ بودجه').fill('12000000');
  await change.getByText('فعال', { exact: true }).click();
  await change.getByRole('button', { name: 'ذخیره' }).click();
  await shows('غیرفعال (۱)');
  // The cap of 12,000,000 was set for the next month only. Had it reached back, this month would
  // show 50% instead of 60%.
  await press('قبلی');
  await shows('۶۰٪ مصرف شده');
});
