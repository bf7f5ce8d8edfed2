// The small way on that stands at the end of a heading: to all of what is shown there.
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';

export interface AllLinkProps {
  /** "All" without it; says more where the heading does not name what there is. */
  label?: string;
  /** The id of the heading at the end of which it stands: all of what. */
  describedBy?: string;
  onPress: () => void;
}

export function AllLink({ label, describedBy, onPress }: AllLinkProps) {
  const t = useTexts();
  return (
    <Button
      aria-describedby={describedBy}
      className="relative flex shrink-0 items-center gap-2 rounded-8 text-label font-bold text-primary after:absolute after:-inset-12 data-pressed:opacity-60"
      onPress={onPress}
    >
      {label ?? t(...words.all)}
      <Icon name="chevron_right" size={16} />
    </Button>
  );
}
