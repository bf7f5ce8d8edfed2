// Goals, deposits and prices for tests.
import { CurrencyRates, rialCurrencyId } from '../money.ts';
import type { Doc } from '../record.ts';
import { Hadaf, HadafVariz } from '../records/hadaf.ts';
import { unitPrices } from './units.ts';

/** A goal in tomans unless said otherwise. */
export const goalOf = (meghdar: number, more: Doc = {}): Hadaf =>
  Hadaf.read({ id: 'goal', onvan: 'Trip', vahedType: 'toman', meghdar: String(meghdar), ...more });

/** Put in on that local day, in tomans unless said otherwise; below 0: taken out. */
export const deposit = (day: string, meghdar: number, more: Doc = {}): HadafVariz =>
  HadafVariz.read({
    id: `deposit ${day}`,
    hadafId: 'goal',
    tarikh: new Date(`${day}T12:00`).toISOString(),
    noe: meghdar < 0 ? 'bardasht' : 'variz',
    vahedType: 'toman',
    meghdar: String(Math.abs(meghdar)),
    gheymatDarZaman: '10',
    ...more,
  });

export const gold: Doc = { vahedType: 'daraei', vahedId: 'gold' };

/** A market on which a gram of gold costs so many rials, and a dollar 600,000. */
export const market = (goldPrice: number | null) =>
  unitPrices(
    (id) =>
      id === 'gold'
        ? { currentPrice: goldPrice, currentPriceCurrencyId: rialCurrencyId, lastFetchedAt: null }
        : undefined,
    new CurrencyRates(null, [{ fromCurrencyId: 'dollar', toCurrencyId: rialCurrencyId, rate: 600_000 }]),
  );
