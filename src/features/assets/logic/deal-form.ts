// What the form of a purchase or a sale holds. Of its two amounts, that of one unit and that of everything, the person
// gives one and the other follows; until then both follow from today's price.
import { dust, mostDecimals } from '#core/model/assets/quantity.ts';
import { amountText, readAmount, rialCurrencyId } from '#core/model/money.ts';
import { type AssetType, copyOfType } from '#core/model/records/asset-type.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { roundAway } from '#core/model/round.ts';
import type { Booking } from '#features/transactions/index.ts';

export interface GivenAmount {
  readonly of: 'unit' | 'whole';
  readonly text: string;
}

export interface DealForm {
  readonly typeId: string | null;
  readonly quantity: string;
  /** Null until the person gives one. */
  readonly amount: GivenAmount | null;
  /** Null while the type says it. A given amount keeps the currency in which it was typed. */
  readonly currencyId: string | null;
  readonly date: Date | null;
  readonly note: string;
  /** Where the money of a new one came from or went, while the person wants that recorded, too. */
  readonly booking: Booking | null;
}

export const newDealForm = (date: Date | null, typeId: string | null): DealForm => ({
  typeId,
  quantity: '',
  amount: null,
  currencyId: null,
  date,
  note: '',
  booking: null,
});

interface Deal {
  readonly typeId: string;
  readonly quantity: string;
  readonly amount: string | null;
  readonly currencyId: string | null;
  readonly date: string | null;
  readonly note: string | null;
}

const formOfDeal = ({ typeId, quantity, amount, currencyId, date, note }: Deal): DealForm => ({
  ...newDealForm(date ? new Date(date) : null, typeId || null),
  quantity,
  // What was really paid is no longer a matter of today's price, also where nobody wrote it down.
  amount: { of: 'whole', text: amount ?? '' },
  // An amount without a currency is in rials; one that is still to be written down is in the money the person counts in.
  currencyId: currencyId || (readAmount(amount) > 0 ? rialCurrencyId : null),
  note: note ?? '',
});

export const formOfPurchase = (purchase: DaraeiKarbari): DealForm =>
  formOfDeal({
    typeId: purchase.daraeiTypeId,
    quantity: purchase.meghdar,
    amount: purchase.mablaghKharid,
    currencyId: purchase.kharidCurrencyId,
    date: purchase.tarikhKharid,
    note: purchase.description,
  });

export const formOfSale = (sale: DaraeiForoush): DealForm =>
  formOfDeal({
    typeId: sale.daraeiTypeId,
    quantity: sale.meghdar,
    amount: sale.mablaghForoush,
    currencyId: sale.foroushCurrencyId,
    date: sale.tarikhForoush,
    note: sale.description,
  });

/** A large price of one unit has the decimals of its currency; that of a small coin would lose all it has. */
const unitText = (price: number, decimals: number) => textOf(price, price < 100 ? mostDecimals : decimals);

/** Nothing for what is no amount. */
const textOf = (amount: number, decimals: number) => {
  const rounded = Number.isFinite(amount) ? roundAway(amount, decimals) : 0;
  return rounded > 0 ? amountText(rounded) : '';
};

export interface DealAmounts {
  readonly unit: string;
  readonly whole: string;
}

/**
 * @param price of one unit today, in the currency of the form; null when nobody knows
 * @param decimals of that currency
 */
export function amountsOf({ quantity, amount }: DealForm, price: number | null, decimals: number): DealAmounts {
  const count = readAmount(quantity);
  if (amount?.of === 'whole') {
    return { unit: unitText(readAmount(amount.text) / count, decimals), whole: amount.text };
  }
  const unit = amount ? amount.text : unitText(price ?? 0, decimals);
  return { unit, whole: textOf(readAmount(unit) * count, decimals) };
}

export interface Judged {
  readonly form: DealForm;
  readonly amounts: DealAmounts;
  readonly currencyId: string;
  /** Undefined for one that is not known here. */
  readonly type: AssetType | undefined;
}

/** @param held the purchase as it was, or none for a new one */
export const purchaseOf = ({ form, amounts, currencyId, type }: Judged, id: string, held?: DaraeiKarbari) => ({
  ...(held ?? DaraeiKarbari.read({ id })),
  daraeiTypeId: form.typeId ?? '',
  meghdar: form.quantity,
  mablaghKharid: amounts.whole || null,
  kharidCurrencyId: currencyId,
  tarikhKharid: form.date?.toISOString() ?? null,
  description: form.note.trim() || null,
  daraeiType: type ? copyOfType(type) : (held?.daraeiType ?? null),
});

/** @param held the sale as it was, or none for a new one */
export const saleOf = ({ form, amounts, currencyId, type }: Judged, id: string, held?: DaraeiForoush) => ({
  ...(held ?? DaraeiForoush.read({ id })),
  daraeiTypeId: form.typeId ?? '',
  meghdar: form.quantity,
  mablaghForoush: amounts.whole || null,
  foroushCurrencyId: currencyId,
  tarikhForoush: form.date?.toISOString() ?? null,
  description: form.note.trim() || null,
  daraeiType: type ? copyOfType(type) : (held?.daraeiType ?? null),
});

/** What binary fractions leave over does not stand in the way of selling everything. */
export const exceeds = (quantity: string, available: number): boolean => readAmount(quantity) > available + dust;

export const everythingOf = (available: number): string => textOf(available, mostDecimals);
