// One entry of the menu that rises from a round button: a coloured icon beside a label.
import { Button } from 'react-aria-components/Button';
import { useLanguage } from '#core/state/language.ts';
import { badgeText, CountBadge } from '../cards/count-badge.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { colorOf, tintOf } from '../theme/palette.ts';

export interface QuickAddActionProps {
  open: boolean;
  /** Counted from the end of the menu, where the button is; the nearest entry comes first. */
  order: number;
  title: string;
  subtitle?: string;
  icon: IconName;
  color?: string;
  badge?: number;
  onPress: () => void;
}

const motion = 220;

export function QuickAddAction({
  open,
  order,
  title,
  subtitle,
  icon,
  color = colorOf('primary'),
  badge = 0,
  onPress,
}: QuickAddActionProps) {
  const language = useLanguage();
  const delay = Math.min(order * 0.12, 0.6) * motion;
  return (
    <Button
      onPress={onPress}
      className={`flex items-center gap-10 pb-12 origin-left rtl:origin-right transition-[opacity,translate,scale] ease-out-cubic starting:translate-y-12 starting:scale-92 starting:opacity-0 ${open ? '' : 'pointer-events-none translate-y-12 scale-92 opacity-0'}`}
      // On the way out nobody waits: the last to come is the first to go.
      style={{ transitionDelay: `${open ? delay : 0}ms`, transitionDuration: `${motion - delay}ms` }}
    >
      <span
        className="relative grid size-46 shrink-0 place-items-center rounded-full text-white"
        style={{ background: color, boxShadow: `0 4px 12px ${tintOf(color, 40)}` }}
      >
        <Icon name={icon} size={22} />
        {badge > 0 && (
          <span aria-hidden="true" className="absolute -top-4 -right-4">
            <CountBadge count={badge} />
          </span>
        )}
      </span>
      <span
        className={`flex flex-col gap-1 border border-divider bg-surface px-14 text-start shadow-raised ${
          subtitle ? 'rounded-16 py-7' : 'rounded-full py-8'
        }`}
      >
        <span className="text-label-medium font-bold text-text">{title}</span>
        {subtitle && (
          <span className="text-label-small text-text-muted">
            <span className="sr-only">; </span>
            {subtitle}
          </span>
        )}
        {badge > 0 && <span className="sr-only">; {badgeText(badge, language)}</span>}
      </span>
    </Button>
  );
}
