// The price board: what everything is worth, what a person pinned, and how it came to be.

import { usualPriceCodes } from '#core/model/assets/usual-prices.ts';
import { docOf, memberOf, textListOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { PriceBoardPrefs } from '#core/model/records/price-board.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { saveEdit } from '#server/http/edits.ts';
import { runJob } from '#server/http/happenings.ts';
import { notFound } from '#server/http/refusal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';
import { findSetting, removeSetting, writeSetting } from '#server/store/settings.ts';
import { type Asset, assets } from './assets.ts';
import { coinCapOf, coinMarket } from './facts.ts';
import { historyOf, priceAt, quoteOf, weekOf } from './prices.ts';
import { exchangeRatesAt } from './rates.ts';
import { findType, ownTypesOf, sentType } from './types.ts';

const hourMs = 3_600_000;
const tickMs = 5000;
/** A phone reads so many prices without holding up what moves on its screen. */
const mostAtOnce = 200;
/**
 * The name does double duty: the settings are stored under it and the POST routes below are
 * reached by it. Changing it for one purpose loses the preferences already kept.
 */
const prefsName = '/daraei/price-board/prefs';
/**
 * Keeps the order of usualPriceCodes. A code there without an asset of the same code makes this
 * module throw as it loads.
 */
const firstPinned = usualPriceCodes.map((code) => assets.find((asset) => asset.code === code)!.id);

/**
 * Only a missing setting brings the first pins. Somebody who unpinned everything has a kept
 * setting with an empty list, and gets that empty list back. Any currencyDisplay other than 'rial'
 * is read as 'toman'.
 */
function prefsOf(db: Database, owner: string): Doc & { pinnedIds: readonly string[] } {
  const kept = findSetting(db, owner, prefsName);
  const { pinnedIds, sortedIds, currencyDisplay } = docOf(kept?.value);
  return {
    hasPrefs: kept !== undefined,
    pinnedIds: kept ? textListOf(pinnedIds) : firstPinned,
    sortedIds: textListOf(sortedIds),
    currencyDisplay: currencyDisplay === 'rial' ? 'rial' : 'toman',
  };
}

/** What was switched off is still shown to whoever has it. */
const heldBy = (db: Database, owner: string): ReadonlySet<unknown> =>
  new Set(
    assets.some(({ isHidden }) => isHidden) ? listRecords(db, owner, 'daraei').map(({ doc }) => doc.daraeiTypeId) : [],
  );

/**
 * The quote is worked out from a function of time, so quoteOf can ask for the price at whichever
 * moments it compares.
 */
const quoteOfAsset = ({ code }: Asset) => quoteOf((at) => priceAt(code, at));
/**
 * An asset whose change is unknown counts as unchanged, so it sorts between those that rose and
 * those that fell.
 */
const changeOf = (asset: Asset) => quoteOfAsset(asset).change24hPct ?? 0;
const byName = (a: Asset, b: Asset) => a.name.localeCompare(b.name, 'fa');

/**
 * The keys are what a client may send as `sort`. Gain and loss are the same comparison turned
 * round, and mcap puts the largest first.
 */
const sorts: Readonly<Record<string, (a: Asset, b: Asset) => number>> = {
  gain: (a, b) => changeOf(b) - changeOf(a),
  loss: (a, b) => changeOf(a) - changeOf(b),
  mcap: (a, b) => coinCapOf(b) - coinCapOf(a),
};

const coins = 'arz_digital';

export const marketRoutes: Routes = (app, { db, happenings, realtime }) => {
  app.get('/daraei/price-board', ({ person, query }) => {
    const asked = docOf(query);
    const prefs = prefsOf(db, person.id);
    const search = normalizeForSearch(textOf(asked.q));
    const category = textOf(asked.category);
    const held = heldBy(db, person.id);
    // A hidden asset passes the first filter only for a person who pinned it or holds it. The
    // filters after it narrow the list further, so a pinned asset can still drop out by category
    // or search.
    const found = assets
      .filter(({ id, isHidden }) => !isHidden || prefs.pinnedIds.includes(id) || held.has(id))
      .filter(({ id }) => asked.scope !== 'pinned' || prefs.pinnedIds.includes(id))
      .filter((asset) => !category || asset.category === category)
      .filter(({ code, name, symbol }) => normalizeForSearch(`${name} ${code} ${symbol}`).includes(search));
    // A sort that isn't named above leaves the order of `assets`, except that coins then go by
    // their Persian name.
    const order = memberOf(sorts, textOf(asked.sort)) ?? (category === coins ? byName : undefined);
    const sorted = order ? found.toSorted(order) : found;
    // The cursor is an offset into the sorted list. With cursor 40 and limit 20 the items 40 to 59
    // are sent, and nextCursor is "60" if there are more than 60. Without a limit the end is at or
    // past the last item, so no nextCursor follows.
    const start = wholeOrZero(asked.cursor);
    const end = start + (wholeOrZero(asked.limit) || sorted.length);
    const isLight = asked.light === '1';
    return {
      data: {
        items: sorted.slice(start, end).map(({ id }) => {
          const type = findType(db, person.id, id)!;
          return { ...sentType(type), ...(!isLight && sparkOf(type)) };
        }),
        myTypes: ownTypesOf(db, person.id).map(sentType),
        prefs,
        total: sorted.length,
        nextCursor: end < sorted.length ? String(end) : undefined,
        categories: [...new Set(assets.map((asset) => asset.category))],
        market: category === coins ? coinMarket() : undefined,
      },
    };
  });

  // Ids that nobody knows are dropped, so the answer can be shorter than the question and each
  // item carries its id. For a deleted type that was replaced, this is the id of the replacement,
  // since findType follows it.
  app.get('/daraei/price-board/spark', ({ person, query }) => {
    const ids = textOf(docOf(query).ids).split(',');
    const known = ids.map((id) => findType(db, person.id, id)).filter((type) => type !== undefined);
    return { data: { items: known.map((type) => ({ id: type.id, ...sparkOf(type) })) } };
  });

  app.get<ById>('/daraei/price-board/history/:id', ({ person, params, query }) => {
    const type = findType(db, person.id, params.id);
    if (!type) throw notFound;
    const { days, granularity, hours } = docOf(query);
    // The count is in steps: hours where the granularity is 'hour', otherwise days. A missing or
    // zero count becomes 24 hours or 30 days.
    const [count, step] =
      granularity === 'hour' ? [wholeOrZero(hours) || 24, hourMs] : [wholeOrZero(days) || 30, 24 * hourMs];
    // The limit holds for steps of both kinds: 3650 is ten years of days but only some 152 days of
    // hours.
    return { data: historyOf(type.pricing, Math.min(Math.max(count, 1), 3650), step) };
  });

  const tellOthers = ({ id }: Person, sessionId: string) =>
    realtime.tell(id, 'notification.table', { tableName: 'price_board_pref' }, sessionId);

  app.post(prefsName, ({ person, sessionId, body }) => {
    // Handed to saveEdit as the way to write. Telling sits beside the writing, so the person's
    // devices hear of it whenever this runs.
    const save = (prefs: PriceBoardPrefs) => {
      writeSetting(db, person.id, prefsName, PriceBoardPrefs.body(prefs));
      tellOthers(person, sessionId);
    };
    // The edit is laid over what prefsOf gives, defaults included, so a first edit starts from the
    // usual pins.
    saveEdit(PriceBoardPrefs, PriceBoardPrefs.read(prefsOf(db, person.id)), docOf(body), save);
    return { data: prefsOf(db, person.id) };
  });
  app.post(`${prefsName}/reset`, ({ person, sessionId }) => {
    // With the setting gone, prefsOf below answers with the first pins and hasPrefs false.
    removeSetting(db, person.id, prefsName);
    tellOthers(person, sessionId);
    return { data: prefsOf(db, person.id) };
  });

  app.get('/daraei/currency-rates', () => ({ data: exchangeRatesAt(db, Date.now()) }));

  // The last price told of each asset, by id. It starts empty, so the first tick tells every asset
  // that has a price; one without a price equals the missing entry and stays untold.
  const told = new Map<string, number | undefined>();
  const tellPrices = () => {
    const quotes = assets.map((asset) => ({ id: asset.id, ...quoteOfAsset(asset) }));
    // Only the current price decides. A quote whose 24-hour change alone moved waits until its
    // price moves too.
    const moved = quotes.filter(({ id, currentPrice }) => told.get(id) !== currentPrice);
    for (const { id, currentPrice } of moved) told.set(id, currentPrice);
    const news = { currentPriceCurrencyId: rialCurrencyId, lastFetchedAt: new Date().toISOString() };
    // With 450 moved prices this publishes 200, 200 and 50; with none it publishes nothing.
    for (let start = 0; start < moved.length; start += mostAtOnce) {
      const items = moved.slice(start, start + mostAtOnce).map((quote) => ({ ...quote, ...news }));
      realtime.publish('price-board', 'price-board.batch', { items });
    }
  };
  const tick = setInterval(() => void runJob(happenings, 'price.tell', tellPrices), tickMs);
  // Without this the interval would go on after the server closed and keep the process alive.
  app.addHook('onClose', async () => clearInterval(tick));
};

/**
 * Two lists of equal length: the price at spark[i] is that of the moment sparkAt[i].
 */
function sparkOf({ pricing }: { readonly pricing: Parameters<typeof weekOf>[0] }) {
  const points = weekOf(pricing);
  return { spark: points.map(({ price }) => price), sparkAt: points.map(({ fetchedAt }) => fetchedAt) };
}
