// Paints a price chart in layers: the grid, the line, the texts and badges, and above them the cross at a chosen point.

import { inkOn, withAlpha } from '../theme/color.ts';
import type { AppColors } from '../theme/palette.ts';
import {
  areaTo,
  circle,
  clamp,
  type Drawing,
  fill,
  fillFading,
  type LaidText,
  layText,
  line,
  polyline,
  roundedRect,
  type Size,
  soft,
  stroke,
  thinned,
} from './drawing.ts';
import type { PriceChartLayout } from './price-chart-layout.ts';

export interface PriceLook {
  /** "#rrggbb" */
  lineColor: string;
  colors: AppColors;
}

/** What lies under the line. */
export function paintPriceGrid(drawing: Drawing, { plot, valueLabels }: PriceChartLayout, { divider }: AppColors) {
  // The divider may carry an alpha of its own, so the grid takes seven tenths of it: an alpha of
  // 80 hex is about 0.5 and gives about 0.35. The axes below keep the full colour.
  const pale = withAlpha(divider, 0.7 * alphaOf(divider));
  for (const { y } of valueLabels) line(drawing, { x: 0, y }, { x: plot.right, y }, { color: pale });
  const corner = { x: plot.right, y: plot.bottom };
  line(drawing, { x: 0, y: plot.bottom }, corner, { color: divider });
  line(drawing, { x: plot.right, y: plot.top - 6 }, corner, { color: divider });
}

export function paintPriceLine(drawing: Drawing, { width }: Size, { plot, points }: PriceChartLayout, color: string) {
  const curve = polyline(thinned(points));
  fillFading(drawing, areaTo(plot.bottom, curve, points), color, [plot.top, plot.bottom], [0.28, 0.08, 0]);
  // Around a dense line a soft light would only blur it.
  if (points.length < width / 2) stroke(soft(drawing, 4), curve, { color: withAlpha(color, 0.18), width: 6 });
  // The line goes last, so that neither the fading area nor the soft light covers it.
  stroke(drawing, curve, { color, width: 2 });
}

/** The height of the badge that names the chosen value. */
const choiceY = ({ points, badgeHeight }: PriceChartLayout, index: number, height: number) =>
  clamp(points[index]!.y, badgeHeight / 2, height - 20 - badgeHeight / 2);

/**
 * What is written over the line; its last value only when the line has come as far. A chosen point writes its own badges
 * there: what they would half cover is left out.
 */
export function paintPriceTexts(
  drawing: Drawing,
  size: Size,
  layout: PriceChartLayout,
  { lineColor, colors }: PriceLook,
  isDrawn: boolean,
  chosenIndex: number | null,
) {
  const { plot, points, valueLabels, dateLabels, target, unit, badgeHeight } = layout;
  // Needs at least one point; PriceLineChart draws nothing at all below two.
  const [last, badges] = [points.at(-1)!, badgePlaces(layout, size.height)];
  if (target) {
    const { y, caption } = target;
    const style = { color: withAlpha(colors.textSecondary, 0.75), width: 1.1, dash: [5, 4] } as const;
    line(drawing, { x: 0, y }, { x: plot.right, y }, style);
    if (caption) {
      const above = y - caption.height - 3;
      // The caption stands above the target's line unless that would lift it to 8 or more over the
      // plot. With plot.top 16, y 20 and a caption 12 high, above is 5, which is not over 8, so
      // the caption goes under the line at 23.
      const captionY = above > plot.top - 8 ? above : y + 3;
      const pill = { x: 2, y: captionY - 1, width: caption.width + 10, height: caption.height + 2 };
      fill(drawing, roundedRect(pill, 99), withAlpha(colors.surface, 0.9));
      caption.paint(drawing, { x: 7, y: captionY });
    }
  }
  if (isDrawn) {
    line(drawing, last, { x: plot.right, y: last.y }, { color: withAlpha(lineColor, 0.55), dash: [2, 3] });
  }

  const labelX = plot.right + 6;
  // Until the line is drawn, the last value has no badge and hides no label. The target's badge
  // counts from the start.
  const covered = [isDrawn ? badges.last : undefined, badges.target];
  // paintPriceChoice gets its badge's height from the same choiceY, so what is left out here is
  // what that badge would cover. Both must be given the same index.
  const chosenY = chosenIndex === null ? undefined : choiceY(layout, chosenIndex, size.height);
  // Two badges of one height touch when their middles are closer than that height: at 18, a
  // distance of 17 is covered and 18 is free.
  const isFree = (y: number) => chosenY === undefined || Math.abs(chosenY - y) >= badgeHeight;
  for (const { text, y } of valueLabels) {
    if (covered.some((badge) => badge !== undefined && Math.abs(badge - y) < badgeHeight - 1)) continue;
    if (isFree(y)) text.paint(drawing, { x: labelX, y: y - text.height / 2 });
  }
  // The unit stands in the row of the dates, right of the axis, so a badge chosen low in the plot
  // can reach it.
  if (unit && isFree(plot.bottom + 6 + unit.height / 2)) unit.paint(drawing, { x: labelX, y: plot.bottom + 6 });
  // The date badge of a chosen point can stand anywhere along this row, so all the date labels go
  // while there is one.
  if (chosenY === undefined) {
    for (const { text, x } of dateLabels) text.paint(drawing, { x, y: plot.bottom + 6 });
  }

  if (target && badges.target !== undefined && isFree(badges.target)) {
    valueBadge(drawing, size, layout, {
      text: target.value,
      y: badges.target,
      fillColor: colors.surfaceMuted,
      textColor: colors.textSecondary,
      outline: colors.border,
    });
  }
  if (!isDrawn) return;
  if (isFree(badges.last)) {
    valueBadge(drawing, size, layout, {
      text: layout.lastValue,
      y: badges.last,
      fillColor: lineColor,
      textColor: inkOn(lineColor),
    });
  }
  // The larger disc in the surface colour leaves a rim of 1.3 around the dot and parts it from the
  // line.
  circle(drawing, last, 4.5, colors.surface);
  circle(drawing, last, 3.2, lineColor);
}

/**
 * "#rrggbb" has 7 characters and counts as opaque; two more digits are the alpha, so "#11223380"
 * gives 128 / 255, about 0.5.
 */
const alphaOf = (color: string) => (color.length > 7 ? Number.parseInt(color.slice(7), 16) / 255 : 1);

/** The middles of the two badges on the axis; that of the target gives way. */
function badgePlaces({ points, target, badgeHeight }: PriceChartLayout, height: number) {
  // The same limits as in choiceY: a badge stays whole at the top and keeps off the lowest 20.
  const [low, high] = [badgeHeight / 2, height - 20 - badgeHeight / 2];
  const last = clamp(points.at(-1)!.y, low, high);
  if (!target) return { last, target: undefined };
  const wanted = clamp(target.y, low, high);
  const apart = badgeHeight + 2;
  if (Math.abs(wanted - last) >= apart) return { last, target: wanted };
  const above = last - apart;
  // With a badge height of 18 the middles must be 20 apart. For a last value at 100, a target at
  // 95 moves up to 80 and one at 105 moves down to 120. For a last value at 15, a target at 10
  // finds no room above, as -5 is under the limit of 9, and goes to 35.
  return { last, target: last >= wanted && above >= low ? above : last + apart };
}

interface ValueBadge {
  text: LaidText;
  /**
   * The middle of the badge, not its top.
   */
  y: number;
  fillColor: string;
  textColor: string;
  outline?: string;
}

function valueBadge(drawing: Drawing, { width }: Size, { plot, badgeHeight }: PriceChartLayout, badge: ValueBadge) {
  const { text, y, fillColor, textColor, outline } = badge;
  // A text too wide for the axis pushes the badge left into the plot, so that 6 stay free on both
  // sides. With width 320, plot.right 270 and a text of 60, x is 248 rather than 273.
  const x = Math.min(plot.right + 3, width - text.width - 12);
  const shape = roundedRect({ x, y: y - badgeHeight / 2, width: width - x, height: badgeHeight }, 5);
  // The tip reaches 3 out of the badge towards the plot; the base lies 1 inside it, so no gap
  // shows between the two fills.
  const pointer = [
    { x: x + 1, y: y - 4 },
    { x: x - 3, y },
    { x: x + 1, y: y + 4 },
  ];
  fill(drawing, polyline(pointer), fillColor);
  fill(drawing, shape, fillColor);
  if (outline) stroke(drawing, shape, { color: outline });
  text.paint(drawing, { x: x + 6, y: y - text.height / 2 }, textColor);
}

export interface PriceChoice {
  index: number;
  value: string;
  date: string;
}

/**
 * Belongs after paintPriceTexts on the same drawing: the cross and the badges must lie over the
 * line's end and the texts.
 */
export function paintPriceChoice(
  drawing: Drawing,
  size: Size,
  layout: PriceChartLayout,
  { lineColor, colors }: PriceLook,
  choice: PriceChoice,
) {
  const { plot, points } = layout;
  const place = points[choice.index];
  // An index beyond the points paints nothing.
  if (!place) return;
  const { width, height } = size;
  const cross = { color: withAlpha(colors.textMuted, 0.8), dash: [4, 4] } as const;
  line(drawing, { x: place.x, y: plot.top - 6 }, { x: place.x, y: plot.bottom }, cross);
  line(drawing, { x: 0, y: place.y }, { x: plot.right, y: place.y }, cross);
  circle(drawing, place, 10, withAlpha(lineColor, 0.16));
  circle(drawing, place, 5, colors.surface);
  circle(drawing, place, 3.6, lineColor);

  const style = { size: 10.5, weight: 800, color: colors.surface };
  const [value, date] = [layText(choice.value, style), layText(choice.date, style)];
  const badgeHeight = value.height + 7;

  const valueY = choiceY(layout, choice.index, height);
  const valueX = Math.min(plot.right + 3, width - value.width - 12);
  const valueBox = { x: valueX, y: valueY - badgeHeight / 2, width: width - valueX, height: badgeHeight };
  fill(drawing, roundedRect(valueBox, 5), colors.text);
  value.paint(drawing, { x: valueX + 6, y: valueY - value.height / 2 });

  const dateWidth = date.width + 12;
  // The badge is centred on the point but kept between the left edge and the axis: at x 10 and 60
  // wide it starts at 0, not at -20. The inner maximum keeps the upper limit from falling below 0
  // when the badge is wider than the plot.
  const dateX = clamp(place.x - dateWidth / 2, 0, Math.max(0, plot.right - dateWidth));
  const dateBox = { x: dateX, y: plot.bottom + 3, width: dateWidth, height: badgeHeight };
  fill(drawing, roundedRect(dateBox, 5), colors.text);
  date.paint(drawing, { x: dateX + 6, y: plot.bottom + 6.5 });
}
