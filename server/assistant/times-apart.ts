// Where the ear cut a time too short or too long, or heard none: what belongs to it, and what to a thing.
import { toLatinDigits } from '#core/model/format.ts';
import { type Mark, type Meant, unmarked } from './form.ts';
import type { Listener } from './listener.ts';
import { isOfQuestion, withoutUnitAsked } from './referring-words.ts';
import { comparable, isThing } from './slots/same-things.ts';
import { Slots } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isTime, tellsTime } from './slots/when.ts';
import { wordsOf } from './words/spelling.ts';

const plain = (said: string): string => plainWords(toLatinDigits(said));
const wordsIn = (text: string): readonly string[] => text.match(/[\p{L}\p{M}\p{N}\u200c]+/gu) ?? [];

/** Seasons, years and feasts are no other words, as "may" is. */
const isClear = (word: string): boolean =>
  /^(?:S\d+|M\d+ month|month M\d+|year@-?\d+|F(?!7-1$).+|weekend|D-\d+|D[12]|this year|every (?:weekend|W\d))$/.test(
    plain(word),
  );
const isOfLength = (word: string): boolean => /^(?:\d+|this|past|or|for|sofar|day|week|month|year)$/.test(plain(word));
const opens =
  /^(?:this|این|از|تا|بین|در|توی?|طی|for|since|from|until|between|in|during|by|before|over|من|منذ|في|خلال|قبل|لحد|لغاية|حتى|لين|up)$/iu;
/** "از سر برج تا حالا" */
const isStretch = (run: readonly string[]): boolean =>
  (run.every(isOfLength) ||
    plain(run.join(' ')) === 'sofar' ||
    ((opens.test(run[0]!) || tellsTime(run[0]!)) && tellsTime(run.at(-1)!))) &&
  !(/^for$/i.test(run[0]!) && isThing(run.at(-1)!)) &&
  !/one day$/.test(run.join(' ')) &&
  isTime(run.join(' '));
const rates =
  /^(?:ال)?(?:یومی|یومیه|شهری|اسبوعی|سنوی|روزانه|ماهی|ماهانه|ماهیانه|هفتگی|سالانه|سالیانه|daily|monthly|weekly|yearly|annual)(?:م|مون|مان)?$/u;
/** "روزانه", "كل يوم" */
const isRate = (said: string): boolean =>
  rates.test(comparable(said)) || /^every (?:day|week|month|year)$/.test(plain(said));
/** "تو ماه چقدر خرج داریم" */
const inEach =
  /^(?:تو|توی|در|في|in a|in one|per) (?:(?:یه|یک) )?(?=(?:ال)?(?:روز|ماه|هفته|سال|شهر|أسبوع|سنة|day|month|week|year)$)/iu;
/** Each two of them first, then each by itself. */
const withPairs = (words: readonly string[]): readonly string[] => [
  ...words.slice(1).map((word, at) => `${words[at]} ${word}`),
  ...words,
];
const asRate = (word: string): Mark => ({ slot: 'per', said: word.replace(/^ال/u, '') });

const longest = 6;

const narrows = /^(?:\d.*|end|half|early|late|middle|before|past|ago|next|moment|[WMGSFD]-?\d.*)$/;
/** "The last two" of "the last two or three months", "Azar" of "the last Friday of Azar". */
function inFull(listener: Listener, { slot, said }: Mark, beside: string): Mark {
  const known = plain(said).split(' ');
  const isMore = (time: string) =>
    time.includes(said) &&
    plain(time)
      .split(' ')
      .some((word) => narrows.test(word) && !known.includes(word));
  return { slot, said: new Slots(listener, []).timesIn(beside).find((time) => isMore(time.said))?.said ?? said };
}

/** "Total for the week?", "والسنة كلها شكد؟" */
const running =
  /(?<!\p{L})(?:(?:the|کل) |و?ه?ال)(?:(?:whole|entire) )?(?:week|month|year|هفته|ماه|سال|أسبوع|اسبوع|شهر|سنة)(?!\p{L})/iu;
/** "چند ماه دیگه" asks for a time and says none. */
const howMany =
  /(?<!\p{L})(?:چند(?: ?تا)?|how many|كم|کم|قديش|شگد|شكد)\s+(?:روزه?|هفته|ماهه?|سال|days?|weeks?|months?|years?|يوم|أسبوع|شهر|سنة)(?!\p{L})(?:\s+(?:دیگه|دیگر))?/giu;

/** "این دو سه ماه", "العيد" */
function timeIn(unheard: string, isOfPeriod = true): string | undefined {
  const words = wordsIn(unheard);
  // What stands on both sides of a mark belongs to two.
  const parts = unheard.split(/\s,\s|[،؟?!]/u).map(wordsIn);
  const runs = [longest, 5, 4, 3, 2].flatMap((length) =>
    parts.flatMap((part) => part.flatMap((_, at) => (at + length <= part.length ? [part.slice(at, at + length)] : []))),
  );
  const stretch = runs.find(isStretch);
  if (stretch || !isOfPeriod) return stretch?.join(' ').replace(/^for /i, '');
  return withPairs(words).find((one) => isClear(one) && isTime(one)) ?? running.exec(unheard)?.[0];
}

const aYear = /^(?:this |past )*year(?:@-?\d+)?(?: (?:past|ago|this))*$|^(?:this )?[YS]\d+$/;
const isOfOneTime =
  /^(?:spent\.(?:sum|count|rate|list|top|largest|smallest|day|months|share)|thing\.(?:last|when|paid)|earned\.(?:sum|last|list|months|came)|saved\.sum|month\.review)$/;

/** Whatever else is asked may be of some time; "از حقوقمون" is no payday where the wages themselves are meant. */
const ofNoTime =
  /^page\.|^(?:help|more|yes|no|talk|world|other|spent\.share|plan\.(?:less|reserve|save)|loans\.month|plan\.after|earned\.(?:wage|came|when|last))$/;

export function timesApart(listener: Listener, text: string, { form, marks }: Meant): readonly Mark[] {
  const has = (...slots: readonly Mark['slot'][]) => marks.some(({ slot }) => slots.includes(slot));
  const isDated = has('when', 'due');
  const [against] = marks.filter(({ slot }) => slot === 'when2');
  // "امسال بیشتر پس‌انداز کردیم یا پارسال"
  const isOfBoth =
    form === 'saved.sum' && has('when') && /(?<!\p{L})(?:یا|نسبت به|than|or|أو|لو)(?!\p{L})/iu.test(text);
  // "In the same month of last year": nothing is compared.
  const isFirst = isOfOneTime.test(form) && !isOfBoth;
  const apart = marks.flatMap((typed): readonly Mark[] => {
    const mark: Mark = isFirst && typed === against ? { ...typed, slot: 'when' } : typed;
    const { slot, said } = mark;
    if (slot === 'what') return [mark];
    // "مصروفنا اليوم كم؟" asks for no rate, as "في اليوم" does.
    if (slot === 'per' && said.endsWith('اليوم'))
      return [said === 'اليوم' && !/(?:في|كل)\s+اليوم/u.test(text) ? { slot: 'when', said } : { slot, said: 'كل يوم' }];
    const [first = ''] = said.split(' ');
    const then = said.slice(first.length).trim();
    // "المصروف اليومي", "باليوم الشهر الفات"
    const isEach = isRate(first) || (slot === 'per' && /^بال/u.test(first) && isTime(then));
    if ((slot === 'when' || slot === 'per') && isEach && !/^\S+ که /u.test(said))
      return [asRate(first), ...(isTime(then) ? [inFull(listener, { slot: 'when', said: then }, text)] : [])];
    if (slot !== 'when') return [mark];
    // "أكتر" is no October, and "کرج" no time.
    // And "أين جاء" asks for a place.
    if (plain(said) === '' || (!isTime(said) && wordsOf(said).every(({ word }) => isOfQuestion(word)))) return [];
    return [
      inFull(
        listener,
        mark,
        unmarked(
          text,
          marks.filter((other) => other !== typed),
        ),
      ),
    ];
  });
  // "السنة الماضية، في الصيف", "پارسال این موقع‌ها، دی ماه": of both only one was heard.
  const heard = apart.flatMap(({ slot, said }) => (slot === 'when' ? plain(said) : [])).join(' ');
  const beside = unmarked(text, apart);
  const part = aYear.test(heard) && !has('when2', 'due') ? timeIn(beside) : undefined;
  if (part) return [...apart, { slot: 'when', said: part }];
  if (isDated || ofNoTime.test(form)) return apart;
  const isOfPeriod =
    /^(?:(?:spent|earned|saved|asset|due|cheques?)\.|thing\.(?:last|paid)|loan\.paid|ow(?:ed|ing)\.(?:paid|back)$)/.test(
      form,
    );
  const unheard = withoutUnitAsked(unmarked(text, marks)).replace(howMany, ' , ');
  const isRated = has('per');
  const rate = !isRated && /^spent\.(?:rate|sum)$/.test(form) ? withPairs(wordsIn(unheard)).find(isRate) : undefined;
  if (rate) return [...apart, asRate(rate)];
  const time = timeIn(unheard, isOfPeriod);
  // "زمستون پارسال میانگین ماهی چند خرج کردیم"
  if (isRated)
    return time && isOfPeriod && !inEach.test(time) && !/^an? /i.test(time)
      ? [...apart, { slot: 'when', said: time }]
      : apart;
  // "How many times a month"
  if (time && inEach.test(time)) return [...apart, asRate(time.replace(inEach, ''))];
  const isPer = time !== undefined && /^an? /i.test(time);
  return time && (!isPer || isOfPeriod) ? [...apart, { slot: isPer ? 'per' : 'when', said: time }] : apart;
}
