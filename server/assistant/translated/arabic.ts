// An Arabic sentence in Persian, so that whatever is understood there is understood in Arabic, too.
import type { HouseholdNames } from '../household.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { isMoneyWord } from '../words/amounts.ts';
import { otherLetters } from '../words/arabic.ts';
import { numberAt } from '../words/numbers.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, type Word, wordsOfArabic } from '../words/spelling.ts';
import { furtherWords, thingWords } from './arabic-things.ts';
import { type ArabicVerb, arabicDeeds } from './arabic-verbs.ts';
import { moneyWords, smallWords } from './arabic-words.ts';
import { isFigure, isMonth, isPerson, isPurse, isTime, isUnit, isWoman } from './kinds.ts';
import { inPersianOrder, type Said } from './order.ts';
import { conjugated, persianVerb, type Tense } from './persian-verbs.ts';
import { type Phrase, phraseIn, phrasesOf } from './phrases.ts';

const listed = (words: string) => new Set(words.split(' ').map(spelled));

/** "على" is "on" and "علي" somebody; "إلى" is "to" and "اللي" "which": they are spelled alike. */
const alike: readonly (readonly [RegExp, string])[] = [
  [/^على$/, spelled('لأجل')],
  [/^[إا]لى$/, spelled('لغاية')],
];
const wordsOf = (text: string): readonly Word[] =>
  wordsOfArabic(text).map((one) => {
    const typed = text.slice(one.from, one.to);
    return { ...one, word: alike.find(([form]) => form.test(typed))?.[1] ?? one.word };
  });

const bare = (word: string) => word.replace(/^ال(?=..)/, '');
const phrases = phrasesOf(
  [smallWords, moneyWords, thingWords, furtherWords].map((table) => table.trim()).join('\n'),
  wordsOf,
  bare,
);

const small = {
  ...{ no: 'ما', notDone: 'لم', that: 'أن', will: 'رح', goes: 'راح', or: 'لو', who: 'من', after: 'بعد', all: 'كل' },
  ...{ which: 'يا', alone: 'وحده', whither: 'لغاية', gold: 'ذهبنا', upon: 'علينا', than: 'عن', last: 'آخر' },
  ...{ month: 'شهر', half: 'نص' },
};
const is = (word: string, meant: keyof typeof small): boolean => word === spelled(small[meant]);
const denying = listed('ما لم لن لا مو مش ليس');
const toUs = listed('لنا لي إلنا النا إلي');
const forUs = listed('عني عنا بدالي بدالنا مكاني');
const accountWords = listed('حساب بطاقة كارت كرت');
/** What a price is asked with: "بكم الذهب". */
const priceAsked = listed('بكم بيش');
const sold = persianVerb('فروخت/فروش');
const does = persianVerb('ساخت/ساز');
const spares = persianVerb('صرفه‌جویی+کرد/کن');
const moves = persianVerb('انتقال+داد/د');
const goesOut = persianVerb('خرج+شد/ش');
const exchanged = /^(?:عوض|خرج|انتقال)$/;

/** After these something is to be done. */
const wishing = /(?:^|\s)(?:باید|بهتره|تا|میشه|یادم بنداز|میتون\S+|میخوا\S+|لازم دار\S+)$/;
const howOrWhere = /(?:^|\s)(?:چطور|کجا|چی|کی)$/;
const links = new Set(['یا', 'یا نه', 'اگه', 'که', 'ولی', 'چون', 'یعنی', 'از وقتی', 'خبرم کن اگه']);
const asking = /^(?:چقدر|چند|کی|چی|چرا|چطور|کدوم|کجا|از کجا|برای چی|به کی)(?!\p{L})/u;
/** These stand at the end as verbs do. */
const states = listed(
  'داریم دارم داره دارید نداریم هست نیست مونده بدهکاریم بدهکاره کمداریم سودکرده ضررکرده بالارفته پاییناومده بهمرسید',
);

/** "حقوق امیر کیه" */
const copulas = new Map([
  ['چقدر', 'چقدره'],
  ['کی', 'کیه'],
  ['کجا', 'کجاست'],
]);

type Start = 'and' | 'in' | 'for' | 'on' | 'this' | 'the' | 'like';
/** Written together with the next word. */
const starts: readonly (readonly [letters: string, says: Start])[] = [
  ['هال', 'this'],
  ['عال', 'on'],
  ['بال', 'in'],
  ['لل', 'for'],
  ['ال', 'the'],
  ['و', 'and'],
  ['ف', 'and'],
  ['ب', 'in'],
  ['ل', 'for'],
  ['ع', 'on'],
  ['ک', 'like'],
];
const owners: readonly (readonly [RegExp, string])[] = [
  [/نا$/, 'مون'],
  [/(?:ها|هن|ه)$/, 'ش'],
  [/هم$/, 'شون'],
  [/(?:کم|ک)$/, 'ت'],
  [/ی$/, 'م'],
];
const withOwner = (persian: string, owner: string) => `${persian}${/[هاو]$/.test(persian) ? '\u200c' : ''}${owner}`;

/** "وصلت الفلوس": what came, and not who. */
const isOfThings = ({ verb: { before, past } }: ArabicVerb) =>
  /^(?:رسید|اومد|شد|موند|بود)$/.test(past) || (past === 'رفت' && before !== '' && before !== 'سفر');

export type Names = Pick<HouseholdNames, 'isWritten' | 'knows' | 'longNameAt'>;

export interface Translated {
  readonly text: string;
  /** What stayed as it was, as no table has it. */
  readonly left: readonly string[];
  /** Which words say what, as they stand in the text. */
  readonly said: readonly Said[];
}

interface Meant {
  readonly persian: string;
  readonly length: number;
}

class Sentence {
  readonly #text: string;
  readonly #names: Names;
  readonly #words: readonly Word[];
  readonly #said: Said[] = [];
  readonly #left: string[] = [];
  readonly #isGiving: boolean;
  /** What is being put into Persian, as it stands in the text. */
  #from = 0;
  #to = 0;

  constructor(text: string, names: Names) {
    this.#text = text;
    this.#names = names;
    this.#words = wordsOf(text);
    this.#isGiving = this.#words.some(({ word }) => {
      const [deed] = arabicDeeds(word);
      return deed !== undefined && /داد|فرستاد|واریز|بدهکار/.test(`${deed.verb.before} ${deed.verb.past}`);
    });
  }

  #wordAt = (at: number): string => this.#words[at]?.word ?? '';
  /** With that word in the place of the one that stands there. */
  #next = (word: string, at: number): readonly string[] => [
    word,
    ...[1, 2, 3, 4].map((ahead) => this.#wordAt(at + ahead)),
  ];
  #phrase = (word: string, at: number): Phrase | undefined => phraseIn(phrases, this.#next(word, at), bare);
  #deeds = (word: string): readonly ArabicVerb[] => {
    const own = arabicDeeds(word);
    return own.length > 0
      ? own
      : (otherLetters(word)
          .map(arabicDeeds)
          .find(({ length }) => length > 0) ?? []);
  };
  #nameAt = (word: string, at: number) => {
    const name = this.#names.longNameAt(this.#next(word, at).filter(Boolean), 0);
    const [named] = name?.named ?? [];
    if (!name || !named || named.kind === 'category') return;
    // "حساب البيت" is an account, "مصروف البيت" is not.
    const isSaid = named.kind === 'account' && accountWords.has(bare(word));
    return { persian: isSaid ? `حساب ${named.name}` : named.name, length: name.length };
  };

  /** What the tables, the numbers and the household know, without what is written before or behind a word. */
  #plain(word: string, at: number): Meant | undefined {
    const name = this.#nameAt(word, at);
    if (name) return name;
    const phrase = this.#phrase(word, at);
    if (phrase) return { persian: phrase.persian, length: phrase.words.length };
    const isAnd = word.startsWith('و') && !word.startsWith('واحد');
    const number = isAnd ? undefined : numberAt([{ ...this.#words[at]!, word }, ...this.#words.slice(at + 1)], 0);
    if (number && !/^\d/.test(word))
      return { persian: `${number.value}${number.isOrdinal ? 'م' : ''}`, length: number.length };
    const isKnown = /^[\da-z]/.test(word) || this.#names.isWritten(word) || isGivenName(word);
    return isKnown ? { persian: word, length: 1 } : undefined;
  }

  /** "راتبنا", "مرتين" */
  #ended(word: string): Meant | undefined {
    const one = (stem: string) => {
      const phrase = phraseIn(phrases, [stem], bare);
      return phrase?.words.length === 1 && phrase.persian ? phrase.persian : undefined;
    };
    const stem = (rest: string) => one(rest) ?? (rest.endsWith('ت') ? one(`${rest.slice(0, -1)}ه`) : undefined);
    const two = /^(.{2,})ین$/.exec(bare(word))?.[1];
    const pair = two && stem(two);
    if (pair) return { persian: `${isUnit(pair) ? 2 : 'هر دو'} ${pair}`, length: 1 };
    for (const [ending, owner] of owners) {
      const rest = word.replace(ending, '');
      const owned = rest !== word && rest.length > 1 ? stem(rest) : undefined;
      if (owned) return { persian: withOwner(owned, owner), length: 1 };
    }
    const known = sameWord(bare(word));
    return known === bare(word) ? undefined : { persian: known, length: 1 };
  }

  #meant = (word: string, at: number): Meant | undefined => this.#plain(word, at) ?? this.#ended(word);
  #meantAt = (at: number): string => this.#meant(this.#wordAt(at), at)?.persian ?? '';

  #behind(says: Start, next: string): string {
    if (says === 'and') return 'و';
    if (says === 'this') return 'این';
    if (says === 'the') return '';
    if (says === 'like') return 'مثل';
    if (says === 'on') return 'برای';
    if (says === 'in') return isFigure(next) || /شنبه|جمعه/.test(next) ? '' : isPurse(next) ? 'با' : 'تو';
    if (isTime(next)) return 'تا';
    return isPurse(next) || (isPerson(next) && this.#isGiving) ? 'به' : 'برای';
  }

  #push(persian: string, kind?: Said['kind']): void {
    const isState = states.has(spelled(persian));
    const own = kind ?? (isState ? 'verb' : links.has(persian) ? 'link' : asking.test(persian) ? 'ask' : undefined);
    const [from, to] = [this.#from, this.#to];
    if (persian) this.#said.push(own ? { persian, kind: own, from, to } : { persian, from, to });
    this.#from = to;
  }

  /** "متى راتب أمير": it begins with the question, and has no verb. */
  #isNominal(at: number): boolean {
    const isVerb = ({ word }: Word, index: number) =>
      this.#deeds(word).length > 0 || states.has(spelled(this.#meantAt(index)));
    return /^(?:|و)$/.test(this.#said.map(({ persian }) => persian).join('')) && at < 2 && !this.#words.some(isVerb);
  }

  #before = (): string => this.#said.at(-1)?.persian ?? '';

  /** "اذا دفعنا" supposes, "أعرف إذا دفعنا" asks whether. */
  #isSupposed(): boolean {
    const link = this.#said.findLastIndex(({ kind }) => kind === 'link' || kind === 'stop');
    const isFirst = !this.#said.slice(link + 1).some(({ kind }) => kind === 'verb');
    return (
      isFirst && /اگه$/.test(this.#said[link]?.persian ?? '') && !/بدونم$/.test(this.#said[link - 1]?.persian ?? '')
    );
  }

  #tell(deed: ArabicVerb, at: number): void {
    const before = this.#before();
    const [denial, earlier] = [this.#wordAt(at - 1), this.#wordAt(at - 2)];
    const isDenied = denying.has(denial) && !(is(denial, 'no') && is(earlier, 'all'));
    const next = this.#meantAt(at + 1);
    const isToUs = toUs.has(this.#wordAt(at + 1));
    const isHers = deed.isOpen && (isPerson(before) || isToUs || isOfThings(deed) || (isWoman(next) && !deed.isToWhom));
    const who = isHers ? 'he' : deed.who;
    const isOurs = who === 'me' || who === 'we';
    const isAsked = isOurs && howOrWhere.test(before) && deed.verb.past !== 'تونست';
    const isWished =
      this.#isSupposed() || (deed.tense === 'now' && (wishing.test(before) || is(denial, 'that') || isAsked));
    const tense: Tense = isDenied && is(denial, 'notDone') ? 'then' : isWished ? 'wish' : deed.tense;
    // "بدلت 100 دولار" sold them.
    const isSale =
      exchanged.test(deed.verb.before) && isFigure(next) && /^(?:دلار|یورو|دینار)/.test(this.#meantAt(at + 2));
    // "يسوى" is worth it, "نسوي" does it.
    const isSparing = deed.verb.before === 'پس‌انداز' && this.#said.some(({ persian }) => /کجا$/.test(persian));
    const isDoing = deed.verb.past === 'ارزید' && isOurs;
    // "طلع من الحساب"
    const isDrawn = deed.verb.before === 'در' && is(this.#wordAt(at + 1), 'who') && isPurse(this.#meantAt(at + 2));
    const isMoved =
      deed.verb.past === 'فرستاد' && this.#words.some(({ word }) => /^ل(?:ل|ال)?(?:حساب|بطاق|کارت)/.test(word));
    const verb = isMoved ? moves : isDrawn ? goesOut : isSale ? sold : isDoing ? does : isSparing ? spares : deed.verb;
    // "متى ندفع"
    if (isOurs && deed.tense === 'now' && before === 'کی') this.#push('باید');
    if (verb.before === 'طلب') this.#push(deed.isToUs ? 'از ما' : deed.hasObject ? 'ازش' : isPerson(next) ? 'از' : '');
    this.#push(conjugated(verb, tense, who, isDenied), 'verb');
    if (deed.isToWhom && who !== 'he' && isPerson(next)) this.#push('به');
    // "اشترينا غرام ذهب"
    if (/^(?:گرم|کیلو|مثقال)$/.test(next)) this.#push('یک');
  }

  /** What a small word says only beside the others; undefined where it says what the tables have. */
  #beside(word: string, at: number, isLong: boolean): number | undefined {
    const next = this.#wordAt(at + 1);
    const [deed] = this.#deeds(next);
    const says = (persian: string, kind?: Said['kind'], length = 1) => {
      this.#push(persian, kind);
      return length;
    };
    if (is(word, 'that')) return 1;
    if (denying.has(word) && deed && !(is(word, 'no') && is(this.#wordAt(at - 1), 'all'))) return 1;
    if ((is(word, 'will') || is(word, 'goes')) && deed?.tense === 'now') return 1;
    if (isLong) return;
    if (is(word, 'or')) return says(at === 0 || deed?.tense === 'then' ? 'اگه' : 'یا');
    if (is(word, 'who') && at === 0 && deed) return says('کی');
    // "كيلو من التفاح"
    if (is(word, 'who') && /(?:گرم|کیلو|مثقال)$/.test(this.#before())) return 1;
    if (is(word, 'after') && (next === '' || denying.has(next))) return says('هنوز');
    if (is(word, 'than') && /^(?:پارسال|ماه|هفته)/.test(this.#meantAt(at + 1))) return says('نسبت به');
    // "علينا ندفع"
    if (is(word, 'upon') && (deed || /^پرداخت/.test(this.#meantAt(at + 1)))) return says(deed ? 'باید' : 'باید بدیم');
    const isBehindDeed = this.#said.at(-1)?.kind === 'verb';
    if (toUs.has(word) && isBehindDeed) return says('به ما');
    if (is(word, 'alone') && isBehindDeed) return says('خودش');
    if (forUs.has(word) && isBehindDeed) return says('جای ما');
    // In Iraq "يا حساب" is "which account".
    if (is(word, 'which') && isUnit(this.#meantAt(at + 1))) return says('کدوم');
    if (is(bare(word), 'month') && isMonth(this.#meantAt(at + 1))) return 1;
    if (is(bare(word), 'half') && !isMoneyWord(next) && this.#before() !== 'و') return says('نصف');
    if (is(word, 'last') && isMonth(this.#meantAt(at + 1))) return says('آخر');
    // "آخر 3 أشهر"
    const span = /^\d+$/.test(this.#meantAt(at + 1)) ? this.#meantAt(at + 2) : '';
    if (is(word, 'last') && /^(?:روز|هفته|ماه|سال)$/.test(span))
      return says(`${this.#meantAt(at + 1)} ${span} گذشته`, undefined, 3);
    if (this.#isNominal(at)) {
      const phrase = this.#phrase(word, at)?.persian ?? '';
      if (copulas.has(phrase) && !isUnit(this.#meantAt(at + 1))) return says(copulas.get(phrase)!, 'verb');
    }
    if (!priceAsked.has(word)) return;
    const isTold = deed !== undefined || this.#said.some(({ kind }) => kind === 'verb');
    if (!isTold && at === 0) this.#push('قیمت');
    return says(deed ? 'چند' : isTold ? 'چقدر' : 'چنده', isTold ? 'ask' : 'verb');
  }

  /** @returns how many words that was */
  #say(word: string, at: number): number {
    const before = this.#before();
    const phrase = this.#phrase(word, at);
    const isLong = (phrase?.words.length ?? 0) > 1;
    const beside = this.#beside(word, at, isLong);
    if (beside !== undefined) return beside;
    const isWay = is(word, 'gold') && this.#words.some((one) => is(one.word, 'whither'));
    const deeds = this.#deeds(word);
    const isToDo =
      wishing.test(before) || howOrWhere.test(before) || /اگه$/.test(before) || is(this.#wordAt(at - 1), 'that');
    // "أدخر" is "I save" and "he saved": who else it was would be named.
    const isMine =
      isToDo ||
      (this.#said.some(({ kind }) => kind === 'ask') && !isPerson(before) && !isPerson(this.#meantAt(at + 1)));
    const isOpen = isToDo || (isMine && deeds[0]?.who === 'he');
    const deed = (isOpen ? deeds.find(({ tense }) => tense === 'now') : undefined) ?? deeds[0];
    if (deed && !this.#nameAt(word, at) && !isLong && (!phrase || isWay || (isToDo && deed.tense === 'now'))) {
      this.#tell(deed, at);
      return 1;
    }
    const meant = this.#plain(word, at);
    if (meant) {
      this.#to = this.#words[at + meant.length - 1]!.to;
      const isNew = meant.persian === 'تا' && this.#deeds(this.#wordAt(at + meant.length)).length > 0;
      const isCount = meant.persian === 'چقدر' && isUnit(this.#meantAt(at + meant.length));
      this.#push(isCount ? 'چند' : meant.persian, isNew ? 'link' : undefined);
      return meant.length;
    }
    return (
      this.#parted(word, at, (rest) => this.#plain(rest, at)) ??
      this.#ending(word) ??
      this.#parted(word, at, (rest) => this.#ended(rest)) ??
      this.#parted(word, at, (rest) => (this.#names.knows(rest) ? { persian: rest, length: 1 } : undefined)) ??
      this.#otherwise(word, at)
    );
  }

  #ending(word: string): number | undefined {
    const ended = this.#ended(word);
    if (ended) this.#push(ended.persian);
    return ended?.length;
  }

  /** "وللمدرسة" */
  #parted(word: string, at: number, meaning: (rest: string) => Meant | undefined): number | undefined {
    for (const [letters, says] of starts) {
      const rest = word.startsWith(letters) ? word.slice(letters.length) : '';
      if (rest.length < 2 && word !== letters) continue;
      // "ب 25 مليون"
      const isAlone = rest === '';
      const other = isAlone ? this.#meant(this.#wordAt(at + 1), at + 1) : meaning(rest);
      const [deed] = isAlone || other ? [] : this.#deeds(rest);
      if (!other && !deed) continue;
      const to = this.#to;
      this.#to = isAlone ? to : Math.min(to, this.#from + letters.length);
      const isNew = says === 'and' && (deed !== undefined || asking.test(other?.persian ?? ''));
      if (says === 'for' && deed) this.#push('تا', 'link');
      else if (says !== 'the') this.#push(this.#behind(says, other?.persian ?? ''), isNew ? 'link' : undefined);
      this.#to = to;
      return isAlone ? 1 : this.#say(rest, at);
    }
  }

  #otherwise(word: string, at: number): number {
    const written = otherLetters(word).find((one) => this.#meant(one, at));
    if (written) return this.#say(written, at);
    if (!this.#names.knows(word)) this.#left.push(word);
    this.#push(bare(word));
    return 1;
  }

  inPersian(): Translated {
    const words = this.#words;
    for (let at = 0; at < words.length; ) {
      [this.#from, this.#to] = [words[at]!.from, words[at]!.to];
      at += this.#say(this.#wordAt(at), at);
      const between = this.#text.slice(words[at - 1]!.to, words[at]?.from ?? this.#text.length);
      const mark = /[،,؛;.!؟?\n]/.exec(between)?.[0];
      if (mark) this.#push(mark === ',' ? '،' : mark === '?' ? '؟' : mark, 'stop');
    }
    const said = inPersianOrder(this.#said);
    const text = said
      .map(({ persian }) => persian)
      .join(' ')
      .replace(/ (?=[،؛;.!؟\n])/g, '');
    return { text, said, left: this.#left };
  }
}

export const persianOfArabic = (typed: string, names: Names): Translated => new Sentence(typed, names).inPersian();
