// A household of a few days, of which nobody knows what comes in: home says what is known, and asks once.
import { startOfDay } from '#core/model/day-number.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { test, world } from './road.ts';

const mobile = '09123000091';
const toman = { currencyId: tomanCurrencyId };
const day = (ahead: number) => startOfDay(Date.now(), ahead).toISOString();

test('who says when money comes and how much is told what a day may cost', async ({ phone, hands }) => {
  world.register(mobile);
  // The same purchase of 400,000 is written for today and the three days before, which gives the
  // household spending but no income.
  const bought = {
    transactionType: 'hazine',
    hesabBankiId: 'card',
    includeInReport: true,
    mablagh: '400000',
    ...toman,
  };
  // 90,000,000 on the card easily covers the cheque of 6,000,000 in nine days, so home can name
  // that due date without a warning, while the missing income makes it ask.
  world.write(
    mobile,
    { kind: 'hesab-banki', id: 'card', doc: { name: 'کارت', noe: 'card', mojodiAvaliye: '90000000', ...toman } },
    ...[0, 1, 2, 3].map((ago) => ({
      kind: 'transaction',
      id: `bread ${ago}`,
      doc: { ...bought, tarikh: new Date(Date.now() - ago * 86_400_000).toISOString() },
    })),
    {
      kind: 'chek',
      id: 'school',
      doc: { tarikhSarRasid: day(9), mablagh: '6000000', hesabBankiId: 'card', tarafHesabName: 'مدرسه', ...toman },
    },
  );
  await phone.signIn(mobile);
  await hands.shows(/دمِ دستته؛ سررسید بعدی ۹ روز دیگه‌ست/);
  const question = phone.page.getByText('بگو پولت کی می‌رسه و چقدر');
  // The click goes to the parent of the text.
  await question.locator('..').click();
  const form = hands.sheet('پولت کی می‌رسه، و چقدر؟');
  await form.getByLabel('درآمدِ ماهانه').fill('30000000');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  // The wording and the amount may vary with the day, so one of several phrases followed by a
  // digit is enough.
  await hands.shows(/(?:فقط روزی|می‌تونی روزی|برای امروز فقط|امروز می‌تونی) [۰-۹]/);
  await question.waitFor({ state: 'detached' });
});
