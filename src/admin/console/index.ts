// The entrance of the staff console: its tools, by what the role allows.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: { admin: () => import('./views/console-screen.tsx').then((module) => module.ConsoleScreen) },
};
