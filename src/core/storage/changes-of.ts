// For answers that the server computes from records: they are old as soon as one of these changed there, and each day.
import { type Atom, atom } from 'jotai';
import { todayProvider } from '#core/state/today.ts';
import type { CollectionKind } from './collections.ts';
import { collectionChangeCountsProvider } from './sync-schedule.ts';

/** Another value whenever the server took in or sent a change of these kinds: the `basis` of a snapshot. */
export const changesOf = (...kinds: readonly CollectionKind[]): Atom<string> =>
  atom((get) => {
    const counts = get(collectionChangeCountsProvider);
    return [get(todayProvider), ...kinds.map((kind) => counts.get(kind) ?? 0)].join(' ');
  });
