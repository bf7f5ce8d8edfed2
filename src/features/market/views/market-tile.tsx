// One price of the market view: what it is, what it costs now, and how that came to be. Many are drawn in one scroll, so
// a tile asks for little and leaves the rest to the grid.
import { useAtomValue } from 'jotai';
import { useEffect, useId, useState } from 'react';
import { formatPrice, formatRoughPercent } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypeProvider, priceSparkOf } from '#core/money/assets.ts';
import type { PriceUnit } from '#core/money/price-unit.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { DeltaBadge, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SparklineArea } from '#core/ui/charts/sparkline.tsx';
import { fitText } from '#core/ui/motion/fit-text.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { NavPremiumChip, RiskChip } from '#features/assets/index.ts';
import { formatLargeUsd } from '../logic/coins.ts';
import { FavouriteToggle } from './favourite-toggle.tsx';
import { openAsset } from './open.tsx';
import { RankBadge } from './rank-badge.tsx';

export interface TileSurroundings {
  language: AppLanguage;
  unitOf: (type: AssetType) => PriceUnit;
  isAmongFavourites: boolean;
  /** There is room for what is said of the risk. */
  isWide: boolean;
}

/** Takes its own price: a tick of another asset does not draw it anew. */
export function MarketTile({ typeId, around }: { typeId: string; around: TileSurroundings }) {
  const nameId = useId();
  const type = useAtomValue(assetTypeProvider(typeId));
  if (!type) return null;
  const { name, symbol, icon, category, market, currentPrice, change24hPct } = type;
  const { language, unitOf, isAmongFavourites } = around;
  const { factor, symbol: unit } = unitOf(type);
  const price = currentPrice === null ? '—' : formatPrice(currentPrice * factor, { suffix: unit, language });
  const open = () => {
    tick();
    void openAsset(typeId);
  };
  return (
    <div className="relative h-full rounded-16 border border-border bg-surface" data-public>
      <button aria-label={name} className="absolute inset-0 rounded-16" onClick={open} type="button" />
      <div className="stretched-button-content relative flex h-full flex-col p-11">
        <div className="flex min-h-46 items-start gap-8">
          <AssetIcon iconKey={icon} kind={category} size={34} />
          <span className="min-w-0 grow">
            <span className="block text-body leading-[1.25] font-bold">
              <span className="block" id={nameId} key={name} ref={fitText}>
                {name}
              </span>
            </span>
            <span className="mt-2 flex flex-wrap items-center gap-5 text-label-small font-semibold text-text-secondary">
              <bdi>{symbol}</bdi>
              {market?.rank && <RankBadge rank={market.rank} />}
            </span>
          </span>
          <FavouriteToggle describedBy={nameId} isQuiet={isAmongFavourites} typeId={typeId} />
        </div>
        <bdi className="mt-8 text-body-large font-extrabold whitespace-nowrap" style={{ fontSize: fittingSize(price) }}>
          {price}
        </bdi>
        <div className="mt-4 flex min-h-20 items-center gap-6">
          {change24hPct !== null &&
            (isFlat(change24hPct) ? (
              <StatusChip label={formatRoughPercent(change24hPct, language)} />
            ) : (
              <DeltaBadge compact percent={change24hPct} />
            ))}
          <Fact around={around} type={type} />
        </div>
        <Trend type={type} />
      </div>
    </div>
  );
}

/** A long price is written smaller. A letter is about half as wide as it is high; measuring it would take longer. */
const fittingSize = ({ length }: string) =>
  length > 16 ? `min(var(--text-body-large), ${145 / length}cqw)` : undefined;

/** Less than this is no change. */
const leastChange = 0.05;
const isFlat = (percent: number | null) => percent === null || Math.abs(percent) < leastChange;

/** The one thing to know of it beside its price. */
function Fact({ type, around: { language, isWide } }: { type: AssetType; around: TileSurroundings }) {
  if (type.market?.capUsd) {
    return (
      <bdi className="truncate text-label-small font-semibold text-text-secondary">
        {formatLargeUsd(type.market.capUsd, language)}
      </bdi>
    );
  }
  if (type.hobabPct !== null) return <NavPremiumChip percent={type.hobabPct} />;
  return isWide && <RiskChip type={type} />;
}

/** What flies by in a quick scroll needs no past. */
const soon = 200;

function Trend({ type }: { type: AssetType }) {
  const [stays, setStays] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setStays(true), soon);
    return () => clearTimeout(timer);
  }, []);
  return <div className="mt-6 min-h-0 grow">{stays && <Past type={type} />}</div>;
}

function Past({ type: { id, change24hPct } }: { type: AssetType }) {
  const prices = useAtomValue(priceSparkOf(id)).value ?? [];
  const color = colorOf(isFlat(change24hPct) ? 'textMuted' : change24hPct! > 0 ? 'success' : 'danger');
  return prices.length > 1 && <SparklineArea color={color} values={prices} />;
}
