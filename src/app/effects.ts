// Runs the features' work that belongs to no screen, for as long as the person is signed in.
import type { AppStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { loadFeatures } from './features.ts';

const loadAgainAfter = 5000;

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

function startAll(store: AppStore): () => void {
  let stopped = false;
  let stops: readonly ((() => void) | undefined)[] = [];
  const start = async () => {
    const features = await loadFeatures().catch(() => undefined);
    if (stopped) return;
    // Without the network on a first visit the features come later.
    if (features) stops = features.flatMap((feature) => feature.effects ?? []).map((effect) => effect(store));
    else setTimeout(start, loadAgainAfter);
  };
  start();
  return () => {
    stopped = true;
    for (const stop of stops) stop?.();
  };
}
