// The names of photos as people read them.
import { imageTypeOf } from '#core/model/image-type.ts';

/** What the file is decides how its name ends, whatever it was called: a turned photo is a PNG. */
export function photoFileName(bytes: Uint8Array, name: string, fallback: string): string {
  const type = imageTypeOf(bytes);
  const given = name.trim();
  if (!type) return given || fallback;
  const end = given.lastIndexOf('.');
  return `${(end > 0 ? given.slice(0, end) : given) || fallback}.${type.extension}`;
}
