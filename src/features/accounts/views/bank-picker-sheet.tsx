// The list of banks, for records that name one without an account.
import { useTexts } from '#core/state/language.ts';
import { ItemPickerSheet } from '#core/ui/fields/item-picker-sheet.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { type BankType, bankName, bankTypes } from '../logic/banks.ts';
import { BankLogo } from './bank-logo.tsx';

/** Completes with the tapped bank, or with nothing. */
export const showBankPicker = (selected?: BankType): Promise<BankType | undefined> =>
  showAppSheet<BankType>(() => <BankPickerSheet selected={selected} />);

function BankPickerSheet({ selected }: { selected: BankType | undefined }) {
  const t = useTexts();
  return (
    <ItemPickerSheet
      onPicked={useCloseSheet()}
      options={bankTypes.map((bank) => ({
        value: bank,
        label: bankName(t, bank),
        leading: <BankLogo bank={bank} size={24} />,
      }))}
      selectedValue={selected}
      title={t('انتخاب بانک', 'Select bank', 'اختيار البنك')}
    />
  );
}
