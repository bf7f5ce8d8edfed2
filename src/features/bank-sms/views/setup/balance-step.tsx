// Offers to set the account to what its bank stated last.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { Amount, usePlainMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import type { StatedBalance } from '../../logic/review.ts';
import { setLatestBalance } from '../../store/record.ts';

/**
 * Shows the balance stated by the bank and asks whether the account should be set to it. Agreeing
 * stores it through setLatestBalance and then moves on; declining moves on at once. The flow goes
 * ahead even when storing reports a failure, so this step does not hold up the rest.
 */
export interface BalanceStepProps {
  accountId: string;
  balance: StatedBalance;
  onNext: () => void;
}

export function BalanceStep({ accountId, balance, onNext }: BalanceStepProps) {
  const t = useTexts();
  const money = usePlainMoney();
  const [busy, setBusy] = useState(false);
  // Made once per mount and kept over re-renders, so each call from this step carries the same
  // operation id. Calling newId inside match would give every call a new one.
  const [opId] = useState(newId);
  // A result that is not ok brings a toast pointing to the account page, and onNext still follows.
  // Busy is not set back after the call, because moving on replaces this step.
  const match = async () => {
    setBusy(true);
    const { ok } = await setLatestBalance(opId, accountId, balance);
    if (!ok) {
      showToast({
        kind: 'danger',
        title: t(
          'تنظیمِ موجودی انجام نشد؛ بعداً از صفحه‌ی حساب امتحان کن.',
          'Couldn’t set the balance; try later from the account page.',
          'تعذّر ضبط الرصيد؛ جرّب لاحقًا من صفحة الحساب.',
        ),
      });
    }
    onNext();
  };
  return (
    <FlowQuestion
      body={t(
        'طبقِ آخرین پیامکِ بانک، مانده‌ی این حساب این است:',
        'According to the latest bank SMS, this account’s balance is:',
        'حسب آخر رسالة من البنك، رصيد هذا الحساب هو:',
      )}
      busy={busy}
      icon="account_balance_wallet"
      scene={{ name: 'safeWallet', share: 0.2 }}
      label={t('موجودی را همین کن', 'Set the balance', 'اضبط الرصيد')}
      labelIcon="price_change"
      onAnswer={() => void match()}
      onOther={onNext}
      otherLabel={t('دست نزن', 'Leave it', 'اتركه')}
      title={t(
        'موجودی را با آخرین پیامک یکی کنم؟',
        'Match the balance to the latest SMS?',
        'هل أطابق الرصيد مع آخر رسالة؟',
      )}
    >
      <ShadowPanel>
        <p className="text-center text-headline font-black">
          <Amount text={money.own(balance.amount, balance.currencyId)} />
        </p>
      </ShadowPanel>
    </FlowQuestion>
  );
}
