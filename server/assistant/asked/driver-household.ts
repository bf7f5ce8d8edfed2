// Another household than the demo's, so that nobody fits the assistant to one family: a taxi driver and a hairdresser in
// Isfahan, with money that comes in every day, eleven months in the app.
import { ymOf } from '#core/model/budgets/year-month.ts';
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { type InstallmentPayment, withPayment } from '#core/model/installments/payments.ts';
import { addJalaliMonths, addMonths, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { kind as budgetKind } from '#server/features/budgets/budgets.ts';
import { addPerson, editPerson, findPerson, type Person } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { listRecords } from '#server/store/records.ts';

/**
 * The day loop counts from this number down to 0, so 330 days get payments. Opening balances are
 * dated one day earlier still, which keeps them ahead of the oldest payment.
 */
const daysKept = 329;

/** What comes again and again: in so many of a hundred days one of the titles, between two sums in thousands of tomans. */
type Habit = readonly [
  percent: number,
  category: string,
  from: string,
  least: number,
  most: number,
  titles: readonly string[],
];
/**
 * Chances are drawn in list order, so adding, removing or moving a row shifts the draws that
 * follow it, and with them the sums that the questions quote as plain numbers. The third field is
 * an account's id name, not its title.
 */
const habits: readonly Habit[] = [
  [45, 'بنزین', 'taxi', 80, 210, ['بنزین']],
  [45, 'نان', 'pocket', 30, 80, ['نان تافتون', 'نان سنگک']],
  [17, 'سوپرمارکت', 'taxi', 120, 1300, ['ماست و پنیر', 'برنج', 'تخم‌مرغ']],
  [13, 'سوپرمارکت', 'elham', 120, 900, ['روغن', 'چای و قند', 'شوینده']],
  [12, 'گوشت و مرغ', 'elham', 450, 1600, ['گوشت چرخ‌کرده', 'مرغ', 'ماهی']],
  [16, 'میوه و سبزی', 'pocket', 90, 600, ['میوه', 'سبزی خوردن', 'سیب‌زمینی و پیاز']],
  [9, 'فرزند', 'elham', 280, 980, ['پوشک آرتین', 'شیرخشک آرتین', 'واکسن آرتین']],
  [5, 'رستوران', 'taxi', 250, 1400, ['بریانی', 'کباب', 'ساندویچ']],
  [3, 'آرایش و بهداشت', 'elham', 400, 2400, ['رنگ و اکسیدان', 'تیغ و شانه']],
];
/**
 * Same shape as the habits, but a row found in this list is booked as income. The day loop tells
 * the two apart by identity, so a row must not be shared between the lists.
 */
const earnings: readonly Habit[] = [
  [75, 'کار آزاد', 'taxi', 900, 2100, ['کارکرد تاکسی']],
  [12, 'کار آزاد', 'pocket', 300, 900, ['مسافر دربستی']],
  [16, 'کار آزاد', 'elham', 350, 3200, ['رنگ موی مشتری', 'کوتاهی مشتری', 'شینیون عروس']],
];
/** On a day of the month. */
const monthly: readonly (readonly [day: number, title: string, toman: number, category: string, from: string])[] = [
  [1, 'اجاره خانه', 9_500_000, 'اجاره', 'taxi'],
  [5, 'کمک به مادر', 1_500_000, 'هدیه و مهمانی', 'taxi'],
  [12, 'اینترنت خانه', 480_000, 'اینترنت', 'taxi'],
  [18, 'قبض برق', 340_000, 'برق', 'taxi'],
];
/**
 * Days are counted back from the moment of the run, so these keep their distance from today and
 * not their calendar date. None may be older than the opening balances, 330 days ago.
 */
const once: readonly (readonly [daysAgo: number, title: string, toman: number, category: string, from: string])[] = [
  [270, 'لباس عید', 7_300_000, 'پوشاک', 'elham'],
  [200, 'چهار حلقه لاستیک', 14_800_000, 'سرویس و تعمیر خودرو', 'taxi'],
  [150, 'هتل مشهد', 7_400_000, 'سفر', 'taxi'],
  [121, 'تعویض روغن', 1_250_000, 'سرویس و تعمیر خودرو', 'taxi'],
  [88, 'بیمه شخص ثالث', 6_850_000, 'بیمه', 'taxi'],
  [62, 'دندان‌پزشکی الهام', 6_200_000, 'پزشک', 'elham'],
  [44, 'تعویض روغن', 1_480_000, 'سرویس و تعمیر خودرو', 'taxi'],
  [30, 'کادو عروسی خواهرم', 5_000_000, 'هدیه و مهمانی', 'elham'],
  [15, 'کلاچ پژو', 8_700_000, 'سرویس و تعمیر خودرو', 'taxi'],
  [9, 'دکتر آرتین', 650_000, 'پزشک', 'elham'],
  [3, 'جاروبرقی', 9_900_000, 'وسایل خانه', 'elham'],
];

/** Their life until now. The phone is Saeed's. */
export function provideDriver(db: Database): Person {
  const person = addPerson(db, '09130000000');
  editPerson(db, person.id, { firstName: 'سعید', lastName: 'رحیمی' });
  // One name gives one id within this person, and that is how records refer to each other before
  // any is stored. The kind is not part of the name here, so an account, a goal and a loan must
  // not share one: 'house' is the goal, 'box' the savings account.
  const id = (thing: string) => idOf(person.id, thing);
  const now = new Date();
  const inDays = (days: number) => new Date(now.getTime() + days * dayMs).toISOString();
  // Looked up by the category's name as the person's records spell it. A name that is not there
  // yields undefined, and the payment would carry no category, without any error.
  const categories = new Map(listRecords(db, person.id, 'transaction-category').map(({ id, doc }) => [doc.name, id]));
  const of = (kind: string, name: string, doc: Doc): Change => ({
    ...{ kind, id: id(name) },
    doc: { currencyId: tomanCurrencyId, ...doc },
  });
  // The opening balance is text with a zero appended: 1_200_000 becomes '12000000', ten times the
  // toman figure. The other amounts in this function are written without that zero.
  const account = (name: string, noe: string, toman: number, title: string, bank = '') =>
    of('hesab-banki', name, {
      ...{ name: title, bank, noe, mojodiAvaliye: `${toman}0`, mojodiAvaliyeTarikh: inDays(-daysKept - 1) },
    });
  const accounts = [
    account('pocket', 'cash', 1_200_000, 'جیب'),
    account('taxi', 'card', 16_000_000, 'کارت کار', 'tejarat'),
    account('elham', 'card', 52_000_000, 'کارت الهام', 'resalat'),
    account('box', 'deposit', 64_000_000, 'صندوق مسکن', 'maskan'),
  ];
  // Taken before the new accounts are written, so the list holds just those the person already
  // had, and none of the four above.
  const given = listRecords(db, person.id, 'hesab-banki').map(
    ({ id: old }): Change => ({ kind: 'hesab-banki', id: old, doc: null }),
  );

  // With a fixed seed the draws depend on how many were made before, so a further call anywhere in
  // the day loop changes what comes after it.
  const chance = new Chance(11);
  const paid: Change[] = [];
  // The id counts the payments so far: 'payment 0', then 'payment 1', which keeps them apart
  // however often a title returns. The 0.1 of a day sets the time 2.4 hours back, so that even a
  // payment of day 0 is already past. What is passed as more is spread last and wins over the
  // defaults, which describe an expense that counts in reports.
  const pay = (daysAgo: number, title: string, toman: number, category: string, from: string, more: Doc = {}) =>
    paid.push(
      of('transaction', `payment ${paid.length}`, {
        ...{ mablagh: `${toman}`, transactionType: 'hazine', tarikh: inDays(-daysAgo - 0.1), description: title },
        ...{ categoryId: categories.get(category), hesabBankiId: id(from), tags: [], includeInReport: true },
        ...more,
      }),
    );
  for (let daysAgo = daysKept; daysAgo >= 0; daysAgo--) {
    for (const habit of [...habits, ...earnings]) {
      const [percent, category, from, least, most, titles] = habit;
      // A miss takes one draw and moves on; the sum and the title are drawn just on a hit.
      if (!chance.happens(percent / 100)) continue;
      // Rounds to ten thousand tomans: a draw of 123 thousand gives 12.3, then 12, then 120_000.
      const toman = Math.round(chance.between(least, most) / 10) * 10_000;
      const more = earnings.includes(habit) ? { transactionType: 'daramad' } : {};
      pay(daysAgo, chance.pick(titles), toman, category, from, more);
    }
    // The day of the month is the Jalali one. The fixed payments fall on the 18th at the latest,
    // so no month is too short for them.
    const { day } = toJalali(new Date(inDays(-daysAgo)));
    for (const [due, ...payment] of monthly) if (due === day) pay(daysAgo, ...payment);
    if (day === 15) {
      // Overrides the expense defaults: money moved to the savings account has a destination, and
      // stays out of reports so that saving does not look like spending.
      const moved = { transactionType: 'enteghal', hesabBankiMaghsadId: id('box'), includeInReport: false };
      pay(daysAgo, 'واریز به صندوق', 5_000_000, '', 'taxi', moved);
    }
  }
  for (const payment of once) pay(...payment);

  const contact = (name: string, firstName: string, lastName: string) =>
    of('contract', name, { firstName, lastName, phoneNumbers: [] });
  // Both directions are stored under the same kind and differ by the first argument. The id is
  // made from the person, so one contact can have one debt here. Negative days mean it is overdue:
  // Ali's was due five days ago.
  const debt = (no: string, who: string, toman: number, days: number, tozihat: string) =>
    of('talab', `debt ${who}`, { no, mablagh: `${toman}`, mokhatabId: id(who), sarResid: inDays(days), tozihat });
  // Finds its debt by rebuilding the id name, so the wording must match the one in debt. Haji lent
  // 30_000_000 and got 10_000_000 back, which leaves the 20_000_000 that the question about him
  // expects.
  const back = (who: string, daysAgo: number, toman: number) =>
    of('talab-pardakht', `back ${who}`, {
      ...{ talabId: id(`debt ${who}`), tarikh: inDays(-daysAgo), mablagh: `${toman}`, hesabBankiId: id('taxi') },
    });
  // The days until it is due make both the id and the cheque number, so two cheques must not share
  // them: 12 gives number 2201412, issued 78 days ago. The last argument can replace the bank, as
  // the cheque drawn on melli does.
  const cheque = (chekType: string, days: number, toman: number, tarafHesabName: string, more: Doc = {}) =>
    of('chek', `cheque ${days}`, {
      ...{ chekType, mablagh: `${toman}`, tarafHesabName, bank: 'tejarat', shomareChek: `22014${days}` },
      ...{ tarikhSarRasid: inDays(days), tarikhSodur: inDays(days - 90), ...more },
    });
  const goal = (name: string, onvan: string, toman: number, days: number) =>
    of('hadaf', name, {
      vaziat: 'faal',
      vahedType: 'toman',
      onvan,
      icon: 'home',
      meghdar: `${toman}`,
      tarikhHadaf: inDays(days),
    });
  // The id holds the goal and the day, so a goal can take one deposit a day. Four deposits of
  // 5_000_000 put 20_000_000 towards the house.
  const saved = (hadaf: string, daysAgo: number, toman: number) =>
    of('hadaf-variz', `saved ${hadaf} ${daysAgo}`, {
      ...{ hadafId: id(hadaf), tarikh: inDays(-daysAgo), noe: 'variz', vahedType: 'toman', meghdar: `${toman}` },
    });
  // Builds the plan as if it began so many months ago, then applies the paid instalments one after
  // another. For the phone, 8 times 3_000_000 makes 24_000_000 in total; with 3 paid, they date
  // from three, two and one months ago, and the fourth falls about now.
  const bought = (name: string, title: string, toman: number, count: number, done: number) => {
    const first = addJalaliMonths(now, -done);
    const aghsatShakhs = { reminderDate: first.toISOString(), mablaghMahane: `${toman}`, ruzSarresid: 20 };
    const doc = { title, aghsatType: 'shakhs', tarafNoe: 'store', mablaghKol: `${toman * count}`, aghsatShakhs };
    const plan = Aghsat.read({ id: id(name), currencyId: tomanCurrencyId, hesabBankiId: id('taxi'), ...doc });
    const payments = Array.from({ length: done }, (_, at): InstallmentPayment => {
      return { id: id(`${name} ${at}`), amount: toman, tarikhPardakht: addJalaliMonths(first, at).toISOString() };
    });
    // Each step takes the plan that the step before returned, so the result holds all payments;
    // the unpaid plan is the starting value and is what remains when nothing was paid.
    const all = payments.reduce((one, payment) => withPayment(one, payment, payment.tarikhPardakht), plan);
    return of('aghsat', name, Aghsat.toJson(all));
  };

  // The accounts go in first, in a call of their own, because payments, debts, cheques and loans
  // in the next call point to them by id.
  changeRecords(db, person.id, [...given, ...accounts]);
  changeRecords(db, person.id, [
    ...paid,
    ...[contact('ali', 'علی', 'رحیمی'), contact('haji', 'حاجی', 'صادقی'), contact('zahra', 'زهرا', 'مرادی')],
    debt('talab', 'ali', 20_000_000, -5, 'برای رهن مغازه'),
    debt('bedehi', 'haji', 30_000_000, 40, 'قرض برای تعمیر موتور پژو'),
    debt('talab', 'zahra', 1_800_000, 4, 'رنگ موی نسیه'),
    ...[back('ali', 50, 5_000_000), back('haji', 20, 10_000_000)],
    cheque('pardakhti', 12, 7_400_000, 'لاستیک‌فروشی امید', { hesabBankiId: id('taxi') }),
    cheque('pardakhti', 71, 6_000_000, 'لوازم خانگی نصر', { hesabBankiId: id('taxi') }),
    cheque('daryafti', 27, 9_000_000, 'سالن گل‌ها', { bank: 'melli' }),
    ...[goal('house', 'پول پیش خانه', 300_000_000, 400), goal('karbala', 'سفر کربلا', 60_000_000, 120)],
    ...[30, 60, 90, 120].map((daysAgo) => saved('house', daysAgo, 5_000_000)),
    ...[saved('karbala', 70, 12_000_000), saved('karbala', 18, 6_000_000)],
    ...[bought('peugeot', 'وام پژو', 7_000_000, 36, 10), bought('phone', 'گوشی الهام', 3_000_000, 8, 3)],
    of(budgetKind, 'budget', {
      categoryId: categories.get('خوراک خانه'),
      caps: [{ from: ymOf(addMonths(yearMonthOf(now), -4)), amount: 14_000_000, isActive: true }],
      until: null,
    }),
  ]);
  // Read again because the name was set after addPerson had returned. The person was added above,
  // hence the assertion.
  return findPerson(db, person.id)!;
}
