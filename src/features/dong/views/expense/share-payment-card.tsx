// One share that the person owes, and the payment of it, at once or bit by bit.
import { useEffect, useEffectEvent, useState } from 'react';
import { isOpen, remainingOf } from '#core/model/dong/standing.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { DongExpense, DongShare } from '#core/model/records/dong.ts';
import { roundAway } from '#core/model/round.ts';
import { words } from '#core/model/words.ts';
import { Amount } from '#core/money/index.ts';
import { RialField } from '#core/money/rial-field.tsx';
import { usePlainRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { payShare } from '../../store/changes.ts';
import { tellPaid } from '../paid-back.ts';

/**
 * The share must belong to the expense: the payment is sent with both, and the expense gives the
 * title for the message afterwards.
 */
interface SharePaymentCardProps {
  expense: DongExpense;
  share: DongShare;
  creditorName: string;
  mayPay: boolean;
  /** Where shares of several expenses stand side by side. */
  title?: string | undefined;
}

/**
 * A payment counts as done when the recorded sum shows it, not when the call returns. PaymentEntry
 * reports the amount through onSent, the card notes which sum that should lead to, and a share
 * that arrives with that sum clears the field and tells of the payment. The state lives here
 * because PaymentEntry goes away once the share is settled, and the message is still due then.
 */
export function SharePaymentCard({ expense, share, creditorName, mayPay, title }: SharePaymentCardProps) {
  const t = useTexts();
  const rials = usePlainRials();
  const remaining = remainingOf(share);
  const { mablagh, mablaghPardakhtShode } = share;
  // All that is left, until somebody types: what they typed stays, whatever is recorded meanwhile. After a payment it is empty,
  // so that another tap does not pay the rest.
  const [typed, setTyped] = useState<string>();
  /** The payment that was sent last, with what is paid in all once it has arrived, also when its answer is lost. */
  const [sent, setSent] = useState<{ readonly amount: number; readonly reaches: number }>();
  // With 100,000 paid and 50,000 sent, reaches is 150,000. A share that comes back with 150,000 or
  // more makes this 50,000; until then it is undefined. More is accepted because other payments
  // may have been recorded in between.
  const arrived = sent && mablaghPardakhtShode >= sent.reaches ? sent.amount : undefined;
  // An effect event sees the latest title without making the effect depend on it. Forgetting what
  // was sent turns arrived back to undefined, so the same payment is not told again and a later
  // one of the same amount is noticed.
  const followUp = useEffectEvent((amount: number) => {
    setSent(undefined);
    setTyped('');
    void tellPaid(amount, expense.title);
  });
  // Depends on arrived alone, so other changes of the share or the expense don't run it.
  useEffect(() => {
    if (arrived !== undefined) followUp(arrived);
  }, [arrived]);
  return (
    <section className="capped-growth flex flex-col gap-10 rounded-16 border border-border p-14">
      {title && <h3 className="text-title-small font-bold">{title}</h3>}
      <div className="flex flex-wrap items-end justify-between gap-x-12 gap-y-4">
        <p className="text-caption text-text-muted">
          {t('بدهی به', 'Owe to', 'عليك لـ')}
          <span className="block text-body font-bold text-text">{creditorName}</span>
        </p>
        <p className="text-end text-caption text-text-muted">
          {t(...words.remaining)}
          <Amount
            className={`block text-body font-black ${isOpen(share) ? 'text-danger' : 'text-success'}`}
            text={rials(remaining)}
          />
        </p>
      </div>
      <ProgressTrack color={colorOf('success')} height={6} value={mablagh > 0 ? mablaghPardakhtShode / mablagh : 0} />
      <p className="flex flex-wrap justify-between gap-x-12 text-caption text-text-muted">
        <span>
          {t('پرداخت‌شده', 'Paid', 'المدفوع')}: <Amount className="text-success" text={rials(mablaghPardakhtShode)} />
        </span>
        <span>
          {t('مبلغ کل', 'Total amount', 'المبلغ الإجمالي')}: <Amount text={rials(mablagh)} />
        </span>
      </p>
      {!isOpen(share) ? (
        <p className="flex items-center justify-center gap-6 text-body font-bold text-success">
          <Icon name="check_circle" size={16} />
          {t('تسویه‌شده', 'Settled', 'مُسوّى')}
        </p>
      ) : (
        mayPay && (
          <PaymentEntry
            expense={expense}
            onSent={(amount) => setSent({ amount, reaches: mablaghPardakhtShode + amount })}
            onTyped={setTyped}
            remaining={remaining}
            share={share}
            typed={typed}
          />
        )
      )}
    </section>
  );
}

/**
 * The text is held by the card, so this part reports each change and gets the text back as typed.
 */
interface PaymentEntryProps {
  expense: DongExpense;
  share: DongShare;
  remaining: number;
  /** Undefined for all that is left. */
  typed: string | undefined;
  /**
   * Undefined puts the field back to all that is left, which then follows the share; an empty text
   * leaves it empty.
   */
  onTyped: (text: string | undefined) => void;
  /**
   * Called before the payment is sent, so it does not mean that the payment succeeded.
   */
  onSent: (amount: number) => void;
}

/**
 * Takes an amount above zero and up to what remains; outside that the button is disabled, and too
 * much also gets a note. Half of an odd remainder is rounded to whole rials, as 75,001 / 2 is
 * 37,500.5. The whole part is inert while sending, so neither the amount nor the button can be
 * used a second time.
 */
function PaymentEntry({ expense, share, remaining, typed, onTyped, onSent }: PaymentEntryProps) {
  const t = useTexts();
  // It has to be ?? here: with || the emptied field would fill up with the rest again after a
  // payment.
  const text = typed ?? amountText(remaining);
  const { busy, save, cancel } = useSaving();
  const amount = readAmount(text);
  // Whoever closes the sheet while it is sending wants no payment that is recorded afterwards.
  const stopSending = useEffectEvent(cancel);
  // With no dependencies the cleanup belongs to unmounting and not to each render, and the effect
  // event reaches the cancel of the latest render rather than the first.
  useEffect(() => () => stopSending(), []);
  return (
    <div className="flex flex-col gap-10" inert={busy}>
      <RialField
        label={t('مبلغ پرداخت', 'Payment amount', 'مبلغ الدفع')}
        note={
          amount > remaining
            ? t('بیشتر از مانده‌ی سهمت است', 'More than what is left of your share', 'أكثر من المتبقي من حصتك')
            : null
        }
        onChanged={onTyped}
        value={text}
      />
      <div className="flex gap-8">
        <AppButton
          fullWidth
          label={t('نصف', 'Half', 'النصف')}
          onPress={() => onTyped(amountText(roundAway(remaining / 2)))}
          size="sm"
          variant="outline"
        />
        <AppButton
          fullWidth
          label={t('کل مانده', 'All remaining', 'كل المتبقي')}
          onPress={() => onTyped(undefined)}
          size="sm"
          variant="outline"
        />
      </div>
      <p className="flex items-start gap-5 text-caption text-text-muted">
        <Icon className="mt-2 shrink-0" name="info_outline" size={13} />
        {t(
          'لازم نیست همه را یک‌جا بپردازی؛ بخشی را الان بپرداز و بقیه را بعداً.',
          'You don’t have to pay it all at once; pay part now and the rest later.',
          'لا يلزم دفع المبلغ كله دفعة واحدة؛ ادفع جزءًا الآن والباقي لاحقًا.',
        )}
      </p>
      <AppButton
        disabled={amount <= 0 || amount > remaining}
        fullWidth
        glow
        icon="check"
        label={
          busy ? t('در حال ثبت…', 'Submitting…', 'جارٍ التسجيل…') : t('ثبت پرداخت', 'Submit payment', 'تسجيل الدفع')
        }
        loading={busy}
        onPress={() =>
          void save(
            (signal) => {
              // Noted before the call: if this waited for the answer, a call that fails after the
              // payment was recorded would leave nothing to compare the next sum with.
              onSent(amount);
              // The signal lets cancel stop the call. Success merely gives a tick, since emptying
              // the field and telling of the payment wait for the new sum.
              return payShare(expense, share, amount, signal);
            },
            () => tick('light'),
          )
        }
      />
    </div>
  );
}
