// Leads to the oldest of what is late.
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { overdueCountText } from './texts.ts';

/**
 * Shows the count as it is given, 0 included, so the caller decides whether the banner stands
 * there at all. It knows no dues itself; finding the oldest late one is left to onPress.
 */
export function OverdueBanner({ count, onPress }: { count: number; onPress: () => void }) {
  const t = useTexts();
  return (
    <Button
      className="capped-growth flex w-full items-center gap-10 rounded-16 border border-danger/35 bg-danger-soft px-14 py-12 text-start text-body font-bold text-danger data-pressed:opacity-60"
      onPress={onPress}
    >
      <Icon name="warning_amber" size={22} />
      <span className="whole-words">{overdueCountText(t, count)}</span>
      <Icon name="chevron_right" size={20} />
    </Button>
  );
}
