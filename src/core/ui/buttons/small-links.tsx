// The small way on that stands at the end of a heading: to all of what is shown there.
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { useDescription } from './acts-on.ts';

export interface AllLinkProps {
  /** "All" without it; says more where the heading does not name what there is. */
  label?: string;
  onPress: () => void;
}

export function AllLink({ label, onPress }: AllLinkProps) {
  const t = useTexts();
  const description = useDescription();
  return (
    <Button
      aria-describedby={description}
      className="relative flex shrink-0 items-center gap-2 rounded-8 text-label font-bold text-primary after:absolute after:-inset-12 data-pressed:opacity-60"
      onPress={onPress}
    >
      {label ?? t(...words.all)}
      <Icon name="chevron_right" size={16} />
    </Button>
  );
}
