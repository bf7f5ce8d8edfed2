// An amount was typed before a dollar account was chosen: it may be meant in dollars.
import { useAtomValue } from 'jotai';
import { isHomeCurrency } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ownCurrencyOf, type TransactionForm } from '../../logic/form.ts';

/**
 * Offers to switch the amount to the chosen account's own currency, and draws nothing when there
 * is no reason to ask. Pressing only passes the currency id to onChosen; the owner of the form
 * makes the change.
 */
export interface AccountCurrencyOfferProps {
  form: TransactionForm;
  currencyId: string;
  accounts: readonly HesabBanki[];
  onChosen: (currencyId: string) => void;
}

export function AccountCurrencyOffer({ form, currencyId, accounts, onChosen }: AccountCurrencyOfferProps) {
  const t = useTexts();
  const formatter = useAtomValue(currencyFormatterProvider);
  const account = accounts.find(({ id }) => id === form.accountId);
  const own = account ? ownCurrencyOf(account) : null;
  // Asks only while the amount is still in the home currency and the account has one of its own.
  // Once the owner takes over the offered foreign currency, this condition ends the offer by
  // itself.
  if (!own || !isHomeCurrency(currencyId)) return null;
  const name = formatter.nameOf(own);
  return (
    <div className="pt-6">
      <AppButton
        icon="currency_exchange"
        label={t(`مبلغ به ${name} است؟`, `Is the amount in ${name}?`, `هل المبلغ بـ${name}؟`)}
        onPress={() => onChosen(own)}
        size="xs"
        variant="link"
      />
    </div>
  );
}
