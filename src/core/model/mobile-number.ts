// Which texts are Iranian mobile numbers, and the one form in which the app sends them.
import { toLatinDigits } from './format.ts';

const iranianMobilePattern = /^09\d{9}$/;

/** Any typed or pasted form becomes the national one, which begins with a zero; other numbers keep their digits. */
export function normalizeIranianPhone(text: string): string {
  const latin = toLatinDigits(text);
  const digits = latin.replace(/\D/g, '');
  if (latin.trimStart().startsWith('+') && digits.startsWith('98')) return `0${digits.slice(2)}`;
  if (digits.startsWith('0098')) return `0${digits.slice(4)}`;
  if (digits.startsWith('98') && digits.length === 12) return `0${digits.slice(2)}`;
  if (digits.startsWith('9') && digits.length === 10) return `0${digits}`;
  return digits;
}

export const isValidIranianMobile = (text: string) => iranianMobilePattern.test(normalizeIranianPhone(text));

/** A new account is named after its number until the person gives a name. */
export const looksUnnamed = (name: string) => !name.trim() || isValidIranianMobile(name);
