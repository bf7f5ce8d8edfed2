/** The prices that everybody asks for, by the codes of their types. They stand on the board until a person chooses. */
export const usualPriceCodes = [
  'usd_market',
  'usdt_nobitex',
  'btc_nobitex',
  'eth_nobitex',
  'gold_18k',
  'gold_24k',
  'eur_market',
] as const;
