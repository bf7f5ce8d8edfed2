// Sets a balance right that the recorded transactions do not explain.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { wholeRials } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyFormatterProvider, displayCurrencyProvider } from '#core/money/index.ts';
import { ApiException } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AmountField } from '#core/ui/amount-field.tsx';
import { SaveCancelBar } from '#core/ui/button-pair.tsx';
import { DateField } from '#core/ui/date-field.tsx';
import { AppSheetFrame, showActionSheet, showAppSheet, useCloseSheet } from '#core/ui/overlays.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { showErrorToast } from '#core/ui/toast.tsx';
import { showUndoMessage } from '#core/ui/undo.tsx';
import { closingOf, isBigBalanceChange, movedSince } from '../logic/balance.ts';
import { fieldTextOf } from '../logic/money-field.ts';
import { adjustBalance } from '../store/adjust-balance.ts';
import { accountBalancesProvider } from '../store/balances.ts';
import { useRials } from './rial-amount.tsx';

export const showBalanceCorrectionSheet = (account: HesabBanki) =>
  showAppSheet(() => <BalanceCorrectionSheet account={account} />);

async function takeBack(accountId: string, before: number) {
  const result = await adjustBalance({ accountId, rials: before });
  if (!result.ok) showErrorToast(new ApiException(result.error));
}

function BalanceCorrectionSheet({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const close = useCloseSheet();
  const displayCurrencyId = useAtomValue(displayCurrencyProvider);
  const unit = useAtomValue(currencyFormatterProvider).symbolOf(displayCurrencyId);
  const textOf = useRials();
  const transactions = useAtomValue(collections.transaction.listProvider) ?? [];
  // With what waits for the server: it goes there before the correction does.
  const [balance] = useState(useAtomValue(accountBalancesProvider).get(account.id) ?? 0);
  const [typed, setTyped] = useState<string>();
  const [asOf, setAsOf] = useState(() => new Date(now()));
  const [saving, setSaving] = useState(false);
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  // By what is recorded, at the moment that is asked about.
  const held = balance - movedSince(account.id, asOf, transactions);
  const heldText = fieldTextOf(held, displayCurrencyId);
  const text = typed ?? heldText;
  const untouched = text === heldText;
  const target = untouched ? held : wholeRials(text, displayCurrencyId);
  const change = target - held;

  const confirmBigChange = async () => {
    const [from, to] = [textOf(balance), textOf(balance + change)];
    const answer = await showActionSheet({
      title: t('این تغییرِ بزرگی است', 'That’s a big change', 'هذا تغيير كبير'),
      message: t(
        `موجودی از ${from} به ${to} تغییر می‌کند. مطمئنی؟`,
        `The balance will change from ${from} to ${to}. Are you sure?`,
        `سيتغير الرصيد من ${from} إلى ${to}. هل أنت متأكد؟`,
      ),
      options: [
        {
          key: 'ok',
          label: t('بله، ثبت کن', 'Yes, apply it', 'نعم، طبّق'),
          icon: 'price_change',
          tone: 'primary',
        },
      ],
    });
    return answer === 'ok' && isShown.current;
  };

  const save = async () => {
    if (isBigBalanceChange(balance, change) && !(await confirmBigChange())) return;
    setSaving(true);
    const result = await adjustBalance({
      accountId: account.id,
      rials: target,
      asOf,
      isWanted: () => isShown.current,
    });
    if (!isShown.current) return;
    setSaving(false);
    if (!result.ok) return showErrorToast(new ApiException(result.error));
    tick('light');
    showUndoMessage({
      text: t('موجودی حساب به‌روزرسانی شد', 'Account balance updated', 'تم تحديث رصيد الحساب'),
      icon: 'check_circle',
      tone: 'neutral',
      onAction: () => void takeBack(account.id, balance),
    });
    close();
  };

  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar onCancel={() => close()} onSave={() => void save()} saveEnabled={text !== ''} saving={saving} />
      }
      title={t('اصلاح موجودی حساب', 'Correct account balance', 'تصحيح رصيد الحساب')}
    >
      <div className="flex flex-col gap-10">
        <AmountField
          label={`${t('موجودی صحیح', 'Correct balance', 'الرصيد الصحيح')} (${unit})`}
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
            <span className="[unicode-bidi:isolate]">{textOf(balance)}</span>
            {t(' • تغییر: ', ' • change: ', ' • التغيير: ')}
            <span className="[unicode-bidi:isolate]">
              {change > 0 && '+'}
              {textOf(change)}
            </span>
          </p>
        )}
      </div>
    </AppSheetFrame>
  );
}
