// The offer to sign in by fingerprint or face on this phone.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { biometricLogin } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { ToneNoteRow } from '#core/ui/cards/accent-surfaces.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { StepPage, type StepProps } from './step-page.tsx';

/**
 * Offers to turn on fingerprint or face sign-in, then replaces that page with a confirmation once
 * it has worked. One flag, isReady, picks between the two pages, and only a successful enrollment
 * sets it. A failed enrollment shows a toast and goes on to the next step, so this offer cannot
 * hold up the flow. Declining tells biometricLogin and goes on at once.
 */
export function FingerprintStep({ onNext }: StepProps) {
  const t = useTexts();
  const user = useAtomValue(signedInUserProvider);
  const [busy, setBusy] = useState(false);
  const [isReady, setReady] = useState(false);
  const enable = async () => {
    // Enrollment needs the signed-in user. Without one the press does nothing, and busy stays
    // false so that “not now” can still be pressed.
    if (!user) return;
    setBusy(true);
    try {
      // Awaited inside the try, so that a rejected enrollment lands in the catch instead of
      // reaching the confirmation.
      await biometricLogin.enroll(user);
    } catch {
      showToast({
        kind: 'info',
        icon: 'auto_awesome',
        title: t(
          'فعال‌سازی انجام نشد؛ بعداً از تنظیمات امتحان کن',
          'Couldn’t turn it on; try again later from settings',
          'تعذّر التفعيل؛ جرّب لاحقًا من الإعدادات',
        ),
      });
      // The return keeps the haptic tick, the confetti and the confirmation page for success
      // alone.
      return onNext();
    }
    tick('medium');
    // Not awaited: the confirmation page need not wait for the animation to end.
    void burstConfetti();
    setBusy(false);
    // onNext is not called here. The confirmation stays until its own button is pressed, and that
    // button carries onNext.
    setReady(true);
  };
  if (isReady) {
    return (
      <StepPage
        body={t(
          'از این به بعد صفحه‌ی ورود دکمه‌ی «ورود با اثر انگشت» را نشان می‌دهد؛ یک لمس و تمام.',
          'From now on the sign-in screen shows a “Sign in with fingerprint” button; one touch and you’re in.',
          'من الآن تعرض شاشة الدخول زر «الدخول بالبصمة»؛ لمسة واحدة وتدخل.',
        )}
        icon="check"
        scene={{ name: 'security', share: 0.32 }}
        primary={{ label: t(...words.next), onPress: onNext }}
        title={t('قفلت آماده است', 'Your lock is ready', 'قفلك جاهز')}
      />
    );
  }
  return (
    <StepPage
      body={t(
        'اثر انگشت یا چهره‌ات را فعال کن تا دفعه‌ی بعد بدون رمز و بدون منتظر ماندن برای پیامک وارد وارنو شوی.',
        'Turn on your fingerprint or face so next time you get into Varnu without a password and without waiting for an SMS code.',
        'فعّل بصمتك أو وجهك لتدخل وارنو في المرة القادمة دون كلمة مرور ودون انتظار رمز رسالة.',
      )}
      busy={busy}
      icon="fingerprint"
      scene={{ name: 'security', share: 0.28 }}
      primary={{
        label: t('فعال‌سازی ورود با اثر انگشت', 'Enable fingerprint sign-in', 'تفعيل الدخول بالبصمة'),
        icon: 'fingerprint',
        onPress: enable,
      }}
      secondary={{
        label: t(...words.notNow),
        onPress: () => {
          // Not awaited, so the next step appears without waiting for the dismissal to finish.
          void biometricLogin.dismissEnrollPrompt();
          onNext();
        },
      }}
      title={t('با یک لمس وارد شو', 'Sign in with one touch', 'ادخل بلمسة واحدة')}
    >
      <div className="flex flex-col gap-8">
        <ToneNoteRow
          icon="memory"
          text={t('کلید در خودِ گوشی می‌ماند', 'The key stays on your phone', 'يبقى المفتاح في هاتفك')}
        />
        <ToneNoteRow icon="lock_open" text={t('هر وقت خواستی، باطل', 'Revoke it anytime', 'ألغِه متى شئت')} />
      </div>
    </StepPage>
  );
}
