// Marked words as values of this household. A name stays open until a function says which kind of record it looks for: only
// the form knows whether "the car" is a loan, a category or a possession.
import type { AppLanguage } from '#core/model/language.ts';
import type { Ask, Mark, SlotName } from '../form.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { type Calendar, type Every, type Per, type Period, periodAround, periodBeside, spanOf } from './calendar.ts';
import { type Count, type Money, readCount, readMoney } from './money.ts';
import type { Named, NamedKind, Names } from './names.ts';
import { comparable } from './same-things.ts';
import { readPer, readTime, type Told } from './when.ts';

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

/** "حسابم", "the card": no name. */
const unnamed =
  /^(?:(?:the|my|our) |[بلع]?ال|لل|[بل])?(?:حساب|کارت|بطاقه|بانک|بنک|موجودی|وام|قسط|چک|صک|بدهی|طلب|دارایی|چیز|دین|شیک|هدف|بودجه|میزانیه|پول|فلوس|خرج|هزینه|مصروف|مصاریف|expense|قرض|تحلیل|accounts?|cards?|loans?|cheques?|goals?|budgets?|debts?|assets?|things?|money)(?:ها|ا)?(?:ی|م|مون|مان|مو|ام|امون|ش|شو|و)?$/u;

const ofAccounts = /^(?:[بلو]?(?:ال)?(?:حساب|کارت|بطاقه|محفظه)|account|card)$/u;

export const namesNothing = (said: string): boolean => unnamed.test(comparable(said));

const spouse =
  /(?<!\p{L})و?(?:همسرم|شوهرم|خانمم|خانومم|زنم|آقامون|my (?:husband|wife)(?:['’]?s)?|زوجي|زوجتي|مرتي|حرمتي|رجلي)(?!\p{L})/iu;
const self = /(?<!\p{L})(?:من|خودم|me|myself|mine|my|أنا|آني|أني|اني)(?!\p{L})/iu;
/** There "من" is "from". */
const selfInArabic = /(?<!\p{L})(?:أنا|آني|أني|اني|انا)(?!\p{L})/u;

export class Slots {
  readonly marks: readonly Mark[];
  readonly #house: House;

  constructor(house: House, marks: readonly Mark[]) {
    this.#house = house;
    // "في الشهر الماضي" is one month that is over, and no average.
    const isOver = (said: string) => +(readTime(said, house)?.period?.to ?? Number.POSITIVE_INFINITY) <= house.now;
    this.marks = marks.map((mark) => (mark.slot === 'per' && isOver(mark.said) ? { ...mark, slot: 'when' } : mark));
  }

  with = (marks: readonly Mark[]): Slots => new Slots(this.#house, marks);

  /**
   * With a time such as "ماه قبلش" as the one that it is.
   * @param before the marks of the question before
   * @param isAgain it is asked again: "و امسال؟" is this year's Farvardin then
   */
  settled(before: readonly Mark[], isAgain = false): readonly Mark[] {
    const { now, language } = this.#house;
    return this.marks.map((mark) => {
      const told = mark.slot === 'when' ? readTime(mark.said, this.#house) : undefined;
      const beside = told?.beside;
      const isYear = isAgain && told?.period?.kind === 'year' && !before.includes(mark);
      if (!beside && !isYear) return mark;
      const earlier = before.some(({ slot }) => slot === 'when') ? this.with(before).period() : undefined;
      if (!beside) {
        const same = earlier && spanOf(earlier, told!.period!, now, language);
        // After this month, "and this year?" is all of the year.
        return same && +same.from !== +earlier.from ? { slot: mark.slot, said: same.name } : mark;
      }
      const from = earlier ?? periodAround(now, 'month', language);
      return { slot: mark.slot, said: periodBeside(from, beside, now, language).name };
    });
  }

  has = (...slots: readonly SlotName[]): boolean => this.marks.some(({ slot }) => slots.includes(slot));

  /** Those marks that name something: "حسابم" does not. */
  naming = (...slots: readonly SlotName[]): readonly Mark[] =>
    this.marks.filter(({ slot, said }) => slots.includes(slot) && !namesNothing(said));

  all = (...slots: readonly SlotName[]): readonly string[] => this.naming(...slots).map(({ said }) => said);

  /** "از اول دی" and "تا پنجم" are one time, though each is marked. Undefined where nothing is said. */
  told(slot: TimeSlot): Told | undefined {
    const said = this.marks.filter((one) => one.slot === slot).map((mark) => mark.said);
    if (said.length === 0) return;
    const whole = said.join(' ');
    const words = whole.split(' ');
    // "من حسابها بآذر" holds more than the time.
    const ends = words.slice(1).map((_, at) => words.slice(at + 1).join(' '));
    for (const one of new Set([whole, ...said, ...ends])) {
      const told = readTime(one, this.#house);
      if (told) return told;
    }
    throw new Unclear(whole, { slot });
  }

  isTime = (said: string): boolean => readTime(said, this.#house) !== undefined;

  /** @param isAhead "شنبه" is the next one */
  period(slot: TimeSlot = 'when', isAhead = slot === 'due'): Period | undefined {
    const told = this.told(slot);
    const { now, language } = this.#house;
    if (told?.beside) {
      const of = (slot === 'when2' ? this.period('when') : undefined) ?? periodAround(now, 'month', language);
      return periodBeside(of, told.beside, now, language);
    }
    const period = told?.period;
    const found = isAhead ? (period?.ahead ?? period) : period;
    // "تابستون امسال با پارسال" is about two summers.
    const first = slot === 'when2' && found?.kind === 'year' ? this.period('when') : undefined;
    return found && first ? spanOf(first, found, now, language) : found;
  }

  /** The day by which, or on which: that of "تا عید" is the first of the year. */
  day(slot: TimeSlot = 'due'): Date | undefined {
    const period = this.period(slot, true);
    return period && (period.day ?? period.from);
  }

  /** "ماهی", "هر شنبه", "اول هر ماه", "هر دو ماه" */
  every(): Every | undefined {
    const said = this.marks.find(({ slot }) => slot === 'per')?.said;
    if (said !== undefined) return readPer(said);
    for (const slot of ['due', 'when'] as const) {
      const every = this.told(slot)?.every;
      if (every) return every;
    }
  }

  per = (): Per | undefined => this.every()?.per;

  money(slot: 'amount' | 'most' | 'each' = 'amount'): Money | undefined {
    const [said, ...others] = this.marks.flatMap((one) => (one.slot === slot ? one.said : []));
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
    const said = this.marks.find(({ slot }) => slot === 'count')?.said;
    return said === undefined ? undefined : readCount(said);
  }

  count = (): number | undefined => this.#count()?.value;

  /** What gold is weighed in: of "دو تا النگو، ۱۲ گرم" the weight. */
  grams = (): number | undefined =>
    this.marks.flatMap(({ slot, said }) => (slot === 'count' ? (readCount(said).grams ?? []) : []))[0];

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
    return [...without('plan', isGivenName), ...without('cheque', isGivenName), ...without('asset', atHome)];
  }

  /** The account of which a sentence speaks: "bread 50k from the house account". */
  accountIn(text: string): string | undefined {
    const words = text.match(/[\p{L}\p{M}\u200c'’]+|[^\p{L}\s]/gu) ?? [];
    const runs = [3, 2].flatMap((length) => words.map((_, at) => words.slice(at, at + length)));
    const isAccount = (run: readonly string[]) =>
      run.length > 1 &&
      run.every((word) => /\p{L}/u.test(word)) &&
      [run[0]!, run.at(-1)!].some((word) => ofAccounts.test(comparable(word))) &&
      this.named(run.join(' '), 'account').length === 1;
    return runs.find(isAccount)?.join(' ');
  }

  /** "المطاعم" is what «رستوران» is called by others. */
  isCalled = (name: string, word: string): boolean => this.#house.names.isCalled(name, word);

  /** "داداشم", "my sister" */
  isRelative = (said: string): boolean => said.split(' ').some((word) => isRelative(spelled(word)));

  /** Titles of transactions that hold all the words. */
  titles = (said: string): readonly string[] => this.#house.names.titles(said);

  /** "همسرم", where two have accounts of their own. */
  #member(said: string): string {
    const { speaker, members, language } = this.#house;
    if (!speaker) return said;
    const [other, ...more] = new Set(members.filter((name) => name !== speaker));
    // "My husband" is not me.
    const theirs = other && more.length === 0 ? said.replace(spouse, other) : said;
    return theirs
      .replace(language === 'ar' ? selfInArabic : self, speaker)
      .replace(/^(حقوق|کارت|حساب)م$/u, `$1 ${speaker}`)
      .replace(/^(راتب|حساب|بطاقت)ي$/u, `$1 ${speaker}`);
  }
}
