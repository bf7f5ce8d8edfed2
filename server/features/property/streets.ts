// The streets and parks of towns. They give the eye a hold when the map is moved and are not those of the town.
import { Chance } from '#core/model/chance.ts';
import { type Sheet, size } from './sheet.ts';

/** In degrees: from one main street to the next, and from one lane to the next. */
const [block, lane] = [0.01, 0.0025];
const firstLanes = 14;
const parkShare = 0.07;

interface Street {
  readonly index: number;
  /** Where it crosses the picture. */
  readonly at: number;
}

/** @param towns the outline of the towns as a path */
export function drawStreets(sheet: Sheet, towns: string, colors: { readonly street: string; readonly park: string }) {
  const { zoom } = sheet;
  const [upright, level] = [uprightStreets(sheet, block), levelStreets(sheet, block)];
  const lanes =
    zoom < firstLanes
      ? ''
      : drawLines(uprightStreets(sheet, lane), levelStreets(sheet, lane), zoom - 12, colors.street);
  return `<clipPath id="towns"><path d="${towns}"/></clipPath><g clip-path="url(#towns)">${lanes}${`<path d="${parksBetween(upright, level)}" fill="${colors.park}"/>`}${drawLines(upright, level, Math.max((zoom - 11) * 2, 1.5), colors.street)}</g>`;
}

const uprightStreets = (sheet: Sheet, step: number) =>
  streets(sheet.west, sheet.east, step, (degrees) => sheet.spot(degrees, 0)[0]);
const levelStreets = (sheet: Sheet, step: number) =>
  streets(sheet.south, sheet.north, step, (degrees) => sheet.spot(0, degrees)[1]);

/** At uneven distances, with one more on either side of the picture. */
function streets(from: number, to: number, step: number, spotOf: (degrees: number) => number): readonly Street[] {
  const first = Math.floor(from / step) - 1;
  return Array.from({ length: Math.ceil(to / step) - first + 2 }, (_, offset) => {
    const index = first + offset;
    return { index, at: spotOf((index + new Chance(index).between(-0.2, 0.2)) * step) };
  });
}

function drawLines(upright: readonly Street[], level: readonly Street[], width: number, color: string) {
  const lines = [
    ...upright.map(({ at }) => `M${at.toFixed(1)} 0V${size}`),
    ...level.map(({ at }) => `M0 ${at.toFixed(1)}H${size}`),
  ];
  return `<path d="${lines.join('')}" stroke="${color}" stroke-width="${width}"/>`;
}

const parksBetween = (upright: readonly Street[], level: readonly Street[]) =>
  upright
    .slice(0, -1)
    .flatMap((west, i) =>
      level
        .slice(0, -1)
        .map((south, j) =>
          new Chance(west.index * 7919 + south.index).happens(parkShare)
            ? `M${west.at.toFixed(1)} ${south.at.toFixed(1)}H${upright[i + 1]!.at.toFixed(1)}V${level[j + 1]!.at.toFixed(1)}H${west.at.toFixed(1)}Z`
            : '',
        ),
    )
    .join('');
