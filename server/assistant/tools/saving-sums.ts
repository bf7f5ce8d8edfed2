// "هفته‌ای ۵۰۰ بذارم کنار تا عید چی میشه", "تا عید ۵۰ تومن جمع میشه؟": what is put aside adds up, or has to.
import { quantityText } from '#core/model/assets/quantity.ts';
import { dayMs } from '#core/model/day-number.ts';
import { toJalali } from '#core/model/jalali.ts';
import { signsIn } from '../gist/signs.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { wordSet } from '../words/spelling.ts';
import { isAffordableMonthly } from './afford.ts';
import { pricedAsset } from './asset-price.ts';
import { costOf, ratedIn } from './cost.ts';

/**
 * Weeks in a month, to turn a monthly sum into a weekly one.
 */
const weeks = 4.35;
/**
 * Days from one payment to the next. The keys are also the marks looked up in the question, so
 * renaming one here breaks that lookup.
 */
const rates = { aDay: 1, aWeek: 7, aMonth: 30.4 } as const;
const rateAsked = /(?:ماهی|ماهانه|هر ماه|هفته[\s\u200c]?ای|روزی) (?:باید )?(?:چق|چند)/u;
const howMuch = /چق|چند|چی|کی|how|when|كم|متى/u;
/**
 * Any of these words keeps a named year running to its real end, see isNextYear.
 */
const ends = wordSet('اخر آخر پایان ته end نهایه');
/** Where nobody said until when. */
const aYear = 365;

/** "ماهی ۴ بذارم، ۴۸ تومنه، کی میتونم بخرم": the figure behind "ماهی" is put aside, the other one wanted. */
function howLong(question: Question): Answer | undefined {
  // Payments needed times the length of one in months, rounded up as a started month still has to
  // be waited for. 48 at 4 a month is 12 × 1 = 12; at 4 a week it is 12 × 7 / 30.4 = 2.76, so 3.
  const { t, money } = question.basis;
  const rated = ratedIn(question.reading);
  if (!rated) return;
  const { each, sum, rate, figures } = rated;
  figures.forEach(question.take);
  const months = Math.ceil((sum / each) * (rates[rate] / rates.aMonth));
  const [all, part] = [sum, each].map((rials) => money.ofRials(rials));
  return {
    text: t(
      `با ${part}، ${months} ماه دیگر به ${all} می‌رسی.`,
      `With ${part} you get to ${all} in ${months === 1 ? '1 month' : `${months} months`}.`,
      `بـ${part} تصل إلى ${all} بعد ${months} أشهر.`,
    ),
    links: [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }],
  };
}

/**
 * Two figures are tried first, as a rate and its goal. With a single figure the cases go in order:
 * may this rate be afforded, what does it add up to, when is the sum reached, and how much a month
 * does it need. Where undefined is returned, nothing has been taken here yet, so keep the taking
 * behind those returns.
 */
export function savedBy(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, advice, language } = basis;
  const long = howLong(question);
  if (long) return long;
  const rials = costOf(reading);
  const [time, ...times] = reading.times;
  const until = time && (time.period.ahead ?? time.period);
  // One sum and at most one time, which must not be over yet; two times would leave the end of the
  // saving open.
  if (!rials || times.length > 0 || (until && +until.to <= now)) return;
  // "ماهی چقد بذارم که ۲۰ تومن بشه" asks how much a month.
  const isRateAsked =
    rateAsked.test(reading.text) ||
    reading.heard.some(
      ({ marks, to }) =>
        marks.some((mark) => mark in rates) &&
        (marks.includes('sum') || reading.heard.some((next) => next.from === to && next.marks.includes('sum'))),
    );
  // Stays undefined when the rate is what is asked for: the figure is then the goal and must not
  // be multiplied. Of several marks the shortest interval wins.
  const rate = isRateAsked ? undefined : (['aDay', 'aWeek', 'aMonth'] as const).find((mark) => question.has(mark));
  // A month that was named is the one in which it should be there, a feast the day before which.
  const span = until ? Math.max((+until.to - now) / dayMs, 1) : aYear;
  // "تا سال دیگه" is a year from now, and not the end of the next.
  const last = toJalali(until?.to ?? now);
  // Next year ends, exclusively, on the first day of the year after it: asked in 1403 that is 1/1
  // of 1405, so the year is two ahead and month plus day is 2. Such a span counts as 365 days,
  // unless a word for the end was said.
  const isNextYear =
    last.year === toJalali(now).year + 2 &&
    last.month + last.day === 2 &&
    !reading.words.some(({ word }) => ends.has(word));
  const days = isNextYear ? aYear : span;
  const name = until && !isNextYear ? until.name : t('تا یک سال دیگر', 'Within a year', 'خلال سنة');
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  // Called only once a branch is sure to answer.
  const use = () => [...reading.times, ...reading.amounts, ...reading.counts].forEach(question.take);
  // "میتونیم ماهی ۱۰ تومن بذاریم کنار؟"
  const signs = signsIn(reading);
  // A bare "can we": with a time, something to buy or a word for how much, it is the total that is
  // wanted.
  const isWhether = signs.has('possible') && !time && !signs.has('buys') && !howMuch.test(reading.text);
  // Brought to a month first: 10 a week is 10 × 30.4 / 7, about 43. Without a verdict the code
  // goes on to add the sum up.
  const whether = rate && isWhether ? isAffordableMonthly(basis, (rials * rates.aMonth) / rates[rate]) : undefined;
  if (whether) {
    use();
    return { text: whether, links };
  }
  if (rate) {
    // Months are rounded to the nearest, at least one, while days and weeks count only when
    // complete. Over 200 days, 6.58 months become 7 payments and 28.57 weeks become 28.
    const sum =
      rials * (rate === 'aMonth' ? Math.max(Math.round(days / rates.aMonth), 1) : Math.floor(days / rates[rate]));
    const asset = pricedAsset(question);
    asset?.pieces.forEach(question.take);
    const quantity = asset && quantityText(sum / asset.rials, { unit: asset.unit, decimals: 2 }, language);
    const all = asset
      ? t(
          `${quantity} «${asset.name}» (${money.ofRials(sum)}، به قیمت امروز)`,
          `${quantity} of “${asset.name}” (${money.ofRials(sum)} at today’s price)`,
          `${quantity} «${asset.name}» (${money.ofRials(sum)} بسعر اليوم)`,
        )
      : money.ofRials(sum);
    use();
    const [own, grown] = [advice.atHand.savings, advice.atHand.savings + sum].map((one) => money.ofRials(one));
    // Savings are mentioned only if the question did, and not when the sum is told as a quantity
    // of an asset.
    const held =
      !asset && question.has('savings')
        ? t(
            ` پس‌اندازت از ${own} به ${grown} می‌رسد.`,
            ` Your savings grow from ${own} to ${grown}.`,
            ` تنمو مدخراتك من ${own} إلى ${grown}.`,
          )
        : '';
    return {
      text:
        t(`${name} حدود ${all} جمع می‌شود.`, `${name} that adds up to about ${all}.`, `${name} يتجمّع نحو ${all}.`) +
        held,
      links,
    };
  }
  // "تا کی میتونیم ۵۰ میلیون جمع کنیم"
  if (!until && question.args.of === 'when' && (advice.capacity ?? 0) > 0) {
    use();
    // The condition above guarantees a capacity over zero, so the division holds. 50 million at 8
    // million a month is 6.25, so 7 months.
    const count = Math.ceil(rials / advice.capacity!);
    const { savings } = advice.atHand;
    const [sum, monthly, own] = [rials, advice.capacity!, savings].map((one) => money.ofRials(one));
    // The same count after subtracting what is already saved: with 20 million of those 50, 30 / 8
    // gives 4. Savings beyond the goal are cut to 0, which reads as "right now".
    const rest = Math.ceil(Math.max(rials - savings, 0) / advice.capacity!);
    const sooner =
      savings <= 0
        ? ''
        : rest === 0
          ? t(
              `؛ با پس‌اندازت (${own}) همین حالا`,
              `; with your savings (${own}) right now`,
              `؛ ومع مدخراتك (${own}) الآن`,
            )
          : t(
              `؛ با پس‌اندازت (${own}) ${rest} ماه دیگر`,
              `; with your savings (${own}) in ${rest}`,
              `؛ ومع مدخراتك (${own}) بعد ${rest}`,
            );
    return {
      text: t(
        `اگر همه‌ی آنچه از درآمدت می‌ماند (ماهی ${monthly}) کنار برود، ${count} ماه دیگر به ${sum} می‌رسی${sooner}.`,
        `If all that your income leaves over (${monthly} a month) is put aside, you get to ${sum} in ${count === 1 ? '1 month' : `${count} months`}${sooner}.`,
        `إن ادخرت كل ما يبقى من دخلك (${monthly} شهريًا)، تصل إلى ${sum} بعد ${count} أشهر${sooner}.`,
      ),
      links,
    };
  }
  // From here on a deadline and a known capacity are needed. A capacity of zero or less still
  // passes and leads to "hard".
  if (!until || advice.capacity === null) return;
  use();
  // At least one month, so that a deadline in ten days asks for the whole sum and not for three
  // times as much.
  const months = Math.max(days / rates.aMonth, 1);
  const monthly = rials / months;
  const isWeekly = isRateAsked && question.has('aWeek');
  // Only the printed figures are rounded, and a negative capacity is shown as 0; the verdict below
  // compares the exact values. 12 million a month is about 2.76 million a week.
  const [sum, needed, usual] = [rials, isWeekly ? monthly / weeks : monthly, Math.max(advice.capacity, 0)].map((one) =>
    money.ofRials(Math.round(one / roundTo) * roundTo),
  );
  // Asked how much, it gets the figure beside what usually remains, with no yes or no.
  if (isRateAsked)
    return {
      text: t(
        `برای ${sum} باید ${isWeekly ? 'هفته‌ای' : 'ماهی'} حدود ${needed} کنار بگذاری؛ معمولاً ماهی ${usual} از درآمدت می‌ماند.`,
        `For ${sum} you need to put aside about ${needed} a ${isWeekly ? 'week' : 'month'}; usually ${usual} of your income is left each month.`,
        `لـ${sum} عليك ادخار نحو ${needed} ${isWeekly ? 'أسبوعيًا' : 'شهريًا'}؛ وعادةً يبقى من دخلك ${usual} شهريًا.`,
      ),
      links,
    };
  return {
    text:
      advice.capacity >= monthly
        ? t(
            `بله. برای ${sum} باید ماهی حدود ${needed} کنار بگذاری؛ معمولاً ماهی ${usual} از درآمدت می‌ماند.`,
            `Yes. For ${sum} you need to put aside about ${needed} a month; usually ${usual} of your income is left.`,
            `نعم. لـ${sum} عليك ادخار نحو ${needed} شهريًا؛ وعادةً يبقى من دخلك ${usual} شهريًا.`,
          )
        : t(
            `سخت است. برای ${sum} باید ماهی حدود ${needed} کنار بگذاری، ولی معمولاً ماهی ${usual} از درآمدت می‌ماند.`,
            `That is hard. For ${sum} you need to put aside about ${needed} a month, but usually ${usual} of your income is left.`,
            `هذا صعب. لـ${sum} عليك ادخار نحو ${needed} شهريًا، لكن عادةً يبقى من دخلك ${usual} شهريًا.`,
          ),
    links,
  };
}

/** "ماهی چند درمیاریم چند خرج میکنیم", "اجاره و قسط رو که بدیم چی میمونه": what a month brings, and where it goes. */
export function monthlyFlows(question: Question): Answer | undefined {
  const { t, money, advice } = question.basis;
  const { plan, spentMonthly, regularDues } = advice;
  const isOfDues = question.has('dues');
  const isBoth = question.has('income') && question.has('spending');
  // Dues win when both kinds were asked. A cost of null or an unknown income gives no answer,
  // since the difference would mean nothing.
  const cost = isOfDues ? regularDues.all : spentMonthly;
  if (!(isOfDues || isBoth) || cost === null || !plan.isIncomeKnown) return;
  const left = plan.monthlyIncome - cost;
  // The sign of left picks the wording below, hence the absolute value here. Each figure is
  // rounded by itself, so the three may differ by a step: 26,000 less 14,000 prints as 30,000,
  // 10,000 and 10,000.
  const [income, out, rest] = [plan.monthlyIncome, cost, Math.abs(left)].map((rials) =>
    money.ofRials(Math.round(rials / roundTo) * roundTo),
  );
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  const of = isOfDues
    ? t('به پرداخت‌های ثابت می‌رود', 'goes to fixed payments', 'يذهب إلى المدفوعات الثابتة')
    : t('خرج می‌شود', 'is spent', 'يُنفق');
  return {
    text:
      left >= 0
        ? t(
            `ماهی حدود ${income} درآمد داری و ${out} ${of}؛ ${rest} می‌ماند.`,
            `You earn about ${income} a month and ${out} ${of}; ${rest} is left.`,
            `دخلك نحو ${income} شهريًا و${out} ${of}؛ يبقى ${rest}.`,
          )
        : t(
            `ماهی حدود ${income} درآمد داری و ${out} ${of}؛ ${rest} کم می‌آید.`,
            `You earn about ${income} a month and ${out} ${of}; ${rest} is missing.`,
            `دخلك نحو ${income} شهريًا و${out} ${of}؛ ينقص ${rest}.`,
          ),
    links,
  };
}

/** To a thousand tomans. */
const roundTo = 10_000;
