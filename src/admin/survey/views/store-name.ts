/*
 * Turns a store's key into its name in the reader's language; a key without an entry is shown as
 * it is.
 */
import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';

const names: Readonly<Record<string, TextTriple>> = {
  bazaar: ['کافه‌بازار', 'Cafe Bazaar', 'كافه بازار'],
  myket: ['مایکت', 'Myket', 'مايكت'],
  direct: ['دانلود مستقیم', 'Direct download', 'تنزيل مباشر'],
};

/** Where somebody has the app from. */
export function storeName(store: string, t: Texts): string {
  const name = memberOf(names, store);
  return name ? t(...name) : store;
}
