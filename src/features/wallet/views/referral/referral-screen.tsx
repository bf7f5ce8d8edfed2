// Inviting friends: the person's own code, what it earned, and how far each friend has come.
import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { announceConfirmed } from '../../store/confirmed-invites.ts';
import { referralStatusProvider, renewWallet, useCoins } from '../../store/wallet.ts';
import { WalletCard } from '../balance-card.tsx';
import { PausedNotice } from '../notice.tsx';
import { unavailableTexts } from '../texts.ts';
import { BonusCard } from './bonus-card.tsx';
import { EnterCodeCard } from './enter-code-card.tsx';
import { Friends } from './friends.tsx';
import { OwnCodeCard } from './own-code-card.tsx';

/**
 * The wallet card and the code entry stand outside the choice on status, so they keep their place
 * while the rest is loading or has failed. Pulling down and the retry button both go through
 * renewWallet.
 */
export function ReferralScreen() {
  const t = useTexts();
  const coins = useCoins();
  const { value: status, error } = useAtomValue(referralStatusProvider);
  // Taken out as a plain number so that the effect can depend on it. Depending on status itself
  // would run the effect for each new status object, even when the count had stayed the same.
  const confirmed = status?.tedadTaeed;
  useEffect(() => {
    // Waits for the first known count, and a count of 0 is passed on too. After that it runs again
    // when the number changes, for example from 2 to 3.
    if (confirmed !== undefined) announceConfirmed(confirmed);
  }, [confirmed]);
  // Empty while the status is unknown and when nothing has been earned; the note built from it is
  // then empty as well, and WalletCard leaves it out.
  const earned = status && status.kasbShodeRial > 0 ? coins(status.kasbShodeRial) : '';
  // The status is asked about before the error, so a status that is still held stays on screen
  // even if an error comes with it. The error panel needs an error and no status; with neither of
  // them, the skeleton is drawn.
  return (
    <PullToRefresh onRefresh={renewWallet}>
      <HeroHeader fallbackRoute="/app/kifpool" title={t('دعوت از دوستان', 'Invite friends', 'دعوة الأصدقاء')}>
        <p className="flex items-center gap-10 text-body font-semibold">
          <Icon name="card_giftcard" size={22} />
          {t('کدت را بفرست، اعتبار بگیر', 'Share your code, earn credit', 'شارك رمزك واكسب رصيدًا')}
        </p>
      </HeroHeader>
      <div className="flex flex-col gap-16 px-16 pt-16 pb-safe-24">
        <WalletCard
          note={
            earned &&
            t(`از دعوت‌ها تا حالا: ${earned}`, `From invites so far: ${earned}`, `من الدعوات حتى الآن: ${earned}`)
          }
        />
        <EnterCodeCard />
        {status ? (
          <>
            {!status.faal && <PausedNotice />}
            <OwnCodeCard status={status} />
            {status.pelekanBadi && <BonusCard bonus={status.pelekanBadi} />}
            <Friends status={status} />
          </>
        ) : error ? (
          <NoAnswer error={error} offline={unavailableTexts(t)} onRetry={() => void renewWallet()} />
        ) : (
          <LoadingSkeleton padding="none" />
        )}
      </div>
    </PullToRefresh>
  );
}
