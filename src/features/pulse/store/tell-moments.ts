// Tells the most important moment of the month on the phone, after a change that came in while the app was out of sight.
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { now, resumed } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { storyMomentsEnabledProvider } from '#core/state/choices.ts';
import { type Codec, joinedSet, prefAtom } from '#core/state/preferences.ts';
import { suggestedBudgetLinkProvider } from '#features/budgets/index.ts';
import { momentsOf, momentText, periodFiguresOf, wordingProvider } from '#features/reports/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import { isGoodNews, momentKey, momentToTell, ofLastWeek } from '../logic/moment-news.ts';
import { showOnPhoneIfWelcome } from './phone-news.ts';
import { whenQuiet } from './when-quiet.ts';

/** Stored as dates joined by commas. */
const moments: Codec<readonly number[]> = {
  // A missing key ends as an empty list: what is no date parses to NaN, and the filter drops it. A
  // damaged entry is lost alone, without taking the others with it.
  read: (store, key) => (store.getString(key) ?? '').split(',').map(Date.parse).filter(Number.isFinite),
  write: (store, key, times) => store.setString(key, times.map((time) => new Date(time).toISOString()).join(',')),
};

/**
 * Keys are made of kind and month, so a kind told this month can be told apart from the same kind
 * next month.
 */
const toldKeysProvider = prefAtom('moment.pushed', joinedSet, new Set());
const toldAtProvider = prefAtom('moment.pushedAt', moments, []);
/**
 * A part of the times above: good news is noted in both lists.
 */
const goodNewsAtProvider = prefAtom('moment.pushedPositiveAt', moments, []);
/**
 * Holds one time at most, as a list only to share the codec; empty until the first opening is
 * noted.
 */
const lastOpenProvider = prefAtom('app.lastOpenAt', moments, []);

/**
 * Notes the start itself and then each return to the app; the result ends the listening.
 */
export const noteOpening: AppEffect = (store) => {
  const note = () => store.set(lastOpenProvider, [now()]);
  note();
  return resumed.listen(note);
};

export const tellMoments: AppEffect = (store) => whenQuiet(store, transactionsProvider, () => look(store));

/**
 * Every early return comes before the first write, so a moment passed over now can still be chosen
 * by a later run.
 */
function look(store: AppStore) {
  const isWanted = document.visibilityState !== 'visible' && store.get(storyMomentsEnabledProvider);
  if (!isWanted || store.get(firstFetchProvider) !== 'done') return;
  const figures = store.get(periodFiguresOf({ kind: 'month', offset: 0 }));
  if (!figures) return;
  const month = yearMonthOf(now());
  // Read before anything is written: the new values below are built from these.
  const [keys, times, goodTimes] = [
    store.get(toldKeysProvider),
    store.get(toldAtProvider),
    store.get(goodNewsAtProvider),
  ];
  const [lastOpen] = store.get(lastOpenProvider);
  const moment = momentToTell(momentsOf(figures), { keys, times, goodTimes, lastOpen }, month, now());
  if (!moment) return;

  const { kind } = moment;
  // Noted before the notification is handed on, so the moment counts as told even if the person's
  // preferences keep the phone silent.
  store.set(toldKeysProvider, new Set([...keys, momentKey(kind, month)]));
  store.set(toldAtProvider, [...ofLastWeek(times, now()), now()]);
  if (isGoodNews(kind)) store.set(goodNewsAtProvider, [...ofLastWeek(goodTimes, now()), now()]);
  const { headline, body } = momentText(moment, figures, store.get(wordingProvider));
  // Any other kind, or a rise without a budget link, falls through to the report.
  const link = (kind === 'spendUp' && budgetLink(store)) || '/app/reports?tab=narrative';
  showOnPhoneIfWelcome(store, { id: `moment ${kind}`, title: headline, body, link });
}

/** To a budget for the category that rose; undefined when no single one did. */
function budgetLink(store: AppStore): string | undefined {
  // Looks at the last3 period, not at the month that look reads, so a month with higher spending
  // may still have no single category to cap here.
  const spike = store.get(periodFiguresOf({ kind: 'last3', offset: 0 }))?.says.spike;
  return spike?.categoryId && spike.mayCap
    ? store.get(suggestedBudgetLinkProvider)(spike.categoryId, spike.usualAmount)
    : undefined;
}
