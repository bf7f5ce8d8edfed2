// Points on the earth, in degrees.

export interface Point {
  readonly latitude: number;
  readonly longitude: number;
}

export interface Box {
  readonly minLat: number;
  readonly minLng: number;
  readonly maxLat: number;
  readonly maxLng: number;
}

export const kmOfDegree = 111.2;
/**
 * Meridians draw together towards the poles: at 60 degrees the cosine is 0.5, so a degree of
 * longitude is 55.6 km.
 */
const kmOfLongitude = (latitude: number) => kmOfDegree * Math.cos((latitude * Math.PI) / 180);

/** Flat, which is near enough within a town. */
export const distanceKm = (a: Point, b: Point): number =>
  Math.hypot(
    (a.latitude - b.latitude) * kmOfDegree,
    (a.longitude - b.longitude) * kmOfLongitude((a.latitude + b.latitude) / 2),
  );

export function boxAround({ latitude, longitude }: Point, km: number): Box {
  // Half the height and half the width, in degrees. At latitude 35.7, 11.12 km is 0.1 of a degree
  // north but about 0.123 east.
  const [high, wide] = [km / kmOfDegree, km / kmOfLongitude(latitude)];
  return { minLat: latitude - high, minLng: longitude - wide, maxLat: latitude + high, maxLng: longitude + wide };
}
