// What the app would like to know about a household, each question only when the earlier answers make it sensible.
export const factKeys = [
  'housing_status',
  'ejare_amount',
  'rahn_amount',
  'household_role',
  'household_size',
  'income_source',
  'payday_day',
] as const;
export type FactKey = (typeof factKeys)[number];

export type Facts = Readonly<Partial<Record<FactKey, unknown>>>;

interface Question {
  /** The facts that come from its answer. */
  readonly tells: readonly FactKey[];
  /** Further facts from which the answer is clear. */
  readonly followsFrom?: readonly FactKey[];
  readonly applies: (facts: Facts) => boolean;
}

const always = () => true;
const withoutPayday: readonly unknown[] = ['freelancer', 'business', 'student_none'];

/** In the order of asking. */
const questions = {
  housing: { tells: ['housing_status'], followsFrom: ['ejare_amount'], applies: always },
  rent: {
    tells: ['ejare_amount', 'rahn_amount'],
    applies: ({ housing_status: status, ejare_amount: rent }) => (status == null ? rent != null : status === 'tenant'),
  },
  role: { tells: ['household_role'], followsFrom: ['household_size'], applies: always },
  householdSize: {
    tells: ['household_size'],
    applies: ({ household_role: role, household_size: size }) => (role == null ? size != null : role === 'head'),
  },
  income: { tells: ['income_source'], applies: always },
  payday: { tells: ['payday_day'], applies: ({ income_source }) => !withoutPayday.includes(income_source) },
} as const satisfies Record<string, Question>;
export type FactsQuestion = keyof typeof questions;

const inOrder = Object.keys(questions) as readonly FactsQuestion[];

export const isSensible = (question: FactsQuestion, facts: Facts) => questions[question].applies(facts);

export function isAnswered(question: FactsQuestion, facts: Facts): boolean {
  const { tells, followsFrom = [] }: Question = questions[question];
  return [tells[0]!, ...followsFrom].some((key) => facts[key] != null);
}

export const nextFactQuestion = (facts: Facts, current?: FactsQuestion): FactsQuestion | undefined =>
  inOrder
    .slice(current ? inOrder.indexOf(current) + 1 : 0)
    .find((question) => isSensible(question, facts) && !isAnswered(question, facts));

/** By what the questions go while a form is open: a figure that only stands in its field is no answer yet. */
export const withChoices = (known: Facts, { housing_status, household_role, income_source }: Facts): Facts => ({
  ...known,
  housing_status,
  household_role,
  income_source,
});

/** Whether a question that still makes sense asks for it. */
const isAskedFor = (key: FactKey, facts: Facts) =>
  inOrder.some((question) => (questions[question] as Question).tells.includes(key) && isSensible(question, facts));

/** What an answer makes pointless, such as the rent of somebody who bought their home: nobody may go on planning with it. */
export const outdatedBy = (known: Facts, told: Facts): readonly FactKey[] =>
  factKeys.filter((key) => isAskedFor(key, known) && !isAskedFor(key, { ...known, ...told }));

/** What has to be told after the answers were changed; null for what was taken back, or is no longer asked for. */
export function changedFacts(known: Facts, told: Facts): readonly (readonly [FactKey, unknown])[] {
  const present = withChoices(known, told);
  return factKeys
    .map((key) => [key, isAskedFor(key, present) ? (told[key] ?? null) : null] as const)
    .filter(([key, value]) => value !== (known[key] ?? null));
}
