// Whether the product grows and whom it helps, in six sections for one period that all of them share.
import { useAtom, useAtomValue } from 'jotai';
import { type ComponentType, useState } from 'react';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { StaffPage } from '../../common/index.ts';
import { comparedWith, countedIn, daysText, type Period, summaryOf } from '../logic/period.ts';
import { type Section, type SectionKey, sectionKeys, sections } from '../sections.ts';
import { isPeriodChosenProvider, periodProvider, renewReport, reportOf } from '../store/reports.ts';
import { AudienceSection } from './audience/audience-section.tsx';
import { exportReports } from './export-reports.ts';
import { FeaturesSection } from './features/features-section.tsx';
import { GrowthSection } from './growth/growth-section.tsx';
import { OverviewSection } from './overview/overview-section.tsx';
import { showPeriodSheet } from './period-sheet.tsx';
import { RevenueSection } from './revenue/revenue-section.tsx';
import { ServiceSection } from './service/service-section.tsx';

/**
 * Draws the page around one open section: actions and filter labels on top, then the choice of
 * section, the caption with the dates, and the view of that section. The period comes from a
 * shared atom and is handed down to the view, so changing section keeps it. A view gets onSection
 * as well, with which it can send the reader to another section. Refreshing goes through the
 * report names of the open section, not through the view.
 */
export interface SectionProps {
  period: Period;
  onSection: (key: SectionKey) => void;
}

/**
 * Typed over SectionKey, so a section without a view, or a view without a section, doesn't
 * compile.
 */
const views: Readonly<Record<SectionKey, ComponentType<SectionProps>>> = {
  overview: OverviewSection,
  growth: GrowthSection,
  revenue: RevenueSection,
  features: FeaturesSection,
  audience: AudienceSection,
  service: ServiceSection,
};

export function AnalyticsScreen() {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  // Writing null returns to the usual period. The atom also stores null when the period written
  // asks for the same as the usual one, so isChosen then turns false and the highlight and the
  // filter labels disappear.
  const [period, setPeriod] = useAtom(periodProvider);
  const isChosen = useAtomValue(isPeriodChosenProvider);
  // Export is offered once the overview report of this period has a value. Reading it here
  // subscribes the screen to that report whichever section is open, and a newly chosen period
  // hides the action until its own report has arrived.
  const canExport = useAtomValue(reportOf('overview', period)).value !== undefined;
  // Held by the component, unlike the period: a newly mounted screen starts at the overview again.
  const [section, setSection] = useState<SectionKey>('overview');
  const View = views[section];
  const choosePeriod = async () => {
    const chosen = await showPeriodSheet(period);
    // A sheet that gives back nothing leaves the period as it was; it doesn't clear it.
    if (chosen) setPeriod(chosen);
  };
  // The reports are renewed side by side, and the promise settles for the pull down once they are
  // all done or one fails. renewReport skips those that hold neither a value nor an error, so
  // blocks that nobody opened cause no request.
  const refresh = () => Promise.all(sections[section].reports.map((name) => renewReport(name, period)));
  return (
    <StaffPage
      actions={[
        {
          icon: 'date_range',
          label: t('بازه‌ی گزارش', 'Report period', 'فترة التقرير'),
          onPress: () => void choosePeriod(),
          highlighted: isChosen,
        },
        ...(canExport
          ? [
              {
                icon: 'ios_share' as const,
                label: t('خروجی گزارش‌های مدیریتی', 'Export management reports', 'تصدير التقارير الإدارية'),
                // Takes the period alone: what is exported doesn't depend on the section that is
                // open.
                onPress: () => void exportReports(period),
              },
            ]
          : []),
      ]}
      filterLabels={isChosen ? summaryOf(period, today, t, language) : []}
      maxVisibleActions={2}
      onClearFilters={() => setPeriod(null)}
    >
      <BelowHeader>
        <SegmentedFilter
          expand={false}
          label={t('بخش گزارش', 'Part of the report', 'قسم التقرير')}
          onChanged={(key) => setSection(key)}
          segments={sectionKeys.map((key) => {
            // Seen as a plain Section, the entry has the same type for each key instead of a union
            // of literals.
            const { label, icon, tone }: Section = sections[key];
            return { key, label: t(...label), icon, color: readableColorOf(tone) };
          })}
          selectedKey={section}
        />
      </BelowHeader>
      <PullToRefresh onRefresh={refresh}>
        <PeriodCaption period={period} />
        <div className="flex flex-col gap-16" key={section}>
          <View onSection={setSection} period={period} />
        </div>
      </PullToRefresh>
    </StaffPage>
  );
}

/**
 * Spells out both ranges of dates, the one counted and the one it is compared with, so that the
 * change badges below can be understood. It reads today itself because both ranges are worked out
 * from the period and the current day.
 */
function PeriodCaption({ period }: { period: Period }) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  // The two are worked out apart, as the compared range can be pinned: when compareFrom is set,
  // the text says so.
  const [present, before] = [countedIn(period, today), comparedWith(period, today)];
  const compared = daysText(before.from, before.to, t, language);
  return (
    <p className="flex items-start gap-6 pt-12 pb-8 text-caption text-text-secondary">
      <Icon className="mt-2 shrink-0" name="date_range" size={14} />
      <span>
        {daysText(present.from, present.to, t, language)}
        {' • '}
        {period.compareFrom
          ? t(`در مقایسه با ${compared} (دستی)`, `compared with ${compared} (pinned)`, `مقارنة بـ ${compared} (مثبّتة)`)
          : t(`در مقایسه با ${compared}`, `compared with ${compared}`, `مقارنة بـ ${compared}`)}
      </span>
    </p>
  );
}
