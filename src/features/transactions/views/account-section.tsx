// The account that gives or gets the money of something else that is written down, such as a deposit or a purchase. Closed,
// no transaction is recorded; open, none without an account.
import { useAtomValue } from 'jotai';
import { countedIn } from '#core/model/account-balance.ts';
import { isHomeCurrency, readAmount } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection, type CollapsibleSectionProps } from '#core/ui/cards/collapsible-section.tsx';
import { AccountPickerField, bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { type Booking, unchosen } from '../logic/booking.ts';

interface AccountSectionProps extends Pick<CollapsibleSectionProps, 'icon' | 'title' | 'subtitle'> {
  type: 'hazine' | 'daramad';
  money: { readonly amountText: string; readonly currencyId: string };
  /** With the account that is proposed; null while it is closed. */
  value: Booking | null;
  onChanged: (value: Booking | null) => void;
}

export function AccountSection({ type, money, value, onChanged, ...section }: AccountSectionProps) {
  const t = useTexts();
  const chosen = value ?? unchosen;
  return (
    <CollapsibleSection
      {...section}
      initiallyExpanded={value !== null}
      onToggled={(isOpen) => onChanged(isOpen ? unchosen : null)}
    >
      <div className="flex flex-col gap-12">
        <AccountPickerField
          label={t(...words.bankAccount)}
          onChanged={(accountId) => onChanged({ ...chosen, accountId })}
          required
          value={chosen.accountId}
        />
        <CategoryField
          onChanged={(categoryId) => onChanged({ ...chosen, categoryId })}
          type={type}
          value={chosen.categoryId}
        />
        <SumInAccount accountId={chosen.accountId} {...money} />
      </div>
    </CollapsibleSection>
  );
}

interface SumInAccountProps {
  accountId: string | null;
  amountText: string;
  currencyId: string;
}

/** What is counted in another money than the account, the person sees in that of the account. */
function SumInAccount({ accountId, amountText, currencyId }: SumInAccountProps) {
  const t = useTexts();
  const money = usePlainMoney();
  const account = useAtomValue(bankAccountsByIdProvider).get(accountId ?? '');
  const isItsOwn = !account || isHomeCurrency(currencyId) || countedIn(account) === currencyId;
  if (isItsOwn || !(readAmount(amountText) > 0)) return null;
  const sum = money.converted(amountText, currencyId);
  return (
    <p className="text-caption text-text-muted">
      {t(
        `در حساب حدود ${sum} ثبت می‌شود، به نرخ همان روز.`,
        `About ${sum} is recorded in the account, at the rate of that day.`,
        `يُسجَّل في الحساب نحو ${sum} بسعر ذلك اليوم.`,
      )}
    </p>
  );
}
