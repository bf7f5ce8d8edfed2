// All charges of the person, in every building.
import { useAtomValue } from 'jotai';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { ownPaymentsText } from '../../logic/texts.ts';
import { ownChargesProvider } from '../../store/buildings.ts';
import { ChargeRow } from './charge-row.tsx';
import { paymentsFailedText } from './own-charge-cards.tsx';

/**
 * Serves both pulling down and the retry button. The result of the set is returned, so the pull
 * gets it back, while the button discards it.
 */
const renew = () => appStore().set(ownChargesProvider, 'now');

/**
 * The page itself does not read the charges. Only the inner component subscribes to them, so the
 * header and the pull area stay in place through loading, failure and an empty list.
 */
export function PaymentsScreen() {
  const t = useTexts();
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/buildings" title={ownPaymentsText(t)}>
      <PullToRefresh onRefresh={renew}>
        <Charges />
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

function Charges() {
  const t = useTexts();
  const { value: charges, error } = useAtomValue(ownChargesProvider);
  // A list that is already held wins over an error, so a failed renewal does not replace the rows
  // with the error panel. Having neither means that the answer is still on its way.
  if (!charges) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return (
      <ErrorStateView
        kind={error.kind === 'network' ? 'network' : 'server'}
        onRetry={() => void renew()}
        title={paymentsFailedText(t)}
      />
    );
  }
  // The whole list has to be empty, not just its pending part: a charge that awaits confirmation
  // still gets its row.
  if (charges.length === 0) {
    return (
      <EmptyStateView
        icon="check_circle"
        title={t('شارژ پرداخت‌نشده‌ای نداری', 'You have no unpaid charges', 'لا توجد عليك رسوم غير مدفوعة')}
      />
    );
  }
  return charges.map((charge) => <ChargeRow charge={charge} isAmongAll key={charge.id} />);
}
