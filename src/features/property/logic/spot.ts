// A point on the map.
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { Property } from '#core/model/records/property.ts';

export interface Spot {
  readonly latitude: number;
  readonly longitude: number;
}

/** The capital: where nobody has said yet which place is meant. */
export const usualSpot: Spot = { latitude: 35.6892, longitude: 51.389 };

export const spotOf = ({ latitude, longitude }: Pick<Property, 'latitude' | 'longitude'>): Spot | undefined =>
  latitude === null || longitude === null ? undefined : { latitude, longitude };

export function spotText({ latitude, longitude }: Spot, language: AppLanguage): string {
  const [north, east] = [latitude, longitude].map((degrees) => localizedDigits(degrees.toFixed(5), language));
  return `${north}${language === 'en' ? ',' : '،'} ${east}`;
}

/** What somebody typed as two numbers; nothing when they are no place. */
export function typedSpot(latitudeText: string, longitudeText: string): Spot | undefined {
  const [latitude, longitude] = [degreesOf(latitudeText, 90), degreesOf(longitudeText, 180)];
  return latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
}

function degreesOf(text: string, most: number): number | undefined {
  const typed = toLatinDigits(text).trim().replace('٫', '.');
  const degrees = Number(typed);
  return typed !== '' && Math.abs(degrees) <= most ? degrees : undefined;
}
