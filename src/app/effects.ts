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

/** In milliseconds: whatever comes in meanwhile need not wait until all of them have begun. */
const longestTurn = 8;

/** Fetching all features holds the page up for a moment. */
const afterFirstPicture = () => new Promise((go) => setTimeout(go, 50));

function startAll(store: AppStore): () => void {
  let stopped = false;
  const stops: ((() => void) | undefined)[] = [];
  afterFirstPicture()
    .then(() => untilLoaded(loadFeatures))
    .then(async (features) => {
      let began = performance.now();
      for (const effect of features.flatMap((feature) => feature.effects ?? [])) {
        if (performance.now() - began > longestTurn) {
          await new Promise((goOn) => setTimeout(goOn));
          began = performance.now();
        }
        if (stopped) return;
        stops.push(effect(store));
      }
    });
  return () => {
    stopped = true;
    for (const stop of stops) stop?.();
  };
}
