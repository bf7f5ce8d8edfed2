// The monthly rent as the household's own records tell it.
export interface RentCandidate {
  /** Category, title and description. */
  readonly label: string;
  readonly rials: number;
}

export const isRent = ({ label, rials }: RentCandidate) => rials > 0 && /اجاره|کرایه[ \u200c]?خانه/.test(label);

/** A recurring payment says it outright; else what was paid lately. Null where nothing looks like rent. */
export function guessRent(recurring: readonly RentCandidate[], paid: readonly RentCandidate[]): number | null {
  const rule = recurring.find(isRent);
  if (rule) return rule.rials;
  const payments = paid
    .filter(isRent)
    .map(({ rials }) => rials)
    .sort((a, b) => a - b);
  return payments[(payments.length - 1) >> 1] ?? null;
}
