// All that the assistant can tell about the app, and what it answers to small talk.
import type { HelpPage } from './page.ts';
import { app } from './pages/app.ts';
import { limits } from './pages/limits.ts';
import { plans } from './pages/plans.ts';
import { recording } from './pages/recording.ts';
import { talk } from './pages/talk.ts';
import { terms } from './pages/terms.ts';

export const helpPages: Readonly<Record<string, HelpPage>> = {
  ...recording,
  ...plans,
  ...app,
  ...limits,
  ...terms,
  ...talk,
};
