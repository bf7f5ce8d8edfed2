// The layout of long pages that can be searched: a title that scrolls away under a header that stays.
import type { ReactNode } from 'react';
import { useIsRootPage } from '#core/navigation/index.ts';
import { PageHeaderBar, type PageHeaderBarProps } from './page-header-bar.tsx';
import { scaled } from './theme/scaled.ts';

export interface AppPinnedHeaderPageProps extends PageHeaderBarProps {
  title: ReactNode;
  titleBadge?: ReactNode;
  trailing?: ReactNode;
  /** Stands under the title and scrolls away with it. */
  subHeader?: ReactNode;
  children: ReactNode;
}

export function AppPinnedHeaderPage({
  title,
  titleBadge,
  trailing,
  subHeader,
  children,
  ...header
}: AppPinnedHeaderPageProps) {
  const { actions = [], maxVisibleActions = 1, searchHint, showBack } = header;
  const isRoot = useIsRootPage();
  const hasBack = showBack ?? !isRoot;
  const count = actions.length + (searchHint ? 1 : 0);
  const shownCount = Math.min(count, maxVisibleActions + 1);
  // The last icon stands at the edge of the page, without the space around it.
  const actionsWidth = Math.max(0, 40 * shownCount - 7);
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageHeaderBar {...header} />
      <header className="capped-growth pt-safe-8 pb-8">
        <div
          className="flex min-h-44 items-center gap-8"
          style={{ paddingInline: `${scaled(hasBack ? 40 : 0)} ${scaled(actionsWidth)}` }}
        >
          {titleBadge}
          <h1 className="line-clamp-2 min-w-0 grow page-title">{title}</h1>
          {trailing}
        </div>
        {subHeader}
      </header>
      {children}
    </div>
  );
}
