// What a household has recorded, as far as advice needs it. The phone and the server each fill it in from what they hold.
import type { Budget } from '../budgets/budget.ts';
import type { PriceOf } from '../goals/units.ts';
import { addMonths, jalaliMonthStart, type When, yearMonthOf } from '../jalali.ts';
import type { CurrencyRates } from '../money.ts';
import type { CategoriesById } from '../plan/spending.ts';
import type { Aghsat } from '../records/aghsat.ts';
import type { OwnCharge } from '../records/building.ts';
import type { Chek } from '../records/chek.ts';
import type { Hadaf, HadafVariz } from '../records/hadaf.ts';
import type { HesabBanki } from '../records/hesab-banki.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import type { Talab, TalabPardakht } from '../records/talab.ts';
import type { Transaction } from '../records/transaction.ts';
import type { AtHand } from './at-hand.ts';

/** How the person stands in the groups that split bills, in rials. */
export interface GroupStanding {
  readonly owes: number;
  readonly isOwed: number;
  /** Of what is owed, each group set off against what it owes to the person. */
  readonly toPay: number;
  /** The part that the person bears of an expense, from 0 to 1; undefined where nobody knows. */
  ownPartOf(expenseId: string): number | undefined;
}

export interface Books {
  readonly accounts: readonly HesabBanki[];
  /** Of each account, in rials. */
  readonly balances: ReadonlyMap<string, number>;
  /** Since the day that `booksBegin` gives, up to today; the newest first. */
  readonly transactions: readonly Transaction[];
  /** Since when the household is there, as `cameOn` finds it; null without any record. */
  readonly came: When | null;
  readonly categories: CategoriesById;
  readonly rules: readonly RecurringTransaction[];
  readonly plans: readonly Aghsat[];
  readonly cheques: readonly Chek[];
  readonly debts: readonly Talab[];
  readonly repayments: readonly TalabPardakht[];
  readonly goals: readonly Hadaf[];
  /** What the household itself put into them: no partner's share. */
  readonly deposits: readonly HadafVariz[];
  /** What others put into shared ones. */
  readonly othersDeposits: readonly HadafVariz[];
  /** Purchases and sales of assets. */
  readonly deals: readonly { readonly id: string }[];
  /** What all assets are worth, in rials. */
  readonly assets: number;
  readonly groups: GroupStanding;
  /** What the person owes or paid in buildings. */
  readonly charges: readonly OwnCharge[];
  /** Those of the present month. */
  readonly budgets: readonly Budget[];
  /** The day of the month on which the money comes; null while nobody said. */
  readonly payday: number | null;
  /** What a month brings, as the household said, in rials. It counts until a recurring income is recorded. */
  readonly toldIncome: number | null;
  readonly rates: CurrencyRates;
  readonly priceOf: PriceOf;
}

/** What nobody has told about yet. */
export const unknownBooks = {
  balances: new Map<string, number>(),
  othersDeposits: [],
  groups: { owes: 0, isOwed: 0, toPay: 0, ownPartOf: () => undefined },
  charges: [],
  budgets: [],
  payday: null,
  toldIncome: null,
} satisfies Partial<Books>;

/** The books with what several rules read in them, worked out once. */
export interface ReadBooks extends Books {
  readonly atHand: AtHand;
  /** What was paid for each recurring transaction, the newest first. */
  readonly payments: ReadonlyMap<string, readonly Transaction[]>;
}

/** A habit is what the last months have in common. */
export const observedMonths = 6;

export const booksBegin = (today: When): Date => jalaliMonthStart(addMonths(yearMonthOf(today), -observedMonths));
