// What a household calls its things, found again in a sentence: by whole words, never by parts of them.

import { givenName, recordedName } from '#core/model/given-names.ts';
import { appLanguages } from '#core/model/language.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Property } from '#core/model/records/property.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { Talab } from '#core/model/records/talab.ts';
import { assets } from '#server/features/market/assets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { isFiller, wordSays } from './lexicon/read.ts';
import { besideKeyOf, meaningsOf, sameWord } from './lexicon/same-words.ts';
import { isSlipOf, lacksLetterOf } from './likeness.ts';
import { arabized, heardAs, isLatin, soundsOf } from './words/consonants.ts';
import { withoutArticle } from './words/endings.ts';
import { isRelative } from './words/people.ts';
import { spelled, wordSet, wordsOf } from './words/spelling.ts';

export type NamedKind =
  | 'category'
  | 'account'
  | 'plan'
  | 'goal'
  | 'person'
  | 'asset'
  | 'belonging'
  | 'cheque'
  | 'reminder'
  | 'rule'
  | 'transaction';

export interface Named {
  readonly kind: NamedKind;
  readonly id: string;
  readonly name: string;
}

interface Entry extends Named {
  /** Each word as it is compared. */
  readonly words: readonly string[];
  readonly isAlias?: true;
}

const placing = /^(?:from|to|into|in|on|with|via|of|my|our|از|به|حساب|کارت)$/;

/** "سهم فولاد" is one of "سهام فولاد". */
const sharesOf = (name: string) => (name.startsWith('سهام ') ? [name.replace('سهام', 'سهم')] : []);

/** What people call things of the market. */
const everydayNames: Readonly<Record<string, readonly string[]>> = {
  gold_18k: ['طلا', 'طلای ۱۸', 'طلای آبشده'],
  coin_emami: ['سکه', 'سکه تمام', 'سکه امامی', 'gold coin', 'emami coin', 'full coin'],
  coin_half: ['نیم سکه', 'سکه نیم', 'half coin'],
  coin_quarter: ['ربع سکه', 'سکه ربع', 'quarter coin'],
  usd_market: ['دلار'],
  eur_market: ['یورو'],
  btc_nobitex: ['بیت‌کوین'],
  usdt_nobitex: ['تتر'],
};

/** And what they call the categories that every household begins with. */
const everydayCategories: Readonly<Record<string, readonly string[]>> = {
  کافه: ['کافی شاپ'],
  رستوران: ['فست فود', 'فستفود', 'ساندویچی', 'پیتزافروشی'],
  'خوراک خانه': ['خوراک', 'شکم', 'خرید خانه', 'خورد و خوراک', 'مواد غذایی', 'groceries', 'grocery', 'food shop'],
  'بیرون‌بر و رستوران': ['غذای بیرون', 'ناهار بیرون', 'نهار بیرون', 'صبحانه بیرون', 'بیرون غذا', 'بیرون غذا خوردن'],
  رفت‌وآمد: ['رفت و آمد', 'حمل و نقل', 'کرایه'],
  سلامت: ['درمان', 'بیمارستان', 'دوا درمان', 'دوا و درمان', 'دوا درمون'],
  اجاره: ['کرایه خانه'],
  دارو: ['داروخانه'],
  قبض‌ها: ['قبوض'],
  موبایل: ['تلفن همراه', 'موبایل همراه', 'گوشی همراه'],
  تعمیرات: ['تعمیر خانه'],
  'کار آزاد': ['freelance', 'freelancing', 'کار ترجمه', 'پروژه'],
  'شارژ ساختمان': ['شارژ خانه', 'شارژ آپارتمان', 'شارژ مجتمع'],
  فرزند: ['بچه', 'بچه‌ها'],
  'وسایل خانه': ['لوازم خانه', 'لوازم منزل', 'وسایل منزل'],
  'آرایش و بهداشت': ['beauty', 'تجميل', 'لوازم آرایشی', 'آرایشی بهداشتی', 'لوازم آرایشی بهداشتی'],
  'سود بانکی': ['سود بانک', 'سود پول', 'سود حساب', 'سود پولم', 'سود پولمون'],
};

const hire = 'کرایه';

/** "رستوران و بیرون‌بر" is «بیرون‌بر و رستوران». */
const turnedRound = (name: string) => (/^.+ و .+$/u.test(name) ? [name.replace(/^(.+) و (.+)$/u, '$2 و $1')] : []);

/** What accounts of such names are called in other languages; one word is enough where accounts are spoken of. */
const everydayAccounts: readonly (readonly [inName: RegExp, aliases: readonly string[]])[] = [
  [/پس\s?انداز/, ['savings', 'توفير', 'ادخار', 'مدخرات']],
  [/کیف\s?پول/, ['کیف پول', 'کیف پولم', 'کیف پولمون']],
  [
    /خانه|خونه/,
    [
      'household',
      'housekeeping',
      'مصاريف بيت',
      'مصروف بيت',
      'فلوس بيت',
      'حساب خانه',
      'حساب بيت',
      'بطاقة بيت',
      'كارت بيت',
      'كرت بيت',
    ],
  ],
];

/** "خونه‌مون" is the flat that they own. */
const everydayProperties: Readonly<Record<string, readonly string[]>> = {
  apartment: ['خانه', 'آپارتمان', 'ملک', 'املاک'],
  villa: ['خانه', 'ویلا', 'ملک', 'املاک'],
  land: ['زمین', 'ملک', 'املاک'],
  other: ['ملک', 'املاک'],
};

/** Everybody is called so. */
const addressing = new Set(['آقای', 'اقای', 'خانم', 'دکتر', 'مهندس', 'حاج']);

const comparedWords = (name: string): readonly string[] =>
  wordsOf(name).map(({ word }) => sameWord(word.replace(/(?<=..)ها(?:ی)?$/, '').replace(/(?<=..ا)ی$/, '')));

function entriesOf({ categories, recordsOf }: Basis): readonly Entry[] {
  const entries: Entry[] = [];
  const add = (kind: NamedKind, id: string, name: string, ...aliases: readonly string[]) => {
    // "لپ‌تاپ" is also typed as one word.
    for (const called of new Set([name, name.replaceAll('\u200c', ''), ...aliases])) {
      const words = comparedWords(called).filter((word) => kind !== 'person' || !addressing.has(word));
      if (words.length > 0) entries.push({ kind, id, name, words });
    }
  };
  const rules = new Set(recordsOf('recurring-transaction', RecurringTransaction).map(({ title }) => title));
  // "کرایه رو دادیم؟" is about the home, where one pays rent for it.
  const isRented = [...rules].some((title) => title !== null && title !== undefined && /اجاره|کرایه/.test(title));
  for (const { id, name, parentId } of categories.values()) {
    const recorded = recordedName('transaction-category', name);
    // "تعمیرات خانه" are the repairs among what the home costs.
    const above = categories.get(parentId ?? '')?.name ?? '';
    const whole = `${name} ${above}`;
    const isOwn =
      above !== '' && !above.includes(' ') && ![...rules].some((title) => title && spelled(title) === spelled(whole));
    add(
      'category',
      id,
      name,
      ...(everydayCategories[recorded] ?? []).filter((alias) => alias !== hire || !isRented),
      ...(isRented && recorded === 'اجاره' ? [hire] : []),
      ...(isOwn ? [whole] : []),
      ...turnedRound(name),
      ...appLanguages.map((language) => givenName('transaction-category', recorded, language)),
    );
  }
  for (const { id, name, bank } of recordsOf('hesab-banki', HesabBanki)) {
    add('account', id, name, recordedName('hesab-banki', name), ...(bank ? [bank] : []));
    const aliases = everydayAccounts.flatMap(([inName, all]) => (inName.test(name.replace('\u200c', ' ')) ? all : []));
    // "از ملی دادم": «کارت ملی»
    const [, short = ''] = cardOf.exec(name) ?? [];
    for (const alias of banks.has(short) ? [...aliases, short] : aliases)
      entries.push({ kind: 'account', id, name, words: comparedWords(alias), isAlias: true });
  }
  for (const { id, title } of recordsOf('aghsat', Aghsat)) add('plan', id, title);
  for (const { id, onvan } of recordsOf('hadaf', Hadaf)) add('goal', id, onvan);
  for (const { mokhatab } of recordsOf('talab', Talab)) {
    if (mokhatab) add('person', mokhatab.id, contactName(mokhatab), mokhatab.firstName, mokhatab.lastName ?? '');
  }
  for (const { id, tarafHesabName, shomareChek } of recordsOf('chek', Chek)) {
    const name = tarafHesabName || shomareChek;
    if (name) add('cheque', id, name, ...(shomareChek ? [shomareChek] : []));
  }
  for (const { id, title } of recordsOf('recurring-transaction', RecurringTransaction))
    if (title) add('rule', id, title);
  for (const { id, title, active, doneAt } of recordsOf('reminder', Reminder))
    if (title && active && !doneAt) add('reminder', id, title);
  for (const { id, title, propertyType } of recordsOf('property', Property)) {
    const kinds = everydayProperties[propertyType] ?? [];
    // "خونه فردیس" is the flat there.
    const [, ...where] = (title ?? '').split(' ');
    const placed = where.length > 0 ? kinds.map((kind) => [kind, ...where].join(' ')) : [];
    add('belonging', id, title || propertyType, ...kinds, ...placed);
  }
  for (const { id, name } of recordsOf('daraei-type', AssetType)) if (name) add('belonging', id, name);
  for (const { id, code, name } of assets.slice(0, 60))
    add('asset', id, name, ...(everydayNames[code] ?? []), ...sharesOf(name));
  return entries;
}

/** Some words of a sentence and all that they can mean. */
export interface Piece {
  readonly from: number;
  readonly to: number;
  readonly said: string;
  /** What bears this name. */
  readonly named: readonly Named[];
  /** What has these words in its name, among others. */
  readonly parts: readonly Named[];
  /** The household writes it just so. */
  readonly isExact?: boolean;
  /** What is written down piece by piece: "لبنیات". */
  readonly isKind?: boolean;
  /** Under these titles transactions are recorded that hold all the words. */
  readonly titles: readonly string[];
}

/** "Users" is no "سرویس", though both have the same consonants. */
function isSoundOf(one: string, other: string): boolean {
  const [latin, persian] = isLatin(one) ? [one, other] : [other, one];
  const startsWithVowel = /^[aeiou]/.test(latin);
  const length = latin.replace(/(.)\1/g, '$1').length;
  // "مالیات" is no "mellat".
  const isLong = !/.ی./.test(persian) || /[iy]/.test(latin);
  return (
    isLatin(latin) && isLong && Math.abs(length - persian.length) < 3 && (!startsWithVowel || /^[ایوع]/.test(persian))
  );
}

/** Names that are the same in every language. */
const proper: ReadonlySet<NamedKind> = new Set(['person', 'account', 'plan', 'goal', 'cheque', 'belonging', 'rule']);

const mostInTitle = 5;
const fromOrTo = wordSet('از به تو توی from to into من إلى ل على ب');
const accountWords = wordSet('حساب کارت بطاقة كرت account card');
/** "From the savings", "from our savings". */
const owning = new Set(['the', 'my', 'our']);

/** As people write them; accounts bear their names in Latin letters. */
const banks = new Set(
  wordsOf('ملی ملت صادرات پاسارگاد تجارت سپه رفاه کشاورزی مسکن پارسیان سامان آینده').map(({ word }) => word),
);

const cardOf = /^(?:کارت|حساب|بانک)\s(\S+)$/u;

/** "اینو بنداز پریروز" speaks of no «پس‌انداز». */
const noNames = new Set(['هستیم', 'هستم', 'بنداز', 'بندازش', 'بندازم', 'ننداز', 'نندازم']);

export class HouseholdNames {
  readonly #entries: readonly Entry[];
  readonly #byWord = new Map<string, Entry[]>();
  readonly #titles: readonly string[];
  readonly #titlesByWord = new Map<string, Set<number>>();
  readonly #bySound = new Map<string, string[]>();
  readonly #exact = new Map<string, string>();
  readonly #byHearing = new Map<string, string>();
  /** "باسارغاد" is پاسارگاد. */
  readonly #arabized = new Map<string, string>();

  constructor(entries: readonly Entry[], titles: readonly string[]) {
    this.#entries = entries;
    this.#titles = titles;
    for (const entry of entries) {
      for (const word of new Set(entry.words)) {
        const held = this.#byWord.get(word);
        if (held) held.push(entry);
        else this.#byWord.set(word, [entry]);
      }
    }
    for (const [index, title] of titles.entries()) {
      const own = comparedWords(title);
      if (own.length > 1 && own.length <= mostInTitle) this.#exact.set(own.join(' '), title);
      // "خرید ماهانه از فروشگاه" is also said without its small words, and as "خرید ماهانه".
      const telling = own.filter((word) => !isFiller(word));
      const short = [telling, ...(telling.length > 2 && telling[0] === 'خرید' ? [telling.slice(0, 2)] : [])];
      for (const words of short) {
        const said = words.join(' ');
        if (words.length > 1 && words.length < own.length && !this.#exact.has(said)) this.#exact.set(said, title);
      }
      // "لوله‌کش" is one word in other languages.
      const joined = title.includes('\u200c') ? comparedWords(title.replaceAll('\u200c', '')) : [];
      if (joined.length > 1 && !this.#exact.has(joined.join(' '))) this.#exact.set(joined.join(' '), title);
      for (const word of new Set([...own, ...joined])) {
        const held = this.#titlesByWord.get(word);
        if (held) held.add(index);
        else this.#titlesByWord.set(word, new Set([index]));
      }
    }
    for (const word of this.#byWord.keys()) {
      this.#byHearing.set(heardAs(word), word);
    }
    for (const bank of banks) {
      const own = this.#soundingAs(bank);
      if (own) for (const written of arabized(bank)) this.#arabized.set(written, own);
    }
    for (const word of [...this.#byWord.keys(), ...this.#titlesByWord.keys()])
      for (const written of arabized(word)) if (!this.isWritten(written)) this.#arabized.set(written, word);
    // Names come in other alphabets. Of a word of a title more has to agree: "pace" is no "پیک".
    const heard = [
      // "Driver" is no دارو: short words are names of somebody or of an account.
      ...[...this.#byWord].map(([word, all]) => ({ word, least: all.every(({ kind }) => proper.has(kind)) ? 2 : 3 })),
      ...[...this.#titlesByWord.keys()].map((word) => ({ word, least: 3 })),
    ];
    for (const { word, least } of heard) {
      const sounds = soundsOf(word);
      const key = `${isLatin(word)} ${sounds}`;
      if (sounds.length >= least) this.#bySound.set(key, [...(this.#bySound.get(key) ?? []), word]);
    }
  }

  /** How the household itself writes the word; undefined for one that none of its names hold. */
  #meantBy(word: string): readonly string[] {
    const written = this.#arabized.get(word);
    if (written) return [written];
    const meanings = meaningsOf(word).filter(
      (one) => (one === word || !isFiller(one)) && (this.#byWord.has(one) || this.#titlesByWord.has(one)),
    );
    if (meanings.length > 0) return meanings;
    const relative = this.#ownRelative(word);
    if (relative) return [relative];
    const heard = this.#byHearing.get(heardAs(word));
    if (heard && word.length > 2) return [heard];
    const isSlip = word.length > 4 ? isSlipOf : lacksLetterOf;
    const slips = [...this.#byWord.keys()].filter(
      (known) => isSlip(word, known) && !(word.length === 4 && wordSays(known, 'fa')),
    );
    if (slips.length === 1) return slips;
    // "ماشبن" was to be "ماشین", which the household calls "خودرو".
    const other = slips.length === 0 ? besideKeyOf(word) : undefined;
    if (other && this.#byWord.has(other)) return [other];
    const ofTitles = word.length > 5 ? [...this.#titlesByWord.keys()].filter((known) => isSlipOf(word, known)) : [];
    if (slips.length === 0 && ofTitles.length === 1 && ofTitles[0]!.length > 4) return ofTitles;
    const nearest =
      this.#soundingAs(word) ??
      (/^[a-z]+s$/.test(word) ? this.#soundingAs(word.slice(0, -1)) : undefined) ??
      this.#ownBank(word);
    return nearest ? [nearest] : [];
  }

  /** "داداشم", "پول داداشمو": in the books he is "داداش". */
  #ownRelative(word: string): string | undefined {
    const [, who = ''] = /^(.{2,}?)(?:م|مون|مان)و?$/u.exec(word) ?? [];
    const name = isRelative(who) ? sameWord(who) : '';
    return this.#byWord.get(name)?.some(({ kind }) => kind === 'person') ? name : undefined;
  }

  isOwnRelative = (word: string): boolean => this.#ownRelative(word) !== undefined;

  /** "حساب ملتم". */
  #ownBank(word: string): string | undefined {
    const bank = /[مش]$/.test(word) ? word.slice(0, -1) : '';
    const name = banks.has(bank) ? this.#soundingAs(bank) : undefined;
    const all = name ? (this.#byWord.get(name) ?? []) : [];
    return all.length > 0 && all.every(({ kind }) => kind === 'account') ? name : undefined;
  }

  #soundingAs(word: string): string | undefined {
    const sounds = soundsOf(word);
    const others = sounds.length > 1 ? (this.#bySound.get(`${!isLatin(word)} ${sounds}`) ?? []) : [];
    const distance = (other: string) => Math.abs(other.length - word.length);
    return others.filter((other) => isSoundOf(word, other)).sort((a, b) => distance(a) - distance(b))[0];
  }

  knows = (word: string): boolean => this.#meantBy(word).length > 0;
  /** Letter by letter. */
  isWritten = (word: string): boolean => this.#byWord.has(sameWord(word)) || this.#titlesByWord.has(sameWord(word));
  /** Just this word, without its endings. */
  hasWord = (word: string): boolean => this.#byWord.has(sameWord(word));

  /** "تو پاسارگاد چقدر دارم": nothing else is called so. */
  isBank = (word: string): boolean =>
    this.#meantBy(word).some((one) => {
      const all = this.#byWord.get(one) ?? [];
      const isOfBank = banks.has(one) || (isLatin(one) && !isLatin(word));
      return isOfBank && all.length > 0 && all.every(({ kind }) => kind === 'account');
    });

  /** "چقدر تو خرج خونه مونده" asks for an account of that name. */
  isAccountAt = (words: readonly string[], at: number): boolean =>
    this.#fullAt(words, at + (owning.has(words[at] ?? '') ? 1 : 0)).some(({ kind }) => kind === 'account');

  /** "از پس‌انداز … به خرج خانه": money that goes from one to another. */
  accountsBetween(words: readonly string[]): boolean {
    const ends = words.flatMap((word, at) => {
      if (!fromOrTo.has(word)) return [];
      const next = at + (owning.has(words[at + 1] ?? '') ? 2 : 1);
      const isSaid = accountWords.has(words[next] ?? '');
      // "From Amir's account"
      const isBehind = accountWords.has(words[next + 1] ?? '') && isLatin(words[next + 1]!);
      // "از حساب امیر" needs no more than that.
      const all =
        isSaid || isBehind
          ? this.#meantBy(words[isSaid ? next + 1 : next] ?? '').flatMap((one) => this.#byWord.get(one) ?? [])
          : this.#fullAt(words, next);
      return all.find(({ kind }) => kind === 'account')?.id ?? [];
    });
    return new Set(ends).size > 1;
  }

  /** "جاري", "roommate": a contact of that name, and no word to be put into Persian. */
  personCalled = (word: string): string | undefined =>
    this.#byWord.get(word)?.find(({ kind, words: own }) => kind === 'person' && own.length === 1)?.name;

  /** Names of several words, told before anything else is. */
  longNameAt(
    words: readonly string[],
    at: number,
  ): { readonly length: number; readonly named: readonly Named[] } | undefined {
    // "From savings": behind such a word that is the account of this name, and no saving.
    const isPlace = placing.test(words[at - 1] ?? '');
    const isWhole = ({ words: own, isAlias, kind }: Entry) =>
      own.length > 1 || isAlias || (isPlace && kind === 'account' && own[0] === words[at] && isLatin(own[0]!));
    const found = this.#fullAt(words, at).filter(isWhole);
    const length = Math.max(0, ...found.map(({ words: own }) => own.length));
    return length > 0
      ? { length, named: distinct(found.filter(({ words: own }) => own.length === length)) }
      : undefined;
  }

  /** A cheque is called by its number. */
  chequeAt = (word: string): readonly Named[] =>
    /^\d{4,}$/.test(word) ? distinct((this.#byWord.get(word) ?? []).filter(({ kind }) => kind === 'cheque')) : [];

  #fullAt(words: readonly string[], at: number): readonly Entry[] {
    const starts = this.#meantBy(words[at] ?? '');
    return [...new Set(starts.flatMap((word) => this.#byWord.get(word) ?? []))].filter(({ words: own }) =>
      own.every((word, index) => words[at + index] !== undefined && this.#meantBy(words[at + index]!).includes(word)),
    );
  }

  /** @param most where the sentence goes on with something else */
  pieceAt(words: readonly string[], at: number, most: number): Omit<Piece, 'said'> | undefined {
    // "بدهکار هستیم" speaks of no daughter called Hasti.
    if (noNames.has(words[at]!)) return;
    const full = this.#fullAt(words, at).filter(({ words: own }) => at + own.length <= most);
    const longest = Math.max(0, ...full.map(({ words: own }) => own.length));
    let to = at;
    let titles: ReadonlySet<number> | undefined;
    while (to < most) {
      const next = new Set(this.#meantBy(words[to]!).flatMap((word) => [...(this.#titlesByWord.get(word) ?? [])]));
      const both: ReadonlySet<number> = titles ? common(next, titles) : next;
      if (both.size === 0) break;
      titles = both;
      to++;
    }
    // A full name counts more than a title that merely goes on behind it.
    const length = longest > 1 || to - at <= longest ? longest : to - at;
    if (length > Math.max(longest, 1)) {
      return { from: at, to, named: [], parts: [], titles: this.#titled(titles) };
    }
    const named = distinct(full.filter(({ words: own }) => own.length === longest));
    const single = longest > 0 ? longest : 1;
    const meant = this.#meantBy(words[at]!);
    const parts =
      single === 1
        ? distinct(meant.flatMap((word) => this.#byWord.get(word) ?? []).filter(({ words: own }) => own.length > 1))
        : [];
    if (named.length + parts.length === 0 && to === at) return;
    const ofTitles =
      to - at === single ? this.#titled(titles) : this.#titled(this.#allTitles(words.slice(at, at + single)));
    const isExact = this.isWritten(words[at]!) || this.isBank(words[at]!);
    return { from: at, to: at + single, named, parts, titles: ofTitles, isExact };
  }

  #allTitles(words: readonly string[]): ReadonlySet<number> {
    const sets = words.map(
      (word) => new Set(this.#meantBy(word).flatMap((one) => [...(this.#titlesByWord.get(one) ?? [])])),
    );
    return sets.reduce<ReadonlySet<number>>((all, set) => common(set, all), sets[0] ?? new Set());
  }

  #titled = (indices: ReadonlySet<number> | undefined): readonly string[] =>
    [...(indices ?? [])].map((index) => this.#titles[index]!);

  titlesWith = (words: readonly string[]): readonly string[] => this.#titled(this.#allTitles(words));

  /** A whole title of several words, such as "خرید روزانه". */
  exactTitleAt(
    words: readonly string[],
    at: number,
    isFree: (index: number) => boolean,
  ): { readonly length: number; readonly title: string } | undefined {
    for (let length = mostInTitle; length > 1; length--) {
      const said: string[] = [];
      let to = at;
      // "Change the oil" is "تعویض روغن".
      for (; said.length < length && to < words.length && isFree(to); to++)
        if (said.length === 0 || !owning.has(words[to]!))
          said.push(this.#arabized.get(words[to]!) ?? sameWord(withoutArticle(sameWord(words[to]!))));
      // "اشتراک واژه‌نامه‌م"
      const own = [...said.slice(0, -1), said.at(-1)?.replace(/(?<=..)(?:م|ش|مون|شون)$/, '') ?? ''];
      const title =
        said.length === length
          ? (this.#exact.get(said.join(' ')) ??
            this.#exact.get(own.join(' ')) ??
            // "Oil change" is "تعویض روغن".
            (length === 2 && isLatin(words[at]!) ? this.#exact.get(said.toReversed().join(' ')) : undefined))
          : undefined;
      if (title !== undefined) return { length: to - at, title };
    }
  }

  find = (kind: NamedKind, id: string): Named | undefined =>
    this.#entries.find((entry) => entry.kind === kind && entry.id === id);
}

const common = <T>(one: ReadonlySet<T>, other: ReadonlySet<T>): ReadonlySet<T> =>
  new Set([...one].filter((each) => other.has(each)));

const distinct = (entries: readonly Entry[]): readonly Named[] => [
  ...new Map(entries.map(({ kind, id, name }) => [`${kind} ${id}`, { kind, id, name }] as const)).values(),
];

const held = new Map<string, { readonly version: string; readonly names: HouseholdNames }>();
const mostHeld = 200;
const kinds = [
  'transaction',
  'transaction-category',
  'hesab-banki',
  'aghsat',
  'hadaf',
  'talab',
  'chek',
  'recurring-transaction',
  'property',
  'reminder',
  'daraei-type',
];

/** Made anew only when the records changed. */
export function namesOf(basis: Basis): HouseholdNames {
  const { db, owner, language } = basis;
  const versions = kinds.map(
    (kind) => db.sql.get`SELECT max(seq) AS seq FROM record WHERE owner = ${owner} AND kind = ${kind}`!.seq,
  );
  const version = [language, ...versions].join(' ');
  const known = held.get(owner);
  if (known?.version === version) return known.names;
  const titles = db.sql.all`
    SELECT DISTINCT doc ->> 'description' AS title FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL`.flatMap(({ title }) =>
    title ? [title as string] : [],
  );
  const names = new HouseholdNames(entriesOf(basis), titles);
  held.delete(owner);
  held.set(owner, { version, names });
  if (held.size > mostHeld) held.delete(held.keys().next().value!);
  return names;
}
