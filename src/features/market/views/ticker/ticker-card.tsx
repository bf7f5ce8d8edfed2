// The person's favourite prices, passing by on home.
import { atom, useAtomValue } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { formatRoughPercent } from '#core/model/format.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypeProvider, priceBoardProvider } from '#core/money/assets.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useIsRtl, useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { pricedFavouritesProvider } from '../../store/board.ts';
import { MarketPrice } from '../market-price.tsx';
import { openAsset } from '../open.tsx';
import { marketText } from '../texts.ts';
import { TickerStrip } from './ticker-strip.tsx';

/**
 * Shows the favourites that have a price as a moving strip, or a placeholder when there are none.
 * The strip reports through onLeft whether the page has been left alone; the card keeps that as
 * isLeft and hands it to each item, which then stops following its price. A press on an item opens
 * that asset, and the button behind the strip opens the market.
 */
const openMarket = () => void pushRoute('/app/price-board');
/**
 * Each width also serves as a key, so no two may be equal.
 */
const loadingWidths = [96, 76, 108, 84];

export function TickerCard() {
  const t = useTexts();
  const board = useAtomValue(priceBoardProvider);
  const favourites = useAtomValue(pricedFavouritesProvider);
  // The setter goes to the strip as it is, because it stays the same function between renderings.
  // An arrow function written there would start the strip anew with each drawing.
  const [isLeft, setLeft] = useState(false);
  if (favourites.length === 0) {
    // An empty list alone does not tell whether the prices are still on their way. Only a value or
    // an error settles that; until then the bars are shown.
    return board.value || board.error ? (
      <EmptyCardRow
        action={marketText(t)}
        icon="candlestick_chart"
        onPress={openMarket}
        text={t('قیمتی برای نمایش نیست', 'No prices to show', 'لا أسعار للعرض')}
      />
    ) : (
      <div className="flex h-34 items-center gap-24 overflow-hidden px-12">
        {loadingWidths.map((width) => (
          <SkeletonBar height={18} key={width} radius={9} width={width} />
        ))}
      </div>
    );
  }
  return (
    <div className="relative min-h-34" data-public>
      <Button aria-label={marketText(t)} className="absolute inset-0 rounded-8" onPress={openMarket} />
      <div className="stretched-button-content relative">
        <TickerStrip onLeft={setLeft}>
          {(isRepeated) =>
            favourites.map(({ id }) => <TickerItem isLeft={isLeft} isRepeated={isRepeated} key={id} typeId={id} />)
          }
        </TickerStrip>
      </div>
    </div>
  );
}

/**
 * Stands outside the component so that it is the same atom in each rendering, as useAtomValue
 * needs.
 */
const noNews = atom(undefined);

interface TickerItemProps {
  typeId: string;
  /**
   * The second copy of the content is hidden from screen readers, so its buttons are taken out of
   * the tab order as well.
   */
  isRepeated: boolean;
  /** Nobody looks: its price stays until the page is touched again. */
  isLeft: boolean;
}

/** Takes its own price: a tick of another one does not draw it anew. */
function TickerItem({ typeId, isRepeated, isLeft }: TickerItemProps) {
  const language = useLanguage();
  // The strip is laid out from left to right in every language, so each item sets its own
  // direction back for its name and price.
  const dir = useIsRtl() ? 'rtl' : 'ltr';
  // While the page is left alone the item reads an atom that does not change, and so gives up its
  // subscription to the price.
  const live = useAtomValue<AssetType | undefined>(isLeft ? noNews : assetTypeProvider(typeId));
  const [last, setLast] = useState(live);
  // Setting state while rendering makes React draw again at once, before anything is shown. The
  // comparison ends that after one round, and an undefined value never replaces the last known
  // one.
  if (live && live !== last) setLast(live);
  // With isLeft set, live is undefined and the last known type stays on screen.
  const type = live ?? last;
  if (!type) return null;
  const { name, icon, category, change24hPct } = type;
  // A missing change counts as 0 and so as rising, but the arrow is not drawn for it; a real 0 is
  // drawn as rising.
  const isRising = (change24hPct ?? 0) >= 0;
  return (
    <Button
      dir={dir}
      className="flex min-h-34 shrink-0 items-center gap-6 ps-12 text-caption"
      excludeFromTabOrder={isRepeated}
      onPress={() => {
        tick();
        void openAsset(typeId);
      }}
    >
      <AssetIcon iconKey={icon} kind={category} size={18} />
      <span className="font-bold whitespace-nowrap text-text-secondary">{name}</span>
      <MarketPrice className="font-black" type={type} />
      {change24hPct !== null && (
        <span className={`flex items-center font-bold ${isRising ? 'text-success' : 'text-danger'}`}>
          <Icon name={isRising ? 'arrow_drop_up' : 'arrow_drop_down'} size={16} />
          <span>{formatRoughPercent(change24hPct, language)}</span>
        </span>
      )}
      <span className="ms-6 h-14 w-1 bg-divider" />
    </Button>
  );
}
