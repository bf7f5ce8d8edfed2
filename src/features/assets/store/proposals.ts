// What the assistant proposes about assets, once the person said yes.
import { numberOrNull, textOf } from '#core/model/json.ts';
import { amountText, rialCurrencyId } from '#core/model/money.ts';
import { proposedAmount, proposedDate, proposedIn, proposedParts, proposedText } from '#core/model/proposed.ts';
import type { DaraeiKarbari } from '#core/model/records/daraei.ts';
import { assetTypeProvider, dealsProvider } from '#core/money/assets.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { CarryOut, Proposal } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import { newDealForm } from '../logic/deal-form.ts';
import { changePurchase, deletePurchase, savePurchase, saveSale } from './deals.ts';

const purchases = collections.daraei;
const sales = collections['daraei-foroush'];
/**
 * Room for binary fractions when a sale is compared with what is left: 0.3 bought less 0.1 sold
 * gives 0.19999999999999998, and selling the remaining 0.2 would be refused without it.
 */
const dust = 1e-9;

/** What is left of all purchases of a type. */
async function heldOf(typeId: string): Promise<number> {
  // Both lists have to be read first. Without deals the sums below fall back to empty lists, and a
  // sale of something really held would look like too much.
  await Promise.all([whenRead(purchases.listProvider), whenRead(sales.listProvider)]);
  const deals = appStore().get(dealsProvider);
  // Quantities are stored as text, and a plus without Number would join them instead of adding.
  const sumOf = (all: readonly { readonly daraeiTypeId: string; readonly meghdar: string }[]) =>
    all.reduce((sum, { daraeiTypeId, meghdar }) => (daraeiTypeId === typeId ? sum + Number(meghdar) : sum), 0);
  return sumOf(deals?.purchases ?? []) - sumOf(deals?.sales ?? []);
}

/**
 * Brings a proposal into the shape that the deal form hands to savePurchase and saveSale, and
 * writes it under newId. A record already found under that id counts as done, so carrying out the
 * same proposal twice writes it once.
 */
async function create({ type, payload, newId, answeredAt }: Proposal) {
  const [typeId, quantity, price] = [
    proposedText(payload.assetTypeId),
    proposedAmount(payload.quantity),
    proposedAmount(payload.totalPrice),
  ];
  // A price above zero that proposedAmount does not accept refuses the whole proposal. One that is
  // missing or zero lets it pass with the amount left empty.
  const hasWrongPrice = (numberOrNull(payload.totalPrice) ?? 0) > 0 && !price;
  if (!typeId || !quantity || hasWrongPrice) return 'refused';
  const date = proposedDate(payload.dateIso) ?? new Date(answeredAt).toISOString();
  const accountId = proposedText(payload.accountId);
  const form = {
    ...newDealForm(new Date(date), typeId),
    quantity: amountText(quantity),
    note: textOf(payload.description),
    booking: accountId ? { accountId, categoryId: null } : null,
  };
  const judged = {
    form,
    amounts: { unit: '', whole: price ? amountText(price) : '' },
    currencyId: rialCurrencyId,
    type: appStore().get(assetTypeProvider(typeId)),
  };
  if (type === 'create_asset_sale') {
    // Has to come before the check of what is left. Once all 5 of 5 are sold, a repeat would find
    // 0 left and be refused instead of done.
    if (await sales.find(newId)) return 'done';
    if (quantity > (await heldOf(typeId)) + dust) return 'refused';
    await saveSale(judged, newId);
    return 'done';
  }
  if (await purchases.find(newId)) return 'done';
  await savePurchase(judged, newId);
  return 'done';
}

async function edit(opened: DaraeiKarbari, { payload }: Proposal) {
  const [quantity, price] = [proposedAmount(payload.quantity), proposedAmount(payload.totalPrice)];
  // The price stays in the money in which it was paid.
  const paid = price && proposedIn(price, opened.kharidCurrencyId, appStore().get(currencyRatesProvider));
  // A field that is absent leaves the purchase as it was; one that is present but unusable refuses
  // the edit. The `quantity!` and `paid as string` below rely on this check.
  if (('quantity' in payload && !quantity) || ('totalPrice' in payload && !paid)) return 'refused';
  const changed = proposedParts<DaraeiKarbari>(payload, {
    assetTypeId: (value) => ({ daraeiTypeId: proposedText(value) ?? opened.daraeiTypeId }),
    quantity: () => ({ meghdar: amountText(quantity!) }),
    totalPrice: () => ({ mablaghKharid: paid as string, kharidCurrencyId: opened.kharidCurrencyId ?? rialCurrencyId }),
    dateIso: (value) => ({ tarikhKharid: proposedDate(value) ?? opened.tarikhKharid }),
    description: (value) => ({ description: proposedText(value) }),
  });
  // The opened purchase goes along because changePurchase compares the types of the two, to decide
  // whether sales move too.
  await changePurchase({ ...opened, ...changed }, opened);
  return 'done';
}

export const carryOut: CarryOut = async (proposal) => {
  if (proposal.type.startsWith('create_')) return create(proposal);
  const opened = await purchases.find(textOf(proposal.payload.id));
  if (!opened) return 'refused';
  if (proposal.type === 'edit_asset') return edit(opened, proposal);
  // Whatever is neither a creation nor edit_asset arrives here and deletes, so a new kind of
  // proposal needs its branch above.
  deletePurchase(opened);
  return { deleted: 'daraei', id: opened.id };
};
