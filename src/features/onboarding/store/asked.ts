// Which questions were put once on this device, so that nobody is asked twice.
import { booleans, prefAtom } from '#core/state/preferences.ts';

export const factsAskedProvider = prefAtom('facts.askedOnce', booleans, false);
export const currencyConfirmedProvider = prefAtom('profile.currencyConfirmed', booleans, false);
