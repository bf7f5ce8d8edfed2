// The root of all views: the state of the present signed-in period, language and direction, the pages, the overlays.
import { Provider, useAtomValue } from 'jotai';
import { useEffect, useLayoutEffect } from 'react';
import { I18nProvider } from 'react-aria-components/I18nProvider';
import { languageOptions } from '#core/model/language.ts';
import { type AppStore, useAppStore } from '#core/state/app-store.ts';
import { themeControllerProvider, useLanguage, useTexts } from '#core/state/language.ts';
import { OverlayHost } from '#core/ui/messages/overlay-host.tsx';
import { TopLayer } from '#core/ui/messages/top-layer.ts';
import { beforePicture } from '#core/ui/pages/before-picture.ts';
import { CurrencyUnitScope } from './amount-unit.tsx';
import { startEffects } from './effects.ts';
import { OpenPages } from './open-pages.tsx';
import { FailureBoundary } from './page-content.tsx';
import { WideScreenFrame } from './wide-screen-frame.tsx';

/**
 * Gives each app store a tree of its own: the number that periodOf hands out is the key of the
 * Provider, so another store makes React drop the old tree with all its local state and build a
 * new one. Inside it, Root sets the look of the document, runs the store's effects and lays out
 * the pages and overlays. The retry given to FailureBoundary loads the whole document again.
 */
export function AppRoot() {
  const store = useAppStore();
  return (
    <Provider store={store} key={periodOf(store)}>
      <FailureBoundary onRetry={() => location.reload()}>
        <Root store={store} />
      </FailureBoundary>
    </Provider>
  );
}

/**
 * Held weakly, so that a store nobody else keeps can be collected along with its number.
 */
const periods = new WeakMap<AppStore, number>();
let lastPeriod = 0;

/** A new signed-in period mounts everything anew: no view keeps what the last person saw. */
function periodOf(store: AppStore) {
  // The first store gets 1 and keeps it on every later render, so the tree stays mounted; a second
  // store gets 2, and the key changes.
  const period = periods.get(store) ?? ++lastPeriod;
  periods.set(store, period);
  return period;
}

function Root({ store }: { store: AppStore }) {
  const language = useLanguage();
  useDocumentLook();
  // React calls the function that startEffects returns on unmount, and before it starts the
  // effects for another store.
  useEffect(() => startEffects(store), [store]);
  return (
    <I18nProvider locale={languageOptions[language].tag}>
      <CurrencyUnitScope>
        <WideScreenFrame>
          <OpenPages />
        </WideScreenFrame>
        <OverlayHost />
        <TopLayer />
      </CurrencyUnitScope>
    </I18nProvider>
  );
}

function useDocumentLook() {
  const language = useLanguage();
  const theme = useAtomValue(themeControllerProvider);
  const t = useTexts();
  const title = t('وارنو', 'VARNU', 'وارنو');
  // A layout effect runs before the browser paints, so texts in a new language do not show for a
  // moment in the old direction.
  useLayoutEffect(() => {
    const { tag, rightToLeft } = languageOptions[language];
    const page = document.documentElement;
    page.lang = tag;
    page.dir = rightToLeft ? 'rtl' : 'ltr';
    page.dataset.theme = theme;
    document.title = title;
    // The colour depends on the theme set above, so it is read only after that. The page must hold
    // a theme-color meta tag, since its absence would throw here.
    return beforePicture(() => {
      const background = getComputedStyle(page).getPropertyValue('--color-background');
      document.querySelector<HTMLMetaElement>('meta[name="theme-color"]')!.content = background;
    });
  }, [language, theme, title]);
}
