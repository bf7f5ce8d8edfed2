// Sets a balance right that the recorded transactions do not explain.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { justAfter } from '#core/model/account-balance.ts';
import { newId } from '#core/model/ids.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { AmountStyle } from '#core/model/money-writer.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Amount, currencyRatesProvider, displayCurrencyProvider, usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { ApiException, dataOrThrow } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { closingOf, isBigBalanceChange, movedFrom } from '../logic/balance.ts';
import { fieldCurrencyOf, fieldTextOf, heldOfField } from '../logic/money-field.ts';
import { type Adjustment, adjustBalance } from '../store/adjust-balance.ts';
import { heldByAccountProvider } from '../store/balances.ts';
import { MissedTransactionTip } from './missed-transaction-tip.tsx';

/** Completes with true when the balance was corrected. */
export const showBalanceCorrectionSheet = (account: HesabBanki) =>
  showAppSheet<true>(() => <BalanceCorrectionSheet account={account} />);

/**
 * Undoes a correction by setting the earlier amounts again. It is a separate operation, hence the
 * new id, and it passes no `asOf`, since `before` is the balance at opening and not one of a
 * chosen day.
 */
async function takeBack(accountId: string, before: Pick<Adjustment, 'rials' | 'own'>) {
  const result = await adjustBalance({ opId: newId(), accountId, ...before });
  // The undo action does not wait for this function, so a failure has to be reported here.
  if (!result.ok) showErrorToast(new ApiException(result.error));
}

/**
 * Two amounts run side by side: `balance`, fixed at opening, and `held`, the same balance less
 * what moved after `asOf`. With a balance of 1000 of which 200 came later, `held` is 800. Typing
 * 900 gives a `change` of 100, so the confirmation speaks of 1000 to 1100, the save sends 900 with
 * its moment, and the undo sends 1000. The account must have an entry in the map of balances, or
 * the first render throws.
 */
function BalanceCorrectionSheet({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const close = useCloseSheet();
  const money = usePlainMoney();
  // Read live, unlike the balance: when the list arrives or changes, `held` is worked out again.
  const transactions = useAtomValue(collections.transaction.listProvider) ?? [];
  const rates = useAtomValue(currencyRatesProvider);
  // With what waits for the server: it goes there before the correction does.
  const [{ amount: balance, currencyId }] = useState(useAtomValue(heldByAccountProvider).get(account.id)!);
  // The field may use another currency than the account. `balance`, `held`, `target` and `change`
  // are all in `currencyId`; the text of the field alone is in this one.
  const fieldCurrencyId = fieldCurrencyOf(currencyId, useAtomValue(displayCurrencyProvider));
  // Undefined until something is typed, which differs from an emptied field: that is an empty
  // string and counts as missing.
  const [typed, setTyped] = useState<string>();
  // Given as a function so that the clock is read once, at opening, and not on each render.
  const [asOf, setAsOf] = useState(() => new Date(now()));

  // By what is recorded, at the moment that is asked about.
  const held = balance - movedFrom(account, justAfter(asOf.toISOString()), transactions, rates);
  const heldText = fieldTextOf(held, fieldCurrencyId);
  // Until something is typed the field follows `held`, so another date also changes the amount
  // shown. Once typed, the text stays and the date moves only `held` and `change`.
  const text = typed ?? heldText;
  const untouched = text === heldText;
  // An untouched field takes `held` itself instead of reading its text back, so whatever the text
  // leaves out, such as the sign, cannot turn into a change.
  const target = untouched ? held : heldOfField(text, fieldCurrencyId);
  const change = target - held;
  const write = (amount: number, style?: AmountStyle) => money.own(amount, currencyId, style);
  // A rial account sends its amount as `rials` alone. Any other sends its value in rials and the
  // amount in its own currency; if no rial value is found, `rials` is 0 and `own` still carries
  // the amount.
  const sent = (amount: number) => ({
    rials: rates.inRials(amount, currencyId) ?? 0,
    own: currencyId === rialCurrencyId ? undefined : amount,
  });
  // The key is made of the two things a person can set here, the amount and the moment, so
  // changing either gives another key.
  const opId = useAttempt(`${target} ${asOf.getTime()}`);

  const confirmBigChange = () => {
    // Speaks of the present balance, not of the one at the chosen date: the change made there is
    // added to today's amount.
    const [from, to] = [write(balance), write(balance + change)];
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
    // The question is asked only for a big change. Declining it returns `notYet` before anything
    // is sent.
    if (isBigBalanceChange(balance, change) && !(await confirmBigChange())) return notYet;
    return dataOrThrow(await adjustBalance({ opId, accountId: account.id, ...sent(target), asOf, signal }));
  };
  const sayCorrected = () => {
    tick('light');
    showUndoMessage({
      text: t('موجودی حساب به‌روزرسانی شد', 'Account balance updated', 'تم تحديث رصيد الحساب'),
      icon: 'check_circle',
      tone: 'neutral',
      // `balance` was fixed when the sheet opened, so this is still the amount from before the
      // correction.
      onAction: () => void takeBack(account.id, sent(balance)),
    });
  };

  return (
    <FormSheet
      missing={[text === '' && t('موجودی صحیح', 'Correct balance', 'الرصيد الصحيح')]}
      onSaved={sayCorrected}
      save={save}
      title={t('اصلاح موجودی حساب', 'Correct account balance', 'تصحيح رصيد الحساب')}
    >
      <MoneyField
        currencyId={fieldCurrencyId}
        label={t('موجودی صحیح', 'Correct balance', 'الرصيد الصحيح')}
        onChanged={setTyped}
        // A balance below zero shows its sign until another one is typed.
        tone={untouched && held < 0 ? 'expense' : 'neutral'}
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
          <Amount text={write(balance)} />
          {t(' • تغییر: ', ' • change: ', ' • التغيير: ')}
          <Amount text={write(change, { signed: true })} />
        </p>
      )}
      {/* No bank writes about cash. */}
      {text !== '' && change !== 0 && account.noe !== 'cash' && <MissedTransactionTip onLeave={close} />}
    </FormSheet>
  );
}
