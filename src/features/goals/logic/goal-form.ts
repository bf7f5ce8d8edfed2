// What the form of a goal holds, and the goal that it makes.
import { isMoneyUnit, isSameUnit, moneyInRials, type Unit } from '#core/model/goals/units.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { sortedDays } from './reminder-days.ts';

export interface GoalForm {
  readonly title: string;
  /** Empty for none. */
  readonly icon: string;
  readonly amountText: string;
  readonly unit: Unit;
  /** The type of asset against which a goal in money measures inflation. */
  readonly anchorId: string | null;
  readonly deadline: Date | null;
  readonly monthlyText: string;
  readonly notes: string;
  /** Null while the person has chosen none for a new goal. */
  readonly reminderDays: readonly string[] | null;
}

type GoalFormWithDays = GoalForm & { readonly reminderDays: readonly string[] };

const filled = (amount: string | null) => (readAmount(amount) > 0 ? amount! : '');

export const formOfGoal = (goal: Hadaf): GoalForm => ({
  title: goal.onvan,
  icon: goal.icon,
  amountText: filled(goal.meghdar),
  unit: { vahedType: goal.vahedType, vahedId: goal.vahedId },
  anchorId: goal.langarDaraeiTypeId,
  deadline: goal.tarikhHadaf ? new Date(goal.tarikhHadaf) : null,
  monthlyText: filled(goal.mahaneBarname),
  notes: goal.description ?? '',
  reminderDays: goal.yadavariRuzha,
});

/**
 * @param draft what is known of the goal already
 * @param countsInRials drafts are in tomans: whoever counts in rials would type ten times what was meant
 */
export function newGoalForm(draft: Partial<Hadaf> = {}, countsInRials = false): GoalForm {
  const drafted = formOfGoal({ ...Hadaf.read({ id: '', vahedType: 'toman' }), ...draft });
  const form = countsInRials && drafted.unit.vahedType === 'toman' ? inRials(drafted) : drafted;
  return { ...form, reminderDays: draft.yadavariRuzha?.length ? draft.yadavariRuzha : null };
}

/** A new goal is remembered on the day after payday, unless the person chooses otherwise. */
export const withReminder = (form: GoalForm, usualDay: string | null): GoalFormWithDays => ({
  ...form,
  reminderDays: form.reminderDays ?? (usualDay ? [usualDay] : []),
});

function inRials(form: GoalForm): GoalForm {
  const rialsOf = (amount: string) => amount && amountText(moneyInRials(amount, form.unit));
  return {
    ...form,
    unit: { vahedType: 'rial', vahedId: null },
    amountText: rialsOf(form.amountText),
    monthlyText: rialsOf(form.monthlyText),
  };
}

/** Without a fraction where the unit has none. */
export const fittingAmount = (amountText: string, decimals: number): string =>
  decimals > 0 ? amountText : amountText.replace(/\..*$/, '');

/** The amount stays as typed, as far as the unit has decimals. What was meant each month was money: it goes with the unit. */
export function withUnit(form: GoalForm, unit: Unit, decimals: number): GoalForm {
  const next = { ...form, unit, amountText: fittingAmount(form.amountText, decimals) };
  return isMoneyUnit(unit) ? next : { ...next, anchorId: null, monthlyText: '' };
}

export const missingInGoal = ({ title, amountText, unit }: GoalForm) => ({
  title: !title.trim(),
  amount: !(readAmount(amountText) > 0),
  unit: !isMoneyUnit(unit) && !unit.vahedId,
});

const unknownPrice = { vahedGheymat: '0', vahedGheymatAt: null, vahedGheymatAvalie: '0' };
const unknownAnchorPrice = { langarGheymat: '0', langarGheymatAvalie: '0' };

/** @param held the goal that the form was opened with, or an empty one */
export function goalOfForm(form: GoalForm, held: Hadaf): Hadaf {
  const { vahedType, vahedId } = form.unit;
  const anchorId = isMoneyUnit(form.unit) ? form.anchorId : null;
  return {
    ...held,
    onvan: form.title.trim(),
    description: form.notes.trim() || null,
    icon: form.icon,
    vahedType,
    vahedId: isMoneyUnit(form.unit) ? null : vahedId,
    meghdar: form.amountText,
    langarDaraeiTypeId: anchorId,
    tarikhHadaf: form.deadline?.toISOString() ?? null,
    yadavariRuzha: sortedDays(form.reminderDays ?? []),
    // Whoever leaves it empty says nothing about a plan that another phone sets meanwhile.
    mahaneBarname: filled(form.monthlyText) || (filled(held.mahaneBarname) ? '0' : held.mahaneBarname),
    // The price of tomans says nothing of gold: what was measured by it begins anew.
    ...(!isSameUnit(form.unit, held) && unknownPrice),
    ...(anchorId !== held.langarDaraeiTypeId && unknownAnchorPrice),
  };
}
