// A task that earns coins, as the office describes it.
import { inCoins } from '../coins.ts';
import { PadashNamad, PadashTekrar } from '../enums.ts';
import { wholeOrZero } from '../json.ts';
import { among, count, filledText, lenient, lenientTextOr } from '../lenient-fields.ts';
import { readAmount } from '../money.ts';
import { record } from '../record.ts';

export const RewardDefinition = inCoins(
  record('RewardDefinition', {
    id: lenientTextOr(''),
    onvan: lenientTextOr(''),
    tozihat: lenientTextOr(''),
    /** In coins. */
    mablagh: lenient(readAmount),
    /** What is counted pays by itself; for the others the person says that it is done, and the office looks. */
    noe: among(['khodkar', 'dasti'], 'khodkar'),
    tekrar: among(PadashTekrar, 'yekbar'),
    /** What is counted, and how often it has to be done. */
    shartKey: filledText,
    shartMeghdar: lenient((value) => wholeOrZero(value) || 1),
    /** Also what was done before there was this reward earns it. */
    gozashte: lenient((value) => value !== false),
    /** Where the task is done. */
    link: lenientTextOr(''),
    namad: among(PadashNamad, 'other'),
    faal: lenient((value) => value !== false),
    /** Its place in the list. */
    tartib: count,
  }),
  'mablagh',
);
export type RewardDefinition = ReturnType<typeof RewardDefinition.read>;
