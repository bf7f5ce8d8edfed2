// The dues of the month under the days on which they fall due, or only those of one day.
import type { UpcomingDues } from '#core/live/upcoming-dues.ts';
import type { DueEntry } from '#core/model/due.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { requestSync } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { StaggeredEntrance } from '#core/ui/motion/staggered-entrance.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import type { DueDays } from '../logic/due-month.ts';
import { keyed } from '../logic/keyed-dues.ts';
import { DueEntryRow } from './due-row.tsx';
import { dueCountText, unknownText } from './texts.ts';

/**
 * The days arrive already narrowed to one month and to the kinds in view; the list itself only
 * narrows them to the selected day.
 */
export interface DayListProps {
  days: DueDays;
  state: UpcomingDues['state'];
  /**
   * Changes nothing in what is listed. It only decides which words an empty month gets.
   */
  isFiltered: boolean;
  onClearFilters: () => void;
  /**
   * The number of a day within the month; undefined lists all its days.
   */
  selectedDay: number | undefined;
  onShowAll: () => void;
}

/**
 * Tells two kinds of emptiness apart: a month without dues gives its place to `NoDues`, while a
 * selected day without dues keeps the heading, and with it the button that leads back to all days.
 * If the list could not be read in full, what is there is still shown, with a note below.
 */
export function DayList({ days, selectedDay, onShowAll, ...rest }: DayListProps) {
  const t = useTexts();
  if (days.size === 0) return <NoDues {...rest} />;
  // Each day is a key of the map, so a selected day leaves one entry or none.
  const listed = [...days].filter(([day]) => selectedDay === undefined || day === selectedDay);
  // Runs on across the days, so that the rows enter one after another down the whole list. With
  // two dues on the first day and three on the second, the indexes are 0 and 1, then 2, 3 and 4.
  // It starts anew with each drawing.
  let place = 0;
  return (
    <div className="flex flex-col gap-10">
      <SectionHeading
        title={t('سررسیدهای این ماه', 'This month’s dues', 'استحقاقات هذا الشهر')}
        trailing={
          selectedDay !== undefined && (
            <AppButton
              icon="close"
              label={t('نمایش همه', 'Show all', 'عرض الكل')}
              onPress={onShowAll}
              size="xs"
              variant="light"
            />
          )
        }
      />
      {listed.length === 0 && (
        <p className="py-32 text-center text-body text-text-muted">
          {t('برای این روز سررسیدی نیست', 'No dues on this day', 'لا استحقاقات في هذا اليوم')}
        </p>
      )}
      {listed.map(([day, dues]) => (
        <section className="flex flex-col gap-10" key={day}>
          <DayHeader dues={dues} />
          {keyed(dues).map(({ key, due }) => (
            <StaggeredEntrance index={place++} key={key}>
              <DueEntryRow due={due} />
            </StaggeredEntrance>
          ))}
        </section>
      ))}
      {rest.state === 'failed' && <p className="text-center text-caption text-warning">{unknownText(t)}</p>}
    </div>
  );
}

/**
 * Needs at least one due, because the date is read from the first. The others share that day, so
 * any of them would give the same heading.
 */
function DayHeader({ dues }: { dues: readonly DueEntry[] }) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <h3 className="flex items-center gap-8 text-body font-bold">
      <span className="size-6 rounded-full bg-primary" />
      <span className="whole-words">{formatJalaliDateLong(dues[0]!.date, language)}</span>
      <span className="rounded-full bg-surface-muted px-8 py-1 text-label-small text-text-secondary">
        {dueCountText(t, dues.length)}
      </span>
    </h3>
  );
}

/**
 * What `DayList` passes on untouched; the names have to stay the same in both, as they are spread.
 */
type NoDuesProps = Pick<DayListProps, 'state' | 'isFiltered' | 'onClearFilters'>;

/**
 * The order of the cases matters. Only a list that is neither loading nor failed can say that a
 * month is empty, so both are ruled out before any such words appear.
 */
function NoDues({ state, isFiltered, onClearFilters }: NoDuesProps) {
  const t = useTexts();
  if (state === 'loading') return <LoadingSkeleton blocks={1} padding="none" />;
  // Trying again asks for a synchronisation at once; this view holds no request of its own that it
  // could repeat.
  if (state === 'failed') return <ErrorStateView message={unknownText(t)} onRetry={() => requestSync({ now: true })} />;
  // With a filter on, the month may well hold dues of other kinds, so the text speaks of the
  // filters and offers to clear them instead of calling the month empty.
  return isFiltered ? (
    <EmptyStateView
      actionLabel={t(...words.clearFilters)}
      icon="filter_list_off"
      message={t(
        'نوع سررسیدها را عوض کن یا فیلترها را پاک کن',
        'Change the active due types or clear the filters',
        'غيّر أنواع الاستحقاقات أو امسح عوامل التصفية',
      )}
      onAction={onClearFilters}
      title={t('سررسیدی با این فیلترها نیست', 'No dues match these filters', 'لا استحقاقات تطابق التصفية')}
    />
  ) : (
    <EmptyStateView
      icon="event_available"
      message={t('در این ماه چیزی سررسید نمی‌شود', 'Nothing falls due in this month', 'لا شيء يستحق في هذا الشهر')}
      title={t('این ماه سررسیدی ندارد', 'No dues this month', 'لا استحقاقات هذا الشهر')}
    />
  );
}
