// Widgets: what the phone shows of the household on its first screen, beside all other apps.
import type { AppEffect, Feature } from '#core/navigation/index.ts';
import { followWidgets, placedWidgets } from '#core/platform/widgets.ts';

/** A phone without widgets loads nothing for them and works nothing out. */
const keepTold: AppEffect = (store) => {
  let loading: Promise<() => void> | undefined;
  const look = () => {
    if (placedWidgets().length === 0) return;
    loading ??= import('./store/telling.ts').then(({ keepWidgetsTold }) => keepWidgetsTold(store));
  };
  const stop = followWidgets(look);
  look();
  return () => {
    stop();
    void loading?.then((end) => end());
  };
};

export const feature: Feature = {
  pages: {
    'home-widget': () => import('./views/settings/settings-screen.tsx').then((module) => module.WidgetSettingsScreen),
    'first-screen': () => import('./views/first-screen.tsx').then((module) => module.FirstScreen),
  },
  effects: [keepTold],
};
