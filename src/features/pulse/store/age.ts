// Since when this phone has heard nothing of the others: they may have recorded something.
import { atom } from 'jotai';
import { now, resumed } from '#core/platform/phone.ts';
import { syncStatusProvider } from '#core/storage/index.ts';

const oldAfter = 3_600_000;
const everyTenMinutes = 600_000;

/** Moves on while somebody looks, and when they come back. */
const present = atom(now());
present.onMount = (set) => {
  const look = () => set(now());
  look();
  const timer = setInterval(look, everyTenMinutes);
  const stop = resumed.listen(look);
  return () => {
    clearInterval(timer);
    stop();
  };
};

/** The last exchange and the time now; undefined while it is not worth a word. */
export const ageProvider = atom((get) => {
  const { lastSynced } = get(syncStatusProvider);
  const at = get(present);
  return lastSynced !== undefined && at - lastSynced >= oldAfter ? { lastSynced, at } : undefined;
});
