// Balances are held in rials; money fields show and take them in the currency that the person sees everywhere.
import { amountText, tomanCurrencyId } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';

/** Whole units: a rest of a few rials is not shown in tomans. */
export const fieldTextOf = (rials: number, displayCurrencyId: string | null): string =>
  amountText(roundAway(displayCurrencyId === tomanCurrencyId ? rials / 10 : rials));
