// Savings goals: what is missing, and when they are reached at this pace.
import type { SentPoint } from '#core/model/assistant-cards.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import { formatJalaliMonthYear, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { HadafVariz } from '#core/model/records/hadaf.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { sharedGoalsOf } from '#server/features/goals/shared-goals.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { findPerson } from '#server/people/people.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import type { Period } from '../words/spans.ts';
import { isAhead } from '../words/times.ts';
import { sumsOf } from './goal-units.ts';

/**
 * Only the first missing name is told, so the order in which goalsMissed returns them matters.
 * Without one the result is '', which the caller filters out of its text.
 */
export const notFound = ({ t }: Basis, [name]: readonly string[]): string =>
  name
    ? t(
        `هدفی به نام «${name}» پیدا نکردم. هدف‌هایت این‌هاست:`,
        `I found no goal called “${name}”. These are yours:`,
        `لم أجد هدفًا باسم «${name}». أهدافك هي:`,
      )
    : '';

/** "هدف کربلا": what stands behind the word and is no goal, though it may be called as something else is. */
function goalsMissed({ reading, pieces, take }: Question): readonly string[] {
  const { heard, unknown, words, text } = reading;
  // Index of the word right after the one marked 'goal'. 0 means that no such word was heard, and
  // then no name is read from what follows.
  const at = heard.find(({ marks }) => marks.includes('goal'))?.to ?? 0;
  // A word can be part of a name if it was not understood, or if it lies within a piece. includes
  // compares objects by identity, so `unknown` has to hold the very same word objects as `words`.
  const isName = (index: number) =>
    unknown.includes(words[index]!) || pieces.some(({ from, to }) => index >= from && index < to);
  let end = at;
  // Grows the name until the first word that cannot belong to it. If the goal word is word 0, `at`
  // is 1; with words 1 and 2 unknown and word 3 understood, `end` stops at 3 and the name is words
  // 1 and 2, quoted from the text just as they were written.
  while (at > 0 && end < words.length && isName(end)) end++;
  const own = words.slice(at, end);
  for (const word of own) take(word);
  // Every piece is taken, also those inside the name; the filter then drops these so that they are
  // not told twice. The name after the goal word goes first in the result, as notFound reads no
  // further.
  const others = pieces.map(take).filter(({ from }) => from < at || from >= end);
  return [...(own.length > 0 ? [text.slice(own[0]!.from, own.at(-1)!.to)] : []), ...others.map(({ said }) => said)];
}

/** What went into the goals in that time, less what was taken out again. */
function putAside(question: Question, { from, to, name }: Period): Answer {
  const { t, money, recordsOf } = question.basis;
  const goal = question.named('goal');
  // The start of the period counts and its end does not, so a deposit at the very moment one
  // period ends belongs to the next. A tarikh that cannot be parsed gives NaN, fails both
  // comparisons and is left out.
  const rials = recordsOf('hadaf-variz', HadafVariz)
    .filter(
      ({ hadafId, tarikh }) =>
        (!goal || hadafId === goal.id) && +from <= Date.parse(tarikh) && Date.parse(tarikh) < +to,
    )
    .reduce((sum, { noe, meghdar, gheymatDarZaman }) => {
      // Each entry is valued at the price it was recorded with, not at today's. Putting in 2 units
      // at 5,000,000 rials and taking out 1 at 6,000,000 leaves 10,000,000 - 6,000,000 =
      // 4,000,000.
      const worth = readAmount(meghdar) * readAmount(gheymatDarZaman);
      return noe === 'bardasht' ? sum - worth : sum + worth;
    }, 0);
  const links = goal
    ? [{ title: goal.name, route: `/app/hadaf/${encodeURIComponent(goal.id)}` }]
    : [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  const [sum, of] = [money.ofRials(rials), goal ? `«${goal.name}»` : t('هدف‌هایت', 'your goals', 'أهدافك')];
  // When as much or more was taken out than put in, the sum is 0 or negative, and the answer is
  // that nothing was put aside.
  return {
    text:
      rials > 0
        ? t(
            `${name} ${sum} برای ${of} کنار گذاشتی.`,
            `${name}: you put ${sum} aside for ${of}.`,
            `${name}: وضعت ${sum} جانبًا لـ${of}.`,
          )
        : t(
            `${name} چیزی برای ${of} کنار نگذاشتی.`,
            `${name}: you put nothing aside for ${of}.`,
            `${name}: لم تضع شيئًا جانبًا لـ${of}.`,
          ),
    links,
  };
}

/** What the person saves for together with others, in goals that are theirs. */
function sharedGoals({ basis }: Question): Answer {
  const { t, money, db, owner } = basis;
  const person = findPerson(db, owner);
  // Without a person record there is nothing to look up, and the answer is the same as for
  // somebody who shares no goal.
  const all = (person ? sharedGoalsOf(db, person) : []).filter(
    ({ ended, status }) => ended === null && status === 'accepted',
  );
  const lines = all.map(({ onvan, ownerName, savedRial, targetRial, myContributionRial }) => {
    const [saved, target, own] = [savedRial, targetRial, myContributionRial].map((rials) => money.ofRials(rials));
    return t(
      `${onvan} (${ownerName}): ${saved} از ${target}؛ سهم تو ${own}`,
      `${onvan} (${ownerName}): ${saved} of ${target}; your part is ${own}`,
      `${onvan} (${ownerName}): ${saved} من ${target}؛ حصتك ${own}`,
    );
  });
  return {
    text:
      lines.length > 0
        ? listed(lines)
        : t('در هدف کسی شریک نیستی.', 'You share nobody’s goal.', 'لا تشارك في هدف أحد.'),
    links: [{ title: t('هدف‌های مشترک', 'Shared goals', 'الأهداف المشتركة'), route: '/app/shared-goals' }],
  };
}

function goals(question: Question): Answer {
  const { basis, own } = question;
  const { t, now, language } = basis;
  // A time matters here only together with 'saved'; otherwise the goals are told as they stand
  // now.
  const period = question.has('saved') ? question.period : undefined;
  // "تا عید" begins today, and tells by when.
  const isUntil = period !== undefined && dayNumber(period.from) >= dayNumber(now) && +period.to > +startOfDay(now, 1);
  // Time that has begun asks what was put in, time to come asks about the goals themselves.
  // "Today" ends at the start of tomorrow, so it is no "until" and goes to putAside, while a
  // period from today to a later day goes on below.
  if (period && !isAhead(period, now) && !isUntil) return putAside(question, period);
  // "تا حالا" is what a goal holds.
  for (const time of question.reading.times) if (+time.period.from === 0) question.take(time);
  const named = question.named('goal');
  const open = goalsFor(basis, now).filter(({ goal }) => isOpenGoal(goal));
  const held = open.filter(({ goal }) => !named || goal.id === named.id);
  // A goal that nobody has is said to be missing, beside those that there are.
  const missing = named ? [] : goalsMissed(question);
  // The times are taken along with the missing name, since the answer then is which goals there
  // are.
  if (missing.length > 0) question.reading.times.forEach(question.take);
  const links = named
    ? [{ title: named.name, route: `/app/hadaf/${encodeURIComponent(named.id)}` }]
    : [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  // Searches the unfiltered list, because `open` may no longer hold a finished goal. This has to
  // come before the test for an empty `held`, or a finished goal asked for by name would be
  // answered with "no open goals".
  const reached = named && goalsFor(basis, now).find(({ goal }) => goal.id === named.id && goal.vaziat === 'takmil');
  if (reached) {
    const { onvan } = reached.goal;
    return {
      text: t(
        `«${onvan}» تمام شده است؛ به آن رسیده‌ای.`,
        `“${onvan}” is done: you got there.`,
        `«${onvan}» اكتمل: لقد وصلت إليه.`,
      ),
      links,
    };
  }
  if (held.length === 0) {
    return { text: t('هیچ هدفی باز نیست.', 'You have no open goals.', 'لا أهداف مفتوحة لديك.'), links };
  }
  const isOfLate = question.has('late');
  // The order of the cases matters: without a price the amounts mean nothing, so that is ruled out
  // before asking whether the goal is reached, and only a goal that is still short has its pace
  // worked out.
  const lineOf = ({ goal, value, paceWith }: (typeof held)[number]) => {
    if (!value.isPriced)
      return t(
        `${goal.onvan}: قیمت واحدش معلوم نیست`,
        `${goal.onvan}: the price of its unit is unknown`,
        `${goal.onvan}: سعر وحدته غير معروف`,
      );
    if (isReached(value)) return t(`${goal.onvan}: رسیدی`, `${goal.onvan}: reached`, `${goal.onvan}: تحقق`);
    const { date, monthly } = paceWith();
    // For a goal counted in units, sumsOf turns rials into units at the present price and adds the
    // money in brackets. With 4 units worth 40,000,000 rials the price is 10,000,000, so a
    // remaining 60,000,000 reads as 6 units.
    const [saved, rest, share] = [value.current, value.remaining, monthly ?? 0].map(sumsOf(basis, { goal, value }));
    // "کدوم هدف عقبه؟"
    const planned = goal.tarikhHadaf ? Date.parse(goal.tarikhHadaf) : undefined;
    // A goal without a planned date cannot be late and gets the ordinary line below. Lateness goes
    // by the Jalali month: planned for the 10th and reached on the 25th of that month is on time,
    // reached in the month after is late. No date at all counts as late.
    if (isOfLate && planned !== undefined) {
      // Who says "by Shahrivar" minds no day.
      const isLate = !date || +jalaliMonthStart(yearMonthOf(date)) > planned;
      // Without a date of arrival `then` is '', and the `then &&` in the texts leaves out the
      // clause about the present pace.
      const [wanted, then] = [planned, date].map((when) =>
        when === null ? '' : formatJalaliMonthYear(yearMonthOf(when), language),
      );
      const so = named
        ? t(`؛ ${saved} جمع شده و ${rest} مانده`, `; ${saved} saved, ${rest} to go`, `؛ جُمع ${saved} وبقي ${rest}`)
        : '';
      const line = isLate
        ? t(
            `${goal.onvan}: عقب است؛ قرار ${wanted} بود${then && `، با این روند ${then} می‌رسی`}`,
            `${goal.onvan}: behind; it was to be there in ${wanted}${then && `, at this pace it is in ${then}`}`,
            `${goal.onvan}: متأخر؛ كان مقررًا في ${wanted}${then && `، وبهذه الوتيرة في ${then}`}`,
          )
        : t(
            `${goal.onvan}: به‌موقع، تا ${wanted}`,
            `${goal.onvan}: on time for ${wanted}`,
            `${goal.onvan}: في موعده، ${wanted}`,
          );
      return line + so;
    }
    const day = date ? formatJalaliMonthYear(yearMonthOf(date), language) : '';
    // Without a date the monthly share is not mentioned, so the 0 that replaces a missing
    // `monthly` does not show up in that sentence.
    return date
      ? t(
          `${goal.onvan}: ${saved} جمع شده و ${rest} مانده؛ با ماهی ${share} ${day} می‌رسی`,
          `${goal.onvan}: ${saved} saved, ${rest} to go; with ${share} a month you get there in ${day}`,
          `${goal.onvan}: جُمع ${saved} وبقي ${rest}؛ بوضع ${share} شهريًا تصل في ${day}`,
        )
      : t(
          `${goal.onvan}: ${saved} جمع شده و ${rest} مانده؛ با روند فعلی تاریخی ندارد`,
          `${goal.onvan}: ${saved} saved, ${rest} to go; no date at the present pace`,
          `${goal.onvan}: جُمع ${saved} وبقي ${rest}؛ لا تاريخ بالوتيرة الحالية`,
        );
  };
  // "برای هدف‌هامون کلا چقدر جمع کردیم"
  const total = basis.money.ofRials(held.reduce((all, { value }) => all + (value.isPriced ? value.current : 0), 0));
  // A single goal tells its sum in its own line, so the total needs at least two. Unpriced goals
  // add 0 to it: 20 and 30 million beside an unpriced one make 50 million.
  const isTotal = held.length > 1 && question.has('total', 'saved');
  const head = isTotal && t(`روی هم ${total} جمع شده است.`, `${total} is saved in all.`, `جُمع ${total} إجمالًا.`);
  // Parts that do not apply are '' or false and are filtered out before joining, so no blank
  // paragraphs appear. Unpriced goals keep their line in the text but get no bar. A progress of
  // 0.35 is sent as 35 percent.
  return {
    text: [notFound(basis, missing), head, listed(held.map(lineOf))].filter(Boolean).join('\n\n'),
    visuals: [
      {
        kind: 'progress',
        title: t('هدف‌ها', 'Goals', 'الأهداف'),
        points: held
          .filter(({ value }) => value.isPriced)
          .map(
            ({ goal, value }): SentPoint => ({
              label: goal.onvan,
              value: own(value.current),
              cap: own(value.target),
              percent: value.progress * 100,
            }),
          ),
      },
    ],
    links,
  };
}

export const goalTools = {
  list_shared_goals: tool(['هدف‌ها', 'savings goals', 'الأهداف'], ['analyze_goal_eta'], sharedGoals),
  analyze_goal_eta: tool(['هدف‌ها', 'savings goals', 'الأهداف'], ['analyze_goal_eta'], goals),
};
