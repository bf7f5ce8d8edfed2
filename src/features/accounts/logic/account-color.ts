// The colour of an account's card: the one that the person chose, or that of its bank.
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { bankBrandColor, detectBank } from './banks.ts';

/** Undefined for what is no six-digit colour. */
export function parseHexColor(text: string | null): string | undefined {
  const digits = (text ?? '').replaceAll('#', '');
  return /^[0-9a-f]{6}$/i.test(digits) ? `#${digits.toLowerCase()}` : undefined;
}

export const accountColor = ({ rang, bank }: Pick<HesabBanki, 'rang' | 'bank'>): string =>
  parseHexColor(rang) ?? bankBrandColor(detectBank(bank));
