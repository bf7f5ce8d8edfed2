// What the money screens ask for beside the synchronised records.
import { docOf, memberOf, textOf } from '#core/model/json.ts';
import { readAmount, tomanCurrencyId } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import { transferFees } from '#core/model/transfer-fees.ts';
import type { Routes } from '#server/api/server.ts';
import { pageOf } from '#server/store/lists.ts';
import { ratesAt } from './rates.ts';

export const moneyRoutes: Routes = (app, { db }) => {
  app.get('/transaction', ({ person, query }) => ({ data: pageOf(db, person.id, 'transaction', query) }));

  /** The amount comes and the fee goes in the given currency, or in the person's own; null for one without a rate. */
  app.get('/transaction/karmozd', ({ person, query }) => {
    const { mablagh, ravesh, currencyId } = docOf(query);
    const own = textOf(currencyId) || person.currencyId || tomanCurrencyId;
    const rates = ratesAt(db, Date.now());
    const toman = rates.convert(readAmount(mablagh), own, tomanCurrencyId);
    if (toman === null) return { data: { karmozd: null } };
    const fee = memberOf(transferFees, textOf(ravesh)) ?? transferFees.card;
    const charged = toman > 0 ? Math.round(fee(toman)) : 0;
    return { data: { karmozd: roundAway(rates.convert(charged, tomanCurrencyId, own)!, 2) } };
  });
};
