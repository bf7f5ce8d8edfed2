// The due dates after the next one, for whoever has many loans.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { installmentUrgencyOf } from '#core/model/installments/status.ts';
import { jalaliMonthName, toJalali } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { planPath } from '../../logic/dues.ts';
import { sortInstallments } from '../../logic/plan-list.ts';
import { untitledText } from '../../logic/texts.ts';
import { debtPlansProvider } from '../../store/plans.ts';

/**
 * Shows a sideways scrolling strip of debt plans by their next due date, leaving out the most
 * urgent one. This number is the least count of plans with a next due date for which the strip
 * appears at all. UpcomingStrip filters, counts, sorts and then cuts, and DueTile relies on that
 * filter when it reads the date again.
 */
const fewest = 5;

export function UpcomingStrip() {
  const t = useTexts();
  const inRials = useAtomValue(inRialsProvider);
  const today = useAtomValue(todayProvider);
  // Plans without a next due date go first, so they neither count towards the threshold nor reach
  // a tile that could not show a day.
  const plans = useAtomValue(debtPlansProvider).filter((plan) => nextDueDate(plan) !== null);
  // With four plans nothing is rendered; with five, the strip starts with four tiles.
  if (plans.length < fewest) return null;
  // The cut must come after sorting, since it is the first by urgency that is dropped. The count
  // in the heading is taken from what is left.
  const following = sortInstallments(plans, 'urgency', inRials, today).slice(1);
  // The scroller's negative margin and equal padding let tiles slide to the edges of the page,
  // while the first one starts in line with the heading.
  return (
    <TourTarget stepKey="aghsat.upcoming">
      <section>
        <SectionHeading
          title={t('سررسیدهای پیش‌رو', 'Upcoming due dates', 'الاستحقاقات القادمة')}
          trailing={
            <span className="text-caption text-text-muted">
              {t(`${following.length} مورد`, `${following.length} items`, `${following.length} عنصر`)}
            </span>
          }
        />
        <div className="no-scrollbar -mx-16 flex gap-10 overflow-x-auto overscroll-x-contain px-16">
          {following.map((plan) => (
            <DueTile key={plan.id} plan={plan} />
          ))}
        </div>
      </section>
    </TourTarget>
  );
}

function DueTile({ plan }: { plan: Aghsat }) {
  const t = useTexts();
  const language = useLanguage();
  // The assertion holds because the strip passes on only plans whose next due date is not null.
  const { month, day } = toJalali(nextDueDate(plan)!);
  const urgency = installmentUrgencyOf(plan, useAtomValue(todayProvider));
  // One colour for each urgency. The settled entry is blank, which leaves the dot without a
  // background.
  const dot = { overdue: 'bg-danger', dueSoon: 'bg-warning', onTime: 'bg-success', settled: '' }[urgency];
  return (
    <Button
      className={`w-130 shrink-0 rounded-16 border bg-surface p-13 text-start data-pressed:opacity-60 ${urgency === 'overdue' ? 'border-danger/30' : 'border-border'}`}
      onPress={() => void pushRoute(planPath(plan.id))}
    >
      <span className="flex justify-between">
        <span className="text-title-medium font-black">{localizedDigits(String(day), language)}</span>
        <span className={`size-9 rounded-full ${dot}`} />
      </span>
      <span className="block text-caption text-text-secondary">{jalaliMonthName(month, language)}</span>
      <span className="block truncate pt-6 text-body font-bold">{plan.title || untitledText(t)}</span>
    </Button>
  );
}
