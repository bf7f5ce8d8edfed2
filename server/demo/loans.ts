// What the demo family pays in installments: a loan as it should be, one that is nearly paid and late, a purchase, and
// money that a friend gives back.
import { monthlyDueDate } from '#core/model/installments/due-dates.ts';
import { estimateBankLoan } from '#core/model/installments/loan-estimate.ts';
import { withPaidBefore } from '#core/model/installments/paid-before.ts';
import { type InstallmentPayment, withPayment } from '#core/model/installments/payments.ts';
import { addJalaliMonths } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';
import { nextDue } from './due-days.ts';
import { dues } from './habits.ts';

export const loans = (household: Household): Change[] =>
  [carLoan(household), lateLoan(household), fridge(household), lentMoney(household)].map((plan) => {
    // The id comes out of the document here because a change carries it beside the document.
    const { id, ...doc } = Aghsat.toJson(plan);
    return { kind: 'aghsat', id: plan.id, doc };
  });

/**
 * What the caller gives is spread last, so it wins over the defaults, and reading turns plain
 * values into a plan.
 */
const planOf = (id: string, doc: Doc) => Aghsat.read({ id, currencyId: tomanCurrencyId, ...doc });

/**
 * Payments are applied one after another, each on the plan that the one before left, and each is
 * dated by its own day of payment.
 */
const withPayments = (plan: Aghsat, payments: readonly InstallmentPayment[]) =>
  payments.reduce((paid, payment) => withPayment(paid, payment, payment.tarikhPardakht), plan);

/** As a bank counts it, so that the form's calculator finds what is there. */
function bankLoan(id: string, principal: number, rate: number, count: number, first: Date, doc: Doc): Aghsat {
  const { total, monthly } = estimateBankLoan(principal, rate, count)!;
  // Whatever the caller passes replaces whole fields: an aghsatBanki in it would drop the block
  // here and not merge with it.
  return planOf(id, {
    aghsatType: 'banki',
    tarafNoe: 'banki',
    mablaghKol: String(Math.round(total)),
    aghsatBanki: {
      teadadAghsat: count,
      mablahgEachAghsat: String(monthly),
      mablaghVam: String(principal),
      soodDarsad: String(rate),
      tarikhAvalinSarresid: first.toISOString(),
      enableReminder: true,
    },
    ...doc,
  });
}

/** Paid by what the family spent on it. */
function carLoan({ id, account, payments, since }: Household): Aghsat {
  // The title has to match one in the habits exactly; without it the lines below have no due to
  // read.
  const due = dues.find(({ title }) => title === 'قسط وام خودرو')!;
  const [rate, count] = [18, 48];
  // Payments are matched by identity, so they must hold the very object from dues and not a copy.
  // At most 48 count, as the loan has no more installments.
  const paid = payments.filter((payment) => payment.due === due).slice(0, count);
  const each = paid[0]?.toman ?? due.toman;
  // Works backwards from the installment to the principal, as the total for a principal of 1 is
  // the factor by which a loan grows. Were that factor 1.5, 48 installments of 100 would make 4800
  // and the principal 3200.
  const principal = Math.round((each * count) / estimateBankLoan(1, rate, count)!.total);
  const loan = bankLoan(id('car loan'), principal, rate, count, nextDue(due, since), {
    title: 'وام خودرو',
    hesabBankiId: account(due.from),
    syncTransaction: true,
  });
  return withPayments(
    loan,
    paid.map(({ key, at, toman }) => {
      return { id: id(key), transactionId: id(key), amount: toman, tarikhPardakht: at.toISOString() };
    }),
  );
}

function lateLoan({ id, account, until }: Household): Aghsat {
  const [count, paid] = [24, 22];
  // The first of 24 installments lies 23 months before the coming due day. The 22 paid ones end
  // two months before it, the 23rd fell one month before it and is late, and the 24th is still to
  // come.
  const first = addJalaliMonths(nextDue({ day: 3 }, until), -paid - 1);
  const doc = { title: 'وام قرض‌الحسنه', hesabBankiId: account('home') };
  return withPaidBefore(bankLoan(id('late loan'), 50e6, 4, count, first, doc), paid, until);
}

interface Monthly {
  readonly name: string;
  readonly toman: number;
  readonly months: number;
  readonly paid: number;
  readonly day: number;
}

/** Paid every month on the same day up to now. */
function paidMonthly({ id, until }: Household, { name, toman, months, paid, day }: Monthly, doc: Doc): Aghsat {
  // The first due day goes back by as many months as are paid. With 4 paid, months 0 to 3 lie
  // behind and month 4 falls on the coming due day.
  const plan = planOf(id(name), {
    aghsatType: 'shakhs',
    mablaghKol: String(toman * months),
    aghsatShakhs: {
      enableReminder: true,
      reminderDate: addJalaliMonths(nextDue({ day }, until), -paid).toISOString(),
      mablaghMahane: String(toman),
      ruzSarresid: day,
    },
    ...doc,
  });
  // Taken from the plan that was read, since the literal above holds the date as text.
  const terms = plan.aghsatShakhs!;
  return withPayments(
    plan,
    Array.from({ length: paid }, (_, month) => {
      const at = monthlyDueDate(terms, terms.reminderDate!, month)!;
      // Name and month make the id, as in "fridge 0", so two plans need different names.
      return { id: id(`${name} ${month}`), amount: toman, tarikhPardakht: at.toISOString() };
    }),
  );
}

/**
 * 10 times 4.5 million makes a total of 45 million, of which 18 million is paid.
 */
const fridge = (household: Household) =>
  paidMonthly(
    household,
    { name: 'fridge', toman: 45e5, months: 10, paid: 4, day: 10 },
    {
      title: 'یخچال',
      tarafNoe: 'store',
      hesabBankiId: household.account('home'),
      description: '۱۰ قسط از فروشگاه لوازم خانگی',
    },
  );

const lentMoney = (household: Household) =>
  paidMonthly(
    household,
    { name: 'lent money', toman: 3e6, months: 6, paid: 2, day: 25 },
    {
      title: 'قرض مینا',
      tarafNoe: 'shakhs',
      jahat: 'talab',
      contractId: household.id('person mina'),
    },
  );
