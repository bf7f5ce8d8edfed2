/*
 * Pins down the exact texts people read for numbers, amounts, percentages and days in Persian,
 * English and Arabic. Plain formatting runs through one table, while currencies and relative days
 * have their own cases with a fixed present.
 */
import { expect, test } from 'vitest';
import { CurrencyFormatter } from './currency-format.ts';
import { formatCompactAmount, formatNumber, formatPercent, formatPrice, localizedDigits } from './format.ts';
import { rialCurrencyId, tomanCurrencyId } from './money.ts';
import { dayText, relativeTimeText } from './relative-time.ts';

// The edges matter most here. Halves round away from zero, so -2.5 becomes -3, while -0.4 becomes
// 0 and loses its sign. The scale word is chosen before rounding: 999,960,000 is 999.96 million,
// which rounds to 1000 million and does not move up to the next word.
test.each([
  [formatNumber(1234567), '۱٬۲۳۴٬۵۶۷'],
  [formatNumber(1234567, { language: 'en' }), '1,234,567'],
  [formatNumber(1.5, { decimals: 2 }), '۱٫۵'],
  [formatNumber(2, { decimals: 2 }), '۲'],
  [formatNumber(0.05, { decimals: 2 }), '۰٫۰۵'],
  [formatNumber(1.005, { decimals: 2 }), '۱٫۰۱'],
  [formatNumber(0.999, { decimals: 2 }), '۱'],
  [formatNumber(-2.5), '-۳'],
  [formatNumber(-0.4), '۰'],
  [formatNumber(-1234, { suffix: 'ریال' }), '-۱٬۲۳۴ ریال'],
  [formatNumber(Number.NaN), '۰'],
  [formatNumber(1e21, { decimals: 2 }), '۱٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰'],
  [formatNumber(1e22), '۱۰٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰٬۰۰۰'],
  [formatCompactAmount(999_999), '۹۹۹٬۹۹۹'],
  [formatCompactAmount(1_500_000), '۱٫۵ میلیون'],
  [formatCompactAmount(-2_500_000_000), '-۲٫۵ میلیارد'],
  [formatCompactAmount(3e12, { suffix: 'تومان' }), '۳ هزار میلیارد تومان'],
  [formatCompactAmount(999_960_000), '۱۰۰۰ میلیون'],
  [formatCompactAmount(2_500_000, { suffix: 'Toman', language: 'en' }), '2.5 M Toman'],
  [formatCompactAmount(12_000_000, { language: 'ar' }), '١٢ مليون'],
  [formatCompactAmount(3_000_000, { language: 'ar' }), '٣ ملايين'],
  [formatCompactAmount(3_500_000, { language: 'ar' }), '٣٫٥ مليون'],
  [formatCompactAmount(4e12, { language: 'ar' }), '٤ آلاف مليار'],
  [formatPrice(1250.5, { suffix: 'تومان' }), '۱٬۲۵۱ تومان'],
  [formatPrice(12.5, { suffix: 'تومان' }), '۱۲٫۵ تومان'],
  [formatPrice(0.0345, { suffix: '$', language: 'en' }), '0.0345 $'],
  [formatPercent(12, 'fa'), '۱۲٪'],
  [formatPercent(12, 'ar'), '١٢٪'],
  [formatPercent(-0.4, 'en'), '0%'],
  [localizedDigits('۱۲ ٣ ۱٬۲۳۴٫۵', 'en'), '12 3 1,234.5'],
])('writes %s', (written, expected) => expect(written).toBe(expected));

test('shows rials and tomans in the display currency, other currencies as they are', () => {
  const formatter = new CurrencyFormatter(tomanCurrencyId, [
    { id: tomanCurrencyId, name: 'تومان', decimalPlaces: 0 },
    { id: 'usd', name: 'دلار آمریکا', decimalPlaces: 2 },
  ]);
  // Ten rials make a toman, so 250,000 rials are 25,000 tomans.
  expect(formatter.format(250_000, rialCurrencyId)).toBe('۲۵٬۰۰۰ تومان');
  expect(formatter.format(12.5, 'usd')).toBe('۱۲٫۵ دلار');
  // A currency missing from the list falls back to the rial sign without decimals, hence 12.5
  // becomes 13.
  expect(formatter.format(12.5, 'unknown')).toBe('۱۳ ﷼');
});

const minute = 60_000;
// A negative age is a moment slightly ahead of now. Days go by the calendar: 34 hours before 09:05
// is 23:05 two dates earlier, so it reads as 2 days though fewer than 48 hours passed.
test.each([
  [-0.5 * minute, 'fa', 'چند لحظه پیش'],
  [90 * minute, 'en', '1 hr ago'],
  [90 * minute, 'fa', '۱ ساعت پیش'],
  [29 * 60 * minute, 'ar', 'أمس'],
  [34 * 60 * minute, 'en', '2 days ago'],
  [3 * minute, 'ar', 'قبل ٣ دقائق'],
  [7 * 24 * 60 * minute, 'en', '24 Esfand 1403'],
] as const)('%d ms ago in %s: %s', (age, language, expected) => {
  // Without a zone this is local time, so the day borders hold wherever the test runs.
  const now = +new Date('2025-03-21T09:05');
  expect(relativeTimeText(now - age, language, now)).toBe(expected);
});

// Only today and yesterday get a word; tomorrow is already written as a date. The hour does not
// count: 23:50 is still today, seen from midnight.
test.each([
  ['2025-03-21T23:50', 'امروز'],
  ['2025-03-20T00:10', 'دیروز'],
  ['2025-03-19T12:00', '۲۹ اسفند ۱۴۰۳'],
  ['2025-03-22T12:00', '۲ فروردین ۱۴۰۴'],
])('a list names the day of %s %s', (day, expected) => {
  expect(dayText(day, 'fa', +new Date('2025-03-21T00:00'))).toBe(expected);
});
