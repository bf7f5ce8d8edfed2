// What a right answer has to say: figures as exactly as it shows them, and names however they are spelled.
import { toLatinDigits } from '#core/model/format.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import type { Between } from './books.ts';

/** The answer is a question: nobody could know. */
export const asks = 'asks back';

/** A list is satisfied by one of them. */
export type Wanted = string | number | Between | readonly Wanted[];
export type Checked = readonly [question: string, ...wanted: readonly Wanted[]];

const plain = (text: string) =>
  normalizePersianText(toLatinDigits(text).replace(/(?<=\d)[٬,](?=\d{3})/g, '')).replaceAll(' ', '');

export function says(answer: string, wanted: Wanted): boolean {
  if (Array.isArray(wanted)) return wanted.some((one) => says(answer, one));
  if (typeof wanted === 'string') return plain(answer).includes(plain(wanted));
  const { least, most } = typeof wanted === 'number' ? { least: wanted, most: wanted } : (wanted as Between);
  const figures =
    toLatinDigits(answer)
      .replace(/(?<=\d)[٬,](?=\d{3})/g, '')
      .match(/\d+(?:[.٫]\d+)?/g) ?? [];
  return figures.map((figure) => Number(figure.replace('٫', '.'))).some((figure) => figure >= least && figure <= most);
}
