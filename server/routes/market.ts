// The price board: what everything is worth, what a person pinned, and how it came to be.
import { asStringObjectMap, intOrZero, textListOf, textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import type { Database } from '../database.ts';
import { type Asset, assets, historyOf, priceAt, quoteOf } from '../market.ts';
import { entityOf, everybody, listRecords } from '../records.ts';
import { notFound } from '../refusal.ts';
import type { Routes } from '../server.ts';
import { findSetting, removeSetting, writeSetting } from '../settings.ts';

const hourMs = 3_600_000;
const tickMs = 5000;
/**
 * Serves as both the route's path and the name of the stored setting: changing it would also cut
 * people off from the preferences they saved.
 */
const prefsName = '/daraei/price-board/prefs';
const firstPinned = ['gold_18k', 'usd_market', 'coin_emami', 'usdt_nobitex'];

/**
 * The ids come in the order of assets, not of codes, and a code without an asset is dropped.
 */
const idsOf = (codes: readonly string[]) => assets.filter(({ code }) => codes.includes(code)).map(({ id }) => id);
/**
 * An asset without a quote still gets its id and currency, since spreading undefined adds nothing.
 */
const livePrice = ({ id, code }: Asset) => ({ id, ...quoteOf(code), currentPriceCurrencyId: rialCurrencyId });

function sparkOf({ id, code }: Asset) {
  const points = historyOf(code, 24, hourMs);
  // Two parallel lists: the time at an index belongs to the price at the same index.
  return { id, spark: points.map(({ price }) => price), sparkAt: points.map(({ fetchedAt }) => fetchedAt) };
}

function prefsOf(db: Database, owner: string): Doc & { pinnedIds: readonly string[] } {
  const kept = findSetting(db, owner, prefsName);
  const { pinnedIds, sortedIds, currencyDisplay } = asStringObjectMap(kept?.value);
  // The first pins apply only while nothing is stored. Someone who unpinned everything keeps an
  // empty list. Values are cleaned here on reading, as the route stores them the way they came.
  return {
    hasPrefs: kept !== undefined,
    pinnedIds: kept ? textListOf(pinnedIds) : idsOf(firstPinned),
    sortedIds: textListOf(sortedIds),
    currencyDisplay: currencyDisplay === 'rial' ? 'rial' : 'toman',
  };
}

const sorts: Readonly<Record<string, (a: number, b: number) => number>> = {
  gain: (a, b) => b - a,
  loss: (a, b) => a - b,
};

export const marketRoutes: Routes = (app, { db, realtime }) => {
  app.get('/daraei/price-board', ({ person, query }) => {
    const asked = asStringObjectMap(query);
    const prefs = prefsOf(db, person.id);
    const search = normalizeForSearch(textOf(asked.q)).toLowerCase();
    const category = textOf(asked.category);
    const found = assets
      .filter(({ id }) => asked.scope !== 'pinned' || prefs.pinnedIds.includes(id))
      .filter((asset) => !category || asset.category === category)
      .filter(({ code, name, symbol }) =>
        normalizeForSearch(`${name} ${code} ${symbol}`).toLowerCase().includes(search),
      );
    const order = sorts[textOf(asked.sort)];
    // Without a known change an asset counts as 0 and sorts between gains and losses.
    const change = ({ code }: Asset) => quoteOf(code)?.change24hPct ?? 0;
    const sorted = order ? found.toSorted((a, b) => order(change(a), change(b))) : found;
    const start = intOrZero(asked.cursor);
    // A missing or zero limit means all the rest. With 25 items and a limit of 10, the cursors are
    // '10' and '20'; from 20 the end is 30, past the total, so no further cursor is sent.
    const end = start + (intOrZero(asked.limit) || sorted.length);
    const isLight = asked.light === '1';
    return {
      data: {
        items: sorted.slice(start, end).map((asset) => ({
          ...asset,
          ...livePrice(asset),
          ...(!isLight && sparkOf(asset)),
          isPublic: true,
        })),
        myTypes: listRecords(db, person.id, 'daraei-type').map(entityOf),
        prefs,
        total: sorted.length,
        nextCursor: end < sorted.length ? String(end) : undefined,
        categories: [...new Set(assets.map((asset) => asset.category))],
      },
    };
  });

  app.get('/daraei/price-board/spark', ({ query }) => {
    const ids = textOf(asStringObjectMap(query).ids).split(',');
    // Answers in the order of assets, whatever the order asked for, and skips unknown ids.
    return { data: { items: assets.filter(({ id }) => ids.includes(id)).map(sparkOf) } };
  });

  app.get<{ Params: { id: string } }>('/daraei/price-board/history/:id', ({ params, query }) => {
    const asset = assets.find(({ id }) => id === params.id);
    if (!asset) throw notFound;
    const { days, granularity, hours } = asStringObjectMap(query);
    // Missing or zero counts fall back to 24 hours or 30 days.
    const [count, step] =
      granularity === 'hour' ? [intOrZero(hours) || 24, hourMs] : [intOrZero(days) || 30, 24 * hourMs];
    // The bounds hold for hours as well as days: days=5000 gives 3650 daily steps, so no request
    // can ask for an endless history.
    return { data: historyOf(asset.code, Math.min(Math.max(count, 1), 3650), step) };
  });

  app.post(prefsName, ({ person, body }) => {
    const { pinnedIds, sortedIds, currencyDisplay } = asStringObjectMap(body);
    writeSetting(db, person.id, prefsName, { pinnedIds, sortedIds, currencyDisplay });
    return { data: prefsOf(db, person.id) };
  });
  app.post(`${prefsName}/reset`, ({ person }) => {
    removeSetting(db, person.id, prefsName);
    // Read after the removal, so the reply shows hasPrefs as false and the first pins again.
    return { data: prefsOf(db, person.id) };
  });

  /** What one unit of each foreign currency is worth in rials; the market moves those that name a source. */
  app.get('/daraei/currency-rates', () => ({
    data: listRecords(db, everybody, 'currency-rate').map(({ doc }) => ({
      ...doc,
      rate: priceAt(textOf(doc.source), Date.now()) ?? doc.rate,
    })),
  }));

  // Starts when the routes are registered and sends all prices every five seconds, whether or not
  // they changed.
  const tick = setInterval(() => {
    realtime.publish('price-board', 'price-board.batch', { items: assets.map(livePrice) });
  }, tickMs);
  // Without this the interval would go on publishing after the server closed and keep the process
  // alive.
  app.addHook('onClose', async () => clearInterval(tick));
};
