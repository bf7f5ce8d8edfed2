// The square with the icon of what an alert watches.
import { Icon } from '#core/ui/icons/icon.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { lookOf } from './looks.ts';

export function SourceTile({ source }: { source: string }) {
  const { icon, color } = lookOf(source);
  return (
    <span
      className="grid size-38 shrink-0 place-items-center rounded-12"
      style={{ background: tintOf(color, 14), color }}
    >
      <Icon name={icon} size={20} />
    </span>
  );
}
