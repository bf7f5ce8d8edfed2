// What a day, week, month or year costs on average.
import { ymOf } from '#core/model/budgets/year-month.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import {
  addMonths,
  formatJalaliDateShort,
  jalaliMonthName,
  jalaliMonthStart,
  type YearMonth,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { docOf, roundedOrZero } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { factsOf } from '#server/people/facts.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import type { Asked } from './naming.ts';
import { lastAmount } from './payment.ts';
import { type Entry, entriesOf, ever, type Query, sumOf } from './query.ts';
import { straysOf } from './strays.ts';
import { nothing } from './sums.ts';

/** "خرج خوراک هر نفر" */
const ofEachPerson = /هر نفر|نفری|سرانه|per person|لكل شخص/iu;
/**
 * Each triple is spread into t as Persian, English and Arabic, and the chosen text stands beside
 * the amount or the count in howOften and usual.
 */
const timesEach: Record<'day' | 'week' | 'month' | 'year', TextTriple> = {
  day: ['روزی', 'a day', 'يوميًا'],
  week: ['هفته‌ای', 'a week', 'أسبوعيًا'],
  month: ['ماهی', 'a month', 'شهريًا'],
  year: ['سالی', 'a year', 'سنويًا'],
};

/**
 * In days: eachTime tells of a named period in the Persian past tense once it ended longer ago
 * than this.
 */
const lately = 31;
const monthsOfMean = 6;
/**
 * In days since its start: a running period younger than this gets no monthly mean of its own, and
 * usual falls back on the whole months before.
 */
const youngest = 28;
/**
 * Twelve is also the most months that monthsOf looks at, so a named stretch of several years has
 * bars for its first twelve months at most.
 */
const [monthsOfYear, daysOfYear] = [12, 365];

/** The months of a stretch that are over: "the last six months" are no others on the 12th than on the 1st. */
const monthsOf = ({ from, to }: Period, now: number): readonly YearMonth[] =>
  Array.from({ length: monthsOfYear }, (_, index) => addMonths(yearMonthOf(from), index)).filter(
    (month) => +jalaliMonthStart(addMonths(month, 1)) <= Math.min(+to, now),
  );

/** "هر بار چقدر میدیم": what one payment comes to. */
export function eachTime({
  question,
  basis,
  query,
  on,
  period,
}: Omit<Asked, 'entries' | 'period'> & { readonly period: Period | undefined }): Answer | undefined {
  const { t, money, now } = basis;
  question.has('sum', 'does', 'count', 'mean', 'paid', 'bought', 'spending');
  // The end of a stretch is exclusive, so it has to be the start of tomorrow for today's payments
  // to count.
  const stretch = period ?? { from: startOfDay(now, -180), to: startOfDay(now, 1) };
  const entries = entriesOf(query, stretch);
  // Without a named period an empty result is undefined and leaves the question unanswered here;
  // with one, the answer is that nothing was found in it.
  if (entries.length === 0)
    return period && nothing({ question, basis, query, period, entries, on, isSpent: query.flow === 'hazine' });
  // One payment makes no average, so within a named period it is told as the payment it was. Past
  // this point there is at least one entry, which keeps the division below from dividing by zero.
  if (period && entries.length === 1)
    return lastAmount({ question, basis, query, period, entries, on, isSpent: query.flow === 'hazine' });
  const mean = money.ofRials(Math.round(sumOf(entries) / entries.length));
  const when = period?.name ?? t('شش ماه گذشته', 'the last six months', 'آخر ستة أشهر');
  return {
    text: t(
      `هر بار به‌طور میانگین ${mean}${on} ${period && dayNumber(now) - dayNumber(period.to) > lately ? 'می‌دادی' : 'می‌دهی'} (${when}، ${entries.length} بار).`,
      `You pay ${mean}${on} each time on average (${when}, ${entries.length === 1 ? 'once' : `${entries.length} times`}).`,
      `تدفع ${mean}${on} في كل مرة في المتوسط (${when}، ${entries.length} مرات).`,
    ),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/**
 * Whoever asks for a mean in so many words gets one: usual then skips both regularly and
 * fixedPart, which would tell a fixed amount instead.
 */
const isMean = ({ marks }: Heard) => marks.includes('mean');

/** What is paid once a month, and as much as the month before: the rent, or the school bus. */
function regularly(query: Query): number | undefined {
  const { now } = query.basis;
  if (query.flow !== 'hazine' || query.picks.length !== 1) return;
  // A hundred days leave room for the three monthly payments that sameEachMonth needs at the
  // least.
  return sameEachMonth(entriesOf(query, { from: startOfDay(now, -100), to: startOfDay(now, 1) }), now);
}

/**
 * Expects the newest entry first. Payments of 5, 5 and 4 million made 10, 40 and 71 days ago, each
 * in its own Jalali month, give 5 million: just the latest two must be equal, so a rent that was
 * raised still counts once the new amount has been paid twice.
 */
function sameEachMonth(recent: readonly Entry[], now: number): number | undefined {
  const months = new Set(recent.map(({ transaction }) => ymOf(yearMonthOf(transaction.tarikh!))));
  const [last, before] = recent;
  // More than two entries, and as many months as entries, so two payments in one month rule it
  // out. The length is tested before the amounts are read, which is what allows the assertions on
  // last and before.
  const isRegular = recent.length > 2 && months.size === recent.length && last!.rials === before!.rials;
  // A latest payment 35 or more days old means that the series has stopped or is overdue, and then
  // no fixed amount is told.
  return isRegular && dayNumber(now) - dayNumber(last!.transaction.tarikh!) < 35 ? last!.rials : undefined;
}

/** Of all that goes on the internet, the line at home costs the same each month. */
function fixedPart(query: Query): { readonly title: string; readonly rials: number } | undefined {
  const { now } = query.basis;
  if (query.flow !== 'hazine' || query.picks.length !== 1) return;
  const recent = entriesOf(query, { from: startOfDay(now, -100), to: startOfDay(now, 1) });
  // Grouping keeps the order of the entries, so each title still has its newest first, as
  // sameEachMonth expects. Payments without a description fall under the empty title and are
  // passed over, since there would be no name to tell.
  const parts = [...Map.groupBy(recent, ({ transaction }) => transaction.description ?? '')].flatMap(([title, all]) => {
    const rials = title ? sameEachMonth(all, now) : undefined;
    return rials ? [{ title, rials }] : [];
  });
  // Two regular titles leave it open which one is meant, so neither is told.
  return parts.length === 1 ? parts[0] : undefined;
}

/** A year needs more than the months at hand. */
const firstRecorded = ({ db, owner }: Query['basis']) =>
  db.sql.get`SELECT min(doc ->> 'tarikh') AS first FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL`!.first as string | null;

/** "هفته‌ای چند بار میریم رستوران", "هر چند وقت یه بار روغن عوض میکنم" */
function howOften(
  count: number,
  days: number,
  per: 'day' | 'week' | 'month' | 'year',
  on: string,
  { t, language }: Query['basis'],
): Answer | undefined {
  if (count === 0) return;
  // In days, with 30.4 as the mean month of a year: 365 / 12.
  const length = { day: 1, week: 7, month: 30.4, year: 365 }[per];
  // 12 payments in 182 days come to 12 / 182 * 30.4, told as 2 a month, and the line below makes
  // that once in 15 days.
  const often = new Intl.NumberFormat(language, { maximumFractionDigits: 1 }).format((count / days) * length);
  // Several payments a day would round to 0 days, so the least that is told is 1.
  const between = Math.max(Math.round(days / count), 1);
  const unit = t(...timesEach[per]);
  return {
    text: t(
      `به‌طور میانگین ${unit} ${often} بار${on} پرداخت می‌کنی؛ یعنی هر ${between} روز یک بار.`,
      `On average you pay ${often} times ${unit}${on}: once in ${between} ${between === 1 ? 'day' : 'days'}.`,
      `تدفع في المتوسط ${often} مرات ${unit}${on}، أي مرة كل ${between} أيام.`,
    ),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/**
 * Up to two letters may follow "چن", so that both the written "چند" and the spoken "چن" are heard.
 */
const interval = /هر چن\S{0,2} (?:وقت|روز|هفته|ماه)|چن\S{0,2} وقت (?:یه|یک)\s?بار|how often|كل كم/iu;

/** "گوشت هر چند وقت یه بار میخریم": what is bought seldom is looked at for a whole year. */
function daysBetween({ text }: Question, query: Query, on: string): Answer | undefined {
  const { basis } = query;
  const { t, now, language } = basis;
  // When the words do not ask for an interval the list stays empty, the method returns undefined,
  // and usual goes on to howOften.
  const entries = interval.test(text)
    ? entriesOf(query, { from: startOfDay(now, -daysOfYear), to: startOfDay(now, 1) })
    : [];
  // The entries come newest first, so the first of the list is the last payment.
  const [last, first] = [entries[0], entries.at(-1)].map((entry) => entry?.transaction.tarikh);
  const days = last && first ? dayNumber(last) - dayNumber(first) : 0;
  // A single payment, or several on one day, has no interval. Once past here there are at least
  // two entries, so the divisor below is not zero.
  if (!last || days === 0) return;
  // Five payments have four gaps between them: 200 days from first to last make 50 days, where
  // dividing by five would say 40.
  const between = Math.max(Math.round(days / (entries.length - 1)), 1);
  const day = formatJalaliDateShort(last, now, language);
  return {
    text: t(
      `به‌طور میانگین هر ${between} روز یک بار${on} پرداخت می‌کنی؛ آخرین بار ${day} بود.`,
      `On average you pay${on} once in ${between} ${between === 1 ? 'day' : 'days'}; the last time was ${day}.`,
      `تدفع${on} في المتوسط مرة كل ${between} أيام؛ آخر مرة كانت ${day}.`,
    ),
    about: [entries[0]!.transaction.id],
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/** What a day, week or month costs on average, by the whole months since the household came. */
export function usual(
  question: Question,
  query: Query,
  on: string,
  per: 'day' | 'week' | 'month' | 'year',
): Answer | undefined {
  const { basis } = query;
  const { t, money, now, language, advice } = basis;
  const { period: said } = question;
  // "تو ماه" is any month, and of the running one there is no mean.
  const isAnyMonth = per === 'month' && said?.kind === 'month' && +said.from <= now && +said.to > now;
  // "این زمستون ماهی چقدر": of its first days there is no mean either, only what they cost so far.
  const isYoung =
    per === 'month' &&
    said !== undefined &&
    !isAnyMonth &&
    +said.from <= now &&
    +said.to > now &&
    dayNumber(now) - dayNumber(said.from) < youngest;
  // From here on an undefined period means that the mean is taken over the last whole months, even
  // if the question named a time.
  const period = isAnyMonth || isYoung ? undefined : said;
  const sumSoFar = isYoung ? money.ofRials(sumOf(entriesOf(query, said))) : '';
  const soFar = isYoung
    ? t(
        ` ${said.name} تا امروز ${sumSoFar}.`,
        ` ${said.name} so far: ${sumSoFar}.`,
        ` ${said.name} حتى اليوم: ${sumSoFar}.`,
      )
    : '';
  // A fixed amount is looked for just where no period is left and no mean was asked for; it then
  // answers at once, before any averaging.
  const same =
    (per === 'month' || per === 'year') && !period && !question.reading.heard.some(isMean)
      ? regularly(query)
      : undefined;
  if (same) {
    // The year is twelve times the present monthly amount, not the sum of what was paid, so a
    // recent raise counts for all of it.
    const [sum, ofYear] = [same, same * monthsOfYear].map((rials) => money.ofRials(rials));
    return {
      text:
        per === 'year'
          ? t(
              `سالی ${ofYear}${on} می‌دهی، ماهی ${sum}.`,
              `You pay ${ofYear} a year${on}, ${sum} a month.`,
              `تدفع ${ofYear} سنويًا${on}، أي ${sum} شهريًا.`,
            )
          : t(`ماهی ${sum}${on} می‌دهی.`, `You pay ${sum} a month${on}.`, `تدفع ${sum} شهريًا${on}.`),
      links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
    };
  }
  const shownMonths = per === 'year' ? monthsOfYear : monthsOfMean;
  const present = yearMonthOf(now);
  const first = addMonths(present, -shownMonths);
  // The first record of all is looked up just for a year or a named period. For the rest, and
  // where nothing is recorded, the first day of the diary stands in.
  const written = (per === 'year' || period) && firstRecorded(basis);
  const began = written ? dayNumber(written) : advice.diary.first;
  // A month in which the records began midway would pull the mean down, so it is left out: with
  // the running month the seventh and a beginning on the 10th of the third, the fourth to sixth
  // remain.
  const begun = Array.from({ length: shownMonths }, (_, index) => addMonths(first, index)).filter(
    (month) => dayNumber(jalaliMonthStart(month)) >= began,
  );
  const stretch: Period | undefined =
    period ??
    (begun.length > 0
      ? { kind: 'span', from: jalaliMonthStart(begun[0]!), to: jalaliMonthStart(present), name: '' }
      : undefined);
  // Two cases meet here. Without a stretch there is no whole month yet, and that is said. A named
  // period that is neither a year nor a span, such as a single month, has no monthly mean, and
  // undefined is returned.
  if (!stretch || (period && per === 'month' && period.kind !== 'year' && period.kind !== 'span')) {
    if (stretch) return;
    return {
      text: t(
        'هنوز یک ماه کامل ثبت نشده است؛ تا آن وقت میانگینی نیست.',
        'No whole month has been recorded yet, so there is no average to tell.',
        'لم يُسجَّل شهر كامل بعد، فلا متوسط يمكن ذكره.',
      ),
    };
  }
  // A named period is counted no further than today and no earlier than the first record. If it
  // runs from day 1000 to 1365, today is 1099 and the records begin on day 1040, then 1100 - 1040
  // leaves 60 days to divide by.
  const end = Math.min(dayNumber(stretch.to), dayNumber(now) + 1);
  const start = Math.max(dayNumber(stretch.from), period ? began : 0);
  const days = end - start;
  // The period lies wholly ahead, or ended before anything was recorded.
  if (days <= 0) return;
  const entries = entriesOf(query, { from: stretch.from, to: startOfDay(stretch.to, 0) });
  // The interval is measured over a year of its own, so it is tried just where no period was
  // named; howOften counts within the stretch.
  if (question.has('count'))
    return (period ? undefined : daysBetween(question, query, on)) ?? howOften(entries.length, days, per, on, basis);
  const sum = sumOf(entries);
  const months = period ? days / 30.4 : begun.length;
  // The stretch measured in the unit asked for. With five whole months at hand a year is 5 / 12,
  // so 50 million spent in them is told as 120 million a year.
  const parts = { day: days, week: days / 7, month: months, year: months / 12 }[per];
  const mean = money.ofRials(Math.round(sum / parts));
  const unit = t(...timesEach[per]);
  const when = period
    ? period.name
    : t(`${begun.length} ماه کامل اخیر`, `the last ${begun.length} whole months`, `آخر ${begun.length} أشهر كاملة`);
  const isSpent = query.flow === 'hazine';
  // "بیمه تکمیلی ماهی چنده" is paid once a year.
  const last = sum === 0 && isSpent && !period ? entriesOf(query, ever(basis))[0] : undefined;
  if (last) {
    const [day, paid] = [formatJalaliDateShort(last.transaction.tarikh!, now, language), money.ofRials(last.rials)];
    return {
      text: t(
        `${when}${on} خرجی ثبت نشده است. آخرین بار ${day} بود: ${paid}.`,
        `Nothing was spent${on} in ${when}. The last time was ${day}: ${paid}.`,
        `لم يُسجَّل إنفاق${on} في ${when}. آخر مرة كانت ${day}: ${paid}.`,
      ),
      about: [last.transaction.id],
    };
  }
  // A named period shows the months that are over by now and by its own end, while its mean above
  // also takes in the days of an unfinished one.
  const shown = period ? monthsOf(period, now) : begun;
  // The first month shown is the one that holds the start of the period, even if that lies in its
  // middle. The entries are therefore fetched again by month borders, or the first bar would show
  // part of a month.
  const whole =
    period && shown.length > 1
      ? entriesOf(query, { from: jalaliMonthStart(shown[0]!), to: jalaliMonthStart(addMonths(shown.at(-1)!, 1)) })
      : entries;
  const byMonth = Map.groupBy(whole, ({ transaction }) => ymOf(yearMonthOf(transaction.tarikh!)));
  // A month without payments keeps its place, with the sum of an empty list.
  const bars = shown.map((month) => ({
    label: jalaliMonthName(month.month, language),
    value: question.own(sumOf(byMonth.get(ymOf(month)) ?? [])),
  }));
  const people = roundedOrZero(docOf(factsOf(basis.db, basis.owner).household_size).value);
  // 60 million in six months for four people is 2.5 million each. The floor of 1 prevents a
  // division by zero when no household size is known.
  const each = money.ofRials(Math.round(sum / months / Math.max(people, 1)));
  // Told unasked for the household's whole flow; for something picked, just when the words ask for
  // it per person.
  const forEach =
    per === 'month' && (query.picks.length === 0 || ofEachPerson.test(question.text)) && people > 1
      ? t(
          ` یعنی برای هر یک از ${people} نفرتان ${each}.`,
          ` That is ${each} for each of the ${people} of you.`,
          ` أي ${each} لكل واحد منكم، وأنتم ${people}.`,
        )
      : '';
  const fixed = per === 'month' && !period && !question.reading.heard.some(isMean) ? fixedPart(query) : undefined;
  const [fixedSum, title] = fixed ? [money.ofRials(fixed.rials), fixed.title] : [];
  const fixedText = fixed
    ? t(
        ` «${title}» هر ماه ${fixedSum} است.`,
        ` “${title}” is ${fixedSum} each month.`,
        ` «${title}» ${fixedSum} كل شهر.`,
      )
    : '';
  // It gets the unit and the divisor of the mean, so that its figures can be told on the same
  // scale.
  const strays = straysOf({ basis, query, period: stretch, entries }, { unit, parts });
  return {
    text: isSpent
      ? t(
          `به‌طور میانگین ${unit} ${mean}${on} خرج می‌کنی (${when}).`,
          `On average you spend ${mean} ${unit}${on} (${when}).`,
          `تنفق في المتوسط ${mean} ${unit}${on} (${when}).`,
        ) +
        forEach +
        fixedText +
        soFar +
        (strays ? ` ${strays}` : '')
      : t(
          `به‌طور میانگین ${unit} ${mean}${on} درآمد داری (${when}).`,
          `On average you earn ${mean} ${unit}${on} (${when}).`,
          `دخلك في المتوسط ${mean} ${unit}${on} (${when}).`,
        ) + soFar,
    ...(bars.length > 1 && {
      visuals: [
        {
          kind: 'bars' as const,
          title: isSpent
            ? t('خرج ماه‌ها', 'Spending by month', 'الإنفاق حسب الشهر')
            : t('درآمد ماه‌ها', 'Income by month', 'الدخل حسب الشهر'),
          points: bars,
        },
      ],
    }),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}
