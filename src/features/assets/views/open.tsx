// The forms and sheets of assets, from anywhere; their code is fetched then.
import type { AssetType } from '#core/model/records/asset-type.ts';
import type { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { PurchaseFormOptions } from './deals/purchase-form-sheet.tsx';
import type { SaleFormOptions } from './deals/sale-form-sheet.tsx';

/** For a new purchase without one; of any type unless one is given. */
export async function openPurchaseForm(options: PurchaseFormOptions = {}): Promise<void> {
  const { PurchaseFormSheet } = await import('./deals/purchase-form-sheet.tsx');
  return showAppSheet<void>(() => <PurchaseFormSheet {...options} />);
}

export const openPurchase = (purchase: DaraeiKarbari) => openPurchaseForm({ purchase });

/** For a new sale without one; of any type unless one is given. */
export async function openSaleForm(options: SaleFormOptions = {}): Promise<void> {
  const { SaleFormSheet } = await import('./deals/sale-form-sheet.tsx');
  return showAppSheet<void>(() => <SaleFormSheet {...options} />);
}

export const openSale = (sale: DaraeiForoush) => openSaleForm({ sale });

/** For a new type of asset without one. Completes with the id of what was saved, or with nothing. */
export async function openTypeForm(type?: AssetType): Promise<string | undefined> {
  const { TypeFormSheet } = await import('./types/type-form-sheet.tsx');
  return showAppSheet<string>(() => <TypeFormSheet type={type} />);
}

export async function showTypePriceChart(type: AssetType): Promise<void> {
  const { PriceChartSheet } = await import('./types/price-chart-sheet.tsx');
  return showAppSheet<void>(() => <PriceChartSheet type={type} />);
}

/** The page of the asset to which the purchase belongs. */
export const holdingRoute = (purchaseId: string) => `/app/daraei/holding/${encodeURIComponent(purchaseId)}`;
export const openHolding = (purchaseId: string) => void pushRoute(holdingRoute(purchaseId));
