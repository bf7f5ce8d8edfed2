// Sets a balance right that the recorded transactions do not explain.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { justAfter } from '#core/model/account-balance.ts';
import { newId } from '#core/model/ids.ts';
import { wholeRials } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import {
  Amount,
  currencyFormatterProvider,
  currencyRatesProvider,
  displayCurrencyProvider,
  usePlainMoney,
} from '#core/money/index.ts';
import { ApiException, dataOrThrow } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { showAppSheet, showConfirmSheet, useCloseSheet } from '#core/ui/messages/overlays.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { closingOf, isBigBalanceChange, movedFrom } from '../logic/balance.ts';
import { fieldTextOf } from '../logic/money-field.ts';
import { adjustBalance } from '../store/adjust-balance.ts';
import { accountBalancesProvider } from '../store/balances.ts';
import { MissedTransactionTip } from './missed-transaction-tip.tsx';

export const showBalanceCorrectionSheet = (account: HesabBanki) =>
  showAppSheet(() => <BalanceCorrectionSheet account={account} />);

async function takeBack(accountId: string, before: number) {
  const result = await adjustBalance({ opId: newId(), accountId, rials: before });
  if (!result.ok) showErrorToast(new ApiException(result.error));
}

function BalanceCorrectionSheet({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const close = useCloseSheet();
  const displayCurrencyId = useAtomValue(displayCurrencyProvider);
  const unit = useAtomValue(currencyFormatterProvider).symbolOf(displayCurrencyId);
  const money = usePlainMoney();
  const transactions = useAtomValue(collections.transaction.listProvider) ?? [];
  const rates = useAtomValue(currencyRatesProvider);
  // With what waits for the server: it goes there before the correction does.
  const [balance] = useState(useAtomValue(accountBalancesProvider).get(account.id) ?? 0);
  const [typed, setTyped] = useState<string>();
  const [asOf, setAsOf] = useState(() => new Date(now()));

  // By what is recorded, at the moment that is asked about.
  const held = balance - movedFrom(account.id, justAfter(asOf.toISOString()), transactions, rates);
  const heldText = fieldTextOf(held, displayCurrencyId);
  const text = typed ?? heldText;
  const untouched = text === heldText;
  const target = untouched ? held : wholeRials(text, displayCurrencyId);
  const change = target - held;
  const opId = useAttempt(`${target} ${asOf.getTime()}`);

  const confirmBigChange = () => {
    const [from, to] = [money.ofRials(balance), money.ofRials(balance + change)];
    return showConfirmSheet({
      title: t('این تغییرِ بزرگی است', 'That’s a big change', 'هذا تغيير كبير'),
      message: t(
        `موجودی از ${from} به ${to} تغییر می‌کند. مطمئنی؟`,
        `The balance will change from ${from} to ${to}. Are you sure?`,
        `سيتغير الرصيد من ${from} إلى ${to}. هل أنت متأكد؟`,
      ),
      confirmLabel: t('بله، ثبت کن', 'Yes, apply it', 'نعم، طبّق'),
      icon: 'price_change',
    });
  };

  const save = async (signal: AbortSignal) => {
    if (isBigBalanceChange(balance, change) && !(await confirmBigChange())) return notYet;
    return dataOrThrow(await adjustBalance({ opId, accountId: account.id, rials: target, asOf, signal }));
  };
  const sayCorrected = () => {
    tick('light');
    showUndoMessage({
      text: t('موجودی حساب به‌روزرسانی شد', 'Account balance updated', 'تم تحديث رصيد الحساب'),
      icon: 'check_circle',
      tone: 'neutral',
      onAction: () => void takeBack(account.id, balance),
    });
  };

  return (
    <FormSheet
      missing={[text === '' && t('موجودی صحیح', 'Correct balance', 'الرصيد الصحيح')]}
      onSaved={sayCorrected}
      save={save}
      title={t('اصلاح موجودی حساب', 'Correct account balance', 'تصحيح رصيد الحساب')}
    >
      <AmountField
        label={t('موجودی صحیح', 'Correct balance', 'الرصيد الصحيح')}
        onChanged={setTyped}
        // A balance below zero shows its sign until another one is typed.
        tone={untouched && held < 0 ? 'expense' : 'neutral'}
        unit={unit}
        value={text}
      />
      <DateField
        label={t('این موجودی مالِ چه تاریخیه؟', 'Balance as of', 'تاريخ هذا الرصيد')}
        onChanged={(day) => setAsOf(closingOf(day, now()))}
        value={asOf}
      />
      <p className="text-caption text-text-muted">
        {t(
          'این مقدار مستقیماً جایگزین موجودی فعلی حساب می‌شود؛ برای وقتی که وارد کردن تراکنش‌های سابقه‌ای موجودی را نادرست کرده باشد.',
          'This value directly replaces the account’s current balance; use it when importing historical transactions has left the balance wrong.',
          'تحل هذه القيمة مباشرةً محل الرصيد الحالي للحساب؛ استخدمها عندما يؤدي استيراد المعاملات القديمة إلى رصيد غير صحيح.',
        )}
      </p>
      {text !== '' && (
        <p className={`text-caption font-semibold ${change === 0 ? 'text-text-muted' : 'text-primary'}`}>
          {t('موجودی فعلی: ', 'Current balance: ', 'الرصيد الحالي: ')}
          <Amount text={money.ofRials(balance)} />
          {t(' • تغییر: ', ' • change: ', ' • التغيير: ')}
          <Amount text={money.ofRials(change, { signed: true })} />
        </p>
      )}
      {text !== '' && change !== 0 && <MissedTransactionTip onLeave={close} />}
    </FormSheet>
  );
}
