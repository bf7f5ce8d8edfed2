// Marked words as values of this household. A name stays open until a function says which kind of record it looks for: only
// the form knows whether "the car" is a loan, a category or a possession.
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { type Ask, type Mark, markOf, type SlotName } from '../form.ts';
import { isOfQuestion } from '../referring-words.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative, isSelf, isTitle } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import {
  type Calendar,
  type Every,
  narrowest,
  type Per,
  type Period,
  periodBeside,
  periodFrom,
  spanOf,
} from './calendar.ts';
import { isMeasure, type Money, readCount, readMoney } from './money.ts';
import type { Named, NamedKind, Names } from './names.ts';
import { comparable, isThing, sameThings } from './same-things.ts';
import { plainWords } from './time-said.ts';
import { isTime, readPer, readTime, type Told, tellsTime } from './when.ts';

/** Thrown for marked words that nobody can read, or that fit several things: they are asked for, never passed over. */
export class Unclear extends Error {
  readonly said: string;
  readonly ask: Ask;
  constructor(said: string, ask: Ask) {
    super(`${ask.slot}: ${said}`);
    this.said = said;
    this.ask = ask;
  }
}

/** Who speaks, and what has names there. */
export interface House extends Calendar {
  readonly language: AppLanguage;
  readonly names: Names;
  /** How many rials one of the money is in which the person counts. */
  readonly homeRials: number;
  /** The first name of who speaks, where their money is told from that of others. */
  readonly speaker: string;
  /** All who have money of their own. */
  readonly members: readonly string[];
}

type TimeSlot = 'when' | 'when2' | 'due';

/** "8 Dey", "هشتم دی", "Dec 28" */
export const isDate = (said: string): boolean =>
  /^(?:\d+\.? [MG]\d+|[MG]\d+ \d+\.?)$/.test(plainWords(toLatinDigits(said)));

const aroundDays = 5;
const leastLimit = 500_000;
const ownCard =
  /(?<!\p{L})(?:my (?:card|account)|کارتمه?|(?:کارت|حساب) (?:خودم|من)|و?[لبعف]?(?:بطاقت|حساب|[كک]ارت|كرت)[يی]|[لبعف]?(?:ال)?(?:بطاقة|كارت|كرت|حساب) (?:ديالي|تاعي|بتاعت?ي|مالت?ي|تبعي))(?!\p{L})/iu;
/** "My card" is that of who speaks, as it is on cards; "حسابم" may be any of them. */
export const saysOwnAccount = (text: string): boolean => ownCard.test(text);
/** That of whoever is named: "از کارتش", "from his own card". */
export const theirCard =
  /^(?:(?:his|her) (?:own )?(?:card|account)|[وبلف]?(?:کارت|حساب|[كک]ارت|بطاقت)(?: خودش|ش|[هو]|ها))$/iu;
const meAndTime = /^من (?!أ|.*(?:ة|(?<!\p{L})ال))/u;
/** "هر شنبه", while "شنبه‌ها" are days. */
const ofEach = /^(?:هر|every|each|كل)\s/iu;
const wholeWeek = [0, 1, 2, 3, 4, 5, 6];
const ofSameTime = /\bthat (?:month|time)\b|^(?!.*month).*\bmoment\b/;

/** "حسابم", "the card": no name. */
const unnamed =
  /^(?:(?:the|my|our|his|her|their|each|every|fixed|regular|monthly) |[بلع]?ال|لل|[بل])?(?:حساب|کارت|بطاقه|بانک|بنک|موجودی|وام|قسط|اقساط|قروض|چک|صک|بدهی|بدهکاره?|طلبکاره?|طلب|دارایی|چیز|دین|شیک|هدف|بودجه|میزانیه|پول|فلوس|کسی|نفر|شخص|حدا|خرج|هزینه|مصروف|مصاریف|expenses?|spending|costs?|banks?|قرض|تحلیل|خانواده|خانوار|عایله|عایلت|دیون|family|household|تومان|تومن|ریال|tomans?|rials?|vam|ghest|hesab|instal{1,2}ments?|accounts?|cards?|loans?|cheques?|checks?|emis?|goals?|budgets?|debts?|assets?|things?|person|people|money) ?(?:ها|ات|ا)?(?:یی|ی|م|مون|مان|مو|ام|امون|ش|شو|و|نا|ه)?(?: (?:ال)?(?:متبقیه|باقیه)| (?:ال)?ب(?:ان|ن)ک(?:مان|مون)?| باقیمانده| مانده| ثابت(?:م|مون|مان|ه)?)?$/u;

const ofAccounts = /^(?:[بلوف]?(?:ال)?(?:حساب|کارت|بطاقه|محفظه|صندوق)|account|card|fund)$/u;

const toAccount = /^(?:of|from|to|into|in|with|on|از|به|با|تو|توی|روی|من|إلى|الى|في|على)$/iu;
/** "بالتوفير" */
const inThat = /^و?[بف]ال(?=\p{L}{3})/u;
const isFor = (word: string) => /^(?:برای|برا|واسه|for)$/i.test(word);
const isUntil = (word: string) => /^(?:until|تا)$/i.test(word);
const ofNothing = /^(?:my|our|the|his|her)$/i;
const cash = comparable('نقدی');

const bank = /^(?:the )?(?:[وبف]?ال|ب|لل)?(?:بانک|بنک|بنوک|banks?)(?:ها|ا)?ی?(?:م|مون|مان|ه)?$/u;
/** Any bank: no account bears that name, and cash lies in none. */
export const isBank = (said: string): boolean => bank.test(comparable(said));

export const isCash = (said: string): boolean =>
  // "ناخن کاشتم"
  !/^کاشت/u.test(comparable(said)) && formsOf(comparable(said)).some((form) => sameThings.get(form)?.join() === cash);

/** "My husband's", as it was said. */
export const spouseIn = (text: string): string | undefined => spouse.exec(text)?.[0].trim();

const cards =
  /^(?:the |our |my )?(?:[وبع]?ال)?(?:کارت(?:ها|ات|ا)?(?:ی|م|مون|مان|نا)?|بطاق(?:ه|ات|تنا|اتنا)|کروت|کرت|cards?)(?: پول| فلوس)?$/u;
/** "The card" is no one of them by name, and neither cash nor savings. */
export const areCards = (said: string): boolean => cards.test(comparable(said));

const whom = /^(?:مین|منو|کیا?|whom?|الیه(?:ا|م)?|او|ایشان|(?:to )?(?:him|her|them))$/u;
export const namesNothing = (said: string): boolean =>
  [unnamed, bank, cards, whom].some((one) => one.test(comparable(said)));

export const isMine = /\p{L}{2}م$|^my /iu;
const spouse =
  /(?<!\p{L})و?(?:همسرم|شوهرم|خانمم|خانم بنده|عیالم|عیال|خانومم|زنم|آقامون|(?<!(?:his|her) )(?:my )?(?:husband|wife)(?:['’]?s)?|(?:the )?missus|(?:ال)?مدام|زوجي|زوجتي|مرتي|حرمتي|رجلي|ريلي|جوزي|مراتي)(?!\p{L})/iu;
/** Of whomever was just spoken of. */
const theirSpouse =
  /^و?(?:خان[وُ]?مش|همسرش|زنش|شوهرش|شوورش|زوجته|زوجها|مرته|مرتو|جوزها|رجلها|(?:his|her) (?:wife|husband)(?:['’]?s)?)$/iu;
export const isTheirSpouse = (said: string): boolean => theirSpouse.test(said);
const self = /(?<!\p{L})(?:من|بنده|اینجانب|خودم|me|myself|mine|my|أنا|آني|أني|اني)(?!\p{L})/iu;
/** There "من" is "from". */
const selfInArabic = /(?<!\p{L})(?:أنا|آني|أني|اني|انا)(?!\p{L})/u;

/** "Me or my wife" are two. */
const eachOf = ({ slot, said }: Mark): readonly Mark[] =>
  (slot === 'who' ? said.split(/\s+(?:or|یا|أو|ولا)\s+/iu) : [said]).map((one, at) => ({
    slot: at > 0 ? 'who2' : slot,
    said: one,
  }));

interface TimeIn {
  readonly said: string;
  readonly period: Period;
  /** The words around it. */
  readonly before: readonly string[];
  readonly behind: readonly string[];
}

export class Slots {
  readonly marks: readonly Mark[];
  readonly members: readonly string[];
  readonly #house: House;
  /** What an answer looked at, be it for another one. */
  readonly #read: Set<string>;

  constructor(house: House, marks: readonly Mark[], read = new Set<string>()) {
    this.#house = house;
    this.members = house.members;
    this.#read = read;
    // "في الشهر الماضي" is one month that is over, and no average.
    const isOver = (said: string) => +(readTime(said, house)?.period?.to ?? Number.POSITIVE_INFINITY) <= house.now;
    // "آخر هفته‌ها" names no thing.
    const isTime = (mark: Mark) =>
      (mark.slot === 'per' && isOver(mark.said)) ||
      ((mark.slot === 'what' || (mark.slot === 'per' && !ofEach.test(mark.said))) && this.weekdaysIn(mark).length > 0);
    // "في" says no "a month".
    const isPer = (mark: Mark) =>
      mark.slot !== 'per' || readPer(mark.said) !== undefined || isOver(mark.said) || this.weekdaysIn(mark).length > 0;
    this.marks = marks
      .map((mark) => ({ ...mark, said: mark.said.replace(/[\s?؟!،]+$|(?<=\S) (?:ones?|را|رو)$/giu, '') }))
      .filter(isPer)
      .flatMap(eachOf)
      .flatMap((mark) => this.#apartFromTime(mark))
      // "من پاییز چقدر دادم" says who, and no "since".
      .map((mark) => (house.language === 'fa' ? { ...mark, said: mark.said.replace(meAndTime, '') } : mark))
      // "خانوم، این ماه …" speaks to somebody.
      .filter(({ slot, said }) => slot !== 'who' || !isTitle(said))
      .map((mark): Mark => (isTime(mark) ? { ...mark, slot: 'when' } : mark));
  }

  /** "کرایه آبان", "the Azar rent": a thing and a time, where no payment is called so. */
  #apartFromTime(mark: Mark): readonly Mark[] {
    const [time] = mark.slot === 'what' && this.titles(mark.said).length === 0 ? this.timesIn(mark.said) : [];
    const thing = time?.period.kind === 'month' && [...time.before, ...time.behind].join(' ');
    return thing && this.titles(thing).length > 0 ? [{ ...mark, said: thing }, ...markOf('when', time.said)] : [mark];
  }

  with = (marks: readonly Mark[]): Slots => new Slots(this.#house, marks, this.#read);

  #of(isMeant: (mark: Mark) => boolean): readonly Mark[] {
    const found = this.marks.filter(isMeant);
    for (const { said } of found) this.#read.add(said);
    return found;
  }

  /** In those slots, also where it names nothing. */
  in = (...slots: readonly SlotName[]): readonly Mark[] => this.#of(({ slot }) => slots.includes(slot));

  /** What was said and no answer looked at. Whatever holds now holds this month, too. */
  unread(): readonly Mark[] {
    const { now } = this.#house;
    const isNow = (said: string) => {
      const period = readTime(said, this.#house)?.period;
      if (!period || +period.from > now || +period.to <= now) return false;
      // Not all of this year is now, and nobody knows what will be until its end.
      return period.kind !== 'year' && !(period.isRest && +period.to - now > dayMs);
    };
    return this.marks.filter(({ slot, said }) =>
      slot === 'when' ? this.#isOften(said) || (!this.#read.has(said) && !isNow(said)) : !this.#read.has(said),
    );
  }

  /**
   * With a time such as "ماه قبلش" as the one that it is.
   * @param before the marks of the question before
   * @param isAgain it is asked again: "و امسال؟" is this year's Farvardin then
   */
  settled(before: readonly Mark[], isAgain = false): readonly Mark[] {
    const isSpokenOf = (name: string) => before.some(({ said }) => this.memberCalled(said) === name);
    return this.marks.map((mark) => {
      const isNew = !before.includes(mark);
      // "آذر امسال نسبت به پارسال همین ماه" is held against that month.
      const typed = mark.slot === 'when2' ? mark.said.replace(/همین(?= ماه)/u, 'همون') : mark.said;
      const isOther = mark.slot === 'when2' && ofSameTime.test(plainWords(typed));
      const around = isOther ? this.marks.filter(({ slot }) => slot === 'when') : before;
      const isTime = mark.slot === 'when' || isOther;
      const time = isTime ? this.#timeAfter(around, typed, isNew && isAgain, isNew) : undefined;
      const other = isTheirSpouse(mark.said) ? this.#otherThan(isSpokenOf) : undefined;
      return { ...mark, said: other ?? time ?? mark.said };
    });
  }

  /** Undefined for a time that is the same after any question. */
  #timeAfter(before: readonly Mark[], said: string, isAgain: boolean, isNew: boolean): string | undefined {
    const { now, language } = this.#house;
    const { beside, period } = readTime(said, this.#house) ?? {};
    const plain = plainWords(said);
    const again = isAgain ? period : undefined;
    const isPart = isAgain && /^(?:and )?(?:half \d\.|\d\. half|week \d\.|\d\. week)$/.test(plain);
    const isYear = again?.kind === 'year';
    // "In the same month last year" is that of which was spoken.
    const isSameTime = isNew && period !== undefined && ofSameTime.test(plain);
    const isAhead = again !== undefined && +again.from > now;
    // "This autumn?" "And last autumn?": nobody asks the same twice.
    const isRepeated = before.some((mark) => plainWords(mark.said) === plain);
    const isPast = again && /\bpast\b/.test(plain) && !isSameTime && !isRepeated;
    if (!beside && !isYear && !isAhead && !isSameTime && !isPart && !isPast) return;
    const earlier = before.some(({ slot }) => slot === 'when') ? this.with(before).period() : undefined;
    // Nothing lies before "so far".
    if (earlier && +earlier.from === 0) return earlier.name;
    if (beside) return periodBeside(earlier, beside, now, language).name;
    if (!earlier) return;
    if (isPast) {
      const isSame = +earlier.from === +again.from && (isYear || +earlier.to === +again.to);
      const ofYears = isYear || earlier.kind === 'span' ? 'year' : undefined;
      return isSame ? periodBeside(earlier, { unit: ofYears, steps: -1 }, now, language).name : undefined;
    }
    // After Mehr "the month after" is Aban, and after next week "the week after" the one behind it.
    const isBehind = isAhead && earlier.kind === again.kind && (+earlier.to <= now || /\bhence\b/.test(plain));
    if (isBehind) return periodBeside(earlier, { unit: undefined, steps: 1 }, now, language).name;
    // "نصفه‌ی دوم چی؟", after the first half of Azar
    const unit = +earlier.to - +earlier.from > 31 * dayMs ? 'year' : 'month';
    if (isPart) return `${said} ${periodBeside(earlier, { unit, steps: 0 }, now, language).name}`;
    // "آجیل یلدا چند شد", and then "پارسال؟"
    const feast = before.find((one) => one.slot === 'when' && /\bF(?!7-1)/.test(plainWords(one.said)));
    if (isYear && feast && isTime(`${feast.said} ${said}`)) return `${feast.said} ${said}`;
    // After this month, "and this year?" is all of the year.
    const same = spanOf(earlier, period!, now, language);
    // "پارسال همین موقع", after this month: no more days of it than are over by now.
    const days = dayNumber(now) + 1 - dayNumber(earlier.from);
    if (/\bmoment\b/.test(plain) && days > 0 && +earlier.to > now)
      return periodFrom(same.from, startOfDay(same.from, days), now, language).name;
    return same !== period && +same.from !== +earlier.from ? same.name : undefined;
  }

  has = (...slots: readonly SlotName[]): boolean => this.marks.some(({ slot }) => slots.includes(slot));

  /** Those marks that name something: "حسابم" does not. */
  naming = (...slots: readonly SlotName[]): readonly Mark[] =>
    this.#of(({ slot, said }) => slots.includes(slot) && !namesNothing(said));

  all = (...slots: readonly SlotName[]): readonly string[] => this.naming(...slots).map(({ said }) => said);

  /** "از اول دی" and "تا پنجم" are one time, though each is marked. Undefined where nothing is said. */
  told(slot: TimeSlot): Told | undefined {
    const said = this.in(slot).map((mark) => mark.said);
    if (said.length === 0) return;
    const whole = said.join(' ');
    const parts = said.flatMap((one) => readTime(one, this.#house)?.period ?? []);
    if (parts.length > 1 && !readTime(whole, this.#house))
      return { period: narrowest(parts, this.#house.now, this.#house.language) };
    for (const one of new Set([whole, ...said])) {
      const told = readTime(one, this.#house);
      if (told) return told;
    }
    throw new Unclear(whole, { slot });
  }

  /** Those that are not meant: where nothing bears the name it stays unread. */
  leftOut<One>(find: (said: string) => readonly One[]): readonly One[] {
    const isKnown = ({ slot, said }: Mark) =>
      slot === 'without' && (!namesNothing(said) || saysOwnAccount(said)) && find(said).length > 0;
    const read = this.with(this.marks.filter(isKnown)).in('without');
    return read.flatMap(({ said }) => find(said));
  }

  /** "جمعه‌ها"; "بدون جمعه" and "without the weekend" mean all of them, too. */
  weekdaysIn({ slot, said }: Mark): readonly number[] {
    const every = slot === 'without' ? readTime(`every ${said}`, this.#house)?.onDays : undefined;
    return readTime(said, this.#house)?.onDays ?? every ?? [];
  }

  /** "جمعه‌ها", "بدون جمعه‌ها", with the time in which these lie: undefined where every day counts. */
  onDays(): { readonly days: readonly number[]; readonly period: Period | undefined } | undefined {
    const all = this.in('when').map((mark) => ({ mark, told: readTime(mark.said, this.#house) }));
    const named = all.flatMap(({ told }) => told?.onDays ?? []);
    const without = this.in('without').flatMap((mark) => this.weekdaysIn(mark));
    if (named.length + without.length === 0) return;
    const days = (named.length > 0 ? named : wholeWeek).filter((day) => !without.includes(day));
    const others = all.flatMap(({ mark, told }) => (told?.onDays ? [] : mark));
    const around = all.find(({ told }) => told?.onDays && !told.every)?.told?.period;
    return { days, period: around ?? this.with(others).period() };
  }

  /** "In the mornings", "شب‌ها": on every day, and the books tell no hours. */
  #isOften(said: string): boolean {
    const { isAnyDay, isOfPart, every } = readTime(said, this.#house) ?? {};
    const isMany = /(?:s|ها|با|حا|را|at night|بالليل|بالصبح)$/iu.test(said);
    return isOfPart === true && (every !== undefined || (isAnyDay === true && isMany));
  }

  isTime = (said: string): boolean => readTime(said, this.#house) !== undefined;

  /** @param isAhead "شنبه" is the next one */
  period(slot: TimeSlot = 'when', isAhead = slot === 'due'): Period | undefined {
    const often =
      slot === 'when' ? this.marks.find((mark) => mark.slot === slot && this.#isOften(mark.said)) : undefined;
    if (often) return this.with(this.marks.filter((mark) => mark !== often)).period(slot, isAhead);
    const told = this.told(slot);
    const { now, language } = this.#house;
    if (told?.beside)
      return periodBeside(slot === 'when2' ? this.period('when') : undefined, told.beside, now, language);
    const period = told?.period;
    const found = isAhead ? this.#around(period?.ahead ?? period, slot) : period;
    // "تابستون امسال با پارسال" is about two summers.
    const first = slot === 'when2' && found?.kind === 'year' ? this.period('when') : undefined;
    return found && first ? spanOf(first, found, now, language) : found;
  }

  /** What comes "at the end of the month" or "اول ماه" comes on some day around it. */
  #around(period: Period | undefined, slot: TimeSlot): Period | undefined {
    const [, edge] =
      /^(end (?:(?:the)?month|M\d+)|1\. (?:the)?month)$/.exec(plainWords(this.in(slot)[0]?.said ?? '')) ?? [];
    if (period?.kind !== 'day' || !edge) return period;
    const first = startOfDay(period.from, edge.startsWith('end') ? 1 - aroundDays : 0);
    const around = periodFrom(first, startOfDay(first, aroundDays), this.#house.now, this.#house.language);
    return { ...around, day: period.from };
  }

  /** In which something falls due: ahead, but in Dey "the bills of Azar" are no more those that come in eleven months. */
  dueTime(): Period | undefined {
    const period = this.period();
    const { now } = this.#house;
    const isOver = period?.kind === 'month' && now - +period.to < 60 * dayMs;
    const isFar = period?.ahead !== undefined && +period.ahead.from - now > 240 * dayMs;
    if (period) return isOver && isFar ? period : this.period('when', true);
    // "By Friday" is all that comes until then.
    const due = this.period('due');
    const said = this.in('due').map((mark) => mark.said);
    return due?.kind === 'day'
      ? (this.with([{ slot: 'when', said: `until ${said.join(' ')}` }]).period('when', true) ?? due)
      : due;
  }

  /** The day by which, or on which: that of "تا عید" is the first of the year. */
  day(slot: TimeSlot = 'due'): Date | undefined {
    const period = this.period(slot, true);
    return period && (period.day ?? period.from);
  }

  /** "ماهی", "هر شنبه", "اول هر ماه", "هر دو ماه" */
  every(): Every | undefined {
    const said = this.in('per')[0]?.said;
    return said === undefined ? (this.told('due')?.every ?? this.told('when')?.every) : readPer(said);
  }

  per = (): Per | undefined => this.every()?.per;

  money(slot: 'amount' | 'least' | 'most' | 'each' = 'amount'): Money | undefined {
    const [said, ...others] = this.in(slot).map((one) => one.said);
    if (said === undefined) return;
    const { homeRials } = this.#house;
    // "یک یخچال سی میلیون تومانی"
    const clear = others.map((other) => readMoney(other, homeRials)).find((other) => other?.perhaps.length === 0);
    const first = readMoney(said, homeRials);
    const money = first && first.perhaps.length > 0 ? (clear ?? first) : first;
    if (!money) throw new Unclear(said, { slot });
    return money;
  }

  /** "بالای یک تومن" are millions: nobody asks for what costs more than a thousand. */
  limit(slot: 'amount' | 'least' | 'most'): number | undefined {
    const said = this.money(slot);
    return said?.perhaps.find((rials) => rials >= leastLimit) ?? said?.rials ?? undefined;
  }

  /** "چک‌های بالای بیست تومن" */
  isWithin = (rials: number): boolean =>
    Math.abs(rials) >= (this.limit('least') ?? 0) &&
    Math.abs(rials) <= (this.limit('most') ?? Number.POSITIVE_INFINITY);

  count = (): number | undefined => this.in('count').map(({ said }) => readCount(said).value)[0];

  /** What gold is weighed in: of "دو تا النگو، ۱۲ گرم" the weight. */
  grams = (): number | undefined => this.in('count').flatMap(({ said }) => readCount(said).grams ?? [])[0];

  /** Records of those kinds that bear all the words; none where no such record does. "سکه‌ها" are those of all kinds. */
  named(typed: string, ...kinds: readonly NamedKind[]): readonly Named[] {
    const { names } = this.#house;
    const said = this.#member(typed);
    // What has a name of its own lies in no account but «Nest egg».
    const isApart = said.includes(' ') && isThing(said) && !isCash(said);
    if (kinds[0] === 'account' && isApart && !this.#isAccount(said)) return [];
    const whole = names.bearing(said, kinds);
    if (whole.length > 0) return whole;
    // "داداشم جواد" is «جواد توکلی», and "پسرم امیر" has «کارت امیر».
    const [relation = '', ...called] = said.split(' ');
    if (isGivenName(spelled(called.join(' '))) && this.isRelative(relation))
      return this.named(called.join(' '), ...kinds);
    // "My wallet" bears nobody's name.
    const mine = typed.replace(/^my /iu, '');
    if (mine !== typed && !namesNothing(mine)) return this.named(mine, ...kinds);
    // "دلار و یورو" are two, "گوشت و مرغ" is one.
    const parts = said.split(/\s+(?:و|and)\s+|\s+و(?=ال)|[،,]\s*/u);
    const all = parts.length > 1 ? parts.map((part) => names.bearing(part, kinds)) : [];
    if (all.length > 0 && all.every(({ length }) => length > 0)) return all.flat();
    // "چک مدرسه‌ی هستی" is that of the school, "طلاهای خانه" is all the gold, and "grams of gold" are it, too.
    const isHome = (word: string) => /^(?:خانه|خونه|home)$/iu.test(word) || names.isCalled('بچه', word);
    const isBeside = (word: string) => isGivenName(word) || isMeasure(word) || isHome(word);
    const bare = said
      .split(' ')
      .filter((word) => !isBeside(word))
      .join(' ');
    const alone = kinds.filter((kind) => /^(?:plan|cheque|asset)$/.test(kind));
    return bare && bare !== said && !namesNothing(bare) ? names.bearing(bare, alone) : [];
  }

  /** "ریختم روز مبادا": word by word as an account is called; «دلارهای سفر» are dollars all the same. */
  #isAccount = (said: string): boolean =>
    this.named(said, 'asset').length === 0 &&
    this.#house.names.bearing(said, ['account']).some(({ name }) => comparable(name) === comparable(said));

  /**
   * The account of which a sentence speaks: "bread 50k from the house account", "4.2 million came back to my savings", "نقد".
   * @param isMoved money goes from one to another: which is which is not told by a name alone
   */
  accountIn(text: string, isMoved = false): string | undefined {
    const words = text.match(/پس انداز\p{L}*|[\p{L}\p{M}\u200c'’]+|[^\p{L}\s]/gu) ?? [];
    const runs = [3, 2].flatMap((length) => words.map((_, at) => words.slice(at, at + length)));
    const isAccount = (run: readonly string[]) =>
      run.length > 1 &&
      run.every((word) => /\p{L}/u.test(word)) &&
      // "وام صندوق" is owed, and "خرج خانه" was spent, though an account is called so.
      (ofAccounts.test(comparable(run[0]!)) || !namesNothing(run[0]!)) &&
      // "از پولای حساب خونه" speaks of no purse.
      (!run.some((word) => /^(?:پول|فلوس|money)/iu.test(word)) || /کیف|محفظ|wallet/iu.test(run.join(' '))) &&
      ([run[0]!, run.at(-1)!].some((word) => ofAccounts.test(comparable(word))) || this.#isAccount(run.join(' '))) &&
      this.named(run.join(' '), 'account').length === 1;
    const isName = (word: string, at: number) => {
      const before = words[at - 1]?.replace(ofNothing, words[at - 2] ?? '') ?? '';
      const isSomebody = [isSelf, isGivenName, this.isRelative].some((is) => is(spelled(word)));
      // "تو جیبی" is what children get.
      const isIn = inThat.test(word) || (toAccount.test(before) && !isThing(`${before} ${word}`));
      const isPlace = isIn && !ofNothing.test(word) && !isSomebody;
      // "In more money" is no امیر.
      const isOwn = ownCard.test(word) || /^(?:جیبم|جيبي)$/u.test(word);
      const isNamed = !(namesNothing(word) || isOfQuestion(word)) || isOwn || word === 'حسابم';
      return (isPlace || isCash(word) || isOwn) && isNamed && this.named(word, 'account').length === 1;
    };
    return runs.find(isAccount)?.join(' ') ?? (isMoved ? undefined : words.find(isName));
  }

  /** Where a text tells times, each whole, whether they are marked or not. */
  timesIn(text: string): readonly TimeIn[] {
    const words = text.replace(/[\s.!،,]+$/u, '').match(/[\p{L}\p{M}\p{N}\u200c'’]+|[^\p{L}\s]/gu) ?? [];
    const found: TimeIn[] = [];
    for (const length of [5, 4, 3, 2, 1])
      for (let at = 0; at + length <= words.length; at++) {
        const said = words.slice(at, at + length);
        const last = said.at(-1)!;
        const [before, behind] = [words.slice(0, at), words.slice(at + length)];
        const isFree = found.every((one) => words.length - one.behind.length <= at || one.before.length >= at + length);
        // "This same time" tells one only as a whole.
        const isOfTime = tellsTime(last) || (length > 1 && plainWords(said.slice(-2).join(' ')) === 'moment');
        if (!isFree || !isOfTime) continue;
        const first = plainWords(said[0]!);
        // "School canteen" says nothing of the day on which school begins, nor "سر راهم" of the first.
        const isOther = first !== 'until' && isThing(last.replace(/\u200c?ی$/u, ''));
        // "اتنين منهم" are two of them, and no Monday.
        const isCount = length === 1 && /^من(?:هم|ها|هن)$/u.test(behind[0] ?? '');
        const isWhole =
          !/^(?:and|for|few)?$/.test(first) && !isOther && !isCount && said.every((word) => /[\p{L}\p{N}]/u.test(word));
        const period = isWhole ? readTime(said.join(' '), this.#house)?.period : undefined;
        if (period) found.push({ said: said.join(' '), period, before, behind });
      }
    return found;
  }

  /**
   * The day on which something happened, where no word was marked as one: "dentist last Thursday, 2.4 mil". "Friday" may be
   * that of the dinner for which fish was bought, unless the sentence begins or ends with it.
   */
  dayIn(text: string): string | undefined {
    const isPast = ({ said, period, before, behind }: TimeIn) => {
      const plain = plainWords(toLatinDigits(said));
      // "A week ago" is a day, too.
      if (+period.to > this.#house.now || (period.kind !== 'day' && !/\bago\b/.test(plain))) return false;
      // "On 8 Dey" is nothing else, wherever it stands.
      if (isDate(said) || period.ahead === undefined) return true;
      const isClause = /^[،,.]$/.test(before.at(-1) ?? '') && /^(?:D-|W\d|\d+\.$)/.test(plain);
      const isLast = behind.length === 0 && !before.slice(-3).some((word) => isFor(word) || isUntil(word));
      const isAlone = before.length === 0 || isClause || isLast;
      const isNamed = /(?:^| )(?:(?:روز|يوم|اليوم|on)|on the) /iu.test(`${before.slice(-2).join(' ')} ${said}`);
      return /^\p{L}|\d(?:st|nd|rd|th)$/iu.test(said) && (isAlone || isNamed);
    };
    return this.timesIn(text).find(isPast)?.said;
  }

  /** The next day that is named: "كل خميس", "due Sunday". */
  nextDayIn(text: string): string | undefined {
    const isNext = ({ period: { kind, from, ahead } }: TimeIn) =>
      kind === 'day' && +(ahead?.from ?? from) > this.#house.now;
    return this.timesIn(text).find(isNext)?.said;
  }

  /** A time to come, wherever it stands: "he will return it next month". */
  aheadIn(text: string): string | undefined {
    const isAhead = ({ period, before, said }: TimeIn) => {
      // "For next month's rent" says what it is for.
      const clause = before.slice(before.findLastIndex((word) => !/[\p{L}\p{N}]/u.test(word)) + 1);
      // "لآخر الشهر" begins now, and has its day.
      return +(period.day ?? period.from) > this.#house.now && ![...clause, said.split(' ')[0]!].some(isFor);
    };
    return this.timesIn(text).find(isAhead)?.said;
  }

  /** "المطاعم" is what «رستوران» is called by others. */
  isCalled = (name: string, word: string): boolean => this.#house.names.isCalled(name, word);

  isWritten = (said: string): boolean => this.#house.names.isWritten(said);

  /** "My husband", who has an account of his own */
  memberCalled = (said: string): string | undefined =>
    this.members.find((name) => this.#house.names.isCalled(name, this.#member(said)));

  isMember = (said: string): boolean => this.memberCalled(said) !== undefined;

  /** "Me or Saeed", asked on his phone, is asked by somebody else: two sides are never the same person. */
  tellApart(): void {
    const people = this.marks.filter(({ slot }) => slot.startsWith('who'));
    const [me, other] = [true, false].map((is) => people.find(({ said }) => isSelf(said) === is));
    const options = this.members.flatMap((said) => (said === this.#house.speaker ? [] : { said, label: said }));
    if (me && other && this.memberCalled(other.said) === this.#house.speaker)
      throw new Unclear(me.said, { slot: me.slot, options });
  }

  /** "داداشم", "my sister" */
  isRelative = (said: string): boolean => {
    const formsIn = said.split(' ').flatMap((word) => [spelled(word), ...formsOf(comparable(word))]);
    return formsIn.some((form) => isRelative(form) || sameThings.get(form)?.some(isRelative));
  };

  /** Titles of transactions that hold all the words. */
  titles = (said: string): readonly string[] => {
    const { names, speaker } = this.#house;
    // "تولدم" is that of who speaks, where it is written down so.
    const own = speaker && isMine.test(said) ? names.titles(`${said} ${speaker}`) : [];
    return own.length > 0 ? own : names.titles(said);
  };

  /** "خانمش", where two have money of their own and one was spoken of. */
  #otherThan(isMeant: (name: string) => boolean): string | undefined {
    const [other, ...more] = this.members.filter((name) => !isMeant(name));
    return more.length === 0 ? other : undefined;
  }

  /** "همسرم" and "من", as they are called there. */
  #member(said: string): string {
    const { speaker, language } = this.#house;
    if (!speaker) return said;
    // "My husband" is not me.
    const other = this.#otherThan((name) => name === speaker);
    const isNamed = (name: string) =>
      this.marks.some((mark) => mark.slot !== 'account' && this.#house.names.isCalled(name, mark.said));
    return (other ? said.replace(spouse, other) : said)
      .replace(theirCard, (card) => this.members.filter(isNamed).map((name) => `کارت ${name}`)[0] ?? card)
      .replace(/^حسابم$/u, 'کارتم')
      .replace(ownCard, `کارت ${speaker}`)
      .replace(/^(?:حقوقم|[لبع]?راتبي)$/u, `حقوق ${speaker}`)
      .replace(language === 'ar' ? selfInArabic : self, speaker);
  }
}
