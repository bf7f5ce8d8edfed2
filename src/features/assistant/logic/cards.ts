// What an answer carries beside its words. The server writes these cards, and the device keeps some of them: each reader
// takes what it can, and gives null for a card that says nothing.
import { AssistantAdviceActionKind, AssistantNeedType } from '#core/model/enums.ts';
import { docOf, numberOrNull, textListOf, textOf, textOrNull } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { Doc } from '#core/model/record.ts';

/**
 * For figures where a missing one may count as 0. Where the difference matters, the readers ask
 * `numberOrNull` themselves.
 */
const number = (value: unknown) => numberOrNull(value) ?? 0;
/**
 * Written as a type guard, so that the filter also takes null out of the type of the list.
 */
const present = <T>(card: T | null): card is T => card !== null;
/**
 * One unusable card is left out and the rest of the list survives. Callers that shorten the list
 * do so afterwards, so unusable cards take up no places: of five readings with a broken first one,
 * the other four are shown.
 */
const cards = <T>(list: unknown, read: (card: Doc) => T | null): readonly T[] => listOf(list, read).filter(present);

export interface VisualPoint {
  readonly label: string;
  readonly value: number;
  readonly percent: number;
  readonly cap: number;
  readonly key: string;
}

/** A chart. Its amounts are in the currency in which the person counts. */
export interface Visual {
  readonly kind: string;
  readonly title: string;
  readonly subtitle: string;
  readonly total: number;
  readonly points: readonly VisualPoint[];
  /** Its slices lead to their transactions. */
  readonly isOpen: boolean;
  /**
   * Null when the card has no readable date; a chart without both dates cannot be opened.
   */
  readonly from: Date | null;
  readonly to: Date | null;
  readonly isIncome: boolean;
}

/**
 * Text that is no date makes a Date whose number is NaN. It is turned into null here, so that
 * callers need to test for nothing else.
 */
function dateOf(value: unknown): Date | null {
  const date = new Date(textOf(value));
  return Number.isNaN(+date) ? null : date;
}

/**
 * Only a chart without points is refused; a point that lacks a label or figures is kept, with 0
 * for each missing figure. It can be opened when the card asks for transactions, both dates can be
 * read and at least one point has a key to look them up by.
 */
function readVisual(card: Doc): Visual | null {
  const points = listOf(card.points, (point) => ({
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
/**
 * A link needs both a title and a route. Routes into the chat itself are then left out, with or
 * without `/app` in front: `/app/assistant/chat?id=1` goes, while `/assistant/chats` stays, as the
 * word does not end after `chat`.
 */
export const readLinks = (list: unknown): readonly AnswerLink[] =>
  cards(list, ({ title, route }) =>
    textOf(title) && textOf(route) ? { title: textOf(title), route: textOf(route) } : null,
  ).filter(({ route }) => !/^\/(?:app\/)?assistant\/chat\b/.test(route));

/** A record that the assistant proposes to write down. */
export interface Draft {
  readonly type: string;
  readonly payload: Doc;
  readonly fields: readonly { readonly label: string; readonly value: string }[];
}
/**
 * The type alone decides whether there is a draft. Payload and fields are passed on without a
 * check of what they hold, so whoever uses the payload has to read it with care.
 */
export function readDraft(value: unknown): Draft | null {
  const { type, payload, fields } = docOf(value);
  if (!textOf(type)) return null;
  return {
    type: textOf(type),
    payload: docOf(payload),
    fields: listOf(fields, ({ label, value: held }) => ({ label: textOf(label), value: textOf(held) })),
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

/**
 * Emptiness travels upwards: an option without a key is dropped, then a question left without
 * options, then the whole card if no question remains or it has no id. An option without a name
 * shows its key. One that lists two record ids is marked as many; with one id or none it is not.
 */
export function readClarify(value: unknown): ClarifyCard | null {
  const card = docOf(value);
  const questions = cards(card.questions, ({ word, label, options }) => {
    const read = cards(options, ({ key, label: name, entityIds }) =>
      textOf(key)
        ? { key: textOf(key), label: textOf(name) || textOf(key), detail: '', isMany: textListOf(entityIds).length > 1 }
        : null,
    );
    return read.length > 0 ? { word: textOf(word), label: textOf(label), options: read } : null;
  });
  return textOf(card.id) && questions.length > 0 ? { id: textOf(card.id), note: textOf(card.note), questions } : null;
}

export interface ReadingsCard {
  readonly id: string;
  readonly prompt: string;
  readonly options: readonly Choice[];
}

/**
 * Brings readings into the same shape as the options of a question, with the code as key and the
 * preview as the line below. At most the first four that can be used are kept.
 */
export function readReadings(value: unknown): ReadingsCard | null {
  const card = docOf(value);
  const options = cards(card.options, ({ code, label, preview }) =>
    textOf(code)
      ? { key: textOf(code), label: textOf(label) || textOf(code), detail: textOf(preview), isMany: false }
      : null,
  ).slice(0, 4);
  return textOf(card.id) && options.length > 0 ? { id: textOf(card.id), prompt: textOf(card.prompt), options } : null;
}

export interface Driver {
  readonly label: string;
  /** In tomans, as everything in advice. */
  readonly amount: number;
  /**
   * Null unless above zero, so there is never a usual amount of 0 to compare with.
   */
  readonly usual: number | null;
  readonly note: string | null;
}

export interface StepAction {
  readonly kind: AssistantAdviceActionKind;
  readonly label: string | null;
  readonly draft: Draft | null;
  readonly route: string;
  readonly question: string;
}

export interface Step {
  /**
   * Counted from 1 after unusable steps are dropped and the list is cut to three, not taken from
   * the card: if the second of four has no title, the others become 1, 2 and 3.
   */
  readonly number: number;
  readonly title: string;
  /**
   * 0 when the card gives none or a negative one.
   */
  readonly effect: number;
  readonly effectText: string | null;
  readonly why: string | null;
  readonly tradeOff: string | null;
  readonly action: StepAction | null;
}

export interface Range {
  readonly low: number;
  readonly mid: number;
  readonly high: number;
  readonly unit: 'toman' | 'month' | 'day' | 'percent';
}

export interface Need {
  readonly key: string;
  readonly question: string;
  readonly type: AssistantNeedType;
  readonly options: readonly string[];
}

export interface Advice {
  readonly family: string;
  readonly code: string | null;
  readonly ref: string | null;
  readonly title: string;
  readonly direct: string | null;
  readonly recall: string | null;
  readonly explain: readonly string[];
  readonly drivers: readonly Driver[];
  readonly plan: readonly Step[];
  readonly isStale: boolean;
  readonly range: Range | null;
  readonly evidence: {
    readonly count: number;
    readonly period: string | null;
    readonly refs: readonly string[];
  } | null;
  readonly honesty: readonly string[];
  readonly needs: readonly Need[];
}

/**
 * 250 stays 250, while 0, -3 and what is no number all become null: `Math.max` lifts the negative
 * to 0, and `||` turns 0 into null.
 */
const above0 = (value: unknown) => Math.max(number(value), 0) || null;

/**
 * An action is kept only when it has what its own kind needs: a readable draft, a route within the
 * app, or a question. The other parts do not count, so a link with a broken draft still works.
 * When null comes back the step remains, just without an action.
 */
function readStepAction(value: unknown): StepAction | null {
  const { kind: given, label, draft: sent, route, question } = docOf(value);
  const kind = AssistantAdviceActionKind.find((known) => known === given);
  const draft = readDraft(sent);
  // Looked up by kind, so a kind added to `AssistantAdviceActionKind` needs its condition here.
  const isWhole = { draft: draft !== null, link: textOf(route).startsWith('/'), ask: textOf(question) !== '' };
  if (!kind || !isWhole[kind]) return null;
  return { kind, label: textOrNull(label), draft, route: textOf(route), question: textOf(question) };
}

const rangeUnits = ['toman', 'month', 'day', 'percent'] as const;

/**
 * Gives null when an end is missing, the unit is unknown, the ends are the wrong way round or the
 * card calls the range too wide. The middle always lies between the ends: for 10 to 30 a missing
 * one becomes 20, and a given 45 becomes 30.
 */
function readRange(value: unknown): Range | null {
  const { low, mid, high, unit: given, wide } = docOf(value);
  const [least, most] = [numberOrNull(low), numberOrNull(high)];
  const unit = rangeUnits.find((known) => known === given);
  if (least === null || most === null || !unit || least > most || wide === true) return null;
  const middle = numberOrNull(mid) ?? (least + most) / 2;
  return { low: least, mid: Math.min(Math.max(middle, least), most), high: most, unit };
}

/**
 * A count of 1 or more is believed, without its fraction. Otherwise the references are counted,
 * after they have been cut to ten: fourteen of them without a count give 10. With neither there is
 * no evidence.
 */
function readEvidence(value: unknown): Advice['evidence'] {
  const { count, period, refs } = docOf(value);
  const ids = textListOf(refs).slice(0, 10);
  const known = Math.trunc(number(count)) > 0 ? Math.trunc(number(count)) : ids.length;
  return known > 0 ? { count: known, period: textOrNull(period), refs: ids } : null;
}

/**
 * Reads every part on its own, so that a broken one costs only itself, and judges at the end
 * whether enough is left to show.
 */
export function readAdvice(value: unknown): Advice | null {
  const card = docOf(value);
  const advice: Advice = {
    family: textOf(card.family),
    code: textOrNull(card.code),
    ref: textOrNull(card.ref),
    title: textOf(card.title),
    direct: textOrNull(card.direct),
    recall: textOrNull(card.recall),
    explain: textListOf(card.explain),
    drivers: cards(card.drivers, ({ label, amount, usual, note }) =>
      textOf(label) && numberOrNull(amount) !== null
        ? { label: textOf(label), amount: number(amount), usual: above0(usual), note: textOrNull(note) }
        : null,
    ).slice(0, 5),
    plan: cards(card.plan, (step) =>
      textOf(step.title)
        ? {
            number: 0,
            title: textOf(step.title),
            effect: above0(step.effect) ?? 0,
            effectText: textOrNull(step.effectText),
            why: textOrNull(step.why),
            tradeOff: textOrNull(step.tradeOff),
            action: readStepAction(step.action),
          }
        : null,
    )
      .slice(0, 3)
      .map((step, index) => ({ ...step, number: index + 1 })),
    isStale: card.stale === true,
    range: readRange(card.range),
    evidence: readEvidence(card.evidence),
    honesty: textListOf(card.honesty).slice(0, 4),
    needs: cards(card.needs, ({ key, question, type: given, options }) => {
      const type = AssistantNeedType.find((known) => known === given);
      const choices = textListOf(options);
      // Only a question of the type `choice` needs options; the other types pass with an empty
      // list.
      if (!textOf(key) || !textOf(question) || !type || (type === 'choice' && choices.length === 0)) return null;
      return { key: textOf(key), question: textOf(question), type, options: choices };
    }).slice(0, 3),
  };
  // A title, a direct answer, or one explanation, driver or step is enough. Recall, range,
  // evidence, honesty and needs do not carry a card by themselves.
  const says = advice.title || advice.direct || advice.explain.length + advice.drivers.length + advice.plan.length > 0;
  return says ? advice : null;
}
