// Something in the household's records that may be put right: how much there is to do, and the way to do it.
import { type Atom, atom } from 'jotai';
import type { TextTriple } from '#core/model/language.ts';
import { appStore } from '#core/state/app-store.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

export interface SuggestedFix {
  readonly key: string;
  readonly icon: IconName;
  readonly title: TextTriple;
  readonly permission?: string;
  /** How many records are concerned; 0 when there is nothing to do. */
  readonly count: Atom<number>;
  readonly open: () => unknown;
}

/** Counts records, and opens the first of them. */
export const openFirstOf = <T>(
  records: Atom<readonly T[]>,
  open: (record: T) => unknown,
): Pick<SuggestedFix, 'count' | 'open'> => ({
  count: atom((get) => get(records).length),
  open() {
    const [first] = appStore().get(records);
    return first && open(first);
  },
});
