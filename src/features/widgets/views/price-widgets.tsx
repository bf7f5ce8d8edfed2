// Prices on the phone's first screen: a list of them, or a single one with its past. They are known to everybody.

import { useAtomValue } from 'jotai';
import { sourceText } from '#core/model/assets/labels.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypeProvider, priceSparkOf } from '#core/money/assets.ts';
import { useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { SparklineArea } from '#core/ui/charts/sparkline.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { MarketPrice } from '#features/market/index.ts';
import { pricesText } from './texts.ts';
import { WidgetFoot, WidgetHead } from './widget-frame.tsx';

/**
 * Draws prices in two layouts, a list and a single card, from the same small parts: name, past,
 * source and time. The list takes whole types for its head and foot but hands each row only an id,
 * and the row reads its type from the shared provider by that id. The single card reads its type
 * the same way and passes it to the source and time parts as a list of one. A part with nothing to
 * tell draws nothing, so the layouts need no checks of their own.
 */
export function PriceListWidget({ types }: { types: readonly AssetType[] }) {
  const t = useTexts();
  return (
    <>
      <WidgetHead title={pricesText(t)}>
        <PriceTime types={types} />
      </WidgetHead>
      <ul className="flex flex-col gap-5">
        {types.map(({ id }) => (
          <PriceRow key={id} typeId={id} />
        ))}
      </ul>
      <Sources types={types} />
    </>
  );
}

/**
 * One time stands for the whole list: that of the type fetched last, so other prices in it may be
 * older.
 */
function PriceTime({ types }: { types: readonly AssetType[] }) {
  const t = useTexts();
  // Types that were never fetched give an empty list and vanish in the flattening. The sort
  // compares as text, so its last entry is the latest only while the times are written in one
  // format whose text order is also time order.
  const latest = types
    .flatMap(({ lastFetchedAt }) => lastFetchedAt ?? [])
    .sort()
    .at(-1);
  // With no types, or none fetched yet, there is no last entry.
  if (!latest) return null;
  const time = timeOfDay(latest);
  return <bdi className="text-caption text-text-secondary">{t(time, time, time)}</bdi>;
}

/**
 * Names each source once, however many of the types share it.
 */
function Sources({ types }: { types: readonly AssetType[] }) {
  const t = useTexts();
  // The set works on the translated texts, not on the source keys, so two keys with one text merge
  // as well. Sources A, A, B and one with an empty text give "A · B".
  const sources = [...new Set(types.map(({ source }) => sourceText(t, source)))].filter(Boolean).join(' · ');
  // When no source has a text the join is an empty string, which is returned as it is and renders
  // nothing.
  return sources && <WidgetFoot text={t(`منبع: ${sources}`, `Source: ${sources}`, `المصدر: ${sources}`)} />;
}

/**
 * Looks its type up by id, and leaves the list without a row when the provider has none under it.
 */
function PriceRow({ typeId }: { typeId: string }) {
  const type = useAtomValue(assetTypeProvider(typeId));
  if (!type) return null;
  // The code is taken along to stand in for the symbol when that is missing or empty; the single
  // card goes without this fallback.
  const { name, symbol, code, icon, category, change24hPct } = type;
  return (
    <li className="flex flex-wrap items-center gap-x-6 rounded-12 bg-surface-muted/60 px-10 py-6" data-public>
      <AssetIcon iconKey={icon} kind={category} size={26} />
      <Name className="w-[4.75rem]" name={name} symbol={symbol || code} />
      <span className="h-20 w-36">
        <Past type={type} />
      </span>
      <span className="ms-auto flex flex-col items-end gap-2">
        <MarketPrice className="text-caption font-bold" type={type} wraps />
        <DeltaBadge compact percent={change24hPct} />
      </span>
    </li>
  );
}

export function SinglePriceWidget({ typeId }: { typeId: string }) {
  const type = useAtomValue(assetTypeProvider(typeId));
  if (!type) return null;
  const { name, symbol, icon, category, change24hPct } = type;
  return (
    <div className="flex flex-col gap-8" data-public>
      <div className="flex items-center gap-8">
        <AssetIcon iconKey={icon} kind={category} size={30} />
        <Name className="min-w-0 flex-1 basis-[4rem]" name={name} symbol={symbol} />
      </div>
      <div className="flex flex-wrap items-center gap-x-8">
        <MarketPrice className="text-title font-extrabold" type={type} wraps />
        <DeltaBadge compact percent={change24hPct} />
      </div>
      <span className="h-34">
        <Past type={type} />
      </span>
      <div className="flex flex-wrap items-center justify-between gap-x-8">
        <Sources types={[type]} />
        <PriceTime types={[type]} />
      </div>
    </div>
  );
}

interface NameProps extends Pick<AssetType, 'name' | 'symbol'> {
  className: string;
}

const Name = ({ name, symbol, className }: NameProps) => (
  <span className={className}>
    <span className="line-clamp-2 text-caption font-bold">{name}</span>
    <span className="block text-label-small text-text-secondary">
      <bdi>{symbol}</bdi>
    </span>
  </span>
);

/**
 * The line of past prices, coloured by the change of the last day and not by the slope of the line
 * itself. Its callers wrap it in a span of fixed height, so the layout does not jump when the line
 * is absent.
 */
function Past({ type: { id, change24hPct } }: { type: AssetType }) {
  // Until the prices are there the value is missing, and an empty list takes its place.
  const prices = useAtomValue(priceSparkOf(id)).value ?? [];
  // Zero and a missing change both count as no change and are muted: 1.2 gives success, -0.4
  // danger, 0 and null textMuted.
  const color = colorOf(!change24hPct ? 'textMuted' : change24hPct > 0 ? 'success' : 'danger');
  // A line needs two points; with fewer the result is false, which renders nothing.
  return prices.length > 1 && <SparklineArea color={color} values={prices} />;
}
