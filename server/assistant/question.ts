// A question as an answerer takes it. Whatever it reads counts as used; what was said and never read turns the answer into a
// question back. So no name, time or amount is passed over in silence.
import type { FactBundle } from '#core/model/entity-ref.ts';
import type { Doc } from '#core/model/record.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named, NamedKind, Piece } from './household.ts';
import type { Mark } from './lexicon/read.ts';
import type { Reading, SpokenCount } from './reading.ts';
import { type Choose, inOwnMoney, type Option } from './tool.ts';
import type { SpokenAmount } from './words/amounts.ts';
import type { Period } from './words/spans.ts';
import { wordsOf } from './words/spelling.ts';
import type { SpokenTime } from './words/times.ts';

/** Thrown where a name stands for several things: which one is meant is asked, and then answered. */
export class Unclear extends Error {
  readonly choose: Choose;
  constructor(choose: Choose) {
    super('unclear');
    this.choose = choose;
  }
}

export interface Circumstances {
  readonly basis: Basis;
  readonly reading: Reading;
  /** What was meant, where that had to be asked. */
  readonly chosen?: Option | undefined;
  /** The page or thing from which the question came. */
  readonly subject: { readonly scope: string; readonly entityId: string; readonly label: string };
  readonly story: FactBundle | null;
  readonly lastAbout: readonly string[];
  /** The first name of who speaks, where an account bears it. */
  readonly speaker: string;
}

const pointing = new Set(['این', 'همین', 'this', 'هذا', 'هذه']);

const longWeekend = 3 * 86_400_000;

/** What the pages call their subjects, as names do. */
const kindOfScope: Readonly<Record<string, NamedKind>> = {
  hesab_banki: 'account',
  aghsat: 'plan',
  hadaf: 'goal',
  chek: 'cheque',
  budget: 'category',
  category: 'category',
};

export class Question {
  readonly basis: Basis;
  readonly text: string;
  /** What the intent tells its tool. */
  readonly args: Doc;
  readonly scope: string;
  /** What the page or the story is called from which the question came. */
  readonly label: string;
  readonly story: FactBundle | null;
  readonly lastAbout: readonly string[];
  readonly speaker: string;
  readonly reading: Reading;
  readonly #circumstances: Circumstances;
  readonly #used: Set<object>;

  constructor(circumstances: Circumstances, args: Doc, explained: ReadonlySet<Mark>, used = new Set<object>()) {
    const { basis, reading, subject, story, lastAbout, speaker } = circumstances;
    this.#circumstances = circumstances;
    this.#used = used;
    this.basis = basis;
    this.reading = reading;
    this.text = reading.text;
    this.args = args;
    this.scope = subject.scope;
    this.label = subject.label;
    this.story = story;
    this.lastAbout = lastAbout;
    this.speaker = speaker;
    for (const heard of reading.heard) if (heard.marks.some((mark) => explained.has(mark))) this.#used.add(heard);
  }

  /** Whether one of these was said. */
  has = (...marks: readonly Mark[]): boolean => {
    const found = this.reading.heard.filter((heard) => heard.marks.some((mark) => marks.includes(mark)));
    for (const heard of found) this.#used.add(heard);
    return found.length > 0;
  };

  take = <T extends object>(said: T): T => {
    this.#used.add(said);
    return said;
  };

  /** For what takes the whole sentence, such as a note. */
  takeAll = (): void => {
    const { pieces, times, amounts, counts, heard, unknown } = this.reading;
    for (const said of [...pieces, ...times, ...amounts, ...counts, ...heard, ...unknown]) this.take(said);
  };

  get period(): Period | undefined {
    const [time, ...others] = this.reading.times;
    // "امروز … تا حالا" is today.
    for (const other of others) if (other.period === time!.period) this.take(other);
    return time && this.take(time).period;
  }

  get periods(): readonly Period[] {
    const all = this.reading.times.map((time) => this.take(time).period);
    // "At the weekend, Thursday and Friday" names these days twice.
    const isIn =
      (day: Period) =>
      ({ kind, from, to }: Period) =>
        kind === 'span' && day.kind === 'day' && +from <= +day.from && +to >= +day.to && +to - +from <= longWeekend;
    // Said in two words, one time is one.
    return all.filter(
      (period, at) =>
        all.findIndex(({ from, to }) => +from === +period.from && +to === +period.to) === at && !all.some(isIn(period)),
    );
  }

  /** For what is only known as it stands now: whether no other time was asked about. */
  isNow = (...spans: readonly Period['kind'][]): boolean => {
    const { now } = this.basis;
    const holds = ({ period: { kind, from, to } }: SpokenTime) =>
      +from <= now && +to > now && (kind === 'day' || spans.includes(kind));
    if (!this.reading.times.every(holds)) return false;
    for (const time of this.reading.times) this.take(time);
    return true;
  };

  /** For what lies ahead, such as dues: "Thursday" is the next one. */
  get coming(): Period | undefined {
    const { period } = this;
    return period?.ahead ?? period;
  }

  /** In rials; null for foreign money. */
  get amounts(): readonly (number | null)[] {
    return this.reading.amounts.map((amount: SpokenAmount) => this.take(amount).rials);
  }

  get counts(): readonly SpokenCount[] {
    return this.reading.counts.map((count) => this.take(count));
  }

  get pieces(): readonly Piece[] {
    return this.reading.pieces;
  }

  /** What was named, or what the page shows from which the question came. */
  named = (kind: NamedKind): Named | undefined => this.#namedOf(kind, 1)[0] ?? this.#ofPage(kind);

  allNamed = (kind: NamedKind): readonly Named[] => {
    const all = this.#namedOf(kind, Number.POSITIVE_INFINITY);
    const own = all.length === 0 ? this.#ofPage(kind) : undefined;
    return own ? [own] : all;
  };

  #namedOf(kind: NamedKind, most: number): readonly Named[] {
    const { chosen } = this.#circumstances;
    const found: Named[] = [];
    for (const piece of this.pieces) {
      const full = piece.named.filter((one) => one.kind === kind);
      const all = full.length > 0 ? full : piece.parts.filter((one) => one.kind === kind);
      if (all.length === 0) continue;
      // "قسط قرض الحسنه": the next word tells which.
      const next = this.pieces.find(({ from }) => from === piece.to);
      const both = all.filter(({ id }) => next?.parts.some((one) => one.kind === kind && one.id === id));
      // "طلای گرمی ۱۸ عیار" has all the words of one.
      const said = new Set(this.reading.words.map(({ word }) => word));
      const whole = all.length > 1 ? all.filter(({ name }) => wordsOf(name).every(({ word }) => said.has(word))) : [];
      const settled =
        all.length === 1 || both.length === 1 || whole.length === 1
          ? (both[0] ?? whole[0] ?? all[0])
          : all.find(({ id }) => chosen?.kind === kind && chosen.id === id);
      if (!settled) throw new Unclear({ prompt: '', options: all.map(({ id, name }) => ({ kind, id, label: name })) });
      const isKnown = found.some(({ id }) => id === settled.id);
      if (!isKnown && found.length >= most) continue;
      this.take(piece);
      if (!isKnown) found.push(settled);
    }
    if (found.length === 0 && chosen?.kind === kind) return [{ kind, id: chosen.id, name: chosen.label }];
    return found;
  }

  /** What the page shows from which it was asked, where "this" is meant; "which cheque is next?" is asked of all. */
  get ofPage(): Named | undefined {
    const kind = kindOfScope[this.scope];
    // A loan has a next installment of its own.
    const isMeant =
      this.args.isOfPage === true || kind === 'plan' || this.reading.words.some(({ word }) => pointing.has(word));
    return kind && isMeant && this.pieces.length === 0 ? this.#ofPage(kind) : undefined;
  }

  #ofPage(kind: NamedKind): Named | undefined {
    const { scope, entityId, label } = this.#circumstances.subject;
    return entityId && kindOfScope[scope] === kind ? { kind, id: entityId, name: label } : undefined;
  }

  get chosen(): Option | undefined {
    return this.#circumstances.chosen;
  }

  /** What was said and nobody used: names and times first, since they change the answer most. */
  get left(): readonly string[] {
    return this.leftBut([]);
  }

  /** What would be left if this was used, too: for whoever has to know before it answers. */
  leftBut = (also: readonly object[]): readonly string[] => {
    const { pieces, times, amounts, counts, heard, words, text, unknown } = this.reading;
    const typed = (one: { readonly from: number; readonly to: number }) =>
      text.slice(words[one.from]!.from, words[one.to - 1]!.to);
    const all = [...pieces, ...times, ...amounts, ...counts, ...heard];
    // "سرمایه‌گذاری" is a category and what assets are called: whoever used one has heard the word.
    const isUsed = (one: object) => this.#used.has(one) || also.includes(one);
    const used = new Set(all.filter(isUsed).map(({ from }) => from));
    return [
      ...all.filter(({ from }) => !used.has(from)).map(typed),
      ...unknown.filter((word) => !isUsed(word)).map(({ from, to }) => text.slice(from, to)),
    ];
  };

  /** An amount in rials as charts need it: in the money in which the person counts. */
  own = (rials: number): number => inOwnMoney(this.basis, rials);

  /** About what the page shows, by today's books, whatever time was named. */
  ofToday = (): Question => {
    for (const time of this.reading.times) this.take(time);
    const reading = { ...this.reading, times: [] };
    return new Question({ ...this.#circumstances, reading }, { isOfPage: true }, new Set(), this.#used);
  };

  /** The same question, as if only these had been named. */
  about = (pieces: readonly Piece[]): Question =>
    new Question({ ...this.#circumstances, reading: { ...this.reading, pieces } }, this.args, new Set(), this.#used);

  /** As if only a part of it had been said. */
  within = (reading: Reading): Question => new Question({ ...this.#circumstances, reading }, this.args, new Set());

  /** The same question for a tool that is told something else. */
  with = (args: Doc): Question => new Question(this.#circumstances, args, new Set(), this.#used);
}
