// One square picture of the map: where a place lies on it, and which part of an outline can be seen.
import type { Outline } from './outlines.ts';

export const size = 256;
/** What reaches over the edge of a picture goes on in the next. */
const margin = 24;

export type Spot = readonly [x: number, y: number];

export interface Sheet {
  readonly zoom: number;
  /** In degrees, from edge to edge. */
  readonly west: number;
  readonly east: number;
  readonly south: number;
  readonly north: number;
  spot(longitude: number, latitude: number): Spot;
}

export function sheetOf(zoom: number, column: number, row: number): Sheet {
  const count = 2 ** zoom;
  const longitudeOf = (step: number) => (step / count - 0.5) * 360;
  const latitudeOf = (step: number) => (Math.atan(Math.sinh(Math.PI * (1 - (2 * step) / count))) * 180) / Math.PI;
  return {
    zoom,
    west: longitudeOf(column),
    east: longitudeOf(column + 1),
    north: latitudeOf(row),
    south: latitudeOf(row + 1),
    spot(longitude, latitude) {
      const down = 0.5 - Math.asinh(Math.tan((latitude * Math.PI) / 180)) / (2 * Math.PI);
      return [((longitude / 360 + 0.5) * count - column) * size, (down * count - row) * size];
    },
  };
}

const rounded = ([x, y]: Spot) => `${x.toFixed(1)} ${y.toFixed(1)}`;

/** A closed line, as far as it can be seen: from close by a coast is longer than a picture can say. */
export function pathOf(points: readonly Spot[]): string {
  const [from, to] = [-margin, size + margin];
  const distances: readonly ((spot: Spot) => number)[] = [
    ([x]) => x - from,
    ([x]) => to - x,
    ([, y]) => y - from,
    ([, y]) => to - y,
  ];
  const seen = distances.reduce(cut, points);
  return seen.length > 1 ? `M${seen.map(rounded).join('L')}Z` : '';
}

/** What of a closed line lies where the distance is not below zero. */
const cut = (points: readonly Spot[], distance: (spot: Spot) => number): readonly Spot[] =>
  points.flatMap((spot, index) => {
    const before = points.at(index - 1)!;
    const [here, there] = [distance(spot), distance(before)];
    if (here >= 0 === there >= 0) return here >= 0 ? [spot] : [];
    const share = there / (there - here);
    const edge: Spot = [before[0] + (spot[0] - before[0]) * share, before[1] + (spot[1] - before[1]) * share];
    return here >= 0 ? [edge, spot] : [edge];
  });

export const outlineOn = (sheet: Sheet, outline: Outline) =>
  pathOf(outline.map(([longitude, latitude]) => sheet.spot(longitude, latitude)));
