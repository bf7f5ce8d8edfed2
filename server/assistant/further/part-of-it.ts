// "آزمایش خون هم جزوش هست؟" after what doctor and medicine cost: whether one thing was counted in a sum.
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { givenAt, goingOnWith, type Outcome, type Talk } from '../talk.ts';
import type { Road } from './roads.ts';
import { typed } from './told.ts';

const asksWithin =
  /(?<!\p{L})(?:جزو?(?:ش|شون|\s?\u200c?اش)|جزو?\s(?:این|همین|اون|همون|آن|همان)|تو(?:ش|شون)|داخلش|شاملش?|حساب\s?(?:کرد|شد)\S*)(?!\p{L})/u;

/** The very payments to which an answer on money leads. */
export function countedIn(talk: Talk, outcome: Outcome | undefined): readonly Transaction[] {
  const { db, owner, now } = talk.listener.basis;
  // The payments are found through the answer's first link. Any other route, or no link, leaves
  // the query undefined and the order empty.
  const [, query] = /^\/app\/transactions\?(.*)$/.exec(outcome?.answer?.links?.[0]?.route ?? '') ?? [];
  const order = new URLSearchParams(query);
  const categories = new Set(order.getAll('category'));
  const ids = new Set([...order.getAll('related'), ...order.getAll('open')]);
  // Without a category or an id there is nothing to select by, so the result is empty.
  if (categories.size + ids.size === 0) return [];
  // A missing start reaches back to the epoch and a missing end stops at now.
  const [from, to] = [order.get('from') ?? 0, order.get('to') ?? now];
  // Only expenses count, and either a listed id or a listed category is enough.
  return transactionsBetween(db, owner, new Date(from), new Date(to)).filter(
    ({ id, categoryId, transactionType }) =>
      transactionType === 'hazine' && (ids.has(id) || categories.has(categoryId ?? '')),
  );
}

export const partOfIt: Road = (talk, reading, last) => {
  const { text, pieces, times, amounts } = reading;
  const [piece, ...others] = pieces;
  if (!piece || !asksWithin.test(text) || others.length + times.length + amounts.length > 0) return;
  // Ids are compared rather than sums, since two different payments may cost the same.
  const all = new Set(countedIn(talk, givenAt(talk)).map(({ id }) => id));
  const [time, ...more] = last.reading.times;
  if (all.size === 0 || more.length > 0) return;
  // The time of the last question is repeated so that both sets of payments cover the same
  // stretch; without one, none is added.
  const when = time ? `${typed(last.reading, time)} ` : '';
  const asked = talk.askedAt([], `${when}چقدر برای ${piece.said} خرج کردیم`);
  const own = countedIn(talk, asked);
  if (!asked.answer || asked.answer.action || asked.choose) return;
  const { t, money, rates } = talk.listener.basis;
  // If the told sum was made of payments 1, 2 and 3 and the thing alone leads to 3 and 4, only 3
  // is summed. With no payment in common the answer is no, followed by what the thing cost by
  // itself.
  const within = own.filter(({ id }) => all.has(id));
  const [name, sum] = [piece.said, money.ofRials(within.reduce((total, one) => total + (rialsOf(one, rates) ?? 0), 0))];
  const answer =
    within.length > 0
      ? t(
          `بله، «${name}» هم در همین جمع هست: ${sum}.`,
          `Yes, “${name}” is in that sum: ${sum}.`,
          `نعم، «${name}» ضمن هذا المجموع: ${sum}.`,
        )
      : `${t('نه، در این جمع نیست.', 'No, it is not in that sum.', 'لا، ليس ضمن هذا المجموع.')} ${asked.answer.text}`;
  return goingOnWith(last, last.turn.intent, { text: answer });
};
