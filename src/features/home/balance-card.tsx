// What all accounts hold together, which a person among others can cover.
import { useAtom, useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { rialCurrencyId } from '#core/model/money.ts';
import { amountFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { fitText } from '#core/ui/fit-text.ts';
import { Icon } from '#core/ui/icon.tsx';
import { SkeletonBar } from '#core/ui/loading-skeleton.tsx';
import { accountsLoadingProvider, hideBalanceProvider, totalBalanceProvider } from '#features/accounts/index.ts';
import { Amount } from '#features/transactions/index.ts';

/**
 * Shows one total across the accounts, or dots in its place. Whether it is hidden lives in a
 * shared atom, not in the card, so whatever else reads that atom follows the same button. While
 * the accounts load, a grey bar stands where the amount will be, and the button already works.
 */
export function BalanceCard() {
  const t = useTexts();
  const formatter = useAtomValue(amountFormatterProvider);
  const total = useAtomValue(totalBalanceProvider);
  const loading = useAtomValue(accountsLoadingProvider);
  const [hidden, setHidden] = useAtom(hideBalanceProvider);
  // The number of dots is fixed, so they don't give away how long the amount is. The total is
  // handed to the formatter as an amount in rials.
  const text = hidden ? '••••••' : formatter.formatConverted(total, rialCurrencyId);
  // The button's label names what a press will do, while its icon shows the present state. Its
  // negative margin lets an area of 44 take up only 24 in the row. Keying the amount by its text
  // makes React mount a new span when the text changes, which runs the `fitText` ref again for the
  // new length.
  return (
    <section className="rounded-24 bg-linear-to-bl from-hero-start to-hero-end p-20 text-on-hero shadow-raised">
      <div className="flex items-center justify-between gap-8">
        <h2 className="text-label opacity-85">{t('موجودی کل حساب‌ها', 'Total balance', 'إجمالي رصيد الحسابات')}</h2>
        <Button
          aria-label={
            hidden
              ? t('نمایش مبلغ', 'Show amounts', 'إظهار المبالغ')
              : t('پنهان کردن مبلغ', 'Hide amounts', 'إخفاء المبالغ')
          }
          className="-m-10 grid size-44 shrink-0 place-items-center rounded-full"
          onPress={() => setHidden(!hidden)}
        >
          <Icon name={hidden ? 'visibility_off' : 'visibility'} size={20} />
        </Button>
      </div>
      <div className="pt-8 text-headline">
        {loading ? (
          <div className="opacity-30">
            <SkeletonBar height={28} width={180} />
          </div>
        ) : (
          <span className="block" key={text} ref={fitText}>
            <Amount text={text} />
          </span>
        )}
      </div>
    </section>
  );
}
