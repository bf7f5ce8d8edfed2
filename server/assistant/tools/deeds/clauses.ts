// "سوپر رو ببر رو هشت تومن، با ۵ تومن نمیشه سفره انداخت": who wants something done says it in one clause and tells around it why.
// A clause ends with its verb, and takes what stands right behind that along: "ببر رو هشت تومن".
import { languageOf, type Reading } from '../../reading.ts';
import { withoutOwner } from '../../words/endings.ts';
import { type Deed, deedOf } from '../../words/verbs.ts';

export interface Clause {
  readonly from: number;
  readonly to: number;
  /** Its verb with the word before it, which often tells more: "حذف کرد". */
  readonly deed: (Deed & { readonly at: number; readonly noun: string }) | undefined;
}

const edge = /[،,؛;.!\n—]/;
const links = new Set('به از تو توی رو روی با برای واسه برا بابت سر در تا'.split(' '));
const openings = new Set('ولی اما چون وگرنه وگرنه که'.split(' '));
/** "میخوام حذف کنم", "باید بدم": what is meant comes behind. */
const helping = new Set(['خواست', 'تونست']);
/** "بدون" and "خرید" are no verbs there. */
const nouns = new Set('خرید پرداخت بدون برگشتی دیگه سن بر بره برای برایم برام'.split(' '));
/** "رفته بودیم" */
const isPerfect = (verb: string, before: string) => verb === 'بود' && /ه$/.test(before) && deedOf(before) !== undefined;

/** Verbs end a clause there, and only there. */
export const isPersian = (text: string): boolean =>
  languageOf(text, 'fa') === 'fa' && (/[یکپچژگ]/.test(text) || !/[يكةىأإ]/.test(text));

interface Placed {
  readonly from: number;
  readonly to: number;
}

export const isIn =
  ({ from, to }: Placed) =>
  (one: Placed): boolean =>
    one.from >= from && one.to <= to;

/** One name, amount or time behind the verb, with the small word before it. */
function behind({ words, pieces, amounts, times, counts }: Reading, at: number): number {
  const start = links.has(words[at]?.word ?? '') ? at + 1 : at;
  const all = [...times, ...amounts, ...pieces, ...counts];
  // "تا ۲۰ دی" is one time with its "تا".
  const said = all.find(({ from }) => from === at) ?? all.find(({ from }) => from === start);
  return said?.to ?? (start > at ? start + 1 : at);
}

export function clausesOf(reading: Reading): readonly Clause[] {
  const { words, text, pieces, amounts, times, counts } = reading;
  const figures = [...amounts, ...times, ...counts];
  const isInside = (at: number) => [...pieces, ...figures].some(({ from, to }) => at > from && at < to);
  const isCut = (at: number) =>
    !isInside(at) &&
    (edge.test(text.slice(words[at - 1]?.to ?? 0, words[at]?.from)) || openings.has(words[at]?.word ?? ''));
  const verbAt = (at: number): Deed | undefined => {
    const { word = '' } = words[at] ?? {};
    const deed = deedOf(word);
    // "بنداز" is none of "پس‌انداز".
    const isNamed = pieces.some(
      ({ from, to, named, isExact }) => at >= from && at < to && (to - from > 1 || named.length > 0 || isExact),
    );
    const isFigure = figures.some(({ from, to }) => at >= from && at < to);
    return deed && !isNamed && !isFigure && !helping.has(deed.verb) && !nouns.has(word) ? deed : undefined;
  };
  const clauses: Clause[] = [];
  let from = 0;
  const close = (to: number) => {
    if (to <= from) return;
    const at = Array.from({ length: to - from }, (_, index) => from + index).findLast((one) => verbAt(one));
    const deed = at === undefined ? undefined : { ...verbAt(at)!, at, noun: withoutOwner(words[at - 1]?.word ?? '') };
    clauses.push({ from, to, deed });
    from = to;
  };
  for (let at = 0; at < words.length; at++) {
    if (at > from && isCut(at)) close(at);
    const verb = verbAt(at);
    if (!verb || isPerfect(verbAt(at + 1)?.verb ?? '', words[at]!.word)) continue;
    const ahead = words.findIndex((_, index) => index > at && isCut(index));
    const end = ahead < 0 ? words.length : ahead;
    const next = words.findIndex((_, index) => index > at && index < end && verbAt(index) !== undefined);
    // Without another verb all that follows belongs to this one.
    if (next < 0) continue;
    const tail = behind(reading, at + 1);
    close(tail < next - 1 ? tail : at + 1);
    at = from - 1;
  }
  close(words.length);
  return clauses;
}

/** "پول موتور رو پس داد، ۵ تومن": what follows without a verb of its own belongs to it. */
export function withNext<T extends Clause | undefined>(clauses: readonly Clause[], clause: T): T {
  const rest = clauses.slice(clause ? clauses.indexOf(clause) + 1 : clauses.length);
  // "مینا ۳ تومن داد" and then "دیروز بود" tells only more of it.
  const isMore = ({ deed, from, to }: Clause) => deed?.verb === 'بود' && !deed.isNot && to - from <= 4;
  const end = rest.findIndex((one) => one.deed !== undefined && !isMore(one));
  const last = rest.slice(0, end < 0 ? rest.length : end).at(-1);
  return last && clause ? { ...clause, to: last.to } : clause;
}

/** As if nothing but these clauses had been said. */
export function onlyOf(reading: Reading, clauses: readonly Clause[]): Reading {
  const places = new Map<number, number>();
  const words: Reading['words'][number][] = [];
  const moved = new Map<Reading['words'][number], Reading['words'][number]>();
  let text = '';
  for (const [index, { from, to }] of clauses.entries()) {
    const [first, last] = [reading.words[from]!, reading.words[to - 1]!];
    const before = clauses[index - 1]?.to === from ? reading.text.slice(reading.words[from - 1]!.to, first.from) : '، ';
    if (index > 0) text += before;
    const shift = text.length - first.from;
    text += reading.text.slice(first.from, last.to);
    for (let at = from; at < to; at++) {
      const word = reading.words[at]!;
      const own = { ...word, from: word.from + shift, to: word.to + shift };
      moved.set(word, own);
      places.set(at, words.push(own) - 1);
    }
  }
  const isKept = (one: Placed) => clauses.some((clause) => isIn(clause)(one));
  const keep = <T extends Placed>(all: readonly T[]): readonly T[] =>
    all.filter(isKept).map((one) => ({ ...one, from: places.get(one.from)!, to: places.get(one.to - 1)! + 1 }));
  const { heard, pieces, times, amounts, counts, unknown, isOfAccounts, language, talk = [], corrected = [] } = reading;
  return {
    ...{ text, words, heard: keep(heard), pieces: keep(pieces), times: keep(times), amounts: keep(amounts) },
    ...{ counts: keep(counts), talk: keep(talk), corrected: keep(corrected), isOfAccounts, language },
    unknown: unknown.flatMap((word) => moved.get(word) ?? []),
  };
}
