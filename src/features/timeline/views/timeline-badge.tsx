import { Icon } from '#core/ui/icons/icon.tsx';

export const TimelineBadge = () => (
  <span className="grid size-42 shrink-0 place-items-center rounded-12 bg-primary/12 text-primary">
    <Icon name="timeline" size={21} />
  </span>
);
