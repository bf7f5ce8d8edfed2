// A thing that the household has written down, with all that can be asked of it.
import type { AnswerLink } from '#core/model/assistant-cards.ts';
import type { NamedKind, Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';

/** Undefined where this thing has no such fact. Of several things the sums are added up, in rials. */
export type Fact = readonly [asked: string, tell: () => string | undefined, rials?: number];

export interface Thing {
  readonly title: string;
  readonly route: string;
  /** What is to be done about it, offered in place of its page. */
  readonly step?: AnswerLink;
  /** What has to be paid for it next, and what would settle it at once. */
  readonly price?: { readonly next: number; readonly whole: number };
  /** What a word asks for first stands first. */
  readonly facts: readonly Fact[];
}

export const linkTo = ({ title, route, step }: Thing): AnswerLink => step ?? { title, route };

export interface Found {
  readonly things: readonly Thing[];
  /** How the app calls the records. */
  readonly source: string;
  /** By which words they were named. */
  readonly said: readonly object[];
}

export type Finder = (question: Question, sayings: readonly Saying[]) => Found | undefined;

export interface NamedHere {
  readonly ids: ReadonlySet<string>;
  readonly pieces: readonly Piece[];
  /** It is called so, and nothing else is. */
  readonly isSure: boolean;
  /** Each name means one thing. */
  readonly isClear: boolean;
}

/** What of that kind is named; a further name tells it more exactly, or names another. */
export function namedHere({ pieces }: Question, kind: NamedKind): NamedHere {
  const ofKind = pieces.flatMap((piece) => {
    const full = piece.named.filter((one) => one.kind === kind);
    const all = full.length > 0 ? full : piece.parts.filter((one) => one.kind === kind);
    return all.length > 0 ? [{ piece, isFull: full.length > 0, ids: new Set(all.map(({ id }) => id)) }] : [];
  });
  let ids: ReadonlySet<string> = new Set();
  for (const { ids: own } of ofKind) {
    const both = [...ids].filter((id) => own.has(id));
    // "وام ماشین و یخچال" are two.
    ids = new Set(both.length > 0 ? both : [...ids, ...own]);
  }
  const isOnly = ofKind.some(({ piece }) => [...piece.named, ...piece.parts].every((one) => one.kind === kind));
  return {
    ids,
    pieces: ofKind.map(({ piece }) => piece),
    isClear: ids.size > 0 && ids.size <= ofKind.length,
    isSure: ofKind.length > 1 || ofKind.some(({ isFull }) => isFull) || isOnly,
  };
}

export const saidWith = (sayings: readonly Saying[], ...marks: readonly string[]): readonly Saying[] =>
  sayings.filter((saying) => marks.some((mark) => saying.marks.has(mark)));
