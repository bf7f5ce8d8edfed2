/*
 * Shows the card preview in three situations: half typed, with a number that passes the check, and
 * with one that fails it. The first links it to the entry field through one shared text, from
 * which the bank and its colour follow.
 */
import { useState } from 'react';
import { bankBrandColor, bankTypeFromCardNumber } from '../logic/banks.ts';
import { BankCardPreview } from './bank-card-preview.tsx';
import { CardNumberField } from './card-number-field.tsx';

export const WhileTyping = () => {
  const [cardText, setCardText] = useState('6104 3378');
  const bank = bankTypeFromCardNumber(cardText);
  return (
    <div className="flex flex-col gap-20">
      <BankCardPreview accountName="" bank={bank} cardText={cardText} color={bankBrandColor(bank)} />
      <CardNumberField bank={bank} onChanged={setCardText} value={cardText} />
    </div>
  );
};

/**
 * The Luhn sum of these digits is 60, a multiple of ten.
 */
export const Valid = () => (
  <BankCardPreview accountName="خرج خانه" bank="saman" cardText="6219861034529007" color={bankBrandColor('saman')} />
);

/**
 * Sixteen digits with a Luhn sum of 22, so complete but failing.
 */
export const Wrong = () => (
  <BankCardPreview accountName="Savings" bank="pasargad" cardText="5022291000000000" color="#3949ab" />
);
