// The page that belongs to a route: loaded when it is first opened, with a way on when it cannot be fetched or fails.
import { Component, type ComponentType, lazy, type ReactNode, Suspense } from 'react';
import { isOnline } from '#core/platform/phone.ts';
import { PageLoader } from '#core/ui/page-loader.tsx';
import { ErrorStateView } from '#core/ui/state-panels.tsx';
import { loadPage } from './features.ts';

const pages = new Map<string, ComponentType>();

/** Brings the code of the first page, so that it appears whole. */
export async function preparePage(name: string) {
  pages.set(name, await loadPage(name));
}

/** A page is fetched once; a failed fetch is forgotten, so that the next opening tries again. */
function pageOf(name: string): ComponentType {
  const known = pages.get(name);
  if (known) return known;
  const page = lazy(async () => {
    try {
      return { default: await loadPage(name) };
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
    <FailureBoundary>
      <Suspense fallback={<PageLoading />}>
        <Page name={name} />
      </Suspense>
    </FailureBoundary>
  );
}

function Page({ name }: { name: string }) {
  const Content = pageOf(name);
  return <Content />;
}

/** Comes into sight only when the wait is felt. */
const PageLoading = () => (
  <div className="h-full animate-[appears-late_220ms_ease-out_250ms_backwards]">
    <PageLoader />
  </div>
);

interface FailureBoundaryProps {
  children: ReactNode;
  /** Without it the views are simply built again. */
  onRetry?: () => void;
}

/** Views that fail leave those around them alone. */
export class FailureBoundary extends Component<FailureBoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override render() {
    const { children, onRetry = () => this.setState({ failed: false }) } = this.props;
    return this.state.failed ? (
      <ErrorStateView kind={isOnline() ? 'generic' : 'network'} onRetry={onRetry} />
    ) : (
      children
    );
  }
}
