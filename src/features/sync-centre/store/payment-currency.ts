// Payments of debts and installments name no currency: theirs is that of what they pay.
import { atom } from 'jotai';
import { perKey } from '#core/state/per-key.ts';
import { collections } from '#core/storage/index.ts';

/** By the id of a payment, or of the debt that it pays. Undefined for what names its own. */
export const currencyOfPayment = perKey((id) =>
  atom((get) => {
    const plan = get(collections.aghsat.listProvider)?.find(({ items }) =>
      items.some(({ transactions }) => transactions.some((share) => share.id === id)),
    );
    if (plan) return plan.currencyId;
    const payment = get(collections['talab-pardakht'].listProvider)?.find((held) => held.id === id);
    const debtId = payment?.talabId ?? id;
    return get(collections.talab.listProvider)?.find((debt) => debt.id === debtId)?.currencyId;
  }),
);
