// An English sentence in Persian, so that whatever is understood there is understood in English, too.
import { sameWord } from '../lexicon/same-words.ts';
import { numberAt } from '../words/numbers.ts';
import { isGivenName } from '../words/people.ts';
import { type Word, wordsOf } from '../words/spelling.ts';
import type { Names, Translated } from './arabic.ts';
import { type EnglishVerb, englishVerb } from './english-verbs.ts';
import { smallWords, things } from './english-words.ts';
import { isPerson, isPurse, isTime, isUnit } from './kinds.ts';
import { inPersianOrder, type Said } from './order.ts';
import { conjugated, type PersianVerb, persianVerb, type Tense, type Who } from './persian-verbs.ts';
import { phraseIn, phrasesOf } from './phrases.ts';

const listed = (words: string) => new Set(words.split(' '));
const plain = (word: string) => word;
const small = phrasesOf(smallWords, wordsOf, plain);
const named = phrasesOf(things, wordsOf, plain);

/**
 * These set the tense to past and the next list to present, whatever the form of the verb after
 * them: "did we buy" is past though "buy" is not. Some stand in `not` too and then give both tense
 * and negation.
 */
const done = listed('did have has had was ive weve havent hasnt didnt wasnt werent been hes shes');
const doing = listed('do does is are am will gonna dont doesnt wont isnt arent im ill');
const not = listed('not dont doesnt didnt havent hasnt wont cant isnt arent wasnt never');
/** "Can we", "should I": what follows is to be done. */
const modals: ReadonlyMap<string, string> = new Map([
  ...['can', 'could', 'able', 'cant'].map((word) => [word, 'میتون'] as const),
  ...['should', 'must', 'need', 'gotta'].map((word) => [word, 'باید'] as const),
  ...['want', 'wanna'].map((word) => [word, 'میخوا'] as const),
]);
const persons: ReadonlyMap<string, Who> = new Map([
  ...['i', 'ive', 'im', 'ill', 'id', 'me'].map((word) => [word, 'me'] as const),
  ...['we', 'weve', 'wed', 'us'].map((word) => [word, 'we'] as const),
  ...['he', 'she', 'it', 'hes', 'shes', 'hell', 'shell', 'him', 'its'].map((word) => [word, 'he'] as const),
  ...['they', 'theyve', 'theyre', 'theyll', 'them'].map((word) => [word, 'they'] as const),
]);
/**
 * Looked for right after a verb of giving or owing, where they say to whom.
 */
const objects = listed('me us him them it');
/** "What is our gold worth" is no question for its price. */
const held: ReadonlyMap<string | undefined, string> = new Map([
  ['طلا', 'طلای ما'],
  ['سکه', 'سکه‌های ما'],
  ['دلار', 'دلارهای ما'],
]);
/**
 * Passed over in front of a noun. "Its" is in `persons` as well, and #helps lets this list win, so
 * that "its price" names no subject.
 */
const owners = listed('my our his her their its your the a an');
/** "Do we", "has Mina": asked without a question word. */
const opening = /^(?:and |so |but )?(?:did|do|does|have|has|had|is|are|am|was|were|will|can|could|should|would|any)\b/i;
/** Whose it is, and no "is". */
const apostrophe = /^(?!what|where|who|how|it|that|there|he|she|let|when|here)[a-z]+['’]s$/i;
/** "Money went to the card": what it was, and not who. */
const ofThings = /^(?:رسید|اومد|شد|موند|رفت)$/;
/**
 * Stands in for "paid" in the passive and lends its "شد" to other passives, see #meantVerb.
 */
const isPaid = persianVerb('پرداخت+شد/ش');
const spends = persianVerb('خرج+کرد/کن');
/** What is asked of these is how much. */
const ofMoney = /^(?:خرج|درامد|بدهکار|کنار|پس)? ?(?:کرد|داد|داشت|بود|گذاشت|شد|ارزید)$/;

interface Item extends Said {
  /** Several of them are one thing, the last word first: "gas bill". */
  readonly isNoun?: true;
  readonly isName?: true;
  /**
   * A number with its scale, as "2m". A noun after it goes in front of it; a bare number lacks
   * this, so "3 pizzas" keeps its order.
   */
  readonly isFigure?: true;
}

/** "How much is it": without a verb the question stands at the end. */
const copulas: ReadonlyMap<string, string> = new Map([
  ['چقدر', 'چقدره'],
  ['کی', 'کیه'],
  ['کجا', 'کجاست'],
  ['کیا', 'کیه'],
  ['چی', 'چیه'],
  ['چیه', 'چیه'],
  ['چطور', 'چطوره'],
]);

/**
 * Reads the words once from left to right. Helping words say nothing themselves but leave tense,
 * person, modal and negation in the fields, until the verb uses them up in #tell and #begin clears
 * them. What is said gathers in #said in English order; grouping, the copula and the Persian order
 * come after the last word, as they need the whole sentence.
 */
class Sentence {
  readonly #text: string;
  readonly #names: Names;
  readonly #words: readonly Word[];
  readonly #said: Item[] = [];
  /**
   * Words no list and no name explains. They still stand in the text as typed, so the caller can
   * tell which were not understood.
   */
  readonly #left: string[] = [];
  readonly #isAsked: boolean;
  #tense: Tense | undefined;
  #who: Who | undefined;
  #modal = '';
  #isNot = false;
  #isPassive = false;
  /**
   * The stretch of the text now being said, which #push puts on each item. Whoever takes more than
   * one word has to move #to before pushing.
   */
  #from = 0;
  #to = 0;

  constructor(text: string, names: Names) {
    this.#text = text;
    this.#names = names;
    // Without a question mark, the opening words decide: "did we pay the rent" is asked, too.
    this.#isAsked = /\?\s*$/.test(text) || opening.test(text);
    this.#words = wordsOf(text).map((one) => {
      const isOwner = apostrophe.test(text.slice(one.from, one.to));
      // Drops the "s" of the owner: "Hasti's" is looked up as "hasti".
      return isOwner ? { ...one, word: one.word.slice(0, -1) } : one;
    });
  }

  /**
   * Gives '' before the first word and past the last, so callers may look at neighbours without
   * checking.
   */
  #wordAt = (at: number): string => this.#words[at]?.word ?? '';
  /**
   * Seven words are as many as the longest phrase has, "are we over any of our budgets". A longer
   * phrase in the lists would need more here.
   */
  #wordsFrom = (at: number): readonly string[] => this.#words.slice(at, at + 7).map(({ word }) => word);

  /**
   * An empty text is dropped: filler words and prepositions that Persian leaves out reach this as
   * ''.
   */
  #push(persian: string, more: Partial<Item> = {}): void {
    if (persian) this.#said.push({ persian, from: this.#from, to: this.#to, ...more });
  }

  /**
   * Called after a verb, a linking word and a punctuation mark. Without it, the "did" of one
   * clause would put the next verb into the past as well.
   */
  #begin(): void {
    [this.#tense, this.#who, this.#modal, this.#isNot, this.#isPassive] = [undefined, undefined, '', false, false];
  }

  /** "Hastis", "Reza", "groceries" */
  #thing(word: string): string | undefined {
    const forms = [word, word.replace(/s$/, '')];
    const phrase = forms.map((one) => phraseIn(named, [one], plain)).find((one) => one?.words.length === 1);
    // The lists come first, then given names, then `sameWord`, whose answer counts only if it no
    // longer begins with a Latin letter.
    const known = phrase?.persian ?? forms.find(isGivenName) ?? forms.map(sameWord).find((one) => !/^[a-z]/.test(one));
    // A word the household knows is kept as typed and does not go to #left.
    return known ?? (this.#names.knows(word) ? word : undefined);
  }

  /** What stands there, past "the" and "my". */
  #meantAt(at: number): string {
    const words = this.#wordsFrom(owners.has(this.#wordAt(at)) ? at + 1 : at);
    const [first = ''] = words;
    return (phraseIn(named, words, plain) ?? phraseIn(small, words, plain))?.persian ?? this.#thing(first) ?? '';
  }

  /** "Is the rent paid", "going through petrol" */
  #meantVerb({ verb, isPast }: EnglishVerb): PersianVerb {
    // Clearing and bouncing are said of cheques. With none said so far, "going through" is
    // spending.
    const isCheque = this.#said.some(({ persian }) => persian.includes('چک'));
    if (verb.before === 'وصول' && !isCheque) return spends;
    if (!this.#isPassive || !isPast) return verb;
    if (verb.past === 'داد' && verb.before === '') return isPaid;
    // "Was repaired" keeps its first part and changes the verb: "تعمیر کرد" becomes "تعمیر شد".
    // Other verbs stay as they are.
    return verb.before && verb.past === 'کرد' ? { ...isPaid, before: verb.before } : verb;
  }

  /** "What did we spend", "what's left": how much. */
  #askForSum(): void {
    const asked = this.#said.findLastIndex(({ kind }) => kind === 'ask');
    // Changes the question word already said, as the verb that shows it to be about money comes
    // later: "what did we spend" starts as "چی" and ends as "چقدر".
    if (/^چیه?$/.test(this.#said[asked]?.persian ?? '')) this.#said[asked] = { ...this.#said[asked]!, persian: 'چقدر' };
  }

  #tell(found: EnglishVerb, at: number): void {
    const { isPast, length } = found;
    const verb = this.#meantVerb(found);
    const isAsked = this.#isAsked || this.#said.some(({ kind }) => kind === 'ask');
    const isSupposed = this.#said.some(({ persian }) => /اگه$|یادم بنداز$/.test(persian));
    const who = this.#who ?? (ofThings.test(verb.past) ? 'he' : isAsked ? 'we' : 'me');
    if (ofMoney.test(`${verb.before} ${verb.past}`.trim())) this.#askForSum();
    if (this.#modal === 'باید') this.#push(this.#modal);
    else if (this.#modal)
      this.#push(conjugated({ before: '', past: '', present: this.#modal.slice(2) }, 'now', who, this.#isNot), {
        kind: 'verb',
      });
    // After a modal, an "if" or "remind me" the verb is a wish. Otherwise the helping word goes
    // before the verb's own form: in "did we buy", "did" makes "buy" past.
    const tense: Tense = this.#modal || isSupposed ? 'wish' : (this.#tense ?? (isPast ? 'then' : 'now'));
    const isCost = verb.past === 'شد' || verb.past === 'ارزید';
    this.#push(
      conjugated(verb, this.#isPassive && isPast ? 'then' : tense, isCost ? 'he' : who, this.#isNot && !this.#modal),
      { kind: 'verb' },
    );
    // Only looks ahead. The pronoun or name itself is read by the next #say; a pronoun then adds
    // nothing to the text, while a name follows the "به" put here.
    const next = this.#wordAt(at + length);
    const isTo = /داد|بدهکار/.test(`${verb.before} ${verb.past}`);
    if (isTo && objects.has(next) && persons.get(next) !== who)
      this.#push(next === 'us' || next === 'me' ? 'به ما' : 'بهش');
    else if (isTo && isPerson(this.#meantAt(at + length))) this.#push('به');
    this.#begin();
  }

  /**
   * Gives '' where Persian has no word for it, and undefined where no rule fits and the phrase
   * list decides.
   */
  #preposition(word: string, at: number): string | undefined {
    const next = this.#meantAt(at + 1);
    // A preposition left at the end, as in "what did we spend it on?", has nothing after it to
    // belong to.
    const isLast = at + 1 >= this.#words.length || /^[,.?!]/.test(this.#text.slice(this.#words[at]!.to).trimStart());
    if (isLast && /^(?:for|on|to|from|in|at|with)$/.test(word)) return '';
    if (word === 'on' && this.#said.some(({ persian }) => persian === 'مونده')) return 'از';
    // "On Friday" and "on 5 May" need no word, "on the card" is paid with it, and "on taxis" is
    // for them.
    if (word === 'on') return isTime(next) || /^\d/.test(this.#wordAt(at + 1)) ? '' : isPurse(next) ? 'با' : 'برای';
    if (word === 'in' && /^(?:پول نقد|روی هم)$/.test(next)) return '';
    // "Taxis vs petrol", "the bills from last month"
    if (/^(?:vs|versus)$/.test(word) && !/^(?:پارسال|ماه|هفته)/.test(next)) return 'و';
    if (word === 'from' && /^(?:پارسال|ماه پیش|هفته پیش|دیروز)$/.test(next)) return '';
  }

  /** "The last 2 weeks" */
  #spanAt(at: number): number | undefined {
    const [last = '', count = '', unit = ''] = this.#wordsFrom(at);
    const span = this.#meantAt(at + 2);
    // "A" counts as one here: "in a week" becomes "1 هفته دیگه". A zero is no span.
    const number = count === 'a' ? 1 : numberAt(this.#words.slice(at + 1), 0)?.value;
    if (!/^(?:last|past|in)$/.test(last) || !number || !/^(?:روز|هفته|ماه|سال)$/.test(span) || !unit) return;
    this.#to = this.#words[at + 2]!.to;
    this.#push(`${number} ${span} ${last === 'in' ? 'دیگه' : 'گذشته'}`);
    return 3;
  }

  /** "What do I have to pay" */
  #modalAt(at: number): string | undefined {
    // "Have" alone is a helping word or a verb, so the "to" after it decides.
    const isDuty = /^ha(?:ve|s)$/.test(this.#wordAt(at)) && this.#wordAt(at + 1) === 'to';
    return isDuty ? 'باید' : modals.get(this.#wordAt(at));
  }

  /** Who does it, when, and whether: what comes before a verb. */
  #helps(at: number): boolean {
    const word = this.#wordAt(at);
    // Leaves out persons and "to", so that "can we pay" and "have to pay" both show the verb right
    // away.
    const next = this.#wordsFrom(at + 1).filter((one) => !persons.has(one) && one !== 'to');
    const modal = this.#modalAt(at);
    // A modal needs a verb after it: "need to pay" has one, while "need milk" is needing itself
    // and is told as a verb.
    if (modal && englishVerb(next)) this.#modal = modal;
    else if (done.has(word) || doing.has(word)) this.#tense ??= done.has(word) ? 'then' : 'now';
    else if (!persons.has(word) && !owners.has(word) && !not.has(word)) return false;
    if (not.has(word)) this.#isNot = true;
    // Makes a passive possible; #meantVerb takes it up only if a past form follows, so "are we
    // paying" stays active.
    if (/^(?:is|are|was|were|been|be|isnt|arent|wasnt)$/.test(word)) this.#isPassive = true;
    this.#who = (owners.has(word) ? undefined : persons.get(word)) ?? this.#who;
    return true;
  }

  /** What the household calls so in English itself: "Savings" is that account, and no saving. */
  #ownNameAt(at: number): number | undefined {
    const words = this.#words.map(({ word }) => word);
    const name = this.#names.longNameAt(words, at);
    const named = name?.named.find(
      ({ kind, name: called }) => (kind === 'account' || kind === 'person') && /[a-z]/i.test(called),
    );
    // Given names are left to #thing; this finds the people the household calls by some other
    // word.
    const person = isGivenName(words[at]!) ? undefined : this.#names.personCalled(words[at]!);
    if (person) {
      this.#name(person, person);
      return 1;
    }
    if (!name || !named) return;
    this.#to = this.#words[at + name.length - 1]!.to;
    // Not marked as a noun, so #grouped neither moves it nor puts the next noun before it.
    this.#push(named.kind === 'account' ? `حساب ${named.name}` : named.name, { isName: true });
    return name.length;
  }

  /** @returns how many words that was */
  #say(at: number): number {
    // The order of the readings below matters, as many words have several: own names, spans,
    // numbers, modals, verbs, helping words, prepositions, and last the plain lists. Some of the
    // checks already push or set fields, so a reading that succeeds has to return at once.
    const own = this.#ownNameAt(at);
    if (own) return own;
    const words = this.#wordsFrom(at);
    const [word = ''] = words;
    const [noun, phrase] = [phraseIn(named, words, plain), phraseIn(small, words, plain)];
    // "When did we last buy"
    if (word === 'last' && englishVerb(this.#wordsFrom(at + 1)) && !noun) {
      this.#push('آخرین بار');
      return 1;
    }
    // The longer phrase wins, and of two equally long ones the thing.
    const longest = (noun?.words.length ?? 0) >= (phrase?.words.length ?? 0) ? noun : phrase;
    const length = longest?.words.length ?? 0;
    const span = this.#spanAt(at);
    if (span) return span;
    // "A" and "one" are too often no count to be read as numbers here.
    const number = /^(?:a|one)$/.test(word) ? undefined : numberAt(this.#words.slice(at), 0);
    if (number && length < 2) {
      const isScaled = /^(?:m|k|mil|million|grand|thousand)$/.test(this.#wordAt(at + number.length));
      const scale = isScaled ? ` ${this.#meantAt(at + number.length)}` : '';
      this.#to = this.#words[at + number.length + (isScaled ? 1 : 0) - 1]!.to;
      this.#push(`${number.value}${scale}`, isScaled ? { isFigure: true } : {});
      return number.length + (isScaled ? 1 : 0);
    }
    // Has to come before the verbs, as "can", "need" and "want" are in the verb table as well:
    // "want to buy" would otherwise end at "want".
    const isModal = this.#modalAt(at) && englishVerb(words.slice(1).filter((one) => !persons.has(one) && one !== 'to'));
    if (isModal && length < 2 && this.#helps(at)) return 1;
    // The "to" between a modal and its verb is no "به".
    if (word === 'to' && this.#modal && englishVerb(words.slice(1))) return 1;
    const verb = englishVerb(words);
    // "Got the car fixed"
    const isMade =
      /^(?:get|got)$/.test(word) && words.slice(2, 5).some((_, index) => englishVerb(words.slice(index + 2))?.isPast);
    // "Got" is passed over in silence, and the past form two to four words on becomes the verb.
    if (isMade) return 1;
    // A noun beats a present form of the same length: "cash" is money here and no cashing. A past
    // form beats the noun.
    if (verb && verb.length >= length && !(noun && verb.length === length && !verb.isPast)) {
      this.#to = this.#words[at + verb.length - 1]!.to;
      this.#tell(verb, at);
      return verb.length;
    }
    // Comes after the verbs, so that "have dinner" is eating before "have" can be taken as a
    // helping word.
    if (length < 2 && this.#helps(at)) return 1;
    const preposition = length < 2 ? this.#preposition(word, at) : undefined;
    // Compared with undefined, since '' is an answer too: the word is done and says nothing.
    if (preposition !== undefined) {
      this.#push(preposition);
      return 1;
    }
    if (longest) this.#to = this.#words[at + length - 1]!.to;
    if (longest && longest === phrase) this.#phrase(longest.persian, at + length);
    else {
      const name = longest?.persian ?? this.#thing(word);
      const isOurs = /^(?:our|my)$/.test(this.#wordAt(at - 1));
      this.#name((isOurs ? held.get(name) : undefined) ?? name, word);
    }
    // Never 0, or the loop in #inPersian would stand still on an unknown word.
    return Math.max(length, 1);
  }

  #phrase(persian: string, next: number): void {
    // "از … رد شدیم" is two items, the second of them a verb.
    const [first = '', last] = persian.split(' … ');
    // No letter may follow, so a longer word that merely begins with "کی" asks nothing.
    const isAsk = /^(?:چقدر|چند|کی|کیا|چی|چیه|چرا|چطور|کدوم|کجا)(?!\p{L})/u.test(first);
    const isLink = /^(?:یا|یا نه|اگه|که|ولی|چون|خبرم کن اگه|نسبت به وقتی که)$/.test(first);
    const isState = /^(?:مونده|براش مونده|میمونه|دارم|داریم|رد شدیم)$/.test(first);
    const kind = isAsk ? 'ask' : isLink ? 'link' : isState ? 'verb' : undefined;
    // Marked as nouns so that they end up behind the next one: "next instalment" becomes "قسط
    // بعدی".
    const isFollowing = /^(?:بعدی|جدید|خودم|عقب‌افتاده)$/.test(first);
    const text = first === 'چقدر' && isUnit(this.#meantAt(next)) ? 'چند' : first;
    this.#push(text, { ...(kind && { kind }), ...(isFollowing && { isNoun: true }) });
    if (isState) this.#askForSum();
    if (last) this.#push(last, { kind: 'verb' });
    if (isLink) this.#begin();
  }

  #name(persian: string | undefined, word: string): void {
    if (persian === undefined) this.#left.push(word);
    const text = persian ?? word;
    this.#push(text, { isNoun: true, ...(isPerson(text) && { isName: true }) });
    // The item before the one just pushed, so this has to stay after the #push.
    const before = this.#said.at(-2)?.persian ?? '';
    // In "Reza and Mina" the first name makes the subject "he" and the second turns it into
    // "they". A noun after a preposition is no subject, and a subject already found stays.
    const isBoth = before === 'و' && this.#who === 'he';
    if (isBoth) this.#who = 'they';
    else if (!/^(?:برای|به|از|تو|با|تا)$/.test(before)) this.#who ??= 'he';
  }

  /** "Gas bill", "Hasti's laptop", "a 2m limit", but "Reza Kazemi". */
  #grouped(): readonly Said[] {
    const groups: Item[][] = [];
    for (const item of this.#said) {
      const group = groups.at(-1);
      const isNamed = item.isName && group?.every(({ isName }) => isName);
      const isSame = item.isNoun && !isNamed && group?.some(({ isNoun, isFigure }) => isNoun || isFigure);
      // Each further noun goes to the front: "Hasti's laptop" is read as Hasti, laptop and said as
      // laptop, Hasti. Anything that is neither noun nor figure starts a group of its own and so
      // ends the run.
      if (isSame) group!.unshift(item);
      else groups.push([item]);
    }
    return groups.flat();
  }

  #withCopula(all: readonly Said[]): readonly Said[] {
    const asked = all.findIndex(({ kind }) => kind === 'ask');
    const copula = asked === 0 ? copulas.get(all[0]!.persian) : undefined;
    // A verb anywhere already carries the question, and over a link or a stop the end of the
    // sentence is not the end of the question.
    if (!copula || all.some(({ kind }) => kind === 'verb' || kind === 'link' || kind === 'stop')) return all;
    const isSum =
      copula === 'چیه' &&
      all.some(({ persian }) =>
        /قیمت|موجودی|دارایی|مبلغ|ارزش|بودجه|حساب|حقوق|در[اآ]مد|اجاره|قبض|شارژ|قسط|سود|هزینه/.test(persian),
      );
    // "What's the balance" is "چیه", "موجودی" at first; the question goes to the end and, as a
    // balance is a sum, becomes "چقدره".
    return [...all.slice(1), { ...all[0]!, persian: isSum ? 'چقدره' : copula }];
  }

  inPersian(): Translated {
    const words = this.#words;
    for (let at = 0; at < words.length; ) {
      [this.#from, this.#to] = [words[at]!.from, words[at]!.to];
      at += this.#say(at);
      const between = this.#text.slice(words[at - 1]!.to, words[at]?.from ?? this.#text.length);
      const mark = /[,;.!?\n]/.exec(between)?.[0];
      // The mark at the very end is left out; the last line of this method adds the question mark,
      // also where none was typed.
      if (!mark || at >= words.length) continue;
      this.#push(mark === ',' ? '،' : mark === '?' ? '؟' : mark, { kind: 'stop' });
      this.#begin();
    }
    // Grouping comes first, while the nouns still stand in English order.
    const said = inPersianOrder(this.#withCopula(this.#grouped()));
    const text = said
      .map(({ persian }) => persian)
      .join(' ')
      .replace(/ (?=[،؛;.!؟\n])/g, '');
    return { text: this.#isAsked ? `${text}؟` : text, said, left: this.#left };
  }
}

/** "How much of the loan have we paid off?" does not ask when it ends. */
const paidOff = /(?<=\bhow much\b.*\b(?:have|has|did)\b.*\b(?:paid|pay)) off\b/i;

/** "How long until the car is paid off?" */
const ofLoan =
  /(?<=\b(?:until|when|before) (?:the|our|my) )(?!loan|debt|installment)([a-z]+)(?= (?:is|gets) (?:fully )?paid off)/i;

/**
 * Both changes are made before any word is read, so `from` and `to` count in the changed text.
 * Without "off", "paid" is paying and not finishing; and "until the car is paid off" becomes "the
 * car loan", which the list of things knows.
 */
export const persianOfEnglish = (typed: string, names: Names): Translated =>
  new Sentence(typed.replace(paidOff, '').replace(ofLoan, '$1 loan'), names).inPersian();
