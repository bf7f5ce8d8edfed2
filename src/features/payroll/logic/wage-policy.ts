// The wage rules by which a month is paid: those of its year, else the newest ones that are known.
import type { CurrencyRates } from '#core/model/money.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { WagePolicy } from '#core/model/records/wage-policy.ts';

export function policyForYear(policies: readonly WagePolicy[], year: number): WagePolicy | undefined {
  const ofYear = policies.filter((policy) => policy.year === year);
  if (ofYear.length > 0) return ofYear.find(({ isActive }) => isActive) ?? ofYear[0];
  const active = policies.filter(({ isActive }) => isActive).toSorted((a, b) => b.year - a.year);
  return active[0] ?? policies.at(-1);
}

/** Pays hours as usual, but knows neither allowances nor taxes. */
export const barePolicy = (year: number): WagePolicy => WagePolicy.read({ id: '', year, isActive: true });

/** The office writes its amounts in tomans; undefined when nobody knows what they are worth in the job's currency. */
export function policyIn(policy: WagePolicy, currencyId: string, rates: CurrencyRates): WagePolicy | undefined {
  if (rates.convert(1, tomanCurrencyId, currencyId) === null) return;
  const converted = (tomans: number) => rates.convert(tomans, tomanCurrencyId, currencyId)!;
  return {
    ...policy,
    housingAllowance: converted(policy.housingAllowance),
    foodAllowance: converted(policy.foodAllowance),
    seniorityDaily: converted(policy.seniorityDaily),
    childAllowancePerChild: converted(policy.childAllowancePerChild),
    taxBrackets: policy.taxBrackets.map(({ lower, upper, rate }) => ({
      lower: converted(lower),
      upper: upper === null ? null : converted(upper),
      rate,
    })),
  };
}
