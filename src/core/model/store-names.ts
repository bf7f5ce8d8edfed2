// The stores from which people get the app, and in which they pay for it.
import type { TextTriple } from './language.ts';

export const storeNames = {
  bazaar: ['کافه‌بازار', 'Cafe Bazaar', 'كافه بازار'],
  myket: ['مایکت', 'Myket', 'مايكت'],
} as const satisfies Readonly<Record<string, TextTriple>>;
