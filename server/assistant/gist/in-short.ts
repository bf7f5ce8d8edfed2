// A sentence answered by what decides it, by itself or with the one before.
import type { Database } from '#server/store/database.ts';
import { together } from '../follow-up.ts';
import type { Reading } from '../reading.ts';
import { type Listener, type Understood, understandGist } from '../understand.ts';
import { gistsOf, isBound } from './gist.ts';
import { leansBack, spokenOf } from './leaning.ts';

export interface InShort {
  readonly understood: Understood;
  /** It is about what was spoken of before. */
  readonly isFurther: boolean;
}

/** @param isSure only where nobody else would understand it better */
export function inShort(
  db: Database,
  listener: Listener,
  reading: Reading,
  before: Reading | undefined,
  isSure = false,
): InShort | undefined {
  const { basis } = listener;
  const answerTo = (one: Reading, isSurely: boolean) => {
    for (const gist of gistsOf(one, basis, isSurely)) {
      const understood = understandGist(db, listener, gist);
      if (understood && !understood.answer?.action) return understood;
    }
  };
  if (isBound(reading)) return;
  const isBack = before !== undefined && leansBack(reading, before);
  const own = isBack ? undefined : answerTo(reading, isSure);
  if (own) return { understood: own, isFurther: false };
  // What names nothing itself tells nobody what is meant.
  const isNaming =
    before !== undefined &&
    [before.pieces, before.times, before.amounts, before.counts].some(({ length }) => length > 0);
  if (!isNaming || (isSure && !isBack)) return;
  // "کباب ۹۵۰ه، رد میشه ازش؟" after a budget is about that one, whatever is to be bought.
  const bare = { ...reading, pieces: reading.pieces.filter(({ named, parts }) => named.length + parts.length > 0) };
  const both = answerTo(together(spokenOf(before, isBack), bare, basis.now, basis.language), false);
  return both && { understood: both, isFurther: true };
}
