// A household for tests, written down one event after the other. Amounts are in thousands of tomans.
import { withSpending } from '../budgets/spending.ts';
import { dayNumber } from '../day-number.ts';
import { unitPrices } from '../goals/units.ts';
import { idBeside } from '../ids.ts';
import { installmentCategoryId } from '../installments/category.ts';
import { withPaidBefore } from '../installments/paid-before.ts';
import { jalaliMonthStart, yearMonthOf } from '../jalali.ts';
import { expenseMiscCategoryId } from '../misc-category.ts';
import { balanceEffectOf, CurrencyRates, readAmount, rialCurrencyId, tomanCurrencyId } from '../money.ts';
import { sortNewestFirst } from '../newest-first.ts';
import { nextOccurrence } from '../occurrences.ts';
import type { Doc } from '../record.ts';
import { Aghsat } from '../records/aghsat.ts';
import { Chek } from '../records/chek.ts';
import { Hadaf, HadafVariz } from '../records/hadaf.ts';
import { HesabBanki } from '../records/hesab-banki.ts';
import { RecurringTransaction } from '../records/recurring-transaction.ts';
import { Talab, TalabPardakht } from '../records/talab.ts';
import { Transaction } from '../records/transaction.ts';
import { TransactionCategory } from '../records/transaction-category.ts';
import type { Books } from './books.ts';
import { cameOn, oldestFirst } from './came.ts';
import { Facts } from './facts.ts';
import { adviceOf } from './figures.ts';

/**
 * Plays a household in memory and turns it into the books and facts that the advice reads. Each
 * event method writes records at the moment in at, and those that move money go through record.
 * Balances and budget spending are not kept along the way; books works them out from the
 * transactions when asked. So a test sets at, lets things happen in order, sets at to the evening
 * it means, and calls factsOf.
 */
const unit = 10_000;
/**
 * Records hold their amounts as text in tomans, so 900 becomes "900000". Where rials are needed,
 * unit is used instead: 900 is then 9,000,000.
 */
const text = (amount: number) => String(amount * 1000);
const toman = { currencyId: tomanCurrencyId };
export const dollar = 'dollar';
/**
 * One dollar is 150 thousand tomans, so 1,500,000 rials.
 */
const rates = new CurrencyRates(null, [{ fromCurrencyId: dollar, toCurrencyId: rialCurrencyId, rate: 150 * unit }]);
export const gramOfGold = 12_000;

/**
 * Needs are marked as such. Wants are marked as no need, with a moment at which that was set; the
 * other categories are no need either but lack that moment.
 */
const needs = ['food', 'transport', 'health'];
const wants = ['clothes', 'leisure'];
/**
 * Each id is also the category's name, so code that goes by names meets these very words.
 */
const categories = [
  ...needs,
  ...wants,
  'home',
  'school',
  'rent',
  'salary',
  'حقوق',
  'freelance',
  'پاداش و عیدی',
  'loans',
  expenseMiscCategoryId,
];

type Flow = 'hazine' | 'daramad' | 'enteghal';

export class Household {
  /** The moment at which the next event happens. */
  at = new Date(0);
  /**
   * In the order in which they were recorded; books sorts a list for its readers.
   */
  transactions: Transaction[] = [];
  /**
   * In thousands of tomans, like the other amounts given to this class.
   */
  budgets: { categoryId: string; amount: number }[] = [];
  payday: number | null = null;
  /** What a month brings, as it said. */
  toldIncome: number | null = null;
  readonly #accounts: HesabBanki[] = [];
  readonly rules = new Map<string, RecurringTransaction>();
  readonly #cheques = new Map<string, Chek>();
  readonly plans = new Map<string, Aghsat>();
  readonly #debts: Talab[] = [];
  readonly #repayments: TalabPardakht[] = [];
  readonly #goals: Hadaf[] = [];
  readonly #deposits: HadafVariz[] = [];
  readonly #deals: { id: string }[] = [];
  /**
   * The part of a group expense that the household bears, from its dongTransactionId to a
   * fraction.
   */
  readonly #parts = new Map<string, number>();
  /**
   * What is left after buying and selling, valued at the fixed price of a gram.
   */
  #grams = 0;
  #shares = 0;
  #lentInGroups = 0;
  #count = 0;

  /**
   * Counts in steps of 16, so the last digit is 0: the ids end in 10, 20, 30 in hex. That leaves
   * room between two of them for an id made by idBeside. The same events in the same order get the
   * same ids.
   */
  #id = () => `00000000-0000-4000-8000-${(++this.#count * 16).toString(16).padStart(12, '0')}`;
  #now = () => this.at.toISOString();

  /**
   * The opening is kept in rials, whatever the currency of the account, because balances adds the
   * rial effects of the transactions to it. What more holds wins over the defaults.
   */
  account(id: string, opening: number, more: Doc = {}) {
    this.#accounts.push(HesabBanki.read({ id, name: id, mojodiAvaliye: String(opening * unit), ...toman, ...more }));
  }

  /**
   * What more holds wins over the defaults, so a caller can give another account, currency, date
   * or id. The id returned is the one made here, even if more brings its own.
   */
  record(transactionType: Flow, amount: number, categoryId: string | null, more: Doc = {}): string {
    const id = this.#id();
    this.transactions.push(
      Transaction.read({
        id,
        transactionType,
        mablagh: text(amount),
        tarikh: this.#now(),
        categoryId,
        hesabBankiId: 'card',
        ...toman,
        ...more,
      }),
    );
    return id;
  }
  /**
   * Food is meant only where no category is given; a null is kept and records an expense without
   * one.
   */
  spend = (amount: number, categoryId: string | null = 'food', more?: Doc) =>
    this.record('hazine', amount, categoryId, more);
  earn = (amount: number, categoryId: string | null = 'freelance', more?: Doc) =>
    this.record('daramad', amount, categoryId, more);
  /**
   * Leaves the card unless more names another account.
   */
  move = (amount: number, to: string, more?: Doc) =>
    this.record('enteghal', amount, null, { hesabBankiMaghsadId: to, ...more });

  /**
   * The first date is also the next one due, so the first payRule settles the first occurrence.
   * The id serves as title and category too, which must therefore be among the categories unless
   * more names another.
   */
  rule(id: string, transactionType: Flow, amount: number, first: Date, more: Doc = {}) {
    const [startDate, categoryId] = [first.toISOString(), id];
    const held = { id, title: id, transactionType, mablagh: text(amount), startDate, nextRunAt: startDate, categoryId };
    const common = { hesabBankiId: 'card', confirmMode: 'manual', ...toman };
    this.rules.set(id, RecurringTransaction.read({ ...held, ...common, ...more }));
  }
  /**
   * Pays the occurrence that is due next, whatever the moment. The transaction bears the date in
   * at, while recurringDueAt keeps the date for which it was paid.
   */
  payRule(id: string) {
    const rule = this.rules.get(id)!;
    const { transactionType, mablagh, categoryId, nextRunAt, hesabBankiId, hesabBankiMaghsadId } = rule;
    const account = { hesabBankiId, hesabBankiMaghsadId };
    const link = { recurringTransactionId: id, recurringDueAt: nextRunAt };
    // The stored amount is in tomans and record multiplies by 1000 again, hence the division.
    this.record(transactionType as Flow, readAmount(mablagh) / 1000, categoryId, { ...account, ...link });
    // Counted from the due date and not from the day of payment, so paying late doesn't shift the
    // later dates.
    this.rules.set(id, { ...rule, nextRunAt: nextOccurrence(rule, new Date(nextRunAt)).toISOString() });
  }

  cheque(id: string, amount: number, due: Date, more: Doc = {}) {
    const held = { id, mablagh: text(amount), tarikhSarRasid: due.toISOString(), hesabBankiId: 'card' };
    this.#cheques.set(id, Chek.read({ ...held, ...toman, ...more }));
  }
  /**
   * The expense is recorded first, because the cheque then keeps its id as proof of payment. It
   * falls on the moment in at, not on the due date.
   */
  payCheque(id: string) {
    const cheque = this.#cheques.get(id)!;
    const { mablagh, categoryId, hesabBankiId } = cheque;
    const transactionId = this.spend(readAmount(mablagh) / 1000, categoryId, { hesabBankiId });
    this.#cheques.set(id, { ...cheque, vaziat: 'vosul_shode', transactionId });
  }

  /**
   * The total is the installments added up, without anything paid at the start: 36 of 4200 make
   * 151,200.
   */
  loan(id: string, each: number, count: number, first: Date) {
    const [mablagh, tarikhAvalinSarresid] = [text(each), first.toISOString()];
    const aghsatBanki = { teadadAghsat: count, mablahgEachAghsat: mablagh, tarikhAvalinSarresid };
    const held = { id, title: id, mablaghKol: text(each * count), hesabBankiId: 'card', aghsatBanki };
    this.plans.set(id, Aghsat.read({ ...held, ...toman }));
  }
  /** Its first installments were paid before it was entered: they are told of in reports, and moved no account. */
  enterPaid(id: string, count: number) {
    const plan = withPaidBefore(this.plans.get(id)!, count, this.at);
    this.plans.set(id, plan);
    for (const { id: itemId, tarikhPardakht, mablagh } of plan.items) {
      // The transaction takes over the id of the item, and without an account it changes no
      // balance.
      this.record('hazine', readAmount(mablagh) / 1000, 'loans', {
        id: itemId,
        tarikh: tarikhPardakht,
        hesabBankiId: null,
      });
    }
  }
  /**
   * Keeps three things in step: the expense on the card, the paid item that points to it, and the
   * plan's own count and sum of what is paid. If one were left out, the plan and the transactions
   * would tell different stories.
   */
  payInstallment(id: string) {
    const plan = this.plans.get(id)!;
    const mablagh = plan.aghsatBanki!.mablahgEachAghsat;
    const transactionId = this.spend(readAmount(mablagh) / 1000, 'loans');
    const share = { id: transactionId, mablagh, transactionId };
    const item = { id: this.#id(), tarikhPardakht: this.#now(), mablagh, status: 'paid', transactions: [share] };
    this.plans.set(
      id,
      Aghsat.read({
        ...plan,
        items: [...plan.items, item],
        tedadAghsatPardakhtShode: plan.tedadAghsatPardakhtShode + 1,
        mablaghPardakhtShode: String(readAmount(plan.mablaghPardakhtShode) + readAmount(mablagh)),
      }),
    );
  }

  /** Owed by the household, or to it. */
  debt(id: string, no: 'bedehi' | 'talab', amount: number, due: Date | null) {
    // Borrowing brings money in and lending takes it out. Neither has a category.
    const transactionId = no === 'bedehi' ? this.earn(amount, null) : this.spend(amount, null);
    this.#debts.push(
      Talab.read({ id, no, mablagh: text(amount), sarResid: due?.toISOString(), transactionId, ...toman }),
    );
  }
  /** No money moved. */
  buyOnCredit = (id: string, amount: number, categoryId: string) => this.#onCredit(id, 'bedehi', amount, categoryId);
  sellOnCredit = (id: string, amount: number, categoryId: string) => this.#onCredit(id, 'talab', amount, categoryId);
  /**
   * Has no transaction, so balances stay as they are. The category is kept on the debt instead,
   * and repay files its payments under it.
   */
  #onCredit(id: string, no: 'bedehi' | 'talab', amount: number, categoryId: string) {
    this.#debts.push(Talab.read({ id, no, mablagh: text(amount), categoryId, ...toman }));
  }
  repay(talabId: string, amount: number) {
    // The debt must have been entered before; with an unknown id this throws.
    const { no, categoryId } = this.#debts.find(({ id }) => id === talabId)!;
    // The other way round from debt: the 8000 borrowed from the brother came in as earned and go
    // out as spent.
    const transactionId = no === 'bedehi' ? this.spend(amount, categoryId) : this.earn(amount, categoryId);
    const held = { id: this.#id(), talabId, mablagh: text(amount), tarikh: this.#now(), transactionId };
    this.#repayments.push(TalabPardakht.read(held));
  }

  goal(id: string, monthly: number, { target = 900_000, deadline }: { target?: number; deadline?: Date } = {}) {
    const money = { vahedType: 'toman', meghdar: text(target), mahaneBarname: text(monthly) };
    this.#goals.push(Hadaf.read({ id, ...money, tarikhHadaf: deadline?.toISOString() }));
  }
  deposit(hadafId: string, amount: number, isBooked = true) {
    // A deposit that isn't booked counts for the goal but leaves the accounts alone. A booked one
    // is also an expense without a category.
    const transactionId = isBooked ? this.spend(amount, null) : null;
    const money = { vahedType: 'toman', meghdar: text(amount), gheymatDarZaman: '10' };
    this.#deposits.push(HadafVariz.read({ id: this.#id(), hadafId, tarikh: this.#now(), transactionId, ...money }));
  }

  /** Below 0: sold. */
  trade(grams: number) {
    const id = this.#id();
    // Buying 2 grams is an expense of 24,000, selling 1 is an income of 12,000. The transaction's
    // id is derived from the deal's, which is what ties the two together.
    this.record(grams > 0 ? 'hazine' : 'daramad', Math.abs(grams) * gramOfGold, null, { id: idBeside(id, 1) });
    this.#deals.push({ id });
    this.#grams += grams;
  }

  /** Paid for a group, of which the household bears a part. */
  share(amount: number, own: number, categoryId: string) {
    // The card pays the whole amount: of 2400 with an own part of 600, the fraction is 0.25 and
    // 1800 are lent to the group.
    const dongTransactionId = this.#id();
    this.spend(amount, categoryId, { dongTransactionId });
    this.#parts.set(dongTransactionId, own / amount);
    this.#lentInGroups += amount - own;
  }
  /**
   * Only the debt to the group grows; money leaves when payShare is called.
   */
  oweShare(amount: number) {
    this.#shares += amount;
  }
  payShare(amount: number, categoryId: string) {
    this.spend(amount, categoryId);
    this.#shares -= amount;
  }

  /**
   * In rials, and added up from the opening balance each time, so transactions may be recorded in
   * any order.
   */
  balances = (): ReadonlyMap<string, number> =>
    new Map(
      this.#accounts.map(({ id, mojodiAvaliye }) => [
        id,
        this.transactions.reduce((sum, entry) => sum + balanceEffectOf(entry, id, rates), readAmount(mojodiAvaliye)),
      ]),
    );

  /**
   * Accounts, debts, repayments, goals, deposits and deals are handed over as the live lists.
   * Events after this call still show up in them, while balances and transactions stay as they
   * were, so ask for new books after a change.
   */
  books(): Books {
    const transactions = sortNewestFirst(this.transactions);
    const byId = new Map(
      categories.map((id) => {
        // Installments are recognised by this template id and not by the name of the category.
        const template = id === 'loans' ? { templateId: installmentCategoryId } : {};
        return [
          id,
          TransactionCategory.read({
            id,
            name: id,
            isNeed: needs.includes(id),
            isNeedSetAt: wants.includes(id) ? this.#now() : null,
            ...template,
          }),
        ];
      }),
    );
    // From the first day of the month in at. There is no upper end, so at must not be set back
    // before expenses already recorded.
    const thisMonth = transactions.filter(
      ({ tarikh, transactionType }) =>
        transactionType === 'hazine' && dayNumber(tarikh!) >= dayNumber(jalaliMonthStart(yearMonthOf(this.at))),
    );
    // Spending starts at 0 and is filled in by withSpending from the expenses of the month. Limits
    // are in tomans: 8000 becomes 8,000,000.
    const budgets = this.budgets.map(({ categoryId, amount }) => ({
      id: categoryId,
      categoryId,
      amount: amount * 1000,
      ...toman,
      spentAmount: 0,
      isActive: true,
      effectiveFromYm: 0,
      effectiveToYm: null,
    }));
    return {
      accounts: this.#accounts,
      balances: this.balances(),
      transactions,
      came: cameOn(oldestFirst(transactions), [...this.plans.values()], this.at),
      categories: byId,
      rules: [...this.rules.values()],
      plans: [...this.plans.values()],
      cheques: [...this.#cheques.values()],
      debts: this.#debts,
      repayments: this.#repayments,
      goals: this.#goals,
      deposits: this.#deposits,
      othersDeposits: [],
      deals: this.#deals,
      assets: this.#grams * gramOfGold * unit,
      groups: {
        owes: this.#shares * unit,
        isOwed: this.#lentInGroups * unit,
        // Those are others than it lent to.
        toPay: this.#shares * unit,
        // Undefined for an id that share didn't make.
        ownPartOf: (id) => this.#parts.get(id),
      },
      charges: [],
      budgets: withSpending(budgets, thisMonth, () => null, rates),
      payday: this.payday,
      toldIncome: this.toldIncome && this.toldIncome * unit,
      rates,
      priceOf: unitPrices(() => undefined, rates),
    };
  }
}

/** What may be said to it at its moment. */
export function factsOf(home: Household): Facts {
  // Books, advice and today all use the same moment, so set at before the call.
  const books = home.books();
  return new Facts({ books, advice: adviceOf(books, home.at), today: home.at });
}
