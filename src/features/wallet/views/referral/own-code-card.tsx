// The code that the person hands on.
import { words } from '#core/model/words.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { copyText, shareText } from '#core/ui/messages/sharing.ts';
import type { ReferralStatus } from '../../logic/referral.ts';
import { useCoins } from '../../store/wallet.ts';

/**
 * Runs on a press and not during a render, where hooks may not be called, so the message comes
 * from tr instead of the useTexts hook the components use.
 */
const copyCode = (code: string) => copyText(code, tr('کد دعوت کپی شد', 'Invite code copied', 'تم نسخ رمز الدعوة'));

/**
 * The two buttons hand on different things: sharing sends the whole prepared text in
 * matnEshterakGozari, copying takes the bare code. Only sharing depends on faal, so the code can
 * still be copied while the programme is paused.
 */
export function OwnCodeCard({ status }: { status: ReferralStatus }) {
  const { code, faal, matnEshterakGozari, padashHarDaavatRial } = status;
  const t = useTexts();
  const coins = useCoins();
  // Made for each render, but shown only when the reward is above 0: a reward of 0 leaves the chip
  // out rather than promising nothing.
  const reward = coins(padashHarDaavatRial);
  // The code is set from left to right even on a Persian or Arabic page, so its characters stand
  // in the order in which they have to be typed. It is also marked as selectable, so it can be
  // taken by hand.
  return (
    <AppCard padding="flex flex-col items-center gap-10 p-20">
      <h2 className="text-caption text-text-muted">{t('کد دعوت شما', 'Your invite code', 'رمز دعوتك')}</h2>
      <p className="text-headline font-black tracking-[6px] text-primary select-text" dir="ltr">
        {code}
      </p>
      {padashHarDaavatRial > 0 && (
        <StatusChip
          icon="savings"
          label={t(`هر دعوت موفق: ${reward}`, `Each successful invite: ${reward}`, `كل دعوة ناجحة: ${reward}`)}
          variant="gold"
        />
      )}
      <hr className="my-6 w-full border-t-2 border-dashed border-border" />
      <ButtonPair
        first={
          <AppButton
            disabled={!faal}
            fullWidth
            icon="ios_share"
            label={t(...words.share)}
            onPress={() => void shareText(matnEshterakGozari)}
          />
        }
        second={
          <AppButton
            fullWidth
            icon="content_copy"
            label={t('کپی', 'Copy', 'نسخ')}
            onPress={() => void copyCode(code)}
            variant="light"
          />
        }
      />
    </AppCard>
  );
}
