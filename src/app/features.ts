// The features of the app. A new one is one line in feature-list.ts, a new area of the console one in staff-areas.ts.
import type { ComponentType } from 'react';
import type { Feature } from '#core/navigation/index.ts';
import { registerFeatures } from '#core/navigation/registered-features.ts';
import { loadAllIcons } from '#core/ui/icons/icon.tsx';
import { feature as signIn } from '#features/sign-in/index.ts';
import { staffPages } from './routes.ts';

const ownPages = () => import('./own-pages.tsx');
const app: Feature = {
  pages: {
    boot: () => ownPages().then((module) => module.BootPage),
    debug: () => import('./diagnostics-page.tsx').then((module) => module.DiagnosticsPage),
    // Home does not wait for the other features.
    home: () => import('#features/home/index.ts').then(({ feature }) => feature.pages!.home!()),
    gallery: () => import('./gallery-page.tsx').then((module) => module.GalleryPage),
    'not-found': () => ownPages().then((module) => module.RouteErrorPage),
    'shell-overlay': () => ownPages().then((module) => module.OpenTargetPage),
  },
};

/** What a signed-out person needs comes with the first load; everything else comes after it. */
const first: readonly Feature[] = [app, signIn];

const staffPageNames = new Set(
  staffPages.flatMap(({ name, children = [] }) => [name, ...children.map((page) => page.name)]),
);

let loading: Promise<readonly Feature[]> | undefined;

export function loadFeatures(): Promise<readonly Feature[]> {
  // Their cards on home appear with their icons.
  loading ??= Promise.all([import('./household-features.ts'), loadAllIcons()]).then(
    ([{ householdFeatures }]) => {
      const all = [...first, ...householdFeatures];
      registerFeatures(all);
      return all;
    },
    (error) => {
      loading = undefined;
      throw error;
    },
  );
  return loading;
}

/** The page of a route, from whichever feature or area of the staff console built it. */
export async function loadPage(name: string): Promise<ComponentType> {
  const ofName = (feature: Feature) => feature.pages?.[name];
  const load =
    first.map(ofName).find(Boolean) ??
    (await loadFeatures()).map(ofName).find(Boolean) ??
    (staffPageNames.has(name)
      ? Object.values(await import('./staff-areas.ts'))
          .map(ofName)
          .find(Boolean)
      : undefined);
  if (!load) throw new Error(`No feature has the page ${name}.`);
  return load();
}
