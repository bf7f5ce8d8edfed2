// The people with whom the demo family has something to settle: cheques, debts, and the money of a cheque that was cashed
// without anybody telling the app.
import { dayMs } from '#core/model/day-number.ts';
import { addJalaliMonths, toJalali } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';

/**
 * Spread into each amount of this file, whose `mablagh` is a string of tomans.
 */
const inTomans = { currencyId: tomanCurrencyId };

/**
 * The people stand before the debts, which point to them by ids built from the same `person …`
 * names.
 */
export const debtsAndCheques = (household: Household): Change[] => [
  ...people(household),
  ...cheques(household),
  ...debts(household),
];

/**
 * `key` serves for the id alone. The number of 'mina' is also the one in goals.ts and groups.ts,
 * so a change has to be made in all three.
 */
const contacts = [
  { key: 'reza', firstName: 'رضا', lastName: 'کاظمی', phoneNumbers: ['09120000101'] },
  { key: 'mina', firstName: 'مینا', lastName: 'صالحی', phoneNumbers: ['09120000102'] },
  { key: 'landlord', firstName: 'آقای', lastName: 'فتحی', phoneNumbers: ['09120000103'] },
  { key: 'school', firstName: 'دبستان', lastName: 'نور', phoneNumbers: [] },
];

/**
 * Takes the key out, so the stored document holds just the names and numbers.
 */
const people = ({ id }: Household): Change[] =>
  contacts.map(({ key, ...doc }) => ({ kind: 'contract', id: id(`person ${key}`), doc }));

/**
 * Returns a new date and leaves the given one alone, which matters because `until` is used again
 * and again. Negative days lead back.
 */
const daysFrom = (date: Date, days: number) => new Date(date.getTime() + days * dayMs);

/**
 * Due dates are counted from `until`, so some cheques are always ahead and others past, whenever
 * the data is made.
 */
function cheques({ id, account, category, until }: Household): Change[] {
  // Part of the ids: within one Jalali year they stay the same, and in the next one the cheques
  // are new records.
  const year = toJalali(until).year;
  // Builds one cheque, issued three Jalali months before it is due. `more` is spread last and may
  // replace what is set here.
  const cheque = (name: string, days: number, toman: number, more: Doc): Change => {
    const due = daysFrom(until, days);
    const doc = {
      tarikhSarRasid: due.toISOString(),
      tarikhSodur: addJalaliMonths(due, -3).toISOString(),
      mablagh: String(toman),
      ...inTomans,
      ...more,
    };
    return { kind: 'chek', id: id(`cheque ${name} ${year}`), doc };
  };
  // Written cheques name the account they are drawn on from the start. Of the received ones, just
  // the motorbike's does.
  const written = { chekType: 'pardakhti', bank: 'melli', hesabBankiId: account('home') };
  const received = { chekType: 'daryafti', bank: 'sepah' };
  // The fridge's cheque, 40 days past due, is marked as settled. The motorbike's was due 3 days
  // ago and has no state, though the transaction at the end brings the same 8,000,000 into the
  // same account a day later. Amount, account and days of these two belong together and should be
  // changed together.
  return [
    cheque('school', 17, 24e6, { ...written, shomareChek: '418802', tarafHesabName: 'دبستان نور' }),
    cheque('sofa', 48, 32e6, { ...written, shomareChek: '418803', tarafHesabName: 'مبل فروشی' }),
    cheque('fridge', -40, 19e6, {
      ...written,
      shomareChek: '418801',
      tarafHesabName: 'لوازم خانگی',
      vaziat: 'vosul_shode',
    }),
    cheque('book', 9, 14e6, { ...received, shomareChek: '905117', tarafHesabName: 'مینا صالحی' }),
    cheque('motorbike', -3, 8e6, {
      ...received,
      bank: 'mellat',
      shomareChek: '771240',
      tarafHesabName: 'رضا کاظمی',
      hesabBankiId: account('home'),
    }),
    {
      kind: 'transaction',
      id: id(`cashed motorbike ${year}`),
      doc: {
        mablagh: '8000000',
        ...inTomans,
        transactionType: 'daramad',
        tarikh: daysFrom(until, -2).toISOString(),
        categoryId: category('سایر درآمدها'),
        hesabBankiId: account('home'),
        description: 'واریز چک',
        tags: [],
        includeInReport: true,
        source: 'sms',
      },
    },
  ];
}

function debts({ id, account, until }: Household): Change[] {
  // Negative for what is already past, such as the debt that fell due two days ago.
  const inDays = (days: number) => daysFrom(until, days).toISOString();
  // The id comes from the name alone, so the payment below can refer to a debt as `debt reza`.
  const debt = (name: string, doc: Doc): Change => ({
    kind: 'talab',
    id: id(`debt ${name}`),
    doc: { ...inTomans, ...doc },
  });
  // The payment of 5,000,000 belongs to the debt of 15,000,000 and leaves 10,000,000 of it open.
  return [
    debt('reza', {
      no: 'talab',
      mablagh: '15000000',
      mokhatabId: id('person reza'),
      sarResid: inDays(25),
      tozihat: 'برای تعمیر موتور',
    }),
    debt('mina', {
      no: 'bedehi',
      mablagh: '6500000',
      mokhatabId: id('person mina'),
      sarResid: inDays(6),
      tozihat: 'سهم کادوی تولد',
    }),
    debt('landlord', {
      no: 'bedehi',
      mablagh: '3000000',
      mokhatabId: id('person landlord'),
      sarResid: inDays(-2),
      tozihat: 'سهم تعمیر آسانسور',
    }),
    {
      kind: 'talab-pardakht',
      id: id('payment of reza'),
      doc: { talabId: id('debt reza'), tarikh: inDays(-12), mablagh: '5000000', hesabBankiId: account('home') },
    },
  ];
}
