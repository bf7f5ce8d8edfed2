// Puts widgets on a page of their own, inside what the app gives them: state, language, theme, a place in the
// navigation, sheets and messages. For browser tests and the catalogue.
import '#core/ui/theme/theme.css';
import { atom, Provider, useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { I18nProvider } from 'react-aria-components/I18nProvider';
import { createRoot, type Root } from 'react-dom/client';
import { type AppLanguage, languageOptions } from '#core/model/language.ts';
import { currentPageProvider, type NavigationRules, startNavigation } from '#core/navigation/navigator.ts';
import { PageScope } from '#core/navigation/page.tsx';
import { TokenStore, tokenStoreProvider } from '#core/network/token-store.ts';
import { KeyValueStore } from '#core/platform/key-value-store.ts';
import { override, startAppStore, useAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { type AppThemeMode, useLanguage } from '#core/state/language.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { OverlayHost } from './messages/overlay-host.tsx';

/**
 * Rules for a navigation that goes nowhere: a single route, no roots, no redirect. Its path has to
 * be the one `prepareStage` starts with.
 */
const oneLonelyPage: NavigationRules = {
  routes: [{ path: '/stage', name: 'stage', aboveShell: true, hasPage: true }],
  roots: atom<ReadonlySet<string>>(new Set<string>()),
  redirect: () => undefined,
  allows: () => true,
  watch() {},
};

/** Sets the look of the document and a fresh state. */
export function prepareStage(language: AppLanguage, theme: AppThemeMode = 'light') {
  // Language and direction go on the document itself, so that styles depending on `lang`, `dir` or
  // the theme apply to the whole page.
  const { tag, rightToLeft } = languageOptions[language];
  const { documentElement } = document;
  documentElement.lang = tag;
  documentElement.dir = rightToLeft ? 'rtl' : 'ltr';
  documentElement.dataset.theme = theme;
  // Comes before the new store is built on the same storage, so that nothing from an earlier stage
  // is read.
  sessionStorage.clear();
  // Seeds the preferences with the values just set on the document; the two have to agree.
  const chosen = new Map([
    ['pref.language', language],
    ['pref.themeMode', theme],
  ]);
  startAppStore([
    override(kvStoreProvider, new KeyValueStore(chosen, sessionStorage)),
    override(appEnvironmentProvider, buildEnvironment(location.origin)),
    override(tokenStoreProvider, new TokenStore({ read: async () => undefined, write: async () => {} })),
    startNavigation(oneLonelyPage, () => '/stage'),
  ]);
}

/**
 * Needs `prepareStage` to have run, since it renders with the store started there.
 */
export const Stage = ({ children }: { children: ReactNode }) => (
  <Provider store={useAppStore()}>
    <Page>{children}</Page>
  </Provider>
);

/**
 * A component of its own because its hooks have to run beneath the `Provider` to read that store.
 */
function Page({ children }: { children: ReactNode }) {
  const { tag } = languageOptions[useLanguage()];
  // The `!` relies on `startNavigation` having opened '/stage'.
  const entry = useAtomValue(currentPageProvider)!;
  return (
    <I18nProvider locale={tag}>
      <PageScope entry={entry}>
        {children}
        <OverlayHost />
      </PageScope>
    </I18nProvider>
  );
}

/**
 * Kept between calls, so that the next one can unmount the widgets.
 */
let root: Root | undefined;

/** Replaces what an earlier call has put there. */
export function showForTest(widgets: ReactNode, language: AppLanguage = 'en') {
  // Unmounts first, while the old state is still in place; then the new state has to exist before
  // `Stage` is rendered.
  root?.unmount();
  prepareStage(language);
  root = createRoot(document.body.appendChild(document.createElement('div')));
  root.render(<Stage>{widgets}</Stage>);
}
