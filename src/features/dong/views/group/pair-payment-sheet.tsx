// Says that a member paid the person, or the other way round: all that is open between them, or a part of it.
import { amountText, readAmount } from '#core/model/money.ts';
import { RialField } from '#core/money/rial-field.tsx';
import { usePlainRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { settleWith } from '../../store/changes.ts';
import type { PairBalance } from '../../store/settling.ts';
import { askAboutIncome, tellPaid } from '../paid-back.ts';
import { nameOf } from '../texts.ts';

/**
 * The sign of net gives the direction throughout: above 0 the member pays the person, below 0 the
 * person pays the member. The title, the save label and what follows the saving all turn on it,
 * while the amount typed is always positive.
 */
export function PairPaymentSheet({ pair: { member, net } }: { pair: PairBalance }) {
  const t = useTexts();
  const rials = usePlainRials();
  const whole = Math.abs(net);
  // The field starts with the full open amount, so saving without typing settles everything.
  const [text, setText] = useFormState(amountText(whole));
  const [name, amount] = [nameOf(t, member), readAmount(text)];
  // Together with the test in the form, the amount must lie above 0 and at most at the whole. With
  // 500 open, 600 and 0 block the saving, 500 settles all, and 200 leaves 300. Writing that test
  // as not greater than 0 also refuses NaN.
  const isTooMuch = amount > whole;
  const label = t('مبلغ', 'Amount', 'المبلغ');
  return (
    <FormSheet
      missing={[(isTooMuch || !(amount > 0)) && label]}
      needsServer
      onSaved={() => {
        // When the person was the one who paid, tellPaid takes over and the rest is skipped: the
        // question about income belongs only to money received.
        if (net < 0) return void tellPaid(amount, name);
        // Only the exact whole counts as settled; any smaller amount is merely recorded, as a part
        // stays open.
        const title =
          amount === whole ? t('تسویه شد', 'Settled', 'تمت التسوية') : t('ثبت شد', 'Recorded', 'تم التسجيل');
        showToast({ kind: 'success', title });
        void askAboutIncome(amount);
      }}
      save={() => settleWith(member, net, amount)}
      saveLabel={net > 0 ? t('گرفتم', 'Received', 'استلمت') : t('دادم', 'Paid', 'دفعت')}
      title={
        net > 0
          ? t(`از ${name} چقدر گرفتی؟`, `How much did ${name} give you?`, `كم استلمت من ${name}؟`)
          : t(`به ${name} چقدر دادی؟`, `How much did you give ${name}?`, `كم دفعت لـ${name}؟`)
      }
    >
      <RialField autofocus label={label} onChanged={setText} required value={text} />
      <p className={`text-caption ${isTooMuch ? 'text-danger' : 'text-text-muted'}`}>
        {isTooMuch
          ? t(
              `میان تو و ${name} فقط ${rials(whole)} مانده است.`,
              `Only ${rials(whole)} is open between you and ${name}.`,
              `بقي بينك وبين ${name} ${rials(whole)} فقط.`,
            )
          : amount === whole
            ? t(
                `همه‌ی سهم‌های باز میان تو و ${name} تسویه می‌شود.`,
                `All open shares between you and ${name} are settled.`,
                `تُسوّى كل الحصص المفتوحة بينك وبين ${name}.`,
              )
            : t(
                `بعد از این ${rials(whole - amount)} می‌ماند.`,
                `${rials(whole - amount)} is left after this.`,
                `يبقى بعد ذلك ${rials(whole - amount)}.`,
              )}
      </p>
    </FormSheet>
  );
}
