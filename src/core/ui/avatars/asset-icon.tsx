// The face of an asset: a drawing of its own, its short code on its colour, or the icon of its kind.
import type { AssetKind } from '#core/model/enums.ts';
import { memberOf } from '#core/model/json.ts';
import { Icon } from '../icons/icon.tsx';
import { inkOn } from '../theme/color.ts';
import { tintOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { assetColorOf } from './asset-colors.ts';
import { assetDrawings, currencySigns } from './asset-drawings.tsx';
import { assetKindLooks } from './asset-kinds.ts';

/** Four letters at most; nothing for a key that is no plain code. */
function shortAssetCode(iconKey: string): string | undefined {
  if (!/^[a-z0-9]{1,10}$/.test(iconKey)) return;
  return (iconKey.length > 4 ? iconKey.slice(0, 3) : iconKey).toUpperCase();
}

export interface AssetIconProps {
  /** As its type names it; may be empty. */
  iconKey: string;
  kind: AssetKind;
  /** In px at normal text size. */
  size: number;
}

export function AssetIcon({ iconKey, kind, size }: AssetIconProps) {
  const length = { width: scaled(size), height: scaled(size) };
  const drawing = memberOf(assetDrawings, iconKey) ?? badgeOf(iconKey);
  if (drawing) {
    return (
      <svg aria-hidden="true" className="shrink-0 rounded-full ring-1 ring-divider" style={length} viewBox="0 0 40 40">
        {drawing}
      </svg>
    );
  }
  const { color, icon } = assetKindLooks[kind];
  return (
    <span
      aria-hidden="true"
      className="grid shrink-0 place-items-center border"
      style={{
        ...length,
        background: tintOf(color),
        borderColor: tintOf(color, 22),
        borderRadius: scaled(Math.min(size * 0.3, 12)),
      }}
    >
      <Icon color={color} name={icon} size={size / 2} />
    </span>
  );
}

function badgeOf(iconKey: string) {
  const text = memberOf(currencySigns, iconKey) ?? shortAssetCode(iconKey);
  if (!text) return;
  const color = assetColorOf(iconKey);
  return (
    <>
      <rect fill={color} height="40" width="40" />
      <text
        dominantBaseline="central"
        fill={inkOn(color)}
        fontSize={text.length === 1 ? 22 : Math.min(14.4, 42 / text.length)}
        fontWeight="800"
        textAnchor="middle"
        x="20"
        y="20"
      >
        {text}
      </text>
    </>
  );
}
