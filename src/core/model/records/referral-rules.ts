// What the app pays those who recommend it, and for what, as the office sets it.
import { inCoins } from '../coins.ts';
import { wholeOrZero } from '../json.ts';
import { count, lenient, lenientTextOr, yes } from '../lenient-fields.ts';
import { readAmount } from '../money.ts';
import { record } from '../record.ts';

const amount = lenient(readAmount);
const active = lenient((value) => value !== false);

/** Amounts in coins. A limit of 0 is none. */
export const ReferralSettings = inCoins(
  record('ReferralSettings', {
    faal: yes,
    /** For whoever invites, and for whoever comes. */
    padashHarDaavat: amount,
    padashDaavatShode: amount,
    /** All that one person can ever earn with invitations. */
    sagfPadash: amount,
    /** So many days after signing up a person can still enter a friend's code. */
    panjereEntesabRooz: lenient((value) => (value == null ? 14 : wholeOrZero(value))),
    /** Confirmed friends of one person: on one day, and altogether. */
    sagfRozane: count,
    sagfKol: count,
    matnEshterakGozari: lenientTextOr(''),
    linkPaye: lenientTextOr(''),
  }),
  'padashHarDaavat',
  'padashDaavatShode',
  'sagfPadash',
);
export type ReferralSettings = ReturnType<typeof ReferralSettings.read>;

/** For so many confirmed friends, once. */
export const ReferralTier = inCoins(
  record('ReferralTier', {
    id: lenientTextOr(''),
    tedad: count,
    padash: amount,
    onvan: lenientTextOr(''),
    faal: active,
  }),
  'padash',
);
export type ReferralTier = ReturnType<typeof ReferralTier.read>;

/** What a friend does before anybody is paid. */
export const ReferralCondition = record('ReferralCondition', {
  id: lenientTextOr(''),
  emkanKey: lenientTextOr(''),
  meghdar: lenient((value) => wholeOrZero(value) || 1),
  tartib: count,
  faal: active,
});
export type ReferralCondition = ReturnType<typeof ReferralCondition.read>;
