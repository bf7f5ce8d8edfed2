// The end: the week is marked, and the row of weeks grows.
import { useState } from 'react';
import { words } from '#core/model/words.ts';
import { useServerText } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { darkColors } from '#core/ui/theme/palette.ts';
import { markWeek } from '../../store/checkin.ts';
import { CheckinPage, closeCheckin, type StepProps } from './checkin-page.tsx';
import { streakText } from './texts.ts';

/**
 * The page keeps no copy of the done flag. It reads it from the checkin prop, so footer, hero,
 * title and text change sides together, once a checkin with the other flag comes in.
 */
export function DoneStep({ checkin }: StepProps) {
  const { done: isDone, streakWeeks, adherence, honesty } = checkin;
  const t = useTexts();
  const textOf = useServerText();
  // One flag for both directions: it shows as loading on the save button and disables Undo. Close
  // is left usable while an undo runs.
  const [busy, setBusy] = useState(false);
  // Saves and undoes alike, by sending the opposite of the flag this render was drawn with: false
  // asks markWeek for true, true asks it for false.
  const toggle = async () => {
    setBusy(true);
    const answer = await markWeek(!isDone);
    // Cleared before the answer is looked at, so the button comes back after a refusal as well and
    // the user can try again.
    setBusy(false);
    // Success needs no message, only the tick. A refused save and a refused undo share the toast
    // below.
    if (answer.ok) return tick('medium');
    showToast({
      kind: 'danger',
      title: t('ثبت نشد؛ دوباره امتحان کن', 'Could not save; try again', 'لم يُحفظ؛ حاول مجددًا'),
    });
  };
  // The two hero badges carry different keys, so React mounts a new one when the week is marked
  // instead of updating the old one. The streak is told only when the week is done and streakWeeks
  // is above 0; a done week with a count of 0 still gets the sentence about keeping the streak.
  // The honesty notes serve as their own React keys, so they have to differ from one another.
  return (
    <CheckinPage
      checkin={checkin}
      footer={
        isDone ? (
          <ButtonPair
            first={
              <AppButton
                fullWidth
                icon="check"
                id="checkin.close.done"
                label={t(...words.close)}
                onPress={closeCheckin}
              />
            }
            second={
              <AppButton
                disabled={busy}
                fullWidth
                label={t('برگردون', 'Undo', 'تراجع')}
                onPress={() => void toggle()}
                variant="ghost"
              />
            }
          />
        ) : (
          <AppButton
            fullWidth
            icon="task_alt"
            id="checkin.done"
            label={t('تمومه، ثبتش کن', 'Done, save it', 'تم، احفظه')}
            loading={busy}
            onPress={() => void toggle()}
          />
        )
      }
      hero={
        isDone ? (
          <HeroIconBadge color={darkColors.gold} icon="local_fire_department" key="done" />
        ) : (
          <HeroIconBadge icon="task_alt" key="open" />
        )
      }
      title={
        isDone
          ? t('چکاپ این هفته تموم شد', 'This week’s check-in is done', 'انتهى فحص هذا الأسبوع')
          : t('تقریباً تمومه', 'Almost done', 'أوشكت على الانتهاء')
      }
    >
      <p className="text-body-large font-bold">
        {isDone && streakWeeks > 0
          ? streakText(t, streakWeeks)
          : t(
              'با ثبت چکاپ، زنجیره هفته‌هات ادامه پیدا می‌کنه.',
              'Mark it done to keep your streak going.',
              'سجّله لتستمر سلسلتك.',
            )}
      </p>
      {adherence?.text && <p className="text-body opacity-85">{textOf(adherence.text)}</p>}
      {honesty.length > 0 && (
        <ShadowPanel>
          <div className="flex flex-col gap-8 text-start text-caption">
            {honesty.map((note) => (
              <p className="flex items-start gap-8" key={note}>
                <Icon className="mt-2 shrink-0" name="info_outline" size={16} />
                {textOf(note)}
              </p>
            ))}
          </div>
        </ShadowPanel>
      )}
    </CheckinPage>
  );
}
