// The plan for the money of a month, as the server proposes it and as the person divides it. Amounts are in rials.
import { PlanLineKind, type PlanProgressStatus } from '#core/model/enums.ts';
import {
  docOf,
  isTrue,
  jsonMapOf,
  listIn,
  memberOf,
  parseDateOnly,
  roundedOrNull,
  roundedOrZero,
  textListOf,
  textOf,
  textOrNull,
} from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';

export interface PlanLine {
  readonly key: string;
  readonly kind: PlanLineKind;
  readonly title: string;
  /** As proposed. */
  readonly amount: number;
  readonly isApprox: boolean;
  readonly note: string | null;
  readonly items: readonly { readonly title: string; readonly amount: number }[];
}

/** By the key of the line. */
export type PlanAmounts = Readonly<Record<string, number>>;

export interface MonthPlan {
  readonly cycle: { readonly from: Date | null; readonly to: Date | null; readonly basis: string };
  readonly income: number;
  readonly incomeBasis: string;
  readonly lines: readonly PlanLine[];
  /** What the income lacks for what has to be paid and what is needed. */
  readonly shortfall: number;
  readonly honesty: readonly string[];
  /** In percent. */
  readonly dataAccuracy: number | null;
  /** Null until the person saved a division. */
  readonly saved: PlanAmounts | null;
  readonly isConfirmed: boolean;
}

const isGoalKey = (key: string) => key.startsWith('goal:') || key === 'emergency';
const kindOf = (kind: unknown, key: string): PlanLineKind =>
  PlanLineKind.find((known) => known === textOf(kind)) ?? (isGoalKey(key) ? 'goal' : 'essential');

function readLine(entry: unknown): PlanLine | never[] {
  const sent = docOf(entry);
  const key = textOf(sent.key);
  if (!key) return [];
  const items = listIn(sent.items).flatMap((item) => {
    const { title, amountRial } = docOf(item);
    return textOf(title) ? { title: textOf(title), amount: roundedOrZero(amountRial) } : [];
  });
  return {
    key,
    kind: kindOf(sent.kind, key),
    title: textOf(sent.title),
    amount: Math.max(roundedOrZero(sent.amountRial), 0),
    isApprox: isTrue(sent.approx),
    note: textOrNull(sent.note),
    items,
  };
}

function readSaved({ lines }: Doc): PlanAmounts {
  return Object.fromEntries(
    listIn(lines)
      .map(docOf)
      .map(({ key, amountRial }) => [textOf(key), roundedOrZero(amountRial)] as const)
      .filter(([key]) => key),
  );
}

/** Undefined for an answer without lines: it comes from a server that makes no plans yet. */
export function readMonthPlan(answer: unknown): MonthPlan | undefined {
  const sent = jsonMapOf(answer, 'lines');
  if (!('lines' in sent)) return;
  const [cycle, saved] = [docOf(sent.cycle), sent.saved];
  return {
    cycle: {
      from: parseDateOnly(cycle.from),
      to: parseDateOnly(cycle.to),
      basis: textOrNull(cycle.basis) ?? 'jalali_month',
    },
    income: roundedOrZero(sent.incomeRial),
    incomeBasis: textOrNull(sent.incomeBasis) ?? 'none',
    lines: listIn(sent.lines).flatMap(readLine),
    shortfall: roundedOrZero(sent.shortfallRial),
    honesty: textListOf(sent.honesty),
    dataAccuracy: roundedOrNull(sent.dataAccuracy),
    saved: isDoc(saved) ? readSaved(saved) : null,
    isConfirmed: isDoc(saved) && isTrue(saved.confirmed),
  };
}

export interface ProgressLine {
  readonly key: string;
  readonly title: string;
  readonly planned: number;
  readonly actual: number;
  readonly status: PlanProgressStatus;
}

export interface PlanProgress {
  /** 1 on the first day. */
  readonly day: number;
  readonly days: number;
  readonly lines: readonly ProgressLine[];
  /** An encouraging sentence. */
  readonly positive: string | null;
  readonly honesty: readonly string[];
}

const statuses: Readonly<Record<string, PlanProgressStatus>> = { behind: 'behind', over: 'over', done: 'done' };

export function readPlanProgress(answer: unknown): PlanProgress | undefined {
  const sent = jsonMapOf(answer, 'lines');
  if (!('lines' in sent)) return;
  const lines = listIn(sent.lines).flatMap((entry) => {
    const { key, title, planRial, actualRial, status } = docOf(entry);
    if (!textOf(key)) return [];
    const [planned, actual] = [planRial, actualRial].map(roundedOrZero) as [number, number];
    return {
      key: textOf(key),
      title: textOf(title),
      planned,
      actual,
      status: memberOf(statuses, textOf(status)) ?? 'onTrack',
    };
  });
  return {
    day: roundedOrZero(sent.dayOfCycle),
    days: roundedOrZero(sent.cycleDays),
    lines,
    positive: textOrNull(sent.positive),
    honesty: textListOf(sent.honesty),
  };
}

const idAfter = (start: string, { key }: Pick<PlanLine, 'key'>): string | undefined =>
  key.startsWith(start) ? key.slice(start.length) : undefined;

/** The goal that a line is about. */
export const goalIdOf = (line: Pick<PlanLine, 'key'>) => idAfter('goal:', line);

/** The category whose usual cost a line covers. */
export const categoryIdOf = (line: Pick<PlanLine, 'key'>) => idAfter('need:', line);
