// The page that belongs to a route: loaded when it is first opened, with a way on when it cannot be fetched or fails.
import { Component, type ComponentType, lazy, type ReactNode, Suspense } from 'react';
import { BusySpinner } from '#core/ui/busy-spinner.tsx';
import { ErrorStateView } from '#core/ui/state-panels.tsx';
import { loadPage } from './features.ts';
import { ownPages } from './own-pages.tsx';
import { UnbuiltPage } from './unbuilt-page.tsx';

const pages = new Map<string, ComponentType>(Object.entries(ownPages));

/** Brings a page's code ahead of its first showing. */
export async function preparePage(name: string): Promise<ComponentType> {
  const page = pages.get(name) ?? (await loadPage(name)) ?? UnbuiltPage;
  pages.set(name, page);
  return page;
}

/** A page is fetched once; a failed fetch is forgotten, so that the next opening tries again. */
function pageOf(name: string): ComponentType {
  const known = pages.get(name);
  if (known) return known;
  const page = lazy(async () => {
    try {
      return { default: (await loadPage(name)) ?? UnbuiltPage };
    } catch (error) {
      pages.delete(name);
      throw error;
    }
  });
  pages.set(name, page);
  return page;
}

export function PageContent({ name }: { name: string }) {
  return (
    <PageBoundary>
      <Suspense fallback={<PageLoading />}>
        <Page name={name} />
      </Suspense>
    </PageBoundary>
  );
}

function Page({ name }: { name: string }) {
  const Content = pageOf(name);
  return <Content />;
}

const PageLoading = () => (
  <div className="grid h-full place-items-center">
    <BusySpinner />
  </div>
);

/** One page that fails leaves the others alone. */
class PageBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override render() {
    if (!this.state.failed) return this.props.children;
    return <ErrorStateView onRetry={() => this.setState({ failed: false })} />;
  }
}
