// How the running week goes: what was spent, what was saved, and the one thing that would help most.
import { fewestWeeks, weekBesideUsual, within } from '#core/model/advice/compare.ts';
import { linksOf } from '#core/model/advice/meaning.ts';
import { pageOfPayable } from '#core/model/advice/to-pay.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { askedMonthly, standingOf } from '#core/model/goals/pace.ts';
import { isoDateText, toJalali } from '#core/model/jalali.ts';
import { expenseMiscCategoryId, isCopyOf } from '#core/model/misc-category.ts';
import type { Adherence, WeekAction, WeekGoal, WeeklyCheckin, WeekNumber } from '#core/model/plan/checkin.ts';
import { roundUp } from '#core/model/plan/split.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { type Basis, transactionsOfMonths } from './basis.ts';
import { depositedIn, goalKey, type MonthPlan, monthPlanOf } from './month-plan.ts';

/** Under this name the weeks are kept that the person has looked back on, by their Saturdays. */
export const doneWeeksName = 'checkin';
/**
 * Ten years of weeks. withWeek drops the oldest beyond it, so a streak cannot grow longer than
 * this either.
 */
const longestStreak = 520;

/** The invitation comes on the last evening of a week, and whoever opens it on one of so many days after it is in time. */
const daysOfGrace = 2;

/** A day of the week that is looked back on: the last one of a week that has only just ended. */
export function dayLookedBackOn(now: number): Date {
  // Saturday counts as 1, so going back by the weekday lands on Friday: one day from a Saturday,
  // two from a Sunday. From Monday on, which is 3, the running week is meant.
  const { weekday } = toJalali(now);
  return weekday > daysOfGrace ? new Date(now) : startOfDay(now, -weekday);
}

/** The same for a household; nobody looks back on a week before they came. */
function dayLookedBackBy({ now, advice }: Basis): Date {
  // `first` is the day number on which the diary starts. Someone whose diary starts on this very
  // Sunday would be sent to a Friday before it, and gets the running week instead. Where `first`
  // is not finite there is nothing to compare with, and the day stands.
  const [day, { first }] = [dayLookedBackOn(now), advice.diary];
  return Number.isFinite(first) && dayNumber(day) < first ? new Date(now) : day;
}

/**
 * The date of the Saturday is the key of a week. The route writes with it and checkinAnswer looks
 * up the same date, so both must start from dayLookedBackBy.
 */
export const weekLookedBackOn = (basis: Basis) => isoDateText(weekStart(dayLookedBackBy(basis)));

/**
 * This is the shape in which the setting is stored, so a change to it must still fit what is
 * already kept.
 */
export interface DoneWeeks {
  /** The newest last. */
  readonly weeks: readonly string[];
  /**
   * When a week was last marked. It is null again after any mark is taken away, even if other
   * weeks are still done.
   */
  readonly doneAt: string | null;
}

/**
 * Someone who never marked a week has no setting and gets an empty list, so callers need no check
 * of their own.
 */
export const doneWeeks = ({ settingOf }: Pick<Basis, 'settingOf'>): DoneWeeks =>
  (settingOf(doneWeeksName) as DoneWeeks | undefined) ?? { weeks: [], doneAt: null };

/**
 * Returns a new value and leaves the old one as it is; the caller has to store it.
 */
export function withWeek({ weeks }: DoneWeeks, week: string, isDone: boolean): DoneWeeks {
  // The week is taken out first in both cases. Marking it twice therefore keeps it once, at the
  // end of the list, where slice spares the newest.
  const others = weeks.filter((held) => held !== week);
  return isDone
    ? { weeks: [...others, week].slice(-longestStreak), doneAt: new Date().toISOString() }
    : { weeks: others, doneAt: null };
}

/** In a row, up to the one that starts then; it may still be open. */
function streakOf({ weeks }: DoneWeeks, last: Date): number {
  // Steps of seven days from a Saturday give Saturdays again, in the same text form as the stored
  // keys.
  const weekBefore = (count: number) => isoDateText(startOfDay(last, -7 * count));
  // A running week that is not done yet does not break the row. With the two weeks before it done
  // the streak is 2, and marking this one makes it 3.
  const start = weeks.includes(weekBefore(0)) ? 0 : 1;
  let streak = 0;
  // Stops at the first gap; older weeks behind the gap do not count.
  while (weeks.includes(weekBefore(start + streak))) streak++;
  return streak;
}

/**
 * Serves both as the span of "the last month" in days and as the divisor that turns a monthly sum
 * into a weekly one.
 */
const daysInMonth = 30;
/**
 * So many full months before the running one are read, together with this month up to today.
 */
const considered = 3;

/**
 * Puts the whole check-in together. The day decides which week it is about, and everything tied to
 * a week follows from its Saturday. The goals and the untidy transactions are worked out before
 * the action, because actionFor chooses among them. The nulls before its result fill in the route
 * and the reference where a suggestion has none.
 */
export function checkinAnswer(basis: Basis): WeeklyCheckin {
  const day = dayLookedBackBy(basis);
  const start = weekStart(day);
  const transactions = transactionsOfMonths(basis, considered);
  const plan = monthPlanOf(basis);
  const goals = goalsInWeek(basis, plan, start);
  const tidy = untidyAmong(basis, transactions);
  const done = doneWeeks(basis);
  return {
    week: { from: isoDateText(start), to: isoDateText(startOfDay(start, 6)) },
    number: numberOfWeek(basis, day),
    goals,
    action: { route: null, refId: null, ...actionFor(basis, plan, goals, tidy) },
    tidy: { ...tidy, route: '/app/transactions/tidy' },
    adherence: adherenceOf(basis, plan),
    done: done.weeks.includes(isoDateText(start)),
    doneAt: done.doneAt,
    streakWeeks: streakOf(done, start),
    honesty: [
      basis.t(
        'فقط خرج‌های روزمره‌ی ثبت‌شده حساب شدن؛ خرج‌های یک‌باره، قسط، چک، پرداخت‌های تکراری و واریز به هدف‌ها توش نیست.',
        'Only everyday spending that was recorded counts; one-offs, installments, cheques, recurring payments and deposits into goals do not.',
        'تُحسب المصاريف اليومية المسجلة فقط؛ دون المصاريف الاستثنائية والأقساط والشيكات والدفعات المتكررة وإيداعات الأهداف.',
      ),
    ],
  };
}

/** A difference of less than this is none. */
const level = 5;
/** Before that a week is compared with nothing. */
const fewestDays = 3;

/**
 * Compares the everyday spending of the week with the usual one. What is said follows the
 * difference alone, while the tone is more careful about praise.
 */
function numberOfWeek({ t, now, advice, categories }: Basis, day: Date): WeekNumber {
  const { spent, usual, change } = weekBesideUsual(
    { diary: advice.diary, movements: advice.movements, categories, today: now },
    day,
  );
  // True in the days of grace, when the day lies in the week before the running one. It changes
  // the label and the sentence for a week without spending.
  const isOver = dayNumber(weekStart(day)) < dayNumber(weekStart(now));
  // A finished week never counts as just begun, even when the running one is only a day old.
  const hasJustBegun = !isOver && dayNumber(now) - dayNumber(weekStart(day)) < fewestDays;
  // The diary started fewer than fewestWeeks weeks before this one, so a missing comparison is
  // explained by time and not by too few entries.
  const isNew = dayNumber(weekStart(day)) - advice.diary.first < 7 * fewestWeeks;
  // Null means that there is nothing to compare with, which is not the same as a difference of 0.
  const deltaPct = change === null ? null : roundAway(change);
  // The rounded figure decides, so that the words agree with the number shown: 4 is neutral, 5 is
  // already to watch, and -5 is good.
  const said = deltaPct === null || Math.abs(deltaPct) < level ? 'neutral' : deltaPct < 0 ? 'good' : 'watch';
  // Looks at all seven days from Saturday. A one-off takes the praise out of the tone and picks
  // another sentence for a cheaper week.
  const hasOneOff = within(advice.movements, { from: dayNumber(weekStart(day)), length: 7 }).some(
    ({ meaning }) => meaning === 'spike',
  );
  // Nobody is praised while something is late, missing or used up.
  const tone = said === 'good' && (hasOneOff || !advice.isAllWell) ? 'neutral' : said;
  // The check-in speaks and the assistant writes: these sentences are the same in both.
  const texts = {
    good: hasOneOff
      ? t(
          'خرج روزمره‌ات کمتر از معمول بود، بدون خرجِ یک‌باره‌ات.',
          'Your everyday spending was less than usual; your one-off is not in it.',
          'كان إنفاقك اليومي أقل من المعتاد، دون إنفاقك الاستثنائي.',
        )
      : t('کمتر از معمول خرج کردی.', 'You spent less than usual.', 'أنفقت أقل من المعتاد.'),
    watch: t(
      'بیشتر از معمول خرج شده؛ چند روز مراقبش باش.',
      'You spent more than usual. Keep an eye on it for a few days.',
      'أنفقت أكثر من المعتاد؛ انتبه بضعة أيام.',
    ),
    neutral:
      spent <= 0
        ? isOver
          ? t(
              'برای آن هفته خرجی نوشته نشده.',
              'No spending is written down for that week.',
              'لم يُكتب أي إنفاق لذلك الأسبوع.',
            )
          : t(
              'هنوز خرجی برای این هفته نوشته نشده.',
              'No spending is written down for this week yet.',
              'لم يُكتب أي إنفاق لهذا الأسبوع بعد.',
            )
        : usual === null && isNew
          ? t(
              'مقایسه با هفته‌های دیگر، بعد از چند هفته.',
              'After a few weeks we can compare.',
              'بعد بضعة أسابيع يمكننا المقارنة.',
            )
          : deltaPct === null
            ? hasJustBegun
              ? t('هفته تازه شروع شده.', 'The week has only just begun.', 'بدأ الأسبوع للتو.')
              : t(
                  'برای مقایسه هنوز کم نوشته شده.',
                  'Too little is written down to compare it.',
                  'ما كُتب قليل للمقارنة.',
                )
            : t('مثل هفته‌های دیگرت.', 'Much like your other weeks.', 'مثل أسابيعك الأخرى.'),
  };
  // The sentence goes by `said` and not by the tone: a cheaper week in which something is overdue
  // still says that less was spent, only in a neutral tone. A missing usual goes out as 0, so
  // deltaPct being null is the sign that nothing was compared.
  return {
    label: isOver
      ? t('خرج روزمره‌ی هفته‌ای که گذشت', 'Everyday spending of last week', 'الإنفاق اليومي للأسبوع الماضي')
      : t('خرج روزمره‌ی این هفته', 'Everyday spending this week', 'الإنفاق اليومي هذا الأسبوع'),
    valueRial: roundAway(spent),
    usualRial: roundAway(usual ?? 0),
    deltaPct,
    tone,
    text: texts[said],
  };
}

/**
 * The two flags keep apart what the status merges: "behind" can come from a short week or from a
 * missed date, and actionFor suggests something different for each.
 */
interface GoalInWeek extends WeekGoal {
  /** Something of this week's share is still to come. */
  readonly isShort: boolean;
  /**
   * Measured by the standing against the goal's date alone, whatever was put in this week.
   */
  readonly isLate: boolean;
}

/** Whoever puts in a month's share at once has done their part for the weeks after it. */
function goalsInWeek(basis: Basis, { saved }: MonthPlan, start: Date): readonly GoalInWeek[] {
  const { now } = basis;
  const today = dayNumber(now);
  const saturday = dayNumber(start);
  return goalsFor(basis, now)
    .filter(({ goal }) => isOpenGoal(goal))
    .map(({ goal, value, deposits, paceWith }) => {
      const pace = paceWith();
      // An amount from a confirmed plan wins over the one worked out from the pace. A decided 0
      // stays 0, since only a missing amount falls through to askedMonthly.
      const decided = saved?.isConfirmed ? saved.amounts[goalKey(goal.id)] : undefined;
      const monthly = decided ?? askedMonthly(goal, pace);
      // A month's share of 3,000,000 makes 3,000,000 * 7 / 30 = 700,000 a week, before rounding
      // up.
      const planWeekRial = roundUp((monthly * 7) / daysInMonth);
      // Counted from the Saturday on without an end, so in the days of grace a deposit made today
      // still helps the week that is looked back on.
      const weekDepositRial = roundAway(depositedIn(deposits, (when) => dayNumber(when) >= saturday));
      // The last 30 days with today among them, not the calendar month.
      const inMonth = depositedIn(deposits, (when) => dayNumber(when) > today - daysInMonth);
      // Both must be lacking. Whoever put in the whole 3,000,000 two weeks ago has nothing this
      // week against a share of 700,000, but the month is covered and the goal is not short.
      const isShort = weekDepositRial < planWeekRial && inMonth < monthly;
      const standing = standingOf(value, pace);
      // One that was just made is not behind.
      const isBehind = standing === 'behind' || (isShort && deposits.length > 0);
      // Less than one rial a week is no plan at all, and a goal that has only begun should not be
      // called on track for it.
      const isUnplanned = standing === 'begun' && planWeekRial < 1;
      // A reached goal says so before anything else is asked. The percentage is rounded down, so
      // 99.9 does not show as 100, and the tiny addition mends products such as 0.29 * 100, which
      // comes out just under 29.
      return {
        hadafId: goal.id,
        title: goal.onvan,
        pct: Math.floor(value.progress * 100 + 1e-6),
        weekDepositRial,
        planWeekRial,
        status: standing === 'reached' ? 'reached' : isBehind ? 'behind' : isUnplanned ? 'no_plan' : 'on_track',
        isShort,
        isLate: standing === 'behind',
      };
    });
}

/**
 * A transaction falls under one of the two at most, so the counts may be added up.
 */
interface Untidy {
  readonly uncategorized: number;
  readonly misc: number;
}

/** Of the last days: older ones are no work of two minutes. */
function untidyAmong(basis: Basis, transactions: readonly Transaction[]): Untidy {
  const { categories, now } = basis;
  // Transactions that the books already link to something are not asked about, even without a
  // category.
  const explained = linksOf(booksFor(basis, now));
  // Leaves out 'enteghal' and whatever is 30 days old or older: if today is day 100, days from 71
  // on count. What remains is turned into its categories, with undefined for an id that is not
  // among them.
  const recent = transactions
    .filter(
      ({ id, transactionType, tarikh }) =>
        transactionType !== 'enteghal' && !explained.has(id) && dayNumber(tarikh!) > dayNumber(now) - daysInMonth,
    )
    .map(({ categoryId }) => categories.get(categoryId ?? ''));
  // Undefined covers both a transaction without a category and one whose category is no longer
  // known.
  return {
    uncategorized: recent.filter((category) => !category).length,
    misc: recent.filter((category) => category && isCopyOf(category, expenseMiscCategoryId)).length,
  };
}

/**
 * Fewer than this are not worth a suggestion; the check-in still shows their counts.
 */
const manyUntidy = 5;

/**
 * A suggestion may leave out its route and reference; checkinAnswer puts null in their place.
 */
type Suggested = Omit<WeekAction, 'route' | 'refId'> & Partial<WeekAction>;

/** The first thing that would help. */
function actionFor(basis: Basis, plan: MonthPlan, goals: readonly GoalInWeek[], untidy: Untidy): Suggested {
  // The order below is the order of urgency, and each case returns at once. Moving one changes
  // what people are told first.
  const { t, money, now, advice } = basis;
  // Due today is not late yet, and an entry with nothing left to pay is passed over.
  const overdue = advice.payables.filter(({ day, whole }) => day < dayNumber(now) && whole > 0);
  // The sum covers everything overdue, but the link can lead to one entry only, which is the first
  // in the order of the payables.
  const [first] = overdue;
  if (first) {
    const sum = money.ofRials(overdue.reduce((all, { whole }) => all + whole, 0));
    return {
      code: 'dues.late',
      title: t('اول سررسیدهای عقب‌افتاده', 'First what is overdue', 'المتأخرات أولًا'),
      text: t(`${sum} از سررسیدش گذشته.`, `${sum} is overdue.`, `تأخّر سداد ${sum}.`),
      route: pageOfPayable[first.kind]?.(first.id) ?? '/app/calendar',
      refId: first.id,
    };
  }
  // Goals that are reached or have no plan are never asked for a deposit.
  const short = goals.find(({ isShort, status }) => isShort && (status === 'behind' || status === 'on_track'));
  if (short) {
    // Above zero, because a goal is short only when its deposits of the week are under the share.
    const rest = money.ofRials(short.planWeekRial - short.weekDepositRial);
    return {
      code: 'goal.deposit',
      title: t(`سهمِ هفتگیِ «${short.title}»`, `The week’s share of “${short.title}”`, `حصة «${short.title}» الأسبوعية`),
      text: t(`${rest} تا سهمِ هفته مونده.`, `${rest} to go for the week.`, `بقي ${rest} للأسبوع.`),
      route: `/app/hadaf/${encodeURIComponent(short.hadafId)}?deposit=1`,
      refId: short.hadafId,
    };
  }
  // Comes after the deposits: a goal that is both short and late is first asked for its share, and
  // the ways back are offered once no goal is short.
  const late = goals.find(({ isLate, status }) => isLate && status !== 'reached');
  if (late) {
    return {
      code: 'recovery',
      title: t(
        `«${late.title}» به موعدش نمی‌رسه`,
        `“${late.title}” will miss its date`,
        `لن يلحق «${late.title}» بموعده`,
      ),
      text: t(
        'با این روند دیرتر می‌رسی؛ راه‌های برگشت رو ببین.',
        'At this pace you get there later. See the ways back.',
        'بهذه الوتيرة تصل متأخرًا؛ اطّلع على طرق العودة.',
      ),
      route: `/app/plan/recovery?goal=${encodeURIComponent(late.hadafId)}`,
      refId: late.hadafId,
    };
  }
  // Offered only when there is income to divide and the plan has no shortfall, so nobody is asked
  // to confirm one that does not add up.
  if (plan.income > 0 && plan.shortfall === 0 && !plan.saved?.isConfirmed) {
    return {
      code: 'plan.confirm',
      title: t('پولِ این دوره رو تقسیم کن', 'Divide this cycle’s money', 'قسّم مال هذه الدورة'),
      text: t(
        'یه پیشنهاد آماده‌ست؛ ببین و تأییدش کن.',
        'A proposal is ready: look at it and confirm it.',
        'هناك اقتراح جاهز؛ راجعه وأكّده.',
      ),
      route: '/app/plan',
    };
  }
  const count = untidy.uncategorized + untidy.misc;
  if (count >= manyUntidy) {
    return {
      code: 'tidy',
      title: t('دسته‌ها رو مرتب کن', 'Tidy your categories', 'رتّب الفئات'),
      text: t(
        `${count} تراکنشِ ماهِ اخیر دسته‌ی روشنی ندارن.`,
        `Transactions of the last month without a clear category: ${count}`,
        `${count} معاملات من الشهر الأخير بلا فئة واضحة.`,
      ),
      route: '/app/transactions/tidy',
    };
  }
  // Reached when none of the cases above applied. It leads nowhere, so it has no route.
  return {
    code: 'keep_going',
    title: t('همین‌طور ادامه بده', 'Keep going', 'استمر هكذا'),
    text: t('این هفته کارِ عقب‌افتاده‌ای نداری.', 'Nothing is left undone this week.', 'لا شيء متأخر هذا الأسبوع.'),
  };
}

/** Null without a plan that the person confirmed. */
function adherenceOf({ t }: Basis, { saved, lines }: MonthPlan): Adherence | null {
  // Lines of zero are dropped, which together with the check for an empty list keeps the division
  // below from dividing by zero.
  const goals = lines.filter(({ kind, rials }) => kind === 'goal' && rials > 0);
  if (!saved?.isConfirmed || goals.length === 0) return null;
  // Each line counts up to its own share. With shares of 100 and 100 and deposits of 150 and 50
  // the sum is 100 + 50, so 75% and not 100%: more for one goal does not hide what another lacks.
  const sumOf = (field: 'rials' | 'actual') => goals.reduce((sum, line) => sum + Math.min(line[field], line.rials), 0);
  const pct = Math.round((sumOf('actual') / sumOf('rials')) * 100);
  return {
    planned: true,
    pct,
    text: t(
      `${pct}٪ از سهمِ هدف‌ها در برنامه‌ی این دوره کنار گذاشته شده.`,
      `${pct}% of what this cycle’s plan gives your goals is put aside.`,
      `ادُّخر ${pct}٪ من حصة الأهداف في خطة هذه الدورة.`,
    ),
  };
}
