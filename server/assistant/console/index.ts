// The console in which the office looks after the assistant.
import type { Routes } from '#server/api/server.ts';
import { feedbackRoutes } from './feedback.ts';
import { gapRoutes } from './gaps.ts';
import { intentRoutes } from './intents.ts';
import { knowledgeRoutes } from './knowledge.ts';
import { learningRoutes } from './learning.ts';
import { modelRoutes } from './models.ts';
import { promptRoutes } from './prompt-routes.ts';
import { statisticsRoutes } from './statistics.ts';
import { switchRoutes } from './switches.ts';

/**
 * Gathers the route groups of the console in one list. Each entry is a function that adds its own
 * paths to the app it is given, so a new group has to be entered here to come along.
 */
export const consoleRoutes: readonly Routes[] = [
  switchRoutes,
  statisticsRoutes,
  knowledgeRoutes,
  gapRoutes,
  feedbackRoutes,
  promptRoutes,
  modelRoutes,
  intentRoutes,
  learningRoutes,
];
