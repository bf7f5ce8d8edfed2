// "طلا هفته پیش چند بود؟", "دلار از اول سال چند درصد گرون شده؟": what something cost at a time, and how that changed since.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong, formatJalaliDateShort } from '#core/model/jalali.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Period } from '../../words/spans.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere } from './thing.ts';

/**
 * Sixty days. A longer period is told by two prices, a shorter one by its closing price.
 */
const longest = 60 * dayMs;

/**
 * The price of one thing over one period, ready to be put into words.
 */
interface Course {
  readonly title: string;
  readonly period: Period;
  /** In rials, at its beginning and at its end. */
  readonly first: number;
  readonly last: number;
}

/** In a year or a season prices go a long way. */
export function pricedIn({ t, money }: Basis, { title, period, first, last }: Course): string {
  const { name, from, to } = period;
  const [was, is] = [first, last].map((rials) => money.ofRials(rials));
  // A month of 31 days gets the single closing price, a season of about 90 days gets "from … to
  // …". Exactly sixty days still counts as short.
  return +to - +from > longest
    ? t(
        `قیمت «${title}» ${name} از ${was} به ${is} رسید.`,
        `${name}: “${title}” went from ${was} to ${is}.`,
        `${name}: انتقل سعر «${title}» من ${was} إلى ${is}.`,
      )
    : t(`قیمت «${title}» ${name} ${is} بود.`, `${name}: “${title}” cost ${is}.`, `${name}: كان سعر «${title}» ${is}.`);
}

/** "پارسال همین موقع" is one day for prices, and no stretch that ends with it. */
export function dayMeant(period: Period, text: string, language: AppLanguage): Period {
  // Only a span is narrowed, and only where the question says "this same time" or "this same day";
  // all else comes back unchanged.
  if (period.kind !== 'span' || !/همین (?:موقع|روز)/u.test(text)) return period;
  // `to` is exclusive, so the last day of the span begins one day before it. The result keeps
  // `to`, covers that one day, and bears its date as a name instead of that of the span.
  const from = startOfDay(period.to, -1);
  return { ...period, kind: 'day', from, name: formatJalaliDateLong(from, language) };
}

/**
 * Answers for one asset and one time. It compares the opening price of the period with the price
 * now, and, once the period is over, can also tell what the price was then.
 */
export function findEarlierPrice(question: Question, _: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, money, language, db, owner, now } = basis;
  const [time, ...times] = reading.times;
  const { ids, pieces } = namedHere(question, 'asset');
  const [id, ...others] = ids;
  const type = id && others.length === 0 ? findType(db, owner, id) : undefined;
  // Two assets or two times are left alone, as is a period that has yet to begin. A start of 0 is
  // turned away too: there is no real first day to compare with.
  if (!type || !time || times.length > 0 || +time.period.from >= now || +time.period.from === 0) return;
  const period = dayMeant(time.period, reading.text, language);
  const { from, to } = period;
  // The closing price is read one millisecond before `to`, which is exclusive, or before now if
  // the period still runs. The opening price is read at `from` itself.
  const isOver = +to <= now;
  // A day or a week is known by how it ended, "از اول سال" by how it began.
  const [then, since] = [type.pricing(Math.min(+to, now) - 1), type.pricing(+from)];
  const { currentPrice } = quoteOf(type.pricing, now);
  // All three prices must be there and differ from zero; `since` is divided by below.
  if (!then || !since || !currentPrice) return;
  const title = tradedName(AssetType.read(sentType(type)).name, language);
  // Measured from the start of the period until now, not until its end. With 100 at the start, 120
  // at the end and 150 now, the change is 50, or 50%, and the price fact gives 120.
  const change = currentPrice - since;
  // The sign is taken off, because the words "rose" and "fell" carry it. No change at all is told
  // as a rise of zero.
  const part = formatPercent((Math.abs(change) / since) * 100, language, 1);
  const [sum, day] = [money.ofRials(Math.abs(change)), formatJalaliDateShort(from, now, language)];
  // The change is offered for any period that got this far. The price "then" is added only when
  // the period is over, since a running one has no closing price yet.
  const facts: readonly Fact[] = [
    [
      'profit/compare/share/more ?profit ?compare ?share ?more ?sum ?price ?worthIt !bought !own !or !which !most',
      () =>
        change >= 0
          ? t(
              `«${title}» از ${day} تا حالا ${part} گران شده است (${sum}).`,
              `“${title}” rose by ${part} since ${day} (${sum}).`,
              `ارتفع «${title}» بنسبة ${part} منذ ${day} (${sum}).`,
            )
          : t(
              `«${title}» از ${day} تا حالا ${part} ارزان شده است (${sum}).`,
              `“${title}” fell by ${part} since ${day} (${sum}).`,
              `انخفض «${title}» بنسبة ${part} منذ ${day} (${sum}).`,
            ),
    ],
    ...(isOver
      ? ([
          [
            'sum/price ?sum ?price ?worthIt ?perUnit !bought !sold !paid !got !own',
            () => pricedIn(basis, { title, period, first: since, last: then }),
          ],
        ] as const)
      : []),
  ];
  return {
    things: [{ title, route: '/app/price-board', facts }],
    source: 'get_market_prices',
    said: [time, ...pieces],
  };
}
