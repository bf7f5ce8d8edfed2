// Widgets: what the phone shows of the household on its first screen, beside all other apps.
import type { AppEffect, Feature } from '#core/navigation/index.ts';
import { followWidgets, placedWidgets } from '#core/platform/widgets.ts';

/** A phone without widgets loads nothing for them and works nothing out. */
const keepTold: AppEffect = (store) => {
  let telling: Promise<(() => void) | undefined> | undefined;
  const begin = async () => {
    try {
      return (await import('./store/telling.ts')).keepWidgetsTold(store);
    } catch {
      // Its code could not be fetched; the app's next return tries again.
      telling = undefined;
    }
  };
  const look = () => {
    if (placedWidgets().length > 0) telling ??= begin();
  };
  const stop = followWidgets(look);
  look();
  return () => {
    stop();
    void telling?.then((end) => end?.());
  };
};

export const feature: Feature = {
  pages: {
    'home-widget': () => import('./views/settings/settings-screen.tsx').then((module) => module.WidgetSettingsScreen),
    'first-screen': () => import('./views/first-screen.tsx').then((module) => module.FirstScreen),
  },
  effects: [keepTold],
};
