/*
 * Shows the mark of each bank in a grid and the sheet in which one is picked.
 */
import { useState } from 'react';
import { tr } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { type BankType, bankName, bankTypes } from '../logic/banks.ts';
import { BankLogo } from './bank-logo.tsx';
import { showBankPicker } from './bank-picker-sheet.tsx';

/**
 * The `undefined` at the end adds the tile for no known bank, which has no name below it.
 */
export const Banks = () => (
  <div className="grid grid-cols-4 gap-12">
    {[...bankTypes, undefined].map((bank) => (
      <div className="flex flex-col items-center gap-6 text-center text-label-medium" key={bank ?? ''}>
        <BankLogo bank={bank} size={28} />
        {bank && bankName(tr, bank)}
      </div>
    ))}
  </div>
);

export const Picker = () => {
  const [bank, setBank] = useState<BankType | undefined>('sepah');
  // Leaving the sheet without a choice gives undefined, and the bank chosen before is kept.
  const pick = async () => setBank((await showBankPicker(bank)) ?? bank);
  return <AppButton label={bank && bankName(tr, bank)} onPress={() => void pick()} variant="outline" />;
};
