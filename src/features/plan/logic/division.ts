// How the person divides the money: what was changed and not saved yet, what is left, and by which steps it moves.
import type { PlanLine } from '#core/model/plan/month-answer.ts';
import type { MonthPlan, PlanAmounts } from './month-plan.ts';

/** Before the person changed anything now. */
const heldAmount = ({ saved }: MonthPlan, { key, amountRial }: PlanLine): number =>
  saved && Object.hasOwn(saved, key) ? saved[key]! : amountRial;

export const amountOfLine = (plan: MonthPlan, edits: PlanAmounts, line: PlanLine): number =>
  edits[line.key] ?? heldAmount(plan, line);

export const canMove = ({ kind }: PlanLine): boolean => kind === 'goal' || kind === 'essential';

export interface Rest {
  /** What no line takes. */
  readonly free: number;
  /** By how much the lines exceed the income. */
  readonly over: number;
}

export function restOf(plan: MonthPlan, edits: PlanAmounts): Rest {
  const taken = plan.lines
    .filter(({ kind }) => kind !== 'free')
    .reduce((sum, line) => sum + amountOfLine(plan, edits, line), 0);
  const rest = plan.incomeRial - taken;
  return { free: Math.max(rest, 0), over: Math.max(-rest, 0) };
}

/** What is set back to how it was is no edit any more. */
export function withEdit(plan: MonthPlan, edits: PlanAmounts, line: PlanLine, amount: number): PlanAmounts {
  const { [line.key]: _, ...others } = edits;
  return amount === heldAmount(plan, line) ? others : { ...others, [line.key]: amount };
}

export const amountsOf = (plan: MonthPlan, edits: PlanAmounts): PlanAmounts =>
  Object.fromEntries(plan.lines.filter(canMove).map((line) => [line.key, amountOfLine(plan, edits, line)]));

const leastStep = 100_000;

/** About a fiftieth of the income, as a round amount. */
export function planStepOf(income: number): number {
  const wanted = income / 50;
  if (wanted <= leastStep) return leastStep;
  const power = 10 ** Math.floor(Math.log10(wanted));
  return [1, 2, 5, 10].map((factor) => factor * power).find((step) => step >= wanted)!;
}
