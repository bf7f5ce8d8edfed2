// What each unit owes of a transaction, and the review of what was declared as paid.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { BuildingTransaction, UnitShare } from '#core/model/records/building.ts';
import { Amount } from '#core/money/index.ts';
import { useRials } from '#core/money/rials.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { useDayText } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { declareText, partlyPaidText, roles, shareStatuses, unitText } from '../../logic/texts.ts';
import { mayIn, sharesOf } from '../../store/buildings.ts';
import { confirmPayments, type Reviewed } from '../../store/payments.ts';
import { openDeclaration, openRejection } from '../open.tsx';
import { ReceiptButton } from '../payments/receipt-button.tsx';
import { AnswerList } from '../section.tsx';

/**
 * Shows what each unit owes of one transaction and offers the steps that move a share from unpaid
 * to confirmed. SharesSheet reads the shares and the viewer's right to confirm once, then hands
 * them down with `of`, the pair of ids that the payment calls need. ConfirmAll sends every waiting
 * share in one call, while ShareActions picks the buttons of a single share from its status and
 * the viewer's rights. Confirming goes through confirmPayments; declaring and rejecting open
 * sheets of their own.
 */
interface SharesSheetProps {
  buildingId: string;
  transaction: BuildingTransaction;
}

export function SharesSheet({ buildingId, transaction: { id: transactionId, category } }: SharesSheetProps) {
  const t = useTexts();
  // Built anew on each render, so it should not serve as a dependency of an effect or a memo.
  const of: Reviewed = { buildingId, transactionId };
  const answer = useAtomValue(sharesOf(transactionId));
  // Without a value, as before the first answer, this is an empty list: ConfirmAll stays hidden
  // and AnswerList alone deals with the state of the answer.
  const awaiting = answer.value?.filter(({ status }) => status === 'waiting_confirmation') ?? [];
  // The right is asked for this building, unlike the pay permission in ShareActions, which comes
  // from the user's general permission set.
  const mayConfirm = useAtomValue(mayIn(buildingId))('building_transaction_unit_confirm');
  return (
    <AppSheetFrame title={category?.name || t('سهم واحدها', 'Unit shares', 'حصص الوحدات')}>
      <div className="flex flex-col gap-10">
        {mayConfirm && awaiting.length > 0 && <ConfirmAll awaiting={awaiting} of={of} />}
        <AnswerList
          answer={answer}
          empty={{
            title: t(
              'سهمی برای واحدها ثبت نشده است.',
              'No shares registered for the units.',
              'لا توجد حصص مسجلة للوحدات.',
            ),
          }}
          failed={t(
            'دریافت سهم واحدها ناموفق بود (نیازمند اتصال).',
            'Failed to load unit shares (connection required).',
            'فشل تحميل حصص الوحدات (يتطلب اتصالًا).',
          )}
          row={(share) => <ShareCard key={share.id} mayConfirm={mayConfirm} of={of} share={share} />}
          shown="all"
        />
      </div>
    </AppSheetFrame>
  );
}

/**
 * A function, so that tr runs when the text is needed and not once while the module loads.
 */
const confirmText = () => tr('تأیید پرداخت', 'Confirm payment', 'تأكيد الدفع');

/**
 * Rendered only while at least one share is waiting and the viewer may confirm, so it needs no
 * case for an empty list.
 */
function ConfirmAll({ awaiting, of }: { awaiting: readonly UnitShare[]; of: Reviewed }) {
  const t = useTexts();
  const [busy, setBusy] = useState(false);
  // Pressing the button fixes both the list and its length for that run. The check after the save
  // therefore compares with the number the person agreed to, even if a later render holds fewer
  // waiting shares.
  const { length } = awaiting;
  const label = t(`تأیید همه (${length})`, `Confirm all (${length})`, `تأكيد الكل (${length})`);
  // Asks first, then saves, then reports. The texts inside use tr, because they are made after
  // waits and outside of rendering, where the t of the press may be out of date.
  const confirm = async () => {
    const isSure = await showConfirmSheet({
      title: confirmText(),
      message: tr(
        'همه‌ی پرداخت‌های در انتظار تأیید را تأیید می‌کنید؟',
        'Confirm all payments awaiting your approval?',
        'تأكيد جميع المدفوعات التي تنتظر موافقتك؟',
      ),
      confirmLabel: label,
      icon: 'verified',
    });
    // Leaving here, before busy is set, means that a declined question needs no cleaning up.
    if (!isSure) return;
    setBusy(true);
    try {
      // The call resolves to how many shares were confirmed, so a partial result is an ordinary
      // return value and not an error. With 5 waiting, a result of 3 leads to the partly paid
      // toast with 3 and 5, and a result of 5 leads to the success toast.
      const confirmed = await confirmPayments(awaiting, of);
      if (confirmed < length) {
        showToast({ kind: 'danger', icon: 'error_outline', title: partlyPaidText(tr, confirmed, length) });
      } else {
        // Not awaited, so the toast appears without waiting for the animation.
        void burstConfetti();
        showToast({
          kind: 'success',
          icon: 'verified',
          title: tr(
            'همه‌ی پرداخت‌های در انتظار، تأیید شدند.',
            'All awaiting payments were confirmed.',
            'تم تأكيد جميع المدفوعات المنتظرة.',
          ),
        });
      }
    } catch (error) {
      // The button starts confirm with void, so an error that got past this point would be an
      // unhandled rejection. Catching it also lets the run go on to clear busy.
      showErrorToast(error);
    }
    // Reached after full, partial and failed saves alike; otherwise the button would go on showing
    // its loading state.
    setBusy(false);
  };
  return (
    <AppButton
      fullWidth
      icon="verified"
      label={label}
      loading={busy}
      onPress={() => void confirm()}
      variant="success"
    />
  );
}

/**
 * Shared by ShareCard and ShareActions: the card passes all three values on unchanged.
 */
interface ShareCardProps {
  share: UnitShare;
  of: Reviewed;
  /**
   * Worked out once in SharesSheet, so that the cards do not each ask the store for it.
   */
  mayConfirm: boolean;
}

function ShareCard({ share, of, mayConfirm }: ShareCardProps) {
  const { mablagh, unit, status, payerType, paidAt, receiptId } = share;
  const t = useTexts();
  const dayText = useDayText();
  const rials = useRials();
  // The label in this look is a triple of texts, spread into t below, so one table serves all
  // languages.
  const look = shareStatuses[status];
  // Shares speak of a tenant where the roles table speaks of a resident. Any payer type other than
  // 'tenant' is shown as the owner.
  const payer = roles[payerType === 'tenant' ? 'resident' : 'owner'];
  // A share that carries no unit is titled with unit number 0. The receipt button and the payment
  // date appear only if the share has them, whatever its status.
  return (
    <section className="capped-growth flex flex-col gap-10 rounded-16 border border-border p-14">
      <div className="flex flex-wrap items-center justify-between gap-x-12 gap-y-4">
        <h3 className="text-body font-bold">{unitText(t, unit?.unitNumber ?? 0)}</h3>
        <Amount className="text-body font-bold" text={rials(mablagh)} />
      </div>
      <div className="flex flex-wrap items-center gap-x-10 gap-y-8">
        <StatusChip icon={look.icon} label={t(...look.label)} variant={look.variant} />
        <span className="flex grow items-center gap-4 text-caption text-text-muted">
          <Icon name={payer.icon} size={14} />
          {payer.label(t)}
        </span>
        {receiptId && <ReceiptButton share={share} />}
        <ShareActions mayConfirm={mayConfirm} of={of} share={share} />
      </div>
      {paidAt && (
        <p className="flex items-center gap-6 text-caption text-text-muted">
          <Icon name="event" size={14} />
          {t('تاریخ پرداخت: ', 'Paid on: ', 'تاريخ الدفع: ')}
          {dayText(paidAt)}
        </p>
      )}
    </section>
  );
}

/** The payer says that it is paid; the manager says whether that is so. */
function ShareActions({ share, of, mayConfirm }: ShareCardProps) {
  const t = useTexts();
  const [busy, setBusy] = useState(false);
  // Undefined when nobody is signed in, which matches no payer below.
  const userId = useAtomValue(signedInUserProvider)?.userId;
  const mayPay = useAtomValue(permissionSetProvider).allows('building_transaction_unit_pay');
  const { id, mablagh, status, payerUserId } = share;
  const { buildingId, transactionId } = of;
  // Declaring is for the payer alone: the share is still pending, the user holds the pay
  // permission, and the share names that same user. Somebody who may confirm but is not the payer
  // falls through and gets no button for a pending share.
  if (status === 'pending' && mayPay && payerUserId !== null && payerUserId === userId) {
    // The declaration takes a list, so this one share is wrapped in an array, with the ids of its
    // building and transaction added beside its own.
    const declare = () => void openDeclaration([{ id, mablagh, buildingId, transactionId }]);
    return <AppButton icon="payments" label={declareText(t)} onPress={declare} size="sm" />;
  }
  // Every other status ends here without buttons. A payer who has just declared also sees none,
  // unless that person may confirm in this building.
  if (status !== 'waiting_confirmation' || !mayConfirm) return null;
  // The same store call as ConfirmAll, with a list of one. There is no question beforehand and no
  // success message; only a failure is reported.
  const confirm = async () => {
    setBusy(true);
    // The catch turns a failure into a toast and lets the await finish normally, so busy is
    // cleared on both outcomes without a try block.
    await confirmPayments([share], of).catch(showErrorToast);
    setBusy(false);
  };
  return (
    <>
      <AppButton
        icon="close"
        label={t('رد پرداخت', 'Reject payment', 'رفض الدفعة')}
        onPress={() => void openRejection(of, share)}
        size="sm"
        variant="ghost"
      />
      <AppButton icon="verified" label={confirmText()} loading={busy} onPress={() => void confirm()} size="sm" />
    </>
  );
}
