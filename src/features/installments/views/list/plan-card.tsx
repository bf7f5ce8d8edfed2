// One plan of the list.

import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useRecordSyncState } from '#core/live/sync-marks.tsx';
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
import { KeyFigure, RecordRow, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { planPath } from '../../logic/dues.ts';
import {
  currencyOf,
  daysText,
  paidOfText,
  paymentsStayText,
  payText,
  settledText,
  untitledText,
} from '../../logic/texts.ts';
import { openPaymentSheet } from '../open.tsx';
import { SetupHint } from '../setup-hint.tsx';

/**
 * Draws one plan as a row whose colours, chip, button and date follow from a single value, the
 * plan's urgency today. PlanCard works that value out once and looks up tone and label here, so
 * the parts of a row cannot disagree. Progress and NextDue fill the detail and date places of the
 * row. Pressing the row opens the plan's page, while paying opens a sheet and deleting goes
 * through laterDeletion.
 */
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

/**
 * The pay button needs both an unsettled plan and the aghsat_pardakht permission; deletion has a
 * permission of its own and is open to settled plans too. isNext is decided by the list, since one
 * card cannot know its place among the others.
 */
export function PlanCard({ plan, isNext = false }: PlanCardProps) {
  const { id, title } = plan;
  const t = useTexts();
  const money = useMoney();
  const today = useAtomValue(todayProvider);
  const permissions = useAtomValue(permissionSetProvider);
  // Depends on today's date from shared state and not only on the plan, so the same plan can move
  // from on time to overdue without being edited.
  const urgency = installmentUrgencyOf(plan, today);
  // The tone goes to the icon, the progress track and the chip. For "onTime" the chip is left out,
  // so a plan that needs no attention shows its state by colour alone.
  const { variant, text } = looks[urgency];
  // A settled plan has nothing left to pay, so it loses the pay button, the amount and the date,
  // and its standing becomes "over".
  const isOver = urgency === 'settled';
  // Makes the button say "Pay now" with a bolt icon and sets the standing to "late". It cannot be
  // true together with isOver, since both test the same urgency.
  const isLate = urgency === 'overdue';
  // The tour is told before the route changes, while this page is still the one on show.
  const open = () => {
    tellTour('aghsat.page.rowTapped');
    void pushRoute(planPath(id));
  };
  return (
    <RecordRow
      action={
        !isOver &&
        permissions.allows('aghsat_pardakht') && (
          <AppButton
            icon={isLate ? 'bolt' : 'add'}
            label={isLate ? t('پرداخت فوری', 'Pay now', 'ادفع الآن') : payText(t, plan)}
            onPress={() => void openPaymentSheet(plan)}
            size="sm"
            variant={urgency === 'onTime' ? 'light' : 'primary'}
          />
        )
      }
      amount={!isOver && <KeyFigure of="record" text={money.own(amountDueNow(plan, today), currencyOf(plan))} />}
      canDelete={permissions.allows('aghsat_delete')}
      chip={
        <span className="flex flex-wrap items-center gap-6">
          <SetupHint plan={plan} />
          {isNext && <StatusChip icon="push_pin" label={t('پرداخت بعدی', 'Next payment', 'الدفعة التالية')} />}
          {urgency !== 'onTime' && <StatusChip label={text(t)} variant={variant} />}
        </span>
      }
      confirmMessage={paymentsStayText(t, plan)}
      date={isOver ? undefined : <NextDue plan={plan} />}
      deletedMessage={t('وام حذف شد', 'Loan deleted', 'تم حذف القرض')}
      detail={<Progress plan={plan} />}
      icon={<IconTile icon="credit_card" tone={variant} />}
      id={id}
      name={title || untitledText(t)}
      onDelete={laterDeletion(['remove', 'aghsat', [id]])}
      onPress={open}
      progress={<ProgressTrack color={colorOf(variant)} height={4} value={installmentPaidRatio(plan)} />}
      standing={isLate ? 'late' : isOver ? 'over' : 'open'}
      syncState={useRecordSyncState('aghsat', id)}
    />
  );
}

interface PlanPartProps {
  plan: Aghsat;
}

function Progress({ plan }: PlanPartProps) {
  const t = useTexts();
  // planProgressPercent goes to formatPercent as it is, so it must already be in hundredths: 42
  // and not 0.42. The track in PlanCard uses installmentPaidRatio instead.
  const percent = formatPercent(planProgressPercent(plan), useLanguage());
  // Only a plan with aghsatBanki gets the paid-of text; the others get a general label before the
  // percentage.
  const place = plan.aghsatBanki ? paidOfText(t, plan) : t('پیشرفت بازپرداخت', 'Repayment progress', 'تقدم السداد');
  return `${place} • ${percent}`;
}

/**
 * Rendered only for plans that are not settled; PlanCard leaves the date place empty for the rest.
 */
function NextDue({ plan }: PlanPartProps) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  const next = nextDueDate(plan);
  // An open plan may have no next due date. The text then takes the place of the date, and
  // returning here keeps null away from the date formatting and the day count below.
  if (!next) return t('مانده تا تسویه', 'Remaining to settle', 'المتبقي للتسوية');
  const days = daysToNextDue(plan, today);
  return `${formatJalaliDateLong(next, language)} • ${daysText(t, days)}`;
}
