// What stood on the first screen of home last, as still pictures: the next start shows them until the cards themselves
// have something to show.
import { atom } from 'jotai';
import { hideBalanceProvider } from '#core/money/index.ts';
import { localeControllerProvider, themeControllerProvider } from '#core/state/language.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';

/** As HTML, by the id of the card. */
export type Pictures = Readonly<Record<string, string>>;

interface Kept {
  readonly look: string;
  readonly pictures: Pictures;
}

const kept = prefAtom<Kept>(
  'home.pictures',
  json((value) => value as Kept),
  { look: '', pictures: {} },
);

/** Amounts that were hidden meanwhile must not come back with a picture, nor what was true yesterday. */
const lookProvider = atom((get) =>
  [localeControllerProvider, themeControllerProvider, hideBalanceProvider, todayProvider]
    .map((part) => get<unknown>(part))
    .join(' '),
);

const none: Pictures = {};

export const picturesProvider = atom(
  (get) => (get(kept).look === get(lookProvider) ? get(kept).pictures : none),
  (get, set, pictures: Pictures) => set(kept, { look: get(lookProvider), pictures }),
);
