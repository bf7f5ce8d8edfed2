/*
 * Plays whole households through nextFactQuestion and checks which questions come up, and in what
 * order. Each round passes the question just asked, so the walk goes forward even when no answer
 * was given.
 */
import { expect, test } from 'vitest';
import { type Facts, type FactsQuestion, nextFactQuestion } from './household-facts.ts';

/** The questions a household meets that gives these answers one after another. */
function asked(known: Facts, answers: Facts): readonly FactsQuestion[] {
  const questions: FactsQuestion[] = [];
  const facts: Record<string, unknown> = { ...known };
  // Only answers that steer later questions are written back; rent, size and payday have no key
  // here and count as skipped.
  const keys: Partial<Record<FactsQuestion, keyof Facts>> = {
    housing: 'housing_status',
    role: 'household_role',
    income: 'income_source',
  };
  for (let next = nextFactQuestion(facts); next; next = nextFactQuestion(facts, next)) {
    questions.push(next);
    const key = keys[next];
    if (key && key in answers) facts[key] = answers[key];
  }
  return questions;
}

// Skipping the income still leads to payday, as only certain known sources rule it out.
test.each<[string, Facts, Facts, FactsQuestion[]]>([
  [
    'a renting family on a salary',
    {},
    { housing_status: 'tenant', household_role: 'head', income_source: 'salaried' },
    ['housing', 'rent', 'role', 'householdSize', 'income', 'payday'],
  ],
  [
    'a single owner without a boss',
    {},
    { housing_status: 'owner', household_role: 'single', income_source: 'freelancer' },
    ['housing', 'role', 'income'],
  ],
  ['who skips everything', {}, {}, ['housing', 'role', 'income', 'payday']],
  [
    'whose rent and size are known',
    { ejare_amount: 9e6, household_size: 3 },
    { income_source: 'student_none' },
    ['income'],
  ],
])('%s', (_, known, answers, questions) => {
  expect(asked(known, answers)).toEqual(questions);
});
