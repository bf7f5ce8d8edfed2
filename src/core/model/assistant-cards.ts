// The cards that an answer of the assistant carries beside its words. The server writes what is called "Sent" here. The
// device keeps some of it, also from earlier versions: each reader takes what it can, and gives null for a card that says
// nothing.
import { docOf, numberOrNull, textListOf, textOf } from './json.ts';
import { listOf } from './lenient-fields.ts';
import type { Doc } from './record.ts';

/** Has the names of what was sent, but any member may be missing or wrong. */
export type Received<T> = { readonly [K in keyof T]?: unknown };

const number = (value: unknown) => numberOrNull(value) ?? 0;
const present = <T>(card: T | null): card is T => card !== null;
export const cards = <T>(list: unknown, read: (card: Doc) => T | null): readonly T[] =>
  listOf(list, read).filter(present);

export interface SentPoint {
  readonly label: string;
  readonly value: number;
  readonly percent?: number;
  readonly cap?: number;
  /** The category behind a slice. */
  readonly key?: string;
}
export type VisualPoint = Required<SentPoint>;

/** A chart. Its amounts are in the currency in which the person counts. */
export interface SentVisual {
  readonly kind: 'donut' | 'bars' | 'delta' | 'progress' | 'score';
  readonly title: string;
  readonly subtitle?: string;
  /** Of its amounts: "Toman". */
  readonly unit?: string;
  readonly total?: number;
  readonly points: readonly SentPoint[];
  /** To where its slices lead. */
  readonly drill?: 'transactions';
  readonly from?: string;
  readonly to?: string;
  readonly flow?: 'hazine' | 'daramad';
}

export interface Visual {
  readonly kind: string;
  readonly title: string;
  readonly subtitle: string;
  readonly unit: string;
  readonly total: number;
  readonly points: readonly VisualPoint[];
  /** Its slices lead to their transactions. */
  readonly isOpen: boolean;
  readonly from: Date | null;
  readonly to: Date | null;
  readonly isIncome: boolean;
}

function dateOf(value: unknown): Date | null {
  const date = new Date(textOf(value));
  return Number.isNaN(+date) ? null : date;
}

function readVisual(card: Received<SentVisual>): Visual | null {
  const points = listOf(card.points, (point: Received<SentPoint>) => ({
    label: textOf(point.label),
    value: number(point.value),
    percent: number(point.percent),
    cap: number(point.cap),
    key: textOf(point.key),
  }));
  const [from, to] = [dateOf(card.from), dateOf(card.to)];
  if (points.length === 0) return null;
  return {
    kind: textOf(card.kind),
    title: textOf(card.title),
    subtitle: textOf(card.subtitle),
    unit: textOf(card.unit),
    total: number(card.total),
    points,
    isOpen: card.drill === 'transactions' && from !== null && to !== null && points.some(({ key }) => key !== ''),
    from,
    to,
    isIncome: card.flow === 'daramad',
  };
}
export const readVisuals = (list: unknown) => cards(list, readVisual);

export interface AnswerLink {
  readonly title: string;
  readonly route: string;
}
export const readLinks = (list: unknown): readonly AnswerLink[] =>
  cards(list, ({ title, route }: Received<AnswerLink>) =>
    textOf(title) && textOf(route) ? { title: textOf(title), route: textOf(route) } : null,
  ).filter(({ route }) => !/^\/(?:app\/)?assistant\/chat\b/.test(route));

interface DraftField {
  readonly label: string;
  readonly value: string;
}

/** A record that the person may let the app write down. Its amounts are rials. */
export interface SentDraft {
  readonly type: string;
  readonly summary: string;
  readonly payload: Doc;
  readonly fields: readonly DraftField[];
}
export type Draft = Omit<SentDraft, 'summary'>;

export function readDraft(value: unknown): Draft | null {
  const { type, payload, fields }: Received<SentDraft> = docOf(value);
  if (!textOf(type)) return null;
  return {
    type: textOf(type),
    payload: docOf(payload),
    fields: listOf(fields, ({ label, value: held }: Received<DraftField>) => ({
      label: textOf(label),
      value: textOf(held),
    })),
  };
}

export interface Choice {
  readonly key: string;
  readonly label: string;
  /** A line below it. */
  readonly detail: string;
  /** Stands for several records, so that more than one may be meant. */
  readonly isMany: boolean;
}

interface SentOption {
  readonly key: string;
  readonly label: string;
  readonly kind: string;
  readonly entityIds: readonly string[];
}

interface SentQuestion {
  readonly word: string;
  readonly label: string;
  readonly options: readonly SentOption[];
}

/** Which record or amount is meant. */
export interface SentClarify {
  readonly id: string;
  readonly note: string;
  readonly questions: readonly SentQuestion[];
}

export interface ClarifyQuestion {
  readonly word: string;
  readonly label: string;
  readonly options: readonly Choice[];
}

export interface ClarifyCard {
  readonly id: string;
  readonly note: string;
  readonly questions: readonly ClarifyQuestion[];
}

export function readClarify(value: unknown): ClarifyCard | null {
  const card: Received<SentClarify> = docOf(value);
  const questions = cards(card.questions, ({ word, label, options }: Received<SentQuestion>) => {
    const read = cards(options, ({ key, label: name, entityIds }: Received<SentOption>) =>
      textOf(key)
        ? { key: textOf(key), label: textOf(name) || textOf(key), detail: '', isMany: textListOf(entityIds).length > 1 }
        : null,
    );
    return read.length > 0 ? { word: textOf(word), label: textOf(label), options: read } : null;
  });
  return textOf(card.id) && questions.length > 0 ? { id: textOf(card.id), note: textOf(card.note), questions } : null;
}

interface SentReading {
  readonly code: string;
  readonly label: string;
  readonly args: Doc;
  readonly preview: string;
}

/** What the question may have been after. */
export interface SentReadings {
  readonly id: string;
  readonly prompt: string;
  readonly options: readonly SentReading[];
}

export interface ReadingsCard {
  readonly id: string;
  readonly prompt: string;
  readonly options: readonly Choice[];
}

export function readReadings(value: unknown): ReadingsCard | null {
  const card: Received<SentReadings> = docOf(value);
  const options = cards(card.options, ({ code, label, preview }: Received<SentReading>) =>
    textOf(code)
      ? { key: textOf(code), label: textOf(label) || textOf(code), detail: textOf(preview), isMany: false }
      : null,
  ).slice(0, 4);
  return textOf(card.id) && options.length > 0 ? { id: textOf(card.id), prompt: textOf(card.prompt), options } : null;
}
