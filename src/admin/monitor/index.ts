// Whether the server fares well: the monitor, and the dashboard of its API.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-monitor': () => import('./views/monitor-screen.tsx').then((module) => module.MonitorScreen),
    'admin-api-dashboard': () => import('./views/dashboard-screen.tsx').then((module) => module.ApiDashboardScreen),
  },
};
