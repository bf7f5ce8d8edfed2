// How a campaign was set up.
import { campaignName, channelNames, goalNames, kindNames, segmentNames, statusNames } from '#core/model/campaigns.ts';
import { formatJalaliDate } from '#core/model/jalali.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { useCoins } from '#features/wallet/index.ts';
import { statusVariants } from '../campaigns.tsx';

/**
 * Display only: each row is worked out from the campaign passed in, and names come from shared
 * tables by the campaign's own keys. The members row counts the messaged and the control group
 * together.
 */
export function SummaryCard({ campaign }: { campaign: Campaign }) {
  const t = useTexts();
  const language = useLanguage();
  const { status, kind, segment, channel, goal, holdoutPct, startAt, endAt, sendHour, members } = campaign;
  // A missing start or end shows as a dash. The check comes before the Date is built, because new
  // Date(null) would give a date in 1970 and not an empty one.
  const dayOf = (moment: string | null) => (moment ? formatJalaliDate(new Date(moment), language) : '—');
  // A triple in the order Persian, English, Arabic. It is picked apart by index below, since each
  // language puts the name into a sentence of its own; t alone would give just the current
  // language.
  const doing = campaignName(goalNames, goal.event);
  const coins = useCoins();
  // The campaign stores coins, but coins() is given rials, as it is in the preview card, so the
  // amount is multiplied by ten: a reward of 500 is passed on as 5000. At 0 the row gets false and
  // no text.
  const reward = campaign.rewardVarnucoin * 10;
  return (
    <AppCard>
      <div className="flex flex-col gap-12">
        <div className="flex flex-wrap items-center gap-8">
          <StatusChip label={t(...statusNames[status])} variant={statusVariants[status]} />
          <span className="text-caption text-text-secondary">{t(...kindNames[kind])}</span>
        </div>
        <p className="text-title font-bold">{t(...campaignName(segmentNames, segment))}</p>
        <FactList
          rows={[
            [t('کانال', 'Channel', 'القناة'), t(...channelNames[channel])],
            [
              t('هدف', 'Goal', 'الهدف'),
              t(
                `${doing[0]}، تا ${goal.withinDays} روز پس از پیوستن`,
                `${doing[1]}, within ${goal.withinDays} days of joining`,
                `${doing[2]}، خلال ${goal.withinDays} أيام من الانضمام`,
              ),
            ],
            [
              t('گروه مقایسه', 'Control group', 'مجموعة المقارنة'),
              t(`${holdoutPct}٪، بی‌پیام`, `${holdoutPct}%, without messages`, `${holdoutPct}٪، بلا رسائل`),
            ],
            [t('شروع', 'Start', 'البداية'), dayOf(startAt)],
            [t('پایان', 'End', 'النهاية'), dayOf(endAt)],
            [t('ساعت ارسال', 'Send hour', 'ساعة الإرسال'), t(`${sendHour}:۰۰`, `${sendHour}:00`, `${sendHour}:00`)],
            [t('پاداش', 'Reward', 'المكافأة'), reward > 0 && coins(reward)],
            [
              t('اعضا تا حالا', 'Members so far', 'الأعضاء حتى الآن'),
              t(`${members} نفر در هر دو گروه`, `${members} people in both groups`, `${members} أشخاص في المجموعتين`),
            ],
          ]}
        />
      </div>
    </AppCard>
  );
}
