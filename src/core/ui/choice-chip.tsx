// One of several short answers to a question, as a pill.
import { Button } from 'react-aria-components/Button';
import { Icon, type IconName } from './icon.tsx';
import { useAccentTone } from './theme/accent-tone.tsx';
import { tick } from './theme/motion.ts';
import { colorOf, tintOf } from './theme/palette.ts';

export interface ChoiceChipProps {
  label: string;
  icon?: IconName;
  selected: boolean;
  onPress: () => void;
}

/**
 * One ink colours the whole chip: filled when selected, otherwise a tint of it with the ink as
 * text. The check takes the place of the chip's own icon, so a chip without one grows wider once
 * selected.
 */
export function ChoiceChip({ label, icon, selected, onPress }: ChoiceChipProps) {
  const tone = useAccentTone();
  // An accent tone wins where there is one; without it both colours fall back to the primary pair.
  const ink = tone?.content ?? colorOf('primary');
  const onInk = tone?.onContent ?? colorOf('onPrimary');
  return (
    <Button
      aria-pressed={selected}
      className="flex min-h-40 items-center gap-6 rounded-full border px-12 text-label transition-colors duration-200"
      onPress={() => {
        tick();
        onPress();
      }}
      style={{
        background: selected ? ink : tintOf(ink, 8),
        borderColor: selected ? ink : tintOf(ink, 32),
        color: selected ? onInk : ink,
        fontWeight: selected ? 800 : 600,
      }}
    >
      {(selected || icon) && <Icon name={selected ? 'check' : icon!} size={17} />}
      {label}
    </Button>
  );
}
