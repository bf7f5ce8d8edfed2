// Loans and purchases paid in installments.
import type { Codes } from './codes.ts';

/**
 * Contains all of AghsatStatus plus 'pendingSetup' and 'upcoming'. A status can therefore be used
 * as an entry state, but not the reverse: the two additional states must be handled first.
 */
export const AghsatEntryState = ['current', 'overdue', 'paid', 'pendingSetup', 'upcoming'] as const;
export type AghsatEntryState = (typeof AghsatEntryState)[number];

export const AghsatLoanValueVerdict = ['benefit', 'costly', 'neutral'] as const;
export type AghsatLoanValueVerdict = (typeof AghsatLoanValueVerdict)[number];

export const AghsatLoanValueBlocker = ['missingPayments', 'missingStartPrice', 'needsPrincipal'] as const;
export type AghsatLoanValueBlocker = (typeof AghsatLoanValueBlocker)[number];

export const AghsatHoldOrSettle = ['holdBetter', 'settleBetter'] as const;
export type AghsatHoldOrSettle = (typeof AghsatHoldOrSettle)[number];

/**
 * The list for the simple mode below is checked against this union, so renaming a feature breaks
 * the build there. A new feature does not: it stays out of the simple mode until it is added to
 * that list.
 */
export const AghsatFeature = [
  'freedom',
  'gold',
  'pressure',
  'heavyMonth',
  'upcoming',
  'tools',
  'milestones',
  'dueReminders',
] as const;
export type AghsatFeature = (typeof AghsatFeature)[number];
/** These stay visible in the simple mode of the installments page. */
export const simpleAghsatFeatures: readonly AghsatFeature[] = ['milestones', 'dueReminders'];

/**
 * 'upcoming' and 'tools' are also names of features, 'tips' is not. A section can't be looked up
 * among the features without setting 'tips' apart.
 */
export const AghsatPageSection = ['tips', 'upcoming', 'tools'] as const;
export type AghsatPageSection = (typeof AghsatPageSection)[number];

/**
 * Alphabetical, so comparing indexes would rank 'watch' above 'heavy'; compare names instead.
 */
export const AghsatPressureLevel = ['calm', 'heavy', 'watch'] as const;
export type AghsatPressureLevel = (typeof AghsatPressureLevel)[number];

export const AghsatRateVerdict = ['cheaperThanLoan', 'expensive', 'nearLoan', 'noInterest'] as const;
export type AghsatRateVerdict = (typeof AghsatRateVerdict)[number];

/**
 * Each member is also an ObligationKind, so a shortfall's kind can index obligationPaths directly.
 * Adding a name that is not an obligation would end that.
 */
export const AghsatShortfallKind = ['aghsat', 'chek', 'recurring'] as const;
export type AghsatShortfallKind = (typeof AghsatShortfallKind)[number];

export const AghsatStatus = ['current', 'overdue', 'paid'] as const;
export type AghsatStatus = (typeof AghsatStatus)[number];

/**
 * Only 'overdue' is shared with AghsatStatus; 'paid' there and 'settled' here are different
 * strings, so a status has to be translated.
 */
export const AghsatVis = ['dueSoon', 'onTime', 'overdue', 'settled'] as const;
export type AghsatVis = (typeof AghsatVis)[number];

/**
 * 'needsPrincipal' also occurs in AghsatLoanValueBlocker, the other members don't: 'missingPrices'
 * here is not 'missingStartPrice' there.
 */
export const AghsatRealRateBlocker = ['missingPrices', 'needsPrincipal', 'tooEarly'] as const;
export type AghsatRealRateBlocker = (typeof AghsatRealRateBlocker)[number];

/**
 * A unit is not itself a key of the price board: 'gold' has to be looked up as 'gold_18k'. The
 * table below must cover every unit, so a new one needs its key before the code compiles.
 */
export const AghsatValueUnit = ['gold', 'usd', 'usdt', 'coin'] as const;
export type AghsatValueUnit = (typeof AghsatValueUnit)[number];
/** Under which name the price board knows each unit. */
export const aghsatPriceKeys: Codes<AghsatValueUnit> = {
  gold: 'gold_18k',
  usd: 'usd_market',
  usdt: 'usdt_nobitex',
  coin: 'coin_emami',
};

export const AghsatQuestion = ['account', 'overdue', 'retroMatch', 'taraf', 'terms'] as const;
export type AghsatQuestion = (typeof AghsatQuestion)[number];
