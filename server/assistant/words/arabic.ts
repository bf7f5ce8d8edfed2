// Arabic as people type it: its small words are written together with the next one ("هالشهر" is this month, "وعالمطاعم" "and on
// restaurants"), and a dialect writes other letters ("نكدر", "چم", "أكتر").
import { spelled, type Word } from './spelling.ts';

interface Start {
  readonly letters: string;
  /** The small word that they stand for. */
  readonly says: string;
  /** How many of the letters belong to it; the others are the article. */
  readonly own: number;
}

const starts: readonly Start[] = [
  { letters: 'هال', says: 'هذا', own: 1 },
  { letters: 'عال', says: 'علی', own: 1 },
  { letters: 'لل', says: 'ل', own: 2 },
  { letters: 'بال', says: 'ب', own: 1 },
  { letters: 'وال', says: 'و', own: 1 },
  { letters: 'و', says: 'و', own: 1 },
  { letters: 'ب', says: 'ب', own: 1 },
  { letters: 'ل', says: 'ل', own: 1 },
  { letters: 'ف', says: 'ف', own: 1 },
  { letters: 'ع', says: 'علی', own: 1 },
];
/** With an article behind it a small word is one, whatever follows. */
const surely = 4;
const shortest = 2;
/** "وهالسنة" has two. */
const glued = /^(?:هال|عال|بال|لل)../;
/** "والد" is a father. */
const whole = /^(?:والد|عالم|بالون)/;

/** What is said for what is written, one after another. */
const letters: readonly (readonly [said: string, written: string])[] = [
  ['چ', 'ک'],
  ['چ', 'ج'],
  ['گ', 'ق'],
  ['گ', 'ک'],
  ['ک', 'ق'],
  ['ت', 'ث'],
  ['د', 'ذ'],
  ['ض', 'ظ'],
];
/** "كلو" is "كله", "مبلغًا" an amount. */
const endings: readonly (readonly [RegExp, string])[] = [
  [/و$/, 'ه'],
  // "علينه"
  [/نه$/, 'نا'],
  [/(?<=...)ا$/, ''],
  // "هالاسبوعع"
  [/(?<=...)(.)\1$/, '$1'],
];

/** One word for what is said in several, or means something else in Persian. */
const others: ReadonlyMap<string, string> = new Map(
  [
    ['فات', 'ماضي'],
    ['فاتت', 'ماضي'],
    ['فايت', 'ماضي'],
    ['فايتة', 'ماضي'],
    ['فائت', 'ماضي'],
    ['فائتة', 'ماضي'],
    ['ماضية', 'ماضي'],
    ['منصرم', 'ماضي'],
    ['سابق', 'ماضي'],
    ['سابقة', 'ماضي'],
    ['جاي', 'قادم'],
    ['جاية', 'قادم'],
    ['جايه', 'قادم'],
    ['مقبل', 'قادم'],
    ['مقبلة', 'قادم'],
    ['قادمة', 'قادم'],
    ['تالي', 'قادم'],
    ['هذي', 'هذه'],
    ['هاذي', 'هذه'],
    ['هاي', 'هذه'],
    ['هسه', 'الآن'],
    ['إشي', 'شي'],
    ['شغلة', 'شي'],
    ['بكرا', 'بكرة'],
    ['باچر', 'بكرة'],
    ['باجر', 'بكرة'],
    ['باكر', 'بكرة'],
    ['دوا', 'دواء'],
    ['عملات', 'دولار'],
    ['واحدا', 'واحد'],
    ['فلوسه', 'فلوس'],
    ['شارج', 'شارژ'],
    ['بناية', 'ساختمان'],
    ['لبس', 'ملابس'],
    ['ذهبية', 'ذهب'],
    ['هسة', 'الآن'],
    ['هلق', 'الآن'],
    ['هلأ', 'الآن'],
    ['هلا', 'الآن'],
    ['لحد', 'حتى'],
    ['لغاية', 'حتى'],
    ['برا', 'بیرون'],
    ['برة', 'بیرون'],
    ['خارج', 'بیرون'],
    ['ويكند', 'عطلة'],
    ['درس', 'دروس'],
    ['فائدة', 'فوائد'],
    ['فايدة', 'فوائد'],
    ['دهن', 'زيت'],
    ['حلو', 'حلويات'],
    ['مي', 'ماء'],
    ['ماي', 'ماء'],
    ['تحليل', 'تحاليل'],
    ['أكل', 'طعام'],
    ['ليلة', 'شب'],
    ['نص', 'نصف'],
    ['ونص', 'ونصف'],
    ['شقة', 'آپارتمان'],
    ['دولاراتنا', 'دلارهامون'],
    ['دولاراتي', 'دلارهام'],
    ['قوائم', 'فواتير'],
    ['أكتر', 'أكثر'],
    ['إلو', 'إله'],
    ['عشا', 'عشاء'],
    ['چم', 'كم'],
    ['جم', 'كم'],
    ['باص', 'حافلة'],
    ['صف', 'دورة'],
    ['كبيرة', 'أكبر'],
    ['جبيرة', 'أكبر'],
    ['كبار', 'أكبر'],
  ].map(([said, meant]) => [spelled(said!), spelled(meant!)]),
);

type Check = (word: string) => boolean;

/** The same word as others write it. */
export function otherLetters(word: string): readonly string[] {
  const swapped = letters.map(([said, meant]) => word.replaceAll(said, meant));
  const twice = swapped.flatMap((one) => letters.map(([said, meant]) => one.replaceAll(said, meant)));
  const ended = endings.map(([ending, meant]) => word.replace(ending, meant));
  return [...new Set([...swapped, ...ended, ...twice])].filter((one) => one !== word);
}

const written = (word: string, isKnown: Check): string | undefined =>
  otherLetters(word).find((one) => isKnown(one) || (one.startsWith('ال') && isKnown(one.slice(2))));

function* partsOf(one: Word, isKnown: Check, mayBeKnown: Check): Iterable<Word> {
  const { word, from, to } = one;
  const [article, bare] = word.startsWith('ال') && word.length > 4 ? ['ال', word.slice(2)] : ['', word];
  const other = others.get(bare);
  if (other || isKnown(word)) {
    yield other ? { ...one, word: article + other } : one;
    return;
  }
  // "للابتوب" is "ل" before a name that begins with it, too.
  const isName = word.startsWith('لل') && isKnown(word.slice(1)) && !isKnown(word.slice(2));
  const start = starts.find(({ letters: said, own }) => {
    const rest = word.slice(own);
    if (isName && said === 'لل') return false;
    // "عبطاقة ملي", but no "عقد".
    if (!word.startsWith(said) || rest.length < (said === 'ع' ? surely : shortest)) return false;
    const isSure = said.length > 1 && word.length - said.length >= surely && !whole.test(word);
    return (
      isKnown(rest) ||
      isSure ||
      others.has(rest.replace(/^ال/, '')) ||
      glued.test(rest) ||
      (rest.length > 3 && (written(rest, isKnown) !== undefined || mayBeKnown(rest)))
    );
  });
  if (!start) {
    yield { ...one, word: written(word, isKnown) ?? word };
    return;
  }
  // Marks above the letters would shift what was typed.
  const middle = to - from === word.length ? from + start.own : undefined;
  yield { word: start.says, from, to: middle ?? to };
  yield* partsOf({ word: word.slice(start.own), from: middle ?? from, to }, isKnown, mayBeKnown);
}

/**
 * @param isKnown whether a word says something by itself: "بطاقة" is a card, and no "ب" before a "طاقة"
 * @param mayBeKnown the same for what is left, such as a name that the household spells otherwise
 */
export const apart = (words: readonly Word[], isKnown: Check, mayBeKnown: Check): readonly Word[] =>
  words.flatMap((word) => (/^[\da-z]/.test(word.word) ? [word] : [...partsOf(word, isKnown, mayBeKnown)]));
