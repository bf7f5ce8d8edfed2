// Every open page, only the one on top in sight. The others stay as they were left: their place, their filters, what was
// typed; what they do while shown rests until they are shown again.
import { useAtomValue } from 'jotai';
import { Activity, type ReactNode, useLayoutEffect, useRef } from 'react';
import { currentPageProvider, pageStacksProvider } from '#core/navigation/navigator.ts';
import { PageScope } from '#core/navigation/page.tsx';
import { allPages, type PageEntry } from '#core/navigation/page-stack.ts';
import { PageContent } from './page-content.tsx';
import { TabShell } from './tab-shell.tsx';

export function OpenPages() {
  const stacks = useAtomValue(pageStacksProvider);
  const current = useAtomValue(currentPageProvider);
  return (
    <TabShell>
      {allPages(stacks).map((entry) => (
        <Activity key={entry.id} mode={entry === current ? 'visible' : 'hidden'}>
          <PageScope entry={entry}>
            <PageHost entry={entry}>
              <PageContent name={entry.route.name} />
            </PageHost>
          </PageScope>
        </Activity>
      ))}
    </TabShell>
  );
}

function PageHost({ entry, children }: { entry: PageEntry; children: ReactNode }) {
  const host = useRef<HTMLElement>(null);
  // A screen reader and the keyboard go on where the eyes do, unless the page has put them somewhere itself.
  useLayoutEffect(() => {
    const { activeElement } = document;
    if (!activeElement || activeElement === document.body) host.current?.focus({ preventScroll: true });
  }, []);
  return (
    <main
      ref={host}
      tabIndex={-1}
      className={`absolute inset-0 overflow-y-auto overscroll-contain outline-none ${
        entry.route.aboveShell ? 'bg-background' : ''
      }`}
    >
      {children}
    </main>
  );
}
