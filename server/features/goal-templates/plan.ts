// What it takes to reach a ready-made goal, out of what the household really has left each month.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, formatJalaliDate, isoDateText, type When } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import type { Cost } from './templates.ts';

export interface Means {
  /** What a month leaves beyond what other goals take already, in rials. */
  readonly capacity: number;
  /** How many of the last three months tell what one leaves. */
  readonly monthsKnown: number;
  readonly today: When;
}

/** Ten thousand rials: an odd one could not be written in tomans. */
const step = 10_000;
const roundUp = (rials: number) => Math.ceil(rials / step) * step;
const roundDown = (rials: number) => Math.floor(rials / step) * step;
/** So much of it leaves room for a month that turns out dearer. */
const comfortable = 0.75;
const longest = 120;
const daysInMonth = 30;

interface Way {
  readonly monthly: number;
  /** Null when it is so far away that a date would mean nothing. */
  readonly deadline: Date | null;
}

export function planFor({ target: cost, basis, isApprox }: Cost, wanted: Date | null, means: Means, t: Texts) {
  const { today, monthsKnown } = means;
  const capacity = roundDown(Math.max(means.capacity, 0));
  const target = roundUp(cost);
  const way = (monthly: number): Way | undefined => {
    if (monthly <= 0) return;
    const months = Math.ceil(target / monthly);
    return { monthly, deadline: months <= longest ? startOfDay(addJalaliMonths(today, months)) : null };
  };
  const [fastest, usual, slowest] = [1, comfortable, 0.5].map((share) => way(roundUp(capacity * share)));
  const monthsLeft = wanted && Math.max(Math.floor((+wanted - +new Date(today)) / (daysInMonth * dayMs)), 1);
  const needed = monthsLeft ? roundUp(target / monthsLeft) : 0;
  const inTime: Way | undefined =
    needed > 0 && needed <= capacity && wanted ? { monthly: needed, deadline: wanted } : undefined;
  const chosen = inTime ?? (wanted ? fastest : usual);

  const tradeOffs = [
    monthsLeft &&
      !inTime &&
      capacity > 0 && {
        kind: 'cheaper',
        text: t(
          'تا آن روز با همین توان، هدفِ کوچک‌تری می‌رسد',
          'By that day your savings reach a smaller goal',
          'حتى ذلك اليوم تكفي مدخراتك لهدف أصغر',
        ),
        monthlyRial: capacity,
        deadline: isoDateText(wanted!),
      },
    fastest?.deadline &&
      fastest.monthly !== chosen?.monthly && {
        kind: 'faster',
        text: t(
          'هر چه در ماه می‌ماند را بگذار تا زودتر برسی',
          'Put in all that a month leaves, and get there sooner',
          'ضع كل ما يتبقى من الشهر لتصل أسرع',
        ),
        monthlyRial: fastest.monthly,
        deadline: isoDateText(fastest.deadline),
      },
    slowest?.deadline &&
      !wanted && {
        kind: 'slower',
        text: t('نصفِ آن را بگذار؛ دیرتر، ولی سبک‌تر', 'Put in half of it: later, but lighter', 'ضع نصفه: أبطأ لكن أخف'),
        monthlyRial: slowest.monthly,
        deadline: isoDateText(slowest.deadline),
      },
  ].filter((tradeOff): tradeOff is Exclude<typeof tradeOff, false | 0 | null | undefined> => Boolean(tradeOff));

  const honesty = [
    capacity > 0 &&
      t(
        'توانِ پس‌انداز از سه ماهِ کاملِ اخیرت حساب شده و هر ماه فرق می‌کند.',
        'Your saving capacity comes from your last three whole months; it changes from month to month.',
        'حُسبت قدرتك على الادخار من آخر ثلاثة أشهر كاملة، وهي تتغير كل شهر.',
      ),
    chosen?.deadline === null &&
      t(
        'با این توان بیش از ده سال طول می‌کشد.',
        'With what you can save it takes more than ten years.',
        'بهذه القدرة يستغرق أكثر من عشر سنوات.',
      ),
    isApprox &&
      t(
        'این مبلغ برآورد است؛ قبل از ساختن هدف می‌توانی عوضش کنی.',
        'The amount is an estimate; you can change it before you create the goal.',
        'هذا المبلغ تقديري؛ يمكنك تغييره قبل إنشاء الهدف.',
      ),
    wanted &&
      capacity > 0 &&
      !inTime &&
      t(
        'با توانِ فعلی‌ات تا آن روز نمی‌رسد؛ این زودترین زمان است.',
        'With what you can save now it will not be there by that day; this is the earliest.',
        'بقدرتك الحالية لن يكتمل حتى ذلك اليوم؛ هذا أقرب موعد.',
      ),
  ].filter((text) => typeof text === 'string');

  // Also while nobody knows what can be saved, the day stays that of the journey.
  const deadline = chosen ? chosen.deadline : wanted;
  // Who has time until a later day needs no more than it takes until then.
  const days = [fastest?.deadline, slowest?.deadline, deadline]
    .filter((day) => day instanceof Date)
    .sort((a, b) => +a - +b);

  return {
    targetRial: target,
    targetTodayRial: target,
    targetApprox: isApprox,
    basis: { note: t(...basis) },
    capacityRial: capacity,
    monthlyRial: chosen?.monthly ?? null,
    deadline: deadline && isoDateText(deadline),
    deadlineJalali: deadline && formatJalaliDate(deadline, 'en'),
    deadlineRange:
      fastest?.deadline && slowest?.deadline
        ? {
            earliestJalali: formatJalaliDate(days[0]!, 'en'),
            latestJalali: formatJalaliDate(days.at(-1)!, 'en'),
          }
        : {},
    tradeOffs,
    honesty,
    confidence: monthsKnown === 0 ? 'low' : monthsKnown === 3 && !isApprox ? 'high' : 'medium',
    // What nobody can pay for is not promised: the person saves when there is something to save.
    draft: {
      vahedType: 'rial',
      meghdar: String(target),
      ...(chosen && { mahaneBarname: String(chosen.monthly) }),
      ...(deadline && { tarikhHadaf: deadline.toISOString() }),
    } satisfies Doc,
  };
}
