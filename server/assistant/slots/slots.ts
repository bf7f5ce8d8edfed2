// Marked words as values of this household. A name stays open until a function says which kind of record it looks for: only
// the form knows whether "the car" is a loan, a category or a possession.
import { dayMs } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { Ask, Mark, SlotName } from '../form.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative, isTitle } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { type Calendar, type Every, narrowest, type Per, type Period, periodBeside, spanOf } from './calendar.ts';
import { type Count, type Money, readCount, readMoney } from './money.ts';
import type { Named, NamedKind, Names } from './names.ts';
import { comparable, isThing, sameThings } from './same-things.ts';
import { plainWords } from './time-said.ts';
import { readPer, readTime, type Told, tellsTime } from './when.ts';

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
  /** The first name of who speaks, where an account bears it. */
  readonly speaker: string;
  /** All whose accounts bear their names. */
  readonly members: readonly string[];
}

type TimeSlot = 'when' | 'when2' | 'due';

/** "8 Dey", "هشتم دی" */
const isDate = /^\d+\.? M\d+$/;

const wholeWeek = [0, 1, 2, 3, 4, 5, 6];
const ofSameTime = /\bthat (?:month|time)\b|\buntil moment\b/;

/** "حسابم", "the card": no name. */
const unnamed =
  /^(?:(?:the|my|our|each|every|fixed|regular|monthly) |[بلع]?ال|لل|[بل])?(?:حساب|کارت|بطاقه|بانک|بنک|موجودی|وام|قسط|اقساط|قروض|چک|صک|بدهی|بدهکاره?|طلبکاره?|طلب|دارایی|چیز|دین|شیک|هدف|بودجه|میزانیه|پول|فلوس|کسی|نفر|شخص|حدا|خرج|هزینه|مصروف|مصاریف|expenses?|spending|costs?|banks?|قرض|تحلیل|خانواده|خانوار|عایله|عایلت|دیون|family|household|تومان|تومن|ریال|tomans?|rials?|vam|ghest|hesab|instal{1,2}ments?|accounts?|cards?|loans?|cheques?|checks?|emis?|goals?|budgets?|debts?|assets?|things?|person|people|money) ?(?:ها|ات|ا)?(?:یی|ی|م|مون|مان|مو|ام|امون|ش|شو|و|نا|ه)?(?: (?:ال)?(?:متبقیه|باقیه)| باقیمانده| مانده| ثابت(?:م|مون|مان|ه)?)?$/u;

const ofAccounts = /^(?:[بلو]?(?:ال)?(?:حساب|کارت|بطاقه|محفظه)|account|card)$/u;

/** Of who speaks. */
const ownAccount = /^(?:(?:کارت|حساب)م|(?:حساب|بطاقت|كارت|كرت)ي)$/u;
const toAccount = /^(?:of|from|to|into|in|with|on|از|به|با|تو|توی|روی|من|إلى|الى|في|على)$/iu;
const isFor = (word: string) => /^(?:برای|برا|واسه|for|until|تا)$/i.test(word);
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
/** "چک بعدیمون", "the next instalment" */
const upcoming = /(?:^| )(?:بعدی(?:م|مون|مان|ش)?|آینده|next|upcoming|(?:ال)?(?:قادمه?|جایه?|مقبله?))(?= |$)/gu;

export const namesNothing = (said: string): boolean =>
  unnamed.test(comparable(said).replace(upcoming, '').trim()) ||
  isBank(said) ||
  areCards(said) ||
  whom.test(comparable(said)) ||
  // "قرض البنك"
  (isBank(said.split(' ').at(-1)!) && unnamed.test(comparable(said.split(' ').slice(0, -1).join(' '))));

export const isMine = /\p{L}{2}م$|^my /iu;
const spouse =
  /(?<!\p{L})و?(?:همسرم|شوهرم|خانمم|خانم بنده|عیالم|عیال|خانومم|زنم|آقامون|my (?:husband|wife)(?:['’]?s)?|زوجي|زوجتي|مرتي|حرمتي|رجلي)(?!\p{L})/iu;
/** Of whomever was just spoken of. */
const theirSpouse =
  /^و?(?:خان[وُ]?مش|همسرش|زنش|شوهرش|شوورش|زوجته|زوجها|مرته|مرتو|جوزها|رجلها|(?:his|her) (?:wife|husband)(?:['’]?s)?)$/iu;
export const isTheirSpouse = (said: string): boolean => theirSpouse.test(said);
const self = /(?<!\p{L})(?:من|بنده|اینجانب|خودم|me|myself|mine|my|أنا|آني|أني|اني)(?!\p{L})/iu;
/** There "من" is "from". */
const selfInArabic = /(?<!\p{L})(?:أنا|آني|أني|اني|انا)(?!\p{L})/u;

/** "ماشین چقدر خرج تعمیر داشته", "الأرض اللي عندنا" */
const verbBehind = /(?<=\S)\s(?:اللي|إللي|يلي|التي|الذي|رو|را|داشته|داشتیم|داشتم|داشت|دادیم|دادم|شده|شد|کردیم)$/u;

/** "پسرم امیر" is امیر. */
const ofHome =
  /(?<!\p{L})(?:پسرم|دخترم|بچه‌م|همسرم|شوهرم|خانمم|زنم|(?:my )?(?:son|daughter|husband|wife)|ابني|بنتي|زوجي|زوجتي) (?=\p{L}{3,}$)/iu;

export class Slots {
  readonly marks: readonly Mark[];
  readonly #house: House;
  /** What an answer looked at, be it for another one. */
  readonly #read: Set<string>;

  constructor(house: House, marks: readonly Mark[], read = new Set<string>()) {
    this.#house = house;
    this.#read = read;
    // "في الشهر الماضي" is one month that is over, and no average.
    const isOver = (said: string) => +(readTime(said, house)?.period?.to ?? Number.POSITIVE_INFINITY) <= house.now;
    // "آخر هفته‌ها" names no thing.
    const isTime = (mark: Mark) =>
      (mark.slot === 'per' && isOver(mark.said)) || (mark.slot === 'what' && this.weekdaysIn(mark).length > 0);
    // "في" says no "a month".
    const isPer = ({ slot, said }: Mark) => slot !== 'per' || readPer(said) !== undefined || isOver(said);
    this.marks = marks
      .map((mark) => ({ ...mark, said: mark.said.replace(/[\s?؟!،]+$|(?<=\S) ones?$/giu, '').replace(ofHome, '') }))
      .map((mark) => (mark.slot.startsWith('what') ? { ...mark, said: mark.said.replace(verbBehind, '') } : mark))
      .filter(isPer)
      // "خانوم، این ماه …" speaks to somebody.
      .filter(({ slot, said }) => slot !== 'who' || !isTitle(said))
      .map((mark) => (isTime(mark) ? { ...mark, slot: 'when' } : mark));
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
    const isRunning = ({ from, to }: Period) => +from <= now && +to > now;
    const isNow = (said: string) => [readTime(said, this.#house)?.period].some((one) => one && isRunning(one));
    return this.marks.filter(({ slot, said }) => !this.#read.has(said) && !(slot === 'when' && isNow(said)));
  }

  /**
   * With a time such as "ماه قبلش" as the one that it is.
   * @param before the marks of the question before
   * @param isAgain it is asked again: "و امسال؟" is this year's Farvardin then
   */
  settled(before: readonly Mark[], isAgain = false): readonly Mark[] {
    const { now, language } = this.#house;
    return this.marks.map((mark) => {
      if (isTheirSpouse(mark.said)) return { ...mark, said: this.#otherThan(before) ?? mark.said };
      const told = mark.slot === 'when' ? readTime(mark.said, this.#house) : undefined;
      const beside = told?.beside;
      const isNew = isAgain && !before.includes(mark);
      const isYear = isNew && told?.period?.kind === 'year';
      const isAhead = isNew && +(told?.period?.from ?? 0) > now;
      // "In the same month last year" is that of which was spoken.
      const isSameTime = told?.period && !before.includes(mark) && ofSameTime.test(plainWords(mark.said));
      const isPart =
        isNew &&
        mark.slot === 'when' &&
        /^(?:and )?(?:half \d\.|\d\. half|week \d\.|\d\. week)$/.test(plainWords(mark.said));
      if (!beside && !isYear && !isAhead && !isSameTime && !isPart) return mark;
      const earlier = before.some(({ slot }) => slot === 'when') ? this.with(before).period() : undefined;
      // "نصفه‌ی دوم چی؟", after the first half of Azar
      if (earlier && isPart) {
        const unit = +earlier.to - +earlier.from > 31 * dayMs ? 'year' : 'month';
        return {
          slot: mark.slot,
          said: `${mark.said} ${periodBeside(earlier, { unit, steps: 0 }, now, language).name}`,
        };
      }
      // After Mehr "the month after" is Aban, and after next week "the week after" the one behind it.
      const isBehind = earlier?.kind === told?.period?.kind && /\bhence\b/.test(plainWords(mark.said));
      if (isAhead && earlier && (+earlier.to <= now || isBehind))
        return { slot: mark.slot, said: periodBeside(earlier, { unit: undefined, steps: 1 }, now, language).name };
      if (!beside) {
        const same = earlier && spanOf(earlier, told!.period!, now, language);
        // After this month, "and this year?" is all of the year.
        return same && same !== told!.period && +same.from !== +earlier.from
          ? { slot: mark.slot, said: same.name }
          : mark;
      }
      return { slot: mark.slot, said: periodBeside(earlier, beside, now, language).name };
    });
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

  isTime = (said: string): boolean => readTime(said, this.#house) !== undefined;

  /** @param isAhead "شنبه" is the next one */
  period(slot: TimeSlot = 'when', isAhead = slot === 'due'): Period | undefined {
    const told = this.told(slot);
    const { now, language } = this.#house;
    if (told?.beside)
      return periodBeside(slot === 'when2' ? this.period('when') : undefined, told.beside, now, language);
    const period = told?.period;
    const found = isAhead ? (period?.ahead ?? period) : period;
    // "تابستون امسال با پارسال" is about two summers.
    const first = slot === 'when2' && found?.kind === 'year' ? this.period('when') : undefined;
    return found && first ? spanOf(first, found, now, language) : found;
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
    if (said !== undefined) return readPer(said);
    for (const slot of ['due', 'when'] as const) {
      const every = this.told(slot)?.every;
      if (every) return every;
    }
  }

  per = (): Per | undefined => this.every()?.per;

  money(slot: 'amount' | 'most' | 'each' = 'amount'): Money | undefined {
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

  #count(): Count | undefined {
    const said = this.in('count')[0]?.said;
    return said === undefined ? undefined : readCount(said);
  }

  count = (): number | undefined => this.#count()?.value;

  /** What gold is weighed in: of "دو تا النگو، ۱۲ گرم" the weight. */
  grams = (): number | undefined => this.in('count').flatMap(({ said }) => readCount(said).grams ?? [])[0];

  /** Records of those kinds that bear all the words; none where no such record does. "سکه‌ها" are those of all kinds. */
  named(typed: string, ...kinds: readonly NamedKind[]): readonly Named[] {
    const { names } = this.#house;
    const said = this.#member(typed);
    const whole = names.bearing(said, kinds);
    if (whole.length > 0) return whole;
    // "دلار و یورو" are two, "گوشت و مرغ" is one.
    const parts = said.split(/\s+(?:و|and)\s+|\s+و(?=ال)|[،,]\s*/u);
    const all = parts.length > 1 ? parts.map((part) => names.bearing(part, kinds)) : [];
    if (all.length > 0 && all.every(({ length }) => length > 0)) return all.flat();
    // "چک مدرسه‌ی هستی" is that of the school, and "طلاهای خانه" is all the gold.
    const without = (kind: NamedKind, isBeside: (word: string) => boolean): readonly Named[] => {
      const bare = said.split(' ').filter((word) => !isBeside(word));
      const isShorter = bare.length < said.split(' ').length && !namesNothing(bare.join(' '));
      return kinds.includes(kind) && isShorter && bare.length > 0 ? names.bearing(bare.join(' '), [kind]) : [];
    };
    const atHome = (word: string) => /^(?:خانه|خونه|home)$/iu.test(word);
    const isOfChild = (word: string) => isGivenName(word) || names.isCalled('بچه', word);
    return [...without('plan', isGivenName), ...without('cheque', isOfChild), ...without('asset', atHome)];
  }

  /**
   * The account of which a sentence speaks: "bread 50k from the house account", "4.2 million came back to my savings", "نقد".
   * @param isMoved money goes from one to another: which is which is not told by a name alone
   */
  accountIn(text: string, isMoved = false): string | undefined {
    const words = text.match(/[\p{L}\p{M}\u200c'’]+|[^\p{L}\s]/gu) ?? [];
    const runs = [3, 2].flatMap((length) => words.map((_, at) => words.slice(at, at + length)));
    const isAccount = (run: readonly string[]) =>
      run.length > 1 &&
      run.every((word) => /\p{L}/u.test(word)) &&
      [run[0]!, run.at(-1)!].some((word) => ofAccounts.test(comparable(word))) &&
      this.named(run.join(' '), 'account').length === 1;
    const isName = (word: string, at: number) => {
      const before = words[at - 1]?.replace(ofNothing, words[at - 2] ?? '') ?? '';
      const isPlace =
        toAccount.test(before) && !ofNothing.test(word) && !isGivenName(spelled(word)) && !isRelative(spelled(word));
      const isNamed = !namesNothing(word) || ownAccount.test(word);
      return (isPlace || isCash(word)) && isNamed && this.named(word, 'account').length === 1;
    };
    return runs.find(isAccount)?.join(' ') ?? (isMoved ? undefined : words.find(isName));
  }

  /**
   * The day on which something happened, where no word was marked as one: "dentist last Thursday, 2.4 mil". "Friday" may be
   * that of the dinner for which fish was bought, unless the sentence begins or ends with it.
   */
  dayIn(text: string): string | undefined {
    const words = text.replace(/[\s.!،,]+$/u, '').match(/[\p{L}\p{M}\p{N}\u200c'’]+|[^\p{L}\s]/gu) ?? [];
    const runs = [4, 3, 2, 1].flatMap((length) => words.map((_, at) => ({ at, said: words.slice(at, at + length) })));
    const isPast = ({ at, said }: (typeof runs)[number]) => {
      // "School canteen" says nothing of the day on which school begins.
      const last = said.at(-1)!;
      const isWhole = tellsTime(last) && !isThing(last.replace(/\u200c?ی$/u, '')) && !isThing(last);
      const period = isWhole ? readTime(said.join(' '), this.#house)?.period : undefined;
      const isOver = period?.kind === 'day' && +period.to <= this.#house.now;
      // "On 8 Dey" is nothing else, wherever it stands.
      if (isOver && /^[\p{L}\p{N}]/u.test(said[0]!) && isDate.test(plainWords(toLatinDigits(said.join(' ')))))
        return true;
      const isLast = at + said.length === words.length && !words.slice(Math.max(0, at - 3), at).some(isFor);
      const isNamed = /^(?:روز|يوم|on)$/iu.test(said[0]!);
      const isClause = /^[،,.]$/.test(words[at - 1] ?? '') && /^(?:D-|W)\d/.test(plainWords(said.join(' ')));
      return (
        isOver && (at === 0 || isClause || isLast || isNamed ? /\p{L}/u.test(said[0]!) : period.ahead === undefined)
      );
    };
    return runs.find(isPast)?.said.join(' ');
  }

  /** A time to come, wherever it stands: "he will return it next month". */
  aheadIn(text: string): string | undefined {
    const words = text.match(/[\p{L}\p{M}\p{N}\u200c'’]+|[^\p{L}\s]/gu) ?? [];
    const runs = [4, 3, 2, 1].flatMap((length) => words.map((_, at) => ({ at, run: words.slice(at, at + length) })));
    // "For next month's rent" says what it is for.
    const isPurpose = (at: number) => {
      const clause = words.slice(0, at + 1);
      return clause.slice(clause.findLastIndex((word) => !/[\p{L}\p{N}]/u.test(word)) + 1).some(isFor);
    };
    const isAhead = ({ at, run }: (typeof runs)[number]) => {
      const isTime = run.every((word) => /[\p{L}\p{N}]/u.test(word)) && tellsTime(run.at(-1)!);
      const period = isTime ? readTime(run.join(' '), this.#house)?.period : undefined;
      // "لآخر الشهر" begins now, and has its day.
      return period !== undefined && +(period.day ?? period.from) > this.#house.now && !isPurpose(at);
    };
    return runs.find(isAhead)?.run.join(' ');
  }

  /** "المطاعم" is what «رستوران» is called by others. */
  isCalled = (name: string, word: string): boolean => this.#house.names.isCalled(name, word);

  /** Those whose accounts bear their names. */
  get members(): readonly string[] {
    return [...new Set(this.#house.members)];
  }

  /** "داداشم", "my sister" */
  isRelative = (said: string): boolean => said.split(' ').some((word) => isRelative(spelled(word)));

  /** Titles of transactions that hold all the words. */
  titles = (said: string): readonly string[] => {
    const { names, speaker } = this.#house;
    // "تولدم" is that of who speaks, where it is written down so.
    const own = speaker && isMine.test(said) ? names.titles(`${said} ${speaker}`) : [];
    return own.length > 0 ? own : names.titles(said);
  };

  /** "خانمش", where two have accounts of their own and one was spoken of. */
  #otherThan(before: readonly Mark[]): string | undefined {
    const { names, members } = this.#house;
    const isSpokenOf = (name: string) => before.some(({ said }) => names.isCalled(name, this.#member(said)));
    const [other, ...more] = new Set(members.filter((name) => !isSpokenOf(name)));
    return more.length === 0 ? other : undefined;
  }

  /** "همسرم", where two have accounts of their own. */
  #member(said: string): string {
    const { speaker, members, language } = this.#house;
    if (!speaker) return said;
    const [other, ...more] = new Set(members.filter((name) => name !== speaker));
    // "My husband" is not me.
    const theirs = other && more.length === 0 ? said.replace(spouse, other) : said;
    return (
      theirs
        // "امیرآقا"
        .replace(/(?<=\p{L}{2}) ?(?:آقا|جان|جون|خان)$/u, '')
        .replace(language === 'ar' ? selfInArabic : self, speaker)
        .replace(/^(حقوق|کارت|حساب)م$/u, `$1 ${speaker}`)
        .replace(/^(راتب|حساب)ي$/u, `$1 ${speaker}`)
        .replace(/^[لبع]?(?:بطاقت|كارت|كرت)ي$/u, `حساب ${speaker}`)
    );
  }
}
