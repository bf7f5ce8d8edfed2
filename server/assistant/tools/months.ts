// How a month or a week went: beside the one before, in a few lines, and what stood out in it.

import { booksBegin } from '#core/model/advice/books.ts';
import { weekBesideLast } from '#core/model/advice/compare.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateShort, jalaliMonthEnd, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { words } from '#core/model/words.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import type { Period } from '../words/spans.ts';
import { lastWeek, thisMonth } from '../words/times.ts';
import { isAgainst, isOfThen, isThan } from './movements/against.ts';
import { confirmed } from './movements/beside.ts';
import { categoryName } from './movements/naming.ts';
import { ringOf } from './movements/parts.ts';
import { entriesOf, sumOf } from './movements/query.ts';
import { amountsIn } from './spending.ts';

/** How the last whole week was, beside the one before. */
export const lastWeekInWords = (basis: Basis): string =>
  besideBefore(basis, { unit: 'week', period: lastWeek(basis.now, basis.language), own: (rials) => rials }).text;

/**
 * What besideBefore is to measure. A unit other than 'week' counts as a month, so review can leave
 * it out. The period matters only when it is a week already over. own reshapes the category
 * amounts of the chart and not those in the sentence.
 */
interface Beside {
  readonly unit?: unknown;
  readonly period?: Period | undefined;
  readonly own: (rials: number) => number;
  /** Where it asks whether it was more. */
  readonly question?: Question;
}

/** "This week against last week" is about this one. */
function compared(question: Question): Answer | undefined {
  // Answers only where the running week or month, or the week just over, is held against the one
  // right before it. Each bare return declines the question, and the checks go from what the words
  // say to which periods were named.
  const { basis, args, own } = question;
  // "چرا این ماه انقدر خرج کردیم" asks what was bought.
  if (question.reading.heard.some(({ marks }) => marks.includes('why'))) return;
  // "ماه پیش کمتر خرج نکردیم؟" is asked of that month.
  const { words, times } = question.reading;
  // Two times, the first of them over and not led in by a word like "than": the question is then
  // about that past time, which this comparison can't lead with.
  const isFirstPast = times.length === 2 && +times[0]!.period.to <= basis.now && !isThan(words, times[0]!.from);
  // "این ماه از ماه پیش بیشتر خرج کردیم؟" is asked of all that was spent.
  const has = (...all: readonly string[]) =>
    question.reading.heard.some(({ marks }) => marks.some((mark) => all.includes(mark)));
  const isOfAll = times.length > 0 && has('spending') && has('more', 'less');
  if (isOfThen(question) || isFirstPast || isOfAll) return;
  const isBeside = question.has('compare', 'more', 'less');
  const [first, second, ...others] = question.periods;
  // The end of a period is exclusive: one that ends exactly now is no longer present, and one that
  // starts now is.
  const isPresent = (period: Period) => +period.from <= basis.now && +period.to > basis.now;
  const present = [first, second].find((period) => period && isPresent(period));
  // Two named periods are fine in either order as long as one of them is running. Two finished
  // ones, or three and more, are declined.
  if (others.length > 0 || (first && second && !present)) return;
  // Only what lies right before is held against the present one.
  const before = [first, second].find((period) => period && period !== present);
  // The unit given in args wins over the kind of the named period. With neither it stays
  // undefined, which besideBefore takes as a month.
  const unit = args.unit ?? (present ?? before)?.kind;
  if ((unit !== undefined && unit !== 'week' && unit !== 'month') || (before && !isBefore(before, basis.now))) return;
  // "آذر خرجمون زیاد شد؟" holds Azar against the month before it, and not this one against Azar.
  if (isBeside && !present && before && !isAgainst(question.reading.words)) return;
  // "Why so much in Azar?" is not about the running month.
  if (!isBeside && !present && before?.kind === 'month') return;
  // For a comparison the period is dropped, so that the running week or month is measured.
  // Otherwise it is passed on, and a question about last week alone gets last week beside the week
  // before that one.
  return besideBefore(basis, { unit, period: isBeside ? undefined : (present ?? before), own, question });
}

/**
 * True when the period ends exactly where the running week or Jalali month begins. An older one,
 * or one with a gap after it, fails.
 */
function isBefore({ kind, to }: Period, now: number): boolean {
  const end = kind === 'week' ? weekStart(now) : jalaliMonthStart(yearMonthOf(now));
  // Compared as numbers, because two date objects for the same moment are not equal under ===.
  return +to === +end;
}

/**
 * The shared core of the comparison: it settles the stretch, takes its figures from the facts, and
 * ends in one of three ways. Nothing spent, nothing to compare with, or a full sentence with a
 * chart of the categories that changed.
 */
function besideBefore(basis: Basis, { unit, period, own, question }: Beside): Answer {
  const { t, money, now, language } = basis;
  const isWeek = unit === 'week';
  // Only a week can be past here. A finished month never arrives as a period, since compared
  // either declines it or drops the period first.
  const isPast = period !== undefined && +period.to <= now && isWeek;
  // The end is exclusive, so one day back lands inside the week. For a week from Saturday the 1st
  // to Saturday the 8th this gives Friday the 7th, and from it first is the 1st and last the 7th.
  // The 8th itself would pick the following week.
  const today = isPast ? startOfDay(period.to, -1) : new Date(now);
  const month = yearMonthOf(today);
  const first = isWeek ? weekStart(today) : jalaliMonthStart(month);
  const last = isWeek ? startOfDay(first, 6) : jalaliMonthEnd(month);
  const facts = factsFor(basis, now);
  const whole = { isWeek, first, last };
  const [change, { everyday }] = [facts.compared(whole), facts.flowIn(whole)];
  const names = isWeek
    ? [t('این هفته', 'This week', 'هذا الأسبوع'), t('هفته‌ی پیش', 'the week before', 'الأسبوع السابق')]
    : [t('این ماه', 'This month', 'هذا الشهر'), t('ماه پیش', 'the month before', 'الشهر السابق')];
  // "The past week" and "last week" are the same to a reader.
  const [running, before] = isPast
    ? [period.name, t('هفته‌ی قبل از آن', 'the week before', 'الأسبوع الذي قبله')]
    : names;
  // A finished week is held whole against a whole one, so the words about the same day are left
  // out.
  const byNow = isPast ? '' : t(' تا همین روز', ' by the same day', ' حتى اليوم نفسه');
  const spent = money.ofRials(everyday);
  const links = [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }];
  // Comes before the check for a missing comparison, which would otherwise tell of an amount of
  // zero as if it were spending.
  if (everyday <= 0) {
    return {
      text: t(
        `${running} خرج روزمره‌ای ثبت نشده است.`,
        `${running}: no everyday spending has been recorded.`,
        `${running}: لم يُسجَّل أي إنفاق يومي.`,
      ),
      links,
    };
  }
  if (!change) {
    return {
      text: t(
        `${running} ${spent} خرج روزمره داشتی. هنوز آن‌قدر ثبت نشده که با قبل مقایسه کنم.`,
        `${running}: ${spent} of everyday spending. Too little is recorded to compare it with before.`,
        `${running}: إنفاق يومي ${spent}. المسجل قليل للمقارنة بما قبله.`,
      ),
      links,
    };
  }
  const [now_, then] = [money.ofRials(change.now), money.ofRials(change.before)];
  const percent = formatPercent(Math.abs(change.share) * 100, language);
  // The share is a fraction: 0.12 is told as 12 percent, and its sign only picks "above" or
  // "below". Under half a percent either way counts as the same, so 0.004 is "like" the one before
  // and 0.005 is not.
  const isSame = Math.abs(change.share) < 0.005;
  // Only compared passes its question on. The report and the check-in get the plain sentence with
  // nothing in front.
  const yes = question ? confirmed(question, change.share > 0, isSame) : '';
  const text = isSame
    ? t(
        `${running} خرج روزمره‌ات مثل ${before} است: ${now_} در برابر ${then}${byNow}.`,
        `${running} your everyday spending is like ${before}: ${now_} against ${then}${byNow}.`,
        `${running} إنفاقك اليومي مثل ${before}: ${now_} مقابل ${then}${byNow}.`,
      )
    : change.share > 0
      ? t(
          `${running} خرج روزمره‌ات ${percent} بیشتر از ${before} است: ${now_} در برابر ${then}${byNow}.`,
          `${running} your everyday spending is ${percent} above ${before}: ${now_} against ${then}${byNow}.`,
          `${running} إنفاقك اليومي أعلى بنسبة ${percent} من ${before}: ${now_} مقابل ${then}${byNow}.`,
        )
      : t(
          `${running} خرج روزمره‌ات ${percent} کمتر از ${before} است: ${now_} در برابر ${then}${byNow}.`,
          `${running} your everyday spending is ${percent} below ${before}: ${now_} against ${then}${byNow}.`,
          `${running} إنفاقك اليومي أقل بنسبة ${percent} من ${before}: ${now_} مقابل ${then}${byNow}.`,
        );
  const points = change.categories.map(({ categoryId, change: rials }) => ({
    label: categoryName(basis, categoryId),
    value: own(rials),
  }));
  return {
    text: yes + text,
    ...(points.length > 0 && {
      visuals: [{ kind: 'delta' as const, title: t('چه چیزی عوض شد', 'What changed', 'ما الذي تغيّر'), points }],
    }),
    links,
  };
}

/** The month in a few lines, for whoever wants the whole of it. */
function review(question: Question): Answer {
  const { basis, own } = question;
  const { t, money, now, language } = basis;
  const period = question.period ?? thisMonth(now, language);
  // A query without limits: no picks, nothing left out, and any amount from zero up.
  const all = { basis, picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const [came_, gone] = (['daramad', 'hazine'] as const).map((flow) => entriesOf({ ...all, flow }, period));
  const [income, expense] = [sumOf(came_!), sumOf(gone!)];
  const links = [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }];
  // Both sides must be empty. A month with spending and no income still gets its report.
  if (came_!.length + gone!.length === 0)
    return {
      text: t(
        `${period.name} چیزی ثبت نشده است.`,
        `${period.name}: nothing has been recorded.`,
        `${period.name}: لم يُسجَّل شيء.`,
      ),
      links,
    };
  // The balance is taken in rials before formatting, and goes below zero when more was spent than
  // came: 30 in and 50 out leave -20.
  const [came, went, left] = [income, expense, income - expense].map((rials) => money.ofRials(rials));
  const ring = ringOf(question, gone!, period, 'hazine');
  // besideBefore without a unit speaks of the month that holds now, so its sentence would not fit
  // a report on a month that is over.
  const isRunning = period.kind === 'month' && +period.to > now;
  return {
    text: [
      `## ${period.name}`,
      listed([
        t(`درآمد: ${came}`, `Income: ${came}`, `الدخل: ${came}`),
        t(`خرج: ${went}`, `Spending: ${went}`, `المصاريف: ${went}`),
        t(`تراز: ${left}`, `Balance: ${left}`, `الرصيد: ${left}`),
      ]),
      isRunning ? besideBefore(basis, { own }).text : '',
    ]
      .filter(Boolean)
      .join('\n\n'),
    ...(ring && { visuals: [ring] }),
    links,
  };
}

/** Expenses far from what this household usually pays, as the movements mark them. */
function unusual(question: Question): Answer | undefined {
  const { basis, period } = question;
  const { t, money, now, advice, db, owner } = basis;
  const { from, to, name } = period ?? thisMonth(now, basis.language);
  // A period that starts before the books begin, or after now, gets no answer at all, rather than
  // the claim that nothing unusual was in it.
  if (+from < +booksBegin(now) || +from > now) return;
  // The marks are kept by transaction id, apart from the transactions, so the two are joined here
  // through a set.
  const ids = new Set(
    advice.movements.filter(({ meaning }) => meaning === 'spike').map(({ transactionId }) => transactionId),
  );
  const found = transactionsBetween(db, owner, from, to).filter(({ id }) => ids.has(id));
  const links = [{ title: t(...words.transactions), route: '/app/transactions' }];
  if (found.length === 0) {
    return {
      text: t(`${name} خرج غیرعادی نداشتی.`, `${name}: no unusual spending.`, `${name}: لا إنفاق غير معتاد.`),
      links,
    };
  }
  const amountOf = amountsIn(basis);
  // An empty description falls back to the category name as well, which ?? would not do.
  const lines = found.map(
    (one) => `${one.description || categoryName(basis, one.categoryId)}: ${money.ofRials(amountOf(one))}`,
  );
  return {
    text: [
      t(
        'این خرج‌ها از همیشه‌ات دورند:',
        'These are far from your usual spending:',
        'هذه المصاريف بعيدة عن المعتاد لديك:',
      ),
      listed(lines),
    ].join('\n\n'),
    about: found.map(({ id }) => id),
    links,
  };
}

/**
 * Tells what was spent since the week began, and adds the comparison with last week where there is
 * one. Of besideBefore only the text is used, so its chart and links don't appear here.
 */
function checkin(question: Question): Answer {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const last = weekBesideLast(factsFor(basis, now), new Date(now));
  const spent = money.ofRials(last.spent);
  const day = formatJalaliDateShort(weekStart(now), now, language);
  // Strictly null means there is no comparison. A change of exactly zero still gets its sentence.
  return {
    text: [
      t(
        `از شنبه، ${day}، ${spent} خرج روزمره داشتی.`,
        `Since Saturday, ${day}, you had ${spent} of everyday spending.`,
        `منذ السبت ${day} بلغ إنفاقك اليومي ${spent}.`,
      ),
      last.change === null ? '' : besideBefore(basis, { unit: 'week', own: question.own }).text,
    ]
      .filter(Boolean)
      .join('\n\n'),
    links: [{ title: t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'), route: '/app/checkin' }],
  };
}

/**
 * compared and unusual may return undefined and leave the question unanswered, while review and
 * checkin return an answer for every question.
 */
export const monthTools = {
  compare_months: tool(['مقایسه‌ی ماه‌ها', 'month comparison', 'مقارنة الأشهر'], ['compare_months'], compared),
  get_month_report: tool(['گزارش ماه', 'monthly report', 'تقرير الشهر'], ['get_month_report'], review),
  analyze_anomalies: tool(['موارد غیرعادی', 'unusual items', 'عناصر غير معتادة'], ['analyze_anomalies'], unusual),
  get_weekly_checkin: tool(['هفته', 'the week', 'الأسبوع'], ['get_day_report'], checkin),
};
