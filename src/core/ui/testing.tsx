// Puts widgets on the page of a browser test, inside what the app gives them: state, language, sheets and messages.
import '#core/ui/theme/theme.css';
import { Provider } from 'jotai';
import type { ReactNode } from 'react';
import { I18nProvider } from 'react-aria-components/I18nProvider';
import { createRoot, type Root } from 'react-dom/client';
import { type AppLanguage, languageOptions } from '#core/model/language.ts';
import { KeyValueStore } from '#core/platform/key-value-store.ts';
import { override, startAppStore, useAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { OverlayHost } from './overlays.tsx';

let root: Root | undefined;

/** Replaces what an earlier call has put there. */
export function showForTest(widgets: ReactNode, language: AppLanguage = 'en') {
  root?.unmount();
  const { tag, rightToLeft } = languageOptions[language];
  document.documentElement.lang = tag;
  document.documentElement.dir = rightToLeft ? 'rtl' : 'ltr';
  sessionStorage.clear();
  const preferences = new KeyValueStore(new Map([['pref.language', language]]), sessionStorage);
  startAppStore([override(kvStoreProvider, preferences)]);
  const place = document.body.appendChild(document.createElement('div'));
  root = createRoot(place);
  root.render(
    <I18nProvider locale={tag}>
      <Shown>{widgets}</Shown>
    </I18nProvider>,
  );
}

const Shown = ({ children }: { children: ReactNode }) => (
  <Provider store={useAppStore()}>
    {children}
    <OverlayHost />
  </Provider>
);
