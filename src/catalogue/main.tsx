// Every shared widget in its states, for those who build with them. In the address: lang, theme, large, and only (a
// part of a file name). A widget brings its samples in `<name>.catalogue.tsx` beside it: exported components, each
// shown under its name.
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import type { AppLanguage } from '#core/model/language.ts';
import type { AppThemeMode } from '#core/state/language.ts';
import { loadAllIcons } from '#core/ui/icon.tsx';
import { prepareStage, Stage } from '#core/ui/testing.tsx';
import { sampleFiles } from './sample-files.ts';

const address = new URLSearchParams(location.search);
const only = address.get('only') ?? '';
prepareStage((address.get('lang') ?? 'fa') as AppLanguage, (address.get('theme') ?? 'light') as AppThemeMode);
if (address.has('large')) document.documentElement.style.fontSize = '200%';

const groups = await Promise.all(
  sampleFiles
    .filter(({ name }) => name.includes(only))
    .map(async ({ name, load }) => ({ name, samples: await load() })),
);
await loadAllIcons();

const Catalogue = () => (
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
);

createRoot(document.getElementById('root')!).render(
  <StrictMode>
    <Stage>
      <Catalogue />
    </Stage>
  </StrictMode>,
);
