// The assistant: questions in one's own words, answered from one's own records.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    'assistant-chat': () => import('./views/chat-screen.tsx').then((module) => module.ChatScreen),
    'financial-facts': () => import('./views/facts-screen.tsx').then((module) => module.FactsScreen),
  },
};

/** Asks on home about the household. */
export const loadFactsQuestion = async () => (await import('./views/facts-question.tsx')).FactsQuestion;

export { factsQuestionProvider } from './store/facts-question.ts';
