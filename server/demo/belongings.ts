// What the demo family keeps in the app beside its payments: people, recurring payments, a loan, cheques and debts.
import { addJalaliMonths, addMonths, jalaliToDate, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import type { Change } from '../changes.ts';
import { assets, priceAt } from '../market.ts';
import { type News, notificationOf } from '../notifications.ts';
import { type Due, dues, type Purse } from './habits.ts';
import type { Payment } from './life.ts';

export interface Household {
  /** The id of a thing, the same at every start. */
  id(thing: string): string;
  account(purse: Purse): string;
  category(name: string): string | undefined;
  /** Their transactions go by the payments' keys. */
  readonly payments: readonly Payment[];
  readonly since: Date;
  readonly until: Date;
}

const dayMs = 86_400_000;
const inTomans = { currencyId: tomanCurrencyId };

export function belongingsOf(household: Household): Change[] {
  return [
    ...recurring(household),
    loan(household),
    ...people(household),
    ...cheques(household),
    ...debts(household),
    ...gold(household),
    ...goals(household),
    ...news(household),
  ];
}

/** The first time that it falls due after the given moment. */
function nextDue({ day, months }: Due, after: Date): Date {
  for (let month = yearMonthOf(after); ; month = addMonths(month, 1)) {
    const date = jalaliToDate(month.year, month.month, day);
    if (date > after && (!months || months.includes(month.month))) return date;
  }
}

export const ruleId = (household: Household, due: Due) => household.id(`rule ${due.title}`);

function recurring(household: Household): Change[] {
  const { payments, since, until, account, category } = household;
  return dues
    .filter(({ rule }) => rule)
    .map((due) => {
      const last = payments.findLast((payment) => payment.due === due);
      const doc = {
        title: due.title,
        transactionType: last?.type ?? 'hazine',
        mablagh: String(last?.toman ?? due.toman),
        ...inTomans,
        categoryId: category(due.category),
        hesabBankiId: account(due.from),
        interval: 'mahane',
        intervalCount: 1,
        startDate: nextDue(due, since).toISOString(),
        nextRunAt: nextDue(due, until).toISOString(),
        lastRunAt: last?.at.toISOString(),
        confirmMode: 'manual',
      };
      return { kind: 'recurring-transaction', id: ruleId(household, due), doc };
    });
}

function loan({ id, account, payments, since, until }: Household): Change {
  const due = dues.find(({ title }) => title === 'قسط وام خودرو')!;
  const paid = payments.filter((payment) => payment.due === due);
  const count = 48;
  const each = paid[0]?.toman ?? due.toman;
  const first = nextDue(due, since);
  const doc = {
    title: 'وام خودرو',
    aghsatType: 'banki',
    tarafNoe: 'banki',
    jahat: 'bedehi',
    hesabBankiId: account(due.from),
    mablaghKol: String(each * count),
    ...inTomans,
    tedadAghsatPardakhtShode: paid.length,
    mablaghPardakhtShode: String(each * paid.length),
    aghsatBanki: {
      teadadAghsat: count,
      mablahgEachAghsat: String(each),
      mablaghVam: String(Math.round((each * count) / 1.42 / 1e6) * 1e6),
      soodDarsad: '18',
      tarikhAvalinSarresid: first.toISOString(),
      bazPardakhtType: 'mahane',
      tarikhNextAghsat: nextDue(due, until).toISOString(),
      enableReminder: true,
    },
    items: paid.map((payment) => ({
      id: id(`installment ${payment.key}`),
      tarikhPardakht: payment.at.toISOString(),
      mablagh: String(payment.toman),
      status: 'paid',
      transactions: [{ mablagh: String(payment.toman), transactionId: id(payment.key) }],
    })),
  };
  return { kind: 'aghsat', id: id('car loan'), doc };
}

const contacts = [
  { key: 'reza', firstName: 'رضا', lastName: 'کاظمی', phoneNumbers: ['09120000101'] },
  { key: 'mina', firstName: 'مینا', lastName: 'صالحی', phoneNumbers: ['09120000102'] },
  { key: 'landlord', firstName: 'آقای', lastName: 'فتحی', phoneNumbers: ['09120000103'] },
  { key: 'school', firstName: 'دبستان', lastName: 'نور', phoneNumbers: [] },
];

const people = ({ id }: Household): Change[] =>
  contacts.map(({ key, ...doc }) => ({ kind: 'contract', id: id(`person ${key}`), doc }));

function cheques({ id, account, until }: Household): Change[] {
  const cheque = (name: string, days: number, toman: number, more: Doc): Change => {
    const sarResid = new Date(until.getTime() + days * dayMs);
    const doc = {
      tarikhSarRasid: sarResid.toISOString(),
      tarikhSodur: addJalaliMonths(sarResid, -3).toISOString(),
      mablagh: String(toman),
      ...inTomans,
      ...more,
    };
    return { kind: 'chek', id: id(`cheque ${name} ${toJalali(until).year}`), doc };
  };
  const written = { chekType: 'pardakhti', bank: 'melli', hesabBankiId: account('home') };
  return [
    cheque('school', 17, 24e6, { ...written, shomareChek: '418802', tarafHesabName: 'دبستان نور' }),
    cheque('sofa', 48, 32e6, { ...written, shomareChek: '418803', tarafHesabName: 'مبل فروشی' }),
    cheque('fridge', -40, 19e6, {
      ...written,
      shomareChek: '418801',
      tarafHesabName: 'لوازم خانگی',
      vaziat: 'vosul_shode',
    }),
    cheque('book', 9, 14e6, {
      chekType: 'daryafti',
      bank: 'sepah',
      shomareChek: '905117',
      tarafHesabName: 'مینا صالحی',
    }),
  ];
}

function debts({ id, account, until }: Household): Change[] {
  const inDays = (days: number) => new Date(until.getTime() + days * dayMs).toISOString();
  const debt = (name: string, doc: Doc): Change => ({
    kind: 'talab',
    id: id(`debt ${name}`),
    doc: { ...inTomans, ...doc },
  });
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
    {
      kind: 'talab-pardakht',
      id: id('payment of reza'),
      doc: { talabId: id('debt reza'), tarikh: inDays(-12), mablagh: '5000000', hesabBankiId: account('home') },
    },
  ];
}

/** What was bought of it whenever there was money to spare. */
function gold({ id, payments }: Household): Change[] {
  const asset = assets.find(({ code }) => code === 'gold_18k')!;
  return payments
    .filter(({ category }) => category === 'سرمایه‌گذاری')
    .map(({ key, at, toman }) => {
      const doc = {
        daraeiTypeId: asset.id,
        meghdar: ((toman * 10) / priceAt(asset.code, at.getTime())!).toFixed(3),
        mablaghKharid: String(toman),
        kharidCurrencyId: tomanCurrencyId,
        tarikhKharid: at.toISOString(),
      };
      return { kind: 'daraei', id: id(`gold ${key}`), doc };
    });
}

function goals({ id, until }: Household): Change[] {
  const inDays = (days: number) => new Date(until.getTime() + days * dayMs).toISOString();
  const goal = (name: string, doc: Doc): Change => ({
    kind: 'hadaf',
    id: id(`goal ${name}`),
    doc: { vaziat: 'faal', ...doc },
  });
  const deposit = (name: string, days: number, toman: number): Change => ({
    kind: 'hadaf-variz',
    id: id(`deposit ${name} ${days}`),
    doc: {
      hadafId: id(`goal ${name}`),
      tarikh: inDays(-days),
      noe: 'variz',
      vahedType: 'toman',
      meghdar: String(toman),
    },
  });
  return [
    goal('trip', {
      onvan: 'سفر کیش',
      icon: 'travel',
      vahedType: 'toman',
      meghdar: '90000000',
      tarikhHadaf: inDays(110),
      mahaneBarname: '9000000',
    }),
    ...[170, 140, 108, 80, 47, 16].map((days) => deposit('trip', days, 9e6)),
    goal('laptop', {
      onvan: 'لپ‌تاپ هستی',
      icon: 'laptop',
      vahedType: 'toman',
      meghdar: '65000000',
      tarikhHadaf: inDays(240),
    }),
    ...[95, 33].map((days) => deposit('laptop', days, 6e6)),
  ];
}

function news({ id, until }: Household): Change[] {
  const told = (name: string, hours: number, what: News, isRead = false): Change => {
    const at = new Date(until.getTime() - hours * 3_600_000);
    const doc = { ...notificationOf(what, at), ...(isRead && { readAt: at.toISOString() }) };
    return { kind: 'notification', id: id(`news ${name}`), doc };
  };
  return [
    told('cheque', 3, {
      event: 'chek.due',
      title: 'چک مینا صالحی نزدیک است',
      message: '۹ روز تا سررسید چک ۱۴ میلیون تومانی مانده است.',
      payload: { route: '/app/chek' },
    }),
    told('loan', 27, {
      event: 'aghsat.due',
      title: 'قسط وام خودرو',
      message: 'سررسید قسط این ماه نزدیک است.',
      payload: { route: '/app/aghsat' },
    }),
    told(
      'goal',
      380,
      {
        event: 'hadaf.milestone',
        type: 'success',
        title: 'نیمی از راه سفر کیش',
        message: 'بیش از نصف پول سفر را کنار گذاشته‌اید.',
        payload: { route: '/app/hadaf' },
      },
      true,
    ),
  ];
}
