// How a whole divides into parts, as nested rectangles of proportional area.
import { type ReactNode, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { haptic } from '#core/platform/phone.ts';
import { useIsRtl } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { inkOn } from '../theme/color.ts';
import { scaled } from '../theme/scaled.ts';
import type { Size } from './drawing.ts';
import { squarify } from './squarify.ts';

export interface TreemapItem {
  /**
   * Serves as the React key, so it must be unique among the items and stay with its item.
   */
  id: string;
  /**
   * In any unit, since only the share of the sum counts. Items with 0, a negative or a non-finite
   * weight get no tile and are left out of the sum.
   */
  weight: number;
  /** "#rrggbb" */
  color: string;
  label: string;
  valueText: string;
  detailText?: string | null;
  icon?: ReactNode;
  /** Marks the lower edge and colours the texts below the label. */
  accentColor?: string | null;
  onPress: () => void;
}

export interface TreemapProps {
  items: readonly TreemapItem[];
  height: number;
}

/**
 * Taken half from each side of a cell: neighbours stand 3 apart, and the outer tiles 1.5 from the
 * edge.
 */
const gap = 3;

/**
 * The first render is an empty box of the right height. Once its width has been measured, the
 * tiles are laid out and drawn.
 */
export function Treemap({ items, height }: TreemapProps) {
  const isRtl = useIsRtl();
  const [width, setWidth] = useState(0);
  // React runs the returned function when it lets go of the element, which ends the observing.
  const measure = (element: HTMLElement | null) => {
    if (!element) return;
    const observer = new ResizeObserver(() => {
      const box = element.getBoundingClientRect();
      // Brings the measured width into the unscaled units of `height`. A height of 220 drawn 275
      // px tall means a scale of 1.25, so 400 px of width count as 320.
      setWidth(box.width / (box.height / height));
    });
    observer.observe(element);
    return () => observer.disconnect();
  };
  const shown = items.filter(({ weight }) => Number.isFinite(weight) && weight > 0);
  // Is 0 when nothing is shown, but then there is no weight to divide by it.
  const whole = shown.reduce((sum, { weight }) => sum + weight, 0);
  // Areas that together fill the box: 60 of 175 in 350 × 220 gets 26400. Cells are matched to
  // `shown` by index below, so both must keep the same order.
  const cells = squarify(
    shown.map(({ weight }) => (weight / whole) * width * height),
    { width, height },
  );
  return (
    <div className="relative overflow-clip" ref={measure} style={{ height: scaled(height) }}>
      {width > 0 &&
        cells.map((cell, index) => {
          // Very narrow cells would otherwise come out negative once the gap is taken off.
          const size = { width: Math.max(0, cell.width - gap), height: Math.max(0, cell.height - gap) };
          return (
            <div
              className="absolute transition-[scale,opacity] ease-out-cubic starting:scale-94 starting:opacity-0"
              key={shown[index]!.id}
              style={{
                [isRtl ? 'right' : 'left']: scaled(cell.x + gap / 2),
                top: scaled(cell.y + gap / 2),
                width: scaled(size.width),
                height: scaled(size.height),
                transitionDuration: `${220 + 40 * Math.min(index, 6)}ms`,
              }}
            >
              <TreemapTile item={shown[index]!} {...size} />
            </div>
          );
        })}
    </div>
  );
}

/**
 * Font sizes by tile width, before scaling. Both the fitting and the drawing read them here, so
 * what was judged to fit is what gets drawn.
 */
const texts = {
  label: (width: number) => (width >= 110 ? 13 : 11.5),
  value: (width: number) => (width >= 110 ? 17 : width >= 56 ? 13 : 11),
  detail: () => 10.5,
};

/** Of a digit, against its size. */
const letterWidth = 0.55;
/** Of a name that is cut at its end, so that one can still tell it. */
const fewestLetters = 6;

/** What a tile of this size has room for without cutting anything in half. */
function tileContent({ width, height }: Size, { label: name, detailText, icon: ownIcon }: TreemapItem) {
  // The wide padding needs room in both directions; a tile that is long but flat keeps the narrow
  // one.
  const padding = width >= 72 && height >= 56 ? 10 : 6;
  const [innerWidth, innerHeight] = [width - 2 * padding, height - 2 * padding];
  let used = 0;
  // Reserves the height when it answers yes, so the order of calls is the order of importance:
  // label, value, detail, icon. Ask it last in a condition, or a text that is too wide would still
  // use up height.
  const fits = (need: number) => {
    const fit = innerWidth > 0 && innerHeight > 0 && innerHeight >= used + need;
    if (fit) used += need;
    return fit;
  };
  // A name of four letters at size 11.5 needs 4 × 11.5 × 0.55 = 25.3. Longer names ask for six
  // letters at most and may be cut after that.
  const isReadable = innerWidth >= Math.min(name.length, fewestLetters) * texts.label(width) * letterWidth;
  const label = isReadable && fits(texts.label(width) * 1.2);
  // The 2 is the margin that the value has only below a label. In a tile of 100 × 60 the inside is
  // 40 high: label 13.8 and value 16.3 make 30.1, and the detail's 13.55 no longer fits.
  const value = fits(texts.value(width) * 1.1 + (label ? 2 : 0));
  const detail =
    !!detailText && innerWidth >= detailText.length * texts.detail() * letterWidth && fits(texts.detail() * 1.1 + 2);
  // 26 for the icon's box and 6 for the margin under it.
  const icon = !!ownIcon && innerWidth >= 70 && fits(32);
  // The content is centred, so half of the unused height lies below it, plus the padding. The
  // arrow needs 19 there: 15 for itself and 4 to the edge. The 100 × 60 tile has 10 + 9.9 / 2,
  // about 15, and goes without.
  const chevron = innerWidth >= 44 && innerHeight > 0 && padding + (innerHeight - used) / 2 >= 19;
  return { padding, label, value, detail, icon, chevron };
}

/**
 * Screen readers get the full text from a hidden span, even when the tile is too small to show any
 * of it; the visible texts are hidden from them so that nothing is read twice.
 */
function TreemapTile({ item, width, height }: { item: TreemapItem } & Size) {
  const { color, label, valueText, detailText, icon, accentColor, onPress } = item;
  const ink = inkOn(color);
  const shown = tileContent({ width, height }, item);
  const size = (of: keyof typeof texts) => ({ fontSize: scaled(texts[of](width)) });
  return (
    <Button
      className={`group relative flex size-full flex-col justify-center overflow-hidden text-start transition-[scale] duration-160 ease-out data-pressed:scale-97 motion-reduce:data-pressed:scale-100 ${width < 44 || height < 32 ? 'rounded-8' : 'rounded-12'}`}
      onPress={() => {
        haptic('selection');
        onPress();
      }}
      style={{
        background: color,
        color: ink,
        padding: scaled(shown.padding),
      }}
    >
      <span className="sr-only">{[label, valueText, detailText].filter(Boolean).join(' ')}</span>
      <span aria-hidden="true" className="contents">
        {shown.icon && <span className="mb-6 grid size-26 place-items-center">{icon}</span>}
        {shown.label && (
          <span className="truncate whitespace-nowrap leading-[1.2] font-bold" style={size('label')}>
            {label}
          </span>
        )}
        {shown.value && (
          <span
            className={`truncate whitespace-nowrap leading-[1.1] font-black ${shown.label ? 'mt-2' : ''}`}
            style={{ ...size('value'), color: shown.label ? (accentColor ?? ink) : ink }}
          >
            {valueText}
          </span>
        )}
        {shown.detail && (
          <span
            className="mt-2 truncate whitespace-nowrap leading-[1.1] font-bold"
            style={{ ...size('detail'), color: accentColor ?? ink }}
          >
            {detailText}
          </span>
        )}
      </span>
      {accentColor && <span className="absolute inset-x-0 bottom-0 h-3" style={{ background: accentColor }} />}
      {shown.chevron && <Icon className="absolute end-4 bottom-4 opacity-62" name="chevron_right" size={15} />}
      <span className="absolute inset-0 bg-current opacity-0 transition-opacity duration-160 group-data-pressed:opacity-18" />
    </Button>
  );
}
