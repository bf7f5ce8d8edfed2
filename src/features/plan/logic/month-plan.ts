// The plan for the money of a month, as the server proposes it and as the person divides it. Amounts are in rials.
import { jsonMapOf, parseDateOnly } from '#core/model/json.ts';
import { MonthAnswer, type PlanLine, PlanProgress } from '#core/model/plan/month-answer.ts';

/** By the key of the line. */
export type PlanAmounts = Readonly<Record<string, number>>;

export interface MonthPlan extends Omit<MonthAnswer, 'cycle' | 'saved'> {
  readonly cycle: { readonly from: Date | null; readonly to: Date | null; readonly basis: string };
  /** Null until the person saved a division. */
  readonly saved: PlanAmounts | null;
  readonly isConfirmed: boolean;
}

/** Undefined for an answer without lines: it comes from a server that makes no plans yet. */
export function readMonthPlan(answer: unknown): MonthPlan | undefined {
  const sent = jsonMapOf(answer, 'lines');
  if (!('lines' in sent)) return;
  const { cycle, saved, ...plan } = MonthAnswer.read(sent);
  return {
    ...plan,
    cycle: { from: parseDateOnly(cycle.from), to: parseDateOnly(cycle.to), basis: cycle.basis },
    saved: saved && Object.fromEntries(saved.lines.map(({ key, amountRial }) => [key, amountRial])),
    isConfirmed: saved?.confirmed ?? false,
  };
}

export function readPlanProgress(answer: unknown): PlanProgress | undefined {
  const sent = jsonMapOf(answer, 'lines');
  return 'lines' in sent ? PlanProgress.read(sent) : undefined;
}

const idAfter = (start: string, { key }: Pick<PlanLine, 'key'>): string | undefined =>
  key.startsWith(start) ? key.slice(start.length) : undefined;

/** The goal that a line is about. */
export const goalIdOf = (line: Pick<PlanLine, 'key'>) => idAfter('goal:', line);

/** The category whose usual cost a line covers. */
export const categoryIdOf = (line: Pick<PlanLine, 'key'>) => idAfter('need:', line);
