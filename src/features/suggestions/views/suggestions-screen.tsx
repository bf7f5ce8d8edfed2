// Everything that Varnu advises, on one page.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { DataAccuracyCard, tidyFindingsProvider } from '#features/transactions/index.ts';
import { refreshFeed } from '../store/feed.ts';
import { AskNow, SuggestionFeed } from './feed.tsx';
import { SuggestedFixesCard } from './suggested-fixes-card.tsx';

/**
 * Pulling down runs refreshFeed, and the top bar stays outside the area that is pulled.
 */
export function SuggestionsScreen() {
  const t = useTexts();
  return (
    <div className="flex min-h-full flex-col px-16 pb-safe-24">
      <PageTopBar title={t('پیشنهادهای وارنو', 'Varnu suggestions', 'اقتراحات وارنو')} />
      <PullToRefresh onRefresh={refreshFeed}>
        <Suggestions />
      </PullToRefresh>
    </div>
  );
}

function Suggestions() {
  // Undefined means that the findings are not there yet; any other value, an empty one too, counts
  // as ready. Only the two cards about the records wait for it behind a skeleton. AskNow and the
  // feed stand outside the condition, so slow findings don't hold them back.
  const isReady = useAtomValue(tidyFindingsProvider) !== undefined;
  return (
    <div className="flex grow flex-col gap-20 pt-8">
      <AskNow />
      {isReady ? (
        <div className="capped-growth flex flex-col gap-16">
          <DataAccuracyCard />
          <SuggestedFixesCard />
        </div>
      ) : (
        <LoadingSkeleton blocks={1} padding="none" />
      )}
      <SuggestionFeed />
    </div>
  );
}
