// What all accounts hold together. Changes that the server does not know yet count already.
import { useAtomValue } from 'jotai';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import { amountFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { fitText } from '#core/ui/fit-text.ts';
import { Amount, bankAccountsProvider, pendingBalanceProvider } from '#features/transactions/index.ts';

export function BalanceCard() {
  const t = useTexts();
  const formatter = useAtomValue(amountFormatterProvider);
  const accounts = useAtomValue(bankAccountsProvider);
  const pending = useAtomValue(pendingBalanceProvider);
  const total = accounts.reduce((sum, account) => sum + readAmount(account.mojodi), pending);
  const text = formatter.formatConverted(total, rialCurrencyId);
  return (
    <section className="rounded-24 bg-linear-to-bl from-hero-start to-hero-end p-20 text-on-hero shadow-raised">
      <h2 className="text-label opacity-85">{t('موجودی کل حساب‌ها', 'Total balance', 'إجمالي رصيد الحسابات')}</h2>
      <p className="pt-8 text-headline">
        <span className="block" key={text} ref={fitText}>
          <Amount text={text} />
        </span>
      </p>
    </section>
  );
}
