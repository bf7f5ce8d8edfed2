// Everything that Varnu advises, on one page.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { DataAccuracyCard, dataAccuracyProvider, tidyFindingsProvider } from '#features/transactions/index.ts';
import { suggestedFixesProvider } from '../fixes.ts';
import { SuggestedFixesCard } from './suggested-fixes-card.tsx';

export function SuggestionsScreen() {
  const t = useTexts();
  return (
    <div className="flex min-h-full flex-col px-16 pb-safe-24">
      <PageTopBar title={t('پیشنهادهای وارنو', 'Varnu suggestions', 'اقتراحات وارنو')} />
      <Suggestions />
    </div>
  );
}

function Suggestions() {
  const t = useTexts();
  const isReady = useAtomValue(tidyFindingsProvider) !== undefined;
  const hasNone = useAtomValue(suggestedFixesProvider).length === 0;
  const accuracy = useAtomValue(dataAccuracyProvider);
  if (!isReady) return <LoadingSkeleton blocks={1} padding="none" />;
  return (
    <div className="capped-growth flex grow flex-col gap-16 pt-8">
      <DataAccuracyCard />
      <SuggestedFixesCard />
      {hasNone && !accuracy && (
        <div className="grid grow place-items-center">
          <EmptyStateView
            icon="task_alt"
            title={t(
              'الان چیزی نیست؛ همه‌چیز خوب است 👌',
              'Nothing right now; all good 👌',
              'لا شيء الآن؛ كل شيء جيد 👌',
            )}
          />
        </div>
      )}
    </div>
  );
}
