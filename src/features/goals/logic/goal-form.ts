// What the form of a goal holds, and the goal that it makes.
import { plannedMonthly } from '#core/model/goals/goal.ts';
import { isMoneyUnit, isSameUnit, type Unit } from '#core/model/goals/units.ts';
import { readAmount } from '#core/model/money.ts';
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
  readonly reminderDays: readonly string[];
}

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

/** @param draft what is known of the goal already */
export function newGoalForm(draft: Partial<Hadaf> = {}, reminderDay: string | null = null): GoalForm {
  const form = formOfGoal({ ...Hadaf.read({ id: '', vahedType: 'toman' }), ...draft });
  return form.reminderDays.length > 0 || !reminderDay ? form : { ...form, reminderDays: [reminderDay] };
}

/** The amount stays as typed, as far as the unit has decimals. What was meant each month was money: it goes with the unit. */
export function withUnit(form: GoalForm, unit: Unit, decimals: number): GoalForm {
  const amountText = decimals > 0 ? form.amountText : form.amountText.replace(/\..*$/, '');
  const next = { ...form, unit, amountText };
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
  const hadPlan = plannedMonthly(held) > 0;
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
    yadavariRuzha: sortedDays(form.reminderDays),
    mahaneBarname: filled(form.monthlyText) || (hadPlan ? '0' : null),
    // The price of tomans says nothing of gold: what was measured by it begins anew.
    ...(!isSameUnit(form.unit, held) && unknownPrice),
    ...(anchorId !== held.langarDaraeiTypeId && unknownAnchorPrice),
  };
}
