// Conversations with the support team.
import type { Feature } from '#server/api/feature.ts';
import { chatRoutes } from './chat.ts';
import { supportRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [chatRoutes, supportRoutes],
};
