// Whether a sentence is about what was spoken of before.
import { isAccount, type Reading } from '../reading.ts';
import { partsOf } from '../tools/cost.ts';
import { spelled, wordSet } from '../words/spelling.ts';
import { binding, isBound } from './gist.ts';
import { goalsIn, isSaidWith } from './kinds.ts';
import { signsIn } from './signs.ts';
import { feast } from './when.ts';

const pointing = wordSet('روش روشون توش تهش بهش ازش باهاش باهاشون همونو');

/** "اگه ۲ تومن بکشم چقد میمونه تهش", "عیدیاشم بذاریم روش": what it is about was said before. */
export const leansBack = (reading: Reading, before: Reading): boolean =>
  !isBound(reading) &&
  (goesOnWithSum(reading, before) ||
    hasOwnSum(reading, before) ||
    isInTime(reading, before) ||
    isWithinBudget(reading, before) ||
    isBearingIt(reading, before));

/** "طلاها رو هم بفروشم چی", "۴ قسطه چی" after a price. */
const goesOnWithSum = (reading: Reading, before: Reading): boolean =>
  reading.amounts.length === 0 &&
  before.amounts.length + before.counts.length > 0 &&
  reading.words.length < 9 &&
  (partsOf(reading) !== undefined || signsIn(reading).has('sells')) &&
  !isSaidWith(reading, 'sum');

/** "به اردیبهشت میرسه یا نه" after a goal. */
const isInTime = (reading: Reading, before: Reading): boolean =>
  reading.pieces.length === 0 &&
  (reading.times.length === 1 || reading.words.some(({ word }) => feast.has(word))) &&
  goalsIn(before).size === 1 &&
  signsIn(reading).has('inTime');

/** "از پسش برمیایم؟" after a loan. */
const isBearingIt = (reading: Reading, before: Reading): boolean =>
  reading.pieces.length + reading.amounts.length === 0 &&
  before.amounts.length > 0 &&
  reading.words.some(({ word }) => ofIt.has(word));
const ofIt = new Set(['پسش', 'عهدش', 'عهده‌ش'].map(spelled));

/** "روزی چقدر خرج کنم که ازش رد نشه" after a budget. */
const isWithinBudget = (reading: Reading, before: Reading): boolean =>
  reading.pieces.length === 0 && isSaidWith(before, 'budget') && reading.words.some(({ word }) => pointing.has(word));

const hasOwnSum = (reading: Reading, before: Reading): boolean =>
  reading.pieces.length === 0 &&
  reading.amounts.length + reading.counts.length > 0 &&
  (reading.unknown.length === 0 || reading.words.some(({ word }) => pointing.has(word))) &&
  (isSaidWith(before, 'budget') ||
    before.pieces.some(
      (piece) => isAccount(before, piece) || [...piece.named, ...piece.parts].some(({ kind }) => kind === 'goal'),
    ));

const asked = new Set(['aDay', 'aWeek', 'aMonth', 'aYear', 'sum', 'how', 'list', 'left', 'when']);
/**
 * What was to be written down is only spoken of now.
 * @param isBack it asks anew: a sum that is named after "ماهی چقد بذارم" is put in at once, unless it says how often itself
 */
export const spokenOf = (reading: Reading, isBack: boolean): Reading => ({
  ...reading,
  heard: reading.heard.filter(({ marks }) => !marks.some((mark) => binding.has(mark) || (isBack && asked.has(mark)))),
});
