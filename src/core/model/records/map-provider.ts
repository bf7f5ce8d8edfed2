// Where the pictures of the map come from.
import { cutOr } from '../json.ts';
import type { TextTriple } from '../language.ts';
import { filledText, lenient, lenientTextOr } from '../lenient-fields.ts';
import { record } from '../record.ts';

export const MapProvider = record('MapProvider', {
  id: lenientTextOr(''),
  name: lenientTextOr(''),
  tileUrlTemplate: lenientTextOr(''),
  /** One letter each. */
  subdomains: filledText,
  /** Who made the map, as its makers want it said. */
  attribution: filledText,
  apiKey: filledText,
  maxZoom: lenient((value) => cutOr(value, 19)),
  minZoom: lenient((value) => cutOr(value, 1)),
  isActive: lenient((value) => value === true),
});
export type MapProvider = ReturnType<typeof MapProvider.read>;

/** With another address every map would stay empty. */
export const tileAddressProblem = (address: string): TextTriple | undefined =>
  /^(?:https?:\/)?\/[^/]/.test(address.trim()) && ['{z}', '{x}', '{y}'].every((place) => address.includes(place))
    ? undefined
    : [
        'نشانی باید با https شروع شود و {z}، {x} و {y} داشته باشد.',
        'The address has to begin with https and contain {z}, {x} and {y}.',
        'يجب أن يبدأ العنوان بـ https وأن يحتوي على {z} و{x} و{y}.',
      ];
