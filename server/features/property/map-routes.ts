// The map: where its pictures come from, the pictures themselves, and where a place of a certain name is.
import { docOf, textOf, textOrNull, wholeOrZero } from '#core/model/json.ts';
import { type AppLanguage, appLanguages, type Texts } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import type { Routes } from '#server/api/server.ts';
import { mapProviderKind } from '#server/features/reference/routes.ts';
import { languageOf, notFound, textsFor } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listRecords } from '#server/store/records.ts';
import { boxOf, findPlaces, nameIn, type Place } from './places.ts';
import { deepestZoom, drawTile } from './tiles.ts';

/**
 * Shared by the route and by the template sent to clients, so that the two cannot drift apart.
 */
const pictures = '/api/v1/map/tile';

export const mapRoutes: Routes = (app, { db }) => {
  app.get('/config/map', (request) => ({
    data: chosenSource(db) ?? ownSource(languageOf(request), textsFor(request)),
  }));

  app.get('/geo/search', (request) => {
    const { q, limit } = docOf(request.query);
    const words = textOf(q);
    // Fewer than two characters find nothing. A limit that is absent or zero becomes 12, and one
    // above 50 is cut to 50.
    const found = words.length < 2 ? [] : findPlaces(words, Math.min(wholeOrZero(limit) || 12, 50));
    return { data: found.map((place) => sentPlace(place, languageOf(request))) };
  });
};

/** Open to all, since an image sends no token, and not among the noted calls, which a moved map would fill. */
export const mapPictureRoutes: Routes = (app) => {
  app.get(`${pictures}/:language/:zoom/:column/:row`, ({ params }, reply) => {
    const asked = docOf(params);
    const language = appLanguages.find((known) => known === asked.language);
    const [zoom, column, row] = [asked.zoom, asked.column, asked.row].map(wholeOrZero) as [number, number, number];
    // At a zoom of z the map is 2 ** z tiles wide and high, counted from 0: at zoom 2 the last
    // column is 3, and column 4 is refused.
    const isOnMap = (step: number) => step >= 0 && step < 2 ** zoom;
    if (!language || zoom < 0 || zoom > deepestZoom || !isOnMap(column) || !isOnMap(row)) throw notFound;
    // A client may keep a tile for a day, so a change in the drawing can take that long to show.
    reply.type('image/svg+xml').header('cache-control', 'public, max-age=86400');
    return drawTile(language, zoom, column, row);
  });
};

/**
 * The placeholders stand in the order of the route's zoom, column and row. The language is part of
 * the address, so cached tiles of two languages never mix.
 */
const ownSource = (language: AppLanguage, t: Texts): Doc => ({
  tileUrlTemplate: `${pictures}/${language}/{z}/{x}/{y}`,
  attribution: t('نقشه‌ی تقریبی', 'Approximate map', 'خريطة تقريبية'),
  minZoom: 4,
  maxZoom: deepestZoom,
});

/** The one that the office has switched on. */
function chosenSource(db: Database): Doc | undefined {
  // Only a literal true counts as switched on; if several sources are, the first one listed wins.
  const source = listRecords(db, everybody, mapProviderKind).find(({ doc }) => doc.isActive === true)?.doc;
  if (!source) return;
  const { tileUrlTemplate, subdomains, attribution, minZoom, maxZoom, apiKey } = source;
  // The key is percent-encoded, so that a blank or an ampersand in it cannot break the address: "a
  // b" becomes "a%20b".
  const template = textOf(tileUrlTemplate).replace('{apiKey}', encodeURIComponent(textOrNull(apiKey) ?? ''));
  // The fields are picked one by one, which keeps apiKey from being sent as a field of its own;
  // the client meets it only inside the template.
  return { tileUrlTemplate: template, subdomains, attribution, minZoom, maxZoom };
}

const sentPlace = (place: Place, language: AppLanguage): Doc => ({
  name: nameIn(language, place.name),
  kind: place.kind,
  parentName: nameIn(language, place.parentName),
  latitude: place.latitude,
  longitude: place.longitude,
  ...boxOf(place),
});
