// What lay on the accounts on a day that is over, and how much more or less there is now.
import { startOfDay } from '#core/model/day-number.ts';
import { dayInMonth, formatJalaliDateLong, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { balanceBefore } from '#server/features/accounts/earlier-balance.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';

interface Held {
  readonly day: string;
  readonly before: number;
  /** The same accounts today. */
  readonly today: number;
  readonly accounts: readonly HesabBanki[];
  /** "(بدون «نقد»)": of these nobody knows. */
  readonly without: string;
}

/** @param isOfSavings only of deposits */
function heldThen(question: Question, isOfSavings: boolean, isCompared: boolean): Held | undefined {
  const { basis, reading } = question;
  const { t, now, db, owner, recordsOf, language } = basis;
  const [time, ...times] = reading.times;
  const named = question.allNamed('account').map(({ id }) => id);
  const accounts = recordsOf('hesab-banki', HesabBanki).filter(({ id, noe }) =>
    named.length > 0 ? named.includes(id) : !isOfSavings || noe === 'deposit',
  );
  if (!time || times.length > 0) return;
  // "ماه پیش این موقع" is the same day of it; what is held against today needs a day, too.
  const isSameDay =
    /(?:این|همین)\s?(?:موقع|وقت|روز)/.test(question.text) || (isCompared && /^(?:month|year)$/.test(time.period.kind));
  const month =
    time.period.kind === 'year'
      ? { ...yearMonthOf(now), year: toJalali(time.period.from).year }
      : yearMonthOf(time.period.from);
  const sameDay = isSameDay ? dayInMonth(month, toJalali(now).day) : undefined;
  // "نسبت به زمستان پارسال" holds today against how it ended.
  const lastDay = isCompared && time.period.kind !== 'day' ? startOfDay(time.period.to, -1) : undefined;
  // "از پارسال بهتر شده؟", "امسال بهتره یا بدتر": since it began.
  const isRunning = isCompared && time.period.kind !== 'day' && +time.period.from <= now && +time.period.to > now;
  const one = isRunning ? time.period.from : (sameDay ?? lastDay);
  const { from, to, kind } = one ? { from: one, to: startOfDay(one, 1), kind: 'day' } : time.period;
  // Of a whole month or year nobody knows which day is meant.
  if (+from >= now || kind !== 'day') return;
  // "اول سال" is how the year began, "دیروز" how the day ended.
  const at = +to <= now && toJalali(from).day > 1 ? to : from;
  const held = accounts.map((account) => ({ account, rials: balanceBefore(db, owner, account, at) }));
  const known = held.flatMap(({ account, rials }) => (rials === undefined ? [] : [{ account, rials }]));
  if (known.length === 0) return;
  question.take(time);
  const unknown = held.filter(({ rials }) => rials === undefined).map(({ account }) => `«${account.name}»`);
  return {
    day: formatJalaliDateLong(from, language),
    before: known.reduce((sum, { rials }) => sum + rials, 0),
    today: known.reduce((sum, { account }) => sum + readAmount(account.mojodi), 0),
    accounts: known.map(({ account }) => account),
    without:
      unknown.length > 0
        ? t(` (بدون ${unknown.join('، ')})`, ` (without ${unknown.join(', ')})`, ` (دون ${unknown.join('، ')})`)
        : '',
  };
}

/** "اول سال چقدر تو پس‌انداز بود؟" */
export function earlier(question: Question, isOfSavings = false): Answer | undefined {
  const { t, money } = question.basis;
  const held = heldThen(question, isOfSavings, false);
  if (!held) return;
  const { day, before, accounts, without } = held;
  const [one, ...others] = accounts;
  const sum = money.ofRials(before);
  const isOne = others.length === 0 && without === '';
  return {
    text: isOne
      ? t(
          `«${one!.name}» در ${day} ${sum} داشت.`,
          `“${one!.name}” held ${sum} on ${day}.`,
          `كان في «${one!.name}» ${sum} في ${day}.`,
        )
      : t(
          `در ${day} روی هم ${sum} در حساب‌هایت بود${without}.`,
          `Your accounts held ${sum} altogether on ${day}${without}.`,
          `كان في حساباتك ${sum} إجمالًا في ${day}${without}.`,
        ),
    links: isOne ? [{ title: one!.name, route: `/app/accounts/${encodeURIComponent(one!.id)}` }] : [],
  };
}

/** "نسبت به ماه پیش این موقع پولمون بیشتره یا کمتر؟" */
export function changedSince(question: Question): Answer | undefined {
  const { t, money } = question.basis;
  const held = heldThen(question, question.has('savings'), true);
  if (!held) return;
  const { day, without } = held;
  const growth = held.today - held.before;
  const [before, after, change] = [held.before, held.today, Math.abs(growth)].map((rials) => money.ofRials(rials));
  return {
    text:
      growth >= 0
        ? t(
            `${change} بیشتر شده: در ${day} ${before} داشتی و الان ${after}${without}.`,
            `${change} more: you had ${before} on ${day}, and now you have ${after}${without}.`,
            `زاد ${change}: كان لديك ${before} في ${day}، والآن ${after}${without}.`,
          )
        : t(
            `${change} کمتر شده: در ${day} ${before} داشتی و الان ${after}${without}.`,
            `${change} less: you had ${before} on ${day}, and now you have ${after}${without}.`,
            `نقص ${change}: كان لديك ${before} في ${day}، والآن ${after}${without}.`,
          ),
    links: [],
  };
}
