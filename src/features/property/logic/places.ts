// Places that a search by name finds.
import { docOf, numberOrNull, textOf } from '#core/model/json.ts';
import type { Spot } from './spot.ts';

export interface FoundPlace extends Spot {
  readonly name: string;
  /** province, city, village, or something smaller */
  readonly kind: string;
  readonly parentName: string;
  /** Two opposite corners; none where the server does not know how far the place reaches. */
  readonly corners: readonly [Spot, Spot] | undefined;
}

export function readPlaces(answer: unknown): readonly FoundPlace[] {
  if (answer == null) return [];
  if (!Array.isArray(answer)) throw new TypeError('a list of places expected');
  return answer.map(readPlace);
}

function readPlace(sent: unknown): FoundPlace {
  const { name, kind, parentName, latitude, longitude, minLat, minLng, maxLat, maxLng } = docOf(sent);
  const edges = [minLat, minLng, maxLat, maxLng].map(numberOrNull);
  const [south, west, north, east] = edges as number[];
  return {
    name: textOf(name),
    kind: textOf(kind) || 'city',
    parentName: textOf(parentName),
    latitude: numberOrNull(latitude) ?? 0,
    longitude: numberOrNull(longitude) ?? 0,
    corners: edges.includes(null)
      ? undefined
      : [
          { latitude: south!, longitude: west! },
          { latitude: north!, longitude: east! },
        ],
  };
}

/** How near to look at a place that does not say how far it reaches. */
export const zoomOf = ({ kind }: FoundPlace): number => ({ province: 9, village: 14 })[kind] ?? 12;
