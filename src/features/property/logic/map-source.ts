// The address of the pictures of which the map is made, with places for the zoom, the column and the row.
import { docOf, numberOrNull, textOf, textOrNull } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';

export interface MapSource {
  readonly address: string;
  /** One letter each. */
  readonly subdomains: string;
  /** Who made the map, as its makers want it said. */
  readonly attribution: string | null;
  readonly minZoom: number;
  readonly maxZoom: number;
}

/** The server's own pictures, as long as it has not said anything else. */
export const usualMapSource = (language: AppLanguage): MapSource => ({
  address: `/api/v1/map/tile/${language}/{z}/{x}/{y}`,
  subdomains: 'abc',
  attribution: null,
  minZoom: 1,
  maxZoom: 19,
});

export function readMapSource(answer: unknown): MapSource {
  const { tileUrlTemplate, subdomains, attribution, minZoom, maxZoom } = docOf(answer);
  const usual = usualMapSource('fa');
  return {
    address: textOrNull(tileUrlTemplate) ?? usual.address,
    subdomains: textOf(subdomains) || usual.subdomains,
    attribution: textOrNull(attribution),
    minZoom: numberOrNull(minZoom) ?? usual.minZoom,
    maxZoom: numberOrNull(maxZoom) ?? usual.maxZoom,
  };
}
