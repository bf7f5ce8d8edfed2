// The rent that was told, as a payment of every month: only so do the plan, what falls due and what may be spent know it.
import { atom } from 'jotai';
import { recordedName } from '#core/model/given-names.ts';
import { idFromName } from '#core/model/ids.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { amountWithoutRates, tomanCurrencyId } from '#core/model/money.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { collections } from '#core/storage/index.ts';
import { addPaymentOfMonth } from '#features/recurring/index.ts';
import { isRent } from '../logic/rent-guess.ts';
import { rentCandidateProvider } from './facts.ts';

/** Somebody would rather not have it among their recurring payments. */
export const rentDeclinedProvider = prefAtom('facts.rentDeclined', booleans, false);

/** Undefined until the recurring payments were read. */
export const isRentPlannedProvider = atom((get) => {
  const candidateOf = get(rentCandidateProvider);
  return get(collections['recurring-transaction'].listProvider)?.some(
    (rule) => rule.active && isRent(candidateOf(rule)),
  );
});

const rents = '2d1c0a54-6a3e-4f0b-9c57-8e3b1f7a9d20';

/** The same on both phones of somebody who answers on both; what is told another day is another rent. */
const rentId = (): Promise<string> =>
  idFromName(rents, `${appStore().get(signedInUserProvider)?.userId}|${isoDateText(now())}`);

/** @param tomans as the fact tells it */
export async function payRentEachMonth(tomans: number, day: number) {
  const { get } = appStore();
  const currencyId = get(currencyScaleProvider)?.currencyId ?? tomanCurrencyId;
  const category = get(collections['transaction-category'].listProvider)?.find(
    ({ name, type }) => type === 'hazine' && recordedName('transaction-category', name) === 'اجاره',
  );
  return addPaymentOfMonth(await rentId(), day, {
    title: tr('اجاره', 'Rent', 'الإيجار'),
    amountText: String(amountWithoutRates(String(tomans), tomanCurrencyId, currencyId) ?? tomans),
    currencyId,
    categoryId: category?.id ?? null,
  });
}
