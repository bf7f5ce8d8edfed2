// Money fields show and take what an account holds: dollars of a dollar account, and of any other the currency that the
// person sees everywhere, though that is held in rials.
import {
  amountText,
  isHomeCurrency,
  readAmount,
  rialCurrencyId,
  tomanCurrencyId,
  wholeRials,
} from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';

const isForeign = (currencyId: string | null) => currencyId !== null && !isHomeCurrency(currencyId);

/** @param countedIn the currency of what is held */
export const fieldCurrencyOf = (countedIn: string, displayCurrencyId: string | null) =>
  countedIn === rialCurrencyId ? displayCurrencyId : countedIn;

/** Whole units where there is no small change: a rest of a few rials is not shown in tomans. */
export function fieldTextOf(held: number, fieldCurrencyId: string | null): string {
  if (isForeign(fieldCurrencyId)) return amountText(held);
  return amountText(roundAway(fieldCurrencyId === tomanCurrencyId ? held / 10 : held));
}

/** What was typed, as it is held. */
export const heldOfField = (text: string, fieldCurrencyId: string | null): number =>
  isForeign(fieldCurrencyId) ? readAmount(text) : wholeRials(text, fieldCurrencyId);
