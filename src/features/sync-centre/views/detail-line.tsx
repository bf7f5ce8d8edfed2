// A line of an item's details; nothing without a text.
import { Icon, type IconName } from '#core/ui/icon.tsx';

export interface DetailLineProps {
  icon: IconName;
  text: string;
}

export const DetailLine = ({ icon, text }: DetailLineProps) =>
  text === '' ? null : (
    <p className="flex items-start gap-10 text-body">
      <Icon className="mt-1 text-icon-muted" name={icon} size={18} />
      <span className="min-w-0 grow break-words">{text}</span>
    </p>
  );
