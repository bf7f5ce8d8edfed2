// The size of a file as people read it.
import { localizedDigits } from './format.ts';
import type { AppLanguage } from './language.ts';

const units = ['B', 'KB', 'MB', 'GB'] as const;

/** Empty for a size that nobody knows. */
export function fileSizeText(bytes: number, language: AppLanguage): string {
  if (bytes < 1) return '';
  const power = Math.min(Math.floor(Math.log(bytes) / Math.log(1024)), units.length - 1);
  const size = bytes / 1024 ** power;
  const digits = size.toFixed(size >= 100 || power === 0 ? 0 : 1).replace('.', '٫');
  return `${localizedDigits(digits, language)} ${units[power]}`;
}
