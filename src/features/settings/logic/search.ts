// Finds settings by the words people have for them, whatever the keyboard and however the words are joined.
import { normalizePersianText } from '#core/model/search-text.ts';

export interface Findable {
  readonly title: string;
  /** Further words for it, in any language. */
  readonly words?: readonly string[];
}

/** Every row for a query without letters and digits. */
export function findRows<R extends Findable>(rows: readonly R[], query: string): readonly R[] {
  const wanted = normalizePersianText(query);
  return rows.filter(({ title, words = [] }) => [title, ...words].some((text) => isFoundBy(text, wanted)));
}

function isFoundBy(text: string, wanted: string): boolean {
  const known = normalizePersianText(text);
  return known.includes(wanted) || withoutBlanks(known).includes(withoutBlanks(wanted));
}

const withoutBlanks = (text: string) => text.replaceAll(' ', '');
