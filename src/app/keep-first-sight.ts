// Remembers the beginning of the lists without which the next start would have no row to show.
import type { Atom } from 'jotai';
import { equal } from '#core/model/equal.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { firstSightOf } from '#core/state/first-sight.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { collections } from '#core/storage/index.ts';

/** By kind of record, how many: the rows of the first screen, and whatever they take their names from. */
const lengths = { transaction: 30, 'transaction-category': 500, currency: 200 } as const;

/** The change itself is shown first. */
const delayMs = 100;

export const keepFirstSight: AppEffect = (store) => {
  const { userId } = store.get(signedInUserProvider)!;
  const stops = Object.entries(lengths).map(([kind, length]) => {
    const list: Atom<readonly object[] | undefined> = collections[kind as keyof typeof lengths].beginningProvider;
    const kept = firstSightOf(kind);
    let timer: ReturnType<typeof setTimeout> | undefined;
    const keep = () => {
      const entries = store.get(list)?.slice(0, length);
      // Nothing of somebody who has left may come back.
      if (!entries || appStore() !== store) return;
      const sight = { userId, entries };
      // Most starts find what is there already, and writing it again would hold them up.
      if (!equal(store.get(kept), sight)) store.set(kept, sight);
    };
    const follow = () => {
      clearTimeout(timer);
      timer = setTimeout(keep, delayMs);
    };
    const stop = store.sub(list, follow);
    follow();
    return () => {
      clearTimeout(timer);
      stop();
    };
  });
  return () => {
    for (const stop of stops) stop();
  };
};
