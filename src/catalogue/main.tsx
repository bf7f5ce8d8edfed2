// Every shared widget in its states, for those who build with them. In the address: lang, theme, large, and only (a
// part of a file name). A widget brings its samples in `<name>.catalogue.tsx` beside it: exported components, each
// shown under its name.
import '#core/ui/theme/theme.css';
import { atom, Provider, useAtomValue } from 'jotai';
import { type ComponentType, type ReactNode, StrictMode } from 'react';
import { I18nProvider } from 'react-aria-components/I18nProvider';
import { createRoot } from 'react-dom/client';
import { type AppLanguage, languageOptions } from '#core/model/language.ts';
import { currentPageProvider, type NavigationRules, startNavigation } from '#core/navigation/navigator.ts';
import { PageScope } from '#core/navigation/page.tsx';
import { KeyValueStore } from '#core/platform/key-value-store.ts';
import { override, startAppStore, useAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { loadAllIcons } from '#core/ui/icon.tsx';
import { OverlayHost } from '#core/ui/overlays.tsx';

type Samples = Readonly<Record<string, ComponentType>>;

const files = import.meta.glob<Samples>('/src/**/*.catalogue.tsx');
const address = new URLSearchParams(location.search);
const language = (address.get('lang') ?? 'fa') as AppLanguage;
const theme = address.get('theme') ?? 'light';
const only = address.get('only') ?? '';

const { tag, rightToLeft } = languageOptions[language];
const page = document.documentElement;
page.lang = tag;
page.dir = rightToLeft ? 'rtl' : 'ltr';
page.dataset.theme = theme;
if (address.has('large')) page.style.fontSize = '200%';

const preferences = new KeyValueStore(
  new Map([
    ['pref.language', language],
    ['pref.themeMode', theme],
  ]),
  sessionStorage,
);
const oneLonelyPage: NavigationRules = {
  routes: [{ path: '/catalogue', name: 'catalogue', aboveShell: true, hasPage: true }],
  roots: atom<ReadonlySet<string>>(new Set<string>()),
  redirect: () => undefined,
  allows: () => true,
  watch() {},
};
startAppStore([
  override(kvStoreProvider, preferences),
  override(appEnvironmentProvider, buildEnvironment(location.origin)),
  startNavigation(oneLonelyPage, () => '/catalogue'),
]);

const nameOf = (file: string) => /([^/]+)\.catalogue\.tsx$/.exec(file)![1]!;
const chosen = Object.entries(files).filter(([file]) => nameOf(file).includes(only));
const groups = await Promise.all(chosen.map(async ([file, load]) => ({ name: nameOf(file), samples: await load() })));
await loadAllIcons();

function Catalogue() {
  return (
    <I18nProvider locale={tag}>
      <Provider store={useAppStore()}>
        <Page>
          <main className="mx-auto flex min-h-dvh max-w-560 flex-col gap-32 p-16">
            {groups.map(({ name, samples }) => (
              <section key={name} className="flex flex-col gap-16">
                <h2 dir="ltr" className="text-title">
                  <a href={`?${new URLSearchParams({ ...Object.fromEntries(address), only: name })}`}>{name}</a>
                </h2>
                {Object.entries(samples).map(([title, Sample]) => (
                  <div key={title} className="flex flex-col gap-8">
                    <h3 dir="ltr" className="text-label-medium text-text-muted">
                      {title}
                    </h3>
                    <Sample />
                  </div>
                ))}
              </section>
            ))}
          </main>
          <OverlayHost />
        </Page>
      </Provider>
    </I18nProvider>
  );
}

/** Widgets ask which page they stand on. */
function Page({ children }: { children: ReactNode }) {
  const entry = useAtomValue(currentPageProvider)!;
  return <PageScope entry={entry}>{children}</PageScope>;
}

createRoot(document.getElementById('root')!).render(
  <StrictMode>
    <Catalogue />
  </StrictMode>,
);
