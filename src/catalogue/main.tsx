// Every shared widget in its states, for those who build with them, with the lines to copy. In the address: lang, theme,
// large, and only (part of a file's name, or a widget). A widget brings its samples in `<name>.catalogue.tsx` beside it:
// exported components, each shown under its name.
import { StrictMode, useState } from 'react';
import { createRoot } from 'react-dom/client';
import type { AppLanguage } from '#core/model/language.ts';
import type { AppThemeMode } from '#core/state/language.ts';
import { loadAllIcons } from '#core/ui/icons/icon.tsx';
import { prepareStage, Stage } from '#core/ui/testing.tsx';
import { sampleFiles, sampleSource, widgetsIn } from './sample-files.ts';

/**
 * Builds the page once, while the module loads: the address sets the stage, the sources of the
 * sample files are read, the matching files are loaded, and then React renders. The address holds
 * each choice, so changing one is a plain link that loads the page anew; only the search text of
 * the index is React state. A file's source serves twice, to find the widgets it shows and to cut
 * out the lines to copy.
 */
const address = new URLSearchParams(location.search);
const only = address.get('only') ?? '';
prepareStage((address.get('lang') ?? 'fa') as AppLanguage, (address.get('theme') ?? 'light') as AppThemeMode);
// An empty value counts as absent, which is how the link for normal text, with large set to '',
// switches this off again.
if (address.get('large')) document.documentElement.style.fontSize = '200%';

/**
 * The sources are read before anything is filtered, because only may name a widget, and which
 * widgets a file shows is known from its source alone.
 */
const files = await Promise.all(
  sampleFiles.map(async (file) => {
    const source = await file.readSource();
    return { ...file, source, widgets: widgetsIn(source) };
  }),
);
/**
 * Part of a file's name is enough, but a widget must be named in full: nav finds a file called
 * bottom-nav-bar, while its widget needs BottomNavBar. Without only, the empty string is part of
 * each name and every file is loaded.
 */
const groups = await Promise.all(
  files
    .filter(({ name, widgets }) => name.includes(only) || widgets.includes(only))
    .map(async (file) => ({ ...file, samples: await file.load() })),
);
await loadAllIcons();

/**
 * The change is spread last and wins over the present address, while the rest stays: from
 * ?lang=en&theme=dark, { theme: 'light' } leads to ?lang=en&theme=light.
 */
const addressWith = (change: Record<string, string>) =>
  `?${new URLSearchParams({ ...Object.fromEntries(address), ...change })}`;

const looks: readonly (readonly [string, Record<string, string>])[] = [
  ['فارسی', { lang: 'fa' }],
  ['English', { lang: 'en' }],
  ['العربية', { lang: 'ar' }],
  ['light', { theme: 'light' }],
  ['dark', { theme: 'dark' }],
  ['normal text', { large: '' }],
  ['large text', { large: '1' }],
];

/** All widgets by name; a letter or two is enough to find one. */
function Index() {
  const [query, setQuery] = useState('');
  // Several files may import the same widget, so the Set keeps each name once. An empty query lets
  // all names through.
  const names = [...new Set(files.flatMap(({ widgets }) => widgets))]
    .filter((name) => name.toLowerCase().includes(query.toLowerCase()))
    .sort();
  return (
    <nav className="flex flex-col gap-12 text-label-medium" dir="ltr">
      <p className="flex flex-wrap gap-x-12">
        {looks.map(([name, change]) => (
          <a className="text-link" href={addressWith(change)} key={name}>
            {name}
          </a>
        ))}
      </p>
      <input
        aria-label="Find a widget"
        className="rounded-8 border border-outline bg-surface p-8"
        onChange={(event) => setQuery(event.target.value)}
        placeholder="Find a widget"
        value={query}
      />
      <p className="flex flex-wrap gap-x-12 gap-y-2">
        {names.map((name) => (
          <a className="text-text-secondary" href={addressWith({ only: name })} key={name}>
            {name}
          </a>
        ))}
      </p>
    </nav>
  );
}

/**
 * The index gives way to a link back once only is set. A sample's title is its export name, by
 * which sampleSource finds its text, so both must stay the same.
 */
const Catalogue = () => (
  <main className="mx-auto flex min-h-dvh max-w-560 flex-col gap-32 p-16">
    {only ? (
      <a className="text-label-medium text-link" dir="ltr" href={addressWith({ only: '' })}>
        All widgets
      </a>
    ) : (
      <Index />
    )}
    {groups.map(({ name, samples, source }) => (
      <section className="flex flex-col gap-16" key={name}>
        <h2 className="text-title" dir="ltr">
          <a href={addressWith({ only: name })}>{name}</a>
        </h2>
        {Object.entries(samples).map(([title, Sample]) => (
          <div className="flex flex-col gap-8" key={title}>
            <details className="text-label-medium text-text-muted" dir="ltr">
              <summary>{title}</summary>
              <pre className="overflow-x-auto py-8 font-mono text-text">{sampleSource(source, title)}</pre>
            </details>
            <Sample />
          </div>
        ))}
      </section>
    ))}
  </main>
);

createRoot(document.getElementById('root')!).render(
  <StrictMode>
    <Stage>
      <Catalogue />
    </Stage>
  </StrictMode>,
);
