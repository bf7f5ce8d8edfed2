// Goals that the household's own figures suggest: something for a bad month, a heavy due, a habit of saving.

import type { AverageMonth } from '#core/model/advice/average-month.ts';
import type { HadafSuggestionKind } from '#core/model/enums.ts';
import { isOpenGoal, plannedMonthly } from '#core/model/goals/goal.ts';
import type { GoalValue } from '#core/model/goals/value.ts';
import type { When } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { amountText } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { roundAway } from '#core/model/round.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

export interface GoalSuggestion {
  readonly kind: HadafSuggestionKind;
  /** In rials. */
  readonly target: number;
  /** What a month could bring, in rials; 0 when nothing is left of it. */
  readonly monthly: number;
  readonly months: number | null;
}

/** By these a suggestion that was waved away is remembered. */
export const suggestionKeys: Readonly<Record<HadafSuggestionKind, string>> = {
  emergencyFund: 'emergency-fund',
  settleHeavyDue: 'settle-heavy-due',
  monthlySaving: 'monthly-saving',
};

export const suggestionTitles: Readonly<Record<HadafSuggestionKind, TextTriple>> = {
  emergencyFund: ['صندوق اضطراری', 'Emergency fund', 'صندوق الطوارئ'],
  settleHeavyDue: ['تسویه‌ی سررسید سنگین', 'Settle a heavy due', 'تسوية استحقاق كبير'],
  monthlySaving: ['پس‌انداز ماهانه', 'Monthly saving', 'ادخار شهري'],
};

/** In whatever language it was made. */
const emergencyWords = ['اضطراری', 'emergency', 'طوارئ'].map(normalizeForSearch);
const isForEmergencies = ({ onvan }: Hadaf) => emergencyWords.some((word) => normalizeForSearch(onvan).includes(word));

/** What each month has to bring for the deadline, in rials; 0 without one. */
function monthlyNeed({ tarikhHadaf }: Hadaf, { remaining }: GoalValue, today: When): number {
  if (!tarikhHadaf) return 0;
  const [deadline, now] = [new Date(tarikhHadaf), new Date(today)];
  const months = (deadline.getFullYear() - now.getFullYear()) * 12 + deadline.getMonth() - now.getMonth();
  return remaining / Math.max(months, 1);
}

const monthsOfExpenses = 3;
const monthsOfSaving = 6;
/** Nobody saves for one thing any longer, in months. */
const longest = 120;

interface Household {
  readonly goals: readonly Hadaf[];
  readonly figuresOf: (goal: Hadaf) => GoalValue;
  readonly month: AverageMonth;
  /** The largest amount that the household has to pay soon, in rials; 0 without one. */
  readonly heavyDue: number;
}

export function goalSuggestions(
  { goals, figuresOf, month, heavyDue }: Household,
  today: When,
): readonly GoalSuggestion[] {
  const open = goals.filter(isOpenGoal);
  // What other goals take already is not there for a new one.
  const planned = open.reduce((sum, goal) => sum + plannedMonthly(goal), 0);
  const left = Math.max(month.saving - planned, 0);
  const suggest = (kind: HadafSuggestionKind, target: number, monthly: number): GoalSuggestion =>
    monthly > 0 && target <= monthly * longest
      ? { kind, target, monthly, months: Math.ceil(target / monthly) }
      : { kind, target, monthly: 0, months: null };
  const saving = left * 0.3;
  const isSavingAlready = open.some((goal) => monthlyNeed(goal, figuresOf(goal), today) >= saving);
  return [
    ...(month.expense > 0 && !open.some(isForEmergencies)
      ? [suggest('emergencyFund', month.expense * monthsOfExpenses, left / 2)]
      : []),
    ...(heavyDue > 0 && left < heavyDue ? [suggest('settleHeavyDue', heavyDue, left)] : []),
    ...(left > 0 && !isSavingAlready ? [suggest('monthlySaving', left * monthsOfSaving, saving)] : []),
  ];
}

/** With what the form of a goal begins. */
export const draftOfSuggestion = ({ target }: GoalSuggestion, onvan: string): Partial<Hadaf> => ({
  onvan,
  vahedType: 'toman',
  meghdar: amountText(roundAway(target / 10)),
});
