// The page that belongs to a route: loaded when it is first opened, with a way on when it cannot be fetched or fails.
import { Component, type ComponentType, type ReactNode, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { words } from '#core/model/words.ts';
import { goBack, useIsRootPage } from '#core/navigation/index.ts';
import { onlineChanged } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { EmptyStateView, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { PageLoader } from '#core/ui/pages/page-loader.tsx';
import { loadPage } from './features.ts';
import { isMissingCode, renewApp } from './missing-code.ts';

const pages = new Map<string, ComponentType>();

/** Brings the code of a page, so that it appears whole; once is enough. */
export async function preparePage(name: string): Promise<ComponentType> {
  const page = pages.get(name) ?? (await loadPage(name));
  pages.set(name, page);
  return page;
}

export function PageContent({ name }: { name: string }) {
  return (
    <FailureBoundary wayOut={<WayBack />}>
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
      async (error) => {
        if (!isMissingCode(error) || !(await renewApp())) arrive({ error });
      },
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
  /** Stands below what is said about the failure. */
  wayOut?: ReactNode;
  /** Without it the views are simply built again. */
  onRetry?: () => void;
}

interface FailureState {
  failure?: 'missingCode' | 'fault' | undefined;
}

/** Views that fail leave those around them alone. */
export class FailureBoundary extends Component<FailureBoundaryProps, FailureState> {
  override state: FailureState = {};

  static getDerivedStateFromError = (error: unknown) => ({ failure: isMissingCode(error) ? 'missingCode' : 'fault' });

  override render() {
    const { children, wayOut, onRetry = () => this.setState({ failure: undefined }) } = this.props;
    const { failure } = this.state;
    if (!failure) return children;
    return (
      <div className="flex h-full flex-col pb-safe-24">
        <div className="min-h-0 grow">
          {failure === 'missingCode' ? <NotOnDevice onRetry={onRetry} /> : <ErrorStateView onRetry={onRetry} />}
        </div>
        {wayOut}
      </div>
    );
  }
}

function NotOnDevice({ onRetry }: { onRetry: () => void }) {
  const t = useTexts();
  const retry = useEffectEvent(onRetry);
  useEffect(() => onlineChanged.listen((online) => online && retry()), []);
  return (
    <EmptyStateView
      actionLabel={t(...words.retry)}
      icon="cloud_off"
      message={t(
        'دستگاه آفلاین است؛ برای همگام‌سازی به اینترنت متصل شوید.',
        'Your device is offline. Connect to the internet to sync.',
        'جهازك غير متصل. اتصل بالإنترنت للمزامنة.',
      )}
      onAction={onRetry}
      title={t('آفلاین', 'Offline', 'غير متصل')}
    />
  );
}

/** The page's own header failed with it. */
function WayBack() {
  const t = useTexts();
  const isRoot = useIsRootPage();
  return isRoot ? null : (
    <div className="flex justify-center">
      <AppButton label={t(...words.back)} onPress={() => goBack()} variant="ghost" />
    </div>
  );
}
