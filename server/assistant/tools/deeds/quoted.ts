// "یادم بنداز «به رضا زنگ بزنم»", "هدف «سفر مشهد»": what stands in quotation marks is a name or a note, whatever its words say.
import type { Reading } from '../../reading.ts';
import { onlyOf } from './clauses.ts';

export interface Quoted {
  readonly said: string;
  /** The words of it. */
  readonly from: number;
  readonly to: number;
}

export function quotedIn({ text, words }: Pick<Reading, 'text' | 'words'>): Quoted | undefined {
  const [start, end] = [text.indexOf('«'), text.indexOf('»')];
  const from = words.findIndex((word) => word.from > start);
  const to = words.findLastIndex((word) => word.to <= end) + 1;
  return start < 0 || to <= from ? undefined : { said: text.slice(start + 1, end).trim(), from, to };
}

/** As if it had not been said. */
export const without = (reading: Reading, { from, to }: Quoted): Reading =>
  onlyOf(
    reading,
    [
      { from: 0, to: from, deed: undefined },
      { from: to, to: reading.words.length, deed: undefined },
    ].filter((part) => part.to > part.from),
  );
