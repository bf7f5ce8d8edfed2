// What a sentence says, word by word: times, amounts, the names of the household, and what the lexicon explains.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { HouseholdNames, Named, Piece } from './household.ts';
import { kindIn } from './kinds.ts';
import { arabicWords } from './lexicon/arabic-words.ts';
import { englishWords } from './lexicon/english-words.ts';
import { wordsOfPersian } from './lexicon/persian-words.ts';
import { heardSays, type Mark, phraseAt, wordMaySay, wordSays } from './lexicon/read.ts';
import { meaningsOf } from './lexicon/same-words.ts';
import { isEnglishThing, isPersianThing, isTalk, talkAt } from './lexicon/talk/index.ts';
import { withoutPlacing } from './placed.ts';
import { amountsIn, isMoneyWord, type SpokenAmount } from './words/amounts.ts';
import { isLatin } from './words/consonants.ts';
import { formsOf } from './words/endings.ts';
import { takenBack } from './words/mended.ts';
import { isGivenName } from './words/people.ts';
import { spelled, type Word, wordSet } from './words/spelling.ts';
import { type SpokenTime, timesIn } from './words/times.ts';
import { measuredAt } from './words/units.ts';
import { verbOf } from './words/verbs.ts';
import { narrowest } from './words/within.ts';

/** A word or phrase with all that it may stand for. */
export interface Heard {
  readonly marks: readonly Mark[];
  readonly from: number;
  readonly to: number;
}

export interface SpokenCount {
  readonly value: number;
  /** "گرم", "تا"; empty for a bare number. */
  readonly unit: string;
  readonly from: number;
  readonly to: number;
}

export interface Reading {
  readonly text: string;
  readonly language: AppLanguage;
  readonly words: readonly Word[];
  readonly heard: readonly Heard[];
  readonly pieces: readonly Piece[];
  readonly times: readonly SpokenTime[];
  readonly amounts: readonly SpokenAmount[];
  readonly counts: readonly SpokenCount[];
  /** Several words that say nothing about money: "خدا رو شکر" is no sugar. */
  readonly talk?: readonly { readonly from: number; readonly to: number }[];
  /** Said before, and corrected since. */
  readonly corrected?: readonly { readonly from: number; readonly to: number }[];
  /** The sentence before, where this one may go on with it. */
  readonly before?: Reading;
  /** From this word on a later sentence adds names to those said before. */
  readonly addedAt?: number;
  /** Here the last of several sentences begins. */
  readonly laterAt?: number;
  /** From this word on a name takes the place of another within the same thing. */
  readonly insteadAt?: number;
  /** Of the month or day in which it was most: what made it so. */
  readonly isOfTop?: boolean;
  /** How often "the next one" was asked for after a next one. */
  readonly further?: number;
  /** It speaks of accounts: then their names count, too. */
  readonly isOfAccounts: boolean;
  /** What nobody can explain: a name that the household does not know, or a word of another matter. */
  readonly unknown: readonly Word[];
}

/** An account is meant by who speaks of accounts; "خرج خانه" is first of all what the home costs. */
const ofAccounts = ['account', 'balance', 'transfers', 'withdrawn'];
const cash = 'نقدی';

const nameLike = new Set(['sold', 'benefit']);
/** "غسلنا السيارة" is the car wash, where the household pays for one. */
const isDeed = (marks: readonly Mark[]) => marks.includes('deed');
/** "پول ویرایش" was earned with it, and "ویرایش کن" changes a record. */
const isWork = (marks: readonly Mark[]) => marks.every((mark) => mark === 'edit');
/** "ویرایش چی؟" after what was earned with something else. */
const whatAbout = new Set(['چی', 'چطور', 'چقدر', 'چقد']);
const ofEarning: ReadonlySet<Mark> = new Set(['came', 'got', 'income', 'arrives']);
/** "روز" and "ماه" stand in titles, and are never a name. */
const neverNames = new Set(
  'بار روز روزم روزمون روزا روزها روزای روزهای روزایی روزهایی ماه هفته سال day week month year يوم اليوم أسبوع الأسبوع شهر الشهر سنة السنة'
    .split(' ')
    .map(spelled),
);

/** "خانم" is how one speaks to her, "برای خانم" what was bought for her. */
const addressed = wordSet('آقا خانم خانوم مامان بابا عزیزم دوست رفیق داداش مردم مشتری مشتریا مشتریها دست سر جان');
const titled = wordSet('آقای خانم خانوم دکتر مهندس حاج حاجی');
/** "ماهی خریدم" is fish, "ماهی چقدر خرید کنم" a month. */
const fish = spelled('ماهی');
const besideFish = {
  before: wordSet('پول قیمت گوشت تن کیلو کیلویی تا دونه تیکه و کنسرو'),
  after: new Set(
    'آخرین گرون گران گرونتر گرانتر ارزون خریدم خریدیم خریدن گرفتم گرفتیم گرفتن خوردم خوردیم خریده و رو را کیلویی تازه شور قرمز سفید قزل سالمون جنوب شمال'
      .split(' ')
      .map(spelled),
  ),
};
/** "این ماه چقدر خرج ماهی کردیم", "آخرین بار ماهی چند گرفتیم": where another time is named, it is none. */
const isPaidFor = (said: readonly string[], at: number): boolean => {
  const [before = '', after = ''] = [said[at - 1], said[at + 1]];
  const isOfThing = forWords.has(before) || before === 'خرج';
  const isLastTime = before === 'بار' && said[at - 2] === spelled('آخرین');
  // "ماهی از بازار خریدم"
  const isGot = fromWords.has(after) && said.slice(at).some((word) => /^(?:خرید|گرفت)(?:م|یم)$/.test(word));
  // "آیا ماهی این ماه خریدیم؟"
  const isBought =
    said.includes('ماه') && /^خریدی?م$/.test(said.at(-1) ?? '') && !said.some((word) => /^چ(?:ق|ند)/.test(word));
  return (
    isLastTime ||
    isBought ||
    isGot ||
    (isOfThing && (said.includes('ماه') || /^(?:خرج|کردیم|کردم|دادیم|دادم)$/.test(after)))
  );
};
/** "به مامان چقدر دادم" is not about all that was spent. */
const relatives = wordSet('مامان بابا داداش خانم خانوم آقا عمو خاله دایی عمه آبجی');
const toOrFrom = wordSet('به از با');
const inWords = new Set(['تو', 'توی', 'داخل', 'in', 'في', 'ب'].map(spelled));
const fromWords = new Set(['از', 'from', 'of'].map(spelled));
const under = spelled('زیر');
/** "همسایه بالایی" */
const upstairs = new Set(['بالایی', 'پایینی'].map(spelled));
const dateWords = new Set(['تاریخش', 'سررسیدش', 'موعدش', 'تاریخ', 'مورخ', 'مورخه', 'dated'].map(spelled));
const amountWords = new Set(['قیمت', 'بهای', 'مبلغ', 'مقدار', 'amount', 'المبلغ'].map(spelled));
const forWords = wordSet('برای واسه برا for on');

const toWords = new Set(
  ['به', 'تو', 'توی', 'داخل', 'رو', 'روی', 'into', 'in', 'to', 'ل', 'في', 'ب', 'على'].map(spelled),
);
const beforeGiving = wordSet('انجام پس قرض تغییر ادامه نشان توضیح تحویل وام کاهش افزایش');
const moves = new Set(
  'انداختم رفت اومد نشست رسید ریخت ریختن زد زدن ریختم ریختیم زدم زدیم بردم بردیم گذاشتم گذاشتیم واریز انتقال منتقل فرستادم بریز بریزید بفرست put stuck popped moved حطيت حطينا خليت خلينا وديت ودينا أودعت أودعنا'
    .split(' ')
    .map(spelled),
);
const besideAccount = new Set(['کارت', 'حساب', 'the', 'my', 'our']);
/** "ریختم تو پس‌انداز", "زدم به کارت خونه", "ریختم پاسارگاد": money goes to what stands there. */
export const isMovedTo = (words: readonly { readonly word: string }[], at: number): boolean =>
  words.some(({ word }) => moves.has(word)) &&
  [1, 2, 3].some((back) => {
    const word = words[at - back]?.word ?? '';
    const between = words.slice(at - back + 1, at).map((one) => one.word);
    return (toWords.has(word) || moves.has(word)) && between.every((one) => besideAccount.has(one));
  });

const toCome: ReadonlySet<Mark> = new Set('left ends enough when dues must arrives payday outlook goal can'.split(' '));

/** Nothing that is bought costs less, in thousands. */
const leastPrice = 10;
/** "قسط ۵ ماشین" is the fifth. */
const countable = new Set(['قسط', 'شماره', 'ترم', 'ساعت', 'کلاس'].map(spelled));

export interface Hearing {
  readonly language: AppLanguage;
  readonly now: number;
  /** How many rials one of the money is in which the person counts. */
  readonly homeRials: number;
  readonly names: HouseholdNames;
  /** In which language the text is, where that is known. */
  readonly written?: AppLanguage;
}

/** "حساب نرگس" is her account, "نرگس" alone may be anything of hers. */
export const isAccount = ({ heard }: Pick<Reading, 'heard'>, { from, to, named, parts, said }: Piece): boolean =>
  named.some(({ kind }) => kind === 'account') ||
  (parts.some(({ kind }) => kind === 'account') &&
    (meaningsOf(spelled(said)).includes(cash) ||
      // "حساب نرگس", "Narges's account"
      heard.some(
        (one) => (one.to === from || (one.from === to && isLatin(spelled(said)))) && one.marks.includes('account'),
      )));

const persian = /[پچژگ]|می\u200c|(?:^|\s)(?:می|این|کردم|از|که|را|رو|تو|چه)(?=\s|$)/u;
const arabic =
  /[ةإ]|(?:^|[\sبلو])أ|(?:^|\s)(?:كم|هل|متى|هذا|في|على|ماذا|ما|كيف|لدي|عندي|دفعت|اشتريت|صرفت|وين|شو|ايش)(?=\s|$)/u;

const carat = spelled('عیار');
const persianWords =
  /\u200c|(?:^|\s)(?:می|این|کردم|از|که|را|رو|تو|چه|چقدر|بود|شد|برای|برا|است|هست|دارم|با|کدام|کدوم|وقتی|رفت|مانده|مونده)(?=\s|$)/u;
/** "شارژ العماره": a Persian word among Arabic ones. */
const arabicSigns = /[يكةىأإ]|(?:^|\s)(?:[وبلعه]{0,2}ال(?!ان(?:\s|$))|و?لل(?!ه))\p{L}{3}/u;
/** "شگد باقی": typed with the letters of a Persian keyboard. */
const dialect =
  /(?:^|\s)(?:ش[گك]د|چم|بیش|شنه?و|شلون|هسه|یمته|شوکت|منو|وین|لیش|اکو|ماکو|نگدر|مال|لو|هذا|هاي|هال\p{L}+|انطی\p{L}*|نطی\p{L}*|شری\p{L}+|دفعن\p{L}+|صرفن\p{L}+|عدنه|عندنه|اریدل?ی?|یصیر|اشوف|مصاریف|فلوس\p{L}*|صرفنا|دفعنا|عدنا|عندنا|جمعنا|ضمینا|یجین\p{L}+|چانت?|صارت?|باچر|البارحه|انصرف|خذی\p{L}+|رجع\p{L}*|[نی]طلب\p{L}*|گال\p{L}?|اگدر|شب[گق][یه]|شباقی|کتبن\p{L}+|نسیت|سجل\p{L}*)(?=\s|$)/u;
const surelyArabic = /(?:^|\s)(?:كم|هل|متى|هذا|ماذا|أين|وين|شو|عندي|دفعت|اشتريت|صرفت)(?=\s|$)/u;

/** "اجاره شو ریخته": behind a word it is a Persian ending, and asks for nothing. */
const ownersEnding = /(?<=\p{L} )شو(?=\s)/gu;

/** In which language it was written, whatever the app speaks. */
export function languageOf(typed: string, language: AppLanguage): AppLanguage {
  const text = language === 'fa' ? typed.replace(ownersEnding, '') : typed;
  if (!/[\u0600-\u06ff]/.test(text)) return /[a-z]/i.test(text) ? 'en' : language;
  if (surelyArabic.test(text) && !persianWords.test(text)) return 'ar';
  // In Iraq "چم" and "نگدر" are Arabic, and whoever speaks it in Iran may have only a Persian keyboard.
  const isForeign = /[یکپژ]/.test(text) && !arabicSigns.test(text) && !dialect.test(text);
  if (language === 'ar' && !isForeign && !persianWords.test(text)) return 'ar';
  // An Arabic sentence may hold a Persian name.
  if (language === 'ar' && arabic.test(text)) return 'ar';
  if (language === 'ar' && persianWords.test(text) && !arabicSigns.test(text)) return 'fa';
  // "ما بیشتر بدهکاریم": an Arabic keyboard has neither of these letters.
  if (persian.test(text) || (language === 'fa' && /[یک]/.test(text) && !/[ةيك]/.test(text))) return 'fa';
  const hasArabicLetters = /[يك]/.test(text) && !/[یک]/.test(text);
  return arabic.test(text) || hasArabicLetters || language === 'ar' ? 'ar' : 'fa';
}

const howOften = new Set(['بار', 'دفعه', 'مرتبه', 'times']);
const paying: ReadonlySet<Mark> = new Set(['gave', 'do', 'bought']);

const shortVerbs = ['شد', 'شده', 'بود', 'بوده'];
/** Another last letter, or one more: too little to tell by it alone. */
const isShortSlip = (word: string): boolean =>
  shortVerbs.some(
    (verb) =>
      word.startsWith(verb.slice(0, word.length > verb.length ? undefined : -1)) &&
      word.length - verb.length <= 1 &&
      word.length >= verb.length,
  );

export function readSentence(text: string, { language: spoken, now, homeRials, names, written }: Hearing): Reading {
  const language = written ?? languageOf(text, spoken);
  const words =
    language === 'ar'
      ? arabicWords(text, names)
      : language === 'fa'
        ? wordsOfPersian(text, names)
        : englishWords(text, names.knows);
  const said = words.map(({ word }) => word);
  const taken: boolean[] = [];
  const isFree = (index: number) => index >= 0 && index < words.length && !taken[index];
  const take = ({ from, to }: { readonly from: number; readonly to: number }) => {
    for (let index = from; index < to; index++) taken[index] = true;
  };
  const heard: Heard[] = [];
  const pieces: Piece[] = [];
  const typed = (from: number, to: number) => text.slice(words[from]!.from, words[to - 1]!.to);
  // "دادم از پس‌انداز": from there it was paid.
  const isPaidFrom =
    said.some(
      (word) =>
        /^\d/.test(word) ||
        word === 'خرج' ||
        isMoneyWord(word) ||
        wordSays(word, language)?.some((mark) => paying.has(mark)),
    ) && said.some((word, at) => fromWords.has(word) && names.isAccountAt(said, at + 1));
  const isEarned = said.some(
    (word) => /^(?:پول|ن?دادن$|ن?بدن$|طلب)/.test(word) || wordSays(word, language)?.some((mark) => ofEarning.has(mark)),
  );
  const isLeft = said.some((word) => wordSays(word, language)?.some((mark) => mark === 'left' || mark === 'own'));
  // "از حقوق نرگس چقدر مونده".
  const isRest = said.some((word) => wordSays(word, language)?.includes('left'));
  const isOfAccounts =
    names.accountsBetween(said) ||
    isPaidFrom ||
    // "حقوق نرگس الان چقد توشه"
    said.includes('توشه') ||
    said.some((_, at) => isMovedTo(words, at) && names.isAccountAt(said, at)) ||
    (isRest && said.some((word, at) => fromWords.has(word) && names.isAccountAt(said, at + 1))) ||
    (isLeft && said.some((word, at) => inWords.has(word) && names.isAccountAt(said, at + 1))) ||
    said.some(
      (word) =>
        meaningsOf(word).includes(cash) ||
        names.isBank(word) ||
        wordSays(word, language)?.some((mark) => ofAccounts.includes(mark)),
    );
  // "The lunch was from Savings" has no word for accounts.
  const isMeant = ({ kind, name }: Named) => kind !== 'account' || isOfAccounts || /[a-z]/i.test(name);

  // "نیم‌سکه" is no half, and "قرض مینا" no debt of hers.
  for (let at = 0; at < words.length; at++) {
    const cheque = isMoneyWord(said[at + 1] ?? '') ? [] : names.chequeAt(said[at]!);
    const found = cheque.length > 0 ? { length: 1, named: cheque } : names.longNameAt(said, at);
    const named = found?.named.filter(isMeant) ?? [];
    if (!found || named.length === 0) continue;
    const piece = {
      from: at,
      to: at + found.length,
      named,
      parts: [],
      titles: names.titlesWith(said.slice(at, at + found.length)),
    };
    pieces.push({ ...piece, said: typed(piece.from, piece.to) });
    // "From Savings" is a name, and speaks of no saving.
    const isNameOnly = found.length === 1 && named.some(({ kind, name }) => kind === 'account' && /[a-z]/i.test(name));
    const marks = isNameOnly
      ? undefined
      : (phraseAt(words, at, language, isFree)?.marks ??
        (found.length === 1 ? wordSays(said[at]!, language) : undefined));
    if (marks && marks.length > 0) heard.push({ marks, from: at, to: piece.to });
    take(piece);
    at = piece.to - 1;
  }

  // "تومان هفته پیش" holds no "تو هفته".
  const timely = words.map((one) => (one.word === 'تومان' ? { ...one, word: 'تومن' } : one));
  const times = timesIn(timely, now, language === 'ar' && spoken === 'ar' ? 'ar' : spoken).filter(
    ({ from, to }) =>
      words.slice(from, to).every((_, index) => isFree(from + index)) &&
      // "الغد" is tomorrow, and "الغدا" lunch.
      said[from] !== 'الغدا' &&
      !(said[from] === 'دهم' && beforeGiving.has(said[from - 1] ?? '')),
  );
  for (const time of times) take(time);
  const all = amountsIn(words, homeRials, isFree);
  const corrected = takenBack(words, all);
  for (const one of corrected) take(one);
  const amounts = all.filter(({ from }) => isFree(from));
  for (const amount of amounts) take(amount);

  // "مبلغ ۴۵۰ هزار تومان" and "تاریخ ۵ بهمن" ask for nothing.
  for (const { from } of amounts) {
    // "مبلغ آن ششصد هزار تومان بود"
    const at = /^(?:ان|اون|کل)$/.test(said[from - 1] ?? '') ? from - 2 : from - 1;
    if (isFree(at) && amountWords.has(said[at]!)) taken[at] = true;
  }
  for (const { from } of times) if (isFree(from - 1) && dateWords.has(said[from - 1]!)) taken[from - 1] = true;

  // "ساعت ۵ پارسا رو بردم دکتر" speaks of no watch.
  for (const [at, word] of said.entries()) {
    const isHour = word === 'ساعت' && isFree(at) && isFree(at + 1) && Number(said[at + 1]) <= 24;
    if (isHour) take({ from: at, to: at + 2 });
  }

  const counts: SpokenCount[] = [];
  const talk: { readonly from: number; readonly to: number }[] = [];
  const unknown: Word[] = [];
  for (let at = 0; at < words.length; ) {
    if (!isFree(at)) {
      at++;
      continue;
    }
    const word = said[at]!;
    const exact = names.exactTitleAt(said, at, isFree);
    if (exact) {
      pieces.push({
        from: at,
        to: at + exact.length,
        said: exact.title,
        named: [],
        parts: [],
        // "لباس بچه" are also the "لباس عید بچه‌ها".
        titles: [...new Set([exact.title, ...names.titlesWith(said.slice(at, at + exact.length))])],
      });
      at += exact.length;
      continue;
    }
    const kind = kindIn(names, said, at);
    if (kind && said.slice(at, kind.to).every((_, index) => isFree(at + index))) {
      pieces.push({ ...kind, said: typed(kind.from, kind.to) });
      at = kind.to;
      continue;
    }
    const isNamed =
      (language !== 'ar' && isPersianThing(word) && !names.isWritten(word) && !names.isOwnRelative(word)) ||
      (isEnglishThing(word) && !names.isWritten(word) && wordSays(word, language) === undefined) ||
      (word === fish &&
        (besideFish.before.has(said[at - 1] ?? '') || besideFish.after.has(said[at + 1] ?? '') || isPaidFor(said, at)));
    const titles = isNamed && word === fish ? names.titlesWith([word]).filter((title) => spelled(title) === word) : [];
    if (titles.length > 0) {
      pieces.push({ from: at, to: at + 1, said: typed(at, at + 1), named: [], parts: [], titles });
      at++;
      continue;
    }
    if (isNamed) {
      unknown.push(words[at]!);
      at++;
      continue;
    }
    const phrase = phraseAt(words, at, language, isFree);
    const talked = talkAt(words, at, language, isFree);
    if (talked && talked.length > (phrase?.length ?? 0)) {
      // "دیشب خوابم نمیبرد": what was asked has a time of its own, or none.
      const before = times.findIndex(({ to }) => to === at);
      // "دخل و خرج آذر جور دراومد؟" is asked of that month.
      const isAsked = at + talked.length === words.length && times[before]?.period.kind !== 'day';
      if (talked.isPast && before >= 0 && (times.length > 1 || (amounts.length === 0 && !isAsked)))
        times.splice(before, 1);
      talk.push({ from: at, to: at + talked.length });
      at += talked.length;
      continue;
    }
    if (phrase) {
      if (phrase.marks.length > 0) heard.push({ marks: phrase.marks, from: at, to: at + phrase.length });
      at += phrase.length;
      continue;
    }
    // "نه" is no number by itself.
    const measured = word === 'نه' ? undefined : measuredAt(words, at, isFree);
    if (measured && (measured.unit || wordSays(word, language) === undefined)) {
      const { value, unit, length } = measured;
      // "۴ ساعت کار کرد" speaks of no watch.
      const isHours = unit === '' && said[at + length] === 'ساعت' && verbOf(said[at + length + 2] ?? '') !== undefined;
      // "سه بار تاکسی گرفتم" tells no price.
      const isCut = /[،,]/.test(text.slice(words[at + length - 1]!.to, words[at + length]?.from));
      const isTimes = unit === '' && !isCut && howOften.has(said[at + length] ?? '');
      const to = at + length + (isHours ? 1 : 0);
      counts.push({ value, unit: isHours ? 'ساعت' : isTimes ? 'بار' : unit, from: at, to });
      at = to;
      continue;
    }
    const isSomebody =
      (addressed.has(word) && forWords.has(said[at - 1] ?? '')) ||
      (relatives.has(word) &&
        toOrFrom.has(said[at - 1] ?? '') &&
        (!names.knows(said[at + 1] ?? '') || wordSays(said[at + 1]!, language) !== undefined));
    // "آقای کریمی" is no slip of "کرایه".
    const isSurname =
      titled.has(said[at - 1] ?? '') && !names.isWritten(word) && wordSays(word, language) === undefined;
    if (isSurname || (isSomebody && !names.knows(word))) {
      unknown.push(words[at]!);
      at++;
      continue;
    }
    const own = wordSays(word, language);
    if (own === undefined && !names.isWritten(word) && isTalk(word, language)) {
      at++;
      continue;
    }
    const marks = own ?? (names.isWritten(word) ? undefined : heardSays(word, language));
    // What the household files under "فروش" or "عیدی" is looked for there.
    const isAskedAbout = marks !== undefined && isWork(marks) && whatAbout.has(said[at + 1] ?? '');
    const isOwnName =
      marks !== undefined &&
      marks.length > 0 &&
      ((marks.every((mark) => nameLike.has(mark)) && formsOf(word).some(names.knows)) ||
        (isDeed(marks) && names.isWritten(word)) ||
        (isWork(marks) && names.isWritten(word) && (isEarned || isAskedAbout)));
    if (marks && !isOwnName) {
      if (marks.length > 0) heard.push({ marks, from: at, to: at + 1 });
      at++;
      continue;
    }
    let most = at + 1;
    // "با کارت امیر هدیه گرفتم" was no present for him.
    const isOwner = isGivenName(word) && /^(?:کارت|حساب)$/.test(said[at - 1] ?? '');
    while (!isOwner && isFree(most) && wordSays(said[most]!, language) === undefined && !/^\d/.test(said[most]!))
      most++;
    // "روز مادر" is no day, and "روز" alone no name.
    const held = names.pieceAt(said, at, most);
    const piece = neverNames.has(word) && (held?.to ?? 0) < at + 2 ? undefined : held;
    const ending = piece?.isExact === false ? wordMaySay(word, language, names.hasWord) : undefined;
    if (piece && !ending?.length) {
      const all = { named: piece.named.filter(isMeant), parts: piece.parts };
      pieces.push({ ...piece, ...all, said: typed(piece.from, piece.to) });
      // "پول ویرایش رو زد", but "پول بنزین رو ویرایش کن"
      const isOnlyWork =
        marks !== undefined && isWork(marks) && !/^(?:کن|بکن|ش(?:ه|ود)|بش(?:ه|ود))/.test(said[at + 1] ?? '');
      if (marks && !isAskedAbout && !isOnlyWork) heard.push({ marks, from: at, to: piece.to });
      at = piece.to;
      continue;
    }
    // "ترازو" are scales, and no form of "تراز".
    const isThing = everydayThings('hazine', [word]).length > 0;
    const guessed = ending ?? (isThing ? undefined : wordMaySay(word, language));
    // "چقد شدخ"
    const isMistyped = at === words.length - 1 && heard.at(-1)?.to === at && isShortSlip(word);
    if (guessed === undefined && !isMistyped) unknown.push(words[at]!);
    else if (guessed?.length) heard.push({ marks: guessed, from: at, to: at + 1 });
    at++;
  }
  pieces.sort((a, b) => a.from - b.from);
  // "When will the loan end?" is about what is to come anyway.
  const isToCome = heard.some(({ marks }) => marks.some((mark) => toCome.has(mark)));
  const isDating = ({ marks }: Heard) => isToCome && marks.every((mark) => mark === 'future');
  // "لباس زیر" is under no amount.
  const isLimit = ({ marks, to }: Heard) =>
    !(
      (said[to - 1] === under && marks.includes('below')) ||
      (upstairs.has(said[to - 1]!) && /^(?:همسایه|طبقه|واحد)/.test(said[to - 2] ?? ''))
    ) || [...amounts, ...counts].some(({ from }) => from === to);
  // "زیاد خرج نکردیم؟" asks whether it was much, and gets the same figures.
  const isCompared = /[؟?]\s*$/.test(text) && heard.some(({ marks }) => marks.includes('more'));
  const isRhetorical = ({ marks }: Heard) => isCompared && marks.every((mark) => mark === 'not');
  // "فلافل دو نونه ۱۱۰": beside a price the small number counts what it stands before.
  const isPriced = amounts.length > 0 || counts.some(({ unit, value }) => unit === '' && value >= leastPrice);
  const isThingAt = (at: number) =>
    unknown.includes(words[at]!) ||
    // "سه دسته گرفتم ۱۵۰" are flowers, and no categories.
    said[at] === 'دسته' ||
    pieces.some(({ from, named }) => from === at && !named.some(({ kind }) => kind === 'asset' || kind === 'account'));
  // "اسنپ ۱۴۵ تا خونه مامانم": the price, and how far.
  const isUntil = ({ unit, value, from, to }: SpokenCount) =>
    unit === 'تا' &&
    value >= leastPrice * 2 &&
    from > 0 &&
    amounts.length === 0 &&
    counts.length === 1 &&
    to < words.length &&
    verbOf(said[to]!) === undefined;
  const counted = (count: SpokenCount): SpokenCount =>
    isUntil(count) ? { ...count, unit: '', to: count.to - 1 } : withThing(count);
  const withThing = (count: SpokenCount): SpokenCount =>
    isPriced &&
    count.unit === '' &&
    count.value < leastPrice &&
    !countable.has(said[count.from - 1] ?? '') &&
    isThingAt(count.to)
      ? { ...count, unit: said[count.to]! }
      : count;
  // "باید ۲ میلیون پیش‌پرداخت بدهیم" speaks of no debt of ours.
  const mustGive = said.findIndex((word) => /^(?:باید|بتونم|میتونم|قراره|قرار)$/.test(word));
  const isGiving = ({ from }: Heard) => said[from] === 'بدهیم' && mustGive >= 0 && mustGive < from;
  const meant = heard.map((one) => (isGiving(one) ? { ...one, marks: ['may'] } : one));
  // "بی بنزین" leaves out the petrol, "بی دردسر" nothing.
  const isBare = ({ from, to, marks }: Heard) =>
    said[from] === 'بی' && !pieces.some((piece) => piece.from === to) && marks.every((mark) => mark === 'without');
  // "الذهب عيار 18" has no 18 of anything.
  const isFineness = ({ from, to }: { readonly from: number; readonly to: number }) =>
    said[from - 1] === carat || said[to] === carat;
  // "کفش سایز ۳۶، یک و ۷۵۰" has one price.
  const isSize = ({ from }: SpokenCount) => /^(?:سایز|نمره|پلاک|پایه)$/.test(said[from - 1] ?? '');
  // "معدلش بیست شد، ۳۰۰ جایزه دادم", "ریاضی ۲۰ گرفت"
  const isSchoolMark = ({ from, to, value }: SpokenCount) =>
    value <= 20 &&
    /^(?:(?:معدل|نمره)(?:ی|ا?ش|ا?م|شون)?|ریاضی|علوم|املا|دیکته|انشا|فیزیک|شیمی)$/.test(said[from - 1] ?? '') &&
    /^(?:شد|شده|گرفت|گرفته|آورد|آورده|اورد|اورده|بود)$/.test(said[to] ?? '');
  const told = meant.filter((one) => isLimit(one) && !isBare(one) && !isDating(one) && !isRhetorical(one));
  return {
    ...{
      text,
      language,
      words,
      heard: withoutPlacing({ words, heard: told, pieces, amounts, counts }),
      pieces,
      times: narrowest(times, words),
      amounts: amounts.filter((one) => !isFineness(one)),
      counts: counts.filter((one) => !isFineness(one) && !isSize(one) && !isSchoolMark(one)).map(counted),
      unknown,
      talk,
      isOfAccounts,
    },
    ...(corrected.length > 0 && { corrected }),
  };
}
