// The bank's fee. The server is asked what it comes to; what the person types counts more.
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { readAmount } from '#core/model/money.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/amount-field.tsx';
import { SelectField } from '#core/ui/select-field.tsx';
import { SwitchRow } from '#core/ui/switch-row.tsx';
import type { TransactionFee, TransactionForm } from '../../logic/form.ts';
import { fetchTransferFee, type TransferMethod } from '../../store/transfer-fee.ts';

export interface FeeFieldsProps {
  form: TransactionForm;
  currencyId: string;
  onChanged: (fee: TransactionFee | null) => void;
}

const restMs = 500;

export function FeeFields({ form, currencyId, onChanged }: FeeFieldsProps) {
  const t = useTexts();
  return (
    <>
      <SwitchRow
        onChanged={(on) => onChanged(on ? { text: '', edited: false } : null)}
        subtitle={t(
          'کارمزد را سرور حساب می‌کند؛ می‌توانی تغییرش بدهی.',
          'The fee is computed by the server; you can change it.',
          'يحسب الخادم العمولة؛ يمكنك تغييرها.',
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
  const language = useLanguage();
  const formatter = useAtomValue(currencyFormatterProvider);
  const isTransfer = form.type === 'enteghal';
  const [chosenMethod, setChosenMethod] = useState<TransferMethod>('card');
  const method = isTransfer ? chosenMethod : 'card';
  const estimate = useFeeEstimate(form.amountText, method, fee, (text) => onChanged({ text, edited: false }));
  const about = estimate && localizedDigits(formatter.format(readAmount(estimate), currencyId), language);
  return (
    <>
      {isTransfer && (
        <SelectField<TransferMethod>
          label={t('روش انتقال', 'Transfer method', 'طريقة التحويل')}
          onChanged={(next) => {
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
      <AmountField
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

/** The server's estimate for what is entered now; an answer for an earlier amount or method is dropped. */
function useFeeEstimate(
  amountText: string,
  method: TransferMethod,
  { edited }: TransactionFee,
  onEstimated: (text: string) => void,
) {
  const [estimate, setEstimate] = useState<{ text: string; asked: string }>();
  const asked = `${amountText} ${method}`;
  // An edited transaction comes with its fee: nothing is asked until something changes.
  const [settled, setSettled] = useState(edited ? asked : undefined);
  const take = useEffectEvent((text: string) => {
    setEstimate({ text, asked });
    if (!edited) onEstimated(text);
  });
  useEffect(() => {
    if (asked === settled || !(readAmount(amountText) > 0)) return;
    let current = true;
    const timer = setTimeout(async () => {
      const text = await fetchTransferFee(amountText, method);
      if (!current) return;
      setSettled(asked);
      if (text) take(text);
    }, restMs);
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [amountText, method, asked, settled]);
  return estimate?.text;
}
