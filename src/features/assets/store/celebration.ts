// The first profit that was really paid out is celebrated, once.
import { booleans, prefAtom } from '#core/state/preferences.ts';

export const profitCelebratedProvider = prefAtom('daraei.realizedProfitCelebrated', booleans, false);
