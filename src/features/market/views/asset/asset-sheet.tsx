// One type of asset of the market: its price and how it came to be, what is held of it, and where the figures are from.

import { useAtomValue } from 'jotai';
import { assetKindLabels, sourceText } from '#core/model/assets/labels.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypeProvider } from '#core/money/assets.ts';
import { PriceHistoryChart } from '#core/money/price-history-chart.tsx';
import { Slot } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { CardHeading } from '#core/ui/pages/headings.tsx';
import { NavPremiumChip, RiskChip } from '#features/assets/index.ts';
import { priceUnitsProvider } from '../../store/board.ts';
import { MarketPrice } from '../market-price.tsx';
import { lastUpdateText } from '../texts.ts';
import { CoinMarketCard } from './coin-market-card.tsx';
import { OwnHolding } from './own-holding.tsx';

/**
 * Reads the type by its id and hands the whole record down, so the parts below do not look it up
 * again. The price chart is drawn in the colour of the category and in the unit which the board
 * uses for this type. The card of the global market appears only for a type that carries `market`.
 */
export function AssetSheet({ typeId }: { typeId: string }) {
  const t = useTexts();
  const type = useAtomValue(assetTypeProvider(typeId));
  // A function, not a unit: it is asked for the unit of each type, here for the chart.
  const unitOf = useAtomValue(priceUnitsProvider);
  // An id without a type shows nothing, not even the frame. The return stands after the hooks
  // because React needs the same hooks in the same order on every render.
  if (!type) return null;
  const { name, category, market } = type;
  return (
    <AppSheetFrame title={name}>
      <div className="flex flex-col gap-18 pb-8">
        <Summary type={type} />
        <section>
          <CardHeading level={3} title={t('روند قیمت', 'Price trend', 'اتجاه السعر')} />
          <PriceHistoryChart byHour color={assetKindLooks[category].color} type={type} unit={unitOf(type)} />
        </section>
        {market && <CoinMarketCard market={market} />}
        <OwnHolding type={type} />
        <Sources type={type} />
      </div>
    </AppSheetFrame>
  );
}

/**
 * The head of the sheet: the current price with its labels, then the change over 24 hours. The
 * category picks both the look of the icon and the label under the price.
 */
function Summary({ type }: { type: AssetType }) {
  const t = useTexts();
  const { icon, category, change24hPct, hobabPct } = type;
  return (
    <div className="flex flex-wrap items-center gap-12">
      <AssetIcon iconKey={icon} kind={category} size={44} />
      <div className="flex whole-words flex-col gap-4">
        <MarketPrice className="text-title font-extrabold" type={type} wraps />
        <div className="flex flex-wrap items-center gap-6">
          <span className="text-caption text-text-muted">{t(...assetKindLabels[category])}</span>
          <RiskChip type={type} />
          <NavPremiumChip percent={hobabPct} />
        </div>
      </div>
      <DeltaBadge percent={change24hPct} />
      <Slot name="watchedNumber" ids={[type.id]} source="daraei_gheymat" />
    </div>
  );
}

/**
 * Gathers up to three lines about where the figures come from: when the price was fetched, who
 * gave it, and the source and time of the market data. The price and the market data have separate
 * sources, so they are named apart.
 */
function Sources({ type: { lastFetchedAt, source: place, market } }: { type: AssetType }) {
  const t = useTexts();
  const source = sourceText(t, place);
  const ago = useAgo();
  // Holds the source, the time, both or neither; `filter(Boolean)` drops what is missing, so a
  // single part gets no stray comma. The characters U+2068 and U+2069 isolate the name of the
  // source, so that a Latin name does not upset the order of the right-to-left text around it.
  const ofMarket = [
    market?.source && `\u2068${sourceText(t, market.source)}\u2069`,
    market?.at && ago(market.at),
  ].filter(Boolean);
  // A line without its figure becomes `false` and is filtered out before drawing. The text of a
  // line is also its React key, so the lines must differ, which their different opening labels see
  // to.
  const lines: readonly (readonly [icon: IconName, text: string] | false)[] = [
    lastFetchedAt !== null && ['schedule', `${lastUpdateText(t)}: ${ago(lastFetchedAt)}`],
    source !== '' && ['verified', t(`منبع قیمت: ${source}`, `Price source: ${source}`, `مصدر السعر: ${source}`)],
    ofMarket.length > 0 && [
      'verified',
      `${t('داده‌ی بازار: ', 'Market data: ', 'بيانات السوق: ')}${ofMarket.join(t('، ', ', ', '، '))}`,
    ],
  ];
  return (
    <ul className="flex flex-col gap-6 text-caption text-text-muted">
      {lines
        .filter((line) => line !== false)
        .map(([icon, text]) => (
          <li className="flex items-center gap-6" key={text}>
            <Icon className="text-icon-muted" name={icon} size={14} />
            <span>{text}</span>
          </li>
        ))}
    </ul>
  );
}
