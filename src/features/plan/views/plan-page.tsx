// The frame of the plan's pages: pulled down they ask the server again, and what is decided here stands at their foot.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PageFooter } from '#core/ui/pages/page-footer.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';

interface PlanPageProps {
  title: string;
  fallbackRoute?: string;
  onRefresh: () => Promise<unknown>;
  /** The main button and the other one; left out while there is nothing to decide. */
  buttons?: readonly [ReactNode, ReactNode] | undefined;
  children: ReactNode;
}

export function PlanPage({ title, fallbackRoute, onRefresh, buttons, children }: PlanPageProps) {
  return (
    <AppPinnedHeaderPage
      actions={[guideToolbarAction(useTexts(), 'hadaf')]}
      {...(fallbackRoute && { fallbackRoute })}
      title={title}
    >
      <PullToRefresh onRefresh={onRefresh}>{children}</PullToRefresh>
      {buttons && (
        <PageFooter>
          <ButtonPair first={buttons[0]} second={buttons[1]} />
        </PageFooter>
      )}
    </AppPinnedHeaderPage>
  );
}
