// Messages that the office sends to many, and what became of each.
import type { Feature } from '#server/api/feature.ts';
import { endMailings, resumeMailings } from '#server/api/mailing.ts';
import { messageRoutes, sendQueued } from './routes.ts';

export const feature: Feature = {
  routes: [messageRoutes],
  begins(server) {
    // What the last run did not come to.
    resumeMailings(server);
    void sendQueued(server);
    return () => endMailings(server);
  },
};
