// The form field by which a record chooses its account.
import { useAtomValue } from 'jotai';
import { RecordPickerField } from '#core/ui/fields/record-picker-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { detectBank } from '../logic/banks.ts';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { BankLogo } from './bank-logo.tsx';
import { pickAccount } from './pick-account.tsx';

export interface AccountPickerFieldProps {
  /** The id of the chosen account. */
  value: string | null;
  onChanged: (accountId: string) => void;
  label: string;
  /** The account at the other end, which is not offered. */
  except?: string | null;
  required?: boolean;
}

export function AccountPickerField({ value, onChanged, label, except, required }: AccountPickerFieldProps) {
  const account = useAtomValue(bankAccountsByIdProvider).get(value ?? '');
  return (
    <RecordPickerField
      face={
        account ? (
          <BankLogo bank={detectBank(account.bank)} size={20} />
        ) : (
          <Icon className="text-(--field-icon)" name="account_balance_wallet" size={22} />
        )
      }
      label={label}
      onChanged={onChanged}
      pick={() => pickAccount({ title: label, selectedId: value, except })}
      required={required}
      text={account?.name}
    />
  );
}
