// Watches over the server, for the office.
import type { Feature } from '#server/api/feature.ts';
import { monitorOf } from './monitor.ts';
import { monitorRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [monitorRoutes],
  begins: (server) => monitorOf(server).start(),
};
