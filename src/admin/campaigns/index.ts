// Campaigns that call people back: written here, and judged by what people did.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-campaigns': () => import('./views/list-screen.tsx').then((module) => module.CampaignsScreen),
    'admin-campaign-detail': () => import('./views/detail/detail-screen.tsx').then((module) => module.CampaignScreen),
  },
};

/** Opens an empty form, for this group of people when one is named, and the campaign once it is saved. */
export const createCampaign = async (segment?: string) =>
  (await import('./views/campaigns.tsx')).createCampaign(segment);
