// Who came, who began, who stayed and who left.
import { useAtomValue } from 'jotai';
import { formatRoughPercent } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { activationShare, growthVerdict } from '../../logic/judgement.ts';
import type { Period } from '../../logic/period.ts';
import { reportOf } from '../../store/reports.ts';
import type { SectionProps } from '../analytics-screen.tsx';
import { VerdictCard } from '../verdict-card.tsx';
import { ActivityBlock } from './activity.tsx';
import { ChurnBlock } from './churn.tsx';
import { FunnelBlock } from './funnel.tsx';
import { RetentionBlock } from './retention.tsx';
import { SignUpsBlock } from './sign-ups.tsx';
import { StrategyBlock } from './strategy.tsx';

/**
 * Puts the verdict first and the reports it rests on beneath it. Retention and strategy take no
 * period, so they stay the same when another one is chosen.
 */
export const GrowthSection = ({ period }: SectionProps) => (
  <>
    <PeriodVerdict period={period} />
    <SignUpsBlock period={period} />
    <FunnelBlock period={period} />
    <RetentionBlock />
    <ActivityBlock period={period} />
    <ChurnBlock period={period} />
    <StrategyBlock />
  </>
);

/** Waits for all that it judges by. */
function PeriodVerdict({ period }: { period: Period }) {
  const t = useTexts();
  const language = useLanguage();
  // reportOf is called during render, so it must return the same atom for the same name and
  // period: jotai would treat a new atom as a new subscription each time.
  const growth = useAtomValue(reportOf('growth', period));
  const lifecycle = useAtomValue(reportOf('lifecycle', period));
  const funnel = useAtomValue(reportOf('funnel', period));
  // A report counts as settled once it has a value or an error. A failed report therefore cannot
  // hold the verdict back for good, and a value kept beside an error still counts.
  const isWaiting = [growth, lifecycle, funnel].some(({ value, error }) => !value && !error);
  // Growth is the one report the verdict cannot do without. If lifecycle or funnel failed, the
  // card is still drawn from what remains.
  if (isWaiting || !growth.value) return null;
  // The funnel may have failed by now, so its value can be undefined here.
  const share = activationShare(funnel.value);
  // Compared with undefined because a share of 0 is a real result and must still be written; only
  // an unknown share drops the sentence.
  const began = share === undefined ? undefined : formatRoughPercent(share, language);
  return (
    <VerdictCard verdict={growthVerdict(growth.value, lifecycle.value, t, language)}>
      {began && (
        <p className="pt-4 text-caption text-text-secondary">
          {t(
            `از تازه‌واردهای همین بازه، ${began} واقعاً اولین ثبتشان را زدند.`,
            `${began} of this period’s newcomers actually made their first record.`,
            `${began} من القادمين الجدد في هذه الفترة سجّلوا أول قيد فعلًا.`,
          )}
        </p>
      )}
      {!growth.value.window.sufficient && (
        <p className="pt-4 text-caption text-text-muted">
          {t(
            'هنوز داده‌ی کافی برای حکم روند نیست؛ عددهای زیر گزارش‌اند، نه روند.',
            'Not enough data for a trend verdict yet; the numbers below are a report, not a trend.',
            'لا توجد بيانات كافية للحكم على الاتجاه بعد؛ الأرقام أدناه تقرير وليست اتجاهًا.',
          )}
        </p>
      )}
    </VerdictCard>
  );
}
