// The assistant: questions in one's own words, answered from one's own records.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    'assistant-chat': () => import('./views/chat-screen.tsx').then((module) => module.ChatScreen),
  },
};
