// What the last answer told, as far as the next sentence may point to it: its first sum, and the lines of its list.
import type { Reading } from '../reading.ts';
import { givenAt, leadsToForm, type Outcome, type Talk } from '../talk.ts';
import { type Entry, entriesOf } from '../tools/ledger/entries.ts';
import { amountsIn } from '../words/amounts.ts';
import { wordsOf } from '../words/spelling.ts';

export const has = ({ heard }: Reading, ...marks: readonly string[]): boolean =>
  heard.some((one) => marks.some((mark) => one.marks.includes(mark)));

/** Some words of a sentence, as they were typed. */
export const typed = ({ text, words }: Reading, { from, to }: { readonly from: number; readonly to: number }): string =>
  text.slice(words[from]!.from, words[to - 1]!.to);

/** It prepares a record, or leads to its form. */
export const isForm = (outcome: Outcome): boolean => outcome.answer?.action !== undefined || leadsToForm(outcome);

const sumIn = ({ listener }: Talk, text: string): number | undefined =>
  amountsIn(wordsOf(text), listener.hearing.homeRials).find(({ rials }) => rials)?.rials ?? undefined;

/** In rials: whatever else an answer tells explains that one. */
export const firstSum = (talk: Talk, outcome: Outcome | undefined): number | undefined =>
  outcome?.answer && !outcome.answer.isAsking ? sumIn(talk, outcome.answer.text) : undefined;

/** All sums of an answer, in rials. */
export const sumsIn = ({ listener }: Talk, outcome: Outcome | undefined): readonly number[] =>
  amountsIn(wordsOf(outcome?.answer?.text ?? ''), listener.hearing.homeRials).flatMap(({ rials }) => rials ?? []);

const ofDues = new Set(
  'dues cheques next_installment installments_of_month debts debt_order commitments late'.split(' '),
);
export const isOfDues = (outcome: Outcome | undefined): boolean => ofDues.has(outcome?.intent ?? '');

export interface Line {
  readonly text: string;
  readonly name: string;
  readonly rials: number;
}

/** "- رضا کاظمی ۱۰٬۰۰۰٬۰۰۰ تومان به تو بدهکار است" */
const bullet = /^- (?:(.+?):|(?:به )?(\P{N}+?)(?= \p{N}.* بدهکار)) /u;
/** "پرداخت تکراری «اینترنت خانه»" is spoken of as "اینترنت خانه". */
const kindOfDue = /^(?:پرداخت تکراری|شارژ ساختمان) /u;

const linesOf = (talk: Talk, text: string): readonly Line[] =>
  text.split('\n').flatMap((line) => {
    const [, thing, who] = bullet.exec(line) ?? [];
    const name = thing ?? who;
    const rials = name && sumIn(talk, line.slice(name.length + 3));
    return name && rials
      ? [{ text: line.slice(2), name: name.replace(kindOfDue, '').replace(/[«»]/g, ''), rials }]
      : [];
  });

/** The list that is spoken of, also where something was asked of it meanwhile. */
export function listTold(talk: Talk): { readonly outcome: Outcome; readonly lines: readonly Line[] } | undefined {
  const [last] = talk.turns;
  for (const turn of talk.turns) {
    const outcome = givenAt(talk, turn);
    const lines = linesOf(talk, outcome?.answer?.text ?? '');
    // "دومیش" after "اولیش چقدره؟"
    const isSpokenOf =
      turn === last || [turn.question, ...lines.map(({ name }) => name)].some((one) => last!.before.includes(one));
    if (outcome && lines.length > 1) return isSpokenOf ? { outcome, lines } : undefined;
  }
}

/** What the last answer named first, as one speaks of it: "چک مبل فروشی", "زمین دماوند". */
export function nameTold(talk: Talk): string | undefined {
  const [, kind = '', name] = /((?:چک|قسط|بدهی|طلب)\s)?«([^»]+)»/u.exec(givenAt(talk)?.answer?.text ?? '') ?? [];
  return name && `${kind}${name}`;
}

/** The one open cheque, loan or debt that the last answer named. */
export function entryTold(talk: Talk): Entry | undefined {
  const text = givenAt(talk)?.answer?.text ?? '';
  const named = text
    ? entriesOf(talk.listener.basis).filter(({ isOpen, name }) => isOpen && name && text.includes(name))
    : [];
  // "مینا صالحی … بدهکار است («قرض مینا»)": in guillemets stands what it is about.
  const quoted = named.filter(({ name }) => text.includes(`«${name}»`));
  const [entry, ...others] = named.length > 1 && quoted.length > 0 ? quoted : named;
  return others.length === 0 ? entry : undefined;
}
