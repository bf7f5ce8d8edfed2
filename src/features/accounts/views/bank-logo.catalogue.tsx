import { useState } from 'react';
import { bankBrandColor, bankTypeFromCardNumber, bankTypes, persianBankName } from '../logic/banks.ts';
import { BankCardPreview } from './bank-card-preview.tsx';
import { BankLogo } from './bank-logo.tsx';
import { CardNumberField } from './card-number-field.tsx';

export const Banks = () => (
  <div className="grid grid-cols-4 gap-12">
    {[...bankTypes, undefined].map((bank) => (
      <div className="flex flex-col items-center gap-6 text-label-medium" key={bank ?? ''}>
        <BankLogo bank={bank} size={28} />
        {bank && persianBankName(bank)}
      </div>
    ))}
  </div>
);

export const CardPreviews = () => {
  const [cardText, setCardText] = useState('6104 3378');
  const bank = bankTypeFromCardNumber(cardText);
  return (
    <div className="flex flex-col gap-20">
      <BankCardPreview accountName="" bank={bank} cardText={cardText} color={bankBrandColor(bank)} />
      <CardNumberField bank={bank} onChanged={setCardText} value={cardText} />
      <BankCardPreview
        accountName="خرج خانه"
        bank="saman"
        cardText="6219861034529007"
        color={bankBrandColor('saman')}
      />
      <BankCardPreview accountName="Savings" bank="pasargad" cardText="5022 2910 0000 0001" color="#3949ab" />
    </div>
  );
};
