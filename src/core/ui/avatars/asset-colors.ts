// The colours of single assets, by their icon keys. What has none of its own takes one from a palette, the same everywhere.
import { memberOf } from '#core/model/json.ts';

const known: Readonly<Record<string, string>> = {
  btc: '#f7931a',
  eth: '#627eea',
  usdt: '#26a17b',
  bnb: '#f3ba2f',
  sol: '#9945ff',
  xrp: '#346aa9',
  ada: '#0033ad',
  doge: '#c2a633',
  ton: '#0098ea',
  trx: '#ef0027',
  dot: '#e6007a',
  avax: '#e84142',
  link: '#2a5ada',
  ltc: '#345d9d',
  shib: '#ffa409',
  bch: '#0ac18e',
  xlm: '#14b6e7',
  xmr: '#ff6600',
  atom: '#2e3148',
  uni: '#ff007a',
  etc: '#328332',
  fil: '#0090ff',
  near: '#00c08b',
  apt: '#2dd8a3',
  arb: '#12aaff',
  op: '#ff0420',
  sui: '#4da2ff',
  pol: '#8247e5',
  aave: '#b6509e',
  algo: '#000000',
  ape: '#0054f9',
  axs: '#0055d5',
  bonk: '#ffb800',
  crv: '#d53394',
  grt: '#6747ed',
  mana: '#ff2d55',
  sand: '#00adef',
  sushi: '#fa52a0',
  xtz: '#2c7df7',
  paxg: '#c9a227',
  xaut: '#d4af37',
  ena: '#3b3b98',
  fet: '#1d2b53',
  hbar: '#222222',
  imx: '#17b5cb',
  inj: '#00a3ff',
  jup: '#00c2a8',
  ldo: '#f69988',
  ondo: '#1f1f1f',
  pengu: '#6fb5ff',
  pyth: '#6e3cbc',
  render: '#cf3e2e',
  sei: '#9e1f19',
  wif: '#b57c4d',
  wld: '#111111',
  gold: '#f0b429',
  silver: '#a7a9ac',
  platinum: '#7d8a96',
  palladium: '#8c9bab',
  copper: '#b87333',
  oil: '#3b3b3b',
};

/**
 * The hash picks by position and length: reordering, adding or removing a colour changes the
 * colours of assets that have none of their own.
 */
const palette = [
  '#6e56cf',
  '#0e7c86',
  '#2f6fdb',
  '#c2410c',
  '#15803d',
  '#be185d',
  '#7c3aed',
  '#0369a1',
  '#b45309',
  '#4d7c0f',
] as const;

/** Undefined for an asset that is only one of its kind. */
export const ownAssetColor = (iconKey: string): string | undefined => memberOf(known, iconKey);

/**
 * A known colour wins; otherwise the key's characters are hashed into a place in the palette, so
 * the same key gives the same colour on every device without anything being stored.
 */
export function assetColorOf(iconKey: string): string {
  const own = ownAssetColor(iconKey);
  if (own) return own;
  let hash = 0;
  for (let place = 0; place < iconKey.length; place++) {
    // Math.imul multiplies in 32 bits, and the mask clears the sign bit, since a negative hash
    // would give a negative index. For 'ab': 97, then 97 * 31 + 98 = 3105, and 3105 % 10 picks
    // index 5, '#be185d'.
    hash = (Math.imul(hash, 31) + iconKey.charCodeAt(place)) & 0x7fffffff;
  }
  return palette[hash % palette.length]!;
}
