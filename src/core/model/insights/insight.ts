// What the server found in a household's books: one true sentence, the figure behind it and one thing to do about it.
import type { InsightConfidence, InsightTone, InsightUnit } from '../enums.ts';
import type { Doc } from '../record.ts';
import type { ParamsOf, SentenceKey } from './sentence.ts';

/** Between which values an estimate lies. */
export interface ValueBand {
  readonly low: number;
  readonly mid: number;
  readonly high: number;
}

export interface InsightFact {
  readonly number?: number | null;
  readonly unit?: InsightUnit;
  /** The week or month that it tells of, such as "1405-10": who waves it away sees it again in the next one. */
  readonly period?: string | null;
  readonly band?: ValueBand | null;
}

export interface InsightStep {
  /** "route" when `route` leads somewhere. */
  readonly kind: string;
  readonly route?: string | null;
  /** The key of a sentence. */
  readonly label?: string | null;
  readonly text?: string | null;
}

export interface Insight {
  /** As "cash.runway". */
  readonly code: string;
  readonly tone: InsightTone;
  /** 1 matters most, 7 least, 0 even less. */
  readonly tier: number;
  /** The part of home that it belongs to, where its code does not say so. */
  readonly group?: string | null;
  readonly confidence?: InsightConfidence;
  readonly approx?: boolean;
  readonly fact: InsightFact;
  /** What it was found in, as "account:" and an id. */
  readonly evidence?: readonly string[];
  readonly params: Doc;
  /** The key of its sentence, where that is not the one of its code. */
  readonly textKey?: string | null;
  /** Stands in for a sentence that this app does not know. */
  readonly text?: string | null;
  readonly variant?: string | null;
  /** Of insights with the same one only the first is shown. */
  readonly dedupKey?: string | null;
  readonly tradeOff?: string | null;
  readonly action?: InsightStep | null;
  /** What acting on it brings in a month. */
  readonly effectRial?: number;
}

interface Said {
  readonly key: SentenceKey;
  readonly params: Doc;
}

/** A sentence with all that it needs. */
export const say = <Key extends SentenceKey>(key: Key, params: ParamsOf<Key>): Said => ({ key, params });

/** The kind of an action that says: nothing can be done about it that would help. */
export const noStep = 'none';

interface Telling extends Omit<Insight, 'params' | 'textKey' | 'action' | 'dedupKey'> {
  readonly says: Said;
  /** Without it the usual advice stands beside the sentence; null: none. */
  readonly step?: Said | null | undefined;
  /** Which one of several with the same code. */
  readonly ref?: string;
  /** From 0 to 1, for the picture beside it. */
  readonly progress?: number;
  readonly series?: readonly number[];
  /** Where it can be put right, unless its kind says so. */
  readonly route?: string;
}

export const tell = ({ says, step, ref, progress, series, route, ...insight }: Telling): Insight => ({
  ...insight,
  textKey: says.key,
  params: {
    ...step?.params,
    ...says.params,
    ...(ref !== undefined && { ref }),
    ...(progress !== undefined && { progress: Math.min(Math.max(progress, 0), 1) }),
    ...(series && { series }),
  },
  ...(ref !== undefined && { dedupKey: `${insight.code}:${ref}` }),
  ...(step && { action: { kind: 'advice', label: step.key } }),
  ...(step === null && { action: { kind: noStep } }),
  ...(route !== undefined && { action: { kind: 'route', route, label: step?.key ?? null } }),
});
