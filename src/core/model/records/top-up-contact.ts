// Whom people call to fill their wallet where paying online is not possible.
import { toLatinDigits } from '../format.ts';
import { wholeOrZero } from '../json.ts';
import { lenient, lenientTextOr } from '../lenient-fields.ts';
import { record } from '../record.ts';

export const TopUpContact = record('TopUpContact', {
  id: lenientTextOr(''),
  nam: lenientTextOr(''),
  shomare: { ...lenientTextOr(''), body: toLatinDigits },
  /** Its place in the list. */
  tartib: lenient(wholeOrZero),
  faal: lenient((value) => value !== false),
});
export type TopUpContact = ReturnType<typeof TopUpContact.read>;
