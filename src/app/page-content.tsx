// The page that belongs to a route: loaded when it is first opened, with a way on when it cannot be fetched or fails.
import { Component, type ComponentType, type ReactNode, Suspense, useEffect, useState } from 'react';
import { isOnline } from '#core/platform/phone.ts';
import { PageLoader } from '#core/ui/page-loader.tsx';
import { ErrorStateView } from '#core/ui/state-panels.tsx';
import { loadPage } from './features.ts';

const pages = new Map<string, ComponentType>();

/** Brings the code of a page, so that it appears whole; once is enough. */
export async function preparePage(name: string): Promise<ComponentType> {
  const page = pages.get(name) ?? (await loadPage(name));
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

type PageCode = { readonly Content: ComponentType } | { readonly error: unknown };

/** Waits for the code itself: behind a Suspense every first opening would take a third of a second. */
function Page({ name }: { name: string }) {
  const [code, setCode] = useState<PageCode | undefined>(() => {
    const Content = pages.get(name);
    return Content && { Content };
  });
  useEffect(() => {
    if (code) return;
    let isLeft = false;
    const arrive = (next: PageCode) => !isLeft && setCode(next);
    preparePage(name).then(
      (Content) => arrive({ Content }),
      (error) => arrive({ error }),
    );
    return () => {
      isLeft = true;
    };
  }, [name, code]);
  if (!code) return <PageLoading />;
  if ('error' in code) throw code.error;
  return <code.Content />;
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
