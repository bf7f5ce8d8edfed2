import { onlineChanged } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { realtimeClientProvider, whenBack } from './realtime.ts';

/** The phone found its network again, or the server came back. */
export function whenReachable(store: AppStore, run: () => void): () => void {
  const stops = [
    onlineChanged.listen((isOnline) => isOnline && run()),
    whenBack(store.get(realtimeClientProvider), run),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
