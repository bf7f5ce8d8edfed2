/*
 * Takes one phone through a long tidying session and checks after the main steps that it agrees
 * with the server. Purchases are written on the server first; then categories are merged while an
 * answer gets lost, a leftover is sorted without a network, and several rows are deleted, restored
 * and deleted again. `kept` and `shown` put the server's records and the phone's rows into the
 * same wording, so one sorted list can be expected of both. Every step builds on the records the
 * one before has left.
 */
import { expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { test, world } from './road.ts';

const mobile = '09121234580';

const categories = () => new Map(world.recordsOf(mobile, 'transaction-category').map((doc) => [doc.id, doc]));

/**
 * Writes `count` equal purchases to the server. The person must be registered and the category
 * name must exist, as both lookups take a result for granted.
 */
function buy(title: string, category: string, count: number) {
  const categoryId = [...categories().values()].find(({ name }) => name === category)!.id;
  const [account] = world.recordsOf(mobile, 'hesab-banki');
  const doc = {
    description: title,
    categoryId,
    hesabBankiId: account!.id,
    mablagh: '500000',
    transactionType: 'hazine',
  };
  // A function, so that each purchase gets an id of its own; with a shared id the copies would be
  // one record.
  const purchase = () => ({ kind: 'transaction', id: newId(), doc: { ...doc, tarikh: new Date().toISOString() } });
  world.write(mobile, ...Array.from({ length: count }, purchase));
}

/** What the server keeps, as the list on the phone words it. */
function kept() {
  const byId = categories();
  const nameOf = (id: unknown) => byId.get(id)?.name;
  return world
    .recordsOf(mobile, 'transaction')
    .map(({ categoryId, description }: Doc) => {
      const parent = nameOf(byId.get(categoryId)?.parentId);
      return `${parent ? `${parent} › ` : ''}${nameOf(categoryId)}: ${description}`;
    })
    .sort();
}

test('tidying up, choosing many, deleting and taking back leave the phone and the server with the same', async ({
  phone,
  hands,
}) => {
  const { page, context } = phone;
  const { press } = hands;
  const rows = page.locator('main section li');
  const shown = async () => {
    // The first two lines of a row are its category and its title; joined with a colon they read
    // like a line of `kept`. What follows, such as the amount, is left out.
    const texts = await rows.allInnerTexts();
    return texts.map((text) => text.split('\n').slice(0, 2).join(': ')).sort();
  };
  /** Both sides agree on this, whatever happened on the way. */
  const expectEverywhere = async (...expected: readonly string[]) => {
    // The server is awaited before the page is loaded anew. Both lists are sorted, so order does
    // not matter, but the number of equal lines does.
    await expect.poll(kept).toEqual(expected.toSorted());
    await page.goto('/app/transactions');
    await expect.poll(shown).toEqual(expected.toSorted());
  };
  const bread = 'خوراک خانه › نان: سنگک';
  const coffee = 'بیرون‌بر و رستوران › کافه: قهوه';

  world.register(mobile);
  // Seven records in all: three loaves under bread and one under supermarket, two couriers and a
  // coffee. The stray loaf is the one to be moved.
  buy('سنگک', 'نان', 3);
  buy('سنگک', 'سوپرمارکت', 1);
  buy('پیک', 'سایر هزینه‌ها', 2);
  buy('قهوه', 'کافه', 1);
  await phone.signIn(mobile);

  // One title lies in two categories; the answer to the change gets lost on its way.
  await page.goto('/app/suggestions');
  // The phone does not learn that its change arrived. Whatever it sends again, the list must still
  // hold seven records with the loaf moved.
  world.server.faults.plan({ path: '/sync/push', lose: 'answer', times: 1 });
  await press(/^یکدست‌سازیِ دسته‌ها/);
  await press('ببین و جابه‌جا کن');
  await press('انتقالِ ۱ تا به «نان»');
  await page.getByText('۱ تراکنش جابه‌جا شد').waitFor();
  const misc = 'سایر هزینه‌ها: پیک';
  await expectEverywhere(bread, bread, bread, bread, misc, misc, coffee);

  // Without a network one gets its category, and the other is left as it is.
  await phone.goOffline();
  await press(/۲ تراکنشِ متفرقه/);
  await press('یه دسته‌ی دیگه');
  await page.getByRole('dialog', { name: 'دسته' }).getByRole('button', { name: 'تاکسی', exact: true }).click();
  await press('رد شو');
  await press('اعمالِ ۱ تغییر');
  await press('تمام');
  // The waiting change has to outlive a reload without a network, so it must lie in the phone's
  // storage and not just in the page.
  await page.reload();
  await page.getByText('در انتظار همگام‌سازی').waitFor();
  await context.setOffline(false);
  const taxi = 'رفت‌وآمد › تاکسی: پیک';
  await expectEverywhere(bread, bread, bread, bread, misc, taxi, coffee);
  // One courier still has the catch-all category, but having been skipped it is not offered again.
  expect(await page.getByText('تراکنشِ متفرقه').count()).toBe(0);

  const deleteBread = async () => {
    const loaves = rows.filter({ hasText: 'سنگک' });
    // The right click starts choosing with the first loaf, the plain clicks add the next two.
    // Three of seven go, so four rows remain.
    await loaves.first().click({ button: 'right' });
    for (const index of [1, 2]) await loaves.nth(index).click();
    await press('حذف');
    await page.getByText('۳ تراکنش حذف شد').waitFor();
    expect(await rows.count()).toBe(4);
  };
  await deleteBread();
  // Taking back must return all three rows, and the second deletion shows that they can be chosen
  // again afterwards.
  await press('بازگرداندن');
  await expect.poll(() => rows.count()).toBe(7);
  await deleteBread();
  // The message stays while the pointer rests on it.
  await page.mouse.move(0, 0);
  await expectEverywhere(bread, misc, taxi, coffee);
});
