// Ties the way through the app to the session and to what the role allows.
import { permissionSetProvider, registrationProvider } from '#core/auth/index.ts';
import type { NavigationRules } from '#core/navigation/navigator.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { SignedOut, sessionControllerProvider } from '#core/state/session.ts';
import { rootRoutesProvider } from './pinned-sections.ts';
import { mayOpen, redirect, type Visitor } from './redirect.ts';
import { routes } from './routes.ts';

const visitorOf = (store: AppStore): Visitor => ({
  // A new person first answers the registration questions, which stand on the sign-in page.
  session: store.get(registrationProvider) ? SignedOut : store.get(sessionControllerProvider),
  allows(code) {
    const permissions = store.get(permissionSetProvider);
    return !permissions.loaded || permissions.allows(code);
  },
});

export const navigationRules: NavigationRules = {
  routes,
  roots: rootRoutesProvider,
  redirect: (url, page, store) => redirect(url, page, visitorOf(store)),
  allows: (page, query, store) => mayOpen(page, query, visitorOf(store)),
  watch(store, changed) {
    store.sub(sessionControllerProvider, changed);
    store.sub(registrationProvider, changed);
    store.sub(permissionSetProvider, changed);
  },
};
