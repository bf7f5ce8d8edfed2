// The offer to sign in by fingerprint or face from now on.
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/**
 * `close` is handed over as `onAnswer`, so a press on either button closes the sheet and gives the
 * caller its answer. `offerQuickSignIn` takes anything but true as a no and then dismisses the
 * offer.
 */
export const askForQuickSignIn = () => showAppSheet<boolean>((close) => <QuickSignInSheet onAnswer={close} />);

/**
 * Only asks, and touches no fingerprint or face itself. Enrolment is up to the caller once true
 * has come back, so a failure there cannot leave this sheet hanging, and signing in goes on
 * without it.
 */
function QuickSignInSheet({ onAnswer }: { onAnswer: (accepted: boolean) => void }) {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('ورود سریع', 'Quick sign-in', 'تسجيل دخول سريع')}>
      <div className="flex flex-col items-center gap-16 pb-20 text-center">
        <span className="grid size-72 place-items-center rounded-24 bg-primary-soft text-primary">
          <Icon name="fingerprint" size={40} />
        </span>
        <p className="text-body text-text-secondary">
          {t(
            'دفعه‌ی بعد با اثر انگشت یا چهره وارد شوید',
            'Next time, sign in with your fingerprint or face',
            'في المرة القادمة، سجّل الدخول ببصمتك أو وجهك',
          )}
        </p>
      </div>
      <ButtonPair
        first={<AppButton fullWidth label={t('فعال‌سازی', 'Enable', 'تفعيل')} onPress={() => onAnswer(true)} />}
        second={<AppButton fullWidth label={t(...words.later)} onPress={() => onAnswer(false)} variant="ghost" />}
      />
    </AppSheetFrame>
  );
}
