// Whom the campaign would reach if it began now, what that would cost, and how its messages read.

import { fewestToJudge, tooFewAlone } from '#core/model/campaigns.ts';
import { inSentence } from '#core/model/format.ts';
import type { CampaignPreview, CampaignSample } from '#core/model/records/campaign.ts';
import { useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { useCoins } from '#features/wallet/index.ts';
import { type ReportAtom, ReportView } from '../../../common/index.ts';
import { SendOffNote } from '../send-off-note.tsx';
import { WhyNotList } from './why-not.tsx';

/**
 * ReportView stands between the report atom and the content, so Preview is only ever rendered with
 * a finished preview and needs no empty state of its own. The title goes to both the card and the
 * ReportView.
 */
export function PreviewCard({ report }: { report: ReportAtom<CampaignPreview> }) {
  const t = useTexts();
  const title = t('پیش‌نمایش؛ چیزی فرستاده نمی‌شود', 'Preview; nothing is sent', 'معاينة؛ لا يُرسل شيء');
  return (
    <TitledCard icon="visibility" title={title}>
      <ReportView report={report} title={title}>
        {(preview) => <Preview preview={preview} />}
      </ReportView>
    </TitledCard>
  );
}

/**
 * Goes from the whole group down to the single message: group size, channels, the split into
 * messaged and control, who is really reached, the reasons for the rest, costs, and last one
 * Sample for each step. The SMS cost stands there even at zero, while the reward line appears only
 * above zero.
 */
function Preview({ preview }: { preview: CampaignPreview }) {
  const t = useTexts();
  const money = useMoney();
  const coins = useCoins();
  // The raw numbers stay in use beside their text forms below, because the comparisons need
  // numbers. The warning about a small control group needs estControl above 0 and below
  // fewestToJudge: if that limit were 30, 12 would warn, 30 would not, and 0 would not either,
  // since then nobody is held back at all.
  const { audience, reach, estTreatment, estControl, estReachable, why, smsCostRial, rewardCostRial, steps } = preview;
  // Names and values are matched by position alone, so both lists must keep the same order; a swap
  // would still type-check and show the wrong count under a channel.
  const [all, push, sms, none] = [audience, reach.push, reach.smsOnly, reach.none].map(inSentence);
  // The third figure is worded as a part of the first: the text says how many of the messaged
  // people are reached, not how many of the whole group.
  const [messaged, alone, reached] = [estTreatment, estControl, estReachable].map(inSentence);
  // SMS are shown as money, whereas rewards go through coins, which is handed an amount in rials
  // here as well.
  const cost = money.ofRials(smsCostRial);
  return (
    <div className="flex flex-col gap-8 text-body">
      <SendOffNote />
      <p className="font-bold">
        {t(
          `الان ${all} نفر در این گروه‌اند`,
          `${all} people are in this group now`,
          `${all} أشخاص في هذه المجموعة الآن`,
        )}
      </p>
      <p className="text-text-secondary">
        {t(
          `با اعلان: ${push} · فقط با پیامک: ${sms} · دور از دسترس: ${none}`,
          `By push: ${push} · by SMS only: ${sms} · not at all: ${none}`,
          `بالإشعار: ${push} · بالرسائل النصية فقط: ${sms} · لا يمكن الوصول إليهم: ${none}`,
        )}
      </p>
      <p>
        {t(
          `${messaged} نفر پیام می‌گیرند و ${alone} نفر برای مقایسه می‌مانند`,
          `${messaged} people get messages and ${alone} stay as control`,
          `${messaged} أشخاص تصلهم رسائل ويبقى ${alone} للمقارنة`,
        )}
      </p>
      <p>
        {t(
          `با تنظیمات فعلی به ${reached} نفرشان می‌رسیم`,
          `With the present settings we reach ${reached} of them`,
          `بالإعدادات الحالية نصل إلى ${reached} منهم`,
        )}
      </p>
      <WhyNotList why={why} />
      <p>{t(`هزینه‌ی پیامک‌ها: ${cost}`, `Cost of the SMS: ${cost}`, `تكلفة الرسائل النصية: ${cost}`)}</p>
      {rewardCostRial > 0 && (
        <p>
          {t(
            `پاداش‌ها، اگر همه به هدف برسند: ${coins(rewardCostRial)}`,
            `Rewards, if all of them reach the goal: ${coins(rewardCostRial)}`,
            `المكافآت، إن بلغ الجميع الهدف: ${coins(rewardCostRial)}`,
          )}
        </p>
      )}
      {estControl > 0 && estControl < fewestToJudge && <p className="text-warning">{t(...tooFewAlone(estControl))}</p>}
      <p className="pt-6 font-bold">
        {t('نمونه‌ی پیام‌ها، به نام خودت', 'Sample messages, in your name', 'نماذج من الرسائل، باسمك')}
      </p>
      {steps.map((sample) => (
        <Sample key={sample.step} sample={sample} />
      ))}
    </div>
  );
}

/**
 * Title and body take their direction from their own text, since a message may be in another
 * language than the screen, and the body keeps its line breaks. The two notes at the end are
 * independent: a step can have a missing variable and SMS parts at once.
 */
function Sample({ sample }: { sample: CampaignSample }) {
  const t = useTexts();
  // A false resolved brings up the warning that the step is skipped for now. With smsSegments at 0
  // the line about SMS parts is left out.
  const { step, offsetDays, title, body, resolved, smsSegments } = sample;
  return (
    <AppCard raised={false} variant="soft">
      <p className="text-caption text-text-muted">
        {t(
          `مرحله‌ی ${step} · روز ${offsetDays}`,
          `Step ${step} · day ${offsetDays}`,
          `الخطوة ${step} · اليوم ${offsetDays}`,
        )}
      </p>
      <p className="pt-4 font-bold wrap-anywhere" dir="auto">
        {title}
      </p>
      <p className="whitespace-pre-line wrap-anywhere" dir="auto">
        {body}
      </p>
      {!resolved && (
        <p className="pt-4 text-caption text-warning">
          {t(
            'یکی از متغیرها الان مقداری ندارد؛ این مرحله فعلاً فرستاده نمی‌شود.',
            'A variable has no value now; this step is skipped for the time being.',
            'لا قيمة لأحد المتغيرات الآن؛ تُتجاوز هذه الخطوة مؤقتًا.',
          )}
        </p>
      )}
      {smsSegments > 0 && (
        <p className="pt-4 text-caption text-text-muted">
          {t(`پیامک: ${smsSegments} بخش`, `SMS: ${smsSegments} parts`, `رسالة نصية: ${smsSegments} أجزاء`)}
        </p>
      )}
    </AppCard>
  );
}
