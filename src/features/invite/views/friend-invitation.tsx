// A friend recommends the app. The code is entered by itself as soon as somebody is signed in.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { goToRoute } from '#core/navigation/index.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { enterInviteCode, type ReferralStatus, referralStatusProvider } from '#features/wallet/index.ts';
import { Greeting, invitationTitle, signInForInvitation } from './greeting.tsx';

/**
 * The greeting is the same for everybody, but signed-out people also get the pitch before the
 * promise. Below it stands either the way to sign in or Entering. When somebody signs in while
 * this is open, Entering mounts fresh and makes its own attempt.
 */
export function FriendInvitation({ code }: { code: string }) {
  const t = useTexts();
  const isSignedIn = useAtomValue(signedInUserProvider) !== undefined;
  const promise = t(
    'با ثبت‌نام از این لینک، هم تو و هم دوستت وارنوکوین می‌گیرید.',
    'Sign up through this link and both you and your friend earn VarnuCoin.',
    'سجّل عبر هذا الرابط لتحصل أنت وصديقك على وارنوكوين.',
  );
  const pitch = t(
    'پولت کجا می‌ره؟ با «وارنو»، دستیار هوشمند مالی‌ات، همیشه می‌دونی.',
    'Where does your money go? With Varnu, your smart money assistant, you always know.',
    'أين يذهب مالك؟ مع «وارنو»، مساعدك المالي الذكي، تعرف دائمًا.',
  );
  return (
    <>
      <Greeting
        body={isSignedIn ? promise : `${pitch} ${promise}`}
        code={code}
        headline={t('یک دوست تو رو به «وارنو» دعوت کرده', 'A friend invited you to “Varnu”', 'دعاك صديق إلى «وارنو»')}
        icon="card_giftcard"
        title={invitationTitle(t)}
      />
      {isSignedIn ? <Entering code={code} /> : <Invited code={code} />}
    </>
  );
}

/**
 * Nothing is registered here. The code travels inside the login route and comes back with the
 * person to this invitation, where Entering takes it up.
 */
function Invited({ code }: { code: string }) {
  const t = useTexts();
  return (
    <>
      <AppButton
        fullWidth
        icon="login"
        label={t('ثبت‌نام / ورود با این دعوت', 'Sign up / log in with this invite', 'التسجيل / الدخول بهذه الدعوة')}
        onPress={() => signInForInvitation(code)}
        size="lg"
      />
      <p className="text-center text-caption text-text-muted">
        {t(
          'با شماره‌ی موبایلت ثبت‌نام کن؛ کد دعوت خودکار ثبت می‌شه.',
          'Sign up with your phone number; the invite code is applied automatically.',
          'سجّل برقم هاتفك؛ ويُطبَّق رمز الدعوة تلقائيًا.',
        )}
      </p>
    </>
  );
}

/** How the person stands with the code. */
function standingOf({ code: own, moarefeMan, mohlatSabtKod }: ReferralStatus, code: string) {
  // Both sides are compared in upper case, so a link with "ab12" still matches the stored code
  // "AB12".
  const asked = code.toUpperCase();
  if (own.toUpperCase() === asked) return 'own';
  // A code registered earlier is looked at before the deadline. Somebody who already used this
  // very code therefore sees "applied" even after the window has closed, instead of being told
  // they are too late.
  if (moarefeMan) return moarefeMan.toUpperCase() === asked ? 'applied' : 'cameWithAnother';
  return mohlatSabtKod ? 'open' : 'late';
}

/**
 * Two sources decide what is shown: the standing worked out from the referral status, and
 * isApplied, which this component sets itself after a successful attempt. The effect starts the
 * first attempt, and the button serves for repeating it.
 */
function Entering({ code }: { code: string }) {
  const t = useTexts();
  const { value: status, error } = useAtomValue(referralStatusProvider);
  const [busy, setBusy] = useState(false);
  const [isApplied, setApplied] = useState(false);
  const [problem, setProblem] = useState('');
  // A ref, because it must survive renders without causing one. The status can be loaded again and
  // pass through "open" a second time, and the code must not be sent by itself again then.
  const wasTried = useRef(false);
  // Stays undefined until the status is there; the effect and the comparisons below then match
  // nothing.
  const standing = status && standingOf(status, code);

  // Shared by the effect and the button. The old problem is cleared first, so a message on screen
  // belongs to the latest attempt.
  const enter = async () => {
    setBusy(true);
    setProblem('');
    const answer = await enterInviteCode(code);
    setBusy(false);
    // After a failure isApplied stays false, so the button remains for another try with the reason
    // below it.
    if (!answer.ok) return setProblem(errorMessageOf(t, answer.error));
    setApplied(true);
    void burstConfetti();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first thing that is known decides
  useEffect(() => {
    // Nobody can invite themselves, so the owner of the code is led to the referral page. Until
    // the route changes, the render below shows a skeleton.
    if (standing === 'own') goToRoute('/app/moaref');
    if (standing !== 'open' || wasTried.current) return;
    // Set before the call, not after it, so that another run of the effect during the request
    // finds it already taken.
    wasTried.current = true;
    void enter();
  }, [standing]);

  // isApplied comes first because the loaded status may still say "open" right after a success;
  // without it the button would stay on screen.
  if (isApplied || standing === 'applied') {
    return (
      <Outcome
        icon="celebration"
        text={t(
          'پاداشت بعد از اولین قدم‌های واقعی در وارنو به کیف پولت اضافه می‌شه.',
          'Your reward lands in your wallet after your first real steps in Varnu.',
          'تصل مكافأتك إلى محفظتك بعد خطواتك الأولى في وارنو.',
        )}
        title={t('کد دعوت ثبت شد', 'Invite code applied', 'تم تطبيق رمز الدعوة')}
      />
    );
  }
  if (standing === 'cameWithAnother') {
    return (
      <Outcome
        icon="verified"
        text={t(
          'هر حساب فقط یک‌بار می‌تونه کد دعوت ثبت کنه؛ این کد برای حساب تو قابل استفاده نیست.',
          'Each account can register one invite code; this one can’t be used on your account.',
          'يمكن لكل حساب تسجيل رمز دعوة واحد؛ ولا يمكن استخدام هذا الرمز في حسابك.',
        )}
        title={t('قبلاً کد دعوت ثبت کرده‌ای', 'You’ve already registered an invite code', 'لقد سجلت رمز دعوة من قبل')}
      />
    );
  }
  if (standing === 'late') {
    return (
      <Outcome
        icon="schedule"
        text={t(
          'کد دعوت فقط در روزهای اول عضویت قابل ثبت است.',
          'An invite code can only be registered in the first days after signing up.',
          'لا يمكن تسجيل رمز الدعوة إلا في الأيام الأولى بعد التسجيل.',
        )}
        title={t('مهلت ثبت کد دعوت گذشته', 'The invite-code window has passed', 'انتهت مهلة رمز الدعوة')}
      />
    );
  }
  // A skeleton stands only while the status is still on its way. If loading it failed, error is
  // set and the button below appears, so the code can be sent without knowing the standing.
  if (standing === 'own' || (!status && !error)) return <SkeletonBar height={48} radius={16} />;
  return (
    <>
      <AppButton
        fullWidth
        icon="card_giftcard"
        label={
          busy
            ? t('در حال ثبت کد…', 'Applying code…', 'جارٍ تطبيق الرمز…')
            : t('تلاش دوباره برای ثبت کد', 'Try applying the code again', 'حاول تطبيق الرمز مجددًا')
        }
        loading={busy}
        onPress={() => void enter()}
        size="lg"
      />
      {problem && (
        <p className="text-center text-body text-danger" role="alert">
          {problem}
        </p>
      )}
    </>
  );
}

/**
 * The shared end of the three settled cases: applied, came with another code, too late. None of
 * them leaves anything to retry, so the one way on is home. The status role lets screen readers
 * announce the result, which may appear without a press.
 */
function Outcome({ icon, title, text }: { icon: IconName; title: string; text: string }) {
  const t = useTexts();
  return (
    <AppCard padding="flex flex-col gap-16 p-16">
      <div className="flex items-start gap-12" role="status">
        <IconTile icon={icon} />
        <div className="whole-words">
          <h2 className="text-title-medium font-bold">{title}</h2>
          <p className="text-body text-text-muted">{text}</p>
        </div>
      </div>
      <AppButton
        fullWidth
        label={t('رفتن به خانه', 'Go home', 'الذهاب إلى الرئيسية')}
        onPress={() => goToRoute('/app/home')}
      />
    </AppCard>
  );
}
