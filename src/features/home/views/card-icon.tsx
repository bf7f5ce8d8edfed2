// A kind of card as a tinted square with its icon.
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';

export const CardIcon = ({ name, look }: { name: IconName; look: string }) => (
  <span className={`grid shrink-0 place-items-center rounded-12 bg-primary/12 text-primary ${look}`}>
    <Icon name={name} size={20} />
  </span>
);
