// Notifications that ask for something, as stories of home.
import { atom } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { type SpotlightNotice, spotlightNoticesProvider } from '#core/live/notices.ts';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { usedShareOf } from '#core/model/budgets/budget.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { type Due, isNearDue } from '#core/model/due.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { textOf } from '#core/model/json.ts';
import type { HomeStory } from '#core/model/story.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { Opener, StorySource } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { dueRefOf } from '../logic/due-answers.ts';
import { dedupeKeyOf, noticeLookOf, progressOf } from '../logic/notice-stories.ts';
import { stillHolds } from '../logic/still-holds.ts';
import { weekInShort } from '../logic/week-in-short.ts';
import { openNotification } from '../views/open-notification.ts';
import { openDebtsProvider, presentProvider } from './present.ts';
import { recordOf } from './read.ts';
import { wordingProvider } from './wording.ts';

/**
 * Turns the notices that the server singles out into stories for home, and opens the notice behind
 * a story when it is tapped. A chain of derived atoms does the work: one finds the due that a
 * notice speaks of, the next drops the notices that no longer hold and words the rest with present
 * amounts. Story ids and action kinds carry the same prefix, which the opener cuts off again to
 * find the notice, so both sides must build on this one constant.
 */
const start = 'spot:';

/**
 * Looks the notice up at the time of the tap, so `spot:42` gives the id `42`. Answers false when
 * the list no longer has it.
 */
export const openSpotlightNotice: Opener = (_payload, kind) => {
  const notice = appStore()
    .get(spotlightNoticesProvider)
    .find(({ id }) => id === kind.slice(start.length));
  return notice ? openNotification(recordOf(notice)) : false;
};

/**
 * The payload may spell the key either way. An unreadable date parses to NaN, which becomes
 * undefined here so that callers need only one test.
 */
const dayOf = ({ payload }: SpotlightNotice): number | undefined => {
  const time = Date.parse(textOf(payload.dueDate) || textOf(payload.due_date));
  return Number.isNaN(time) ? undefined : time;
};

/**
 * The due that a notice speaks of: null for what was paid or is a story of its own, undefined where it names none or its
 * record may still come.
 */
const dueOfNoticeProvider = atom((get) => {
  const { dues } = get(upcomingDuesProvider);
  // Until the first fetch is done, a due that cannot be found may simply not have arrived yet, so
  // it must not count as paid.
  const hasAllRecords = get(firstFetchProvider) === 'done';
  const debts = get(openDebtsProvider);
  const today = get(todayProvider);
  return (notice: SpotlightNotice): Due | null | undefined => {
    const due = dueRefOf(notice.kind, notice.payload);
    const time = dayOf(notice);
    if (!due || time === undefined) return;
    // Both the id and the day must match: a notice about the 5th is not answered by a due with the
    // same id on the 12th.
    const isIt = ({ id, date }: Due) => id === due.id && dayNumber(date) === dayNumber(time);
    const open = dues.find(isIt);
    if (open) return isNearDue(open, today) ? null : open;
    // Debts are returned however near they are, while a near due above gives null.
    return debts.find(isIt) ?? (hasAllRecords ? null : undefined);
  };
});

const noticeStoriesProvider = atom((get): readonly HomeStory[] => {
  const t = get(textsProvider);
  const wording = get(wordingProvider);
  const dueOf = get(dueOfNoticeProvider);
  const [money, language] = [get(moneyProvider), get(localeControllerProvider)];
  const { state } = get(upcomingDuesProvider);
  const present = get(presentProvider);
  // Counts from the budget as it stands now: with a limit of 100 and 120 spent it says 20 over.
  // Gives undefined for other kinds and for a budget that is not among the present facts, and the
  // told wording then stays.
  function overBudget({ kind, payload }: SpotlightNotice) {
    const budget = present.facts?.books.budgets.find(({ id }) => id === textOf(payload.budgetId));
    if (kind !== 'budget.exceeded' || !budget) return;
    const over = money.own(budget.spentAmount - budget.amount, budget.currencyId);
    return {
      body: t(`${over} بیشتر از سقف خرج شده.`, `${over} over the limit.`, `تجاوزت السقف بـ${over}.`),
      progress: usedShareOf(budget),
    };
  }
  return get(spotlightNoticesProvider).flatMap((notice): HomeStory | never[] => {
    const due = dueOf(notice);
    // Only null drops the notice. With undefined it stays and keeps the words it came with.
    if (due === null || !stillHolds(notice, present)) return [];
    const { id, kind, payload } = notice;
    const { title: told, body: toldBody } = wording(recordOf(notice));
    // A part of it may have been paid since, and more may have been spent.
    const exceeded = overBudget(notice);
    // The first that applies wins: the present amount and date of the due, the week in short for a
    // digest, the overspending of a budget, and last the told body. A due whose amount is 0 or
    // missing falls through to the later ones.
    const body = due?.amount
      ? `${money.own(due.amount, due.currencyId, { signed: due.flow === 'in' })} — ${formatJalaliDateLong(due.date, language)}`
      : kind === 'assistant.digest' && present.facts
        ? weekInShort(present.facts, state === 'known', { language, amount: money.ofRials })
        : (exceeded?.body ?? toldBody);
    // "Due tomorrow" is true for a day. How long it still has stands beside the name.
    const title = due?.title || told;
    const { group, kicker, tone = 'neutral', priority = 30, important = false } = noticeLookOf(kind);
    const [dueAt, progress] = [dayOf(notice), exceeded?.progress ?? progressOf(kind, payload)];
    // Built from the due and its day where there is one, so two notices of different kinds about
    // the same due get the same key.
    const dedupeKey = due ? `notice of ${due.id} ${dayNumber(due.date)}` : dedupeKeyOf(kind, payload);
    return {
      id: start + id,
      kind: 'alert',
      topic: kind,
      ref: id,
      groupId: group,
      tone,
      priority,
      important,
      kicker: t(...kicker),
      title: title || body,
      ...(title && body && { body }),
      iconKey: `evt:${kind}`,
      action: { label: t('ببینم', 'View', 'عرض'), kind: start + id },
      question: {
        text: t(
          'درباره‌ی این هشدار، چیزی هست که باید حواسم بهش باشه؟',
          'About this alert, is there anything I should watch out for?',
          'بخصوص هذا التنبيه، هل هناك ما يجب أن أنتبه له؟',
        ),
        ...(due ? { topic: due.kind, subjectId: due.id } : { topic: 'notification' }),
        label: title || body,
      },
      ...(dueAt !== undefined && group === 'due' && { dueAt }),
      ...(progress !== undefined && { progress }),
      ...(dedupeKey && { dedupeKey }),
    };
  });
});

export const noticeStories: StorySource = { place: 'notices', stories: noticeStoriesProvider };
