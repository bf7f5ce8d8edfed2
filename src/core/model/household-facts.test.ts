/*
 * Checks which questions a household is asked, and which facts must be told after a change. The
 * first table runs a helper that feeds each answer back into the facts before it looks for the
 * next question, so an early answer decides what follows. The second lays a change over one fixed
 * renting household and compares the facts that come out.
 */
import { expect, test } from 'vitest';
import { changedFacts, type Facts, type FactsQuestion, nextFactQuestion } from './household-facts.ts';

/** The questions a household meets that gives these answers one after another. */
function asked(known: Facts, answers: Facts): readonly FactsQuestion[] {
  const questions: FactsQuestion[] = [];
  const facts: Record<string, unknown> = { ...known };
  // Rent, householdSize and payday have no entry, so they are asked but stay unanswered.
  const keys: Partial<Record<FactsQuestion, keyof Facts>> = {
    housing: 'housing_status',
    role: 'household_role',
    income: 'income_source',
  };
  // Passing the question just asked makes the search go on behind it; a skipped one stays
  // unanswered and would otherwise come back for ever.
  for (let next = nextFactQuestion(facts); next; next = nextFactQuestion(facts, next)) {
    questions.push(next);
    const key = keys[next];
    if (key && key in answers) facts[key] = answers[key];
  }
  return questions;
}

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

/**
 * Neither role nor size is set here, so a size of 2 without the role of head is not told.
 */
const renting = {
  housing_status: 'tenant',
  ejare_amount: 9e6,
  rahn_amount: 5e7,
  income_source: 'salaried',
  payday_day: 25,
};

test.each<[string, Facts, Record<string, unknown>]>([
  ['nothing', {}, {}],
  [
    'the home was bought',
    { housing_status: 'owner' },
    { housing_status: 'owner', ejare_amount: null, rahn_amount: null },
  ],
  ['no payday any more', { payday_day: null }, { payday_day: null }],
  ['a business of their own', { income_source: 'business' }, { income_source: 'business', payday_day: null }],
  ['only a guess stands in a field', { household_size: 2 }, {}],
  ['married', { household_role: 'head', household_size: 2 }, { household_role: 'head', household_size: 2 }],
  ['single, whatever the size was', { household_role: 'single', household_size: 2 }, { household_role: 'single' }],
])('a renting household changed: %s', (_, change, told) => {
  // The whole household is passed as told, so unchanged facts have to drop out by comparison.
  expect(Object.fromEntries(changedFacts(renting, { ...renting, ...change }))).toEqual(told);
});
