// How far each open loan is, the closest to its end first.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatPercent } from '#core/model/format.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { installmentPaidRatio, isSettled, planPaid, planRemaining } from '#core/model/installments/plan.ts';
import { planProgressPercent } from '#core/model/installments/report.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { planPath } from '../../logic/dues.ts';
import { currencyOf, nextDueText, paidOfText, untitledText } from '../../logic/texts.ts';
import { openPlanForm } from '../open.tsx';

/**
 * Leaves out the settled plans, orders the rest by how much of each is paid and draws one card for
 * each, which opens the plan when pressed. If nothing is left after the filter, a notice takes the
 * place of the list, with a button for a new plan where the user's permissions allow it. The
 * figures are worked out from the plans passed in, and no state is kept here.
 */
export function LoansProgress({ plans }: { plans: readonly Aghsat[] }) {
  const t = useTexts();
  // Sorting changes an array in place, which is harmless to the prop because filter has made a new
  // one. The higher ratio comes first; a difference of 0 falls through to the larger sum paid.
  // Ratios of 0.5, 0.8 and 0.5 with 10, 4 and 30 paid give the order 4, 30, 10.
  const open = plans
    .filter((plan) => !isSettled(plan))
    .sort((a, b) => installmentPaidRatio(b) - installmentPaidRatio(a) || planPaid(b) - planPaid(a));
  // The subtitle explains the order, so it is dropped when there is no list to order.
  return (
    <TitledCard
      icon="trending_up"
      subtitle={
        open.length > 0
          ? t('مرتب‌شده از نزدیک‌ترین به تسویه', 'Sorted by closest to payoff', 'مرتبة من الأقرب إلى التسوية')
          : undefined
      }
      title={t('پیشرفتِ وام‌ها', 'Loans progress', 'تقدم القروض')}
    >
      {open.length > 0 ? (
        <div className="flex flex-col gap-10">
          {open.map((plan) => (
            <LoanProgress key={plan.id} plan={plan} />
          ))}
        </div>
      ) : (
        <DebtFree />
      )}
    </TitledCard>
  );
}

/**
 * Shows one plan's progress and opens its page on a press. The remaining sum is written in the
 * plan's own currency through money.own, unlike the totals over several plans elsewhere in the
 * report, which are summed in rials. The paid count is shown only if the plan has a truthy
 * aghsatBanki.
 */
function LoanProgress({ plan }: { plan: Aghsat }) {
  const { title, aghsatBanki } = plan;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // May be empty, in which case the line with the next date is left out.
  const next = nextDueDate(plan);
  return (
    <AppCard onPress={() => void pushRoute(planPath(plan.id))} padding="p-12" raised={false}>
      <p className="flex items-center gap-8 text-body font-bold">
        <span className="line-clamp-2 whole-words">{title || untitledText(t)}</span>
        <StatusChip label={formatPercent(planProgressPercent(plan), language)} variant="primary" />
      </p>
      <div className="py-9">
        <ProgressTrack value={installmentPaidRatio(plan)} />
      </div>
      <p className="flex flex-wrap justify-between gap-x-12 text-caption text-text-secondary">
        {aghsatBanki && <span>{paidOfText(t, plan)}</span>}
        <span>
          {t(...words.remaining)}:{' '}
          <Amount className="font-bold text-text" text={money.own(planRemaining(plan), currencyOf(plan))} wraps />
        </span>
        {next && <span className="w-full">{`${nextDueText(t)}: ${formatJalaliDateLong(next, language)}`}</span>}
      </p>
    </AppCard>
  );
}

/**
 * Appears also when plans exist but each of them is settled, which is why its message says that
 * settled loans are not listed. Without the aghsat_create permission the action is false and no
 * button is offered.
 */
function DebtFree() {
  const t = useTexts();
  const mayCreate = useAtomValue(permissionSetProvider).allows('aghsat_create');
  return (
    <EmptyNotice
      action={
        mayCreate && (
          <AppButton
            icon="add"
            label={t('قسط جدید', 'New installment', 'قسط جديد')}
            onPress={() => void openPlanForm()}
            size="sm"
            variant="ghost"
          />
        )
      }
      message={t(
        'وام فعالی نداری؛ وام‌های تسویه‌شده در این فهرست نمایش داده نمی‌شوند.',
        'No active loans; fully settled loans are not listed here.',
        'لا قروض نشطة؛ لا تظهر القروض المسددة في هذه القائمة.',
      )}
      title={t('بدهی اقساطی‌ات صفر شد!', 'You’re installment-debt free!', 'لا ديون أقساط عليك!')}
    />
  );
}
