// Whether amounts are covered, for people who open the app among others.
import { booleans, prefAtom } from '#core/state/preferences.ts';

export const hideBalanceProvider = prefAtom('home.hideBalance', booleans, false);
