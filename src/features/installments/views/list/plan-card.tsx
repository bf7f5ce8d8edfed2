// One plan of the list.

import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { SyncStateMarker, useRecordSyncState } from '#core/live/sync-marks.tsx';
import { overdueText } from '#core/model/due.ts';
import type { AghsatVis } from '#core/model/enums/installments.ts';
import { formatPercent } from '#core/model/format.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { installmentPaidRatio } from '#core/model/installments/plan.ts';
import { planProgressPercent } from '#core/model/installments/report.ts';
import { amountDueNow, daysToNextDue, installmentUrgencyOf } from '#core/model/installments/status.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { planPath } from '../../logic/dues.ts';
import { currencyOf, daysText, nextDueText, payText, settledText, untitledText } from '../../logic/texts.ts';
import { openPaymentSheet } from '../open.tsx';
import { SetupHint } from '../setup-hint.tsx';

const looks: Readonly<
  Record<
    AghsatVis,
    { readonly variant: AppBadgeVariant & ('danger' | 'warning' | 'success'); readonly text: (t: Texts) => string }
  >
> = {
  onTime: { variant: 'success', text: (t) => t('به‌موقع', 'On time', 'في الموعد') },
  dueSoon: { variant: 'warning', text: (t) => t('نزدیک سررسید', 'Due soon', 'قريب الاستحقاق') },
  overdue: { variant: 'danger', text: overdueText },
  settled: { variant: 'success', text: settledText },
};

interface PlanCardProps {
  plan: Aghsat;
  /** The next one to pay of all. */
  isNext?: boolean;
}

export function PlanCard({ plan, isNext = false }: PlanCardProps) {
  const { id, title, aghsatBanki: loan, tedadAghsatPardakhtShode: paid } = plan;
  const t = useTexts();
  const language = useLanguage();
  const titleId = useId();
  const today = useAtomValue(todayProvider);
  const permissions = useAtomValue(permissionSetProvider);
  const syncState = useRecordSyncState('aghsat', id);
  const urgency = installmentUrgencyOf(plan, today);
  const days = daysToNextDue(plan, today);
  const { variant, text } = looks[urgency];
  const percent = formatPercent(planProgressPercent(plan), language);
  const open = () => {
    tellTour('aghsat.page.rowTapped');
    void pushRoute(planPath(id));
  };
  return (
    <SwipeToDelete
      bottomGap={12}
      canDelete={permissions.allows('aghsat_delete')}
      deletedMessage={t('وام حذف شد', 'Loan deleted', 'تم حذف القرض')}
      itemId={id}
      labelledBy={titleId}
      onDelete={laterDeletion(['remove', 'aghsat', [id]])}
      onPress={open}
    >
      <div
        className="overflow-clip rounded-16 border"
        style={{ borderColor: isNext || urgency === 'overdue' ? colorOf(variant) : colorOf('border') }}
      >
        <SyncStateMarker state={syncState}>
          <div className="flex flex-col gap-10 p-14">
            {isNext && (
              <p className="flex items-center justify-between text-label-small font-bold text-text-secondary">
                <span className="flex items-center gap-4">
                  <Icon name="push_pin" size={12} />
                  {t('پرداخت بعدی', 'Next payment', 'الدفعة التالية')}
                </span>
                {days >= 0 && <span>{daysText(t, days)}</span>}
              </p>
            )}
            <div className="flex flex-wrap items-start gap-x-8">
              <div className="min-w-0 grow basis-[8rem]">
                <p className="flex items-center gap-6">
                  <span className="line-clamp-2 text-body-large font-bold" id={titleId}>
                    {title || untitledText(t)}
                  </span>
                  <SetupHint plan={plan} />
                </p>
                <p className="text-caption text-text-secondary">
                  {loan
                    ? t(
                        `قسط ${paid} از ${loan.teadadAghsat}`,
                        `Installment ${paid} of ${loan.teadadAghsat}`,
                        `القسط ${paid} من ${loan.teadadAghsat}`,
                      )
                    : t('پیشرفت بازپرداخت', 'Repayment progress', 'تقدم السداد')}
                  {` • ${percent}`}
                </p>
              </div>
              {urgency !== 'onTime' && !(isNext && days >= 0) && <StatusChip label={text(t)} variant={variant} />}
            </div>
            <ProgressTrack color={colorOf(variant)} height={4} value={installmentPaidRatio(plan)} />
            <Footer mayPay={permissions.allows('aghsat_pardakht')} plan={plan} urgency={urgency} />
          </div>
        </SyncStateMarker>
      </div>
    </SwipeToDelete>
  );
}

function Footer({ plan, urgency, mayPay }: { plan: Aghsat; urgency: AghsatVis; mayPay: boolean }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const today = useAtomValue(todayProvider);
  const next = nextDueDate(plan);
  if (urgency === 'settled') {
    return (
      <p className="flex items-center gap-6 text-label font-bold text-success">
        <Icon name="check_circle" size={15} />
        {t('تسویه‌ی کامل شد', 'Fully settled', 'تمت التسوية بالكامل')}
      </p>
    );
  }
  const isLate = urgency === 'overdue';
  return (
    <div className="capped-growth flex flex-wrap items-center justify-between gap-10">
      <div className="min-w-0">
        <p className="text-label-small font-bold text-text-secondary">
          {next ? nextDueText(t) : t('مانده تا تسویه', 'Remaining to settle', 'المتبقي للتسوية')}
        </p>
        <p className="text-body font-bold">
          {next && `${formatJalaliDateLong(next, language)} • `}
          <Amount text={money.own(amountDueNow(plan, today), currencyOf(plan))} />
        </p>
      </div>
      {mayPay && (
        <AppButton
          icon={isLate ? 'bolt' : 'add'}
          label={isLate ? t('پرداخت فوری', 'Pay now', 'ادفع الآن') : payText(t, plan)}
          onPress={() => void openPaymentSheet(plan)}
          size="sm"
        />
      )}
    </div>
  );
}
