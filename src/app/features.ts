// The features of the app. A new one is added to one of the two lists and nowhere else.
import type { Feature } from '#core/navigation/index.ts';
import { addOpeners } from '#core/navigation/openers.ts';
import { feature as signIn } from '#features/sign-in/index.ts';

/** What a signed-out person needs comes with the first load; everything else comes after it. */
const first: readonly Feature[] = [signIn];

let loading: Promise<readonly Feature[]> | undefined;

export function loadFeatures(): Promise<readonly Feature[]> {
  loading ??= import('./household-features.ts').then(
    ({ householdFeatures }) => {
      const all = [...first, ...householdFeatures];
      for (const { openers } of all) if (openers) addOpeners(openers);
      return all;
    },
    (error) => {
      loading = undefined;
      throw error;
    },
  );
  return loading;
}

/** Loads the page of a route; undefined when no feature has built it. */
export async function loadPage(name: string) {
  const known = first.find((feature) => feature.pages?.[name]);
  const feature = known ?? (await loadFeatures()).find((feature) => feature.pages?.[name]);
  return feature?.pages?.[name]?.();
}
