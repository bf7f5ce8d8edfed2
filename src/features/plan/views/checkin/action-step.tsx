// The one thing that would help most this week.
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { WeekAction, WeeklyCheckin } from '#core/model/plan/checkin.ts';
import { useServerText } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { darkColors } from '#core/ui/theme/palette.ts';
import { openDepositDraft } from '#features/goals/index.ts';
import { missingOf } from '../../logic/checkin.ts';
import { CheckinPage, NextButton, type StepProps } from './checkin-page.tsx';
import { laterText } from './texts.ts';

interface ActionLook {
  readonly label: TextTriple;
  readonly icon: IconName;
}

/**
 * By the code of the action as the server sends it. A code that is missing here still works and
 * gets otherLook, so an entry changes the label and the icon, not what the button does. The texts
 * stand in the order that t takes them: Persian, English, Arabic.
 */
const looks: Readonly<Record<string, ActionLook>> = {
  'dues.late': { label: ['ببینش', 'Open', 'افتح'], icon: 'event_busy' },
  'goal.deposit': { label: ['واریز سهم این هفته', 'Deposit this week’s share', 'إيداع حصة الأسبوع'], icon: 'savings' },
  recovery: { label: ['برنامه برگشت', 'Recovery plan', 'خطة العودة'], icon: 'route' },
  'plan.confirm': { label: ['تأیید برنامه ماه', 'Confirm month plan', 'تأكيد خطة الشهر'], icon: 'event_note' },
  tidy: { label: ['مرتب کنم', 'Tidy up', 'رتّب'], icon: 'cleaning_services' },
  'budget.trim': { label: ['تنظیم بودجه', 'Adjust budget', 'ضبط الميزانية'], icon: 'content_cut' },
};
const otherLook: ActionLook = { label: ['بریم', 'Go', 'لنذهب'], icon: 'arrow_forward' };

/** Completes once the person is back from it. */
async function carryOut({ code, refId, route }: WeekAction, { goals }: WeeklyCheckin) {
  // The goal is looked up in the same check-in, so what is missing is reckoned from the figures on
  // these pages.
  const goal = code === 'goal.deposit' ? goals.find(({ hadafId }) => hadafId === refId) : undefined;
  // With a planned share of 5 million rials and 2 million deposited, the draft opens with 3
  // million. If the share is already met, or the goal is not in the list, the route is used
  // instead.
  if (goal && missingOf(goal) > 0) {
    return openDepositDraft({ goalId: goal.hadafId, rials: missingOf(goal), fromAccount: true });
  }
  // Without a route nothing opens and the promise completes, so the check-in simply moves on to
  // its next page.
  if (route) await pushRoute(route);
}

export function ActionStep({ checkin, onNext }: StepProps) {
  const { action } = checkin;
  const t = useTexts();
  const textOf = useServerText();
  // 'keep_going' asks for nothing, so it counts as no action: the page then has a single button to
  // continue, a thumbs-up and no note about confirming. The title and text of the action are still
  // shown if it has them.
  const open = action && action.code !== 'keep_going' ? action : undefined;
  const { label, icon } = (open && memberOf(looks, open.code)) ?? otherLook;
  // The main button calls onNext only after carryOut completes, so the next page waits until the
  // person is back. The second button skips the action and goes on directly.
  return (
    <CheckinPage
      checkin={checkin}
      footer={
        open ? (
          <ButtonPair
            first={
              <AppButton
                fullWidth
                icon={icon}
                id="checkin.action"
                label={t(...label)}
                onPress={() => void carryOut(open, checkin).then(onNext)}
              />
            }
            second={<AppButton fullWidth label={laterText(t)} onPress={onNext} variant="ghost" />}
          />
        ) : (
          <NextButton label={t('عالیه، ادامه', 'Great, continue', 'رائع، تابع')} onPress={onNext} />
        )
      }
      hero={open ? <HeroIconBadge icon={icon} /> : <HeroIconBadge color={darkColors.success} icon="thumb_up" />}
      title={t('یه کار برای این هفته', 'One step for this week', 'خطوة واحدة لهذا الأسبوع')}
    >
      <p className="text-title font-black">
        {textOf(action?.title ?? '') || t('همین‌طور ادامه بده', 'Keep going', 'استمر هكذا')}
      </p>
      {action?.text && <p className="text-body-large opacity-85">{textOf(action.text)}</p>}
      {open && (
        <p className="text-caption opacity-80">
          {t(
            'هیچ پولی خودکار جابه‌جا نمی‌شه؛ فقط فرم آماده باز می‌شه و خودت تأیید می‌کنی.',
            'Nothing moves automatically; you confirm every step.',
            'لا ينتقل أي مال تلقائيًا؛ أنت من يؤكد.',
          )}
        </p>
      )}
    </CheckinPage>
  );
}
