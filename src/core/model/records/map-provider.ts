// Where the pictures of the map come from.
import { cutOr } from '../json.ts';
import type { TextTriple } from '../language.ts';
import { filledText, lenient, lenientTextOr, yes } from '../lenient-fields.ts';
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
  isActive: yes,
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

/** Beyond these limits people would zoom into nothing. */
export const zoomProblem = (maxZoom: number, minZoom = 1): TextTriple | undefined =>
  maxZoom >= minZoom && maxZoom <= 22
    ? undefined
    : [
        `بیشینه زوم از ${minZoom} تا ۲۲ است، بیشتر وقت‌ها ۱۹.`,
        `The maximum zoom is from ${minZoom} to 22, mostly 19.`,
        `أقصى تكبير من ${minZoom} إلى 22، وغالبًا 19.`,
      ];
