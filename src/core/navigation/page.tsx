// What a page knows about itself: the location that opened it and what came along.
import { useAtomValue } from 'jotai';
import { createContext, type ReactNode, useContext } from 'react';
import { type Navigator, Route, Router, Routes } from 'react-router';
import { goToRoute, popRoute, pushRoute, rootRoutesProvider } from './navigator.ts';
import type { PageEntry } from './page-stack.ts';

export interface Page {
  /** Path and query. */
  readonly location: string;
  readonly path: string;
  readonly params: Readonly<Record<string, string>>;
  readonly query: URLSearchParams;
  readonly extra: unknown;
}

const PageContext = createContext<Page | null>(null);

export function usePage(): Page {
  const page = useContext(PageContext);
  if (!page) throw new Error('usePage works only inside a page.');
  return page;
}

/** Whether the page is one of those on the bottom bar, which show no back button. */
export const useIsRootPage = () => useAtomValue(rootRoutesProvider).has(usePage().path);

/** Links lead to a page on top of the present one; a link that replaces goes there instead. */
const navigator: Navigator = {
  createHref: (to) => textOf(to),
  go: () => popRoute(),
  push: (to, state) => void pushRoute(textOf(to), state),
  replace: (to, state) => goToRoute(textOf(to), state),
};

const textOf = (to: Parameters<Navigator['push']>[0]) =>
  typeof to === 'string' ? to : `${to.pathname ?? ''}${to.search ?? ''}`;

/** Gives an open page its own place in the router, so that links and parameters work in it. */
export function PageScope({ entry, children }: { entry: PageEntry; children: ReactNode }) {
  const { location, path, params, extra } = entry;
  const query = new URLSearchParams(location.split('?')[1]);
  return (
    <PageContext value={{ location, path, params, query, extra }}>
      <Router location={location} navigator={navigator}>
        <Routes>
          <Route path={entry.pattern} element={children} />
        </Routes>
      </Router>
    </PageContext>
  );
}
