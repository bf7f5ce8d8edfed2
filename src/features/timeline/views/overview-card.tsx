// All events at a glance: how many, which comes next, how many are late, and where they lie on the years to come.
import { useAtomValue } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useServerText } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { scaled } from '#core/ui/theme/scaled.ts';
import { type Strip, stripOf } from '../logic/strip.ts';
import type { MovedEvent, Timeline, TimelineEvent } from '../logic/timeline.ts';
import { statusLooks } from './looks.ts';
import { TimelineBadge } from './timeline-badge.tsx';

/**
 * `moved` may lack an event or be empty; its dot then stays at the event's own day.
 */
interface OverviewCardProps {
  timeline: Timeline;
  /** What the chosen change does, by the id of the event. */
  moved: ReadonlyMap<string, MovedEvent>;
}

/**
 * The heading, the next event and the late count describe the timeline as it stands. The chosen
 * change reaches only the strip, where the dots wander while the words above stay the same.
 */
export function OverviewCard({ timeline, moved }: OverviewCardProps) {
  const { events, years } = timeline;
  const t = useTexts();
  const textOf = useServerText();
  // Today matters only when the timeline brings no first day of its own; the strip then starts at
  // the beginning of today.
  const strip = stripOf(timeline, useAtomValue(todayProvider));
  // Relies on the events being sorted by day: the first that is not before the start of the strip
  // is also the nearest. Earlier events are passed over, and if nothing is left the card says that
  // nothing is coming up.
  const next = events.find(({ date }) => date >= strip.start);
  // Looks at each event's own status, not at the one a change would give it, so trying out another
  // saving does not alter the number.
  const late = events.filter(({ status }) => status === 'behind' || status === 'at_risk').length;
  return (
    <AppCard>
      <div className="flex flex-col gap-16">
        <div className="capped-growth flex flex-wrap items-center gap-12">
          <TimelineBadge />
          <div className="flex min-w-0 grow basis-[8rem] flex-col gap-2">
            <h2 className="text-title-medium">
              {t(
                `${events.length} رویداد در ${years} سال آینده`,
                `${events.length} events in the next ${years === 1 ? 'year' : `${years} years`}`,
                `${events.length} أحداث خلال ${years} سنوات`,
              )}
            </h2>
            <p className="line-clamp-2 text-caption text-text-muted">
              {next
                ? nextText(t, textOf(next.title), dayNumber(next.date) - dayNumber(strip.start))
                : t('رویداد نزدیکی نیست', 'Nothing coming up', 'لا شيء قريب')}
            </p>
          </div>
          {late > 0 && <StatusChip label={t(`${late} عقب`, `${late} behind`, `${late} متأخر`)} variant="warning" />}
        </div>
        <YearStrip events={events} moved={moved} strip={strip} />
      </div>
    </AppCard>
  );
}

/**
 * `days` is a difference of whole day numbers counted from the start of the strip, and not
 * negative, because the event was picked from that day on. 0 gives the wording for today, 1 the
 * English singular "in 1 day", 12 "in 12 days".
 */
function nextText(t: Texts, title: string, days: number): string {
  if (days === 0) return t(`امروز: ${title}`, `Today: ${title}`, `اليوم: ${title}`);
  return t(
    `نزدیک‌ترین: ${title}؛ ${days} روز دیگه`,
    `Next: ${title}, in ${days} ${days === 1 ? 'day' : 'days'}`,
    `الأقرب: ${title} بعد ${days} يومًا`,
  );
}

/**
 * The strip is worked out once by the card and passed down, so the year marks and the dots are
 * measured on the same scale.
 */
interface YearStripProps extends Pick<OverviewCardProps, 'moved'> {
  events: readonly TimelineEvent[];
  strip: Strip;
}

/**
 * From a share of the strip to a CSS length: 0.25 becomes 25%.
 */
const percent = (place: number) => `${place * 100}%`;

/** The rows below say the same in words. */
function YearStrip({ events, moved, strip }: YearStripProps) {
  // Everything is placed from the inline start, so in a right-to-left language the years run from
  // right to left without further work. The dots are keyed by event, which lets the same element
  // glide to its new place when the change is altered. They come after the year marks and so lie
  // above them.
  const t = useTexts();
  const language = useLanguage();
  return (
    <div aria-hidden="true" className="relative mx-8 h-64 [--text-label-small:min(0.6875rem,3.8vw)]">
      <span className="absolute start-[-8px] top-0 text-label-small font-bold text-primary">{t(...words.today)}</span>
      <span className="absolute inset-x-0 top-26 h-4 rounded-full bg-surface-muted" />
      {strip.newYears.map(({ year, place }) => (
        <span
          className="absolute top-18 flex w-0 flex-col items-center"
          key={year}
          style={{ insetInlineStart: percent(place) }}
        >
          <span className="h-20 w-1 bg-outline" />
          <span className="pt-4 text-label-small text-text-muted">{localizedDigits(String(year), language)}</span>
        </span>
      ))}
      {events.map((event) => (
        <Dot event={event} key={event.id} moved={moved.get(event.id)} strip={strip} />
      ))}
    </div>
  );
}

/**
 * `moved` comes straight from the answer here, without the check for a real shift that the rows
 * make. An unmoved event has the same date in it, or falls back to its own.
 */
interface DotProps {
  event: TimelineEvent;
  moved: MovedEvent | undefined;
  strip: Strip;
}

/**
 * Turns one event into a dot: colour from the status, size from the kind, place from the day.
 */
function Dot({ event: { kind, date, status }, moved, strip }: DotProps) {
  const color = colorOf(statusLooks[moved?.newStatus ?? status].color);
  // Strictly null, meaning never reached. Without an answer for this event the comparison is with
  // undefined, and the dot is not lost.
  const isLost = moved?.newDate === null;
  // The two kinds that belong to goals get the larger dot.
  const size = kind === 'goal_eta' || kind === 'goal_deadline' ? 14 : 10;
  // A lost event goes to the far end. So does one whose new date lies beyond the strip, since
  // places are held between 0 and 1; the filling tells them apart, as a lost dot is hollow and the
  // other is filled.
  const place = isLost ? 1 : strip.placeOf(moved?.newDate ?? date);
  // Half the size is taken off the start, so that the middle of the dot marks the day: a dot of 14
  // begins 7 before its place. Both lengths go through the same scaling and stay in step.
  return (
    <span
      className="absolute top-28 -translate-y-1/2 rounded-full border-2 transition-[inset-inline-start,background] duration-[650ms] ease-[cubic-bezier(0.175,0.885,0.32,1.275)]"
      style={{
        insetInlineStart: `calc(${percent(place)} - ${scaled(size / 2)})`,
        width: scaled(size),
        height: scaled(size),
        background: isLost ? colorOf('surface') : color,
        borderColor: color,
        boxShadow: `0 0 6px ${tintOf(color, 35)}`,
      }}
    />
  );
}
