// Finds properties by their name, their type or what was noted about them.
import type { Texts } from '#core/model/language.ts';
import type { Property } from '#core/model/records/property.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { typeOf } from './property-types.ts';

export function findProperties(t: Texts, properties: readonly Property[], search: string): readonly Property[] {
  const wanted = normalizeForSearch(search.trim());
  return properties.filter((property) =>
    [property.title, t(...typeOf(property).name), property.description].some(
      (text) => text && normalizeForSearch(text).includes(wanted),
    ),
  );
}
