// What a household calls its things, found again in a question.
import { means, spokenWords } from './spoken-words.ts';

export type NamedKind = 'category' | 'account' | 'plan' | 'goal' | 'person' | 'asset' | 'transaction';

export interface Named {
  readonly kind: NamedKind;
  readonly id: string;
  readonly name: string;
  /** Also known by these words, such as a category in another language. */
  readonly aliases?: readonly string[];
  /** One word names it, such as "مدرسه" "مدرسه و دانشگاه". */
  readonly isByPart?: boolean;
}

/** Some words of the question and all that they can mean. */
export interface Found {
  readonly start: number;
  readonly length: number;
  readonly named: readonly Named[];
}

/** Names of categories, shops and people that come in other languages, too. */
const otherwise = new Map(
  [
    'رستوران restaurant restaurants مطعم مطاعم',
    'کافه cafe coffee مقهی',
    'تاکسی taxi cab تاکسی اجره',
    'سوپرمارکت supermarket groceries grocery بقاله سوپر',
    'نان bread خبز',
    'بنزین fuel gas petrol بنزین وقود',
    'اجاره rent ایجار',
    'حقوق salary راتب',
    'پوشاک clothes clothing ملابس لباس',
    'سفر travel trip سفر',
    'برق electricity کهرباء',
    'اینترنت internet انترنت',
    'دارو medicine دواء دوا قرص داروخانه',
    'پزشک doctor طبیب دکتر',
    'خانه home house منزل',
    'اسنپ snapp snap سناپ',
    'کلوان kelvan کلوان',
    'ماشین car سیاره خودرو',
    'طلا gold ذهب',
    'دلار dollar dollars usd دولار',
    'یورو euro یورو',
    'سکه coin عمله',
    'بیت‌کوین bitcoin بیتکوین',
    'ناهار lunch غداء',
    'شام dinner عشاء',
  ].flatMap((line) => {
    const [name, ...others] = line.split(' ');
    return others.map((other) => [other, name!.replace('\u200c', ' ')] as const);
  }),
);

/** "للمدرسة" is "for the school". */
const withoutArticle = (word: string) => word.replace(/^(?:لل|بال|وال|ال)/, '');

/** The same word as this household writes it. */
export const translated = (word: string): string =>
  otherwise.get(word) ?? otherwise.get(word.replace(/^(?:لل|بال|وال|ال|ل|ب)/, '')) ?? word;

interface Known extends Named {
  readonly words: readonly string[];
}

/** Of these a part of the name does: "کیش" for "سفر کیش". */
const byPart: ReadonlySet<NamedKind> = new Set(['account', 'plan', 'goal', 'person']);

export const knownNames = (names: readonly Named[]): readonly Known[] =>
  names.flatMap((named) =>
    // "لپ‌تاپ" is also typed as one word.
    [...new Set([named.name, named.name.replaceAll('\u200c', ''), ...(named.aliases ?? [])])].flatMap((name) => {
      const words = spokenWords(name);
      return words.length > 0 ? [{ ...named, words }] : [];
    }),
  );

const isSaid = (word: string | undefined, name: string) =>
  word !== undefined && (means(word, name) || translated(word) === translated(name) || withoutArticle(word) === name);

function matchAt(words: readonly string[], start: number, known: Known, isCommon: (word: string) => boolean): number {
  if (known.words.every((name, index) => isSaid(words[start + index], name))) return known.words.length;
  if (!(known.isByPart || byPart.has(known.kind)) || known.words.length < 2 || isCommon(words[start]!)) return 0;
  const part = known.words.findIndex((name) => name.length > 2 && isSaid(words[start], name));
  return part < 0 ? 0 : 0.5;
}

const saysAccount = new Set(['حساب', 'account', 'الحساب', 'کارت']);

/** @param isCommon a word of many questions is no part of a name */
export function findNames(
  words: readonly string[],
  names: readonly Known[],
  isCommon: (word: string) => boolean,
): readonly Found[] {
  const found: Found[] = [];
  for (let start = 0; start < words.length; ) {
    const matches = names
      .map((known) => ({ known, size: matchAt(words, start, known, isCommon) }))
      .filter(({ size }) => size > 0)
      .sort((a, b) => b.size - a.size);
    const length = Math.ceil(matches[0]?.size ?? 0);
    if (length === 0) {
      start++;
      continue;
    }
    // "خرج خانه" is an account, and its second word a category: both may be meant.
    const inside =
      length > 1 && matches[0]!.known.kind === 'account' && !saysAccount.has(words[start - 1] ?? '')
        ? names.filter(
            ({ kind, words: own }) =>
              kind === 'category' && own.length === 1 && isSaid(words[start + length - 1], own[0]!),
          )
        : [];
    const named = [...matches.filter(({ size }) => size === matches[0]!.size).map(({ known }) => known), ...inside];
    found.push({ start, length, named: [...new Map(named.map((one) => [`${one.kind} ${one.id}`, one])).values()] });
    start += length;
  }
  return found;
}
