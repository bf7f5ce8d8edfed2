// Covers the money in texts that come ready from elsewhere, such as the server's messages. Counts, percentages and dates
// stay: an amount is told by the groups or the length of its digits, or by the word behind it.
import { coveredAmount } from './format.ts';

const digit = '[0-9۰-۹٠-٩]';
const scales =
  'هزار|میلیون|میلیارد|تریلیون|ألف|آلاف|مليون|ملايين|مليارات|مليار|تريليون|thousand|million|billion|trillion|[KMBT]';
const units =
  'تومان|تومن|ریال|ريال|دلار|دولار|یورو|گرم|غرام|grams?|tomans?|rials?|dollars?|euros?|IRR|IRT|USD|EUR|AED|TRY|﷼|\\$|€';
const end = '(?!\\p{L})';
/** "هزارتومان" is also typed as one word. */
const word = `(?:(?:${scales})(?:${end}|(?=(?:${units})${end}))|(?:${units})${end})`;
const figure = `${digit}+(?:[.,،٬٫/]${digit}+)*`;
/** As people type them: "دویست و پنجاه", "five hundred". */
const spoken =
  'یک|یه|دو|سه|چهار|چار|پنج|شش|شیش|هفت|هشت|نه|ده|یازده|دوازده|سیزده|چهارده|پانزده|پونزده|شانزده|شونزده|هفده|هجده|نوزده|بیست|سی|چهل|پنجاه|شصت|هفتاد|هشتاد|نود|یکصد|صد|دویست|سیصد|چهارصد|پانصد|پونصد|ششصد|شیشصد|هفتصد|هشتصد|نهصد|نیم|one|two|three|four|five|six|seven|eight|nine|ten|twenty|thirty|forty|fifty|sixty|seventy|eighty|ninety|hundred|ثلاثة|أربعة|خمسة|ستة|سبعة|ثمانية|تسعة|عشرة|عشرين|ثلاثين|أربعين|خمسين|ستين|سبعين|ثمانين|تسعين|مئة|مئتي|ثلاثمئة|أربعمئة|خمسمئة';
const number = `(?:${figure}|(?<!\\p{L})(?:${spoken})(?:\\s(?:(?:و|and)\\s)?(?:${spoken}))*${end})`;

const amounts = new RegExp(
  [
    // What a word of scale or money follows: "۲۱ میلیون تومان", "12.5 M", "۱۲ میلیون و ۵۰۰ هزار تومان".
    `[-+−]?${number}(?:\\s?${word})+(?:\\s(?:و\\s?)?${number}(?:\\s?${word})+)*`,
    `[$€]\\s?${number}`,
    // "۸۵۰ «دلار آمریکا»"
    `${figure}(?=\\s[«“]\u2068?(?:US\\s)?(?:${units})${end})`,
    // In groups of three, or longer than any count, year or hour.
    `[-+−]?${digit}{1,3}(?:[,،٬]${digit}{3})+(?:[.٫]${digit}+)?`,
    `[-+−]?${digit}{5,}(?:[.٫]${digit}+)?`,
  ].join('|'),
  'giu',
);

export const coverAmounts = (text: string): string => text.replace(amounts, coveredAmount);
