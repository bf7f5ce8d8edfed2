// The way to the timeline from other pages, with what comes next on it. Takes no room while there is nothing.
import { useAtomValue } from 'jotai';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { useServerText } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { notOffered } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { timelineOf, usualYears } from '../store/timeline.ts';
import { timelineTitle } from './texts.ts';
import { TimelineBadge } from './timeline-badge.tsx';

/**
 * Loaded lazily by the feature's index under this very name, so renaming it means changing the
 * import there as well.
 */
export function TimelineEntryCard() {
  const t = useTexts();
  const language = useLanguage();
  const textOf = useServerText();
  // Asks for the same range with which the timeline page opens.
  const { value: timeline } = useAtomValue(timelineOf(usualYears));
  // The value can be missing, the marker for a server without a timeline, or a timeline. Only the
  // last has events, and since they are sorted by day the first is the earliest.
  const first = timeline && timeline !== notOffered ? timeline.events[0] : undefined;
  // Covers a value that is not there, a server that offers no timeline and a timeline without
  // events: in each case the page around it shows no gap.
  if (!first) return null;
  return (
    <AppCard onPress={() => void pushRoute('/app/timeline')}>
      <span className="capped-growth flex flex-wrap items-center justify-end gap-x-12">
        <TimelineBadge />
        <span className="flex min-w-0 flex-1 basis-[6rem] flex-col gap-2">
          <span className="text-body-large font-bold">{timelineTitle(t)}</span>
          <span className="line-clamp-2 text-caption text-text-muted">
            <bdi>{textOf(first.title)}</bdi> • {formatJalaliDateLong(first.date, language)}
          </span>
        </span>
        <Icon className="text-icon-muted" name="chevron_right" size={20} />
      </span>
    </AppCard>
  );
}
