// Whether people like the app: the server says when they may be asked, and hears what they answer.
import { dayMs } from '#core/model/day-number.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { type RatingPolicy, readRatingPolicy } from '#core/model/rating.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { type Attempt, ask, post } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { promptInTurn } from '#core/ui/messages/prompt-queue.ts';

export interface RatingStatus {
  /** The app may ask by itself. */
  readonly mayAsk: boolean;
  readonly policy: RatingPolicy;
  /** The page of the store for which the app was built. */
  readonly storePage: string | undefined;
  /** Where the support team answers. */
  readonly conversationId: string | null;
}

const stores = ['bazaar', 'myket', 'direct'] as const;

/** The last part of the version says for which store the app was built. */
const builtFor = () =>
  stores[Number.parseInt(appStore().get(appEnvironmentProvider).appVersion.split('.')[3]!, 10)] ?? 'bazaar';

export const isOnMyket = () => builtFor() === 'myket';

function readStatus(answer: unknown): RatingStatus {
  const { faal, siasat, vaziat, forushgah } = docOf(answer);
  const { mojazBePorsesh, conversationId } = docOf(vaziat);
  const { noe, url } = docOf(forushgah);
  return {
    mayAsk: faal === true && mojazBePorsesh === true,
    policy: readRatingPolicy(siasat),
    storePage: noe === builtFor() ? textOf(url) || undefined : undefined,
    conversationId: textOrNull(conversationId),
  };
}

export const fetchRatingStatus = () => ask(readStatus, '/app-rating', { dargah: builtFor() });

export type RatingAnswer = 'shown' | 'answered' | 'snoozed' | 'never' | 'store_opened';

export function tellRating(noe: RatingAnswer, said: { setare?: number; nazar?: string } = {}, attempt?: Attempt) {
  const { appVersion } = appStore().get(appEnvironmentProvider);
  return post(
    readStatus,
    '/app-rating',
    { noe, dargah: builtFor(), appVersion, platform: 'android', ...said },
    attempt,
  );
}

const startsKey = 'appRating.launches';
const firstStartKey = 'appRating.firstStartAt';

/** Counts this start of the app; how many there were, and for how many whole days it has been here. */
function countStart(store: AppStore) {
  const preferences = store.get(kvStoreProvider);
  const starts = (preferences.getInt(startsKey) ?? 0) + 1;
  const firstStart = Number(preferences.getString(firstStartKey)) || now();
  void preferences.setInt(startsKey, starts);
  void preferences.setString(firstStartKey, String(firstStart));
  return { starts, days: Math.floor((now() - firstStart) / dayMs) };
}

export const askToRate: AppEffect = (store) => {
  const { starts, days } = countStart(store);
  const look = async () => {
    const status = await fetchRatingStatus();
    if (!status.ok || store !== appStore()) return;
    const { mayAsk, policy } = status.value;
    if (!mayAsk || starts < policy.hadeAghalBazShodan || days < policy.ruzhaPasAzNasb) return;
    await promptInTurn(async () => (await import('../views/rating/rating-sheet.tsx')).showRatingSheet(status.value));
  };
  void look();
  return undefined;
};
