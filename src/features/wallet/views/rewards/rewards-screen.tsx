// Small tasks and what each of them brings.
import { useAtomValue, useSetAtom } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { renewWallet, rewardsProvider, useCoins } from '../../store/wallet.ts';
import { WalletCard } from '../balance-card.tsx';
import { RewardCard } from './reward-card.tsx';

/**
 * Draws the rewards page: a wallet card that carries the sum received so far, and below it the
 * rewards or whatever stands in for them. The card's note and the list read the same
 * rewardsProvider, so both speak from one answer. Pulling down runs renewWallet, while the retry
 * button of the error state renews rewardsProvider alone.
 */
export function RewardsScreen() {
  const t = useTexts();
  const coins = useCoins();
  // Without an answer the sum counts as 0, and the note below needs more than 0, so no total is
  // claimed before one is known.
  const received = useAtomValue(rewardsProvider).value?.jamDaryaftRial ?? 0;
  const total = coins(received);
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/kifpool" title={t('پاداش‌ها', 'Rewards', 'المكافآت')}>
      <PullToRefresh onRefresh={renewWallet}>
        <div className="flex flex-col gap-16">
          <WalletCard
            note={
              received > 0
                ? t(
                    `مجموع پاداش دریافتی: ${total}`,
                    `Total rewards received: ${total}`,
                    `مجموع المكافآت المستلمة: ${total}`,
                  )
                : undefined
            }
          />
          <RewardList />
        </div>
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

function RewardList() {
  const t = useTexts();
  const { value, error } = useAtomValue(rewardsProvider);
  const renew = useSetAtom(rewardsProvider);
  // The value is asked for before the error: if both are there, the rewards stay on screen. An
  // error kind other than 'network' is shown as one of the server.
  if (!value) {
    return error ? (
      <ErrorStateView kind={error.kind === 'network' ? 'network' : 'server'} onRetry={() => void renew('now')} />
    ) : (
      <LoadingSkeleton padding="none" />
    );
  }
  // An empty list is an answer too, so it gets its own state and not the skeleton.
  if (value.padashha.length === 0) {
    return (
      <EmptyStateView
        icon="emoji_events"
        message={t(
          'پاداش تازه‌ای که بیاید، همین‌جا می‌بینی‌اش.',
          'When there is a new reward, it stands here.',
          'حين تأتي مكافأة جديدة ستراها هنا.',
        )}
        title={t('پاداشی فعال نیست', 'No active rewards', 'لا توجد مكافآت نشطة')}
      />
    );
  }
  return (
    <div className="flex flex-col gap-12">
      {value.padashha.map((reward) => (
        <RewardCard key={reward.id} reward={reward} />
      ))}
    </div>
  );
}
