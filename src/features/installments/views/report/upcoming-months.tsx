// What falls due in each of the coming months, and the installments month by month.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { type DueMonth, monthNumber, upcomingDuesByMonth } from '#core/model/installments/due-months.ts';
import { formatJalaliMonthYear, jalaliMonthName } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Amount, inRialsProvider, useMoney } from '#core/money/index.ts';
import { MonthSumsChart } from '#core/money/month-sums-chart.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { reducesMotion } from '#core/ui/theme/motion.ts';
import { figuresOfMonths, heaviestOf } from '../../logic/month-figures.ts';
import { noDuesText } from '../../logic/texts.ts';
import { Figures } from '../figures.tsx';
import { InstallmentRow } from '../installment-row.tsx';

/**
 * Groups the dues of the given plans by month and shows them twice: as a chart with its key
 * figures, and as a list of installments under their months. A tap in the chart stores the month's
 * number, which marks the bar and also makes the list reveal that month and scroll to it. The
 * chart shows the whole window with its empty months, while the list gets only those with dues.
 * Dues after the window appear as one closing line with their count and sum.
 */
export function UpcomingMonths({ plans }: { plans: readonly Aghsat[] }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const inRials = useAtomValue(inRialsProvider);
  const today = useAtomValue(todayProvider);
  const [picked, setPicked] = useState<number>();
  const { months, laterCount, laterTotal } = upcomingDuesByMonth(plans, inRials, today);
  const title = t('اقساطِ ماه‌های آینده', 'Upcoming months’ installments', 'أقساط الأشهر القادمة');
  // Months without dues stay in the chart, where they show the gap, but would be bare headings in
  // the list.
  const filled = months.filter(({ dues }) => dues.length > 0);
  if (filled.length === 0) {
    return (
      <TitledCard icon="stacked_bar_chart" title={title}>
        <p className="py-12 text-center text-body text-text-secondary">{noDuesText(t)}</p>
      </TitledCard>
    );
  }
  // Works on the whole window, including the empty months, to match the number of months in the
  // caption.
  const { total, average } = figuresOfMonths(months);
  // Looks in all months, so a tapped month without dues stays selected in the chart. Before a tap
  // the first month with dues is chosen, which exists because of the return above. Since filled
  // holds the same objects as months, indexOf can find the chosen one by identity.
  const chosen = months.find((month) => monthNumber(month) === picked) ?? filled[0]!;
  const count = months.length;
  return (
    <>
      <TitledCard
        icon="stacked_bar_chart"
        subtitle={t(
          'روی هر ماه بزنید تا اقساط همان ماه را ببینید',
          'Tap a month to see its installments',
          'اضغط على شهر لترى أقساطه',
        )}
        title={title}
      >
        <Figures
          figures={[
            {
              caption: t(`مجموعِ ${count} ماه`, `Total of ${count} months`, `إجمالي ${count} شهر`),
              value: money.ofRials(total, { compact: true }),
            },
            {
              caption: t('میانگین ماهانه', 'Monthly average', 'المتوسط الشهري'),
              value: money.ofRials(average, { compact: true }),
            },
            {
              caption: t('سنگین‌ترین ماه', 'Heaviest month', 'أثقل شهر'),
              value: jalaliMonthName(heaviestOf(months)?.month ?? chosen.month, language),
            },
          ]}
        />
        <div className="pt-16">
          <MonthSumsChart
            months={months}
            onSelect={(index) => setPicked(monthNumber(months[index]!))}
            selectedIndex={months.indexOf(chosen)}
          />
        </div>
      </TitledCard>
      <DueMonths months={filled} picked={picked}>
        {laterCount > 0 && (
          <p className="pt-10 text-caption text-text-secondary">
            {t(
              `${laterCount} قسط بعد از این بازه`,
              `${laterCount} installments after this window`,
              `${laterCount} قسط بعد هذه الفترة`,
            )}
            {' • '}
            <Amount text={money.ofRials(laterTotal)} />
          </p>
        )}
      </DueMonths>
    </>
  );
}

/**
 * How many months the list shows while collapsed, unless a tapped month lies further down.
 */
const fewMonths = 3;

interface DueMonthsProps {
  /** Those with dues. */
  months: readonly DueMonth[];
  /** The number of the month that was tapped in the chart. */
  picked: number | undefined;
  /**
   * Placed at the end of the card, below the button; here it carries the line about later dues.
   */
  children: React.ReactNode;
}

/**
 * Lists the months with their installments, collapsed at first. It gets the tapped month and not
 * the chart's default choice, so the page does not scroll by itself when it opens.
 */
function DueMonths({ months, picked, children }: DueMonthsProps) {
  const t = useTexts();
  const [isExpanded, setExpanded] = useState(false);
  // It is -1 before a tap and also when the tapped month has no dues, as such a month is not in
  // this list. No section is then marked.
  const place = months.findIndex((month) => monthNumber(month) === picked);
  // Stretches the collapsed list just far enough to hold the tapped month. With 8 months and a
  // place of 5, max(3, 6) shows 6 and hides 2; a place of -1 leaves the usual 3. An end of
  // undefined makes slice return the whole list.
  const shown = months.slice(0, isExpanded ? undefined : Math.max(fewMonths, place + 1));
  // Is 0 once expanded, so the button below also checks isExpanded; otherwise the list could not
  // be collapsed again.
  const hidden = months.length - shown.length;
  return (
    <TitledCard icon="event_note" title={t('سررسیدها', 'Due dates', 'الاستحقاقات')}>
      <div className="flex flex-col gap-20">
        {shown.map((month, index) => (
          <DueMonthSection isPicked={index === place} key={monthNumber(month)} month={month} />
        ))}
      </div>
      {(hidden > 0 || isExpanded) && (
        <div className="pt-12">
          <AppButton
            fullWidth
            icon={isExpanded ? 'expand_less' : 'expand_more'}
            label={
              isExpanded
                ? t('کمتر', 'Show less', 'عرض أقل')
                : t(`${hidden} ماه دیگر`, `${hidden} more months`, `${hidden} أشهر أخرى`)
            }
            onPress={() => setExpanded(!isExpanded)}
            size="sm"
            variant="ghost"
          />
        </div>
      )}
      {children}
    </TitledCard>
  );
}

/**
 * One month with its sum, its overdue count and its rows. A row's key joins the plan's id with the
 * item's index, because the index alone can repeat between plans.
 */
function DueMonthSection({ month, isPicked }: { month: DueMonth; isPicked: boolean }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const section = useRef<HTMLElement>(null);
  // Runs on mount as well as on a change, so a section that the tap has only just revealed scrolls
  // into view too. Tapping the same month again changes nothing and does not scroll. With nearest,
  // a section already in full view stays where it is, and the scroll margins on the element keep
  // some room around it.
  useEffect(() => {
    if (isPicked)
      section.current?.scrollIntoView({ block: 'nearest', behavior: reducesMotion() ? 'instant' : 'smooth' });
  }, [isPicked]);
  const late = month.dues.filter(({ item }) => item.state === 'overdue').length;
  return (
    <section className="flex scroll-mt-120 scroll-mb-140 flex-col gap-8" ref={section}>
      <h3 className="flex flex-wrap items-center gap-8 text-body font-bold">
        <span className={isPicked ? 'text-primary' : ''}>{formatJalaliMonthYear(month, language)}</span>
        {late > 0 && (
          <StatusChip label={t(`${late} عقب‌افتاده`, `${late} overdue`, `${late} متأخرة`)} variant="danger" />
        )}
        <Amount className="ms-auto font-black" text={money.ofRials(month.total)} />
      </h3>
      {month.dues.map((due) => (
        <InstallmentRow due={due} key={`${due.plan.id} ${due.item.index}`} />
      ))}
    </section>
  );
}
