// What the server noted of itself, for whoever looks into something.
import type { Feature } from '#core/navigation/index.ts';

const screens = () => import('./views/screens.tsx');

export const area: Feature = {
  pages: {
    'admin-audit-log': () => screens().then((module) => module.ChangeLogScreen),
    'admin-api-audit-log': () => screens().then((module) => module.ApiLogScreen),
    'admin-event-log': () => screens().then((module) => module.EventLogScreen),
    'admin-queue': () => screens().then((module) => module.JobQueueScreen),
  },
};
