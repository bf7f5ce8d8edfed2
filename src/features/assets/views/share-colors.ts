// The colours of assets side by side: an asset's own where it has one, else shades of its kind that can be told apart.
import type { Holding } from '#core/model/assets/holdings.ts';
import type { AssetKind } from '#core/model/enums.ts';
import { ownAssetColor } from '#core/ui/avatars/asset-colors.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { colorFromHsl, hslOf } from '#core/ui/theme/color.ts';

/** In degrees: gold turned further would be green. */
const turn = 6;

/** Darker and lighter by turns. */
function shadeOfKind(kind: AssetKind, index: number): string {
  const { color } = assetKindLooks[kind];
  if (index === 0) return color;
  const { hue, saturation, lightness } = hslOf(color);
  const step = Math.ceil(index / 2) * (index % 2 === 1 ? -0.14 : 0.16);
  return colorFromHsl({
    hue: (hue - turn * index + 360) % 360,
    saturation,
    lightness: Math.min(Math.max(lightness + step, 0.2), 0.8),
  });
}

/** By the keys of the holdings. Two kinds of gold would be one to the eye if both had the colour of gold. */
export function colorsOfHoldings(holdings: readonly Holding[]): ReadonlyMap<string, string> {
  const taken = new Set<string>();
  return new Map(
    holdings.map(({ key, type: { icon, category } }) => {
      let color = ownAssetColor(icon) ?? shadeOfKind(category, 0);
      // Shades are not without end.
      for (let index = 0; taken.has(color) && index < holdings.length; index++) color = shadeOfKind(category, index);
      taken.add(color);
      return [key, color];
    }),
  );
}
