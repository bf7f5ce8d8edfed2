// What became of a card, in its place.
import { Icon } from '#core/ui/icons/icon.tsx';

export const DoneNote = ({ text }: { text: string }) => (
  <p className="flex items-center gap-6 text-caption font-semibold text-success">
    <Icon name="check_circle_outline" size={16} />
    {text}
  </p>
);
