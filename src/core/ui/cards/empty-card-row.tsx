// What a small card says while it has nothing to show: one line, and the way to a first entry.
import { Icon, type IconName } from '../icons/icon.tsx';
import { AppCard } from './app-card.tsx';

export interface EmptyCardRowProps {
  icon: IconName;
  text: string;
  /** The word that says what a tap does. */
  action?: string;
  onPress?: () => void;
}

export const EmptyCardRow = ({ icon, text, action, onPress }: EmptyCardRowProps) => (
  <AppCard onPress={onPress} variant="soft">
    <span className="flex flex-wrap items-center gap-10 text-body">
      <Icon className="text-primary" name={icon} size={20} />
      <span className="min-w-0 grow text-text-muted">{text}</span>
      {action && <span className="font-bold text-primary">{action}</span>}
    </span>
  </AppCard>
);
