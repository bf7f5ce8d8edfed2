// The names and sizes of photos as people read them.
import { localizedDigits } from '#core/model/format.ts';
import { imageTypeOf } from '#core/model/image-type.ts';
import type { AppLanguage } from '#core/model/language.ts';

/** What the file is decides how its name ends, whatever it was called: a turned photo is a PNG. */
export function photoFileName(bytes: Uint8Array, name: string, fallback: string): string {
  const type = imageTypeOf(bytes);
  const given = name.trim();
  if (!type) return given || fallback;
  const end = given.lastIndexOf('.');
  return `${(end > 0 ? given.slice(0, end) : given) || fallback}.${type.extension}`;
}

const kilobyte = 1024;
const megabyte = 1024 * kilobyte;

export const fileSizeText = (bytes: number, language: AppLanguage): string =>
  localizedDigits(
    bytes < megabyte ? `${Math.round(bytes / kilobyte)} KB` : `${(bytes / megabyte).toFixed(1).replace('.', '٫')} MB`,
    language,
  );
