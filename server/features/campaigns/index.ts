// Campaigns that call people back, and what came of them.
import type { Feature } from '#server/api/feature.ts';
import { campaignRoutes } from './routes.ts';
import { runCampaigns } from './running.ts';

const minute = 60_000;

export const feature: Feature = {
  routes: [campaignRoutes],
  begins(server) {
    void runCampaigns(server);
    const timer = setInterval(() => void runCampaigns(server), minute);
    return () => clearInterval(timer);
  },
};
