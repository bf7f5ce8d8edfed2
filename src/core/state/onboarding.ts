// What the person said of themselves in the first days, as home and the menus go by it.
import { atom } from 'jotai';
import { OnboardingIntent } from '#core/model/enums.ts';
import { booleans, type Codec, prefAtom } from './preferences.ts';

const reloads = atom(0);

/** Set it after the preferences were written past these providers, as when a new phone gets the answers of an old one. */
export const onboardingReloadSignalProvider = atom(
  (get) => get(reloads),
  (get, set) => set(reloads, get(reloads) + 1),
);

/** A preference that is read again at every signal. */
function reloaded<T>(key: string, codec: Codec<T>, fallback: T) {
  const current = atom((get) => {
    get(reloads);
    return prefAtom(key, codec, fallback);
  });
  return atom(
    (get) => get(get(current)),
    (get, set, value: T) => set(get(current), value),
  );
}

type Intents = ReadonlySet<OnboardingIntent>;

const intents: Codec<Intents> = {
  read(store, key) {
    const names = store.getString(key)?.split(',');
    return new Set(OnboardingIntent.filter((intent) => names?.includes(intent)));
  },
  async write(store, key, chosen) {
    await store.setString(key, OnboardingIntent.filter((intent) => chosen.has(intent)).join(','));
    await store.setBool('onboarding.intentsAnswered', true);
  },
};

/** What the app is for. */
export const onboardingIntentsProvider = reloaded<Intents>('onboarding.intents', intents, new Set());
export const setupCardDismissedProvider = reloaded('setup.cardDismissed', booleans, false);
