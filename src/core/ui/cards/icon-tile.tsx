// The icon at the start of a row or a card, on a tint of its colour.
import { Icon, type IconName } from '../icons/icon.tsx';
import { colorOf, inkOf, type ReadableColor, readableColorOf, tintOf } from '../theme/palette.ts';

export interface IconTileProps {
  icon: IconName;
  /** What the colour means. */
  tone?: ReadableColor;
  /** The thing's own colour, as CSS, instead. */
  color?: string | undefined;
  /** 44 where it stands for a whole record, 36 beside a heading or a line or two. */
  size?: 36 | 44;
}

const looks = { 36: { box: 'size-36', icon: 18 }, 44: { box: 'size-44', icon: 22 } } as const;

export function IconTile({ icon, tone = 'primary', color, size = 44 }: IconTileProps) {
  const look = looks[size];
  return (
    <span
      className={`grid shrink-0 place-items-center rounded-12 ${look.box}`}
      style={{ background: tintOf(color ?? colorOf(tone)), color: color ? inkOf(color) : readableColorOf(tone) }}
    >
      <Icon name={icon} size={look.icon} />
    </span>
  );
}
