// Whom people call to fill their wallet where paying online is not possible.
import { toLatinDigits } from '../format.ts';
import type { TextTriple } from '../language.ts';
import { count, lenient, lenientTextOr } from '../lenient-fields.ts';
import { record } from '../record.ts';

export const TopUpContact = record('TopUpContact', {
  id: lenientTextOr(''),
  nam: lenientTextOr(''),
  shomare: { ...lenientTextOr(''), body: toLatinDigits },
  /** Its place in the list. */
  tartib: count,
  faal: lenient((value) => value !== false),
});
export type TopUpContact = ReturnType<typeof TopUpContact.read>;

/** It becomes the number behind a button that calls. */
export const callProblem = (number: string): TextTriple | undefined =>
  /^\+?\d{3,15}$/.test(toLatinDigits(number).replace(/[\s()-]/g, ''))
    ? undefined
    : [
        'این شماره را نمی‌شود گرفت. نمونه: ۰۲۱۱۲۳۴۵۶۷۸',
        'This number can’t be called. Example: 02112345678',
        'لا يمكن الاتصال بهذا الرقم. مثال: 02112345678',
      ];
