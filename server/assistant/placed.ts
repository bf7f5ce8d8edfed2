// "گذاشتم" alone puts money aside; beside something else that was done, or before "تو پاکت", it tells where the money is now.
import type { Heard, Reading } from './reading.ts';
import { listed } from './words/spelling.ts';

const putting = listed('گذاشتم گذاشتیم');
const places = listed('تو توی رو روی داخل کف لای پیش زیر سر کنار دم به');
const putAside = listed('کنار');
/** Whoever puts it there gives it away. */
const given = /^(?:کف )?(?:دست|جیب|پاکت|سینی|صندوق صدقات|ضریح)/;
const deeds = new Set(['paid', 'bought', 'got', 'came', 'took', 'gave', 'sold', 'income']);

type Said = Pick<Reading, 'words' | 'heard' | 'pieces' | 'amounts' | 'counts'>;

/** What is heard, without the saving where nothing was saved. */
export function withoutPlacing({ words, heard, pieces, amounts, counts }: Said): readonly Heard[] {
  const isPutting = ({ from, to }: Heard) => to === from + 1 && putting.has(words[from]!.word);
  const isForGoal = pieces.some(({ named, parts }) =>
    [...named, ...(named.length > 0 ? [] : parts)].some(({ kind }) => kind === 'goal'),
  );
  const isOther = heard.some(({ marks }) => marks.some((mark) => deeds.has(mark)));
  const isSavings = heard.some(({ marks }) => marks.includes('savings') || marks.includes('goal'));
  if (!heard.some(isPutting) || isSavings || amounts.length + counts.length === 0) return heard;
  return heard.flatMap((one) => {
    if (!isPutting(one)) return [one];
    const [place = '', ...rest] = words.slice(one.to, one.to + 4).map(({ word }) => word);
    const isPlaced = places.has(place) && !putAside.has(place);
    if (isPlaced && given.test([...(place === 'کف' ? [place] : []), ...rest].join(' ')))
      return [{ ...one, marks: ['paid', 'gave'] }];
    return isOther && (isPlaced || !isForGoal) ? [] : [one];
  });
}
