// The second amount of a transfer between an account of dollars and one of tomans.
import { useAtomValue } from 'jotai';
import { formatNumber } from '#core/model/format.ts';
import { isHomeCurrency, readAmount } from '#core/model/money.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import type { Exchange } from '../../logic/exchange.ts';

export interface ExchangedFieldProps {
  /**
   * The account whose amount is asked for here, with its currency and the direction: the label
   * asks what arrived when isArriving is true, otherwise what left.
   */
  exchange: Exchange;
  /** What was typed for the other account. */
  amount: { readonly text: string; readonly currencyId: string };
  /**
   * The text for this account, in the currency of exchange. It may stay empty: the note under the
   * field says which rate counts then.
   */
  value: string;
  onChanged: (text: string) => void;
}

export function ExchangedField({ exchange, amount, value, onChanged }: ExchangedFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const rates = useAtomValue(currencyRatesProvider);
  const { account, currencyId, isArriving } = exchange;
  // The typed amount converted into this account's currency. It serves as placeholder only and
  // never gets into value, so a usual amount that is merely shown is not passed to onChanged. Zero
  // or no result leaves the placeholder out; the home currency shows no decimals, another one two.
  const usual = rates.convert(readAmount(amount.text), amount.currencyId, currencyId);
  return (
    <MoneyField
      currencyId={currencyId}
      label={
        isArriving
          ? t(`به «${account.name}» چقدر رسید؟`, `How much reached “${account.name}”?`, `كم وصل إلى «${account.name}»؟`)
          : t(`از «${account.name}» چقدر کم شد؟`, `How much left “${account.name}”?`, `كم خرج من «${account.name}»؟`)
      }
      note={t(
        'اگر خالی بماند، نرخ همان روز حساب می‌شود.',
        'Left empty, the rate of that day counts.',
        'إن بقي فارغًا يُحسب بسعر ذلك اليوم.',
      )}
      onChanged={onChanged}
      placeholder={usual ? formatNumber(usual, { decimals: isHomeCurrency(currencyId) ? 0 : 2, language }) : undefined}
      tone="transfer"
      value={value}
    />
  );
}
