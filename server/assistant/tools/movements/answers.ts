// What is asked about money that came or went, and who answers it.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import { type Answer, listed } from '../../tool.ts';
import { isAhead, periodBefore } from '../../words/times.ts';
import { compared } from './comparisons.ts';
import { itemized, latest, ranked } from './lists.ts';
import { usual } from './means.ts';
import { type Asked, linkTo, namesOn } from './naming.ts';
import { grouped, sharedOf } from './parts.ts';
import { entriesOf, ever, latestOf, type Query, queryOf, sumOf, usualPeriod, withCategory } from './query.ts';
import { counted, nothing, summed } from './sums.ts';

const perOf = (question: Question): 'day' | 'week' | 'month' | 'year' | undefined =>
  question.has('aDay')
    ? 'day'
    : question.has('aWeek')
      ? 'week'
      : question.has('aMonth')
        ? 'month'
        : question.has('aYear')
          ? 'year'
          : undefined;

const ofFigures = new Set(['sum', 'count', 'list', 'spending', 'income', 'share', 'most', 'least']);

const judging = new Set(['بدترین', 'بهترین', 'worst', 'best']);
const isShare = ({ marks }: Heard) => marks.includes('share');
const monthBefore = ({ now, language }: Basis) => periodBefore({ from: new Date(now) }, 'month', now, language);

/** @param flow what went out, or what came in */
export function movements(question: Question, flow: Query['flow']): Answer | undefined {
  const { basis, args } = question;
  const said = queryOf(question, flow);
  if (!said) return;
  const query = withCategory(said, question.period);
  const on = namesOn(query);
  const isLimited = query.least > 0 || query.most < Number.POSITIVE_INFINITY;
  const [isMore, isEither] = [!isLimited && question.has('compare', 'more', 'less'), question.has('or')];
  question.has('does');
  // The worst month is the one in which most was spent, or least was earned.
  const isTurned = flow === 'hazine' && question.reading.words.some(({ word }) => judging.has(word));
  const [most, least] = isTurned ? (['least', 'most'] as const) : (['most', 'least'] as const);
  const isMost = question.has(most) || args.rank === 'most';
  const isLeast = question.has(least) || (question.has('less') && question.has('byMonth', 'byDay', 'which'));
  // "Where did more than a million go?" asks for these payments.
  const isByCategory = question.has('byCategory') || (question.has('where') && !isLimited) || args.by === 'category';
  // "On which day was the last one?" asks for one payment.
  const isOfDays = question.has('byMonth', 'byDay') && !question.has('last');
  const isGrouped = isByCategory || isOfDays;
  if (((isMore && !isGrouped) || isEither) && !isMost) return compared(question, query, on);
  const { periods } = question;
  if (periods.length > 1) {
    // "خرج آبان و آذر": each for itself.
    const sums = periods.map((period) => ({ name: period.name, rials: sumOf(entriesOf(query, period)) }));
    // Nothing at any of these times: perhaps something else is meant.
    if (query.picks.length > 0 && sums.every(({ rials }) => rials === 0)) return;
    const lines = sums.map(({ name, rials }) => `${name}: ${basis.money.ofRials(rials)}`);
    return { text: listed(lines), links: [linkTo(query, periods[0]!)] };
  }
  const per = perOf(question);
  const isMean = question.has('mean');
  if (per || isMean || args.shape === 'mean') return usual(question, query, on, per ?? 'month');
  const isLast = question.has('last', 'when', 'since') || args.shape === 'last';
  // "Did we pay the charge?" asks for the last time.
  const isDone =
    query.picks.length > 0 &&
    question.reading.times.length === 0 &&
    question.has('paid', 'got', 'came') &&
    // Only looked for: what is heard here is still to be used.
    !question.reading.heard.some(({ marks }) => marks.some((mark) => ofFigures.has(mark)));
  const isOverMonths = question.has('byMonth');
  // A running month has spent its income before all of it came.
  const isOfIncome = flow === 'hazine' && question.reading.heard.some(isShare) && question.has('income');
  const usualTime = isOfIncome ? monthBefore(basis) : usualPeriod(query);
  const period = question.period ?? (isLast || isDone || isOverMonths ? ever(basis) : usualTime);
  if (isAhead(period, basis.now)) return;
  const isOne = !(isMost || isLeast || isGrouped || question.reading.counts.length > 0);
  const isNewest = isOne && (isLast || isDone) && question.reading.times.length === 0 && !question.has('count');
  const found = isNewest ? latestOf(query) : entriesOf(query, period);
  // "بیشترین قبضی که دادیم" was in another month, where this one has none.
  const isEver = found.length === 0 && (isMost || isLeast) && question.reading.times.length === 0;
  const entries = isEver ? entriesOf(query, ever(basis)) : found;
  const asked: Asked = {
    question,
    basis,
    query,
    period: isEver ? ever(basis) : period,
    entries,
    on,
    isSpent: flow === 'hazine',
  };
  const isByMonth = question.has('byMonth');
  // "None" answers how often, how much and which ones alike.
  if (entries.length === 0) {
    question.has('count', 'share', 'sum', 'list', 'which');
    return nothing(asked);
  }
  if (question.has('count')) return counted(asked);
  if (question.has('share')) return sharedOf(asked);
  if (isOfDays) return grouped(asked, isByMonth ? 'month' : 'day', isLeast);
  if (isByCategory || ((isMost || isLeast) && question.has('which'))) return grouped(asked, 'category', isLeast);
  if (isMost || isLeast) return ranked(asked, isLeast);
  const [wanted] = isLast ? question.counts : [];
  if (wanted) return itemized({ ...asked, entries: entries.slice(0, wanted.value) });
  if (isLast || isDone) return latest(asked, isNewest);
  const isSum = question.has('sum');
  if (args.shape === 'list' || (!isSum && (question.has('list') || isLimited))) return itemized(asked);
  question.has('list');
  return summed(asked);
}
