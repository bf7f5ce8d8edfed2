// The third tab of a plan: what the loan really costs, when it ends, and what its debt is worth.

import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { paymentCountText } from '../../logic/texts.ts';
import type { Analysis, PaidCourse } from '../../store/analysis.ts';
import { DebtCard } from './debt-card.tsx';
import { FreedomCard } from './freedom-card.tsx';
import { LoanValueCard, PrincipalPrompt } from './loan-value-card.tsx';
import { PayMoreCard } from './pay-more-card.tsx';

/**
 * Draws a card for each part of the analysis that is there, so the parts decide by themselves what
 * a plan shows. The order of the cards is fixed here. The wrappers with a stepKey give the tour
 * something to point at, so a key can't be renamed without its step in the tour.
 */
export function AnalysisTab({ analysis }: { analysis: Analysis }) {
  // The debt has three states: a value draws its card, undefined means that prices are still being
  // read and draws a skeleton, and null draws nothing. Treating null like undefined would leave a
  // skeleton standing for good.
  const { plan, course, loan, unjudged, isPrepayable, freedom, debt } = analysis;
  const today = useAtomValue(todayProvider);
  // Governs just the prompt for the principal; the other cards are shown to people who may not
  // edit, too.
  const mayEdit = useAtomValue(permissionSetProvider).allows('aghsat_update');
  return (
    <div className="flex flex-col gap-12">
      {course && <CourseCard course={course} />}
      {loan && (
        <TourTarget stepKey="aghsat.detail.analysis.value">
          <LoanValueCard {...loan} />
        </TourTarget>
      )}
      {unjudged && mayEdit && <PrincipalPrompt {...unjudged} />}
      {isPrepayable && (
        <TourTarget stepKey="aghsat.detail.analysis.payoff">
          <PayMoreCard plan={plan} today={today} />
        </TourTarget>
      )}
      {freedom && (
        <TourTarget stepKey="aghsat.detail.analysis.freedom">
          <FreedomCard freedom={freedom} plan={plan} today={today} />
        </TourTarget>
      )}
      {debt && (
        <TourTarget stepKey="aghsat.detail.analysis.gold">
          <DebtCard measured={debt} />
        </TourTarget>
      )}
      {debt === undefined && <LoadingSkeleton blocks={1} padding="none" />}
    </div>
  );
}

/**
 * Takes the place of nothing else: it is drawn above the other cards whenever the analysis has a
 * course.
 */
function CourseCard({ course: { from, to, count } }: { course: PaidCourse }) {
  const t = useTexts();
  const language = useLanguage();
  // Both dates go through the same formatter, and the pair keeps its order, so the first text
  // belongs to from and the last to to.
  const [first, last] = [from, to].map((date) => formatJalaliDateLong(date, language));
  return (
    <AppCard padding="p-14" variant="success">
      <div className="flex items-center gap-12">
        <IconTile icon="flag" tone="success" />
        <div className="text-body">
          <p className="font-black text-success">{t('این وام تمام شد', 'This loan is done', 'انتهى هذا القرض')}</p>
          <p>{t(`از ${first} تا ${last}`, `From ${first} to ${last}`, `من ${first} إلى ${last}`)}</p>
          <p>{paymentCountText(t, count)}</p>
        </div>
      </div>
    </AppCard>
  );
}
