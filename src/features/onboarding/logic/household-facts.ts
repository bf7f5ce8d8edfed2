// What the app would like to know about a household, each question only when the earlier answers make it sensible.
export type FactKey =
  | 'housing_status'
  | 'ejare_amount'
  | 'rahn_amount'
  | 'household_role'
  | 'household_size'
  | 'income_source'
  | 'payday_day';

export type Facts = Readonly<Partial<Record<FactKey, unknown>>>;

const withoutPayday: readonly unknown[] = ['freelancer', 'business', 'student_none'];

/** In the order of asking: whether the question is still open. */
const openQuestions = {
  housing: (facts: Facts) => !('housing_status' in facts || 'ejare_amount' in facts),
  rent: (facts: Facts) => facts.housing_status === 'tenant' && !('ejare_amount' in facts),
  role: (facts: Facts) => !('household_role' in facts || 'household_size' in facts),
  householdSize: (facts: Facts) => facts.household_role === 'head' && !('household_size' in facts),
  income: (facts: Facts) => !('income_source' in facts),
  payday: (facts: Facts) => !('payday_day' in facts || withoutPayday.includes(facts.income_source)),
};
export type FactsQuestion = keyof typeof openQuestions;

const questions = Object.keys(openQuestions) as readonly FactsQuestion[];

export const nextFactQuestion = (facts: Facts, current?: FactsQuestion): FactsQuestion | undefined =>
  questions.slice(current ? questions.indexOf(current) + 1 : 0).find((question) => openQuestions[question](facts));
