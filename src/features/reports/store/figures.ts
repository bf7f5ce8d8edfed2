// What periods came to, worked out once for everybody who tells of them.
import { atom, type Getter } from 'jotai';
import type { StoryRangeKind } from '#core/model/enums.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Wording } from '#core/model/wording.ts';
import { factsProvider, recentFactsProvider } from '#core/money/advice.ts';
import { moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { amountInRialsProvider } from '#features/transactions/index.ts';
import { judgedFiguresOf } from '../logic/judged-figures.ts';
import { type PeriodChoice, periodOf } from '../logic/period.ts';
import { figuresOfPeriod } from '../logic/period-figures.ts';
import { toldSince } from './transactions.ts';

/** One of something for each period that can be chosen. */
export function perChoice<T>(make: (choice: PeriodChoice) => T): (choice: PeriodChoice) => T {
  const held = perKey((kind: StoryRangeKind, offset: number) => make({ kind, offset }));
  return ({ kind, offset }) => held(kind, offset);
}

/** What the period came to in the books; undefined while the transactions are being read. */
export const bookedFiguresOf = perChoice((choice) =>
  atom((get) => {
    const today = get(todayProvider);
    const period = periodOf(choice, today);
    const transactions = toldSince(get, period.start);
    return transactions && figuresOfPeriod(transactions, get(amountInRialsProvider), period, today);
  }),
);

const isRecent = ({ kind, offset }: PeriodChoice) =>
  kind === 'week' || kind === 'month' ? offset >= -1 : kind === 'last3';

/** Most ask for the last weeks and months, for which nobody has to read the years before. */
export const factsOf = (choice: PeriodChoice) => (isRecent(choice) ? recentFactsProvider : factsProvider);

/** The same as its story judges it. */
export const periodFiguresOf = perChoice((choice) =>
  atom((get) => {
    const booked = get(bookedFiguresOf(choice));
    const facts = get(factsOf(choice));
    return booked && facts && judgedFiguresOf(booked, facts);
  }),
);

export const categoryNameProvider = atom((get) => {
  const categories = get(categoriesByIdProvider);
  const noCategory = get(textsProvider)('بدون دسته', 'No category', 'بدون فئة');
  return (categoryId: string | null) => categories.get(categoryId ?? '')?.name || noCategory;
});

export const wordingWith = (get: Getter, money: MoneyWriter): Wording => ({
  language: get(localeControllerProvider),
  amount: (rials) => money.ofRials(rials, { compact: true }),
  categoryName: get(categoryNameProvider),
});

/** For screens: short amounts, covered while the person hides them. */
export const wordingProvider = atom((get) => wordingWith(get, get(moneyProvider)));
