// A reward that somebody says to have earned, as the office sees it.
import { PadashDaryaftVaziat } from '../enums.ts';
import { docOf, textOf } from '../json.ts';
import { among, lenient, lenientTextOr, time } from '../lenient-fields.ts';
import { readAmount } from '../money.ts';
import { record } from '../record.ts';

export const RewardClaim = record('RewardClaim', {
  id: lenientTextOr(''),
  vaziat: among(PadashDaryaftVaziat, 'darkhast'),
  user: lenient((value) => {
    const { firstName, lastName, mobile } = docOf(value);
    return { name: [firstName, lastName].map(textOf).filter(Boolean).join(' '), mobile: textOf(mobile) };
  }),
  /** The reward as it was on that day. */
  tarif: lenient((value) => {
    const { onvan, link, mablaghRial } = docOf(value);
    return { title: textOf(onvan), link: textOf(link), rials: readAmount(mablaghRial) };
  }),
  /** Where one can see that it was done. */
  madrak: lenientTextOr(''),
  radDalil: lenientTextOr(''),
  /** The month, for what can be earned every month. */
  dore: lenientTextOr(''),
  createdAt: time,
});
export type RewardClaim = ReturnType<typeof RewardClaim.read>;
