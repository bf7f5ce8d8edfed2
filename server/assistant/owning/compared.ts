// One thing held against another: which of them grew most, how many quarter coins a whole one is worth, and all that is owned in
// dollars or in gold.
import type { SentVisual } from '#core/model/assistant-cards.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import {
  addMonths,
  formatJalaliDateShort,
  jalaliMonthName,
  jalaliMonthStart,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { inOwnMoney, listed } from '../tool.ts';
import { allOwned, countedName, type Thing, thingOf } from './estate.ts';
import { interestSince } from './interest.ts';
import { changeText } from './market.ts';
import { partsOf } from './selling.ts';
import { meantBy } from './sums.ts';
import { sumOf, type Tell, told } from './told.ts';
import { wealthNow } from './totals.ts';

/**
 * Answers questions that set one holding against another or against its own past price. Each
 * exported function takes the basis, the frame read from the question and the things it names, and
 * returns undefined when a price or figure it needs is missing. Prices come from priceAt in Rials
 * and are turned into text only at the end, through told. Growth is the present price over the
 * earlier one, less one, and bank interest is brought to the same percent and Rials so that both
 * can be compared.
 */
const ofLittle = /کمتر|کمترین|بدتر|بدترین|ضرر|عقب/;

/** Since they were bought, or since the time that was named; land has no price of another time. */
export const ranked: Tell = ({ basis, frame, things }) => {
  const { t, now, money, language } = basis;
  const { time } = frame;
  // A time that has not begun yet is ignored, and growth is then counted from the purchase.
  const from = time && +time.from < now ? +time.from : undefined;
  // Without a start, the thing's own figures since purchase are used, and it drops out if either
  // is null. With one, a price going from 100 to 150 gives 50 percent. A missing or zero price
  // drops it too, but a gain of exactly zero still counts.
  const growthOf = ({ priceAt, gainSince, percent, gain }: Thing) => {
    if (from === undefined) return percent === null || gain === null ? undefined : { percent, rials: gain };
    const [before, present, rials] = [priceAt(from), priceAt(now), gainSince(from)];
    return before && present && rials !== undefined ? { percent: (present / before - 1) * 100, rials } : undefined;
  };
  // One thing alone cannot be ranked, so everything owned is taken instead, unless the bank was
  // named as the other side.
  const grown = (things.length > 1 || frame.signs.has('bank') ? things : allOwned(basis)).flatMap((thing) => {
    const growth = growthOf(thing);
    return growth ? [{ name: thing.name, ...growth }] : [];
  });
  const bank = frame.signs.has('bank') ? interestSince(basis, from) : undefined;
  // Interest has the same name, percent and rials as the things, so it is ranked among them.
  if (bank) grown.push(bank);
  const isLeast = ofLittle.test(frame.reading.text);
  // With 12, 40 and -5 percent, the question for the least puts -5 first and the other puts 40
  // first. The rest follow in that order in the list.
  const [first, ...others] = grown.toSorted((a, b) => (isLeast ? a.percent - b.percent : b.percent - a.percent));
  if (!first) return;
  const since =
    from === undefined ? t('از خرید', 'Since it was bought', 'منذ الشراء') : formatJalaliDateShort(from, now, language);
  const line = ({ name, percent, rials }: (typeof grown)[number]) =>
    `${name}: ${formatPercent(percent, language, 1)} (${money.ofRials(rials, { signed: true })})`;
  const head = isLeast
    ? t(`از همه کمتر «${first.name}» رشد کرده.`, `“${first.name}” grew least.`, `الأقل نموًا «${first.name}».`)
    : t(`از همه بیشتر «${first.name}» رشد کرده.`, `“${first.name}” grew most.`, `الأكثر نموًا «${first.name}».`);
  // The phrase for "since it was bought" stands by itself, while a date still needs the words
  // around it.
  const span = from === undefined ? since : t(`از ${since} تا حالا`, `Since ${since}`, `منذ ${since}`);
  return told([`${head} ${span}:`, listed([first, ...others].map(line))].join('\n\n'), []);
};

/** "یک سکه امامی با چند ربع برابر است" */
export const ratio: Tell = ({ basis, things }) => {
  const { t, now, language, money } = basis;
  const [one, other, ...more] = things;
  const [first, second] = [one?.priceAt(now), other?.priceAt(now)];
  // Exactly two priced things are needed; a third makes the question unanswerable here.
  if (!one || !other || !first || !second || more.length > 0) return;
  // The dearer one is put first so that the ratio is at least 1: prices of 50 and 200 give 4 of
  // the cheaper for one of the dearer, whichever was named first.
  const [dear, cheap, much] = first >= second ? [one, other, first / second] : [other, one, second / first];
  const [count, most, least] = [
    formatNumber(much, { decimals: 2, language }),
    money.ofRials(Math.max(first, second)),
    money.ofRials(Math.min(first, second)),
  ];
  return told(
    t(
      `یک «${dear.name}» (${most}) برابر ${count} «${cheap.name}» (${least}) است.`,
      `One “${dear.name}” (${most}) is worth ${count} of “${cheap.name}” (${least}).`,
      `«${dear.name}» واحد (${most}) يساوي ${count} من «${cheap.name}» (${least}).`,
    ),
    [],
    'get_market_prices',
  );
};

/** "کل داراییمون به دلار چقد میشه" */
export const inUnit: Tell = ({ basis, things, frame }) => {
  const { t, now, money } = basis;
  const unit = thingOf(basis, frame.unitIds[0] ?? '');
  // The total is divided by this price below, so a missing or zero one ends the answer.
  const price = unit?.priceAt(now);
  if (!unit || !price) return;
  const parts = partsOf(basis, frame, things);
  // Asking about wealth outright, or naming nothing, means the whole estate; otherwise only the
  // parts that were named are summed.
  const isOfAll = frame.signs.has('wealth') || things.length === 0;
  const rials = isOfAll ? wealthNow(basis) : sumOf(parts.map((part) => part.rials));
  if (!rials) return;
  // The converted count is the total over the unit's price: 1,000,000,000 Rials at 500,000 each is
  // 2,000 units.
  return told(
    t(
      `${money.ofRials(rials)}، یعنی ${countedName(basis, unit, rials / price)}.`,
      `${money.ofRials(rials)}, which is ${countedName(basis, unit, rials / price)}.`,
      `${money.ofRials(rials)}، أي ${countedName(basis, unit, rials / price)}.`,
    ),
    [],
  );
};

const yearMs = 365 * 86_400_000;

/**
 * Months after the first one, so a chart has at most thirteen bars.
 */
const mostMonths = 12;

/** "نمودار طلا ۳ ماه اخیر" */
export const chart: Tell = ({ basis, things, frame }) => {
  const { now, language } = basis;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  const from = frame.time && +frame.time.from < now ? +frame.time.from : undefined;
  const text = thing && changeText(basis, thing, from);
  if (!thing || !text) return;
  // With no past time named, the chart begins five months before the present one, which makes six
  // bars with the current month.
  const first = yearMonthOf(from ?? +jalaliMonthStart(addMonths(yearMonthOf(now), -5)));
  // Thirteen months are laid out from the first, and those that have not started yet are taken
  // away.
  const months = Array.from({ length: mostMonths + 1 }, (_, ahead) => addMonths(first, ahead)).filter(
    (month) => +jalaliMonthStart(month) <= now,
  );
  // Each bar shows the price at the last millisecond of its month, or at this moment for the month
  // still running. A month without a price is drawn as 0.
  const points = months.map((month) => ({
    label: jalaliMonthName(month.month, language),
    value: inOwnMoney(basis, thing.priceAt(Math.min(+jalaliMonthStart(addMonths(month, 1)) - 1, now)) ?? 0),
  }));
  const visuals: readonly SentVisual[] = [{ kind: 'bars', title: thing.name, points }];
  return { ...told(text, [], 'get_market_prices'), visuals };
};

/** "اگه پول پس‌انداز رو طلا خریده بودم الان جلوتر بودم؟": both over the last year. */
export const instead: Tell = ({ basis, things, frame }) => {
  const { t, now, money, language } = basis;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  // Both sides must cover the same span, so the price is taken a year back to match the yearly
  // interest named in the answer.
  const [before, present] = [thing?.priceAt(now - yearMs), thing?.priceAt(now)];
  const bank = interestSince(basis);
  if (!thing || !before || !present || !bank || frame.subjects.length > 1) return;
  const grown = (present / before - 1) * 100;
  // The deposit is worked back from its interest: 20 million at 20 percent means 100 million was
  // held. If the thing rose by 50 percent, the same money would have gained 50 million.
  const held = (bank.rials / bank.percent) * 100;
  const [gained, part, interest, share] = [
    money.ofRials((held * grown) / 100),
    formatPercent(grown, language, 1),
    money.ofRials(bank.rials),
    formatPercent(bank.percent, language, 1),
  ];
  const { name } = thing;
  const figures = t(
    `در یک سال گذشته «${name}» ${part} گران شد و سپرده‌ات ${share} سود داد (${interest}). همان پول با «${name}» حدود ${gained} بیشتر می‌شد. از سال بعد کسی خبر ندارد.`,
    `Over the last year “${name}” rose by ${part}, and your deposit brought ${share} (${interest}). The same money in “${name}” would have gained about ${gained}. Nobody knows next year.`,
    `خلال السنة الماضية ارتفع «${name}» ${part}، وربحت وديعتك ${share} (${interest}). المال نفسه في «${name}» كان سيربح نحو ${gained}. لا أحد يعرف السنة القادمة.`,
  );
  // The verdict compares the percentages, and only a strictly greater rise gets the yes.
  return told(
    `${grown > bank.percent ? t('بله، جلوتر بودی. ', 'Yes, you would be ahead. ', 'نعم، كنت ستتقدم. ') : t('نه، عقب‌تر بودی. ', 'No, you would be behind. ', 'لا، كنت ستتأخر. ')}${figures}`,
    [],
    'get_market_prices',
  );
};

/** "اگه پارسال به جای یخچال طلا می‌گرفتیم الان چند بود" */
export const hindsight: Tell = ({ basis, things, frame }) => {
  const { t, now, money, language, recordsOf, rates } = basis;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  const named = frame.reading.pieces.flatMap((piece) => [...piece.named, ...piece.parts]);
  // An instalment plan named in the question stands for the thing that was bought; its dates and
  // total then serve as the day and the price.
  const plan = recordsOf('aghsat', Aghsat).find(({ id }) => named.some((one) => one.kind === 'plan' && one.id === id));
  // Takes the first item, in the plan's order, that has a readable date. A missing one parses to
  // NaN, which fails the comparison and is passed over.
  const begun = plan?.items.map(({ tarikhPardakht }) => Date.parse(tarikhPardakht ?? '')).find((at) => at > 0);
  // The plan's date comes before a time named in the question.
  const at = begun ?? (frame.time ? +frame.time.from : undefined);
  const [before, present] = [at === undefined ? undefined : thing?.priceAt(at), thing?.priceAt(now)];
  if (!thing || !before || !present || at === undefined) return;
  const [said] = meantBy(frame, () => before);
  const counted = frame.counts.find(({ unit }) => unit !== '')?.value;
  // The sum is sought in order: what meantBy finds, then the plan's total in Rials, then that
  // day's price times the count, or for a single one. A plan whose currency gives null falls
  // through to the last.
  const rials =
    said ?? (plan ? rates.inRials(Number(plan.mablaghKol), plan.currencyId) : null) ?? before * (counted ?? 1);
  // The sum over the old price gives how many it bought, and that times the present price gives
  // the worth: 200 million at 50 million each is 4, which at 80 million now is 320 million.
  const [day, sum, worth, of] = [
    formatJalaliDateShort(at, now, language),
    money.ofRials(rials),
    money.ofRials((rials / before) * present),
    countedName(basis, thing, rials / before),
  ];
  return told(
    t(
      `${sum} در ${day} می‌شد ${of}؛ الان ${worth} می‌ارزید.`,
      `${sum} bought ${of} on ${day}. It would be worth ${worth} now.`,
      `كان ${sum} يشتري ${of} في ${day}؛ ولكان يساوي الآن ${worth}.`,
    ),
    [],
    'get_market_prices',
  );
};
