/*
 * Runs one table through all the normalizers, so a change to one form shows up beside the others.
 */
import { expect, test } from 'vitest';
import { normalizeForSearch, normalizePatternTitle, normalizePersianText, stripMarkdown } from './search-text.ts';

// The half-space vanishes in the first row but parts two words in the third.
test.each([
  [normalizeForSearch, 'كافيه‌ي قهوة IBAN ۱۲٣', 'کافیهی قهوه iban 123'],
  [normalizeForSearch, 'مـُحـَمّد 🏠', 'محمد 🏠'],
  [normalizePersianText, 'آبِ مَعدنى، می‌خرم!  Café 24/7', 'اب معدنی می خرم café 24 7'],
  [normalizePersianText, '۱۲۳ ١٢٣', '123 123'],
  [normalizePersianText, '،؛!', ''],
  [normalizePatternTitle, ' اجاره‌ي  خانه، Home', 'اجاره ی خانه، home'],
  [stripMarkdown, '# سلام\n![x](a.png) **به** [وارنو](https://a.b) | خوش', 'سلام به وارنو خوش'],
])('%o makes of %s: %s', (normalize, text, expected) => expect(normalize(text)).toBe(expected));
