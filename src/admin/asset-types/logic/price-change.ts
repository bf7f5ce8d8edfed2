/** In percent from the first price to the last; null where a line of them would say nothing yet. */
export function changeOver(prices: readonly number[]): number | null {
  const [first, last] = [prices[0], prices.at(-1)];
  return prices.length >= 4 && first && last !== undefined ? (last / first - 1) * 100 : null;
}
