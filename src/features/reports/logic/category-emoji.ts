// A small picture for a category, by the words of its name.
import { normalizeForSearch } from '#core/model/search-text.ts';

/** The first that has one of its words in the name counts. */
const emojis: readonly (readonly [emoji: string, words: readonly string[]])[] = [
  ['🍔', ['خوراک', 'غذا', 'رستوران']],
  ['🚗', ['رفت‌وآمد', 'رفت و آمد', 'حمل']],
  ['⛽', ['بنزین', 'سوخت']],
  ['🏠', ['مسکن', 'خونه', 'اجاره']],
  ['💡', ['قبض', 'شارژ']],
  ['👕', ['پوشاک', 'لباس']],
  ['💊', ['سلامت', 'درمان', 'دارو']],
  ['🎬', ['تفریح', 'سرگرمی']],
  ['📚', ['آموزش', 'کتاب']],
  ['💳', ['قسط', 'وام']],
  ['🎁', ['هدیه']],
  ['✈️', ['سفر']],
  ['🏋', ['ورزش']],
  ['🐾', ['حیوان']],
  ['🛍', ['خرید']],
];

/** Empty for a name that has none. */
export function categoryEmoji(name: string): string {
  const text = normalizeForSearch(name);
  return emojis.find(([, words]) => words.some((word) => text.includes(normalizeForSearch(word))))?.[0] ?? '';
}
