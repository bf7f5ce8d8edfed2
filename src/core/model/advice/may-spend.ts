// "What may I spend?" has one answer, wherever it is asked: whether the money lasts until the month's end, and what a day may
// cost until the next income. Here stands which sentence holds, and its words.
import type { Explanation } from '../explanation.ts';
import { type Texts, textsIn } from '../language.ts';
import { roundDown, roundUp } from '../plan/split.ts';
import type { Wording } from '../wording.ts';
import type { Advice } from './figures.ts';
import { spentIn } from './meaning.ts';
import type { NextDue } from './to-pay.ts';

const told = [
  'nextIncome',
  'takings',
  'toPayUntilIncome',
  'toPayThisMonth',
  'free',
  'lacking',
  'perDay',
  'usual',
  'usualThisMonth',
  'daysOfMonthLeft',
  'monthEnd',
  'comingThisMonth',
  'isDayKnown',
  'nextDue',
  'runsOutIn',
  'isNearlyGone',
  'isShortSoon',
] as const satisfies readonly (keyof Advice)[];

/** The figures of which the answer is made. In rials. */
export interface Purse extends Pick<Advice, (typeof told)[number]> {
  readonly atHand: number;
  readonly setAside: number;
  /** False while something may be due that is not here yet. */
  readonly areDuesKnown: boolean;
  /** Something was spent at some time. */
  readonly hasHistory: boolean;
  /** Something is to be paid, also when it is not this month. */
  readonly hasDues: boolean;
}

export function purseOf(advice: Advice, areDuesKnown: boolean): Purse {
  const figures = Object.fromEntries(told.map((name) => [name, advice[name]])) as Pick<Advice, (typeof told)[number]>;
  return {
    ...figures,
    areDuesKnown,
    atHand: advice.atHand.rials,
    setAside: advice.atHand.setAside,
    hasHistory: spentIn(advice.movements) > 0,
    hasDues: advice.payables.length > 0 || advice.regularDues.all > 0,
  };
}

/** There is less than nothing: mostly the first balance of an account was never entered. */
const isBelowZero = ({ atHand }: Purse): boolean => atHand < 0;

/** Else a figure for each day would promise what nobody knows. An empty purse says nothing while nothing was spent from it. */
const isDayKnown = (purse: Purse): boolean =>
  purse.areDuesKnown && purse.isDayKnown && !isBelowZero(purse) && (purse.atHand > 0 || purse.hasHistory);

/** What a day may cost; null where there is nothing to promise. */
export const mayCostADay = (purse: Purse): number | null =>
  isDayKnown(purse) && purse.lacking <= 0 && purse.perDay.rials > 0 ? purse.perDay.rials : null;

type MonthEnd = Pick<Purse, 'monthEnd' | 'comingThisMonth'>;

/** What will be there on the last day of the month, with all that comes in before. */
export const leftAtMonthEnd = ({ monthEnd, comingThisMonth }: MonthEnd): number => monthEnd + comingThisMonth;

/** Whether a purchase fits: of the money that is there, or of what comes in where that is short anyway. */
export const leftOver = ({ monthEnd, comingThisMonth }: MonthEnd): number =>
  monthEnd < 0 ? monthEnd + comingThisMonth : monthEnd;

type Words = Pick<Wording, 'language' | 'amount'>;
export type Sentence = Pick<Explanation, 'text' | 'tone'>;

export interface SpendingAnswer {
  /** Whether the money lasts until the month's end. */
  readonly month: Sentence;
  /** What a day may cost; null where the first sentence says it all. */
  readonly day: Sentence | null;
}

/** The first case that holds is said. */
export function spendingAnswer(purse: Purse, words: Words): SpendingAnswer {
  const t = textsIn[words.language];
  const only = unknownSentence(purse, words, t);
  if (only) return { month: only, day: null };
  const taken = takenSentence(purse, words, t);
  if (taken) return { month: taken, day: null };
  return { month: monthSentence(purse, words, t), day: isDayKnown(purse) ? daySentence(purse, words, t) : null };
}

/** So much is missing that no more can be said. */
function unknownSentence(purse: Purse, { amount }: Words, t: Texts): Sentence | undefined {
  const { atHand, areDuesKnown, hasHistory, hasDues } = purse;
  const cash = amount(atHand);
  if (!areDuesKnown) {
    return {
      tone: 'neutral',
      text: t(
        `${cash} دمِ دستته؛ فهرست سررسیدها هنوز کامل نیومده.`,
        `${cash} is at hand; not all payments due have been fetched yet.`,
        `المتاح لديك ${cash}؛ لم تصل كل الاستحقاقات بعد.`,
      ),
    };
  }
  if (isBelowZero(purse)) {
    const below = amount(-atHand);
    return {
      tone: 'watch',
      text: t(
        `پولِ دمِ دستت ${below} زیر صفره؛ شاید موجودیِ اولِ یکی از حساب‌ها ثبت نشده.`,
        `The money at hand is ${below} below zero; perhaps the first balance of an account is missing.`,
        `المال المتاح لديك تحت الصفر بمقدار ${below}؛ ربما لم يُسجَّل الرصيد الأول لأحد الحسابات.`,
      ),
    };
  }
  if (hasDues || hasHistory) return purse.isDayKnown ? undefined : knownSentence(purse, cash, amount, t);
  return {
    tone: 'neutral',
    text: t(
      `هنوز سررسید یا سابقه‌ی خرجی نیست؛ ${cash} دمِ دستته.`,
      `No dues or spending history yet; ${cash} is at hand.`,
      `لا استحقاقات ولا سجل إنفاق بعد؛ المتاح لديك ${cash}.`,
    ),
  };
}

/** Nobody knows yet what comes in: what is there, and what is to be paid next. */
function knownSentence(purse: Purse, cash: string, amount: Words['amount'], t: Texts): Sentence {
  const { nextDue, isNearlyGone, isShortSoon } = purse;
  if (isNearlyGone) return goneSentence(cash, t);
  if (!nextDue) {
    return {
      tone: 'neutral',
      text: t(
        `${cash} دمِ دستته؛ سررسیدی در پیش نداری.`,
        `${cash} is at hand; nothing falls due.`,
        `المتاح لديك ${cash}؛ ولا استحقاقات قادمة.`,
      ),
    };
  }
  return { tone: isShortSoon ? 'risk' : 'neutral', text: dueText(nextDue, cash, amount(nextDue.rials), t) };
}

function dueText({ days, isLate }: NextDue, cash: string, due: string, t: Texts): string {
  // Also with more that falls due today.
  if (isLate) {
    return t(
      `${cash} دمِ دستته؛ ${due} باید تا امروز پرداخت می‌شد.`,
      `${cash} is at hand; ${due} should have been paid by today.`,
      `المتاح لديك ${cash}؛ وكان يجب سداد ${due} حتى اليوم.`,
    );
  }
  return days === 0
    ? t(
        `${cash} دمِ دستته؛ ${due} همین امروز سررسید داره.`,
        `${cash} is at hand; ${due} falls due today.`,
        `المتاح لديك ${cash}؛ و${due} تستحق اليوم.`,
      )
    : t(
        `${cash} دمِ دستته؛ سررسید بعدی ${days} روز دیگه‌ست: ${due}.`,
        `${cash} is at hand; the next due is ${due}, in ${days} days.`,
        `المتاح لديك ${cash}؛ والاستحقاق القادم ${due} بعد ${days} يومًا.`,
      );
}

/** No guess when it ends: what is there, beside what a day has cost. */
const goneSentence = (cash: string, t: Texts): Sentence => ({
  tone: 'risk',
  text: t(
    `${cash} دمِ دستته؛ خرج یه روزت تا الان بیشتر از این بوده.`,
    `${cash} is at hand; so far a day has cost more than that.`,
    `المتاح لديك ${cash}؛ واليوم الواحد كلّفك حتى الآن أكثر من ذلك.`,
  ),
});

/** Money is left, and yet none of it is free. */
function takenSentence(purse: Purse, { amount }: Words, t: Texts): Sentence | undefined {
  const { perDay, lacking, isNearlyGone } = purse;
  const { limit } = perDay;
  const left = leftAtMonthEnd(purse);
  if (perDay.rials > 0 || limit === 'free' || limit === 'usual' || lacking > 0 || left < 0 || isNearlyGone) return;
  const rest = amount(roundDown(left));
  const texts: Readonly<Record<typeof limit, string>> = {
    ahead: t(
      `آخر ماه ${rest} می‌مونه، ولی سررسیدهای ماه بعد همه‌ش رو می‌خوان.`,
      `${rest} is left at month end, but next month’s payments need all of it.`,
      `يبقى ${rest} في نهاية الشهر، لكن استحقاقات الشهر القادم تحتاجه كله.`,
    ),
    // Also on the first day of a month whose dues take more than it brings.
    plan: t(
      `آخر ماه ${rest} می‌مونه، ولی از درآمد این دوره چیزی برای خرج نمی‌مونه؛ هر خرج تازه از موجودیت کم می‌شه.`,
      `${rest} is left at month end, but this cycle’s income leaves nothing to spend; whatever you spend now comes out of your balance.`,
      `يبقى ${rest} في نهاية الشهر، لكن دخل هذه الدورة لا يترك شيئًا للإنفاق؛ كل إنفاق جديد يُخصم من رصيدك.`,
    ),
    budgets: t(
      `آخر ماه ${rest} می‌مونه، ولی سهم خرج این دوره تموم شده؛ هر خرج تازه از موجودیت کم می‌شه.`,
      `${rest} is left at month end, but this cycle’s share for spending is used up; whatever you spend now comes out of your balance.`,
      `يبقى ${rest} في نهاية الشهر، لكن حصة الإنفاق لهذه الدورة انتهت؛ كل إنفاق جديد يُخصم من رصيدك.`,
    ),
  };
  return { tone: 'watch', text: texts[limit] };
}

const daysOfWeek = 7;

function monthSentence(purse: Purse, { amount }: Words, t: Texts): Sentence {
  const { toPayThisMonth, usual, usualThisMonth, monthEnd, comingThisMonth, runsOutIn, nextIncome } = purse;
  // Without a habit only the dues are known.
  const costs = usual
    ? t('سررسیدها و خرج همیشگی', 'dues and usual spending', 'الاستحقاقات والإنفاق المعتاد')
    : t('سررسیدها', 'dues', 'الاستحقاقات');
  const left = leftAtMonthEnd(purse);
  // Usual days and expected income are not known to the toman.
  const rest = amount(roundDown(Math.abs(left)));
  if (left >= 0 && purse.isNearlyGone) return goneSentence(amount(purse.atHand), t);
  if (!usual && left >= 0) {
    // On its last days a month’s end says little of what there is to live on: next month’s rent is near.
    if (purse.daysOfMonthLeft < daysOfWeek) return knownSentence(purse, amount(purse.atHand), amount, t);
    return {
      tone: isTight(purse) ? 'watch' : 'ok',
      // What has not come yet is not there to live on today.
      text:
        comingThisMonth > 0
          ? t(
              `با درآمدی که تا آخر ماه می‌رسه، بعد از سررسیدهای این ماه ${rest} برای زندگی هست.`,
              `With the income that comes by month end, there is ${rest} to live on after this month’s dues.`,
              `مع الدخل الذي يصل قبل نهاية الشهر يبقى ${rest} للمعيشة بعد استحقاقات هذا الشهر.`,
            )
          : t(
              `بعد از سررسیدهای این ماه، تا آخر ماه ${rest} برای زندگی هست.`,
              `After this month’s dues there is ${rest} to live on until month end.`,
              `بعد استحقاقات هذا الشهر يبقى ${rest} للمعيشة حتى نهاية الشهر.`,
            ),
    };
  }
  if (left < 0) {
    return {
      tone: 'risk',
      text: t(
        `تا آخر ماه ${rest} کم می‌آری؛ ${costs} از موجودیت بیشترن.`,
        `You are ${rest} short by month end; ${costs} exceed your balance.`,
        `ينقصك ${rest} حتى نهاية الشهر؛ ${costs} أكبر من رصيدك.`,
      ),
    };
  }
  if (runsOutIn !== null) {
    return {
      tone: 'watch',
      text:
        nextIncome.source === 'monthEnd'
          ? t(
              `اگه مثل همیشه خرج کنی، پولت ${runsOutIn} روز دیگه تموم می‌شه.`,
              `If you spend as usual, your money lasts ${runsOutIn} days.`,
              `إن أنفقت كالمعتاد يكفي مالك ${runsOutIn} أيام.`,
            )
          : t(
              `اگه مثل همیشه خرج کنی، پولت ${runsOutIn} روز دیگه تموم می‌شه؛ ${incomeName(purse, t)} ${nextIncome.days} روز دیگه می‌رسه.`,
              `If you spend as usual, your money lasts ${runsOutIn} days; ${incomeName(purse, t)} comes in ${nextIncome.days} days.`,
              `إن أنفقت كالمعتاد يكفي مالك ${runsOutIn} أيام؛ ويصل ${incomeName(purse, t)} بعد ${nextIncome.days} أيام.`,
            ),
    };
  }
  if (left < 0.15 * (toPayThisMonth + usualThisMonth)) {
    return {
      tone: 'watch',
      text: t(
        `بعد از ${costs} فقط ${rest} می‌مونه؛ حواست باشه.`,
        `After ${costs} only ${rest} is left; keep an eye on it.`,
        `بعد ${costs} يبقى ${rest} فقط؛ انتبه.`,
      ),
    };
  }
  if (comingThisMonth > 0) {
    return {
      tone: monthEnd < 0 ? 'watch' : 'ok',
      text: t(
        `با درآمدی که تا آخر ماه می‌رسه، بعد از ${costs} ${rest} می‌مونه.`,
        `With the income that comes by month end, ${rest} is left after ${costs}.`,
        `مع الدخل الذي يصل قبل نهاية الشهر يبقى ${rest} بعد ${costs}.`,
      ),
    };
  }
  return {
    tone: 'ok',
    text: t(
      `بعد از سررسیدها و خرج همیشگیِ این ماه، ${rest} می‌مونه.`,
      `After this month’s dues and usual spending, ${rest} is left over.`,
      `بعد استحقاقات هذا الشهر وإنفاقه المعتاد يبقى ${rest}.`,
    ),
  };
}

/** Nearly all that is there has to be paid before money comes. */
const isTight = ({ free, atHand }: Purse): boolean => free < 0.2 * atHand;

/** Where money also comes every few days, the next income is the one that comes regularly. */
const incomeName = ({ takings }: Purse, t: Texts): string =>
  takings > 0
    ? t('درآمد ثابت بعدی', 'your next regular income', 'دخلك الثابت القادم')
    : t('درآمد بعدی', 'your next income', 'دخلك القادم');

/** How much a day may cost until the next income. */
function daySentence(purse: Purse, { amount }: Words, t: Texts): Sentence {
  const { lacking, nextIncome, perDay } = purse;
  const next = nextIncome.source === 'monthEnd' ? t('آخر ماه', 'month end', 'نهاية الشهر') : incomeName(purse, t);
  const { days } = nextIncome;
  const daily = amount(perDay.rials);
  if (lacking > 0) {
    // What is expected is not known to the toman.
    const gap = amount(roundUp(lacking));
    return {
      tone: 'risk',
      text: t(
        `تا ${next} ${gap} کم داری؛ امروز خرج نکنی بهتره.`,
        `You are ${gap} short until ${next}; better not to spend today.`,
        `ينقصك ${gap} حتى ${next}؛ الأفضل ألا تنفق اليوم.`,
      ),
    };
  }
  if (perDay.rials <= 0) {
    return {
      tone: 'watch',
      text: t(
        `تا ${next} پولی برای خرج نمونده؛ امروز خرج نکنی بهتره.`,
        `Nothing is left to spend until ${next}; better not to spend today.`,
        `لم يبقَ مال للإنفاق حتى ${next}؛ الأفضل ألا تنفق اليوم.`,
      ),
    };
  }
  if (isTight(purse)) {
    // Nobody is told to slow down whose pace is not known yet.
    const advice = purse.usual ? t('؛ آروم‌تر خرج کن', '; go easy', '؛ تمهّل') : '';
    return {
      tone: 'watch',
      text:
        days === 1
          ? t(
              `برای امروز فقط ${daily} داری${advice}.`,
              `Only ${daily} for today${advice}.`,
              `لديك ${daily} فقط لليوم${advice}.`,
            )
          : t(
              `برای ${days} روز آینده فقط روزی ${daily} داری${advice}.`,
              `Only ${daily} a day for the next ${days} days${advice}.`,
              `لديك ${daily} فقط في اليوم خلال الأيام الـ${days} القادمة${advice}.`,
            ),
    };
  }
  if (days > 1 && purse.takings > 0 && perDay.rials * days > purse.free) {
    // Else whoever looks at the balance wonders where so much is to come from.
    return {
      tone: 'ok',
      text: t(
        `با پولی که هر روز درمی‌آری، تا ${days} روز آینده می‌تونی روزی ${daily} خرج کنی.`,
        `With what you earn day by day, you can spend ${daily} a day for the next ${days} days.`,
        `بما تكسبه كل يوم يمكنك إنفاق ${daily} يوميًا خلال الأيام الـ${days} القادمة.`,
      ),
    };
  }
  if (perDay.limit === 'plan') {
    // More may be at hand, which is not of this period.
    return {
      tone: 'ok',
      text:
        days === 1
          ? t(
              `از درآمدِ این دوره، امروز می‌تونی ${daily} خرج کنی.`,
              `Of this cycle’s income, you can spend ${daily} today.`,
              `من دخل هذه الدورة يمكنك إنفاق ${daily} اليوم.`,
            )
          : t(
              `از درآمدِ این دوره، تا ${days} روز آینده می‌تونی روزی ${daily} خرج کنی.`,
              `Of this cycle’s income, you can spend ${daily} a day for the next ${days} days.`,
              `من دخل هذه الدورة يمكنك إنفاق ${daily} يوميًا خلال الأيام الـ${days} القادمة.`,
            ),
    };
  }
  return {
    tone: 'ok',
    text:
      days === 1
        ? t(`امروز می‌تونی ${daily} خرج کنی.`, `You can spend ${daily} today.`, `يمكنك إنفاق ${daily} اليوم.`)
        : t(
            `تا ${days} روز آینده می‌تونی روزی ${daily} خرج کنی.`,
            `For the next ${days} days you can spend ${daily} a day.`,
            `خلال الأيام الـ${days} القادمة يمكنك إنفاق ${daily} يوميًا.`,
          ),
  };
}
