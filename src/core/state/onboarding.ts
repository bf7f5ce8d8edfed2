// What the person said of themselves in the first days, as home and the menus go by it.
import { OnboardingIntent } from '#core/model/enums.ts';
import { type Codec, prefAtom } from './preferences.ts';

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
export const onboardingIntentsProvider = prefAtom<Intents>('onboarding.intents', intents, new Set());
