// "کم میاریم؟", "روزی چقدر خرج کنیم؟": the figures of home, said as they were asked for.
import { leftAtMonthEnd, mayCostADay, type Purse } from '#core/model/advice/may-spend.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addMonths, formatJalaliDateShort, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { roundDown } from '#core/model/plan/split.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { signsIn } from '../gist/signs.ts';
import type { Question } from '../question.ts';
import type { Reading } from '../reading.ts';

/** Nobody can tell more than home does. */
const isUnknown = ({ atHand, isDayKnown, hasDues, hasHistory }: Purse) =>
  atHand < 0 || !isDayKnown || !(hasDues || hasHistory);

/** Who asks "کم میاریم؟" and who asks "میرسه؟" mean the opposite by yes. */
export function yesOrNo({ basis: { t }, reading }: Question, isEnough: boolean): string {
  const signs = signsIn(reading);
  if (signs.has('short'))
    return isEnough
      ? t('نه، کم نمی‌آوری.', 'No, you won’t run short.', 'لا، لن ينقصك المال.')
      : t('بله، کم می‌آوری.', 'Yes, you will run short.', 'نعم، سينقصك المال.');
  if (!signs.has('lasting')) return '';
  return isEnough
    ? t('بله، می‌رسد.', 'Yes, it lasts.', 'نعم، يكفي.')
    : t('نه، نمی‌رسد.', 'No, it won’t last.', 'لا، لن يكفي.');
}

const howMuch =
  /(?:چق[دذ]\S*|چن[دت]\S*) (?:\S+ ){0,3}?(?:می[\s\u200c]?ت[وا]ن|ب?ت[وا]ن|می[\s\u200c]?ش|پول داریم).*(?<!\p{L})خرج (?:ب?کن|کرد)/u;

/** "اگه همینجوری خرج کنیم آخر ماه چقدر میمونه؟": with what comes on the last days. */
const asksWhatRemains =
  /^(?!.*(?:برای|واسه|برا) خرج).*(?<!\p{L})(?:اگر|اگه)\s.*خرج.*(?<!\p{L})می[\s\u200c]?(?:م[وا]نه|ماند)(?!\p{L})/u;

/** What is left at the end of the month. */
export function monthEndText(question: Question, purse: Purse): string | undefined {
  const { t, money } = question.basis;
  if (isUnknown(purse)) return;
  const left = leftAtMonthEnd(purse);
  const [rest, all, own, coming] = [
    Math.abs(left),
    left + purse.usualThisMonth,
    purse.monthEnd,
    purse.comingThisMonth,
  ].map((rials) => money.ofRials(Math.round(rials / 10) * 10));
  const costs = purse.usual
    ? t('سررسیدها و خرج همیشگی', 'dues and usual spending', 'الاستحقاقات والإنفاق المعتاد')
    : t('سررسیدها', 'dues', 'الاستحقاقات');
  // "اگه دیگه خرج نکنیم"
  if (left >= 0 && signsIn(question.reading).has('noSpending'))
    return t(
      `اگر فقط سررسیدها را بدهی و چیز دیگری نخری، آخر ماه ${all} می‌ماند؛ با خرج همیشگی ${rest}.`,
      `If you only pay what is due and buy nothing else, ${all} is left at month end; with your usual spending ${rest}.`,
      `إن دفعت الاستحقاقات فقط ولم تشترِ شيئًا آخر، يبقى ${all} في نهاية الشهر؛ ومع إنفاقك المعتاد ${rest}.`,
    );
  // "تا آخر ماه چند میتونن خرج کنن که کم نیارن": what comes on the last days cannot be spent before.
  const isOfMonth = question.args.of === 'month' && !asksWhatRemains.test(question.reading.text);
  const isOfSum = isOfMonth || howMuch.test(question.reading.text);
  if (left >= 0 && isOfSum) {
    const byIncome = untilIncomeText(question, purse);
    if (byIncome) return byIncome;
    const over = leftAtMonthEnd(purse);
    const [toSpend, still] = [over + purse.usualThisMonth, over].map((rials) => money.ofRials(rials));
    return t(
      `بعد از سررسیدها تا آخر ماه ${toSpend} برای خرج هست؛ اگر مثل همیشه خرج کنی ${still} از آن می‌ماند.`,
      `After dues there is ${toSpend} to spend until month end; if you spend as usual, ${still} of it is left.`,
      `بعد الاستحقاقات لديك ${toSpend} للإنفاق حتى نهاية الشهر؛ ومع إنفاقك المعتاد يبقى منه ${still}.`,
    );
  }
  const head = yesOrNo(question, left >= 0);
  if (left < 0) {
    const text = t(
      `بعد از ${costs}، آخر ماه ${rest} کم است.`,
      `After ${costs}, ${rest} is missing at month end.`,
      `بعد ${costs} ينقص ${rest} في نهاية الشهر.`,
    );
    return [head, text].filter(Boolean).join(' ');
  }
  const text = t(
    `بعد از ${costs}، آخر ماه ${rest} می‌ماند`,
    `After ${costs}, ${rest} is left at month end`,
    `بعد ${costs} يبقى ${rest} في نهاية الشهر`,
  );
  const more =
    purse.comingThisMonth <= 0
      ? ''
      : purse.monthEnd >= 0
        ? t(
            `: ${own} از پولی که داری، و ${coming} درآمدی که تا آن روز می‌رسد`,
            `: ${own} of the money you have, and ${coming} of income that comes until then`,
            `: ${own} من المال الذي لديك، و${coming} من الدخل الذي يصل حتى ذلك اليوم`,
          )
        : t(
            `، با ${coming} درآمدی که تا آن روز می‌رسد`,
            `, with the ${coming} of income that comes until then`,
            `، مع ${coming} من الدخل الذي يصل حتى ذلك اليوم`,
          );
  return [head, `${text}${more}.`].filter(Boolean).join(' ');
}

/** "تا حقوق بعدی" */
const ofIncome = /^(?:حقوق|درامد|واریزی|راتب|payday|salary|wage|income)/u;

/** "تا حقوق چقدر می‌تونم خرج کنم؟" */
function untilIncomeText({ basis, reading }: Question, purse: Purse): string | undefined {
  const { t, money, now, language } = basis;
  const { nextIncome, free, lacking } = purse;
  const aDay = mayCostADay(purse);
  if (!reading.words.some(({ word }) => ofIncome.test(word)) || lacking > 0 || free <= 0) return;
  const all = aDay === null ? free : aDay * Math.max(nextIncome.days, 1);
  const [sum, day] = [money.ofRials(roundDown(all)), formatJalaliDateShort(nextIncome.date, now, language)];
  return t(
    `تا درآمد بعدی‌ات (${day}) ${sum} می‌توانی خرج کنی؛ سررسیدهای پیش از آن کم شده است.`,
    `Until your next income (${day}) you can spend ${sum}; what is due before is taken off already.`,
    `حتى دخلك القادم (${day}) يمكنك إنفاق ${sum}؛ وقد خُصمت الاستحقاقات قبله.`,
  );
}

/** Until when a day's share is told: the next income, or the end of the month where its plan is used up. */
export function lastDayFor({ now }: Basis, { words }: Reading, purse: Purse) {
  const isPayday = mayCostADay(purse) !== null || words.some(({ word }) => ofIncome.test(word));
  const next = jalaliMonthStart(addMonths(yearMonthOf(now), 1));
  return isPayday
    ? { isPayday, date: purse.nextIncome.date, days: Math.max(purse.nextIncome.days, 1) }
    : { isPayday, date: startOfDay(next, -1), days: Math.max(dayNumber(next) - dayNumber(now), 1) };
}

const daysOfWeek = 7;

/** What a week may cost until money comes in; a day, and whatever hinders it, is told by home's own sentence. */
export function perDayText({ basis, reading }: Question, purse: Purse): string | undefined {
  const { t, money, now, language } = basis;
  const { nextIncome } = purse;
  const isWeekly = reading.heard.some(({ marks }) => marks.includes('aWeek'));
  const aDay = mayCostADay(purse);
  if (isUnknown(purse) || !isWeekly || aDay === null) return;
  const day = formatJalaliDateShort(nextIncome.date, now, language);
  const sum = money.ofRials(aDay * Math.min(daysOfWeek, nextIncome.days));
  return t(
    `تا درآمد بعدی‌ات (${day}) می‌توانی هفته‌ای ${sum} خرج کنی.`,
    `Until your next income (${day}) you can spend ${sum} a week.`,
    `حتى دخلك القادم (${day}) يمكنك إنفاق ${sum} أسبوعيًا.`,
  );
}
