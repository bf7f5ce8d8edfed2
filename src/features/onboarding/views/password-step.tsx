// The offer to set a password; who declines signs in by code.
import { useState } from 'react';
import { authApi, updateUser } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { NewPasswordFields } from '#core/ui/fields/new-password-fields.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { StepPage, type StepProps } from './step-page.tsx';

/**
 * Offers a password first and shows the fields only after a yes, all within one step. The primary
 * button therefore changes its task from opening the fields to saving. Saving sends the password,
 * then marks the user as having one, then goes on. A failure leaves the page as it was, with a
 * toast, and “not now” leads on from either state.
 */
export function PasswordStep({ onNext }: StepProps) {
  const t = useTexts();
  const [isOpen, setOpen] = useState(false);
  // Undefined until the fields report a password, and the save button has no handler for that
  // long.
  const [password, setPassword] = useState<string>();
  const [busy, setBusy] = useState(false);
  const attempt = useAttempt(password);
  const save = async () => {
    // The fields call save directly when submitted, past the locked button, so a second request
    // has to be stopped here while the first is running.
    if (busy) return;
    setBusy(true);
    const saved = await authApi.setPassword(password!, attempt);
    // Cleared before the result is looked at, so that after a failure both buttons work again.
    setBusy(false);
    if (!saved.ok) {
      // Returns without onNext: the fields stay open for another try.
      return showToast({
        kind: 'info',
        icon: 'auto_awesome',
        title: t(
          'رمز ذخیره نشد؛ دوباره امتحان کن یا «فعلاً نه» رو بزن.',
          'Password was not saved. Try again or tap “Not now”.',
          'لم تُحفظ كلمة المرور. حاول مجددًا أو اضغط «ليس الآن».',
        ),
      });
    }
    // Only after the password was accepted, so that hasPassword is not set for one that was
    // refused. Awaited, so the user is updated before the next step appears.
    await updateUser({ hasPassword: true });
    onNext();
  };
  // Also the way out once the fields are open; a password typed so far is not sent.
  const decline = () => {
    trackEvent('onboarding_step', { step: 'password_declined', flow: 'aha' });
    onNext();
  };
  // Opening the fields shrinks the picture's share from 0.34 to 0.16, which leaves them more room.
  return (
    <StepPage
      body={
        isOpen
          ? t(
              'یه رمزِ قوی بساز و یه بار دیگه تکرارش کن.',
              'Pick a strong password and type it once more.',
              'اختر كلمة مرور قوية واكتبها مرة أخرى.',
            )
          : t(
              'با رمز، بدونِ کدِ پیامکی هم وارد می‌شی. بعداً هم از تنظیمات می‌شه گذاشت.',
              'With a password you can sign in without an SMS code. You can also set it later in Settings.',
              'بكلمة مرور تدخل دون رمز رسالة. يمكنك تعيينها لاحقًا من الإعدادات أيضًا.',
            )
      }
      busy={busy}
      icon="lock"
      scene={{ name: 'security', share: isOpen ? 0.16 : 0.34 }}
      primary={
        isOpen
          ? {
              label: t('ذخیره‌ی رمز', 'Save password', 'حفظ كلمة المرور'),
              icon: 'lock',
              onPress: password ? save : undefined,
            }
          : {
              label: t('بله، رمز بذارم', 'Yes, set a password', 'نعم، أعيّن كلمة مرور'),
              icon: 'lock',
              // Changes the page in place; the flow still counts this as the same step.
              onPress: () => setOpen(true),
            }
      }
      secondary={{ label: t(...words.notNow), onPress: decline }}
      title={t('می‌خوای رمز عبور بذاری؟', 'Want to set a password?', 'هل تريد تعيين كلمة مرور؟')}
    >
      {isOpen && <NewPasswordFields autofocus onChanged={setPassword} onSubmitted={save} />}
    </StepPage>
  );
}
