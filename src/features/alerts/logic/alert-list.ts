// Which alerts the page shows.
import { isTriggered } from '#core/model/alerts/condition.ts';
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import type { Texts } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

export const alertFilters = ['all', 'triggered', 'waiting', 'off'] as const;
export type AlertFilter = (typeof alertFilters)[number];

const tests: Readonly<Record<AlertFilter, (alert: Hoshdar) => boolean>> = {
  all: () => true,
  triggered: isTriggered,
  waiting: (alert) => alert.faal && !isTriggered(alert),
  off: ({ faal }) => !faal,
};

export const alertsIn = (alerts: readonly Hoshdar[], filter: AlertFilter): readonly Hoshdar[] =>
  alerts.filter(tests[filter]);

export const alertTitle = (t: Texts, { onvan, manba }: Pick<Hoshdar, 'onvan' | 'manba'>): string =>
  onvan.trim() || t(...alertSourceOf(manba).label);

/** A few can be overlooked at a glance. */
export const searchedFrom = 6;

/**
 * By title, by what is watched and by the threshold.
 * @param nameOf the name of the watched thing
 * @param scale rials in one unit of the money in which the person thinks
 */
export function findAlerts(
  alerts: readonly Hoshdar[],
  search: string,
  { t, nameOf, scale }: { t: Texts; nameOf: (alert: Hoshdar) => string; scale: number },
): readonly Hoshdar[] {
  const query = normalizeForSearch(search);
  if (!query || alerts.length < searchedFrom) return alerts;
  return alerts.filter((alert) => {
    const threshold = readAmount(alert.astane);
    const words = [alert.onvan, t(...alertSourceOf(alert.manba).label), nameOf(alert), threshold, threshold / scale];
    return normalizeForSearch(words.join(' ')).includes(query);
  });
}
