// One task: what it brings, and how the person stands with it.

import { useId } from 'react';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { wholeLink } from '#core/model/links.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { openExternalLink } from '#core/ui/buttons/external-link.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { type Reward, rewardIcon } from '../../logic/rewards.ts';
import { useCoins } from '../../store/wallet.ts';
import { partText } from '../texts.ts';
import { ClaimSheet } from './claim-sheet.tsx';

/**
 * Both ways into a claim, the first attempt and the one after a rejection, open the same sheet
 * through here. The promise is dropped on purpose: the sheet reports its own outcome, and nobody
 * waits for it to close.
 */
const openClaim = (reward: Reward) => void showAppSheet<void>(() => <ClaimSheet reward={reward} />);

/**
 * Draws what is the same for each task and leaves the lower part, which depends on how the person
 * stands, to Standing.
 */
export function RewardCard({ reward }: { reward: Reward }) {
  const { namad, onvan, tozihat, mablaghRial, tekrar } = reward;
  const t = useTexts();
  const coins = useCoins();
  // Unique to each card, so several of them can be on one page. It marks the heading and is handed
  // to ActsOn around the buttons, whose words are the same from card to card and do not name the
  // task.
  const titleId = useId();
  // A description of nothing but spaces is treated as none. For the second chip only 'mahane'
  // means monthly; any other value of tekrar reads as one-time.
  return (
    <AppCard padding="flex flex-col gap-12 p-16">
      <div className="capped-growth flex items-center gap-12">
        <IconTile icon={rewardIcon(namad)} />
        <div className="whole-words">
          <h2 className="text-body-large font-bold" id={titleId}>
            {onvan}
          </h2>
          {tozihat.trim() && <p className="text-caption text-text-muted">{tozihat}</p>}
        </div>
      </div>
      <div className="flex flex-wrap gap-8">
        <StatusChip label={coins(mablaghRial, { signed: true })} variant="gold" />
        <StatusChip
          label={tekrar === 'mahane' ? t('ماهانه', 'Monthly', 'شهرية') : t('یک‌بار', 'One-time', 'مرة واحدة')}
        />
      </div>
      <ActsOn value={titleId}>
        <Standing reward={reward} />
      </ActsOn>
    </AppCard>
  );
}

/**
 * Chooses by the status of the claim first; the kind of task matters only while there is no claim.
 * A status added to the type needs a case of its own here before it can show anything.
 */
function Standing({ reward }: { reward: Reward }) {
  const t = useTexts();
  switch (reward.vaziat) {
    case 'darkhast':
      // Nothing to press while the claim waits, so it cannot be sent a second time from this card.
      // The row around the chip lets it keep its own width instead of being stretched across the
      // card.
      return (
        <div className="flex">
          <StatusChip
            icon="hourglass_top"
            label={t('در انتظار بررسی', 'Awaiting review', 'بانتظار المراجعة')}
            variant="warning"
          />
        </div>
      );
    case 'taeed':
      return <Received at={reward.daryaftAt} />;
    case 'rad':
      return <Rejected reward={reward} />;
    case 'none':
      // A task of kind 'khodkar' is counted without the person's doing and shows how far it has
      // come. Any other kind has to be reported by hand and gets the buttons.
      return reward.noe === 'khodkar' ? <Progress reward={reward} /> : <Steps reward={reward} />;
  }
}

/**
 * Has no button, because the reward is credited without a claim. The check on the goal avoids
 * dividing by 0: 2 of 5 fills the track to 0.4, while a goal of 0 leaves it empty and still shows
 * the text beneath.
 */
function Progress({ reward: { pishraftFeli, pishraftHadaf } }: { reward: Reward }) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-6">
      <ProgressTrack value={pishraftHadaf > 0 ? pishraftFeli / pishraftHadaf : 0} />
      <p className="flex flex-wrap items-center justify-between gap-6 text-caption">
        <span className="font-bold text-text-muted">{partText(t, pishraftFeli, pishraftHadaf)}</span>
        <span className="flex items-center gap-4 font-semibold text-primary">
          <Icon name="bolt" size={14} />
          {t('خودکار واریز می‌شود', 'Credited automatically', 'يُضاف تلقائيًا')}
        </span>
      </p>
    </div>
  );
}

/**
 * Opening the link and reporting the task are separate: the claim can be made without the link
 * ever having been opened.
 */
function Steps({ reward }: { reward: Reward }) {
  const t = useTexts();
  // What is tested and opened is the result of wholeLink, not the raw link of the reward. When it
  // gives nothing usable, the second button is left out and the first has the row to itself.
  const link = wholeLink(reward.link);
  return (
    <div className="flex gap-8">
      <AppButton fullWidth label={t('انجام دادم', 'I did it', 'أنجزتها')} onPress={() => openClaim(reward)} size="sm" />
      {link && (
        <AppButton
          fullWidth
          icon="open_in_new"
          label={t('باز کردن', 'Open', 'فتح')}
          onPress={() => openExternalLink(link)}
          size="sm"
          variant="light"
        />
      )}
    </div>
  );
}

/**
 * The date may be null even though the reward was received; the chip then stands alone.
 */
function Received({ at }: { at: string | null }) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <div className="flex flex-wrap items-center gap-8">
      <StatusChip icon="check_circle" label={t('دریافت شد', 'Received', 'تم الاستلام')} variant="success" />
      {at && <span className="text-caption text-text-muted">{formatJalaliDateLong(at, language)}</span>}
    </div>
  );
}

/**
 * A rejection is not the end: the button opens the claim sheet for the same reward again.
 */
function Rejected({ reward }: { reward: Reward }) {
  const t = useTexts();
  // Trimmed before the test, so a reason made only of spaces does not leave a bare "Reason:"
  // behind.
  const why = reward.radDalil.trim();
  return (
    <div className="flex flex-col gap-8">
      <div className="flex">
        <StatusChip icon="close" label={t('رد شد', 'Rejected', 'مرفوضة')} variant="danger" />
      </div>
      {why && <p className="text-body text-danger">{t(`دلیل رد: ${why}`, `Reason: ${why}`, `سبب الرفض: ${why}`)}</p>}
      <AppButton
        fullWidth
        label={t('دوباره تلاش', 'Try again', 'حاول مجددًا')}
        onPress={() => openClaim(reward)}
        size="sm"
        variant="light"
      />
    </div>
  );
}
