// What an answer about money calls things, and where it leads.
import type { AnswerLink } from '#core/model/assistant-cards.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Period } from '../../words/spans.ts';
import type { Picked } from './pick.ts';
import type { Entry, Query } from './query.ts';

/**
 * Turns a query and its entries into words and a link, in three languages, and keeps no state of
 * its own. A transaction is named by its description, else its category; a whole query becomes a
 * phrase of what, where, without what and how much, made to stand right after other text. The link
 * repeats the same choice as route parameters: by the picked ids where these say everything, else
 * by the transactions themselves. Amounts are in rials, and least 0 with most infinite means no
 * limit.
 */
export const categoryName = ({ categories, t }: Basis, id: string | null): string =>
  categories.get(id ?? '')?.name ?? t('بدون دسته', 'No category', 'بلا فئة');

/**
 * An empty description falls through like a missing one, since this is || and not ??.
 */
export const titleOf = (
  basis: Basis,
  { transaction: { description, categoryId } }: Pick<Entry, 'transaction'>,
): string => description || categoryName(basis, categoryId);

/** "بعدی ۵ بهمن": when what repeats is paid again. */
export function nextOf({ recordsOf, t, now, language }: Basis, { transaction }: Pick<Entry, 'transaction'>): string {
  // The title must equal the description exactly, and the first such rule wins. Testing the title
  // first keeps an untitled rule from pairing with a payment that has no description.
  const rule = recordsOf('recurring-transaction', RecurringTransaction).find(
    ({ title }) => title && title === transaction.description,
  );
  // A date already past gives an empty string. Otherwise the text brings its own comma, so it can
  // be set straight behind a date without a check.
  if (!rule?.nextRunAt || Date.parse(rule.nextRunAt) < now) return '';
  const day = formatJalaliDateShort(rule.nextRunAt, now, language);
  return t(`، بعدی ${day}`, `, the next one is on ${day}`, `، والقادم في ${day}`);
}

/** All that belongs to a question, read once. */
export interface Asked {
  readonly question: Question;
  readonly basis: Basis;
  readonly query: Query;
  readonly period: Period;
  readonly entries: readonly Entry[];
  /** " on “Café”"; empty for all money. */
  readonly on: string;
  readonly isSpent: boolean;
}

export function namesOn({ basis: { t, money }, picks, without, least, most, flow }: Query): string {
  const quoted = (all: readonly Pick<Picked, 'name'>[]) => {
    const names = all.map(({ name }) => `«${name}»`).join(t(' و ', ' and ', ' و'));
    return t(names, names.replaceAll('«', '“').replaceAll('»', '”'), names);
  };
  // An account is a place money leaves or enters, so it goes to the "where" part, together with
  // the place another pick may carry.
  const what = picks.filter(({ kind }) => kind !== 'account');
  const places = picks.flatMap(({ kind, name, place }) => (kind === 'account' ? name : (place ?? [])));
  // Two picks with the same place name it once.
  const where = [...new Set(places)].map((name) => ({ name }));
  const isSpent = flow === 'hazine';
  const isAbout = least > 0 && most < Number.POSITIVE_INFINITY;
  // "یک میلیون و خورده‌ای" ends just below two.
  const isBetween = isAbout && (most + 1) % 10 === 0;
  const isExact = isAbout && least === most;
  // The upper end is told as the round number just above: 10,000,000 to 19,999,999 reads as
  // between 10,000,000 and 20,000,000. It is used only when both limits are set.
  const [from, to] = [least, most + 1].map((rials) => money.ofRials(rials));
  // The middle of the two limits: 900,000 and 1,100,000 give 1,000,000. Equal limits give the
  // amount itself.
  const about = isAbout ? money.ofRials(Math.round((least + most) / 2)) : '';
  // Each part starts with its own space and the false ones are filtered out, so a query without
  // limits gives an empty string.
  return [
    what.length > 0 &&
      (isSpent
        ? t(` برای ${quoted(what)}`, ` on ${quoted(what)}`, ` على ${quoted(what)}`)
        : t(` برای ${quoted(what)}`, ` from ${quoted(what)}`, ` من ${quoted(what)}`)),
    where.length > 0 &&
      (isSpent
        ? t(` از ${quoted(where)}`, ` from ${quoted(where)}`, ` من ${quoted(where)}`)
        : t(` به ${quoted(where)}`, ` into ${quoted(where)}`, ` في ${quoted(where)}`)),
    without.length > 0 && t(` بدون ${quoted(without)}`, ` without ${quoted(without)}`, ` بدون ${quoted(without)}`),
    isBetween && t(` بین ${from} و ${to}`, ` between ${from} and ${to}`, ` بين ${from} و${to}`),
    isExact && t(` به مبلغ ${about}`, ` of ${about}`, ` بمبلغ ${about}`),
    isAbout && !isBetween && !isExact && t(` حدود ${about}`, ` around ${about}`, ` حوالي ${about}`),
    !isAbout &&
      least > 0 &&
      t(` بالای ${money.ofRials(least)}`, ` above ${money.ofRials(least)}`, ` فوق ${money.ofRials(least)}`),
    !isAbout &&
      most < Number.POSITIVE_INFINITY &&
      t(` زیر ${money.ofRials(most)}`, ` below ${money.ofRials(most)}`, ` تحت ${money.ofRials(most)}`),
  ]
    .filter(Boolean)
    .join('');
}

/** "«قبض گاز»", at the head of a sentence. */
export const thingOf = ({ basis: { t }, picks }: Query): string =>
  picks.map(({ name }) => t(`«${name}»`, `“${name}”`, `«${name}»`)).join(t(' و ', ' and ', ' و'));

/** More would make the address too long. */
const mostLinked = 30;

/** To the very transactions that were counted. */
export function linkTo(query: Query, { from, to }: Period, entries: readonly Entry[] = []): AnswerLink {
  const { basis, picks, without, least, most, flow } = query;
  // The parameters written from the picks hold neither amounts nor exclusions, so a query with
  // either is linked by its transactions.
  const isPlain = without.length === 0 && least === 0 && most === Number.POSITIVE_INFINITY;
  const order = new URLSearchParams({ flow: flow === 'hazine' ? 'expense' : 'income' });
  // No picks pass this test too, which leaves flow and dates alone.
  if (isPlain && picks.every(({ ids }) => ids)) {
    for (const { kind, ids } of picks) for (const id of ids!) order.append(kind, id);
  } else if (entries.length <= mostLinked) {
    for (const { transaction } of entries) order.append('related', transaction.id);
  }
  // A start at the epoch stands for all time and puts no dates in the link.
  if (+from > 0) {
    order.set('from', from.toISOString());
    // The period's end is exclusive, so one millisecond is taken off: midnight becomes
    // 23:59:59.999 of the day before.
    order.set('to', new Date(+to - 1).toISOString());
  }
  return {
    title: basis.t('دیدن تراکنش‌ها', 'See the transactions', 'عرض المعاملات'),
    route: `/app/transactions?${order}`,
  };
}
