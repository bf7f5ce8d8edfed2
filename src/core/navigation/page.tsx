// What a page knows about itself: the location that opened it and what came along.
import { useAtomValue } from 'jotai';
import { createContext, type ReactNode, useContext } from 'react';
import { rootRoutesProvider } from './navigator.ts';
import type { PageEntry } from './page-stack.ts';
import { queryOf } from './route.ts';

export interface Page {
  readonly id: number;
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

/** The heading with this id names its page to a screen reader. */
export const titleIdOf = ({ id }: Pick<Page, 'id'>) => `page-title-${id}`;

/** Whether the page is one of those on the bottom bar, which show no back button. */
export const useIsRootPage = () => useAtomValue(rootRoutesProvider).has(usePage().path);

/** Tells what is inside which page it belongs to. */
export function PageScope({ entry, children }: { entry: PageEntry; children: ReactNode }) {
  const { id, location, path, params, extra } = entry;
  return <PageContext value={{ id, location, path, params, query: queryOf(location), extra }}>{children}</PageContext>;
}
