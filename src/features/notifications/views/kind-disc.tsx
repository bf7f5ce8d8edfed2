// The icon of a notification on a disc in the colour of its type.
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { toneOfType } from './tones.ts';

export function KindDisc({ icon, type }: { icon: IconName; type: string }) {
  const tone = toneOfType(type);
  return (
    <span
      className="grid size-44 shrink-0 place-items-center rounded-full"
      style={{ background: tintOf(colorOf(tone)), color: readableColorOf(tone) }}
    >
      <Icon name={icon} size={22} />
    </span>
  );
}
