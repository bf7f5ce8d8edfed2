// The person's wallet: how many coins are in it, how to get more, and every movement.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { balanceProvider, referralStatusProvider, renewWallet } from '../../store/wallet.ts';
import { BalanceCard } from '../balance-card.tsx';
import { Notice, PausedNotice } from '../notice.tsx';
import { unavailableTexts } from '../texts.ts';
import { ActivityList } from './activity-list.tsx';
import { TopUpContacts } from './top-up-contacts.tsx';
import { WaysToEarn } from './ways-to-earn.tsx';

/**
 * Shows the wallet in a page that can be pulled to refresh. Content waits for the balance, without
 * which none of the sections is drawn, and then lets one permission decide whether invite figures
 * and the activity list appear. InvitationBalance reads the referral status by itself, so a
 * failure there costs a notice and not the whole page.
 */
export function WalletScreen() {
  const t = useTexts();
  return (
    <AppPinnedHeaderPage title={t('کیف پول من', 'My wallet', 'محفظتي')}>
      <PullToRefresh onRefresh={renewWallet}>
        <Content />
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

function Content() {
  const t = useTexts();
  const { value: rials, error } = useAtomValue(balanceProvider);
  // Without this permission InvitationBalance and ActivityList are not mounted, so their reads of
  // the referral status and the activity do not start from here.
  const seesInvitations = useAtomValue(permissionSetProvider).allows('moaref_vaziat');
  // Compared with undefined because 0 is a real balance and must show the card. A balance that is
  // held also wins over an error.
  if (rials === undefined) {
    if (!error) return <LoadingSkeleton padding="none" />;
    // Retrying renews by the same renewWallet as pulling down, not the balance alone.
    return <NoAnswer error={error} offline={unavailableTexts(t)} onRetry={() => void renewWallet()} />;
  }
  // Who may not see invites gets plain zeros for confirmed and earned; InvitationBalance passes
  // undefined instead while the status is not known.
  return (
    <div className="flex flex-col gap-16">
      {seesInvitations ? <InvitationBalance rials={rials} /> : <BalanceCard confirmed={0} earned={0} rials={rials} />}
      <WaysToEarn />
      <TopUpContacts />
      {seesInvitations && <ActivityList />}
    </div>
  );
}

function InvitationBalance({ rials }: { rials: number }) {
  const t = useTexts();
  // Error and status are looked at separately, so the notice can stand above figures that are
  // still held. The paused notice needs a status that was read: a missing one does not count as
  // paused.
  const { value: status, error } = useAtomValue(referralStatusProvider);
  return (
    <>
      {error && (
        <Notice
          icon="wifi_off"
          text={t(
            'اطلاعات دعوت از دوستان بارگذاری نشد؛ عددهای مربوط به دعوت‌ها ممکن است ناقص باشند. صفحه را بکشید تا دوباره تلاش شود.',
            'Invite data could not be loaded, so invite figures may be incomplete. Pull to refresh and try again.',
            'تعذر تحميل بيانات الدعوات، وقد تكون أرقامها ناقصة. اسحب الصفحة للمحاولة مرة أخرى.',
          )}
        />
      )}
      <BalanceCard confirmed={status?.tedadTaeed} earned={status?.kasbShodeRial} rials={rials} />
      {status && !status.faal && <PausedNotice />}
    </>
  );
}
