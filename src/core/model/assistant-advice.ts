// Advice of the assistant: what drives the figures, what can be done about them, and how sure it is.
import { cards, type Draft, type Received, readDraft, type SentDraft } from './assistant-cards.ts';
import { AssistantAdviceActionKind, AssistantNeedType } from './enums.ts';
import { cutOr, docOf, numberOrNull, textListOf, textOf, textOrNull } from './json.ts';

/**
 * Readers don't rely on this shape: readAdvice leaves out a driver that has no label or no
 * readable amount.
 */
export interface SentDriver {
  readonly label: string;
  /** In tomans, as everything in advice. */
  readonly amount: number;
  readonly usual?: number;
  readonly note?: string;
}

/** Which of the others it has depends on its kind. */
interface SentStepAction {
  readonly kind: AssistantAdviceActionKind;
  readonly label?: string;
  readonly draft?: SentDraft;
  readonly route?: string;
  readonly question?: string;
}

/**
 * The number sent as n is never read: readAdvice counts the steps anew once the unreadable ones
 * are gone.
 */
export interface SentStep {
  readonly n: number;
  readonly title: string;
  readonly effect?: number;
  readonly effectText?: string;
  readonly why?: string;
  readonly tradeOff?: string;
  readonly action?: SentStepAction;
}

/**
 * Serves both as the type of a sent unit and as the list that readRange checks at run time, so a
 * unit added here is accepted in both.
 */
const rangeUnits = ['toman', 'month', 'day', 'percent'] as const;

interface SentRange {
  /** What is so much. */
  readonly of?: string;
  readonly low: number;
  readonly mid?: number;
  readonly high: number;
  readonly unit: (typeof rangeUnits)[number];
  /** Too uncertain to be shown. */
  readonly wide?: boolean;
}

interface SentEvidence {
  readonly count: number;
  readonly period: string;
  /** Ids of transactions. */
  readonly refs: readonly string[];
}

interface SentNeed {
  readonly key: string;
  readonly question: string;
  readonly type: AssistantNeedType;
  readonly options?: readonly string[];
}

export interface SentAdvice {
  readonly family: string;
  readonly code?: string;
  readonly ref?: string;
  readonly title: string;
  readonly direct?: string;
  readonly recall?: string;
  readonly explain: readonly string[];
  readonly drivers: readonly SentDriver[];
  readonly plan: readonly SentStep[];
  readonly stale?: boolean;
  readonly range?: SentRange;
  readonly evidence?: SentEvidence;
  readonly honesty: readonly string[];
  readonly needs?: readonly SentNeed[];
}

export interface Driver {
  readonly label: string;
  readonly amount: number;
  readonly usual: number | null;
  readonly note: string | null;
}

/**
 * Only the member that its kind calls for is sure to be filled. A route or question that was not
 * sent is an empty string here, while a missing label or draft is null.
 */
export interface StepAction {
  readonly kind: AssistantAdviceActionKind;
  readonly label: string | null;
  readonly draft: Draft | null;
  readonly route: string;
  readonly question: string;
}

export interface Step {
  readonly number: number;
  readonly title: string;
  /**
   * Is 0 when no effect above zero was sent, unlike the usual of a driver, which is then null.
   */
  readonly effect: number;
  readonly effectText: string | null;
  readonly why: string | null;
  readonly tradeOff: string | null;
  readonly action: StepAction | null;
}

/**
 * Has no "wide", because readRange gives null for a wide range and the mark would never be true
 * here.
 */
export type Range = Required<Omit<SentRange, 'wide'>>;

/**
 * Its options are an empty list when none were sent, which readAdvice allows for every type but
 * "choice".
 */
export type Need = Required<SentNeed>;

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
 * Zero, negative and unreadable values all end as null: -5 is raised to 0, and 0 falls through to
 * null, while 1200 stays 1200.
 */
const above0 = (value: unknown) => Math.max(numberOrNull(value) ?? 0, 0) || null;

/**
 * Null drops only the action: readAdvice keeps the step and its text without it.
 */
function readStepAction(value: unknown): StepAction | null {
  const { kind: given, label, draft: sent, route, question }: Received<SentStepAction> = docOf(value);
  const kind = AssistantAdviceActionKind.find((known) => known === given);
  const draft = readDraft(sent);
  // What each kind can't do without: a draft that could be read, a route beginning with "/", or a
  // question with words. A link to "https:…" therefore fails. A new kind needs its own entry here,
  // or its actions are all dropped.
  const isWhole = { draft: draft !== null, link: textOf(route).startsWith('/'), ask: textOf(question) !== '' };
  if (!kind || !isWhole[kind]) return null;
  return { kind, label: textOrNull(label), draft, route: textOf(route), question: textOf(question) };
}

function readRange(value: unknown): Range | null {
  const { of, low, mid, high, unit: given, wide }: Received<SentRange> = docOf(value);
  const [least, most] = [numberOrNull(low), numberOrNull(high)];
  const unit = rangeUnits.find((known) => known === given);
  // Reversed bounds drop the range instead of being swapped; equal ones are kept.
  if (least === null || most === null || !unit || least > most || wide === true) return null;
  // Without a middle of its own the range takes the halfway point: 10 to 30 gives 20. One that
  // lies outside is moved to the nearer bound, so 45 becomes 30, and low ≤ mid ≤ high holds for
  // whoever draws it.
  const middle = numberOrNull(mid) ?? (least + most) / 2;
  return { of: textOf(of), low: least, mid: Math.min(Math.max(middle, least), most), high: most, unit };
}

/**
 * A count above zero wins over the number of ids, which are cut to ten. A count of 37 with 12 ids
 * gives 37 and ten ids; without the count it gives 10. With neither there is no evidence.
 */
function readEvidence(value: unknown): Advice['evidence'] {
  const { count, period, refs }: Received<SentEvidence> = docOf(value);
  const ids = textListOf(refs).slice(0, 10);
  const told = cutOr(count);
  const known = told > 0 ? told : ids.length;
  return known > 0 ? { count: known, period: textOrNull(period), refs: ids } : null;
}

/**
 * Reads each part on its own, so that one bad part costs only itself. Lists of cards are cut after
 * the unreadable ones are dropped, so a bad card takes no place from a good one. Steps are
 * numbered last: if the second of three has no title, the third becomes number 2.
 */
export function readAdvice(value: unknown): Advice | null {
  const card: Received<SentAdvice> = docOf(value);
  const advice: Advice = {
    family: textOf(card.family),
    code: textOrNull(card.code),
    ref: textOrNull(card.ref),
    title: textOf(card.title),
    direct: textOrNull(card.direct),
    recall: textOrNull(card.recall),
    explain: textListOf(card.explain),
    drivers: cards(card.drivers, ({ label, amount: given, usual, note }: Received<SentDriver>) => {
      const amount = numberOrNull(given);
      // The amount is compared with null because a driver of 0 is still a driver.
      if (!textOf(label) || amount === null) return null;
      return { label: textOf(label), amount, usual: above0(usual), note: textOrNull(note) };
    }).slice(0, 5),
    plan: cards(card.plan, (step: Received<SentStep>) =>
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
    needs: cards(card.needs, ({ key, question, type: given, options }: Received<SentNeed>) => {
      const type = AssistantNeedType.find((known) => known === given);
      const choices = textListOf(options);
      // A choice with nothing to choose from could not be answered, so it is dropped.
      if (!textOf(key) || !textOf(question) || !type || (type === 'choice' && choices.length === 0)) return null;
      return { key: textOf(key), question: textOf(question), type, options: choices };
    }).slice(0, 3),
  };
  // A title, a direct answer, an explanation, a driver or a step is enough. Range, evidence,
  // honesty and needs don't count: advice with these alone is null.
  const says = advice.title || advice.direct || advice.explain.length + advice.drivers.length + advice.plan.length > 0;
  return says ? advice : null;
}
