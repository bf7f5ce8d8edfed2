/*
 * Pins down how amounts said in Persian, Arabic and English become rials, counts and places in a
 * sentence. The tables for sums go by how sure the reading is: one clear sum, two candidates a
 * thousandfold apart, or none in rials. Expected sums stand in tomans, and the 10 handed to
 * readMoney makes money without a currency count as tomans too. The cases share no state, so rows
 * can be added in any order.
 */
import { expect, test } from 'vitest';
import { readCount, readMoney, sumsIn } from './money.ts';

const thousand = 1e3;
const million = 1e6;

// "یک و ۸۵۰" names no scale: a first number below 100 counts as millions and the 850 behind it as
// thousands, 1,000,000 + 850,000.
test.each([
  ['دو و نیم میلیون', 2.5 * million],
  ['یک میلیون و سیصد و پنجاه هزار تومن', 1.35 * million],
  ['۲ میلیون و ۴۰۰', 2.4 * million],
  ['یک و ۸۵۰', 1.85 * million],
  ['۱۵۵ و ۵۰۰', 155.5 * thousand],
  ['۲ تومن و نیم', 2.5 * million],
  ['۱٬۲۵۰٬۰۰۰', 1.25 * million],
  ['۱/۴۵۰', 1.45 * million],
  ['۵۰۰ هزار ریال', 50 * thousand],
  ['۴۲میلیونو نیم', 42.5 * million],
  ['۱۰ م', 10 * million],
  ['1.9m', 1.9 * million],
  ['350k', 350 * thousand],
  ['بخمسمية الف', 500 * thousand],
  ['بثلث ملايين وستمية', 3.6 * million],
  ['نه نهصد هزار تومان', 900 * thousand],
  ['مليونين ونص', 2.5 * million],
  ['ثلاث ملايين الا ربع', 2.75 * million],
  ['ب٣ ملايين وميتين', 3.2 * million],
  ['۲۰ میلیون نصفشو', 20 * million],
  ['two and a half million', 2.5 * million],
  ['a million and a half', 1.5 * million],
  ['half a million', 0.5 * million],
  ['2,5 million', 2.5 * million],
  ['1 200 000', 1.2 * million],
  ['مليونان ومئتان', 2.2 * million],
  ['۱۲ ملیونی', 12 * million],
  ['ثمن ملايين', 8 * million],
  ['پنج‌صد و شصت هزار', 560 * thousand],
  ['پنجصد و هشتاد هزار', 580 * thousand],
  ['quarter of a million', 250 * thousand],
  ['یک و نه‌صد', 1.9 * million],
  ['بمليونين وربعمية ألف', 2.4 * million],
  ['خمستاشر مليون وتمنمية', 15.8 * million],
  ['طناش مليون', 12 * million],
  ['ربع ملايين ومتين ألف', 4.2 * million],
  ['بیستو یک میلیون و هشتصد', 21.8 * million],
  ['یه پنج میلیون', 5 * million],
  ['one point two million', 1.2 * million],
  ['بست ملايين', 6 * million],
  ['یکی ۸۰۰ یکی یک و دویست', 2 * million],
])('%s is one sum', (said, tomans) => {
  expect(readMoney(said, 10)).toMatchObject({ rials: tomans * 10, perhaps: [] });
});

// A bare "۴" is read as 4 thousand tomans, 40,000 rials, with 40,000,000 beside it. "هزار و صد"
// gets here another way: it has a scale, but 1100 is below mostThousands.
test.each([
  ['۴۲۰', 420 * thousand],
  ['۴', 4 * thousand],
  ['۲ تومن', 2 * thousand],
  ['two fifty', 250 * thousand],
  ['هزار و صد', 1100],
])('%s may be a thousand times as much', (said, tomans) => {
  // The order counts: the smaller reading comes first.
  expect(readMoney(said, 10)?.perhaps).toEqual([tomans * 10, tomans * 10 * thousand]);
});

test('foreign money has no sum in rials, and what is no number has none at all', () => {
  // "10 ريال" has no count here: under 10,000 rials it is taken for foreign money, but nothing
  // tells which.
  for (const [said, count, called] of [
    ['۲۰۰ دلار', 200, 'دلار'],
    ['$12.50', 12.5, 'dollars'],
    ['€1.950', 1950, 'euros'],
    ['65 dhs', 65, 'dhs'],
    ['10 ريال'],
  ] as const)
    expect(readMoney(said, 10), said).toEqual({
      rials: null,
      perhaps: [],
      ...(count && { foreign: { count, called } }),
    });
  for (const said of ['کل پول', 'بالكاش']) expect(readMoney(said, 10), said).toBeUndefined();
});

// The value is in the unit named first: 300 grams behind two kilos add 300 / 1000, so 2.3 and 2300
// grams.
test.each([
  ['دوتاشو', { value: 2 }],
  ['دو بسته', { value: 2 }],
  ['قسطين', { value: 2 }],
  ['۴ هزار تا', { value: 4000 }],
  ['یه گرم و ۲۰۰ سوت', { value: 1.2, grams: 1.2 }],
  ['دو کیلو و سیصد گرم', { value: 2.3, grams: 2300 }],
  ['۱ و ۲ دهم گرم', { value: 1.2, grams: 1.2 }],
  ['كيلوين ونص', { value: 2.5, grams: 2500 }],
  ['دو مثقال', { value: 2, grams: 9.216 }],
])('%s', (said, count) => {
  expect(readCount(said)).toEqual(count);
});

// Several sums are joined with a comma, and an empty string means that none is found: "۳ کیلو سیب"
// has a number but neither scale nor currency.
test.each([
  ['أرزا بخمسة وتسعين ألف وشاي', 'بخمسة وتسعين ألف'],
  ['استلمت اثني عشر مليون تومان', 'اثني عشر مليون تومان'],
  ['جبت لحم كيلو ونص بمليون و٤٠٠', 'بمليون و٤٠٠'],
  ['مرغ گرفتم ۴۲۰ هزار تومن و ۲ تا نون', '۴۲۰ هزار تومن'],
  ['طلا خریدم گرمی ۱۱ میلیون ۲ گرم', '۱۱ میلیون'],
  ['rent was two hundred thousand toman, gas 350k', 'two hundred thousand toman, 350k'],
  ['هر ماه روز بیستم هشتصد هزار تومان', 'هشتصد هزار تومان'],
  ['خدت من متين بمتين وسبعين ألف', 'بمتين وسبعين ألف'],
  ['اگه دو و هشتصد بکشم', 'دو و هشتصد'],
  ['۳ کیلو سیب', ''],
])('the whole sums of "%s"', (text, sums) => {
  // Cuts from the text as typed, so the offsets must still fit it although sumsIn searches a copy
  // with Latin digits.
  const found = sumsIn(text).map(({ from, to }) => text.slice(from, to));
  expect(found.join(', ')).toBe(sums);
});
