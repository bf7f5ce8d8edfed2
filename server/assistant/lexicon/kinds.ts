// What people call by one word and write down piece by piece: "لبنیات" are milk, cheese and yoghurt. "_" joins a phrase; behind the
// last bar stands a category that holds nothing else.
import { formsOf } from '../words/endings.ts';
import { spelled } from '../words/spelling.ts';
import { sameWord } from './same-words.ts';

const table = `
  لبنیات لبنیاتی dairy dairies ألبان منتجات_الألبان | شیر ماست پنیر کره دوغ کشک خامه سرشیر
  گوشت_قرمز red_meat لحم_أحمر لحوم_حمراء | گوشت قصابی گوساله گوسفند
  تنقلات هله_هوله snacks تسالي | چیپس پفک آجیل تخمه شکلات بیسکویت پاستیل لواشک پاپ_کورن
  نوشیدنی drinks مشروبات | نوشابه آبمیوه آب_معدنی دوغ دلستر
  حبوبات legumes بقوليات | عدس لوبیا نخود لپه ماش
  فست_فود فستفود fast_food junk_food وجبات_سريعة | پیتزا ساندویچ برگر همبرگر فلافل سوخاری هات_داگ
  لوازم_تحریر نوشت_افزار لوازم_مدرسه وسایل_مدرسه لوازم_تحصیل وسایل_تحصیل school_supplies stationery قرطاسية | لوازم_تحریر نوشت_افزار دفتر مداد کیف_مدرسه
  مدرسه تحصیل درس_و_مشق school schooling مدرسة | مدرسه دبستان دبیرستان مهدکودک شهریه_مدرسه سرویس_مدرسه کتاب_درسی کتاب_کمک_درسی لوازم_تحریر | مدرسه_و_دانشگاه
`;

export interface Kind {
  /** How many words said it. */
  readonly length: number;
  /** What belongs to it, each in its words. */
  readonly things: readonly (readonly string[])[];
  /** The category that holds nothing else. */
  readonly category: string | undefined;
}

const wordsIn = (text: string) => text.split('_').map(spelled);

const kinds = table
  .trim()
  .split('\n')
  .flatMap((line) => {
    const [names = '', things = '', category] = line.split('|').map((part) => part.trim());
    const own = { things: things.split(/\s+/).map(wordsIn), category: category?.replaceAll('_', ' ') };
    return names.split(/\s+/).map((name) => ({ ...own, words: wordsIn(name) }));
  })
  .toSorted((one, other) => other.words.length - one.words.length);

/** The longest that begins there. */
export function kindAt(words: readonly string[], at: number): Kind | undefined {
  const isSaid = (word: string, index: number) =>
    formsOf(words[at + index] ?? '').some((form) => form === word || sameWord(form) === sameWord(word));
  const found = kinds.find((kind) => kind.words.every(isSaid));
  return found && { length: found.words.length, things: found.things, category: found.category };
}
