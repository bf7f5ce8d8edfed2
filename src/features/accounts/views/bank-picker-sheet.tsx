// The list of banks, for records that name one without an account.
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icon.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/overlays.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { type BankType, bankTypes, persianBankName } from '../logic/banks.ts';
import { BankLogo } from './bank-logo.tsx';

/** Completes with the tapped bank, or with nothing. */
export const showBankPicker = (selected?: BankType): Promise<BankType | undefined> =>
  showAppSheet<BankType>(() => <BankPickerSheet selected={selected} />);

function BankPickerSheet({ selected }: { selected: BankType | undefined }) {
  const t = useTexts();
  const close = useCloseSheet();
  return (
    <AppSheetFrame title={t('انتخاب بانک', 'Select bank', 'اختيار البنك')}>
      <ul>
        {bankTypes.map((bank) => (
          <li key={bank}>
            <BankPickerRow
              bank={bank}
              onPress={() => {
                tick();
                close(bank);
              }}
              selected={bank === selected}
            />
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}

interface BankPickerRowProps {
  bank: BankType;
  selected: boolean;
  onPress: () => void;
}

function BankPickerRow({ bank, selected, onPress }: BankPickerRowProps) {
  return (
    <Button
      aria-pressed={selected}
      className={`my-3 flex w-full items-center gap-12 rounded-12 border px-10 py-8 text-start ${selected ? 'border-primary bg-primary-soft font-bold' : 'border-border font-medium'}`}
      onPress={onPress}
    >
      <BankLogo bank={bank} size={24} />
      <span className="min-w-0 grow text-body-large">{persianBankName(bank)}</span>
      {selected && <Icon className="text-primary" name="check_circle" size={20} />}
    </Button>
  );
}
