// What falls due in the whole household, put together from all features.
import { atom } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import type { DueEntry } from '#core/model/due.ts';
import { type DuesOfFeature, openAppLink, registeredFeatures } from '#core/navigation/index.ts';
import { firstFetchProvider } from './first-fetch.ts';

export interface UpcomingDues {
  /** Late ones too; the earliest day first. */
  readonly dues: readonly DueEntry[];
  /**
   * Only "known" allows to say that nothing is due. While "loading", some features have not told theirs yet; "failed"
   * means that all have answered, but not all could tell.
   */
  readonly state: 'loading' | 'failed' | 'known';
}

/** Lists that are empty on a new device say nothing until everything was fetched once. */
const fetchedDues = { running: undefined, failed: 'failed', done: [] } as const satisfies Record<string, DuesOfFeature>;
const firstDuesProvider = atom((get): DuesOfFeature => fetchedDues[get(firstFetchProvider)]);

export const upcomingDuesProvider = atom((get): UpcomingDues => {
  const sources = [firstDuesProvider, ...registeredFeatures().flatMap(({ dues }) => dues ?? [])];
  const answers = sources.map(get);
  const known = answers.flatMap((answer) => (answer && answer !== 'failed' ? answer : []));
  return {
    dues: known.toSorted((a, b) => dayNumber(a.date) - dayNumber(b.date)),
    state: answers.includes(undefined) ? 'loading' : answers.includes('failed') ? 'failed' : 'known',
  };
});

/** Shows what is due: its page, or its sheet above what is shown now. */
export const openDue = ({ opens }: Pick<DueEntry, 'opens'>): unknown =>
  typeof opens === 'string' ? openAppLink(opens) : opens();
