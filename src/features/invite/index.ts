// Invitation links: into the app, or into a group.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: { invite: () => import('./views/invite-screen.tsx').then((module) => module.InviteScreen) },
};
