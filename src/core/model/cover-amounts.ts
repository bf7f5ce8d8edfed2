// Covers the money in texts that come ready from elsewhere, such as the server's messages. Counts, percentages and dates
// stay: an amount is told by the groups or the length of its digits, or by the word behind it.
import { coveredAmount } from './format.ts';

const digit = '[0-9۰-۹٠-٩]';
const scales = 'هزار|میلیون|میلیارد|تریلیون|ألف|مليون|مليار|تريليون|thousand|million|billion|trillion|[KMBT]';
const units = 'تومان|تومن|ریال|ريال|دلار|یورو|tomans?|rials?|dollars?|euros?|IRR|IRT|USD|EUR|AED|TRY|﷼|\\$|€';
const end = '(?!\\p{L})';
/** "هزارتومان" is also typed as one word. */
const word = `(?:(?:${scales})(?:${end}|(?=(?:${units})${end}))|(?:${units})${end})`;
const number = `${digit}+(?:[.,،٬٫/]${digit}+)*`;

const amounts = new RegExp(
  [
    // What a word of scale or money follows: "۲۱ میلیون تومان", "12.5 M", "۱۲ میلیون و ۵۰۰ هزار تومان".
    `[-+−]?${number}(?:\\s?${word})+(?:\\s(?:و\\s)?${number}(?:\\s?${word})+)*`,
    `[$€]\\s?${number}`,
    // In groups of three, or longer than any count, year or hour.
    `[-+−]?${digit}{1,3}(?:[,،٬]${digit}{3})+(?:[.٫]${digit}+)?`,
    `[-+−]?${digit}{5,}(?:[.٫]${digit}+)?`,
  ].join('|'),
  'giu',
);

export const coverAmounts = (text: string): string => text.replace(amounts, coveredAmount);
