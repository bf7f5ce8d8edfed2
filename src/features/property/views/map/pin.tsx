// The pin whose tip stands on a spot.
import { Icon } from '#core/ui/icons/icon.tsx';

export const Pin = ({ color, size }: { color: string; size: number }) => (
  <span className="pointer-events-none flex -translate-y-[42%] drop-shadow-[0_1px_4px_rgb(0_0_0/0.45)]">
    <Icon color={color} name="location_on" size={size} />
  </span>
);
