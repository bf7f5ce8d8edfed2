// The words of a sentence in one spelling, whatever keyboard, digits and half-spaces they were typed with.
import { toLatinDigits } from '#core/model/format.ts';
import { normalizePersianText } from '#core/model/search-text.ts';

export interface Word {
  /** As it is compared. */
  readonly word: string;
  /** Where it stands in the text, so that titles stay as they were typed. */
  readonly from: number;
  readonly to: number;
}

export const spelled = (text: string): string => normalizePersianText(text).replaceAll(' ', '');

/** Words written one after another, as a set to look words of a sentence up in. */
export const wordSet = (words: string): ReadonlySet<string> => new Set(words.trim().split(/\s+/).map(spelled));

const written =
  /\d{1,3}(?:\.\d{3}){2,}(?!\d)|\d{1,3}(?:\/\d{3}){2,}(?!\d)|\d{1,3}(?:[,٬،]\d{3})+(?:[.٫]\d+)?(?!\d)|\d+(?:[.٫/:-]\d+)*|[\p{L}\p{M}\u200c'’ـ]+|[%٪$€؟?]/gu;
const isNumber = (word: string) => /^\d/.test(word);

/** These belong to the word before them, also behind a blank. */
const endings = wordSet(
  'ترینش ترینم ترینشون ها های هایی هام هایم هات هایت هاش هایش هامو هامونو هاتونو هاشونو هارو هامون هایمان هایتان هایشان ام ات اش ای ی تر ترین مون تون شون مان تان شان ایم اید جات',
);
/** "ماشین لباسشویی" is no car, an egg no chicken, a thesis no end, a coin no spring, and "سيارة أجرة" a taxi. "_" ends the last word. */
const compounds = Map.groupBy(
  `ماشین_لباسشویی ماشین_ظرفشویی تخم_مرغ پس_انداز پایان_نامه عمده_فروش خرده_فروش دست_فروش eat_out_ ate_out_ eating_out_ eaten_out_
  washing_machine top_up_ چک_اپ_ ثبت_نام_ بهار_ازادی_ راه_پله تره_بار_ سهم_الارث دندان_پزشک دندون_پزشک چشم_پزشک روان_پزشک دام_پزشک
  اسنپ_فود_ اسنپ_مارکت_ اسنپ_تریپ_ شیر_خشک_ بیت_کوین_ اب_معدنی_ اب_میوه_ اب_پرتقال_ اب_هویج_ اب_انار_ دیجی_کالا اضافه_کاری
  اسباب_کشی عصب_کشی نقشه_کشی کابل_کشی قرعه_کشی سیاره_اجره_ سیاره_الاجره_ سیارات_اجره_ سیارات_الاجره_`.split(/\s+/),
  (all) => all.split('_', 1)[0]!,
);

function numberOf(typed: string): string {
  // "1.200.000", "۱/۲۰۰/۰۰۰", "۱۲۰/۰۰۰"
  const plain = /^\d+(?:[./]\d{3}){2,}$|^\d{2,3}\/000$/.test(typed) ? typed.replace(/[./]/g, '') : typed;
  return plain.replace(/[,٬،](?=\d{3}(?!\d))/g, '').replace('٫', '.');
}

/** "خیلییی", "sooo". */
export const drawnOut = /(\p{L})\1{2,}/gu;

/** Half-spaces part words. */
function* partsOf(typed: string, from: number): Iterable<Word> {
  let start = from;
  for (const part of typed.split('\u200c')) {
    const word = spelled(part.replace(/['’]/g, '').replace(drawnOut, '$1'));
    if (word) yield { word, from: start, to: start + part.length };
    start += part.length + 1;
  }
}

function* typedWords(text: string): Iterable<Word> {
  for (const { 0: typed, index } of toLatinDigits(text).matchAll(written)) {
    if (isNumber(typed)) yield { word: numberOf(typed), from: index, to: index + typed.length };
    else if (/^[%٪]$/.test(typed)) yield { word: 'درصد', from: index, to: index + 1 };
    else if (/^[$€]$/.test(typed)) yield { word: typed, from: index, to: index + 1 };
    else if (!/^[؟?]$/.test(typed)) yield* partsOf(typed, index);
  }
}

/** These are no words of their own. */
const ownEndings = new Set(['م', 'ش', 'شو']);
/** Behind a half-space only: "تکراری‌م". */
const shortEndings = new Set(['اند', 'ند', 'م', 'ت', 'ش', 'ست', 'س', 'ن', 'مو', 'ترش', 'تره', 'هاست', 'هاس']);

/** "منتظر ی واریزیم": behind a consonant and a blank it says "one". */
const isOne = (text: string, last: Word, next: Word) =>
  next.word === 'ی' && text[last.to] === ' ' && /[^هاو]$/.test(last.word);

export function wordsOf(text: string): readonly Word[] {
  const words: Word[] = [];
  for (const next of typedWords(text)) {
    const last = words.at(-1);
    const isEnding = endings.has(next.word) || ownEndings.has(next.word);
    const joins =
      last &&
      !isNumber(last.word) &&
      !isNumber(next.word) &&
      ((isEnding && last.word.length > 1 && !isOne(text, last, next)) ||
        (shortEndings.has(next.word) && text[last.to] === '\u200c') ||
        compounds.get(last.word)?.some((all) => `${last.word}_${next.word}_`.startsWith(all)));
    if (!joins) {
      words.push(next);
      continue;
    }
    // "ه‌ی" is said, and not written everywhere.
    const isLink = next.word === 'ی' && /[هاو]$/.test(last.word);
    words[words.length - 1] = { word: isLink ? last.word : last.word + next.word, from: last.from, to: next.to };
  }
  return words;
}
