// What a screen shows while it loads: the shape of its rows, shimmering.
import { useTexts } from '#core/state/language.ts';
import './loading-skeleton.css';
import { scaled } from '../theme/scaled.ts';

export interface SkeletonBarProps {
  /** Full width when absent. */
  width?: number;
  height: number;
  radius?: number;
}

/** A placeholder for a line of text, a pill or an avatar. Sizes in px at normal text size. */
export function SkeletonBar({ width, height, radius = 8 }: SkeletonBarProps) {
  return (
    <div
      className="skeleton-bar max-w-full shrink-0"
      style={{
        width: width === undefined ? '100%' : scaled(width),
        height: scaled(height),
        borderRadius: scaled(radius),
      }}
    />
  );
}

export interface LoadingSkeletonProps {
  blocks?: number;
  rowsPerBlock?: number;
  /** "page" leaves the margins of a page; "none" is for inside one, or inside a card. */
  padding?: 'page' | 'none';
  rowHeight?: number;
}

export function LoadingSkeleton({ blocks = 2, rowsPerBlock = 3, padding = 'page', rowHeight }: LoadingSkeletonProps) {
  const t = useTexts();
  return (
    <div
      aria-label={t('در حال بارگذاری', 'Loading', 'جارٍ التحميل')}
      className={`max-h-full overflow-clip [overflow-clip-margin:1.5rem] ${padding === 'page' ? 'px-16 pt-8 pb-16' : ''}`}
      role="status"
    >
      {numbers(blocks).map((block) => (
        <div key={block}>
          <div className="flex justify-between gap-8 px-4 pt-14 pb-8 *:shrink">
            <SkeletonBar height={11} width={96} />
            <SkeletonBar height={11} width={64} />
          </div>
          <div className="divide-y divide-border overflow-hidden rounded-16 border border-border bg-surface shadow-raised">
            {numbers(rowsPerBlock).map((row) => (
              <SkeletonRow height={rowHeight} key={row} />
            ))}
          </div>
        </div>
      ))}
    </div>
  );
}

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);

function SkeletonRow({ height }: { height?: number }) {
  return (
    <div className="flex items-center gap-12 p-14" style={height ? { height: scaled(height) } : undefined}>
      <SkeletonBar height={42} radius={21} width={42} />
      <div className="min-w-0 grow">
        <SkeletonBar height={12} width={130} />
        <div className="h-8" />
        <SkeletonBar height={10} width={84} />
      </div>
      <SkeletonBar height={14} width={64} />
    </div>
  );
}
