// Prices of the market: now, at another time, how they moved since, and what a sum of money buys.
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateShort, timeOfDay } from '#core/model/jalali.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { pricedIn } from '../tools/things/earlier-prices.ts';
import { wordsOf } from '../words/spelling.ts';
import { boughtWith, countedName, quantityOf, type Thing } from './estate.ts';
import { interestSince } from './interest.ts';
import { meantBy } from './sums.ts';
import { type Asked, type Tell, type Told, told } from './told.ts';

/**
 * Handed to `told` with each answer here that quotes a price. `grows` leaves it out, since it adds
 * up quantities and quotes none.
 */
const source = 'get_market_prices';

/**
 * The phrase ends in a space, so it can stand straight before a name, and the empty string for
 * other units leaves no gap in the sentence.
 */
const unitOf = ({ t }: Basis, { unit }: Thing) => (unit === 'gram' ? t('هر گرم ', 'a gram of ', 'غرام ') : '');

/**
 * A positive result is a rise: from 200 to 210 gives 5, from 200 to 190 gives -5. The result is
 * undefined, not 0, when either price is missing, so a caller can tell "unknown" from "unchanged".
 */
const percentSince = ({ priceAt }: Thing, from: number, now: number): number | undefined => {
  const [before, present] = [priceAt(from), priceAt(now)];
  // The truth test also turns away a price of 0, which would otherwise be divided by.
  return before && present ? (present / before - 1) * 100 : undefined;
};

/** Below that nothing happened, in percent. */
const least = 0.05;

/** "۲٪ گران شده" */
function moved({ t, language }: Basis, percent: number): string {
  // The sign is dropped because the words "rose" and "fell" carry it. Callers build their
  // sentences around this phrase, so it has neither subject nor full stop.
  const part = formatPercent(Math.abs(percent), language, 1);
  if (Math.abs(percent) < least) return t('تقریباً تغییری نکرده', 'hardly moved', 'لم يتغير تقريبًا');
  return percent >= 0
    ? t(`${part} گران شده`, `rose by ${part}`, `ارتفع ${part}`)
    : t(`${part} ارزان شده`, `fell by ${part}`, `انخفض ${part}`);
}

/**
 * A question instead of an answer: `isAsking` is laid over what `told` returns, which marks that
 * the user is expected to reply with a day.
 */
const whichDay = ({ t }: Basis): Told => ({
  ...told(
    t(
      'قیمت چه روزی را بگویم؟ مثلاً «۱۵ آذر» یا «مهر ۱۴۰۴».',
      'Of which day? Such as “6 December”.',
      'سعر أي يوم؟ مثل «٦ ديسمبر».',
    ),
    [],
    source,
  ),
  isAsking: true,
});

/**
 * With a named time the wording is left to `pricedIn`; without one the price of now is set against
 * that of a day ago. An undefined result means that this function has no answer to give.
 */
export const price: Tell = ({ basis, things, frame }) => {
  const { t, money, now } = basis;
  const traded = things.filter(({ isTraded }) => isTraded);
  const { time } = frame;
  // A period that has not begun yet has no prices, so nothing is said of it. One that has begun
  // but is still running passes.
  if (traded.length === 0 || (time && +time.from >= now)) return;
  // "وقتی جنگ شد چند بود"
  if (!time && /(?<!\p{L})بود(?!\p{L})/u.test(frame.reading.text)) return whichDay(basis);
  // The end of a period is the first moment after it, so one millisecond is taken off: a day that
  // ends at midnight is priced within itself. For a running period `now` stands in for the end.
  const at = time ? Math.min(+time.to, now) - 1 : now;
  // Things without a price at that moment yield an empty list and so vanish from the answer, while
  // the others are still told.
  const texts = traded.flatMap((thing) => {
    const own = thing.priceAt(at);
    const change = percentSince(thing, at - dayMs, at);
    if (!own) return [];
    const [sum, of] = [money.ofRials(own), unitOf(basis, thing)];
    // When no price is known at the start of the period, the one at its end serves for both, so
    // `pricedIn` gets two numbers and sees no movement.
    if (time)
      return pricedIn(basis, { title: thing.name, period: time, first: thing.priceAt(+time.from) ?? own, last: own });
    const day = change === undefined ? '' : moved(basis, change);
    return t(
      `${of}«${thing.name}» الان ${sum} است؛ نسبت به دیروز ${day}.`,
      `Now ${of}“${thing.name}” costs ${sum}; since yesterday it ${day}.`,
      `سعر ${of}«${thing.name}» الآن ${sum}؛ ومنذ أمس ${day}.`,
    );
  });
  // An empty string would be an answer with nothing in it, so undefined is returned when no thing
  // had a price.
  return texts.length > 0 ? told(texts.join(' '), [], source) : undefined;
};

/** Since the time that was named, and without one since yesterday and in a month. */
export function changeText(basis: Basis, thing: Thing, from?: number): string | undefined {
  const { t, money, now, language } = basis;
  const present = thing.priceAt(now);
  if (!present) return;
  // Compared with undefined and not tested for truth, because `from` is a timestamp and 0 is a
  // valid one.
  if (from !== undefined) {
    // `percent` is compared with undefined for the same reason: 0 is a real result, which `moved`
    // words as "hardly moved". Without a price at `from` there is no sentence at all.
    const [before, percent] = [thing.priceAt(from), percentSince(thing, from, now)];
    if (!before || percent === undefined) return;
    const day = formatJalaliDateShort(from, now, language);
    const [was, is] = [money.ofRials(before), money.ofRials(present)];
    return t(
      `«${thing.name}» از ${day} تا حالا ${moved(basis, percent)}: از ${was} به ${is}.`,
      `Since ${day} “${thing.name}” ${moved(basis, percent)}: from ${was} to ${is}.`,
      `منذ ${day} «${thing.name}» ${moved(basis, percent)}: من ${was} إلى ${is}.`,
    );
  }
  // The spans are counted back from this moment in days, not in calendar months. The names on the
  // left take the results by position, so both lists must keep the same order.
  const [day, month, year] = [1, 30, 365].map((days) =>
    moved(basis, percentSince(thing, now - days * dayMs, now) ?? 0),
  );
  return t(
    `«${thing.name}» نسبت به دیروز ${day}، در یک ماه ${month} و در یک سال ${year}؛ الان ${money.ofRials(present)} است.`,
    `“${thing.name}” ${day} since yesterday, ${month} in a month and ${year} in a year. It costs ${money.ofRials(present)} now.`,
    `«${thing.name}» منذ أمس ${day}، وخلال شهر ${month}، وخلال سنة ${year}؛ سعره الآن ${money.ofRials(present)}.`,
  );
}

/** What that did to all that is held now; some of it may have been bought since. */
function ownChange({ t, money }: Basis, { gainSince }: Thing, from: number): string {
  // No gain and an unknown gain both give an empty string, which `change` filters out. Otherwise
  // the sign picks the sentence and the sum is shown without it.
  const rials = gainSince(from);
  if (!rials) return '';
  const sum = money.ofRials(Math.abs(rials));
  return rials > 0
    ? t(`آنچه داری ${sum} سود کرده است.`, `What you hold gained ${sum}.`, `ما لديك ربح ${sum}.`)
    : t(`آنچه داری ${sum} ضرر کرده است.`, `What you hold lost ${sum}.`, `ما لديك خسر ${sum}.`);
}

/**
 * Follows the guard of `price` for periods that lie ahead, but compares the start of the period
 * with now, whereas `price` looks at its end.
 */
export const change: Tell = ({ basis, things, frame }: Asked) => {
  const traded = things.filter(({ isTraded }) => isTraded);
  const { time } = frame;
  if (time && +time.from >= basis.now) return;
  // Either sign suffices to show that the question is about the user's own holdings and not just
  // about the market.
  const isOurs = ['ours', 'gain'].some((sign) => frame.signs.has(sign));
  const texts = traded.flatMap((thing) => {
    const text = changeText(basis, thing, time && +time.from);
    // The user's own gain needs a starting point, so it is added only when a time was named. It
    // also depends on `text`: without a market sentence the thing is left out entirely.
    return text ? [text, isOurs && time ? ownChange(basis, thing, +time.from) : ''].filter(Boolean) : [];
  });
  return texts.length > 0 ? told(texts.join(' '), [], source) : undefined;
};

/** "با ۵۰ تومن چند گرم طلا میدن", "۱۰۰ دلار چند میشه". */
export const buys: Tell = ({ basis, things, frame }) => {
  const { t, money, now } = basis;
  // Only one thing can be bought with the sum. With two it would be unclear how to divide the
  // money, so the function gives no answer.
  const [thing, ...others] = things;
  const present = thing?.priceAt(now);
  if (!thing || !present || others.length > 0 || frame.time) return;
  // The price of one unit goes along for `meantBy` to use when it reads the sum. Two or more sums
  // are ambiguous and end in no answer, as does a sum of 0.
  const [rials, ...more] = meantBy(frame, () => present);
  if (!rials || more.length > 0) return;
  // Dividing gives the raw quantity, so 600 at a price of 150 is 4; `boughtWith` then turns it
  // into what can be bought of this thing, and `quantityOf` words it.
  const much = quantityOf(basis, thing, boughtWith(thing, rials / present));
  return told(
    t(
      `با ${money.ofRials(rials)} الان ${much} «${thing.name}» می‌شود خرید.`,
      `${money.ofRials(rials)} buys ${much} of “${thing.name}” now.`,
      `يشتري ${money.ofRials(rials)} الآن ${much} من «${thing.name}».`,
    ),
    [],
    source,
  );
};

/**
 * Says openly that the premium is not worked out and offers the current price instead. Only the
 * first traded thing is spoken of, and without a price for it there is no answer.
 */
export const premium: Tell = ({ basis, things }) => {
  const { t, money, now } = basis;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  const present = thing?.priceAt(now);
  if (!thing || !present) return;
  return told(
    t(
      `حباب «${thing.name}» را حساب نمی‌کنم؛ قیمتش الان ${money.ofRials(present)} است.`,
      `I do not work out the premium of “${thing.name}”. It costs ${money.ofRials(present)} now.`,
      `لا أحسب فقاعة سعر «${thing.name}»؛ سعره الآن ${money.ofRials(present)}.`,
    ),
    [],
    source,
  );
};

/** "بفروشم یا نگه دارم": nobody knows what comes; what was can be told. */
export const opinion: Tell = ({ basis, things, frame }) => {
  const { t, money } = basis;
  if (things.length === 0) return;
  const lines = things.flatMap((thing) => {
    // A worth of null means that no value is known, so the sentence is left out rather than naming
    // a sum of zero.
    const held =
      thing.quantity > 0 && thing.worth !== null
        ? t(
            `«${thing.name}»ی که داری ${money.ofRials(thing.worth)} می‌ارزد.`,
            `What you hold of “${thing.name}” is worth ${money.ofRials(thing.worth)}.`,
            `ما لديك من «${thing.name}» يساوي ${money.ofRials(thing.worth)}.`,
          )
        : '';
    // Market prices exist only for traded things. For the rest, such movement as is known is the
    // gain since they were bought.
    const course = thing.isTraded ? changeText(basis, thing) : gained(basis, thing);
    return [course, held].filter(Boolean).join(' ');
  });
  const head = t(
    'کسی از قیمت فردا خبر ندارد، برای همین نمی‌گویم بخری یا بفروشی. این را می‌دانم:',
    'Nobody knows tomorrow’s prices, so I cannot tell you to buy or to sell. This is what I know:',
    'لا أحد يعرف أسعار الغد، لذلك لا أنصحك بالشراء أو البيع. هذا ما أعرفه:',
  );
  // "طلا بخرم یا بذارم بانک بمونه"
  const earned = ofDeposits.test(frame.reading.text) ? interestSince(basis) : undefined;
  // The zeros only let both texts be built without a check; they are never shown, because
  // `interest` stays empty when `earned` is undefined.
  const [part, sum] = [formatPercent(earned?.percent ?? 0, basis.language, 1), money.ofRials(earned?.rials ?? 0)];
  const interest = earned
    ? [
        t(
          `سپرده‌ات در یک سال ${sum} سود داده، ${part} آن.`,
          `Your deposit earned ${sum} in a year, ${part} of it.`,
          `ربحت وديعتك ${sum} في سنة، أي ${part} منها.`,
        ),
      ]
    : [];
  return told([head, ...lines, ...interest].join('\n\n'), things, source);
};
/**
 * `\b` knows only Latin letters as parts of words, so it guards the English words alone. The
 * Persian and Arabic ones match inside longer words too, which lets endings through. `.?` allows
 * for a space or joiner within the word.
 */
const ofDeposits = /بانک|سپرده|پس.?انداز|\b(?:bank|deposits?|savings)\b|البنك|وديعة|بنك/iu;

/**
 * The signed sum shows the direction, so the percentage is given without a sign. A gain of null
 * yields an empty string, which `opinion` filters out.
 */
function gained({ t, money, language }: Basis, { name, gain, percent }: Thing): string {
  if (gain === null) return '';
  const [sum, part] = [money.ofRials(gain, { signed: true }), formatPercent(Math.abs(percent ?? 0), language)];
  return t(
    `«${name}» از خرید تا حالا ${sum} تغییر کرده (${part}).`,
    `“${name}” changed by ${sum} since you bought it (${part}).`,
    `تغيّر «${name}» منذ الشراء بمقدار ${sum} (${part}).`,
  );
}

/** "این قیمت مال چه ساعتیه" */
export const priceTime: Tell = ({ basis, things }) => {
  const { t, money, now } = basis;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  const present = thing?.priceAt(now);
  if (!thing || !present) return;
  // The hour is that of `now`, the same moment for which the price was asked, so the two always
  // belong together.
  const [hour, sum] = [timeOfDay(now), money.ofRials(present)];
  return told(
    t(
      `مال همین حالاست، ساعت ${hour}: «${thing.name}» ${sum}. قیمت‌ها لحظه‌ای به‌روز می‌شوند.`,
      `It is that of this moment, ${hour}: “${thing.name}” ${sum}. Prices are kept up to date.`,
      `هو سعر هذه اللحظة، الساعة ${hour}: «${thing.name}» ${sum}. تُحدَّث الأسعار باستمرار.`,
    ),
    [],
    source,
  );
};

/** "دلار چقدر مونده تا ۱۶۰" */
export const distance: Tell = ({ basis, things, frame }) => {
  const { t, money, now, language } = basis;
  const [thing, ...others] = things;
  const present = thing?.priceAt(now);
  // Without a price there is nothing to measure a level against, so `meantBy` is not called and
  // the empty list leads to the return below.
  const [level, ...more] = present ? meantBy(frame, () => present) : [];
  if (!thing || !present || !level || others.length + more.length > 0) return;
  // With a price of 150 and a level of 160, `rest` is 10 and `part` is 6.7 percent, measured
  // against the price and not the level. Both are absolute, since the sentences say on which side
  // the price lies.
  const [rest, is, part] = [
    money.ofRials(Math.abs(level - present)),
    money.ofRials(present),
    formatPercent(Math.abs(level / present - 1) * 100, language, 1),
  ];
  // "به ۱۶۰ رسید؟" wants a yes or a no first.
  const isReached = frame.signs.has('reached');
  // The question is taken as one about a climb: a price above the level counts as reached, and one
  // below it does not.
  const head = isReached ? (level > present ? t('نه. ', 'No. ', 'لا. ') : t('بله. ', 'Yes. ', 'نعم. ')) : '';
  return told(
    level >= present
      ? t(
          `${head}قیمت ${thing.name} الان ${is} است؛ ${rest} (${part}) مانده.`,
          `${head}${thing.name} costs ${is} now: ${rest} (${part}) to go.`,
          `${head}سعر ${thing.name} الآن ${is}؛ بقي ${rest} (${part}).`,
        )
      : t(
          `${head}قیمت ${thing.name} الان ${is} است، ${rest} بالاتر.`,
          `${head}${thing.name} costs ${is} now, ${rest} more.`,
          `${head}سعر ${thing.name} الآن ${is}، أي أعلى بـ${rest}.`,
        ),
    [],
    source,
  );
};

/** In the bazaar gold of 17 carats is counted by it, in Iraq that of 18. */
const ofMithqal = { iran: { grams: 4.6083, fineness: 705 / 750 }, iraq: { grams: 5, fineness: 1 } };

export const mithqal: Tell = ({ basis, things, frame }) => {
  const { t, money, now, language } = basis;
  // Only things counted in grams can be turned into a mithqal. For anything else the plain price
  // is the answer.
  const [thing] = things.filter(({ unit }) => unit === 'gram');
  // "مظنه سکه"
  if (!thing) return price({ basis, things, frame });
  const present = thing.priceAt(now);
  if (!present) return;
  // The language decides which custom applies: Arabic takes the Iraqi mithqal, every other
  // language the Iranian one.
  const { grams, fineness } = language === 'ar' ? ofMithqal.iraq : ofMithqal.iran;
  // Both sums are rounded to the nearest 100,000 rials. A gram at 100,000,000 gives 100,000,000 ×
  // 4.6083 × 0.94 = 433,180,200, which is shown as 433,200,000.
  const [gram, all] = [present, present * grams * fineness].map((rials) =>
    money.ofRials(Math.round(rials / 1e5) * 1e5),
  );
  return told(
    t(
      `هر مثقال حدود ${all}؛ هر گرم «${thing.name}» ${gram} است.`,
      `A mithqal is about ${all}; a gram of “${thing.name}” costs ${gram}.`,
      `المثقال نحو ${all}؛ وغرام «${thing.name}» بـ${gram}.`,
    ),
    [],
    source,
  );
};

/**
 * An average month, for turning a span into a number of months; it does not follow the calendar.
 */
const monthMs = 30.44 * dayMs;
const yearMs = 365 * dayMs;

/** "ماهی ۲ گرم بخرم آخر سال چند گرم میشیم" */
export const grows: Tell = ({ basis, things, frame }) => {
  const { t, now } = basis;
  const [thing, ...others] = things;
  // The first period spoken of that ends in the future sets the goal; periods already over are
  // passed by.
  const [time] = frame.reading.times.filter(({ period }) => +period.to > now);
  // A bare number could mean anything, so only a count with a unit is taken as the monthly
  // purchase.
  const count = frame.counts.find(({ unit }) => unit !== '')?.value;
  if (!thing || !count || !time || others.length > 0) return;
  // Rounded to whole months: 100 days are 3.29 months and count as 3, and fewer than about 15 days
  // count as none.
  const months = Math.round((+time.period.to - now) / monthMs);
  // Someone who holds 10 grams and adds 2 a month for 3 months ends with 10 + 3 × 2 = 16. Prices
  // play no part in this.
  const [all, held, each] = [thing.quantity + months * count, thing.quantity, count].map((one) =>
    quantityOf(basis, thing, one),
  );
  return told(
    t(
      `${all}: الان ${held} داری و در ${months} ماه، هر ماه ${each} اضافه می‌شود.`,
      `${all}: you hold ${held} now, and ${months} months add ${each} each.`,
      `${all}: لديك الآن ${held}، وتضيف ${months} أشهر ${each} كل شهر.`,
    ),
    things,
  );
};

/**
 * Without one of these words `peak` looks for the highest price.
 */
const ofLittle = /کمترین|پایین|کف/;

/** "بیشترین قیمت دلار امسال" */
export const peak: Tell = ({ basis, things, frame }) => {
  const { t, money, now, language } = basis;
  const [thing, ...others] = things;
  if (!thing || others.length > 0) return;
  // Without a named time the last 365 days are searched. A running period is cut off at now, so
  // that no price is asked for a day still to come.
  const [from, to] = frame.time ? [+frame.time.from, Math.min(+frame.time.to, now)] : [now - yearMs, now];
  const isLeast = ofLittle.test(frame.reading.text);
  // One sample at the end of each day, the last one held back to `to`: a span of 2.5 days is
  // sampled after 1, 2 and 2.5 days. A period that lies ahead gives a negative length, which
  // `Array.from` treats as 0, so no answer follows.
  const days = Array.from({ length: Math.ceil((to - from) / dayMs) }, (_, index) =>
    Math.min(from + (index + 1) * dayMs, to),
  );
  const prices = days.flatMap((at) => {
    const rials = thing.priceAt(at);
    return rials ? [{ at, rials }] : [];
  });
  // The sort is stable, so of several days with the same price the earliest is named.
  const [top] = prices.toSorted((one, other) => (isLeast ? one.rials - other.rials : other.rials - one.rials));
  if (!top) return;
  // A sample at the end of a day falls on the midnight that already belongs to the next one. One
  // millisecond less names the day that was meant.
  const [sum, day] = [money.ofRials(top.rials), formatJalaliDateShort(top.at - 1, now, language)];
  return told(
    isLeast
      ? t(
          `کمترین قیمت «${thing.name}» ${sum} بود، ${day}.`,
          `“${thing.name}” cost least on ${day}: ${sum}.`,
          `أدنى سعر لـ«${thing.name}» ${sum}، في ${day}.`,
        )
      : t(
          `بیشترین قیمت «${thing.name}» ${sum} بود، ${day}.`,
          `“${thing.name}” cost most on ${day}: ${sum}.`,
          `أعلى سعر لـ«${thing.name}» ${sum}، في ${day}.`,
        ),
    [],
    source,
  );
};

/** "با حقوق امیر چند گرم طلا میشه خرید": that of whoever was named, or of each. */
export const wageBuys: Tell = ({ basis, things, frame }) => {
  const { t, money, now, recordsOf, rates } = basis;
  const [thing, ...others] = things;
  const present = thing?.priceAt(now);
  if (!thing || !present || others.length > 0) return;
  // Wages are not marked as such; they are the recurring incomes whose title contains one of the
  // two words for pay.
  const wages = recordsOf('recurring-transaction', RecurringTransaction).filter(
    ({ transactionType, title }) => transactionType === 'daramad' && /حقوق|دستمزد/.test(title ?? ''),
  );
  const words = new Set(frame.reading.words.map(({ word }) => word));
  // The first word of a title is skipped: in «حقوق امیر» it is the word for wage, which the
  // question contains as well, so every wage would seem to be named. What remains is the person.
  const named = wages.filter(({ title }) =>
    wordsOf(title ?? '')
      .slice(1)
      .some(({ word }) => words.has(word)),
  );
  // When no name matches, each wage gets its own sentence instead of the question going
  // unanswered.
  const lines = (named.length > 0 ? named : wages).map(({ title, mablagh, currencyId }) => {
    const rials = rates.inRials(Number(mablagh), currencyId) ?? 0;
    const much = countedName(basis, thing, rials / present);
    return t(
      `با «${title}» (${money.ofRials(rials)}) ${much} می‌شود خرید.`,
      `“${title}” (${money.ofRials(rials)}) buys ${much}.`,
      `«${title}» (${money.ofRials(rials)}) يشتري ${much}.`,
    );
  });
  return lines.length > 0 ? told(lines.join(' '), [], source) : undefined;
};
