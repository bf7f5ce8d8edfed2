// The tiles of the market, side by side. Of thousands only those near the screen are drawn.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { useLanguage } from '#core/state/language.ts';
import { WindowedTiles } from '#core/ui/lists/windowed-tiles.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { scaled } from '#core/ui/theme/scaled.ts';
import { priceUnitsProvider } from '../store/board.ts';
import { MarketTile } from './market-tile.tsx';

/**
 * Lays the tiles out in one to four columns, by the width that the grid really has. Both grids put
 * the callback from useColumns on their outer element and draw with the count that comes back.
 * TileGrid reads the language and the units once for all its tiles and gives each only an id, so
 * that a tile can follow its own price. The height holds for real and loading tiles alike, so rows
 * keep their size when the prices arrive.
 */
const tileHeight = 172;
/**
 * LoadingGrid has the same number in its class; change both together.
 */
const gap = 10;
/** So many columns from this width on, in px at normal text size. */
const widths = [
  [970, 4],
  [610, 3],
  [270, 2],
  [0, 1],
] as const;

function useColumns() {
  // Two columns stand until the first measurement.
  const [columns, setColumns] = useState(2);
  // A ref callback that returns its own clean-up: React runs it when the element goes, which ends
  // the observer.
  const watch = (element: HTMLElement | null) => {
    if (!element) return;
    const observer = new ResizeObserver(([entry]) => {
      // Larger text needs wider tiles. With a root size of 24 px the scale is 1.5, so 900 px count
      // as 600 and give two columns instead of three.
      const textScale = Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16;
      const width = entry!.contentRect.width / textScale;
      // A width of 0, as of a hidden element, keeps the last count. The list runs from wide to
      // narrow and the first fit wins: 650 gives three. Its last row starts at 0, so a match is
      // certain.
      if (width > 0) setColumns(widths.find(([least]) => width >= least)![1]);
    });
    observer.observe(element);
    return () => observer.disconnect();
  };
  return [watch, columns] as const;
}

export interface TileGridProps {
  types: readonly AssetType[];
  isAmongFavourites: boolean;
}

export function TileGrid({ types, isAmongFavourites }: TileGridProps) {
  const [watch, columns] = useColumns();
  const around = {
    language: useLanguage(),
    unitOf: useAtomValue(priceUnitsProvider),
    isAmongFavourites,
    isWide: columns > 2,
  };
  return (
    <div ref={watch}>
      <WindowedTiles columns={columns} count={types.length} gap={gap} height={tileHeight}>
        {(index) => <MarketTile around={around} key={types[index]!.id} typeId={types[index]!.id} />}
      </WindowedTiles>
    </div>
  );
}

/**
 * Multiplied by the columns, so that the rows are full: three columns give nine tiles.
 */
const loadingRows = 3;

/** Stands in for the tiles while nothing is known yet. */
export function LoadingGrid() {
  const [watch, columns] = useColumns();
  return (
    <div
      aria-busy="true"
      className="grid gap-10"
      ref={watch}
      style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}
    >
      {Array.from({ length: columns * loadingRows }, (_, index) => (
        <div
          className="flex flex-col gap-8 rounded-16 border border-border bg-surface p-12"
          // biome-ignore lint/suspicious/noArrayIndexKey: all are the same
          key={index}
          style={{ height: scaled(tileHeight) }}
        >
          <SkeletonBar height={34} radius={17} width={34} />
          <SkeletonBar height={12} width={70} />
          <span className="grow" />
          <SkeletonBar height={16} width={110} />
          <SkeletonBar height={30} />
        </div>
      ))}
    </div>
  );
}
