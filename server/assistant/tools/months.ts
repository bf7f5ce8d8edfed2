// How a month or a week went: beside the one before, in a few lines, and what stood out in it.

import { booksBegin } from '#core/model/advice/books.ts';
import { weekBesideLast } from '#core/model/advice/compare.ts';
import { judge } from '#core/model/advice/judge.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateShort, jalaliMonthEnd, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { totalsOf } from '#core/model/totals.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { lastWeek, thisMonth } from '../spoken-periods.ts';
import { type Answer, listed, type Question, tool } from '../tool.ts';
import { amountsIn, categoryName, ringOf } from './spending.ts';

type Compared = Pick<Question, 'basis' | 'args' | 'period' | 'own' | 'text'>;

/** How the last whole week was, beside the one before. */
export const lastWeekInWords = (basis: Basis): string =>
  compared({ basis, args: {}, period: lastWeek(basis.now, basis.language), own: (rials) => rials, text: '' }).text;

/** Beside which time somebody wants to stand, not which time is asked about. */
const beside = /نسبت|مقایسه|compar|قارن/iu;

function compared({ basis, args, period, own, text: asked }: Compared): Answer {
  const { t, money, now, advice, language } = basis;
  const isWeek = args.unit === 'week' || period?.kind === 'week';
  const isPast = period !== undefined && +period.to <= now && isWeek && !beside.test(asked);
  const today = isPast ? startOfDay(period.to, -1) : new Date(now);
  const month = yearMonthOf(today);
  const first = isWeek ? weekStart(today) : jalaliMonthStart(month);
  const last = isWeek ? startOfDay(first, 6) : jalaliMonthEnd(month);
  const books = booksFor(basis, now);
  const judging = {
    movements: advice.movements,
    diary: advice.diary,
    categories: books.categories,
    isAllWell: advice.isAllWell,
  };
  const { change, everyday } = judge(judging, { isWeek, first, last }, today);
  const names = isWeek
    ? [t('این هفته', 'This week', 'هذا الأسبوع'), t('هفته‌ی پیش', 'the week before', 'الأسبوع السابق')]
    : [t('این ماه', 'This month', 'هذا الشهر'), t('ماه پیش', 'the month before', 'الشهر السابق')];
  // "The past week" and "last week" are the same to a reader.
  const [running, before] = isPast
    ? [period.name, t('هفته‌ی قبل از آن', 'the week before', 'الأسبوع الذي قبله')]
    : names;
  const byNow = isPast ? '' : t(' تا همین روز', ' by the same day', ' حتى اليوم نفسه');
  const spent = money.ofRials(everyday);
  const links = [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }];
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
  const text =
    Math.abs(change.share) < 0.005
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
    text,
    ...(points.length > 0 && {
      visuals: [{ kind: 'delta' as const, title: t('چه چیزی عوض شد', 'What changed', 'ما الذي تغيّر'), points }],
    }),
    links,
  };
}

/** The month in a few lines, for whoever wants the whole of it. */
function review(question: Question): Answer {
  const { basis, period: asked } = question;
  const { t, money, now, db, owner, language } = basis;
  const period = asked && +asked.from <= now ? asked : thisMonth(now, language);
  const transactions = transactionsBetween(db, owner, period.from, period.to);
  const { income, expense, count } = totalsOf(transactions, amountsIn(basis));
  const links = [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }];
  if (count === 0)
    return {
      text: t(
        `${period.name} چیزی ثبت نشده است.`,
        `${period.name}: nothing has been recorded.`,
        `${period.name}: لم يُسجَّل شيء.`,
      ),
      links,
    };
  const [came, went, left] = [income, expense, income - expense].map((rials) => money.ofRials(rials));
  const ring = ringOf(question, { transactions, period }, 'expense');
  const isRunning = period.kind === 'month' && +period.to > now;
  return {
    text: [
      `## ${period.name}`,
      listed([
        t(`درآمد: ${came}`, `Income: ${came}`, `الدخل: ${came}`),
        t(`خرج: ${went}`, `Spending: ${went}`, `المصاريف: ${went}`),
        t(`تراز: ${left}`, `Balance: ${left}`, `الرصيد: ${left}`),
      ]),
      isRunning ? compared({ ...question, period: undefined, args: {} }).text : '',
    ]
      .filter(Boolean)
      .join('\n\n'),
    ...(ring && { visuals: [ring] }),
    links,
  };
}

/** Expenses far from what this household usually pays, as the movements mark them. */
function unusual({ basis, period }: Question): Answer | undefined {
  const { t, money, now, advice, db, owner } = basis;
  const { from, to, name } = period ?? thisMonth(now, basis.language);
  if (+from < +booksBegin(now) || +from > now) return;
  const ids = new Set(
    advice.movements.filter(({ meaning }) => meaning === 'spike').map(({ transactionId }) => transactionId),
  );
  const found = transactionsBetween(db, owner, from, to).filter(({ id }) => ids.has(id));
  const links = [{ title: t('تراکنش‌ها', 'Transactions', 'المعاملات'), route: '/app/transactions' }];
  if (found.length === 0) {
    return {
      text: t(`${name} خرج غیرعادی نداشتی.`, `${name}: no unusual spending.`, `${name}: لا إنفاق غير معتاد.`),
      links,
    };
  }
  const amountOf = amountsIn(basis);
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

function checkin(question: Question): Answer {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const last = weekBesideLast(basis.advice.diary, basis.advice.movements, basis.categories, new Date(now));
  const spent = money.ofRials(last.spent);
  const day = formatJalaliDateShort(weekStart(now), now, language);
  return {
    text: [
      t(
        `از شنبه، ${day}، ${spent} خرج روزمره داشتی.`,
        `Since Saturday, ${day}, you had ${spent} of everyday spending.`,
        `منذ السبت ${day} بلغ إنفاقك اليومي ${spent}.`,
      ),
      last.change === null ? '' : compared({ ...question, period: undefined, args: { unit: 'week' } }).text,
    ]
      .filter(Boolean)
      .join('\n\n'),
    links: [{ title: t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'), route: '/app/checkin' }],
  };
}

export const monthTools = {
  compare_months: tool(['مقایسه‌ی ماه‌ها', 'month comparison', 'مقارنة الأشهر'], ['compare_months'], compared, {
    times: 'several',
  }),
  get_month_report: tool(['گزارش ماه', 'monthly report', 'تقرير الشهر'], ['get_month_report'], review, {
    times: 'one',
  }),
  analyze_anomalies: tool(['موارد غیرعادی', 'unusual items', 'عناصر غير معتادة'], ['analyze_anomalies'], unusual, {
    times: 'one',
  }),
  get_weekly_checkin: tool(['هفته', 'the week', 'الأسبوع'], ['get_day_report'], checkin),
};
