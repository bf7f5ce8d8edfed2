// "بهمن چقدر میاد چقدر میره", "ماه دیگه کم میاریم؟": what a coming month brings and asks for, from all that falls due in it.
import { leftAtMonthEnd, purseOf } from '#core/model/advice/may-spend.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addMonths, formatJalaliMonthYear, jalaliMonthStart, type When, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { signsIn } from '../gist/signs.ts';
import { duesUntil } from '../once.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import type { Period } from '../words/spans.ts';
import { sumOfDues } from './due-query.ts';
import { yesOrNo } from './lasting.ts';

/**
 * Puts months on one running count, so that a difference holds across the turn of the year: from
 * month 11 of 1403 (16,847) to month 2 of 1404 (16,850) is 3. Only differences mean anything.
 */
const monthsOf = (when: When) => {
  const { year, month } = yearMonthOf(when);
  return year * 12 + month;
};

/** How many months after this one that day lies. */
export const monthsUntil = ({ now }: Basis, day: When): number => monthsOf(day) - monthsOf(now);

export const monthAfter = ({ now }: Basis, months: number) => addMonths(yearMonthOf(now), months);

interface Flows {
  readonly comes: number;
  readonly goes: number;
}

/** What is expected and has to be paid in whole months to come. */
function duesBetween(basis: Basis, from: Date, to: Date): Flows {
  // `from` is included and `to` is not: the dues are fetched up to the day before `to`, and those
  // before `from` are dropped. Comparing day numbers keeps the time of day out of it.
  const dues = duesUntil(basis, startOfDay(to, -1)).filter(({ date }) => dayNumber(date) >= dayNumber(from));
  const [comes, goes] = (['in', 'out'] as const).map((flow) =>
    sumOfDues(
      basis,
      dues.filter((due) => due.flow === flow),
    ),
  );
  return { comes: comes!, goes: goes! };
}

/** What is left at the end of a month: so many after this one. Undefined while nobody knows what everyday life costs. */
export function leftAfterMonths(basis: Basis, months: number): number | undefined {
  const { advice } = basis;
  const left = leftAtMonthEnd(purseOf(advice, true));
  // The running month needs no usual spending from here, so it is answered even where
  // `advice.usual` is null.
  if (months === 0) return left;
  if (advice.usual === null) return;
  // From the start of next month to the start of the month after the last one meant. With `months`
  // 2 that spans exactly two whole months, matching the two times usual spending is taken off
  // below.
  const [from, to] = [1, months + 1].map((count) => jalaliMonthStart(monthAfter(basis, count)));
  const { comes, goes } = duesBetween(basis, from!, to!);
  // In millions: 50 left this month, 200 coming, 80 due and 2 months at 60 leave 50 + 200 - 80 -
  // 120 = 50.
  return left + comes - goes - months * advice.usual.rials;
}

/** The last month that was meant, if it comes after this one: "بهمن", "تا عید". */
function monthIn({ now, t, language }: Basis, { ahead, kind, from, to, name }: Period) {
  // A name such as "بهمن" can fit a past month as well as a coming one; where the period carries
  // its coming reading, that one wins.
  const coming = ahead ?? { kind, from, to, name };
  // A single day counts as a limit, so the day before it decides the month: the first day of a
  // year leads to the last month of the old one. Other periods end before `to`, hence the same
  // step back.
  const last = startOfDay(coming.kind === 'day' ? coming.from : coming.to, -1);
  const month = yearMonthOf(last);
  const months = monthsOf(last) - monthsOf(now);
  // The running month and anything earlier give undefined, and `monthAhead` then has no answer.
  if (months <= 0) return;
  // Whole months again, whatever was said: a day or a longer span is widened or cut to the one
  // month it ends in.
  const [start, end] = [0, 1].map((count) => jalaliMonthStart(addMonths(month, count)));
  const named = formatJalaliMonthYear(month, language);
  return {
    ...{ months, from: start!, to: end!, isWhole: coming.kind === 'month' },
    name: coming.kind === 'month' ? coming.name : named,
    end: t(`آخر ${named}`, `at the end of ${named}`, `في نهاية ${named}`),
  };
}

/**
 * Answers for exactly one time that lies in a coming month. `left` runs from now to the end of
 * that month, across all months between, while the incomes and dues shown belong to that month
 * alone.
 */
export function monthAhead(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, advice } = basis;
  const [time, ...times] = reading.times;
  const month = time && times.length === 0 ? monthIn(basis, time.period) : undefined;
  const spared = signsIn(reading).has('noSpending');
  const usualLeft = month && leftAfterMonths(basis, month.months);
  // An undefined `usualLeft` covers both a missing month and unknown usual spending, which is why
  // `time!` and `month!` hold below. The question is left untaken until this point is passed.
  if (usualLeft === undefined || !advice.usual) return;
  // "اگه تا عید خرید اضافه نکنیم"
  const left = spared ? usualLeft + advice.usualThisMonth + month!.months * advice.usual.rials : usualLeft;
  question.take(time!);
  const { name, end, isWhole } = month!;
  const { comes, goes } = duesBetween(basis, month!.from, month!.to);
  // Shown to the nearest 10 rials. `rest` loses its sign here, because the wording of `of` tells
  // whether it is left or missing; zero counts as left.
  const [incomes, dues, usual, rest] = [comes, goes, advice.usual.rials, Math.abs(left)].map((rials) =>
    money.ofRials(Math.round(rials / 10) * 10),
  );
  const links = [
    { title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' },
  ];
  const of =
    left >= 0
      ? t(`${end} حدود ${rest} می‌ماند`, `about ${rest} is left ${end}`, `يبقى نحو ${rest} ${end}`)
      : t(`${end} حدود ${rest} کم می‌آید`, `about ${rest} is missing ${end}`, `ينقص نحو ${rest} ${end}`);
  const head = yesOrNo(question, left >= 0);
  if (spared)
    return {
      text: t(
        `اگر فقط سررسیدها را بدهی، ${of}؛ با خرج همیشگی ${money.ofRials(Math.round(usualLeft / 10) * 10)}.`,
        `If you only pay what is due, ${of}; with your usual spending ${money.ofRials(Math.round(usualLeft / 10) * 10)}.`,
        `إن دفعت الاستحقاقات فقط، ${of}؛ ومع إنفاقك المعتاد ${money.ofRials(Math.round(usualLeft / 10) * 10)}.`,
      ),
      links,
    };
  // Income and dues of the month are spelled out only when a whole month was named and no yes or
  // no is put first; otherwise the closing balance is enough.
  if (head || !isWhole) {
    const text = t(
      `با سررسیدها و خرج همیشگی، ${of}.`,
      `With dues and usual spending, ${of}.`,
      `مع الاستحقاقات والإنفاق المعتاد ${of}.`,
    );
    return { text: [head, text].filter(Boolean).join(' '), links };
  }
  return {
    text: t(
      `${name} ${incomes} به تو می‌رسد و ${dues} سررسید داری. با خرج همیشگی (${usual})، ${of}.`,
      `${name}: ${incomes} comes in and ${dues} falls due. With your usual spending (${usual}), ${of}.`,
      `${name}: يصلك ${incomes} وعليك ${dues}. مع إنفاقك المعتاد (${usual})، ${of}.`,
    ),
    links,
  };
}
