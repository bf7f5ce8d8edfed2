// The monthly plan and how it goes, as the app reads them.
import { isIncomeFiled, linksOf } from '#core/model/advice/meaning.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { PlanProgressStatus } from '#core/model/enums.ts';
import { formatJalaliDayMonth, isoDateText, type When } from '#core/model/jalali.ts';
import { placeInCycle } from '#core/model/plan/cycle.ts';
import type { MonthAnswer, PlanProgress } from '#core/model/plan/month-answer.ts';
import { roundAway } from '#core/model/round.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { accuracyOf, filingOf } from '#server/features/categories/filing.ts';
import type { Basis } from './basis.ts';
import type { MonthPlan, PlanLine } from './month-plan.ts';

/**
 * The lines carry what is proposed. What the person decided goes out beside them under saved, so
 * the app can show both. progressAnswer does the opposite and measures against the decided
 * amounts.
 */
export function planAnswer(basis: Basis, plan: MonthPlan): MonthAnswer {
  const { db, owner, t, advice, language, categories } = basis;
  const { cycle, income, monthsKnown, lines, shortfall, saved } = plan;
  // A salary that begins with the next cycle is known, though this one has none.
  const isExpected = advice.plan.monthlyIncome > 0 && ['recurring', 'payday'].includes(advice.nextIncome.source);
  // Keeps an income that is on its way apart from one that nobody knows. The first is told with
  // its day and the basis 'awaited', the second with what has to be recorded or given a category.
  const isAwaited = income === 0 && isExpected;
  const payday = formatJalaliDayMonth(advice.nextIncome.date, language);
  const hasNeeds = [...categories.values()].some((category) => category.isNeed);
  // Each entry is a sentence or false, and the false ones are dropped when the answer is built.
  // The last four conditions exclude each other, so at most two sentences are told: where the
  // numbers come from, and one more. With three known months and an income still to come, those
  // are the first and the second.
  const honesty = [
    monthsKnown > 0 &&
      t(
        `درآمد و خرج‌های ضروری، میانه‌ی ${monthsKnown} ماهِ کاملِ اخیرند؛ ماهِ پیشِ رو می‌تواند فرق کند.`,
        `Income and essentials are what was usual in your last ${monthsKnown} whole months; this one may differ.`,
        `الدخل والضروريات هي وسيط آخر ${monthsKnown} أشهر كاملة؛ وقد يختلف هذا الشهر.`,
      ),
    isAwaited &&
      t(
        `درآمد بعدی‌ات ${payday} می‌آید؛ از آن روز پیشنهادی برای تقسیمش داری.`,
        `Your next income comes on ${payday}; from then on there is a proposal for dividing it.`,
        `يصل دخلك القادم في ${payday}؛ ومنذ ذلك اليوم تجد اقتراحًا لتقسيمه.`,
      ),
    income === 0 &&
      !isAwaited &&
      (isIncomeFiled(advice.movements)
        ? t(
            'وقتی درآمدِ یک ماهِ کامل ثبت شده باشد، پیشنهادی برای تقسیمش می‌سازیم.',
            'Once the income of a whole month is recorded, we propose how to divide it.',
            'بعد تسجيل دخل شهر كامل نقترح كيفية تقسيمه.',
          )
        : t(
            'بیشترِ پولی که آمده دسته ندارد؛ دسته‌اش را که بگویی، پیشنهادی برای تقسیمش می‌سازیم.',
            'Most of what came in has no category. Once you say what it was, we propose how to divide it.',
            'معظم ما دخل بلا فئة؛ حدد فئته لنقترح كيفية تقسيمه.',
          )),
    income > 0 &&
      !hasNeeds &&
      t(
        'هنوز هیچ دسته‌ای را «ضروری» نکرده‌ای؛ خرج‌های روزمره در پولِ آزاد حساب شده‌اند.',
        'You have not marked any category as a need; everyday spending counts as money left to spend.',
        'لم تحدد أي فئة كضرورية بعد؛ تُحسب المصاريف اليومية من المتبقي للإنفاق.',
      ),
    income > 0 &&
      hasNeeds &&
      monthsKnown === 0 &&
      t(
        'خرجِ ضروری‌هایت بعد از یک ماهِ کامل معلوم می‌شود؛ تا آن وقت خرج‌های روزمره در پولِ آزاد حساب شده‌اند.',
        'What your needs cost is known after a whole month; until then everyday spending counts as money left to spend.',
        'تتضح كلفة ضرورياتك بعد شهر كامل؛ وحتى ذلك الحين تُحسب المصاريف اليومية من المتبقي للإنفاق.',
      ),
  ];
  // The basis of the income is 'median_regular' when finished months are known, and 'recorded'
  // when there is an income without such months. A missing note, accuracy or saved plan goes out
  // as null, not as an absent field.
  return {
    cycle: {
      from: isoDateText(cycle.from),
      to: isoDateText(cycle.to),
      basis: cycle.isFromPayday ? 'payday' : 'jalali_month',
    },
    incomeRial: income,
    incomeBasis: income > 0 ? (monthsKnown > 0 ? 'median_regular' : 'recorded') : isAwaited ? 'awaited' : 'none',
    lines: lines.map(({ key, kind, title, proposed, isEstimate = false, note, items = [] }) => ({
      key,
      kind,
      title,
      amountRial: roundAway(proposed),
      approx: isEstimate,
      note: note ?? null,
      items: items.map((item) => ({ title: item.title, amountRial: roundAway(item.rials) })),
    })),
    shortfallRial: roundAway(shortfall),
    honesty: honesty.flatMap((note) => note || []),
    dataAccuracy: accuracyOf(filingOf(db, owner, 90), linksOf(booksFor(basis, basis.now)))?.score ?? null,
    saved: saved
      ? {
          lines: Object.entries(saved.amounts).map(([key, amountRial]) => ({ key, amountRial })),
          confirmed: saved.isConfirmed,
        }
      : null,
  };
}

/** So far behind the calendar is still on the way: most people put money aside once a month. */
const patience = 0.35;

/**
 * The order of the checks decides. An exact match comes first, then more than planned, then a goal
 * that misses its deadline, and the calendar comes last. A late goal that got more than its share
 * is therefore 'over' and not 'behind'.
 */
function statusOf(
  { kind, rials, actual, isOpen, isLate, awaitedOn }: PlanLine,
  elapsed: number,
  now: When,
): PlanProgressStatus {
  // Compared in whole rials, so that a fraction left by a division does not turn a full share into
  // 'over' or 'behind'. An essential is not done when it reaches its usual cost, as more may be
  // spent on it. Obligations can match their sum while something is still open, and stay on track
  // until it is paid.
  if (rials > 0 && Math.round(actual) === Math.round(rials) && kind !== 'essential')
    return isOpen ? 'on_track' : 'done';
  if (actual > rials) return 'over';
  // Whoever has put in this cycle's share has done what there was to do.
  if (isLate && actual < rials) return 'behind';
  // Strictly after the awaited day, so on that day itself the goal is still on track. A goal that
  // got nothing in an earlier cycle has no such day and is not judged by the calendar.
  const isAwaited = kind === 'goal' && awaitedOn && dayNumber(now) > dayNumber(awaitedOn);
  // On day 24 of 30, elapsed is 0.8, and 0.45 of the share is expected: with a share of 10
  // million, less than 4.5 million is behind. During the first 35% of the cycle the bound is not
  // above 0, so nobody is behind by it.
  return isAwaited && actual < rials * (elapsed - patience) ? 'behind' : 'on_track';
}

export function progressAnswer({ now, t, money }: Basis, { cycle, income, lines, saved }: MonthPlan): PlanProgress {
  const { day, length } = placeInCycle(cycle, now);
  // A need with 0 planned is shown only if the person set that 0. The saved amount tells it from a
  // 0 that came out because the income did not reach, where any purchase would count as 'over'.
  const shown = lines
    .filter(({ kind, rials, actual }) => kind !== 'free' && (rials > 0 || actual > 0))
    // Where no income is known, or the obligations take all of it, nobody planned what needs may cost.
    .filter(({ kind, key, rials }) => kind !== 'essential' || (income > 0 && (rials > 0 || saved?.amounts[key] === 0)))
    .map((line) => ({ ...line, status: statusOf(line, day / length, now) }));
  // Without the check on rials, a goal with no plan that got a deposit would be 'over' its 0 and
  // be praised for a share that it never had.
  const complete = shown.find(
    ({ kind, status, rials }) => kind === 'goal' && rials > 0 && (status === 'done' || status === 'over'),
  );
  // Used when no share is complete: the first goal that got anything in this cycle is named with
  // its amount.
  const begun = shown.find(({ kind, actual }) => kind === 'goal' && actual > 0);
  const put = begun && money.ofRials(begun.actual);
  // An unconfirmed division still supplies the amounts of the lines, but planned is true only once
  // the person confirmed it.
  return {
    dayOfCycle: day,
    cycleDays: length,
    planned: saved?.isConfirmed ?? false,
    lines: shown.map(({ key, title, rials, actual, status }) => ({
      key,
      title,
      planRial: roundAway(rials),
      actualRial: roundAway(actual),
      status,
    })),
    positive: complete
      ? t(
          `سهمِ این دوره‌ی «${complete.title}» کامل شد؛ آفرین!`,
          `This cycle’s share of “${complete.title}” is complete. Well done!`,
          `اكتملت حصة «${complete.title}» لهذه الدورة؛ أحسنت!`,
        )
      : begun
        ? t(
            `این دوره ${put} برای «${begun.title}» کنار گذاشتی.`,
            `You put ${put} aside for “${begun.title}” this cycle.`,
            `ادخرت ${put} لـ«${begun.title}» في هذه الدورة.`,
          )
        : null,
    honesty: [],
  };
}
