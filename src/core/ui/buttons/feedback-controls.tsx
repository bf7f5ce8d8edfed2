// Small controls around a record or an insight: thumbs, and reasons for a thumb down.
import { Button } from 'react-aria-components/Button';
import { Icon, type IconName } from '../icons/icon.tsx';

export interface FeedbackToggleButtonProps {
  selected: boolean;
  icon: IconName;
  label: string;
  color: string;
  selectedColor: string;
  onPress: () => void;
}

/**
 * Holds no state: the parent flips `selected`, which sets both the colour and `aria-pressed`. The
 * explicit type keeps a press from submitting a form around it.
 */
export const FeedbackToggleButton = (props: FeedbackToggleButtonProps) => (
  <button
    aria-label={props.label}
    aria-pressed={props.selected}
    className="grid size-36 place-items-center rounded-8"
    onClick={props.onPress}
    style={{ color: props.selected ? props.selectedColor : props.color }}
    title={props.label}
    type="button"
  >
    <Icon name={props.icon} size={18} />
  </button>
);

/**
 * Does not remember that it was pressed; the parent acts on `onPress` and decides whether the chip
 * stays.
 */
export const ReasonChip = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Button
    className="rounded-full border border-border bg-surface-muted px-12 py-6 text-caption text-text-secondary transition-opacity data-pressed:opacity-60"
    onPress={onPress}
  >
    {text}
  </Button>
);
