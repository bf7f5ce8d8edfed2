// Goals, cheques and installment plans that somebody has to look at, and those that the person set aside.
import { atom } from 'jotai';
import { now } from '#core/platform/phone.ts';
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';
import { hiddenQuestionsProvider, overdueKey } from '#core/state/hidden-questions.ts';
import { collections } from '#core/storage/index.ts';
import { isChequeOverdue } from '../logic/cheques.ts';
import { needsMonthlyPlan } from '../logic/goal-plan.ts';
import { needsSetup } from '../logic/installment-setup.ts';

/** Setting each adds one. */
export const declinedGoalPlansProvider = declinedSuggestions('hadaf.plan');
/**
 * Keyed apart from the goal plans, so declining one kind leaves the other alone.
 */
export const declinedInstallmentSetupsProvider = declinedSuggestions('aghsat.setup');

/**
 * Follows both the goals and the declined ids, so a goal drops out as soon as it gets a monthly
 * amount or is declined. A list that is not there yet counts as empty.
 */
export const goalsWithoutPlanProvider = atom((get) => {
  const declined = get(declinedGoalPlansProvider);
  return (get(collections.hadaf.listProvider) ?? []).filter((goal) => needsMonthlyPlan(goal) && !declined.has(goal.id));
});

/**
 * Plans that are settled or owed to the person are already ruled out by needsSetup.
 */
export const installmentsToSetUpProvider = atom((get) => {
  const declined = get(declinedInstallmentSetupsProvider);
  return (get(collections.aghsat.listProvider) ?? []).filter((plan) => needsSetup(plan) && !declined.has(plan.id));
});

/**
 * The key for hiding takes in the due date as well as the id, so what is hidden is the question
 * about this cheque on that date.
 */
export const overdueChequesProvider = atom((get) => {
  const isHidden = get(hiddenQuestionsProvider);
  const today = new Date(now());
  return (get(collections.chek.listProvider) ?? []).filter(
    (cheque) => isChequeOverdue(cheque, today) && !isHidden(overdueKey('chek', cheque.id, cheque.tarikhSarRasid)),
  );
});
