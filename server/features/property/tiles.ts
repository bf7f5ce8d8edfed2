// Draws the pictures of which the map is made: coasts, roads, towns, and the names of all that.

import { Chance } from '#core/model/chance.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { kmOfDegree } from './ground.ts';
import { land, roads, waters } from './outlines.ts';
import { nameIn, type Place, type PlaceKind, places } from './places.ts';
import { outlineOn, pathOf, type Sheet, type Spot, sheetOf, size } from './sheet.ts';
import { drawStreets } from './streets.ts';

export const deepestZoom = 19;

/**
 * The streets and the parks take their colours from here too, since the whole table is handed to
 * `drawStreets`.
 */
const colors = {
  abroad: '#e6e8eb',
  land: '#f7f6f2',
  border: '#aeb3c0',
  water: '#c3dcec',
  town: '#e9e6df',
  park: '#d3e7cc',
  road: '#f0c77e',
  street: '#ffffff',
  name: '#3c4454',
} as const;

/**
 * `at` is counted in pixels from the upper left corner of the picture and may lie outside it.
 */
interface Shown {
  readonly place: Place;
  readonly at: Spot;
  /** How far it reaches on the picture. */
  readonly radius: number;
}

/**
 * What comes later in the list is painted over what came before, so the order is part of the
 * picture: ground, water, towns, roads, streets, and the names on top of it all.
 */
export function drawTile(language: AppLanguage, zoom: number, column: number, row: number): string {
  const sheet = sheetOf(zoom, column, row);
  const shown = placesOn(sheet);
  // Towns that reach three pixels or less get no outline, but they stay in `shown` and can still
  // be named. The joined path serves twice: as the ground of the towns and as the edge at which
  // their streets are cut off.
  const towns = shown
    .filter(({ place, radius }) => (place.kind === 'city' || place.kind === 'village') && radius > 3)
    .map(townOutline)
    .join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}">${[
    `<rect width="100%" height="100%" fill="${colors.abroad}"/>`,
    `<path d="${outlineOn(sheet, land)}" fill="${colors.land}" stroke="${colors.border}" stroke-width="1.5"/>`,
    `<path d="${waters.map((water) => outlineOn(sheet, water)).join('')}" fill="${colors.water}"/>`,
    `<path d="${towns}" fill="${colors.town}"/>`,
    drawRoads(sheet),
    towns && zoom >= 12 ? drawStreets(sheet, towns, colors) : '',
    ...shown.map((place) => drawName(place, zoom, language)),
  ].join('')}</svg>`;
}

/** Also those whose name reaches in from beside. */
function placesOn(sheet: Sheet): readonly Shown[] {
  // A place stays if its centre is less than one picture plus its own radius away from this one.
  // With a radius of 10, x and y may each lie between -266 and 522.
  return places
    .map((place) => {
      const { latitude, longitude, radiusKm } = place;
      const at = sheet.spot(longitude, latitude);
      // The radius is laid northwards as degrees of latitude and measured in pixels, so it follows
      // the scale of the map at that latitude.
      const radius = Math.abs(sheet.spot(longitude, latitude + radiusKm / kmOfDegree)[1] - at[1]);
      return { place, at, radius };
    })
    .filter(({ at, radius }) => at.every((length) => length > -radius - size && length < radius + 2 * size));
}

const corners = 28;

/** No town is round, and each has its own shape. */
function townOutline({ place, at: [x, y], radius }: Shown): string {
  // The seed comes from the place and not from the picture: 35.7 and 51.4 give 35751400. Were
  // column or row part of it, a town that lies across an edge would be drawn from different seeds
  // on either side.
  const chance = new Chance(Math.round(place.latitude * 1000) * 1000 + Math.round(place.longitude * 1000));
  const outline = Array.from({ length: corners }, (_, corner): Spot => {
    const angle = (corner / corners) * 2 * Math.PI;
    const reach = radius * chance.between(0.9, 1.06);
    return [x + Math.cos(angle) * reach, y + Math.sin(angle) * reach];
  });
  return pathOf(outline);
}

/**
 * A later city of the same name would replace the earlier one here.
 */
const cities = new Map(places.filter(({ kind }) => kind === 'city').map((place) => [place.name, place]));

/**
 * Each name in `roads` has to be that of a city, or the lookup throws and the whole picture fails.
 */
function drawRoads(sheet: Sheet): string {
  const spot = (name: string) => sheet.spot(cities.get(name)!.longitude, cities.get(name)!.latitude);
  // `slice(1)` shifts the names by one, so `road[index]` is the town before `name`: A, B, C
  // becomes A to B and B to C. Each stretch is a path of its own because `pathOf` closes its line;
  // a whole road would be joined from its last town back to its first.
  const stretches = roads.flatMap((road) =>
    road.slice(1).map((name, index) => pathOf([spot(road[index]!), spot(name)])),
  );
  const width = sheet.zoom < 7 ? 1 : sheet.zoom < 12 ? 2.5 : 5;
  return `<path d="${stretches.join('')}" fill="none" stroke="${colors.road}" stroke-width="${width}"/>`;
}

/** From how near, and until when, a place has its name on the map. Large ones are named first, provinces by their cities. */
const named: Readonly<Partial<Record<PlaceKind, (radiusKm: number) => readonly [from: number, to: number]>>> = {
  // A radius of 12 km is named from zoom 5, one of 8 km from 7, one of 4 km from 9. Both ends of
  // the range are included.
  city: (radiusKm) => [radiusKm > 10 ? 5 : radiusKm > 5 ? 7 : 9, 12],
  village: () => [10, 16],
  district: (radiusKm) => [radiusKm > 1.2 ? 12 : 13, 17],
};

function drawName({ place, at: [x, y] }: Shown, zoom: number, language: AppLanguage): string {
  // Kinds without an entry in `named` end up with neither bound and are left without a name.
  const [from, to] = named[place.kind]?.(place.radiusKm) ?? [];
  if (from === undefined || to === undefined || zoom < from || zoom > to) return '';
  const look = `fill="${colors.name}" stroke="#fff" stroke-width="3" paint-order="stroke" text-anchor="middle"`;
  const font = 'font-family="Vazirmatn, sans-serif" font-size="13" font-weight="600"';
  return `<text x="${x.toFixed(1)}" y="${y.toFixed(1)}" ${look} ${font}>${nameIn(language, place.name)}</text>`;
}
