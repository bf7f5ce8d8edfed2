// The history of one price, for a type of asset of which nothing needs to be held.
import type { AssetType } from '#core/model/records/asset-type.ts';
import { PriceHistoryChart } from '#core/money/price-history-chart.tsx';
import { useTexts } from '#core/state/language.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { priceChartText } from '../texts.ts';

export const PriceChartSheet = ({ type }: { type: AssetType }) => (
  <AppSheetFrame title={priceChartText(useTexts())}>
    <p className="pb-14 text-body-large font-bold">{type.name}</p>
    <PriceHistoryChart color={assetKindLooks[type.category].color} type={type} />
  </AppSheetFrame>
);
