// Marked words as values of this household. A name stays open until a function says which kind of record it looks for: only
// the form knows whether "the car" is a loan, a category or a possession.
import type { Ask, Mark, SlotName } from '../form.ts';
import type { Named, NamedKind } from '../household.ts';
import { type Hearing, type Reading, readSentence } from '../reading.ts';
import type { Period } from '../words/spans.ts';
import { wordSet } from '../words/spelling.ts';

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

/** A sum as it was said. */
export interface Money {
  /** Null for foreign money. */
  readonly rials: number | null;
  /** All that it may mean, where that is not clear: "۴" and "۲ تومن". */
  readonly perhaps: readonly number[];
}

export type Per = 'day' | 'week' | 'month' | 'year';

/** Whose names stand for themselves and for each other. */
export interface Family {
  /** The first name of who speaks, where an account bears it. */
  readonly speaker: string;
  /** All whose accounts bear their names. */
  readonly members: readonly string[];
}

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

const units: readonly (readonly [said: RegExp, per: Per])[] = [
  [/روز|day|dail|يوم/i, 'day'],
  [/هفته|week|أسبوع|اسبوع/i, 'week'],
  [/سال|year|annual|سنة|سنوي/i, 'year'],
  [/./, 'month'],
];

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

  /** @param isAhead "شنبه" is the next one */
  period(slot: 'when' | 'when2' | 'due' = 'when', isAhead = slot === 'due'): Period | undefined {
    const marks = this.marks.filter((one) => one.slot === slot);
    const readable = marks.map(({ said }) => this.read(said).times).find(({ length }) => length > 0);
    if (marks[0] && !readable) throw new Unclear(marks[0].said, { slot });
    const [first, ...others] = readable?.map(({ period }) => (isAhead ? (period.ahead ?? period) : period)) ?? [];
    // "مهر و آبان", "از اول دی تا پنجم"
    const last = others.filter(({ to }) => +to > +first!.to).at(-1);
    if (!last) return first;
    const name = marks.find(({ said }) => this.read(said).times === readable)?.said ?? first!.name;
    return { kind: 'span', from: first!.from, to: last.to, name };
  }

  money(slot: 'amount' | 'most' | 'each' = 'amount'): Money | undefined {
    const mark = this.marks.find((one) => one.slot === slot);
    if (!mark) return;
    const { amounts, counts } = this.read(mark.said);
    const [amount] = amounts;
    if (amount) return { rials: amount.rials, perhaps: amount.unclear };
    const bare = counts[0]?.value;
    if (!bare) throw new Unclear(mark.said, { slot });
    // "۴۲۰" are thousands, "۴" mostly millions.
    if (bare >= 10_000) return { rials: bare * this.#hearing.homeRials, perhaps: [] };
    return { rials: bare * 1e4, perhaps: [bare * 1e4, bare * 1e7] };
  }

  count(): number | undefined {
    const mark = this.marks.find(({ slot }) => slot === 'count');
    const { counts = [], amounts = [] } = mark ? this.read(mark.said) : {};
    return counts[0]?.value ?? amounts[0]?.figure;
  }

  per(): Per | undefined {
    const said = this.marks.find(({ slot }) => slot === 'per')?.said;
    return said === undefined ? undefined : units.find(([pattern]) => pattern.test(said))![1];
  }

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
