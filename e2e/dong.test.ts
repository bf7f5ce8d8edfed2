// Two households share a trip: what one paid, what the other pays back, and what both see of it, also without a network.
import { expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { addMember, saveGroup } from '#server/features/dong/groups.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { fillInExpense, handsOf } from './world.ts';

const [hers, his] = ['09121234601', '09121234602'];

/** Who founded it shares it with somebody. */
function provideGroup(title: string, mobile: string) {
  const { db } = world.server;
  const id = newId();
  db.transaction(() => {
    saveGroup(db, { id, title, createdById: findPersonByMobile(db, mobile)!.id });
    for (const [member, displayName] of [
      [mobile, 'نرگس'],
      ['09121234604', 'سارا'],
    ] as const) {
      addMember(db, { dongId: id, mobile: member, displayName, status: 'accepted', isOwner: member === mobile });
    }
  });
}

test('a bill is split to the rial, paid back once, and never looks settled while it is not', async () => {
  const [narges, reza] = [await world.newPhone(), await world.newPhone()];
  const [she, he] = [handsOf(narges), handsOf(reza)];
  await narges.signIn(hers!, '/app/dong');
  await she.press('گروه دنگ جدید');
  await she.sheet('گروه دنگ جدید').getByLabel('عنوان گروه').fill('سفر شمال');
  await she.sheet('گروه دنگ جدید').getByRole('button', { name: 'ذخیره' }).click();
  await she.press('سفر شمال');

  for (const [name, mobile] of [
    ['رضا', '۰۹۱۲۱۲۳۴۶۰۲'],
    ['مینا', '+98 912 123 4603'],
  ] as const) {
    await she.press('افزودن عضو');
    const sheet = she.sheet('افزودن عضو');
    await sheet.getByLabel('نام عضو').fill(name);
    await sheet.getByLabel('شماره موبایل').fill(mobile);
    await sheet.getByRole('button', { name: 'ذخیره' }).click();
    await sheet.waitFor({ state: 'detached' });
  }
  await she.press('هزینه');
  const form = she.sheet('هزینه‌ی جدید');
  await form.getByLabel('عنوان').fill('ویلا');
  await form.getByLabel('مبلغ کل').fill('1000000');
  // She thinks in tomans, and sees what her rials are in them.
  await form.getByText('۱۰۰٬۰۰۰ تومان').waitFor();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await she.shows('۶۶۶٬۶۶۷ ریال');

  // He follows the link of the message, signs up there, and becomes the member that waits for him.
  const [link] = /http\S+/.exec(world.server.network.lastTo(his!)!.body)!;
  world.register(his!);
  await reza.page.goto(link);
  await he.press('ورود به وارنو');
  await reza.page.getByLabel('شماره موبایل').fill(his!);
  await he.press('ورود به وارنو');
  await he.shows('کد تأیید ارسال شد به');
  await reza.page.keyboard.type(await world.lastCode(his!));
  await he.press('پیوستن به گروه');
  await he.shows('۳ عضو');
  await he.press('ویلا');
  const settlement = he.sheet('ویلا');
  await settlement.getByRole('button', { name: 'نصف' }).click();
  world.server.faults.plan({ path: '/dong-transaction/pay/', times: 1, lose: 'answer' });
  await settlement.getByRole('button', { name: 'ثبت پرداخت' }).click();
  await settlement.getByText('۱۶۶٬۶۶۶ ریال').first().waitFor();
  // Another tap pays nothing more.
  await he.shows('پرداخت ثبت شد');
  expect(await settlement.getByLabel('مبلغ پرداخت').inputValue()).toBe('');
  // It costs him something once an account has paid it.
  await he.press('ثبت هزینه');
  const cost = he.sheet('تراکنش جدید');
  expect(await cost.getByLabel('مبلغ').inputValue()).toBe('۱۶۶٬۶۶۷');
  await cost.getByRole('button', { name: 'انصراف' }).click();
  // Her open page follows by itself.
  await she.shows('۵۰۰٬۰۰۰ ریال');

  // What she records in tomans is shared in rials. Of two groups she is asked for the right one at once.
  provideGroup('هم‌خانه‌ها', hers!);
  await narges.page.goto(`${world.home}/app/home`);
  const dinner = await fillInExpense(narges.page, 'شام', '12000');
  await dinner.getByRole('button', { name: 'گزینه‌های پیشرفته' }).click();
  await dinner.getByText('تبدیل به هزینه‌ی دنگ').click();
  await she.sheet('گروه دنگ').getByRole('option', { name: 'سفر شمال' }).click();
  await dinner.getByRole('button', { name: 'ذخیره‌ی هزینه‌ی دنگ' }).click();
  await she.shows('هزینه‌ی دنگ ساخته شد');
  expect(world.recordsOf(hers!, 'transaction')).toMatchObject([
    { mablagh: '12000', dongTransactionId: expect.any(String) },
  ]);
  await he.shows('۱۲۰٬۰۰۰ ریال');
  // It was more: what the others owe is corrected with it.
  await she.open('/app/transactions');
  await she.press(/شام/);
  const corrected = she.sheet('ویرایش تراکنش');
  await corrected.getByLabel('مبلغ').fill('15000');
  await corrected.getByRole('button', { name: 'ذخیره' }).click();
  await she.press('اصلاح دنگ');
  await she.sheet('ویرایش هزینه').getByRole('button', { name: 'ذخیره' }).click();
  await he.shows('۱۵۰٬۰۰۰ ریال');

  await reza.goOffline();
  await reza.page.goto(`${world.home}/app/dong`);
  await he.shows('وضعیت دنگ: بدهکاری');
  await he.shows('۲۱۶٬۶۶۶ ریال');
});
