// What the watched numbers are at a moment, and what the watched things are called. Money is in rials.
import { worthOf } from '#core/model/account-balance.ts';
import type { AlertSourceKey } from '#core/model/alerts/sources.ts';
import { usedShareOf } from '#core/model/budgets/budget.ts';
import { expensesUnder, isExpense, totalIn } from '#core/model/budgets/spending.ts';
import { currencyName } from '#core/model/currency-names.ts';
import { aghsatPriceKeys } from '#core/model/enums.ts';
import { givenName } from '#core/model/given-names.ts';
import { isSettled, planRemaining } from '#core/model/installments/plan.ts';
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { memberOf, textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import { budgetsInMonth, replacedBy } from '#server/features/budgets/budgets.ts';
import { findGoal } from '#server/features/goals/goals.ts';
import { planOf } from '#server/features/installments/installments.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { findType, type KnownType } from '#server/features/market/types.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { languageOfPerson } from '#server/people/language.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findRecord, listRecords } from '#server/store/records.ts';

/**
 * A missing Watched means that nobody can say, which is not the same as a value of 0: judge waits
 * on the one and judges the other. The unit depends on the source, such as rials or percent.
 */
export interface Watched {
  readonly value: number;
  /** Empty for what stands for itself. */
  readonly name: string;
}

/** @param id names the watched thing where there are several */
type Look = (db: Database, owner: string, id: string, at: number) => Watched | undefined;

/**
 * Owning nothing gives undefined instead of a worth of 0, so that an alert for a drop does not
 * ring just because there is no portfolio.
 */
const portfolioAt = (db: Database, owner: string, at: number) => {
  const held = belongings(db, owner, at);
  return held.isEmpty ? undefined : held.portfolioAt(at);
};

/** As the household reads it. */
const nameIn = (db: Database, owner: string, kind: string, name: unknown) =>
  givenName(kind, textOf(name), languageOfPerson(db, owner));

const nameOfType = (type: KnownType | undefined) => textOf(type?.describe().name);

/**
 * The key type demands a look for every source, so a new source does not compile until it has one
 * here. A look returns undefined whenever a part of its answer is missing, and does not guess.
 */
const looks: Readonly<Record<AlertSourceKey, Look>> = {
  daraei_gheymat(db, owner, id, at) {
    const type = findType(db, owner, id);
    const value = type?.pricing(at);
    // A price of 0 is treated like no price, otherwise an alert for a drop would ring on it.
    return value ? { value, name: nameOfType(type) } : undefined;
  },

  nerkh_arz(db, owner, id, at) {
    // Currencies are kept once for everybody and not under the owner, unlike the other records
    // looked up here.
    const currency = findRecord(db, everybody, 'currency', id);
    const value = currency && ratesAt(db, at).rate(id, rialCurrencyId);
    if (!value) return;
    return { value, name: currencyName({ id, name: textOf(currency.doc.name) }, languageOfPerson(db, owner)) };
  },

  /** An alert names one purchase and means all that is held of its type. */
  daraei_arzesh(db, owner, id, at) {
    const typeId = textOf(findRecord(db, owner, 'daraei', id)?.doc.daraeiTypeId);
    // Holdings are kept by type, so the way leads from the purchase to its type and from there to
    // the sum of all purchases. A holding whose worth is unknown gives no value.
    const holding = portfolioAt(db, owner, at)?.holdings.find((held) => held.typeId === typeId);
    if (!holding || holding.unknown) return;
    return { value: holding.value, name: nameOfType(findType(db, owner, typeId)) };
  },

  portfolio_arzesh(db, owner, _id, at) {
    const portfolio = portfolioAt(db, owner, at);
    return portfolio && { value: portfolio.value, name: '' };
  },

  portfolio_sood(db, owner, _id, at) {
    const percent = portfolioAt(db, owner, at)?.profitPercent;
    // Compared with null and not by truth, since a profit of exactly 0 percent is a value.
    return percent == null ? undefined : { value: percent, name: '' };
  },

  hesab_mojodi(db, owner, id, at) {
    const found = findRecord(db, owner, 'hesab-banki', id);
    // The doc comes without its id, which has to be put back before it is read. An empty account
    // still gives a value, because 0 sits inside an object.
    const account = found && HesabBanki.read({ ...found.doc, id });
    return (
      account && { value: worthOf(account, ratesAt(db, at)), name: nameIn(db, owner, 'hesab-banki', account.name) }
    );
  },

  masraf_budget(db, owner, id, at) {
    const budget = budgetsInMonth(db, owner, yearMonthOf(at)).find((held) => held.id === id);
    // A budget that is gone or not active cannot be judged, and its alert goes back to waiting.
    if (!budget?.isActive) return;
    const category = findRecord(db, owner, 'transaction-category', budget.categoryId ?? '');
    // The share is of 1 and thresholds are in percent: 800,000 used of 1,000,000 gives 80. The
    // category is looked up for its name alone.
    return { value: usedShareOf(budget) * 100, name: nameIn(db, owner, 'transaction-category', category?.doc.name) };
  },

  kharj_daste(db, owner, id, at) {
    const category = findRecord(db, owner, 'transaction-category', id);
    if (!category) return;
    const month = yearMonthOf(at);
    // The range runs to the start of the next Persian month and not to the moment of the look, so
    // an expense dated later this month counts already.
    const spent = transactionsBetween(db, owner, jalaliMonthStart(month), jalaliMonthStart(addMonths(month, 1)));
    // Lets expensesUnder climb from the category of an expense to its parents, so that spending in
    // a subcategory counts for the watched one. The map saves a search for every step.
    const parents = new Map(listRecords(db, owner, 'transaction-category').map(({ id, doc }) => [id, doc.parentId]));
    const watched = { categoryId: id, currencyId: rialCurrencyId };
    // The same rates serve for choosing and for adding up, so expenses in different currencies end
    // in one sum in rials.
    const rates = ratesAt(db, at);
    const parentOf = (categoryId: string) => textOf(parents.get(categoryId));
    const expenses = expensesUnder(watched, spent.filter(isExpense), parentOf, rates);
    return {
      value: totalIn(rialCurrencyId, expenses, rates),
      name: nameIn(db, owner, 'transaction-category', category.doc.name),
    };
  },

  hadaf_pishraft(db, owner, id) {
    // Takes no moment, unlike the other looks: the goal is valued as findGoal finds it.
    const found = findGoal(db, owner, id);
    return found?.value.isPriced ? { value: found.value.progress * 100, name: found.goal.onvan } : undefined;
  },

  aghsat_tala(db, owner, id, at) {
    const found = findRecord(db, owner, 'aghsat', id);
    const price = priceAt(aghsatPriceKeys.gold, at);
    // Without a price the debt cannot be told in gold, and the division below needs one that is
    // not 0.
    if (!found || !price) return;
    const plan = planOf(found);
    // What is left is turned into rials and divided by the price of gold: 300,000,000 at a price
    // of 60,000,000 is 5. A settled plan is 0 without asking for a rate, so it has a value even
    // when its currency has none.
    const left = isSettled(plan) ? 0 : ratesAt(db, at).inRials(planRemaining(plan), plan.currencyId);
    // Null means that there is no rate for the currency. A 0 must pass, as it is the news that the
    // debt is paid.
    return left === null ? undefined : { value: left / price, name: plan.title };
  },
};

/** What an alert watches by now: it stays with a budget that was made again. */
export const presentOf = (db: Database, owner: string, { manba, marjaId }: Hoshdar, at: number): string | null =>
  (manba === 'masraf_budget' && marjaId && replacedBy(db, owner, marjaId, yearMonthOf(at))) || marjaId;

/** Undefined while nobody can say. */
export const watchedAt = (db: Database, owner: string, source: string, id: string | null, at = Date.now()) =>
  memberOf<Look>(looks, source)?.(db, owner, id ?? '', at);
