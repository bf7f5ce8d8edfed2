// The payments of a plan that is paid in any amounts, with what was left after each.

import { planTotal } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { AghsatItem } from '#core/model/records/aghsat.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { currencyOf, paymentCountText, payText } from '../../logic/texts.ts';
import { takeBackPayment } from '../../store/changes.ts';
import { WorthInUnit } from '../analysis/worth-in-unit.tsx';
import { openPaymentSheet } from '../open.tsx';
import { askToTakeBack, takenBackWith } from './payment-actions.ts';
import { showPaymentDetails } from './payment-details.tsx';
import { PaymentPhotos } from './payment-photos.tsx';
import type { PlanTabProps } from './plan-screen.tsx';
import { PaymentSync } from './schedule.tsx';

/**
 * With no payments it offers to record the first one, and only a user who may pay gets a label for
 * that action. Otherwise it works out all the balances once and hands each row its own.
 */
export function PaymentHistory({ view, mayPay }: PlanTabProps) {
  const { plan, payments, isReceived } = view;
  const t = useTexts();
  if (payments.length === 0) {
    return (
      <EmptyStateView
        actionLabel={mayPay ? payText(t, plan) : undefined}
        icon="receipt_long"
        message={t('برای شروع، یک پرداخت ثبت کنید.', 'Record a payment to get started.', 'سجّل دفعة للبدء.')}
        onAction={() => void openPaymentSheet(plan)}
        title={t('هنوز پرداختی ثبت نشده', 'No payments yet', 'لا مدفوعات بعد')}
      />
    );
  }
  // A running balance that starts at the plan's full total and is lowered in the loop below. It
  // must be set anew on each render, or payments would be subtracted twice.
  let left = planTotal(plan);
  // The list is walked backwards, from the oldest payment to the newest, while the rows keep their
  // own order. With a total of 1000 and payments listed as 300, 200, the walk meets 200 first and
  // stores 800, then 300 and stores 500. The map is keyed by payment id, so the reversed walk
  // doesn't matter to the rows.
  const leftAfter = new Map(
    payments.toReversed().map(({ id, mablagh }) => {
      // The recorded amount is parsed before the subtraction, as the balance needs a number.
      left -= readAmount(mablagh);
      // Only the stored value is clamped; the running balance may go below zero. With a total of
      // 100 and payments of 80 and then 50, the rows get 20 and 0 while left stands at -30, so a
      // further payment still shows 0.
      return [id, Math.max(left, 0)];
    }),
  );
  return (
    <TitledCard
      icon="payments"
      title={isReceived ? t('دریافت‌ها', 'Receipts', 'المقبوضات') : t('پرداخت‌ها', 'Payments', 'المدفوعات')}
      trailing={<span className="text-caption text-text-secondary">{paymentCountText(t, payments.length)}</span>}
    >
      {payments.map((payment) => (
        <PaymentRow
          key={payment.id}
          leftAfter={leftAfter.get(payment.id)!}
          mayPay={mayPay}
          payment={payment}
          view={view}
        />
      ))}
    </TitledCard>
  );
}

interface RowProps extends PlanTabProps {
  payment: AghsatItem;
  /**
   * What remained right after this payment, not what remains today; never below zero.
   */
  leftAfter: number;
}

/**
 * One payment with two ways to remove it: a swipe, and the button in the details sheet. Both
 * depend on the same value, latest, so they are offered or withheld together.
 */
function PaymentRow({ view, payment, leftAfter, mayPay }: RowProps) {
  const { plan } = view;
  const { id, tarikhPardakht: paidAt, mablagh: amount, description: note } = payment;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Undefined when the user may not pay or when this row isn't part of the latest payment. It sets
  // canDelete below, and the assertion in onDelete relies on the swipe being disabled without it.
  const latest = mayPay ? takenBackWith(view, id) : undefined;
  const left = money.own(leftAfter, currencyOf(plan));
  const open = () => {
    const title = view.isReceived
      ? t('دریافت قسط', 'Receipt', 'استلام القسط')
      : t('پرداخت قسط', 'Payment', 'دفعة القسط');
    // No due date is passed, so the sheet leaves that row out. Without latest the third argument
    // is undefined and the delete button isn't drawn. The button goes through askToTakeBack, which
    // confirms and reports by itself, whereas the swipe calls takeBackPayment directly.
    void showPaymentDetails(
      plan,
      { itemId: id, title, amount, paidAt, note },
      latest && (() => void askToTakeBack(view)),
    );
  };
  return (
    <SwipeToDelete
      canDelete={latest !== undefined}
      deletedMessage={t('پرداخت حذف شد', 'Payment deleted', 'تم حذف الدفعة')}
      deletePolicy="confirmOnly"
      itemId={id}
      onDelete={() => takeBackPayment(plan.id, latest!.id)}
      onPress={open}
    >
      <div className="capped-growth flex items-center gap-12 rounded-16 border border-border px-14 py-12">
        <Icon className="text-success" name="check_circle" size={22} />
        <div className="whole-words">
          <p className="flex flex-wrap items-center justify-between gap-x-8">
            <Amount className="text-body font-bold" text={money.own(amount, currencyOf(plan))} wraps />
            <span className="text-label-small text-text-secondary">
              {t(`مانده ${left}`, `${left} left`, `المتبقّي ${left}`)}
            </span>
          </p>
          <p className="flex items-center gap-6 text-caption text-text-muted">
            {paidAt ? formatJalaliDateLong(paidAt, language) : t('نامشخص', 'Unknown', 'غير معروف')}
            <PaymentPhotos itemId={id} plan={plan} />
          </p>
          <WorthInUnit amount={readAmount(amount)} paidAt={paidAt} plan={plan} />
          {note?.trim() && <p className="line-clamp-2 text-caption text-text-muted">{note}</p>}
          <PaymentSync itemId={id} view={view} />
        </div>
      </div>
    </SwipeToDelete>
  );
}
