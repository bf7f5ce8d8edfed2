// Why and how to sign in by fingerprint, in three steps. Who leaves before it is on is not invited again.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { biometricLogin } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { FlowPage, GuidedFlowFrame, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { SceneHero } from '#core/ui/scenes/scene-hero.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { checkFingerprintProvider, declinedFingerprintProvider } from '../store/fingerprint.ts';

/**
 * Leads the person through turning on fingerprint sign-in, as a guided flow with three step marks.
 * One state value, step, selects the page, the colour, the icon and the mark, and the button of
 * each page moves it on. Enrolment happens in the middle, and its outcome leads either to the
 * success pages or to a page that offers another try. Closing before success stores that the
 * invitation was declined.
 */
export const openFingerprintIntroduction = () =>
  void showGuidedFlow((close) => <FingerprintIntroduction onClose={close} />);

/**
 * Six states share three marks: 'why' is index 0, 'done' is index 2, and the other four are index
 * 1. A failed try therefore doesn't move the progress back, and success moves it on only after
 * Continue.
 */
type Step = 'why' | 'enable' | 'busy' | 'failed' | 'enabled' | 'done';

/**
 * All ways out of the flow must go through the local close, not straight through onClose, or a
 * refusal would not be recorded.
 */
function FingerprintIntroduction({ onClose }: { onClose: () => void }) {
  const t = useTexts();
  const user = useAtomValue(signedInUserProvider);
  const check = useSetAtom(checkFingerprintProvider);
  const decline = useSetAtom(declinedFingerprintProvider);
  const [step, setStep] = useState<Step>('why');
  // True only after enroll has succeeded. It turns the frame to the success colour and the icon to
  // a check, and it keeps close from recording a refusal.
  const isOn = step === 'enabled' || step === 'done';
  const close = () => {
    // Leaving from 'why', 'enable', 'busy' or 'failed' counts as declining. Leaving from 'enabled'
    // or 'done' does not, so the person needn't press through to the last page.
    if (!isOn) decline(true);
    onClose();
  };
  const enable = async () => {
    // Enrolment needs a user to enrol. Without one the press does nothing and the page stays as it
    // is.
    if (!user) return;
    // Set before the first await, so the button shows its loading state for as long as enrolment
    // runs.
    setStep('busy');
    try {
      await biometricLogin.enroll(user);
      // Comes after enroll, so that whatever reads the shared fingerprint state is asked to look
      // again once the new credential exists.
      check();
      setStep('enabled');
    } catch {
      // Whatever the cause of the error, the flow lands on 'failed'. The button there calls enable
      // again, so the person may try as often as they like.
      setStep('failed');
    }
  };
  const enableLabel = t('فعال‌سازی ورود با اثر انگشت', 'Enable fingerprint sign-in', 'تفعيل الدخول بالبصمة');
  // The Record type demands an entry for each step except 'busy', so a new step in the union won't
  // compile until its page is written. The object is built on each render, which keeps its texts
  // in the current language and its handlers on the current state.
  const pages: Record<Exclude<Step, 'busy'>, { title: string; body: string; label: string; onPress: () => void }> = {
    why: {
      title: t('چرا قفل با اثر انگشت؟', 'Why fingerprint lock?', 'لماذا القفل بالبصمة؟'),
      body: '',
      label: t('فعال‌سازی', 'Turn on', 'تفعيل'),
      // The first button only turns the page. Enrolment starts with the press on the next one,
      // after the person has read what will be asked of them.
      onPress: () => setStep('enable'),
    },
    enable: {
      title: t('اثر انگشتت را تأیید کن', 'Confirm your fingerprint', 'أكّد بصمتك'),
      body: t(
        'یک بار اثر انگشت یا چهره‌ات را تأیید کن تا قفل فعال شود.',
        'Confirm your fingerprint or face once to turn the lock on.',
        'أكّد بصمتك أو وجهك مرة واحدة لتفعيل القفل.',
      ),
      label: enableLabel,
      onPress: enable,
    },
    failed: {
      title: t('فعال‌سازی ناموفق بود', 'Enabling failed', 'فشل التفعيل'),
      body: t(
        'دوباره امتحان کن، یا از همین صفحه فعالش کن.',
        'Try again, or turn it on from this page.',
        'حاول مرة أخرى، أو فعّله من هذه الصفحة.',
      ),
      label: enableLabel,
      onPress: enable,
    },
    enabled: {
      title: t('فعال شد', 'Turned on', 'تم التفعيل'),
      body: t(
        'از این پس با یک لمس وارد می‌شوی.',
        'From now on you sign in with a touch.',
        'من الآن تسجّل الدخول بلمسة واحدة.',
      ),
      label: t('ادامه', 'Continue', 'متابعة'),
      // Only the page changes here, as sign-in is already on. Closing instead of continuing loses
      // nothing.
      onPress: () => setStep('done'),
    },
    done: {
      title: t('تمام شد', 'All set', 'تم كل شيء'),
      body: t('قفل با اثر انگشت فعال است.', 'Fingerprint lock is now on.', 'القفل بالبصمة مفعّل الآن.'),
      label: t('باشه', 'Okay', 'حسنًا'),
      onPress: close,
    },
  };
  // 'busy' has no page of its own and borrows that of 'enable'. A retry from 'failed' thus goes
  // back to the confirmation text while it runs, with the button loading.
  const { title, body, label, onPress } = pages[step === 'busy' ? 'enable' : step];
  return (
    <GuidedFlowFrame
      color={isOn ? lightColors.success : step === 'failed' ? lightColors.warning : lightColors.info}
      onClose={close}
      pageKey={step === 'busy' ? 'enable' : step}
      stepCount={3}
      stepIndex={step === 'why' ? 0 : step === 'done' ? 2 : 1}
    >
      <FlowPage
        body={body}
        footer={<AppButton fullWidth label={label} loading={step === 'busy'} onPress={onPress} />}
        hero={<SceneHero icon={isOn ? 'check' : 'fingerprint'} scene={{ name: 'security', share: 0.3 }} />}
        title={title}
      >
        {step === 'why' && <Reasons />}
      </FlowPage>
    </GuidedFlowFrame>
  );
}

/**
 * Stands only on the 'why' page, whose body text is empty, and takes the place of that text.
 */
function Reasons() {
  const t = useTexts();
  // The icon doubles as the React key of its list item, so no two reasons may use the same one.
  const reasons: readonly { icon: IconName; title: string; text: string }[] = [
    {
      icon: 'visibility_off',
      title: t('حریمِ خصوصی', 'Privacy', 'الخصوصية'),
      text: t(
        'اثر انگشت یا چهره‌ات از این گوشی بیرون نمی‌رود.',
        'Your fingerprint or face never leaves this phone.',
        'بصمتك أو وجهك لا يغادر هذا الهاتف.',
      ),
    },
    {
      icon: 'bolt',
      title: t('سریع‌تر', 'Faster', 'أسرع'),
      text: t(
        'دیگر رمز تایپ نمی‌کنی؛ فقط یک لمس.',
        'No more typing your password — just a touch.',
        'لا مزيد من كتابة كلمة المرور — لمسة واحدة فقط.',
      ),
    },
  ];
  return (
    <ShadowPanel padding="p-16">
      <ul className="flex flex-col gap-16 text-start">
        {reasons.map(({ icon, title, text }) => (
          <li className="flex gap-12" key={icon}>
            <Icon name={icon} size={22} />
            <div className="min-w-0 grow">
              <h2 className="text-body-large font-bold">{title}</h2>
              <p className="text-body opacity-80">{text}</p>
            </div>
          </li>
        ))}
      </ul>
    </ShadowPanel>
  );
}
