// Runs the features' work that belongs to no screen, for as long as the person is signed in.
import type { AppStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { loadFeatures } from './features.ts';
import { untilLoaded } from './until-loaded.ts';

export function startEffects(store: AppStore): () => void {
  let stop = () => {};
  let userId: string | undefined;
  const followSession = () => {
    const next = store.get(signedInUserProvider)?.userId;
    if (next === userId) return;
    userId = next;
    stop();
    stop = next ? startAll(store) : () => {};
  };
  const unfollow = store.sub(signedInUserProvider, followSession);
  followSession();
  return () => {
    unfollow();
    stop();
  };
}

/** Fetching all features holds the page up for a moment. */
const afterFirstPicture = () => new Promise((go) => setTimeout(go, 50));

function startAll(store: AppStore): () => void {
  let stopped = false;
  let stops: readonly ((() => void) | undefined)[] = [];
  afterFirstPicture()
    .then(() => untilLoaded(loadFeatures))
    .then((features) => {
      if (!stopped) stops = features.flatMap((feature) => feature.effects ?? []).map((effect) => effect(store));
    });
  return () => {
    stopped = true;
    for (const stop of stops) stop?.();
  };
}
