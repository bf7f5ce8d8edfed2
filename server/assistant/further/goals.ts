// "ماهی چقدر باید بذارم کنار؟" after a goal was proposed, "با ماهی ۹ تومن تا اردیبهشت میرسیم؟" after one that is kept.
import { addJalaliMonths, addMonths, formatJalaliMonthYear, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Reading } from '../reading.ts';
import { givenAt, goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { sooner } from '../tools/things/goals.ts';
import { readFor } from '../understand.ts';
import type { SpokenAmount } from '../words/amounts.ts';
import { openForm } from './open-form.ts';
import type { Road } from './roads.ts';
import { has } from './told.ts';

/**
 * What planOf hands to told, whether the goal is still a proposal in an open form or is kept
 * already.
 */
interface Plan {
  readonly title: string;
  /** What is still to be saved, and the whole, in rials. */
  readonly rest: number;
  /**
   * Equal to rest for a proposed goal, since nothing has been saved for it.
   */
  readonly whole: number;
  /**
   * Undefined where the goal has no date; told then needs one from the sentence or works out the
   * month itself.
   */
  readonly until: Date | undefined;
  /**
   * Decides how much told will answer: a kept goal is only measured against a monthly sum that was
   * said, a proposed one also against what is usually left over.
   */
  readonly isNew: boolean;
}

/**
 * An open form that proposes a goal goes before any goal named in the last question.
 */
function planOf(talk: Talk, last: Spoken): Plan | undefined {
  const { action } = openForm(talk)?.answer ?? {};
  if (action?.type === 'create_savings_goal') {
    const { title, amount, dateIso } = action.payload;
    const whole = Number(amount);
    // The date is built only if there is one, because a Date made from the text "undefined" would
    // be invalid.
    return {
      ...{ title: String(title), rest: whole, whole, isNew: true },
      until: dateIso ? new Date(String(dateIso)) : undefined,
    };
  }
  // Goals count whether they were named outright or as part of a piece; ids of other kinds are
  // dropped.
  const ids = last.reading.pieces.flatMap(({ named, parts }) =>
    [...named, ...parts].flatMap(({ kind, id }) => (kind === 'goal' ? id : [])),
  );
  const { basis } = talk.listener;
  const known = ids.length > 0 ? goalsFor(basis, basis.now).filter(({ goal }) => ids.includes(goal.id)) : [];
  const [only, ...others] = known;
  // Exactly one priced goal has to remain: with two it is unclear which is meant, and without a
  // price there is no remainder to divide.
  if (!only || others.length > 0 || !only.value.isPriced) return;
  const { goal, value } = only;
  const until = goal.tarikhHadaf ? new Date(goal.tarikhHadaf) : undefined;
  return { title: goal.onvan, rest: value.remaining, whole: value.target, until, isNew: false };
}

/**
 * Numbers the months in one row, so that a difference holds across a new year: 1404/11 is 16859
 * and 1405/2 is 16862, three apart.
 */
const monthOf = ({ year, month }: YearMonth) => year * 12 + month;
/**
 * Matched against a single whole word next to a sum, not against the sentence.
 */
const isEach = /^(?:ماهی|ماهانه|ماه|هرماه|monthly)$/;
/** "ماهی ۹ تومن": nobody saves thousands. */
const rialsOf = ({ rials, unclear }: SpokenAmount) => unclear.at(-1) ?? rials ?? 0;

/** By when it is wanted: "تا اردیبهشت" is the next one. */
function untilIn({ times }: Reading, now: number): Date | undefined {
  // A month that has already begun is no deadline, so it is passed over; the first time left is
  // the one used.
  const [time] = times.filter(({ period }) => period.kind !== 'month' || +period.from > now);
  if (!time) return;
  const { to } = time.period.ahead ?? time.period;
  // An end that is not after now is moved on by twelve Jalali months, once.
  const end = +to > now ? to : addJalaliMonths(to, 12);
  // One millisecond back keeps the date inside the period: an end at the first moment of a month
  // would otherwise be named as that following month.
  return new Date(+end - 1);
}

/** This month counts, too: who starts now saves three times until the end of the third. */
const monthsUntil = (now: number, until: Date) => monthOf(yearMonthOf(until)) - monthOf(yearMonthOf(now)) + 1;

/**
 * Goes from the narrowest question to the widest: a monthly sum that was said, then a new goal
 * without a deadline, then one with a deadline. Undefined means that the sentence is not about the
 * plan, and ofGoal passes it on.
 */
function told(basis: Basis, reading: Reading, plan: Plan, isMonthly: boolean): string | undefined {
  const { title, rest, whole, until, isNew } = plan;
  const { t, money, now, language, advice } = basis;
  const { heard, amounts, text, words } = reading;
  const has = (...marks: readonly string[]) => heard.some((one) => marks.some((mark) => one.marks.includes(mark)));
  // The monthly sum has a word like "ماهی" right before or right after it. With isMonthly the
  // first sum is taken without such a word, as the question before was about months.
  const given = amounts.find(
    ({ from, to }) => isMonthly || [from - 1, to].some((at) => isEach.test(words[at]?.word ?? '')),
  );
  // "به آن نود میلیون"
  if (amounts.some((one) => one !== given && ![whole, rest].includes(rialsOf(one)))) return;
  // A deadline in the sentence goes before the goal's own.
  const wanted = untilIn(reading, now) ?? until;
  // This month takes the first share, hence the minus one: 30 million at 9 million each needs four
  // shares, so from Mehr it is reached three months on, in Dey.
  const reachedWith = (each: number) => addMonths(yearMonthOf(now), Math.ceil(rest / each) - 1);
  // "ماهی دو تومن بیشتر" is more than what is put aside by now.
  if (given && !isNew && (has('more') || sooner.test(text))) return;
  if (given) {
    const each = rialsOf(given);
    const month = reachedWith(each);
    // Yes or no is said only if there is a deadline to hold against and the question is not
    // "when".
    const isAsked = wanted && !has('when');
    // Reaching it in the very month of the deadline is still in time.
    const isInTime = wanted && monthOf(month) <= monthOf(yearMonthOf(wanted));
    const yesOrNo = isAsked ? (isInTime ? t('بله. ', 'Yes. ', 'نعم. ') : t('نه. ', 'No. ', 'لا. ')) : '';
    const [sum, name] = [money.ofRials(each), formatJalaliMonthYear(month, language)];
    return (
      yesOrNo +
      t(
        `با ماهی ${sum}، ${name} به «${title}» می‌رسی.`,
        `With ${sum} a month you reach “${title}” in ${name}.`,
        `بـ${sum} شهريًا تصل إلى «${title}» في ${name}.`,
      )
    );
  }
  // Only proposed goals get further, and only if no sum was said; even the price of the goal
  // repeated ends it here.
  if (!isNew || amounts.length > 0) return;
  // An unknown or negative capacity counts as nothing left over.
  const capacity = Math.max(advice.capacity ?? 0, 0);
  const usual = money.ofRials(capacity);
  if (!wanted) {
    // Leaving at zero also keeps reachedWith from dividing by it.
    if (capacity === 0 || !has('aMonth', 'when', 'goal', 'enough', 'count')) return;
    const month = formatJalaliMonthYear(reachedWith(capacity), language);
    return t(
      `معمولاً ماهی ${usual} برایت می‌ماند؛ اگر همه‌اش را بگذاری، ${month} به «${title}» می‌رسی.`,
      `You usually have ${usual} a month left over: with all of it you reach “${title}” in ${month}.`,
      `يبقى لك عادة ${usual} شهريًا؛ إذا وضعته كله تصل إلى «${title}» في ${month}.`,
    );
  }
  const months = monthsUntil(now, wanted);
  // From Mehr until Azar is three months, so 30 million takes 10 million each. A deadline already
  // past counts as one month, and rounding up keeps the shares from falling short of the rest.
  const each = Math.ceil(rest / Math.max(months, 1));
  const needed = money.ofRials(each);
  const end = formatJalaliMonthYear(yearMonthOf(wanted), language);
  // "How much a month" is answered with the bare sum, so it has to be tested before the marks that
  // get a yes or no.
  if (has('aMonth'))
    return t(`تا ${end} ماهی ${needed}.`, `${needed} a month until ${end}.`, `${needed} شهريًا حتى ${end}.`);
  if (!has('enough', 'goal', 'can', 'may')) return;
  // A share equal to the capacity is still a yes.
  const yesOrNo = each <= capacity ? t('بله', 'Yes', 'نعم') : t('نه', 'No', 'لا');
  return t(
    `${yesOrNo}. تا ${end} ماهی ${needed} لازم است و معمولاً ماهی ${usual} برایت می‌ماند.`,
    `${yesOrNo}. It takes ${needed} a month until ${end}, and you usually have ${usual} left over.`,
    `${yesOrNo}. يلزم ${needed} شهريًا حتى ${end}، ويبقى لك عادة ${usual}.`,
  );
}

const putsThat =
  /^(?:(?:خب|باشه|پس)\s)?(?:همین|همون|همان|این)(?:و|قدر|قد|\s(?:رو|را|مبلغ(?:\sرا)?|قدر))?\s(?:کنار\s)?(?:بذار|بزار|بگذار(?:ید)?|بریز|واریز کن(?:ید)?)[.!\s]*$/u;

/** "همینو بذار" after how much a goal takes each month. */
export const putAsTold: Road = (talk, { text }) => {
  const told = putsThat.test(text) ? (givenAt(talk)?.answer?.text ?? '') : '';
  const [, name, sum] = /برنامه‌ی «([^»]+)» ماهی (\p{N}\S* تومان)/u.exec(told) ?? [];
  const outcome = name && sum ? talk.askedAt([], `${sum} بذار روی هدف ${name}`) : undefined;
  // Without an action there is nothing to confirm, and the road gives way.
  return outcome?.answer?.action && { ...outcome, said: [] };
};

const asking = new Set('aMonth when goal enough count'.split(' '));

export function ofGoal(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  // A piece with no goal among its names or parts, even one that matched nothing known, turns the
  // sentence to another subject.
  const isNaming = reading.pieces.some(({ named, parts }) => ![...named, ...parts].some(({ kind }) => kind === 'goal'));
  const isAsked = reading.heard.some(({ marks }) => marks.some((mark) => asking.has(mark)));
  // "اگه ۱۵ تومن بذاریم" after how much it takes a month
  const isMonthly =
    reading.amounts.length === 1 && has(reading, 'if') && has(readFor(talk.listener, last.turn.question), 'aMonth');
  // planOf is reached only after these cheaper tests, and it may still find no single goal.
  const plan = (isAsked || isMonthly) && !isNaming ? planOf(talk, last) : undefined;
  const text = plan && told(talk.listener.basis, reading, plan, isMonthly);
  if (!text) return;
  // A proposed goal is not among the kept ones yet, so it gets no link.
  const links = plan.isNew ? [] : [{ title: plan.title, route: '/app/hadaf' }];
  return goingOnWith(last, 'goals', { text, links }, 'list_savings_goals');
}
