// Which questions a new account is asked, and in which order.
const order = [
  'name',
  'welcome',
  'password',
  'biometric',
  // Before the first amount is typed.
  'currency',
  'facts',
  'accounts',
  'aha',
  'needs',
  'safe',
] as const;
export type OnboardingStep = (typeof order)[number];

export interface Situation {
  readonly needsName: boolean;
  readonly needsPassword: boolean;
  readonly offersFingerprint: boolean;
  /** The account holds nothing yet. */
  readonly startsEmpty: boolean;
  readonly factsAsked: boolean;
  readonly currencyConfirmed: boolean;
  readonly needsAsked: boolean;
}

const isDue: Readonly<Record<OnboardingStep, (situation: Situation) => boolean>> = {
  name: ({ needsName }) => needsName,
  welcome: () => true,
  password: ({ needsPassword }) => needsPassword,
  biometric: ({ offersFingerprint }) => offersFingerprint,
  facts: ({ factsAsked }) => !factsAsked,
  currency: ({ currencyConfirmed }) => !currencyConfirmed,
  accounts: ({ startsEmpty }) => startsEmpty,
  aha: ({ startsEmpty }) => startsEmpty,
  needs: ({ needsAsked }) => !needsAsked,
  safe: ({ startsEmpty }) => startsEmpty,
};

export const dueSteps = (situation: Situation): readonly OnboardingStep[] =>
  order.filter((step) => isDue[step](situation));

/** Where to go on from a step that was left; the next one when it is no longer asked. */
export function resumeIndex(steps: readonly OnboardingStep[], left: string): number {
  const place = order.indexOf(left as OnboardingStep);
  const index = steps.findIndex((step) => order.indexOf(step) >= place);
  return Math.max(0, index);
}

/** After who the person is comes what could also be asked another day. */
export const isAboutThePerson = (step: OnboardingStep) => order.indexOf(step) < order.indexOf('currency');

/** Two letters at least, and no digits in any script. */
export const isRealName = (name: string) => {
  const letters = name.replace(/\s/g, '');
  return letters.length >= 2 && !/[0-9۰-۹٠-٩]/.test(letters);
};
