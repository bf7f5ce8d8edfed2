// Digits that are never an amount: dates, times, accounts, cards, links, references, and what counts something else.
import { jalaliMonthNames } from '#core/model/jalali.ts';

import { foreignAmounts } from './own-money.ts';

export interface Run {
  readonly start: number;
  readonly end: number;
}

const months = jalaliMonthNames.fa.join('|');

// Each begins only where a run of its characters begins, so that a long row of digits is walked through once.
const patterns: readonly RegExp[] = [
  // 1403/05/12
  /(?<![\d,])(?:1[34]\d{2}|20\d{2})[/.-]\d{1,2}[/.-]\d{1,2}(?!\d)/g,
  // 12 Dey 1403, Dey 1403
  new RegExp(String.raw`(?<![\d,])(?:\d{1,2} )?(?<![آ-ی])(?:${months})(?: ماه)? 1[34]\d{2}(?![\d,])`, 'g'),
  // 12/05/1403
  /(?<![\d,])\d{1,2}[/.]\d{1,2}[/.]\d{2,4}(?!\d)/g,
  // 05/12
  /(?<![\d,/])\d{1,2}\/\d{1,2}(?![\d/])/g,
  // 14:35:10
  /(?<![\d,])\d{1,2}:\d{2}(?::\d{2})?(?!\d)/g,
  // 0512-1435
  /(?<![\d,])(?:0[1-9]|1[0-2])(?:[0-2]\d|3[01])[-_ ](?:[01]\d|2[0-3])[0-5]\d(?![\d,:])/g,
  // IBANs
  /IR ?\d{2}(?:[ -]?\d){20,22}/gi,
  /(?:https?:\/\/|www\.)\S+/gi,
  // 6104****1234, 6104xxxx1234, ...1234
  /(?<![\d*\u2022])[\d*\u2022]*[*\u2022]{2,}[\d*\u2022-]*/g,
  /(?<![A-Za-z])(?:(?<!\d)\d+)?[xX]{3,}\d*(?![A-Za-z])/g,
  /(?<!\.)\.{2,}\d{3,}/g,
  // 110.8000.1234567.1
  /(?<![\d,])\d+(?:[-.]\d+){2,}(?![\d,])/g,
  // Account 770-1
  /(?<=(?:حساب|سپرده|کارت)(?: [آ-ی]{1,9}){0,2} ?:? ?)\d+-\d+(?![\d,])/g,
  // 6104 3377 1234 5678
  /(?<!\d)\d{4}(?: \d{4}){3}(?!\d)/g,
  // 140/123456
  /(?<!\d)\d{2,4}\/\d{6,}(?!\d)/g,
  /(?<![\d,])\d{10,}(?!\d)(?!,\d)/g,
  // 500 points, 3 grams, 36 months, 4 percent; in millions only adverts count.
  /(?<![\d,.])\d[\d,.]{0,14}(?=\s?(?:امتیاز|گرم|سوت|مگابایت|گیگ|میلیون|میلیارد|هزار|سهم|درصد|%|٪))/g,
  foreignAmounts,
  /(?<![\d,.])\d{1,3}(?=\s?(?:روز|ماه|هفته|سال|قسط|نفر|عدد|فقره|بار|نوبت))/g,
];

export const findNoAmounts = (text: string): readonly Run[] =>
  patterns.flatMap((pattern) =>
    Array.from(text.matchAll(pattern), ({ 0: found, index }) => ({ start: index, end: index + found.length })),
  );
