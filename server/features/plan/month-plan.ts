// Divides the income of a cycle: what has to be paid, what the household needs, what it saves for, and what stays free.
import { within } from '#core/model/advice/compare.ts';
import type { Plan } from '#core/model/advice/plan.ts';
import type { Obligation, PayableKind } from '#core/model/advice/to-pay.ts';
import type { PlanLineKind } from '#core/model/enums.ts';
import { goalOrder, isOpenGoal, plannedMonthly } from '#core/model/goals/goal.ts';
import { askedMonthly, standingOf } from '#core/model/goals/pace.ts';
import { costOf, signOf } from '#core/model/goals/value.ts';
import { addJalaliMonths, isoDateText } from '#core/model/jalali.ts';
import { docOf, roundedOrZero, textOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { isInCycle, type PlanCycle, spanOfCycle } from '#core/model/plan/cycle.ts';
import { type CategorySum, sumsOf, usualSums } from '#core/model/plan/spending.ts';
import { roundDown, roundUp, splitIncome } from '#core/model/plan/split.ts';
import type { Doc } from '#core/model/record.ts';
import type { HadafVariz } from '#core/model/records/hadaf.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import type { KnownGoal } from '#server/features/goals/goals.ts';
import type { Basis } from './basis.ts';

export interface PlanLine {
  readonly key: string;
  readonly kind: PlanLineKind;
  readonly title: string;
  /** What the server proposes. */
  readonly proposed: number;
  /** What the person decided, else what is proposed. */
  readonly rials: number;
  /** What was paid, spent or put in since the cycle began. */
  readonly actual: number;
  /** Something of it is still to be paid, also from money that was there before. */
  readonly isOpen?: boolean;
  readonly isEstimate?: boolean;
  /** A goal that will miss its day. */
  readonly isLate?: boolean;
  /** A month after the goal last got something in an earlier cycle; without that it is not late. */
  readonly awaitedOn?: Date | undefined;
  readonly note?: string | undefined;
  readonly items?: readonly { readonly title: string; readonly rials: number }[];
}

/** By the key of the line. Each is changed by itself. */
export type PlanAmounts = Readonly<Record<string, number>>;
export const PlanAmounts = {
  fields: {},
  together: [],
  read: (amounts: unknown) => amounts as PlanAmounts,
  body: (amounts: PlanAmounts): Doc => amounts,
};

/** The person's own division, for one cycle. */
export interface SavedPlan {
  readonly amounts: PlanAmounts;
  readonly isConfirmed: boolean;
}

export interface MonthPlan {
  readonly cycle: PlanCycle;
  readonly income: number;
  /** From so many finished months the income is known. */
  readonly monthsKnown: number;
  readonly lines: readonly PlanLine[];
  readonly shortfall: number;
  readonly saved: SavedPlan | undefined;
}

export const goalKey = (goalId: string) => `goal:${goalId}`;
const savedPlanName = ({ from }: PlanCycle) => `plan ${isoDateText(from)}`;

/** Under this name the division of the present cycle is kept. */
export const savedPlanNameNow = ({ advice }: Basis) => savedPlanName(advice.plan.cycle);

export function savedPlan({ settingOf }: Pick<Basis, 'settingOf'>, cycle: PlanCycle): SavedPlan | undefined {
  const held = settingOf(savedPlanName(cycle));
  return held === undefined ? undefined : (held as SavedPlan);
}

export function monthPlanOf(basis: Basis): MonthPlan {
  const { t, advice, money } = basis;
  const { cycle, obligations, dues, covered, coveredPaid, isIncomeKnown, isMeasured, left } = advice.plan;
  const obliged = dues - covered;
  const income = isIncomeKnown ? roundDown(advice.plan.income) : 0;
  const needs = needsIn(basis);
  const goals = goalWishes(basis, cycle);
  const {
    essentials,
    goals: forGoals,
    shortfall,
  } = splitIncome({
    income,
    obligations: obliged,
    essentials: needs.map(({ rials }) => rials),
    goals: goals.map(({ rials }) => rials),
  });

  const saved = savedPlan(basis, cycle);
  const decided = (key: string, proposed: number) => ({ key, rials: saved?.amounts[key] ?? proposed, proposed });
  const taken: readonly PlanLine[] = [
    ...(dues > 0 ? [obligationLine(t, obligations, { covered, coveredPaid })] : []),
    ...needs.map(({ category, rials, actual }, index): PlanLine => {
      const amounts = decided(`need:${category.id}`, essentials[index]!);
      const usual = money.ofRials(roundDown(rials));
      const note =
        essentials[index]! < roundDown(rials)
          ? t(
              `معمولاً ${usual}؛ درآمد این دوره به همه‌اش نمی‌رسد`,
              `Usually ${usual}; this cycle’s income doesn’t reach that far`,
              `عادةً ${usual}؛ ودخل هذه الدورة لا يكفي لذلك كله`,
            )
          : undefined;
      return { ...amounts, kind: 'essential', title: category.name, actual, isEstimate: true, note };
    }),
    ...goals.map(({ goal, deposited, isLate, awaitedOn, note }, index): PlanLine => {
      const amounts = decided(goalKey(goal.id), forGoals[index]!);
      return { ...amounts, kind: 'goal', title: goal.onvan, actual: deposited, isLate, awaitedOn, note };
    }),
  ];
  const free = Math.max(income - taken.reduce((sum, { rials }) => sum + rials, 0), 0);
  const rest = {
    key: 'free',
    kind: 'free',
    title: t('آزاد', 'Left to spend', 'المتبقي للإنفاق'),
    proposed: free,
    rials: free,
    actual: 0,
  } as const;
  return {
    cycle,
    income,
    monthsKnown: advice.toldMonths.length,
    lines: income > 0 ? [...taken, rest] : taken,
    // While something of it is left, nobody says that the income is short.
    shortfall: isMeasured && left <= 0 ? shortfall : 0,
    saved,
  };
}

interface Need extends CategorySum {
  /** What was spent on it since the cycle began. */
  readonly actual: number;
}

/** What the needs cost in a usual month, the dearest first. */
function needsIn({ categories, advice }: Basis): readonly Need[] {
  const { movements, toldMonths, plan } = advice;
  const usual = usualSums(toldMonths.map((month) => sumsOf(within(movements, month), categories)));
  const now = sumsOf(within(movements, spanOfCycle(plan.cycle)), categories).filter(({ isNeed }) => isNeed);
  return usual
    .filter(({ isNeed }) => isNeed)
    .map((need) => ({ ...need, actual: now.find(({ category }) => category === need.category)?.rials ?? 0 }));
}

const unnamed: Readonly<Record<PayableKind, TextTriple>> = {
  aghsat: ['قسط', 'Installment', 'قسط'],
  chek: ['چک', 'Cheque', 'شيك'],
  recurring: ['پرداخت تکراری', 'Recurring payment', 'دفعة متكررة'],
  talab: ['بدهی', 'Debt', 'دين'],
  buildingCharge: ['شارژ ساختمان', 'Building charge', 'رسوم المبنى'],
  dong: ['سهم دنگ', 'Shared bills', 'حصتي من الفواتير'],
};

/** @param covered what the money pays that was there before the cycle began */
const obligationLine = (
  t: Texts,
  obligations: readonly Obligation[],
  { covered, coveredPaid }: Pick<Plan, 'covered' | 'coveredPaid'>,
): PlanLine => {
  const sumOf = (field: 'rials' | 'paid', without: number) =>
    Math.max(obligations.reduce((sum, obligation) => sum + obligation[field], 0) - without, 0);
  const fromBefore = { title: t('از پولی که از پیش بود', 'From money that was there before', 'من مال كان لديك قبلًا') };
  return {
    key: 'obligations',
    kind: 'obligation',
    title: t('تعهدها', 'Obligations', 'الالتزامات'),
    proposed: sumOf('rials', covered),
    rials: sumOf('rials', covered),
    actual: sumOf('paid', coveredPaid),
    isOpen: obligations.some(({ rials, paid }) => paid < rials),
    items: [
      ...obligations.map(({ kind, name, rials }) => ({ title: name || t(...unnamed[kind]), rials })),
      ...(covered > 0 ? [{ ...fromBefore, rials: -covered }] : []),
    ],
  };
};

interface GoalWish {
  readonly goal: KnownGoal['goal'];
  readonly rials: number;
  readonly deposited: number;
  readonly isLate: boolean;
  readonly awaitedOn: Date | undefined;
  readonly note: string | undefined;
}

/** What each open goal asks for in this cycle: its plan, else what its deadline needs; never more than it lacks. */
function goalWishes(basis: Basis, cycle: PlanCycle): readonly GoalWish[] {
  const { now, t, advice } = basis;
  return goalsFor(basis, now)
    .filter(({ goal }) => isOpenGoal(goal))
    .sort((a, b) => goalOrder(a.goal, b.goal))
    .flatMap(({ goal, value, deposits, paceWith }) => {
      const deposited = depositedIn(deposits, (when) => isInCycle(cycle, when));
      if (value.isPriced && value.remaining <= 0 && deposited <= 0) return [];
      const pace = paceWith();
      const wanted = askedMonthly(goal, pace) * (plannedMonthly(goal) > 0 ? 1 : advice.plan.partForDeadlines);
      const lacking = value.isPriced ? value.remaining + deposited : wanted;
      const note = wanted
        ? undefined
        : t('هنوز برنامه‌ی ماهانه ندارد', 'It has no monthly plan yet', 'لا خطة شهرية له بعد');
      const last = deposits.findLast((deposit) => signOf(deposit) > 0 && +new Date(deposit.tarikh) < +cycle.from);
      const awaitedOn = last && addJalaliMonths(new Date(last.tarikh), 1);
      const isLate = standingOf(value, pace) === 'behind';
      return { goal, rials: roundUp(Math.min(wanted, lacking)), deposited, isLate, awaitedOn, note };
    });
}

/** What the household itself put in on those days less what it took out, in rials: a friend's share is no saving of its own. */
export const depositedIn = (deposits: readonly HadafVariz[], isWithin: (when: string) => boolean): number =>
  Math.max(
    deposits
      .filter(({ tarikh, contributorId }) => !contributorId && isWithin(tarikh))
      .reduce((sum, deposit) => sum + costOf(deposit), 0),
    0,
  );

/** What a device sends: the lines that one may move. Undefined for what nobody can read. */
export function readAllocations({ lines }: MonthPlan, sent: unknown): PlanAmounts | undefined {
  if (!Array.isArray(sent)) return;
  const amounts: Record<string, number> = {};
  for (const entry of sent) {
    const { key, amountRial } = docOf(entry);
    const rials = roundedOrZero(amountRial);
    if (rials < 0) return;
    const line = lines.find((held) => held.key === textOf(key));
    // What was deleted meanwhile needs no money any more.
    if (line?.kind === 'essential' || line?.kind === 'goal') amounts[line.key] = rials;
  }
  return amounts;
}
