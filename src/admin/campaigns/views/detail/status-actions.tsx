// What the office can make of a campaign, each step asked about first.
import { useState } from 'react';
import { nextStatuses } from '#core/model/campaigns.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Campaign, CampaignStatus } from '#core/model/records/campaign.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { saySaved } from '../../../common/index.ts';
import { setStatus } from '../../store/campaigns.ts';

/**
 * What one move to another status needs in words: the label serves as button text, sheet title and
 * confirm button, the meaning as the question's explanation.
 */
interface Step {
  readonly label: TextTriple;
  readonly meaning: TextTriple;
}

/**
 * Keyed by the status a campaign moves to. Draft is left out because no button leads back to it,
 * and any further status must get an entry before this type-checks.
 */
const steps: Readonly<Record<Exclude<CampaignStatus, 'draft'>, Step>> = {
  active: {
    label: ['فعال‌سازی', 'Activate', 'تفعيل'],
    meaning: [
      'افراد گروه عضو می‌شوند و پیام‌ها را سر وقت می‌گیرند؛ فقط اگر ارسال روشن باشد.',
      'People of the group join and get the messages on schedule, only while sending is on.',
      'ينضم أفراد المجموعة وتصلهم الرسائل في موعدها، فقط إذا كان الإرسال مفعّلًا.',
    ],
  },
  paused: {
    label: ['توقف', 'Pause', 'إيقاف مؤقت'],
    meaning: [
      'پیام دیگری فرستاده نمی‌شود؛ اعضا و نتیجه‌ها می‌مانند.',
      'No further messages are sent; members and results stay.',
      'لا تُرسل رسائل أخرى؛ يبقى الأعضاء والنتائج.',
    ],
  },
  done: {
    label: ['پایان دادن', 'Finish', 'إنهاء'],
    meaning: [
      'کمپین برای همیشه بسته می‌شود و دیگر چیزی نمی‌فرستد.',
      'The campaign closes for good and sends nothing more.',
      'تُغلق الحملة نهائيًا ولا ترسل شيئًا بعد ذلك.',
    ],
  },
};
/**
 * Stands in for the label of active when the campaign was paused; the explanation in the sheet
 * remains that of active.
 */
const resume: TextTriple = ['ادامه', 'Resume', 'استئناف'];

/**
 * The buttons follow from the status in the campaign passed in. A successful change is not copied
 * into local state, so new buttons appear only once the parent passes the changed campaign.
 */
export function StatusActions({ campaign }: { campaign: Campaign }) {
  const t = useTexts();
  const [busy, setBusy] = useState(false);
  const { status } = campaign;
  // Used by both the button and its confirm sheet, so the two carry the same wording: a paused
  // campaign offers Resume, a draft going to the same status offers Activate.
  const labelOf = (next: keyof typeof steps) =>
    t(...(next === 'active' && status === 'paused' ? resume : steps[next].label));
  const change = async (next: keyof typeof steps) => {
    const label = labelOf(next);
    const isSure = await showConfirmSheet({
      title: label,
      message: t(...steps[next].meaning),
      confirmLabel: label,
      destructive: next === 'done',
    });
    if (!isSure) return;
    // Set only after the confirmation, so a cancelled sheet leaves the buttons usable. From here
    // on all of them are disabled, which keeps a second change from starting during the first.
    setBusy(true);
    // Passing the error handler to then turns a failed change into a toast and a settled promise,
    // so the next line still runs and the buttons come back.
    await setStatus(campaign, next).then(saySaved, showErrorToast);
    setBusy(false);
  };
  // Taking draft out keeps each remaining status a valid key of steps, which labelOf and change
  // rely on.
  const possible = nextStatuses[status].filter((next) => next !== 'draft');
  // A status with no way onward shows no empty row. The return comes after the hooks, which must
  // run on every render.
  if (possible.length === 0) return null;
  return (
    <div className="flex flex-wrap gap-8">
      {possible.map((next) => (
        <AppButton
          disabled={busy}
          key={next}
          label={labelOf(next)}
          onPress={() => void change(next)}
          size="sm"
          variant={next === 'done' ? 'outline' : 'primary'}
        />
      ))}
    </div>
  );
}
