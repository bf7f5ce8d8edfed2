// Card numbers as people type and read them: sixteen digits in groups of four, the last of them a check digit.
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';

const cardLength = 16;

export const cardNumberDigits = (text: string): string => toLatinDigits(text).replace(/[^0-9]/g, '');

export const formatCardNumber = (text: string): string => (cardNumberDigits(text).match(/.{1,4}/g) ?? []).join(' ');

/** The check of ISO/IEC 7812: every second digit from the end counts double. */
export function isValidCardNumber(digits: string): boolean {
  if (!/^[0-9]+$/.test(digits)) return false;
  const sum = [...digits].reverse().reduce((total, digit, index) => {
    const value = Number(digit) * (1 + (index % 2));
    return total + (value > 9 ? value - 9 : value);
  }, 0);
  return sum % 10 === 0;
}

export const isCompleteCardNumber = (digits: string): boolean => digits.length === cardLength;

/** What the field holds after a change, and where the caret stands then: right behind the same digit as before. */
export function editCardNumber(text: string, caret = text.length): { readonly text: string; readonly caret: number } {
  const digits = cardNumberDigits(text).slice(0, cardLength);
  const before = Math.min(cardNumberDigits(text.slice(0, caret)).length, digits.length);
  return { text: formatCardNumber(digits), caret: before + Math.floor(Math.max(before - 1, 0) / 4) };
}

/** The end of the number, by which people tell their cards apart. */
export const cardTail = (cardNumber: string | null, language: AppLanguage): string | undefined =>
  cardNumber && cardNumber.length >= 4 ? localizedDigits(`•••• ${cardNumber.slice(-4)}`, language) : undefined;
