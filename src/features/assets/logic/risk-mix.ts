// How the worth of everything owned spreads over the levels of risk.
import type { Holding } from '#core/model/assets/holdings.ts';
import type { AssetRisk, DaraeiRiskProfile } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';

/** From the calmest on; a place counts as that many points. */
export const riskLevels: readonly AssetRisk[] = ['risk_free', 'low', 'medium', 'high', 'very_high'];

export const riskProfileTexts: Readonly<Record<DaraeiRiskProfile, TextTriple>> = {
  mohtat: ['محتاط', 'Cautious', 'حذر'],
  moteadel: ['متعادل', 'Balanced', 'متوازن'],
  jasur: ['جسور', 'Bold', 'جريء'],
};

export interface RiskMix {
  /** In percent; only levels of which something is held. */
  readonly shares: readonly { readonly level: AssetRisk; readonly percent: number }[];
  readonly profile: DaraeiRiskProfile;
  /** In percent: what inflation eats away. */
  readonly unhedged: number;
}

const profileOf = (points: number): DaraeiRiskProfile =>
  points < 1.2 ? 'mohtat' : points < 2.4 ? 'moteadel' : 'jasur';

/** Nothing while nothing has a worth. */
export function riskMixOf(holdings: readonly Holding[]): RiskMix | undefined {
  const worth = (held: readonly Holding[]) => held.reduce((sum, { value }) => sum + value, 0);
  const whole = worth(holdings);
  if (whole <= 0) return;
  const percentOf = (held: readonly Holding[]) => (worth(held) / whole) * 100;
  const shares = riskLevels
    .map((level) => ({ level, percent: percentOf(holdings.filter(({ type }) => type.riskLevel === level)) }))
    .filter(({ percent }) => percent > 0);
  const points = shares.reduce((sum, { level, percent }) => sum + (percent / 100) * riskLevels.indexOf(level), 0);
  return {
    shares,
    // Sums of binary fractions end a hair beside the border.
    profile: profileOf(Math.round(points * 1e9) / 1e9),
    unhedged: percentOf(holdings.filter(({ type }) => !type.inflationHedge)),
  };
}
