// The line at the top of a page: the way back, the title, the actions. It scrolls away with the page; the way back
// stays. Stands directly in the page, as its first part.
import type { ReactNode } from 'react';
import { goBack, useIsRootPage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { HeaderActions, type ToolbarAction } from './header-actions.tsx';
import { IconLabelButton } from './icon-label-button.tsx';
import { PageLoader } from './page-loader.tsx';
import { useScrolled } from './scrolled.ts';
import { ErrorStateView } from './state-panels.tsx';

export interface PageTopBarProps {
  title?: ReactNode;
  /** Stands before the title. */
  titleBadge?: ReactNode;
  /** Replaces the way back. */
  leading?: ReactNode;
  trailing?: ReactNode;
  actions?: readonly ToolbarAction[];
  /** Without it pages that the bottom bar leads to have no way back, and all others have one. */
  showBack?: boolean;
  /** Where the way back leads when there is nothing to return to. */
  fallbackRoute?: string;
  /** Takes the side space of 16 that the page itself does not give. */
  padded?: boolean;
}

export function PageTopBar({
  title,
  titleBadge,
  leading,
  trailing,
  actions = [],
  showBack,
  fallbackRoute,
  padded = false,
}: PageTopBarProps) {
  const isRoot = useIsRootPage();
  const hasBack = !leading && (showBack ?? !isRoot);
  return (
    <>
      {hasBack && (
        <div
          className={`capped-growth sticky top-[calc(env(safe-area-inset-top)+--spacing(8))] z-20 h-0 ${padded ? 'mx-16' : ''}`}
        >
          <BackButton fallbackRoute={fallbackRoute} />
        </div>
      )}
      <header className={`capped-growth pt-safe-8 pb-8 ${padded ? 'px-16' : ''}`}>
        <div className="flex min-h-44 items-center">
          {leading ?? <span className={`shrink-0 ${hasBack ? 'w-40' : 'w-8'}`} />}
          {titleBadge && <span className="me-8 flex shrink-0">{titleBadge}</span>}
          {title ? <h1 className="line-clamp-2 min-w-0 grow page-title">{title}</h1> : <span className="grow" />}
          {trailing}
          {actions.length > 0 && (
            <span className="-me-9 shrink-0">
              <HeaderActions actions={actions} />
            </span>
          )}
        </div>
      </header>
    </>
  );
}

/** The way back of a page; a soft ground appears under it once the page has scrolled. */
export function BackButton({ fallbackRoute }: { fallbackRoute?: string }) {
  const t = useTexts();
  const [watch, isScrolled] = useScrolled();
  return (
    <div ref={watch} className="relative flex h-44 w-40 items-center">
      <span
        className={`absolute -start-10 top-0 size-44 header-ground transition-opacity duration-220 ${isScrolled ? '' : 'opacity-0'}`}
      />
      <span className="relative">
        <IconLabelButton
          icon="arrow_back"
          color="var(--color-icon)"
          label={t('بازگشت', 'Back', 'رجوع')}
          onPress={() => goBack(fallbackRoute)}
        />
      </span>
    </div>
  );
}

/** Stands in for a record's page while the record is looked up, and when there is none. */
export function NotFoundPage({ loading = false, title }: { loading?: boolean; title?: string }) {
  if (loading) return <PageLoader />;
  return (
    <div className="flex min-h-full flex-col">
      <PageTopBar title={title} showBack padded />
      <div className="grid grow place-items-center">
        <ErrorStateView kind="notFound" />
      </div>
    </div>
  );
}
