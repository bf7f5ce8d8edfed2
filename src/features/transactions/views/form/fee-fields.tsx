// The bank's fee. The server is asked what it comes to; what the person types counts more.
import { useEffect, useEffectEvent, useState } from 'react';
import { readAmount } from '#core/model/money.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import type { TransactionFee, TransactionForm } from '../../logic/form.ts';
import { type FeeQuestion, fetchTransferFee, type TransferMethod } from '../../store/transfer-fee.ts';

export interface FeeFieldsProps {
  form: TransactionForm;
  currencyId: string;
  onChanged: (fee: TransactionFee | null) => void;
}

/**
 * How long the entries must rest, in milliseconds, before the server is asked. Each change starts
 * the wait again, so typing 1000 quickly asks once and not four times.
 */
const restMs = 500;

/**
 * A fee of null means that the transaction has none. Switching on starts with an empty text that
 * is not edited, which lets the estimate fill it; switching off drops the fee and unmounts the
 * inner part together with its chosen method and its last answer.
 */
export function FeeFields({ form, currencyId, onChanged }: FeeFieldsProps) {
  const t = useTexts();
  return (
    <>
      <SwitchRow
        onChanged={(on) => onChanged(on ? { text: '', edited: false } : null)}
        subtitle={t(
          'کارمزد خودش حساب می‌شود؛ می‌توانی تغییرش بدهی.',
          'The fee is computed by the server; you can change it.',
          'تُحسب العمولة تلقائيًا؛ يمكنك تغييرها.',
        )}
        title={t('این تراکنش کارمزد دارد؟', 'Does this transaction have a fee?', 'هل لهذه المعاملة عمولة؟')}
        value={form.fee !== null}
      />
      {form.fee && <Fee currencyId={currencyId} fee={form.fee} form={form} onChanged={onChanged} />}
    </>
  );
}

function Fee({ fee, form, currencyId, onChanged }: FeeFieldsProps & { fee: TransactionFee }) {
  const t = useTexts();
  const money = usePlainMoney();
  const isTransfer = form.type === 'enteghal';
  const [chosenMethod, setChosenMethod] = useState<TransferMethod>('card');
  // Other types than a transfer offer no choice of method and are asked about as card. The chosen
  // one stays in state and counts again if the type goes back to transfer.
  const method = isTransfer ? chosenMethod : 'card';
  // An estimate is written into the form with edited false. That flag separates it from typed
  // text, which the field below reports with edited true.
  const estimate = useFeeEstimate({ amountText: form.amountText, method, currencyId }, fee, (text) =>
    onChanged({ text, edited: false }),
  );
  const about = estimate && money.own(estimate, currencyId);
  return (
    <>
      {isTransfer && (
        <SelectField<TransferMethod>
          label={t('روش انتقال', 'Transfer method', 'طريقة التحويل')}
          onChanged={(next) => {
            // Another method gives up the protection of a typed fee: with edited false the next
            // estimate may replace it. The text itself stays until such an estimate comes.
            setChosenMethod(next);
            onChanged({ ...fee, edited: false });
          }}
          options={[
            { value: 'card', label: t('کارت به کارت', 'Card to card', 'من بطاقة إلى بطاقة') },
            { value: 'paya', label: t('پایا', 'Paya', 'بايا') },
            { value: 'satna', label: t('ساتنا', 'Satna', 'ساتنا') },
          ]}
          value={method}
        />
      )}
      <MoneyField
        currencyId={currencyId}
        label={t('کارمزد', 'Fee', 'العمولة')}
        note={
          about &&
          t(
            `کارمزد این انتقال حدود ${about} می‌شود`,
            `The fee for this transfer is about ${about}`,
            `عمولة هذا التحويل نحو ${about}`,
          )
        }
        onChanged={(text) => onChanged({ text, edited: true })}
        value={fee.text}
      />
    </>
  );
}

/**
 * The server's estimate for what is entered now. A fee that was worked out for something else goes at once: nobody shall
 * save it with another amount.
 */
function useFeeEstimate(question: FeeQuestion, { text, edited }: TransactionFee, onEstimated: (text: string) => void) {
  const { amountText, method, currencyId } = question;
  // One string for the whole question, such as 1000,card,toman. An answer is kept with the string
  // it was asked for, so the two can be compared.
  const asked = [amountText, method, currencyId].join();
  // An edited transaction comes with its fee: nothing is asked until something changes.
  const [answer, setAnswer] = useState<{ asked: string; text?: string } | undefined>(edited ? { asked } : undefined);
  // This turns false in the very render in which the amount, method or currency changes, so the
  // note with the old estimate is gone before the effect runs.
  const isAnswered = answer?.asked === asked;
  // Being an effect event, it sees the newest edited flag and callback without making them
  // dependencies, so typing a fee does not restart the request. The answer is noted even when
  // nothing was found, or the same question would stay open; an edited fee gets the note only.
  const take = useEffectEvent((found: string | undefined) => {
    setAnswer({ asked, text: found });
    if (found && !edited) onEstimated(found);
  });
  // Clears the fee only if its text is exactly the last estimate and was not typed.
  const forget = useEffectEvent(() => {
    // What the person typed stays until there is something better.
    if (text && !edited && text === answer?.text) onEstimated('');
  });
  useEffect(() => {
    if (isAnswered) return;
    forget();
    // The comparison is negated so that an unreadable amount (NaN) ends here like zero does. It
    // stands after forget, so that emptying the amount still removes the old estimate.
    if (!(readAmount(amountText) > 0)) return;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const found = await fetchTransferFee({ amountText, method, currencyId });
      if (isWanted) take(found);
    }, restMs);
    // Both steps are needed: clearing the timer stops a question not yet sent, and the flag
    // discards the answer to one that is already under way.
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [isAnswered, amountText, method, currencyId]);
  return isAnswered ? answer.text : undefined;
}
