// Moving between pages, and what a feature adds to the app.
export { editRecord, hasEditor, type RecordEditors } from './editors.ts';
export type { AppEffect, Feature } from './feature.ts';
export { normalizeAppLink, normalizeAppRoute, openAppLink, openOutside, openRouteWhenReady } from './links.ts';
export { goBack, goToRoute, onBack, popRoute, pushRoute } from './navigator.ts';
export { type AppAction, type Opener, openKind, runAction } from './openers.ts';
export { type Page, useIsRootPage, usePage } from './page.tsx';
