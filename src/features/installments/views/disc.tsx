// The round mark at the start of a card, in the colour of what the card says.
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';

export const Disc = ({ icon, color }: { icon: IconName; color: string }) => (
  <span
    className="grid size-40 shrink-0 place-items-center rounded-full"
    style={{ background: tintOf(color, 14), color }}
  >
    <Icon name={icon} size={20} />
  </span>
);
