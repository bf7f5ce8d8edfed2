// What a movement of money means: whether it was earned, spent, or only changed its place. A record that belongs to the
// transaction decides, else its category; never its title.
import { ymOf } from '../budgets/year-month.ts';
import { dayByDay } from '../day-by-day.ts';
import { dayNumber } from '../day-number.ts';
import { isDebtOwed } from '../debts.ts';
import type { SpendNature } from '../enums.ts';
import { recordedName } from '../given-names.ts';
import { idBeside, nilId } from '../ids.ts';
import { installmentCategoryId } from '../installments/category.ts';
import { type When, yearMonthOf } from '../jalali.ts';
import { expenseMiscCategoryId, incomeMiscCategoryId, isCopyOf } from '../misc-category.ts';
import { type CurrencyRates, readAmount, rialsOf } from '../money.ts';
import type { CategoriesById } from '../plan/spending.ts';
import type { Transaction } from '../records/transaction.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';
import { flowOfRule, isRuleEnded, monthlyTimes } from '../recurring.ts';
import type { Books } from './books.ts';
import { paidBeforeEntered } from './came.ts';
import { isRentName, moneyFlowKindOf } from './flow-words.ts';
import { markOneOffs } from './one-offs.ts';

/**
 * As `SpendNature` names what is spent; "consumption" is everyday life. What comes in is regular, earned, or of nobody
 * knows where. Debts, assets and dues that come in lower what went out as such.
 */
export type Meaning = SpendNature | 'regular' | 'earned' | 'unfiled';

export interface Movement {
  readonly transactionId: string;
  readonly categoryId: string | null;
  /** As `dayNumber` counts. */
  readonly day: number;
  /** As `ymOf` counts. */
  readonly month: number;
  readonly meaning: Meaning;
  /** What it changed on the accounts, in rials: below 0 what left them. */
  readonly rials: number;
  /** Filed as rent. Without a recurring payment it is a part of life all the same, else nobody would reckon with it. */
  readonly isRent?: true;
}

type Link = 'cheque' | 'installment' | 'debt' | 'asset';
type Linking = Pick<Books, 'cheques' | 'plans' | 'debts' | 'repayments' | 'deposits' | 'deals'>;
export type Meant = Linking & Pick<Books, 'came' | 'categories' | 'groups' | 'rates' | 'rules'>;

/** Which kind of record each transaction belongs to. Of several, the one that comes last here counts. */
export function linksOf({ cheques, plans, debts, repayments, deposits, deals }: Linking): ReadonlyMap<string, Link> {
  const shares = plans.flatMap(({ items }) => items).flatMap(({ transactions }) => transactions);
  const links = new Map<string, Link>();
  const link = (records: readonly { readonly transactionId: string | null }[], kind: Link) => {
    for (const { transactionId } of records) if (transactionId) links.set(transactionId, kind);
  };
  link([...deposits, ...deals.map(({ id }) => ({ transactionId: idBeside(id, 1) }))], 'asset');
  link([...debts, ...repayments], 'debt');
  link(shares, 'installment');
  link(cheques, 'cheque');
  return links;
}

/**
 * What was bought on credit costs something when it is paid, and what was sold earns something; money that was borrowed or
 * lent moved before. What came in says by its own category that something was sold.
 */
function goodsPaid({ debts, repayments }: Pick<Linking, 'debts' | 'repayments'>): ReadonlySet<string> {
  const onCredit = new Set(
    debts.flatMap((debt) => (!debt.transactionId && (debt.categoryId || !isDebtOwed(debt)) ? [debt.id] : [])),
  );
  return new Set(
    repayments.flatMap(({ talabId, transactionId }) => (transactionId && onCredit.has(talabId) ? [transactionId] : [])),
  );
}

/** Nobody said what it was for. */
export function isUnfiled(categoryId: string | null, categories: CategoriesById): boolean {
  const category = categories.get(categoryId ?? '');
  return !category || [expenseMiscCategoryId, incomeMiscCategoryId].some((misc) => isCopyOf(category, misc));
}

const namesOf = (category: TransactionCategory, categories: CategoriesById): string =>
  [category, categories.get(category.parentId ?? '')]
    .map((held) => recordedName('transaction-category', held?.name ?? ''))
    .join(' ');

/** What the category says of what is filed under it; each is read once. */
export function natures(categories: CategoriesById): (categoryId: string | null) => SpendNature {
  const known = new Map<string, SpendNature>();
  return (categoryId) => {
    const category = categories.get(categoryId ?? '');
    if (!category) return 'consumption';
    const held = known.get(category.id);
    if (held) return held;
    const nature = isCopyOf(category, installmentCategoryId)
      ? 'dueStream'
      : moneyFlowKindOf(namesOf(category, categories));
    known.set(category.id, nature);
    return nature;
  };
}

/** The categories under which a household files its rent. */
export const rentCategories = (categories: CategoriesById): ReadonlySet<string> =>
  new Set([...categories.values()].flatMap((one) => (isRentName(namesOf(one, categories)) ? one.id : [])));

const closeness = 0.1;

/**
 * Payments recorded by hand for which a recurring payment stands by now, and which would be planned for twice: under the same
 * category, about as much, and no more of them in a month than fall due. A rent goes up, and is one whatever it was.
 */
function knownByRules(
  { rules, rates }: Pick<Books, 'rules' | 'rates'>,
  rents: ReadonlySet<string>,
  counted: readonly Transaction[],
  monthOf: (transaction: Transaction) => number,
): ReadonlySet<string> {
  const known = new Set<string>();
  const filed = Map.groupBy(counted, ({ categoryId }) => categoryId);
  for (const rule of rules) {
    const payments = filed.get(rule.categoryId);
    if (!rule.categoryId || !payments || flowOfRule(rule) !== 'out' || isRuleEnded(rule)) continue;
    const rials = rates.inRials(readAmount(rule.mablagh), rule.currencyId) ?? 0;
    const distance = (payment: Transaction) => {
      if (payment.recurringTransactionId)
        return payment.recurringTransactionId === rule.id ? 0 : Number.POSITIVE_INFINITY;
      return Math.abs((rialsOf(payment, rates) ?? 0) - rials);
    };
    const isRent = rents.has(rule.categoryId);
    const alike = payments.filter(
      (payment) => !known.has(payment.id) && (isRent || distance(payment) <= closeness * rials),
    );
    const most = isRent ? alike.length : Math.ceil(monthlyTimes(rule));
    for (const ofMonth of Map.groupBy(alike, monthOf).values()) {
      const nearest = ofMonth.toSorted((a, b) => distance(a) - distance(b)).slice(0, most);
      for (const { id } of nearest) known.add(id);
    }
  }
  return known;
}

const calendar = (): ((when: When) => Pick<Movement, 'day' | 'month'>) =>
  dayByDay((date) => ({ day: dayNumber(date), month: ymOf(yearMonthOf(date)) }));

const isRefund = ({ transactionType, refundOfId }: Transaction) =>
  transactionType === 'daramad' && Boolean(refundOfId) && refundOfId !== nilId;

/** Transfers, what stays out of reports, and what was before the household came mean nothing. */
function countedIn(
  { came, plans }: Pick<Books, 'came' | 'plans'>,
  dayOf: ReturnType<typeof calendar>,
): (transaction: Transaction) => boolean {
  const begin = came === null ? Number.NEGATIVE_INFINITY : dayNumber(came);
  const before = paidBeforeEntered(plans);
  return ({ id, transactionType, includeInReport, tarikh }) =>
    includeInReport &&
    transactionType !== 'enteghal' &&
    tarikh !== null &&
    dayOf(tarikh).day >= begin &&
    !before.has(id);
}

/** What came back of each expense, in rials. */
function refundsOf(counted: readonly Transaction[], rates: CurrencyRates): ReadonlyMap<string, number> {
  const refunds = new Map<string, number>();
  for (const transaction of counted) {
    if (!isRefund(transaction)) continue;
    const id = transaction.refundOfId!;
    refunds.set(id, (refunds.get(id) ?? 0) + (rialsOf(transaction, rates) ?? 0));
  }
  return refunds;
}

/**
 * A refund lowers its expense on that one's day.
 * @param transactions the newest first
 */
export function movementsOf(books: Meant, transactions: readonly Transaction[], today: When): readonly Movement[] {
  const { categories, groups, rates } = books;
  const dayOf = calendar();
  const counted = transactions.filter(countedIn(books, dayOf));
  const [links, natureOf, refunds] = [linksOf(books), natures(categories), refundsOf(counted, rates)];
  const refunded = new Set<string>();
  for (const { id, transactionType } of refunds.size > 0 ? counted : []) {
    if (transactionType === 'hazine' && refunds.has(id)) refunded.add(id);
  }

  const ofGoods = goodsPaid(books);
  const rents = rentCategories(categories);
  const planned = knownByRules(books, rents, counted, ({ tarikh }) => dayOf(tarikh!).month);

  function meaningOf({ id, categoryId, transactionType, recurringTransactionId }: Transaction): Meaning {
    const link = links.get(id);
    const nature = natureOf(categoryId);
    if (transactionType === 'hazine') {
      if (recurringTransactionId || link === 'cheque') return nature === 'consumption' ? 'dueStream' : nature;
      if (link === 'installment' || (!link && nature === 'consumption' && planned.has(id))) return 'dueStream';
    } else {
      if (recurringTransactionId) return 'regular';
      if (link === 'installment') return 'debtMove';
    }
    if (link === 'debt') {
      if (!ofGoods.has(id) || nature !== 'consumption') return 'debtMove';
      if (transactionType === 'hazine') return nature;
      return isUnfiled(categoryId, categories) ? 'debtMove' : 'earned';
    }
    if (link === 'asset') return 'assetMove';
    if (transactionType === 'hazine' || nature !== 'consumption') return nature;
    return isUnfiled(categoryId, categories) ? 'unfiled' : 'earned';
  }

  const movements: Movement[] = [];
  for (const transaction of counted) {
    const { id, categoryId, transactionType, dongTransactionId } = transaction;
    const rials = rialsOf(transaction, rates) ?? 0;
    const rent = rents.has(categoryId ?? '') ? { isRent: true as const } : {};
    const common = { transactionId: id, categoryId, ...dayOf(transaction.tarikh!), ...rent };
    if (isRefund(transaction)) {
      // Where the expense is of long ago or counts for nothing, the money was neither earned nor spent now.
      if (!refunded.has(transaction.refundOfId!)) movements.push({ ...common, meaning: 'passThrough', rials });
      continue;
    }
    const meaning = meaningOf(transaction);
    if (transactionType !== 'hazine') {
      movements.push({ ...common, meaning, rials });
      continue;
    }
    const spent = rials - (refunds.get(id) ?? 0);
    const ownPart = dongTransactionId && !links.has(id) ? (groups.ownPartOf(dongTransactionId) ?? 1) : 1;
    movements.push({ ...common, meaning, rials: -spent * ownPart });
    if (ownPart < 1) movements.push({ ...common, meaning: 'passThrough', rials: -spent * (1 - ownPart) });
  }
  return markOneOffs(movements, today);
}

const sumOf =
  (...meanings: readonly Meaning[]) =>
  (movements: readonly Movement[]): number =>
    movements.reduce((sum, { meaning, rials }) => (meanings.includes(meaning) ? sum + rials : sum), 0);
/** What went out; 0 instead of its negative. */
const outOf =
  (...meanings: readonly Meaning[]) =>
  (movements: readonly Movement[]): number =>
    0 - sumOf(...meanings)(movements);

export const incomeIn = sumOf('regular', 'earned');
const unfiledIncomeIn = sumOf('unfiled');
/** Life and dues. */
export const spentIn = outOf('consumption', 'spike', 'dueStream');
/** Life without what happens once. */
export const everydayIn = outOf('consumption');
export const intoAssetsIn = outOf('assetMove');

const mostUnfiled = 1 / 3;
/** Enough of what came in has a category to speak of income. */
export function isIncomeFiled(movements: readonly Movement[]): boolean {
  const unfiled = unfiledIncomeIn(movements);
  return unfiled <= 0 || unfiled < (unfiled + incomeIn(movements)) * mostUnfiled;
}
