// The office promises a reward, a household does something for it, and what was promised is paid, once.
import { provideStaff } from '#server/demo/staff.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

/**
 * The second of the staff stands for the office here, and gets a phone of its own for the admin
 * pages.
 */
const [, root] = provideStaff(world.server.db);
const { faults } = world.server;

test('a claim is paid what it was promised, once, though the answer was lost', async ({ phone, hands }) => {
  const desk = await world.phoneOf(root!, '/app/admin/padash-tarif');
  const { press, shows, sheet, open, button } = handsOf(desk);
  const fill = (title: string, name: string, text: string) => sheet(title).getByRole('textbox', { name }).fill(text);
  await press('پاداش جدید');
  await sheet('پاداش جدید').getByRole('radio', { name: 'دستی' }).click();
  await fill('پاداش جدید', 'عنوان', 'عکس از میز کارت');
  await fill('پاداش جدید', 'مبلغ', '5000');
  await sheet('پاداش جدید').getByRole('button', { name: 'ذخیره' }).click();
  await shows('۵٬۰۰۰ وارنوکوین');

  await phone.signIn('09125000311', '/app/padash');
  await hands.shows('عکس از میز کارت');
  // It stands before the others that are done by hand.
  await hands.press('انجام دادم');
  await phone.page.getByRole('dialog').getByRole('textbox').first().fill('میزم تمیز است');
  await phone.page
    .getByRole('dialog')
    .getByRole('button', { name: /ارسال|ثبت/ })
    .first()
    .click();
  await hands.shows('در انتظار بررسی');

  await button(/عکس از میز کارت/).click();
  // The claim was sent while the reward stood at 5,000. Lowering it to 500 now makes the two
  // amounts differ, so the wallet at the end tells which of them was paid.
  await fill('ویرایش پاداش', 'مبلغ', '500');
  await sheet('ویرایش پاداش').getByRole('button', { name: 'ذخیره' }).click();
  await shows('۵۰۰ وارنوکوین');

  await open('/app/admin/padash-darkhast');
  await shows('میزم تمیز است');
  await press(/۰۹۱۲۵۰۰۰۳۱۱/);
  await sheet('جزئیات درخواست').getByText('بدون عکس').waitFor();
  // The plan must stand before the button is pressed. It holds for one request: the server
  // approves, the phone hears nothing of it, and the next try gets its answer.
  faults.plan({ path: '/taeed', lose: 'answer', times: 1 });
  await press('تأیید و پرداخت');
  await desk.page.getByRole('alertdialog').getByRole('button', { name: 'تأیید و پرداخت' }).click();
  await shows('تأیید و پرداخت شد');
  await shows('درخواستی در این وضعیت نیست');
  await hands.open('/app/kifpool');
  // 5,000 is the amount at the time of the claim. The reward's new amount would give 500, and
  // paying for both tries 10,000.
  await hands.shows('۵٬۰۰۰');
});
