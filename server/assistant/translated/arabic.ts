// An Arabic sentence in Persian, so that whatever is understood there is understood in Arabic, too.
import type { HouseholdNames } from '../household.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { otherLetters } from '../words/arabic.ts';
import { numberAt } from '../words/numbers.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, type Word, wordSet } from '../words/spelling.ts';
import { type Beside, denying, excepting, saidBeside, verbBeside } from './arabic-beside.ts';
import { dialectWords } from './arabic-dialect.ts';
import { owners, type Start, starts, surely, wordsOf } from './arabic-parts.ts';
import { furtherWords, thingWords } from './arabic-things.ts';
import { countedSpan, timeWords } from './arabic-times.ts';
import { type ArabicVerb, arabicDeeds, wantedIn } from './arabic-verbs.ts';
import { moneyWords, smallWords } from './arabic-words.ts';
import { isFigure, isMonth, isPerson, isPurse, isTime, isUnit, isWoman, placeOf, prepositions } from './kinds.ts';
import { inPersianOrder, type Said } from './order.ts';
import { conjugated, persianVerb, type Tense } from './persian-verbs.ts';
import { type Phrase, phraseIn, phrasesOf } from './phrases.ts';

/**
 * Takes the article off only where two more letters follow, so a short word such as "الف" keeps
 * its own first letters.
 */
const bare = (word: string) => word.replace(/^ال(?=..)/, '');
/**
 * Six tables become one text, each trimmed so that no blank line is left between them. The same
 * bare goes to phrasesOf here and to phraseIn at look-up, so both sides treat the article alike.
 */
const phrases = phrasesOf(
  [timeWords, smallWords, moneyWords, thingWords, furtherWords, dialectWords].map((table) => table.trim()).join('\n'),
  wordsOf,
  bare,
);

/**
 * Bound by position, so a word added to the list needs its name at the same place. They go through
 * spelled because they are compared with === against words from wordsOf, and a literal in other
 * letters would not match.
 */
const [all, from, that, no, notDone, gold, whither, motherOf] = [
  'كل',
  'من',
  'أن',
  'ما',
  'لم',
  'ذهبنا',
  'لغاية',
  'أم',
].map(spelled);
const got = spelled('قبض');
/** "كل ما ندفعه", "متوسط ما ننفقه" */
const ofWhat = wordSet('كل متوسط معدل مجموع إجمالي أكثر نصف ربع');
/** "آخر 3 أشهر", "ورا أسبوع", "قبل يومين" */
const spans = new Map(
  [
    ['آخر', 'گذشته'],
    ...['بعد', 'ورا', 'عقب', 'خلال'].map((word) => [word, 'دیگه']),
    ...['قبل', 'گبل'].map((word) => [word, 'پیش']),
  ].map(([word, where]) => [spelled(word!), where!]),
);
/**
 * Before a present verb of paying these point ahead, and #tell then puts "باید" in front of it.
 */
const soon = wordSet('رح راح حنا');
/**
 * After these the span itself begins one word later. "خلال" stands in spans as well, but there the
 * tense of the sentence decides whether it looks back or ahead.
 */
const within = wordSet('خلال في طوال بآخر');
/** "لحد يوم 20", "يوم 20 بهمن" */
const dayOfMonth =
  /(?<!\p{L})روز (\d{1,2})(?!\d|م| (?:روز|ماه|هفته|هزار|میلیون))(?: (?:از )?(فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|آبان|آذر|دی|بهمن|اسفند))?/gu;
/**
 * Directly behind a verb these show that somebody else did it for us, so #tell does not take the
 * verb as ours.
 */
const toUs = wordSet('لنا لي إلنا النا إلي');
const before = wordSet('قبل گبل قبلها قبله قبلهم');
/** "كنا نشتري" */
const usedTo = wordSet('كنا جنا چنا كنت چنت');
/**
 * Compared without the article, so "الحساب" counts as well as "حساب".
 */
const accountWords = wordSet('حساب بطاقة كارت كرت');
/** What a price is asked with: "بكم الذهب". */
const priceAsked = wordSet('بكم بيش');
/** "بعنا سكة" */
const coin = wordSet('سكة ليرة مسكوكة ربع');
/**
 * Stands in for the verb of being worth when the doer is "I" or "we", as the two are written alike
 * in Arabic.
 */
const does = persianVerb('ساخت/ساز');

/** After these something is to be done. */
const wishing = /(?:^|\s)(?:باید|بهتره|تا|میشه|یادم بنداز|قول داد|قرار شد|میتون\S+|میخوا\S+|لازم دار\S+)$/;
/**
 * A present verb of ours right behind one of these asks what to do, so it takes the wish form.
 */
const howOrWhere = /(?:^|\s)(?:چطور|کجا|چی|کی)$/;
/**
 * Pieces that open a new clause. #push marks them as links, and #isSupposed looks back no further
 * than the last link or stop.
 */
const links = new Set(['یا', 'یا نه', 'اگه', 'که', 'ولی', 'چون', 'یعنی', 'از وقتی', 'خبرم کن اگه']);
/**
 * No letter may follow, or "کیلو" would pass for "کی" and "چیز" for "چی".
 */
const asking = /^(?:چقدر|چند|کی|چی|چرا|چطور|کدوم|کجا|از کجا|برای چی|به کی)(?!\p{L})/u;
/** "شباقي", "شصرفنا": how much. */
const ofSums = /(?:مون|خرج|داد|دادیم|بدهکار|رسید|اومد)/;
/** These stand at the end as verbs do. */
const states = wordSet(
  'چیزیدوبارثبتشده چندتمومشد دادیم داریم دارم داره دارید نداریم هست نیست مونده بدهکاریم بدهکاره کمداریم عوضکن منتقلکن پاککن زیادکن زیادشکن کمکن کمشکن عقببنداز چطوره سودکرده ضررکرده بالارفته پاییناومده بهمرسید',
);

/** "حقوق امیر کیه" */
const copulas = new Map([
  ['چقدر', 'چقدره'],
  ['کی', 'کیه'],
  ['کجا', 'کجاست'],
]);

const withOwner = (persian: string, owner: string) => `${persian}${/[هاو]$/.test(persian) ? '\u200c' : ''}${owner}`;

/** "وصلت الفلوس": what came, and not who. */
const isOfThings = ({ verb: { before, past } }: ArabicVerb) =>
  /^(?:رسید|اومد|شد|موند|بود)$/.test(past) || (past === 'رفت' && before !== '' && before !== 'سفر');

/**
 * Money that reaches somebody. Only the beginning is compared, so a form with an owner, such as
 * "حقوقمون", counts too.
 */
const comingIn = /^(?:حقوق|اجاره|پول|سود|دستمزد|یارانه|پاداش|عیدی|مبلغ|حواله)/;

export type Names = Pick<HouseholdNames, 'isWritten' | 'knows' | 'longNameAt' | 'personCalled'>;

export interface Translated {
  readonly text: string;
  /** What stayed as it was, as no table has it. */
  readonly left: readonly string[];
  /** Which words say what, as they stand in the text. */
  readonly said: readonly Said[];
}

/**
 * The length is the number of words used up from the place asked about, not a number of letters.
 */
interface Meant {
  readonly persian: string;
  readonly length: number;
}

/**
 * Serves one sentence once. inPersian walks through the words, #say settles what stands at one
 * place and returns how many words that took, and #push collects the pieces in the order of the
 * Arabic. Many steps look back at #said to decide, so pieces must be pushed as they are spoken;
 * inPersianOrder rearranges them only at the end. #only and #told carry notes from an earlier word
 * to a later one. A second call of inPersian would append to the same pieces.
 */
class Sentence {
  readonly #text: string;
  readonly #names: Names;
  readonly #words: readonly Word[];
  readonly #said: Said[] = [];
  readonly #left: string[] = [];
  /**
   * Settled for the whole sentence beforehand, as the verb of giving may stand behind the person.
   * It decides whether "ل" before a person becomes "به" or "برای".
   */
  readonly #isGiving: boolean;
  /** A few words that name something: "ذهبنه" is gold, and nobody went. */
  readonly #isName: boolean;
  /** "ما صرفنا غير مليون": only a million. */
  readonly #only = new Set<number>();
  /** These were said together with another. */
  readonly #told = new Set<number>();
  /** What is being put into Persian, as it stands in the text. */
  #from = 0;
  /**
   * #push gives a piece the range from #from to #to and then moves #from up to #to. If one word
   * yields two pieces, the first gets the range and the second an empty one at its end.
   */
  #to = 0;

  constructor(text: string, names: Names, isName: boolean) {
    this.#text = text;
    this.#isName = isName;
    this.#names = names;
    this.#words = wordsOf(text);
    // #words has to be set by now, as #wordAt reads it. "علی" may be a man's name too, so it
    // counts as owing only when the sentence opens with it.
    this.#isGiving = this.#words.some(({ word }) => {
      const [deed] = arabicDeeds(word);
      const isOwing = /^(?:ب?ذمت|مدین|مدیون)/.test(word) || (/^علی(?:نا)?$/.test(word) && word === this.#wordAt(0));
      return isOwing || (deed !== undefined && /داد|فرستاد|واریز|بدهکار/.test(`${deed.verb.before} ${deed.verb.past}`));
    });
  }

  /**
   * Beyond either end this is an empty string, so looking ahead or back needs no check of bounds.
   */
  #wordAt = (at: number): string => this.#words[at]?.word ?? '';
  /** With that word in the place of the one that stands there. */
  #next = (word: string, at: number): readonly string[] => [
    word,
    ...[1, 2, 3, 4].map((ahead) => this.#wordAt(at + ahead)),
  ];
  /**
   * The word is handed in and not read from the sentence, because #parted asks again with the
   * first letters cut off. With the four words behind it, a phrase can match over five words at
   * most.
   */
  #phrase = (word: string, at: number): Phrase | undefined => phraseIn(phrases, this.#next(word, at), bare);
  #deeds = (word: string): readonly ArabicVerb[] => {
    // "لمينا" is to somebody, and no form of "لم".
    if (this.#isName || (/^[لب]/.test(word) && isGivenName(word.slice(1)))) return [];
    const own = arabicDeeds(word);
    // "كتبا" are books, and no slip of "كتب".
    if (own.length === 0 && /..ا$/.test(word) && phraseIn(phrases, [word.slice(0, -1)], bare)) return own;
    // Other spellings are tried only when the word as typed is no verb, and the first one that
    // gives a verb wins.
    return own.length > 0
      ? own
      : (otherLetters(word)
          .map(arabicDeeds)
          .find(({ length }) => length > 0) ?? []);
  };
  /**
   * A person called by this word comes before longer names, unless the word is a common given
   * name. Categories are passed over here, so that the tables can speak for them.
   */
  #nameAt = (word: string, at: number) => {
    const nameOf = (first: string) => this.#names.longNameAt(this.#next(first, at).filter(Boolean), 0);
    const name = nameOf(word);
    const [named] = name?.named ?? [];
    const person = isGivenName(word) ? undefined : this.#names.personCalled(word);
    if (person) return { persian: person, length: 1 };
    if (!name || !named || named.kind === 'category') return;
    // "لسفر كيش": the first letter is no part of it.
    const isParted = starts.some(
      ([letters]) => word.startsWith(letters) && nameOf(word.slice(letters.length))?.named[0]?.id === named.id,
    );
    // Giving nothing back lets #parted cut the letter off and find the same name behind it.
    // Otherwise the preposition would be lost.
    if (isParted) return;
    // "حساب البيت" is an account, "مصروف البيت" is not.
    const isSaid = named.kind === 'account' && accountWords.has(bare(word));
    // "السكتين الإمامي"
    const isPair = named.kind === 'asset' && /..تین$/.test(word);
    return { persian: `${isSaid ? 'حساب ' : isPair ? '2 ' : ''}${named.name}`, length: name.length };
  };

  /** What the tables, the numbers and the household know, without what is written before or behind a word. */
  #plain(word: string, at: number): Meant | undefined {
    // What the household has named goes before the tables. Then the longer of phrase and number
    // wins, and on equal length the phrase does.
    const name = this.#nameAt(word, at);
    if (name) return name;
    const phrase = this.#phrase(word, at);
    const isAnd = word.startsWith('و') && !word.startsWith('واحد');
    // Only the first word is exchanged in a copy; the words behind it stay, so a number of several
    // words is still found after a letter was cut off.
    const numberOf = (first: string) =>
      numberAt([{ ...this.#words[at]!, word: first }, ...this.#words.slice(at + 1)], 0);
    // "للخامس عشر"
    const number = isAnd ? undefined : (numberOf(word) ?? [numberOf(`ال${word}`)].find((one) => one?.isOrdinal));
    // "الثاني عشر" is more than "الثاني", "واحد وعشرين" more than "واحد".
    const isWhole = number !== undefined && number.length > (phrase?.words.length ?? 0);
    if (phrase && !isWhole) return { persian: phrase.persian, length: phrase.words.length };
    // A number typed in digits is not converted here. It passes as it stands a few lines below,
    // one word long.
    if (number && !/^\d/.test(word)) {
      const behind = at + number.length;
      // An ordinal before a month is a day, also with "من" between them. So "الخامس عشر من بهمن"
      // gives a plain 15, while without a month placeOf makes it a rank.
      const isDay = [behind, ...(this.#wordAt(behind) === from ? [behind + 1] : [])].some((next) =>
        isMonth(this.#phrase(this.#wordAt(next), next)?.persian ?? ''),
      );
      return { persian: number.isOrdinal && !isDay ? placeOf(number.value) : `${number.value}`, length: number.length };
    }
    // Digits, Latin letters, names the household writes and given names need no translation and
    // stay as typed.
    const isKnown = /^[\da-z]/.test(word) || this.#names.isWritten(word) || isGivenName(word);
    return isKnown ? { persian: word, length: 1 } : undefined;
  }

  /** "راتبنا", "مرتين" */
  #ended(word: string): Meant | undefined {
    // What is left after an ending was cut off is one word, so only phrases of one word with a
    // Persian text count.
    const one = (stem: string) => {
      const phrase = phraseIn(phrases, [stem], bare);
      return phrase?.words.length === 1 && phrase.persian ? phrase.persian : undefined;
    };
    // Before an ending the final "ه" is written "ت": "سیارتنا" without "نا" leaves "سیارت", which
    // is then tried as "سیاره".
    const stem = (rest: string) => one(rest) ?? (rest.endsWith('ت') ? one(`${rest.slice(0, -1)}ه`) : undefined);
    // The ending of two. A unit gets the figure, as with "مرتین", and other things get "هر دو".
    const two = /^(.{2,})ین$/.exec(bare(word))?.[1];
    const pair = two && stem(two);
    if (pair) return { persian: `${isUnit(pair) ? 2 : 'هر دو'} ${pair}`, length: 1 };
    // The first ending that leaves a known stem wins, so the order of owners matters. At least two
    // letters have to remain.
    for (const [ending, owner] of owners) {
      const rest = word.replace(ending, '');
      const owned = rest !== word && rest.length > 1 ? stem(rest) : undefined;
      if (owned) return { persian: withOwner(owned, owner), length: 1 };
    }
    const accusative = /..ا$/.test(word) ? one(word.slice(0, -1)) : undefined;
    if (accusative) return { persian: accusative, length: 1 };
    // The last resort. If sameWord returns the word unchanged, it knows nothing of it, and the
    // caller goes on trying.
    const known = sameWord(bare(word));
    return known === bare(word) ? undefined : { persian: known, length: 1 };
  }

  /**
   * The whole word goes first, so an entry in the tables beats a reading that needs an ending cut
   * off.
   */
  #meant = (word: string, at: number): Meant | undefined => this.#plain(word, at) ?? this.#ended(word);
  #meantAt = (at: number): string => this.#meant(this.#wordAt(at), at)?.persian ?? '';

  /**
   * What a leading letter becomes, judged by the Persian of what follows it. An empty string drops
   * the letter.
   */
  #behind(says: Start, next: string): string {
    if (says === 'and') return 'و';
    if (says === 'this') return 'این';
    if (says === 'with this') return 'با این';
    if (says === 'the') return '';
    if (says === 'like') return 'مثل';
    if (says === 'on') return 'برای';
    if (says === 'what') return ofSums.test(next) ? 'چقدر' : 'چی';
    // This and the next case look at what was just said and must stay before the general rule for
    // "in", which looks only at what follows.
    if (says === 'in' && this.#before() === 'فهرست') return 'از';
    // "مقارنة بالصيف"
    if (says === 'in' && this.#before() === 'نسبت به') return '';
    if (says === 'in') return isFigure(next) || /شنبه|جمعه/.test(next) ? '' : isPurse(next) ? 'با' : 'تو';
    // A time takes "تا" before anything else is asked. The cases below it go from particular to
    // general, and "برای" is what remains.
    if (isTime(next)) return 'تا';
    // "أخذت هستي للدكتور"
    const isTaken = this.#said.some(({ persian }) => /^برد/.test(persian));
    if (isTaken && /^(?:دکتر|بیمارستان)/.test(next)) return '';
    if (isTaken && /^(?:مکانیک|کارواش|تعمیر)/.test(next)) return 'به';
    // "غير مبلغ الخبز لمليون"
    if (isFigure(next) && this.#said.some(({ persian }) => /^(?:عوض|زیاد) کن$/.test(persian))) return 'به';
    // "دفعت لأمير" has a verb of giving, so the person gets "به". A purse gets it in any sentence.
    return isPurse(next) || (isPerson(next) && this.#isGiving) ? 'به' : 'برای';
  }

  #push(persian: string, kind?: Said['kind']): void {
    // The states are listed in the form spelled returns, not as they appear in the tables, so a
    // new entry has to be written that way.
    const isState = states.has(spelled(persian));
    // A kind given by the caller comes first, then state, link and question. A piece with none of
    // these is an ordinary one.
    const own = kind ?? (isState ? 'verb' : links.has(persian) ? 'link' : asking.test(persian) ? 'ask' : undefined);
    const [from, to] = [this.#from, this.#to];
    const said = own ? { persian, kind: own, from, to } : { persian, from, to };
    // "المصروف الأخير": in Persian it stands before what it is the last of.
    const isBehind = persian === 'آخرین' && spelled(this.#text.slice(from, to)).startsWith('الاخیر');
    // The place behind the last verb, link, stop, question or preposition. If a verb and "خرج"
    // were said, "آخرین" lands between the two and does not leave its clause. With none of these
    // it goes to the very front.
    const start = this.#said.findLastIndex((one) => one.kind !== undefined || prepositions.has(one.persian)) + 1;
    if (isBehind) this.#said.splice(start, 0, said);
    else if (persian) this.#said.push(said);
    // This moves on even when the text is empty, so the range of a dropped letter does not fall to
    // the word behind it.
    this.#from = to;
  }

  /** "متى راتب أمير": it begins with the question, and has no verb. */
  #isNominal(at: number): boolean {
    const isVerb = ({ word }: Word, index: number) =>
      this.#deeds(word).length > 0 || states.has(spelled(this.#meantAt(index)));
    // At most an "و" may have been said before, and no word in the whole sentence may be a verb or
    // a state.
    return /^(?:|و)$/.test(this.#said.map(({ persian }) => persian).join('')) && at < 2 && !this.#words.some(isVerb);
  }

  #before = (): string => this.#said.at(-1)?.persian ?? '';
  /**
   * Pieces are not taken out of #said, so once a reminder was spoken this holds for the rest of
   * the sentence.
   */
  #isReminding = (): boolean => this.#said.some(({ persian }) => persian === 'یادم بنداز');

  /** "اذا دفعنا" supposes, "أعرف إذا دفعنا" asks whether. */
  #isSupposed(): boolean {
    // Looks only at the clause now being spoken. Once a verb stands in it, a further verb is not
    // supposed any more.
    const link = this.#said.findLastIndex(({ kind }) => kind === 'link' || kind === 'stop');
    const isFirst = !this.#said.slice(link + 1).some(({ kind }) => kind === 'verb');
    return (
      isFirst && /اگه$/.test(this.#said[link]?.persian ?? '') && !/بدونم$/.test(this.#said[link - 1]?.persian ?? '')
    );
  }

  /**
   * Part of this comes from the Arabic words and part from the Persian said so far, so it holds
   * only until the next #push. The typed word still has the letters that #parted cut off.
   */
  #besideAt(at: number): Beside {
    const next = this.#wordAt(at + 1);
    return {
      ...{ isFirst: at === 0, before: this.#before(), isBehindDeed: this.#said.at(-1)?.kind === 'verb' },
      ...{ wordBefore: this.#wordAt(at - 1), typed: this.#wordAt(at), next, deed: this.#deeds(next)[0] },
      ...{ nextSays: this.#meantAt(at + 1), afterNextSays: this.#meantAt(at + 2) },
      words: this.#words.map(({ word }) => word),
    };
  }

  #tell(deed: ArabicVerb, at: number): void {
    // Taken before anything is pushed below, as each piece would change what stands before the
    // verb.
    const beside = this.#besideAt(at);
    const { before, wordBefore: denial, nextSays } = beside;
    // A mark between the two words parts them: in "لا، دفعنا" the "لا" answers and does not deny
    // the paying.
    const isCut = /[،؟?.!]/.test(this.#text.slice(this.#words[at - 1]?.to ?? 0, this.#words[at]!.from));
    // "ما" denies, except behind words such as "كل", where it means "what": "كل ما ندفعه" is all
    // that we do pay.
    const isDenying = !isCut && denying.has(denial) && !(denial === no && ofWhat.has(this.#wordAt(at - 2)));
    // In "ما صرفنا غير مليون" the verb is at 1 and "غير" at 2. So 2 is noted in #only, the verb
    // loses its denial, and "غير" becomes "فقط" when its turn comes.
    const except = isDenying ? this.#words.findIndex(({ word }, index) => index > at && excepting.has(word)) : -1;
    if (except > 0) this.#only.add(except);
    const isDenied = isDenying && except < 0;
    // "لمينا دفعت" is paid to her.
    const isSubject = isPerson(before) && !/^(?:به|برای|از|با)$/.test(this.#said.at(-2)?.persian ?? '');
    const isOthers = isSubject || toUs.has(beside.next) || isOfThings(deed);
    // "سلفتني مينا": nobody lends to themselves.
    const isHers = deed.isOpen && (isOthers || deed.isToUs || (isWoman(nextSays) && !deed.isToWhom));
    // "كلفنا": it cost us.
    const isCost = deed.verb.before === 'خرج' && deed.verb.past === 'شد';
    // "وصلنا الراتب": it reached us.
    const isReached = isOfThings(deed) && comingIn.test(nextSays);
    // Whatever the Arabic form suggests, the Persian verb takes the third person when somebody or
    // something else is the doer.
    const who = isHers || isCost || isReached ? 'he' : deed.who;
    const isOurs = who === 'me' || who === 'we';
    const isAsked = isOurs && howOrWhere.test(before) && deed.verb.past !== 'تونست';
    // Three ways to the wish form: an "if" that supposes, a reminder, or a present verb behind a
    // word of wishing, "أن" or a question of ours.
    const isWished =
      this.#isSupposed() ||
      (deed.tense === 'now' && isOurs && this.#isReminding()) ||
      (deed.tense === 'now' && (wishing.test(before) || denial === that || isAsked));
    // "لم" stands with a present form and yet speaks of the past, and so does "كنا" before a verb.
    const isPast = (isDenied && denial === notDone) || usedTo.has(denial);
    // Past goes before wish, and wish before the verb's own tense. It is a function because
    // isAhead is set only further down; called above that line it would throw.
    const tense = (): Tense => (isPast ? 'then' : isWished || isAhead ? 'wish' : deed.tense);
    // "كم سندفع في بهمن"
    const isToPay = isOurs && deed.tense === 'now' && deed.verb.before === '' && deed.verb.past === 'داد';
    // "سندفع" has the future in its first letter, "راح ندفع" in the word before it. Both end up as
    // "باید" with the wish form.
    const isAhead = isToPay && !isWished && (soon.has(denial) || /^س[انء]/.test(this.#wordAt(at)));
    if (isAhead) this.#push('باید');
    // "يسوى" is worth it, "نسوي" makes it.
    const verb = deed.verb.past === 'ارزید' && isOurs ? does : verbBeside(deed, beside);
    // "متى ندفع"
    if (isOurs && deed.tense === 'now' && before === 'کی' && verb.past !== 'گرفت') this.#push('باید');
    // Asking needs the one who was asked: us, a person only hinted at by the ending, or the person
    // named next.
    if (verb.before === 'طلب')
      this.#push(deed.isToUs ? 'از ما' : deed.hasObject ? 'ازش' : isPerson(nextSays) ? 'از' : '');
    // "الحساب يكفيهن؟"
    if (verb.past === 'رسید' && /(?:هم|هن)$/.test(beside.typed)) this.#push('بهشون');
    // "انطيته مليون", but "انطيتها لرضا"
    const isToHim = deed.isToWhom && deed.hasObject && isOurs && !isPerson(nextSays) && !/^ل/.test(beside.next);
    if (isToHim) this.#push('بهش');
    // The kind is what later steps look for in #said, such as #isSupposed and the search for a
    // place in #push.
    this.#push(conjugated(verb, tense(), who, isDenied), 'verb');
    // "أعطينا أم جاسم"
    const isMother = beside.next === motherOf && isGivenName(this.#wordAt(at + 2));
    const isTheirs = who === 'he' && (!isPerson(before) || deed.isToUs || deed.hasObject);
    // Arabic may name the receiver right behind the verb without a preposition, while Persian
    // needs "به". It is left out when that person is rather the one who gave.
    if (deed.isToWhom && !isTheirs && (isPerson(nextSays) || isMother)) this.#push('به');
    // "اشترينا غرام ذهب"
    if (/^(?:گرم|کیلو|مثقال)$/.test(nextSays) || coin.has(beside.next)) this.#push('یک');
  }

  /** "آخر 3 أشهر", "قبل يومين", "ورا أسبوع" */
  #spanAt(word: string, at: number): number | undefined {
    // "خلال الأشهر الثلاثة الأخيرة"
    const from = within.has(word) ? at + 1 : at;
    // Only a "ب" directly before the article is cut off; elsewhere it may belong to the word.
    const own = this.#wordAt(from).replace(/^ب(?=ال)/, '');
    const says = [this.#meant(own, from)?.persian ?? '', this.#meantAt(from + 1)];
    const counted = countedSpan([own, ...[1, 2, 3].map((ahead) => this.#wordAt(from + ahead))], says);
    if (counted) {
      this.#push(counted.persian);
      // The leading word, as in "خلال", was skipped before counting and has to be added again.
      return from - at + counted.length;
    }
    const where = spans.get(word);
    if (!where) return;
    const [next, afterNext] = [this.#meantAt(at + 1), this.#meantAt(at + 2)];
    // The count may already be in the Persian of one word: "2 روز" gives 2 and "روز", a bare
    // "هفته" counts as 1.
    const [, count = '1', span] = /^(?:(\d+) ?)?(دقیقه|ساعت|روز|هفته|ماه|سال)?$/.exec(next) ?? [];
    const isCounted = /^\d+$/.test(next) && /^(?:دقیقه|ساعت|روز|هفته|ماه|سال)$/.test(afterNext);
    const isDefinite = this.#wordAt(at + 1).startsWith('ال');
    // A lone unit with "آخر" or one with the article is no span of time, so the word is left to
    // the other readings.
    if (!isCounted && (!span || isDefinite || (count === '1' && where === 'گذشته'))) return;
    const long = isCounted ? `${next} ${afterNext}` : `${count} ${span}`;
    // "خلال شهرين": until then, or since then.
    const isOver = this.#words.some(({ word: one }) => this.#deeds(one)[0]?.tense === 'then');
    // "خلال شهرين" becomes "2 ماه گذشته" if the sentence has a past verb, and "تا 2 ماه دیگه"
    // otherwise.
    this.#push(within.has(word) ? (isOver ? `${long} گذشته` : `تا ${long} دیگه`) : `${long} ${where}`);
    return isCounted ? 3 : 2;
  }

  /** "متى راتب أمير", "بكم الذهب": the question stands at the end. */
  #asks(word: string, at: number): number | undefined {
    const phrase = this.#phrase(word, at)?.persian ?? '';
    // "ما رصيد الحساب"
    const isWhat = word === no && at === 0 && this.#deeds(this.#wordAt(1)).length === 0;
    const copula = isWhat ? 'چقدره' : copulas.get(phrase);
    // Before a unit the question is a count, as in "how many days", and must not move to the end.
    if (copula && this.#isNominal(at) && !isUnit(this.#meantAt(at + 1))) {
      this.#push(copula, 'verb');
      return 1;
    }
    if (!priceAsked.has(word)) return;
    // "وبكم؟" after what was spoken of is no matter of prices.
    if (this.#words.length === 1) {
      this.#push('چقدر', 'ask');
      return 1;
    }
    const [deed] = this.#deeds(this.#wordAt(at + 1));
    const isDeed = deed !== undefined;
    const isTold = isDeed || this.#said.some(({ kind }) => kind === 'verb');
    const isPrice = deed?.verb.past === 'شد';
    if ((!isTold || isPrice) && at === 0) this.#push('قیمت');
    // "بكم الذهب" gives "قیمت" and "چنده", which ends the sentence as a verb does. "بكم اشترينا"
    // has its own verb and gives only "چند".
    this.#push(isDeed && !isPrice ? 'چند' : isTold ? 'چقدر' : 'چنده', isTold ? 'ask' : 'verb');
    return 1;
  }

  /** What a word says only there; undefined where it says what the tables have. */
  #there(word: string, at: number, isLong: boolean): number | undefined {
    // A phrase of several words from the tables is more certain than a reading taken from the
    // surroundings.
    if (isLong) return;
    const { nextSays } = this.#besideAt(at);
    const price = this.#meant(this.#wordAt(at + 2).replace(/^ب/, ''), at + 2)?.persian ?? '';
    // "ثلاثة كتب كل كتاب بمئتي ألف"
    const isOfEach = word === all && isFigure(price) && !/^(?:\d|روز|هفته|ماه|سال|شب|ساعت)/.test(nextSays);
    // Without a number said earlier there is nothing to share out, and "كل" keeps its usual
    // meaning. The 2 swallows the repeated thing as well.
    if (isOfEach && this.#said.some(({ persian }) => /^\d/.test(persian))) {
      this.#push('هر کدوم');
      return 2;
    }
    // "قبلها بثلاثة أيام", "قبل عيد ميلاد هستي بثلاثة أيام"
    const sooner = before.has(word) ? this.#soonerBy(at) : undefined;
    if (sooner) {
      this.#push(/ه/.test(word) ? `${sooner.persian} قبلش` : `${sooner.persian} قبل از`);
      // In "قبل عيد ميلاد هستي بثلاثة أيام" the count stands at 4 and 5 but is spoken here at 0.
      // Both places are noted, so #say passes over them later.
      for (let one = sooner.from; one < sooner.from + sooner.length; one++) this.#told.add(one);
      return 1;
    }
    // An empty string from saidBeside is an answer too: the word is dropped. Only undefined lets
    // spans and questions have their turn.
    const beside = this.#only.has(at) ? 'فقط' : saidBeside(word, this.#besideAt(at));
    if (beside === undefined) return this.#spanAt(word, at) ?? this.#asks(word, at);
    this.#push(beside);
    return 1;
  }

  #soonerBy(at: number): { readonly persian: string; readonly from: number; readonly length: number } | undefined {
    for (let from = at + 1; from < this.#words.length; from++) {
      const word = this.#wordAt(from);
      if (!/^ب/.test(word)) continue;
      const own = this.#meant(word.slice(1), from)?.persian ?? '';
      const isCounted = /^\d+$/.test(own) && /^(?:ساعت|روز|هفته|ماه)$/.test(this.#meantAt(from + 1));
      if (isCounted) return { persian: `${own} ${this.#meantAt(from + 1)}`, from, length: 2 };
      // One word holds both count and unit. "روز" gets a 1 put before it, while "2 روز" stays as
      // it is.
      if (/^(?:2 )?(?:ساعت|روز|هفته|ماه)$/.test(own)) return { persian: own.replace(/^(?!2)/, '1 '), from, length: 1 };
    }
  }

  /** @returns how many words that was */
  #say(word: string, at: number): number {
    // Still counts as one word, so that the walk goes on past it.
    if (this.#told.has(at)) return 1;
    const before = this.#before();
    const phrase = this.#phrase(word, at);
    const isLong = (phrase?.words.length ?? 0) > 1;
    const there = this.#there(word, at, isLong);
    if (there !== undefined) return there;
    // "أبو فاضل"
    if (before === 'ابو' && !/^\d/.test(word)) {
      this.#push(word);
      return 1;
    }
    // After wanting, being able or having to, Arabic may use a noun for the deed, where Persian
    // needs a verb in the wish form.
    const wanted = /(?:میخوا|میتون|میشه|باید|بهتره)\S*$/.test(before) ? wantedIn(bare(word)) : undefined;
    if (wanted) {
      // The person comes from the word before: "میخوایم" ends in "یم" and gives "we"; without that
      // ending it is "me".
      this.#push(conjugated(wanted, 'wish', /یم$/.test(before) ? 'we' : 'me'), 'verb');
      return 1;
    }
    // "قبض راتبه" got his wage, and "قبض الكهرباء" is a bill.
    const isGot = word === got && (isPerson(before) || comingIn.test(this.#meantAt(at + 1)));
    const isWay = word === gold && this.#words.some((one) => one.word === whither);
    // "بدلة" is a suit, and nobody changed it.
    const isThing = /ة$/u.test(this.#text.slice(0, this.#words[at]!.to));
    const deeds = isThing ? [] : this.#deeds(word);
    // Here a present reading is wanted, even where the same letters could also be a past form.
    const isToDo =
      wishing.test(before) || howOrWhere.test(before) || /اگه$/.test(before) || this.#wordAt(at - 1) === that;
    // "أدخر" is "I save" and "he saved": who else it was would be named.
    const [first] = deeds;
    // "شگد أخذ الكهربائي": he did.
    const isOfOthers = first !== undefined && (isOfThings(first) || first.verb.past === 'گرفت');
    const isAsked = this.#said.some(({ kind }) => kind === 'ask') && first?.who === 'he' && !isOfOthers;
    // "تسلفت مليون ارجعها اول بهمن"
    const isBorrowed = /قرض گرفت(?:م|یم)$/.test(this.#said.findLast(({ kind }) => kind === 'verb')?.persian ?? '');
    const isMine =
      isToDo ||
      // "أنا أرجعها"
      before === 'من' ||
      (isBorrowed && first?.verb.before === 'پس') ||
      (isAsked && !isPerson(before) && !isPerson(this.#meantAt(at + 1)));
    // "متى اشترينا": we did.
    const isDone = first?.who === 'we' && first.tense === 'then';
    // Among several readings of the same letters the present one is taken if the deed is ours to
    // do. A clear "we did" is not overruled.
    const deed = (isMine && !isDone ? deeds.find(({ tense }) => tense === 'now') : undefined) ?? first;
    // Names of the household and longer phrases win over a verb. A single word from the tables
    // wins too, unless one of the three exceptions speaks for the verb.
    if (deed && !this.#nameAt(word, at) && !isLong && (!phrase || isWay || isGot || (isToDo && deed.tense === 'now'))) {
      this.#tell(deed, at);
      return 1;
    }
    const meant = this.#plain(word, at);
    if (meant) {
      // The range has to reach to the last word of a phrase, and must be widened before #push
      // reads it.
      this.#to = this.#words[at + meant.length - 1]!.to;
      // Before a verb "تا" opens a clause; elsewhere it remains a preposition.
      const isNew = meant.persian === 'تا' && this.#deeds(this.#wordAt(at + meant.length)).length > 0;
      const isCount = meant.persian === 'چقدر' && isUnit(this.#meantAt(at + meant.length));
      this.#push(isCount ? 'چند' : meant.persian, isNew ? 'link' : undefined);
      return meant.length;
    }
    // From the surest reading to the weakest, each tried only if the one before found nothing:
    // first letters cut off, then an ending, then both. A rest that merely is a known name comes
    // after these.
    return (
      this.#parted(word, at, (rest) => this.#plain(rest, at)) ??
      this.#ending(word) ??
      this.#parted(word, at, (rest) => this.#ended(rest)) ??
      this.#parted(word, at, (rest) => (this.#names.knows(rest) ? { persian: rest, length: 1 } : undefined)) ??
      (this.#isName && surely.test(word)
        ? this.#parted(word, at, (rest) => ({ persian: rest, length: 1 }))
        : undefined) ??
      this.#otherwise(word, at)
    );
  }

  #ending(word: string): number | undefined {
    const ended = this.#ended(word);
    if (ended) this.#push(ended.persian);
    return ended?.length;
  }

  /** "الدكتور ٨٥٠ والدوا صار ٣٢٠" */
  #isNextSum = (verbAt: number): boolean =>
    /(?:\d|هزار|میلیون|تومن)$/.test(this.#before()) &&
    this.#deeds(this.#wordAt(verbAt)).some(({ verb }) => verb.past === 'شد');

  /** "وللمدرسة" */
  #parted(word: string, at: number, meaning: (rest: string) => Meant | undefined): number | undefined {
    for (const [letters, says] of starts) {
      const rest = word.startsWith(letters) ? word.slice(letters.length) : '';
      // At least two letters have to remain, unless the letter was typed as a word of its own.
      if (rest.length < 2 && word !== letters) continue;
      // "ب 25 مليون"
      const isAlone = rest === '';
      // "ذكرني بدفع الإيجار"
      const reminded = letters === 'ب' && this.#isReminding() ? wantedIn(rest) : undefined;
      if (reminded) {
        this.#push(conjugated(reminded, 'wish', 'me'), 'verb');
        return 1;
      }
      // For a letter standing alone the next word is only looked at, to choose the preposition. It
      // is not used up and gets its own turn.
      const other = isAlone ? this.#meant(this.#wordAt(at + 1), at + 1) : meaning(rest);
      const [deed] = isAlone || other ? [] : this.#deeds(rest);
      // If the rest means nothing, the letter was probably part of the word, so the next beginning
      // is tried.
      if (!other && !deed) continue;
      const to = this.#to;
      // The preposition covers only its own letters in the text. The old end is put back below, so
      // the rest of the word gets what remains.
      this.#to = isAlone ? to : Math.min(to, this.#from + letters.length);
      // "و" opens a new clause before a verb, a question or the next sum; between two things it
      // merely joins them.
      const isNew =
        says === 'and' &&
        (deed !== undefined || asking.test(other?.persian ?? '') || this.#isNextSum(isAlone ? at + 2 : at + 1));
      if (says === 'for' && deed) this.#push('تا', 'link');
      else if (says !== 'the') {
        // "دفعت لفتحي"
        const isTo = says === 'for' && this.#isGiving && !this.#phrase(rest, at) && this.#names.isWritten(rest);
        // "لأم حسن"
        const isMother = rest === motherOf && isGivenName(this.#wordAt(at + 1));
        // Where only a verb follows, its Persian stem is handed on, so that "شصرفنا" is recognised
        // as a sum and gets "چقدر".
        const next = (isMother ? 'مامان' : other?.persian) ?? (deed && `${deed.verb.before} ${deed.verb.past}`) ?? '';
        this.#push(isTo ? 'به' : this.#behind(says, next), isNew ? 'link' : undefined);
      }
      this.#to = to;
      // The rest is spoken at the same place in the sentence. It is shorter each time a letter is
      // cut off, so this comes to an end.
      return isAlone ? 1 : this.#say(rest, at);
    }
  }

  #otherwise(word: string, at: number): number {
    // A different spelling counts only if it has a meaning at this place.
    const written = otherLetters(word).find((one) => this.#meant(one, at));
    if (written) return this.#say(written, at);
    // A word nobody knows is reported and still spoken below without its article, so the sentence
    // keeps it.
    if (!this.#names.knows(word)) this.#left.push(word);
    this.#push(bare(word));
    return 1;
  }

  inPersian(): Translated {
    const words = this.#words;
    // The step comes from #say alone, so it has to return at least 1 or the walk would stand
    // still.
    for (let at = 0; at < words.length; ) {
      [this.#from, this.#to] = [words[at]!.from, words[at]!.to];
      at += this.#say(this.#wordAt(at), at);
      // By now at is the next word, so this is the gap behind everything #say used up. Marks
      // inside a phrase of several words are not looked at.
      const between = this.#text.slice(words[at - 1]!.to, words[at]?.from ?? this.#text.length);
      const mark = /[،,؛;.!؟?\n]/.exec(between)?.[0];
      // Marks are pieces of their own kind, as they end a clause for the steps that look back.
      if (mark) this.#push(mark === ',' ? '،' : mark === '?' ? '؟' : mark, 'stop');
    }
    const said = inPersianOrder(this.#said);
    // Spaces before marks go away, and days lose their "روز": "روز 20 بهمن" becomes "20 بهمن", and
    // "روز 20" without a month becomes "20م".
    const text = said
      .map(({ persian }) => persian)
      .join(' ')
      .replace(/ (?=[،؛;.!؟\n])/g, '')
      .replace(dayOfMonth, (_, day, month) => (month ? `${day} ${month}` : `${day}م`));
    // The pieces are returned in Persian order but without those last replacements, so joining
    // them need not give exactly the text.
    return { text, said, left: this.#left };
  }
}

/** "اختي دفعت الغدا وعلي نصه" */
const halfOwed = / و(?=علي(?:ه|ها)? نصه?ا?(?!\p{L}))/u;

/** @param isName of a few words that name something, none tells what was done */
export const persianOfArabic = (typed: string, names: Names, isName = false): Translated =>
  new Sentence(typed.replace(halfOwed, '، '), names, isName).inPersian();
