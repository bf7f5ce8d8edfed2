// The square with the icon of what an alert watches.
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { lookOf } from './looks.ts';

export function SourceTile({ source }: { source: string }) {
  const { icon, color } = lookOf(source);
  return <IconTile color={color} icon={icon} size={36} />;
}
