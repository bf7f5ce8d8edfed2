// "مرغ پارسال چند بود، الان چند؟": what one payment came to then, and what it comes to now.
import { startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { linkTo } from './naming.ts';
import { type Entry, entriesOf, ever, type Query, sumOf } from './query.ts';

const nowWords = /^(?:الان|الانش|الانه|حالا|اکنون|فعلا|now|هسه|هلق|حالیا)$/;
const isSum = ({ marks }: Heard) => marks.includes('sum');
const [quarter, year] = [90, 365];
/** In rials: a mean is no price. */
const thousand = 10_000;

/** Rents and wages are the same for many months, and purchases differ: the earliest amount first, or none. */
function stepsOf(entries: readonly Entry[]): readonly number[] {
  const steps = [...new Set(entries.toReversed().map(({ rials }) => rials))];
  return steps.length < 2 || (steps.length === 2 && entries.length > 4) ? steps : [];
}

/** Undefined where only one time is asked about. */
export function thenAndNow(question: Question, query: Query): Answer | undefined {
  const { basis, reading } = question;
  const { t, now } = basis;
  const { words, heard, times } = reading;
  const isNow = words.some(({ word }, at) => nowWords.test(word) && words[at - 1]?.word !== 'تا');
  const [time, present, ...others] = times;
  const isPresent = ({ from, to }: Period) => +from <= now && +to > now;
  const isAskedTwice = heard.filter(isSum).length > 1;
  // "تعمیرگاه ۱۴۰۴ چند ۱۴۰۵ چند" asks for two sums.
  const areYears = times.length === 2 && times.every(({ to }) => /^14\d\d$/.test(words[to - 1]!.word));
  if (areYears || query.picks.length === 0 || !isAskedTwice || others.length > 0 || !(isNow || present)) return;
  if (present && !isPresent(present.period)) return;
  // "سوپر ماه پیش چقدر بود، این ماه چقدره" asks for two sums, "چنده" for a price.
  // "پارسال چقدر پول سفر دادیم و امسال چقدر"
  const isOfMany = query.picks.some(({ kind }) => kind === 'category') && time?.period.kind === 'year';
  const isOfSums = isOfMany || time?.period.kind === 'month' || time?.period.kind === 'week';
  if (present && isOfSums && !words.some(({ word }) => /^چند/.test(word))) return;
  if (time && (isPresent(time.period) || +time.period.from > now)) return;
  const then: Period = time?.period ?? {
    kind: 'span',
    from: startOfDay(now, -year - quarter),
    to: startOfDay(now, 1 - year),
    name: t('یک سال پیش', 'A year ago', 'قبل سنة'),
  };
  return pricesOf(question, query, then);
}

/** Each payment of that time beside each of now. */
function pricesOf(question: Question, query: Query, then: Period): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  const { times } = reading;
  const lately = entriesOf(query, { from: startOfDay(now, -quarter), to: startOfDay(now, 1) });
  const recent = lately.length > 0 ? lately : entriesOf(query, ever(basis)).slice(0, 1);
  const during = entriesOf(query, then);
  // "اول سال" is a day: the next payment after it tells the price.
  const past =
    during.length > 0 ? during : entriesOf(query, { from: then.from, to: startOfDay(then.to, quarter) }).slice(-1);
  if (recent.length === 0 || past.length === 0) return;
  for (const each of times) question.take(each);
  // "یک کیلو گوشت": what is written down is each payment.
  for (const count of reading.counts) if (count.unit) question.take(count);
  question.has('sum', 'list', 'paid', 'bought', 'came', 'got', 'took', 'spending', 'income', 'compare', 'more', 'less');
  question.has('price', 'perTime', 'aMonth', 'does', 'or', 'arrives');
  const [earlier, latest] = [stepsOf(past), stepsOf(recent)];
  const areSteps = earlier.length > 0 && latest.length > 0;
  const meanOf = (entries: readonly Entry[]) => Math.round(sumOf(entries) / entries.length / thousand) * thousand;
  const [before, after] = areSteps ? [earlier.at(-1)!, latest.at(-1)!] : [meanOf(past), meanOf(recent)];
  const old = (areSteps ? earlier : [before])
    .map((rials) => money.ofRials(rials))
    .join(t(' و بعد ', ', then ', ' ثم '));
  const fresh = money.ofRials(after);
  const name = query.picks.map((pick) => pick.name).join(t(' و ', ' and ', ' و'));
  const each = areSteps ? '' : t(' هر بار به‌طور میانگین', ' each time on average', ' كل مرة في المتوسط');
  const share = formatPercent((Math.abs(after - before) / before) * 100, language);
  const change =
    after === before
      ? t('همان است', 'the same', 'لم يتغير')
      : after > before
        ? t(`${share} بیشتر`, `${share} more`, `بزيادة ${share}`)
        : t(`${share} کمتر`, `${share} less`, `بنقصان ${share}`);
  return {
    text: t(
      `«${name}» ${then.name}${each} ${old} بود و حالا ${fresh} است؛ ${change}.`,
      `“${name}” was ${old}${each} (${then.name.toLowerCase()}), and is ${fresh} now: ${change}.`,
      `«${name}» كان ${old}${each} (${then.name})، وهو الآن ${fresh}؛ ${change}.`,
    ),
    links: [linkTo(query, ever(basis), recent)],
  };
}
