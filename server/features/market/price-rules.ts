// Where the price of a type comes from, and what people said that it is worth. Every word is kept with its time, so that the
// past never changes.

export interface PriceRule {
  /** In epoch milliseconds; it holds until the next one. */
  readonly at: number;
  /** The course that it follows, so many times; null where people write the price down. */
  readonly source: { readonly code: string; readonly factor: number } | null;
  /** In rials, as somebody said or as it stood then; null for none. */
  readonly price: number | null;
  /** Until then the price holds, although there is a source. */
  readonly until: number;
}

type Course = (code: string, at: number) => number | undefined;

export function ruledPrice(rules: readonly PriceRule[], at: number, courseAt: Course): number | undefined {
  const rule = rules.findLast((other) => other.at <= at);
  if (!rule) return;
  const { source, price, until } = rule;
  const told = source && at >= until ? courseAt(source.code, at) : undefined;
  return told === undefined ? (price ?? undefined) : told * source!.factor;
}
