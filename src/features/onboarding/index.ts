// The first run of a new account: a few questions, and what became of the answers that could not be sent at once.
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';
import { sendWaitingAnswers } from './store/waiting-answers.ts';

export const feature: Feature = { effects: [sendWaitingAnswers] };

export const RegistrationSteps = lazy(() =>
  import('./views/registration-steps.tsx').then((module) => ({ default: module.RegistrationSteps })),
);

export { nextFactQuestion } from './logic/household-facts.ts';
export { factsAskedProvider } from './store/asked.ts';
