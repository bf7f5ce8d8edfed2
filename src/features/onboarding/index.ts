// The first run of a new account: a few questions, and what became of the answers that could not be sent at once.
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';
import { watchInstalling } from './store/installing.ts';
import { sendWaitingAnswers } from './store/waiting-answers.ts';

const IncomeQuestion = lazy(async () => ({
  default: (await import('./views/income-question.tsx')).IncomeQuestion,
}));

export const feature: Feature = {
  effects: [sendWaitingAnswers, watchInstalling],
  slots: { unknownDay: IncomeQuestion },
};

export const fetchRegistrationSteps = () => import('./views/registration-steps.tsx');
export const RegistrationSteps = lazy(async () => ({ default: (await fetchRegistrationSteps()).RegistrationSteps }));

export { acquisitionSources } from './logic/acquisition-source.ts';
/** Asks on home about the household. */
export const loadFactsQuestion = async () => (await import('./views/facts-question.tsx')).FactsQuestion;

/** Tells how the app is installed. */
export const openInstallSheet = async () => (await import('./views/install-sheet.tsx')).openInstallSheet();

export { homeQuestionProvider as factsQuestionProvider } from './store/home-question.ts';
export { isInstallOfferedProvider } from './store/installing.ts';
