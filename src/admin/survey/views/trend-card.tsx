// How many people answered on each of the last days.
import type { ReactNode } from 'react';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { averageOver } from '../logic/trend.ts';
import type { DayCount } from '../store/survey.ts';

/**
 * Three cases: no answers at all gives a sentence in place of the chart, answers without a known
 * average give a dash beside the total, and otherwise both figures are shown.
 */
export function TrendCard({ days }: { days: readonly DayCount[] }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  // Counts every day, also those averageOver skips for want of an average. Days of 3 answers at 5
  // stars and 2 answers with null give a total of 5, but an average of 5 that rests on three
  // answers.
  const total = days.reduce((sum, { tedad }) => sum + tedad, 0);
  const average = averageOver(days);
  // Taken by position without sorting, so the period reads correctly only if the days come oldest
  // first; the chart relies on the same order. A missing day passes through `&&` unformatted, and
  // the subtitle then drops out, since it needs both ends.
  const [first, last] = [days[0]?.ruz, days.at(-1)?.ruz].map((day) => day && formatJalaliDayMonth(day, language));
  return (
    <TitledCard
      accentIcon
      icon="stacked_line_chart"
      subtitle={
        first && last ? t(`از ${first} تا ${last}`, `${first} to ${last}`, `من ${first} إلى ${last}`) : undefined
      }
      title={t('روند پاسخ‌ها', 'Answer trend', 'اتجاه الردود')}
    >
      {total === 0 ? (
        <p className="text-caption text-text-muted">
          {t(
            'در این بازه پاسخی ثبت نشده است.',
            'No answers were recorded in this period.',
            'لم تُسجل أي ردود في هذه الفترة.',
          )}
        </p>
      ) : (
        <div className="flex flex-col gap-12">
          <p className="text-caption text-text-muted">
            {t(
              'ارتفاع نمودار تعداد پاسخِ هر روز است، نه امتیاز.',
              'The chart height is the number of answers per day, not the score.',
              'ارتفاع المخطط هو عدد الردود في كل يوم، لا التقييم.',
            )}
          </p>
          <Sparkline height={92} lineColor={colors.primary} values={days.map(({ tedad }) => tedad)} />
          <div className="grid grid-cols-[repeat(auto-fit,minmax(8rem,1fr))] gap-12">
            <Figure label={t('پاسخ در این بازه', 'Answers in this period', 'الردود في هذه الفترة')}>
              <AnimatedNumber value={total} />
            </Figure>
            <Figure label={t('میانگین این بازه', 'Average in this period', 'متوسط هذه الفترة')}>
              {average === null ? '—' : <AnimatedNumber decimals={1} value={average} />}
              <Icon className="text-warning" name="star" size={14} />
            </Figure>
          </div>
        </div>
      )}
    </TitledCard>
  );
}

/**
 * Takes children instead of a number, so that an animated number, a dash and a star can share one
 * line.
 */
const Figure = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <p className="text-caption text-text-secondary">{label}</p>
    <p className="flex items-center gap-4 text-title font-bold">{children}</p>
  </div>
);
