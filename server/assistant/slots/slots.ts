// Marked words as values of this household. A name stays open until a function says which kind of record it looks for: only
// the form knows whether "the car" is a loan, a category or a possession.
import type { Ask, Mark, SlotName } from '../form.ts';
import type { Named, NamedKind } from '../household.ts';
import { type Hearing, type Reading, readSentence } from '../reading.ts';
import { wordSet } from '../words/spelling.ts';
import { type Calendar, type Every, type Per, type Period, periodAround, periodBeside, spanOf } from './calendar.ts';
import { type Count, type Money, readCount, readMoney } from './money.ts';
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

/** Whose names stand for themselves and for each other. */
export interface Family {
  /** The first name of who speaks, where an account bears it. */
  readonly speaker: string;
  /** All whose accounts bear their names. */
  readonly members: readonly string[];
  readonly paydays: () => readonly [last: Date, next: Date];
}

type TimeSlot = 'when' | 'when2' | 'due';

/** "حسابم", "the card": no name. */
const unnamed =
  /^(?:(?:the|my|our)\s)?(?:حساب|کارت|بانک|موجودی|وام|قسط|چک|هدف|بودجه|پول|خرج|هزینه|accounts?|cards?|loans?|cheques?|goals?|budgets?|money|قرض|القرض|شيك|الشيك|الهدف|ميزانية|الميزانية)(?:\u200c?ها|ا)?(?:ی|م|مون|مان|مو|ام|امون|ش|شو|و)?$/iu;

/** What such things are called beside their name. */
const beside = wordSet(
  'خرج هزینه پول خرید قیمت گرم قبض حساب کارت بانک وام قسط اقساط چک هدف بودجه قرض بدهی طلب حقوق آقای اقای خانم خانوم دکتر مهندس حاج و رو را the my our account card bank loan cheque goal budget mr mrs بطاقه شيك',
);
const many = /(?:ها|های|هام|هامون|هامو|هایی|coins)$/u;
const spouse = /(?<!\p{L})(?:همسرم|شوهرم|خانمم|خانومم|زنم|آقامون|my (?:husband|wife)|زوجي|زوجتي)(?!\p{L})/iu;
const self = /(?<!\p{L})(?:من|خودم|me|myself|my|أنا)(?!\p{L})/iu;

export class Slots {
  readonly marks: readonly Mark[];
  readonly #hearing: Hearing;
  readonly #family: Family;
  readonly #readings = new Map<string, Reading>();

  constructor(hearing: Hearing, family: Family, marks: readonly Mark[]) {
    this.#hearing = hearing;
    this.#family = family;
    this.marks = marks;
  }

  with = (marks: readonly Mark[]): Slots => new Slots(this.#hearing, this.#family, marks);

  get #calendar(): Calendar {
    return { ...this.#hearing, paydays: this.#family.paydays };
  }

  /** With a time such as "ماه قبلش" as the one that it is. @param before the marks of the question before */
  settled(before: readonly Mark[]): readonly Mark[] {
    const { now, language } = this.#hearing;
    return this.marks.map((mark) => {
      const beside = mark.slot === 'when' ? readTime(mark.said, this.#calendar)?.beside : undefined;
      if (!beside) return mark;
      const earlier = before.some(({ slot }) => slot === 'when') ? this.with(before).period() : undefined;
      const from = earlier ?? periodAround(now, 'month', language);
      return { slot: mark.slot, said: periodBeside(from, beside, now, language).name };
    });
  }

  has = (...slots: readonly SlotName[]): boolean => this.marks.some(({ slot }) => slots.includes(slot));

  /** Those marks that name something: "حسابم" does not. */
  naming = (...slots: readonly SlotName[]): readonly Mark[] =>
    this.marks.filter(({ slot, said }) => slots.includes(slot) && !unnamed.test(said.trim()));

  all = (...slots: readonly SlotName[]): readonly string[] => this.naming(...slots).map(({ said }) => said);

  read(said: string): Reading {
    const known = this.#readings.get(said) ?? readSentence(said, this.#hearing);
    this.#readings.set(said, known);
    return known;
  }

  /** "از اول دی" and "تا پنجم" are one time, though each is marked. Undefined where nothing is said. */
  told(slot: TimeSlot): Told | undefined {
    const said = this.marks.filter((one) => one.slot === slot).map((mark) => mark.said);
    if (said.length === 0) return;
    for (const one of new Set([said.join(' '), ...said])) {
      const told = readTime(one, this.#calendar);
      if (told) return told;
    }
    throw new Unclear(said.join(' '), { slot });
  }

  isTime = (said: string): boolean => readTime(said, this.#calendar) !== undefined;

  /** @param isAhead "شنبه" is the next one */
  period(slot: TimeSlot = 'when', isAhead = slot === 'due'): Period | undefined {
    const told = this.told(slot);
    const { now, language } = this.#hearing;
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
    const said = this.marks.find((one) => one.slot === slot)?.said;
    if (said === undefined) return;
    const money = readMoney(said, this.#hearing.homeRials);
    if (!money) throw new Unclear(said, { slot });
    return money;
  }

  #count(): Count | undefined {
    const said = this.marks.find(({ slot }) => slot === 'count')?.said;
    return said === undefined ? undefined : readCount(said);
  }

  count = (): number | undefined => this.#count()?.value;

  /** What gold is weighed in. */
  grams = (): number | undefined => this.#count()?.grams;

  /** Records of those kinds that bear all the words; none where no such record does. "سکه‌ها" are those of all kinds. */
  named(typed: string, ...kinds: readonly NamedKind[]): readonly Named[] {
    const whole = this.#bearing(typed, kinds);
    if (whole.length > 0) return whole;
    // "دلار و یورو" are two, "گوشت و مرغ" is one.
    const parts = typed.split(/\s+(?:و|and)\s+|[،,]\s*/u);
    const all = parts.length > 1 ? parts.map((part) => this.#bearing(part, kinds)) : [];
    if (all.length > 0 && all.every(({ length }) => length > 0)) return all.flat();
    // "لمينا" is مينا.
    const bare = this.#hearing.written === 'ar' ? typed.replace(/^و?(?:لل|بال|ل|ب)(?=\p{L}{3})/u, '') : typed;
    return bare === typed ? [] : this.#bearing(bare, kinds);
  }

  #bearing(typed: string, kinds: readonly NamedKind[]): readonly Named[] {
    const said = this.#member(typed);
    const { names } = this.#hearing;
    const words = this.read(said).words.map(({ word }) => word);
    const scores = new Map<string, { readonly one: Named; readonly covered: Set<number>; isWhole: boolean }>();
    for (let at = 0; at < words.length; ) {
      const long = names.longNameAt(words, at);
      const { to, named, parts } = long
        ? { to: at + long.length, named: long.named, parts: [] }
        : (names.pieceAt(words, at, words.length) ?? { to: at + 1, named: [], parts: [] });
      for (const one of [...named, ...parts]) {
        if (!kinds.includes(one.kind)) continue;
        const score = scores.get(one.id) ?? { one, covered: new Set(), isWhole: false };
        for (let word = at; word < to; word++) score.covered.add(word);
        scores.set(one.id, { ...score, isWhole: score.isWhole || named.includes(one) });
      }
      at = to;
    }
    const found = [...scores.values()].filter(({ covered }) =>
      words.every((word, at) => covered.has(at) || beside.has(word)),
    );
    const whole = found.filter(({ isWhole }) => isWhole);
    return (whole.length > 0 && !many.test(said) ? whole : found).map(({ one }) => one);
  }

  /** Titles of transactions that hold all the words. */
  titles(said: string): readonly string[] {
    if (this.strange(said).length > 0) return [];
    const [first, ...others] = this.read(said).pieces.filter(({ titles }) => titles.length > 0);
    return first?.titles.filter((title) => others.every(({ titles }) => titles.includes(title))) ?? [];
  }

  /** Words of which no record knows. */
  strange(said: string): readonly string[] {
    const { words, pieces } = this.read(said);
    const isKnown = (at: number) => pieces.some(({ from, to }) => at >= from && at < to);
    return words.flatMap(({ word }, at) => (isKnown(at) || beside.has(word) ? [] : word));
  }

  /** "همسرم", where two have accounts of their own. */
  #member(said: string): string {
    const { speaker, members } = this.#family;
    if (!speaker) return said;
    const [other, ...more] = new Set(members.filter((name) => name !== speaker));
    const own = said.replace(self, speaker).replace(/^(حقوق|کارت|حساب)م$/u, `$1 ${speaker}`);
    return other && more.length === 0 ? own.replace(spouse, other) : own;
  }
}
