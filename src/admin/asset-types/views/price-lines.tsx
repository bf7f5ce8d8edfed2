// The price of a type in its row: how much, how fresh, which way it went, and where it comes from.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { hasSource, isLive, type OfficeAssetType } from '#core/model/records/office-asset-type.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { NearScreen } from '#core/ui/lists/near-screen.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { changeOver } from '../logic/price-change.ts';
import { dailyPricesOf, priceSourcesProvider } from '../store/types.ts';
import { priceText } from './texts.ts';

/**
 * Everything here comes from the type itself except the source's title and the small chart. The
 * row thus has its price and freshness at once, and the rest fills in when it is loaded.
 */
export function PriceLines({ type }: { type: OfficeAssetType }) {
  const t = useTexts();
  const language = useLanguage();
  const ago = useAgo();
  const formatter = useAtomValue(currencyFormatterProvider);
  // Without this permission Week is not mounted, so the row does not ask for daily prices.
  const maySeePast = useAtomValue(permissionSetProvider).allows('daraei_type_price_history');
  const { value: sources = [] } = useAtomValue(priceSourcesProvider);
  const { currentPrice, fetcherProvider, lastFetchedAt, lastFetchError, fetchIntervalMinutes: minutes } = type;
  // False without a source, which the row below turns into "Manual". Otherwise the title is shown,
  // or the bare provider name while the sources are loading or do not list it.
  const source = hasSource(type) && (sources.find(({ name }) => name === fetcherProvider)?.title ?? fetcherProvider);
  // Only null means that there is no price; a price of 0 is written out like any other. Week is
  // passed as a function, so its element is not created before NearScreen calls for it.
  return (
    <div className="flex flex-col gap-8 border-t border-divider pt-8">
      <div className="flex flex-wrap items-baseline justify-between gap-x-12">
        <bdi className={`text-title ${currentPrice === null ? 'text-text-muted' : 'font-black'}`}>
          {currentPrice === null
            ? t('بدون قیمت', 'No price', 'بلا سعر')
            : priceText(type, currentPrice, formatter, language)}
        </bdi>
        <span className="text-caption text-text-muted">
          {lastFetchedAt ? ago(lastFetchedAt) : t('هنوز به‌روز نشده', 'Not updated yet', 'لم يُحدّث بعد')}
        </span>
      </div>
      {maySeePast && currentPrice !== null && (
        <NearScreen estimatedHeight={24}>{() => <Week type={type} />}</NearScreen>
      )}
      <div className="flex flex-wrap justify-between gap-x-12 text-caption text-text-muted">
        <span className="font-bold">{source || t('دستی', 'Manual', 'يدوي')}</span>
        {isLive(type) && minutes > 0 && (
          <span>{t(`هر ${minutes} دقیقه`, `Every ${minutes} minutes`, `كل ${minutes} دقائق`)}</span>
        )}
      </div>
      {lastFetchError?.trim() && (
        <p className="flex items-center gap-6 rounded-12 bg-danger-soft px-10 py-8 text-caption text-danger">
          <Icon className="shrink-0" name="error_outline" size={16} />
          <span className="line-clamp-2">{lastFetchError}</span>
        </p>
      )}
    </div>
  );
}

function Week({ type: { id, category } }: { type: OfficeAssetType }) {
  const colors = useColors();
  // While nothing is loaded, or after a failure without a value, the list is empty and the
  // component draws nothing. The row itself reports no error for this chart.
  const { value: points = [] } = useAtomValue(dailyPricesOf(id, 7));
  const prices = points.map(({ price }) => price);
  const change = changeOver(prices);
  // The same minimum of four prices that changeOver asks for. It has to stand after the hooks,
  // which must run on every render.
  if (prices.length < 4) return null;
  // Prices from 100 to 150 give 50 and the success colour; from 200 to 150 they give -25 and the
  // danger colour. No change at all counts as success. Null is still possible with four prices, if
  // the first is 0, and then the colour of the asset kind is used.
  const color = change === null ? assetKindLooks[category].color : change < 0 ? colors.danger : colors.success;
  return (
    <div className="flex items-center gap-12">
      <div className="min-w-0 grow">
        <Sparkline height={24} lineColor={color} values={prices} />
      </div>
      <DeltaBadge compact percent={change} />
    </div>
  );
}
