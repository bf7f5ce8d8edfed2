// Where an invitation to own or rent a unit leads, also for somebody who does not have the app yet.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { useInvitation } from '#core/live/use-invitation.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { goToRoute, usePage } from '#core/navigation/index.ts';
import { type ApiResult, errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { unitText } from '../../logic/texts.ts';
import { claimUnit, findUnitInvitation, type UnitInvitation } from '../../store/invitations.ts';

/**
 * Looks up the invitation named by the code in the route and lets the invited person take the
 * unit. Content sorts the answer into failure, nothing found and a real invitation; Invitation
 * shows the unit, and Answering decides what the visitor can do with it. Claiming needs a pending
 * invitation, a signed-in user and canClaim, checked in that order. The code travels down through
 * every step, since both the claim and the way back from signing in need it.
 */
type Answer = ApiResult<UnitInvitation | null>;

export function UnitInvitationScreen() {
  const { code = '' } = usePage().params;
  // There is no answer while the lookup runs, and the skeleton fills that time. retry is passed on
  // for the failure notice.
  const { answer, retry } = useInvitation(code, findUnitInvitation);
  return (
    <div className="flex min-h-full flex-col bg-linear-to-b from-primary/12 to-40% px-20 pt-safe-24 pb-safe-24">
      <div className="mx-auto flex w-full max-w-520 flex-col items-center gap-18">
        <span className="grid size-64 place-items-center rounded-20 bg-hero text-on-hero">
          <Icon name="apartment" size={30} />
        </span>
        {answer ? <Content answer={answer} code={code} onRetry={retry} /> : <SkeletonBar height={220} radius={16} />}
      </div>
    </div>
  );
}

interface ContentProps {
  answer: Answer;
  code: string;
  onRetry: () => void;
}

/**
 * Three outcomes that must stay apart: the call failed, the call worked but found nothing, or
 * there is an invitation.
 */
function Content({ answer, code, onRetry }: ContentProps) {
  const t = useTexts();
  // Has to come first, because the value can be read only from an answer that is ok. This is the
  // one case that offers a retry.
  if (!answer.ok) {
    return (
      <Notice icon="cloud_off" text={errorMessageOf(t, answer.error)}>
        <AppButton icon="refresh" label={t(...words.retry)} onPress={onRetry} />
      </Notice>
    );
  }
  // A null inside a successful answer means that there is no such invitation. Asking again would
  // not help, so the only button leads home.
  if (!answer.value) {
    return (
      <Notice
        icon="link_off"
        text={t(
          'دعوت یافت نشد یا منقضی شده است.',
          'Invitation not found or has expired.',
          'الدعوة غير موجودة أو منتهية الصلاحية.',
        )}
      >
        <Back to="/app/home" />
      </Notice>
    );
  }
  return <Invitation code={code} invitation={answer.value} />;
}

interface NoticeProps {
  icon: IconName;
  text: string;
  children: ReactNode;
}

const Notice = ({ icon, text, children }: NoticeProps) => (
  <AppCard padding="flex flex-col items-center gap-16 p-24 text-center">
    <Icon className="text-icon-muted" name={icon} size={36} />
    <h1 className="text-body-large font-bold">{text}</h1>
    {children}
  </AppCard>
);

/**
 * Goes to a named route and not one step back in history, because an invitation may be the first
 * page that was opened.
 */
function Back({ to }: { to: string }) {
  const t = useTexts();
  return <AppButton label={t(...words.back)} onPress={() => goToRoute(to)} variant="ghost" />;
}

/**
 * Every role other than 'resident' is worded as ownership; the label of the claim button follows
 * the same rule, so the two agree.
 */
const titleOf = (t: Texts, { role }: UnitInvitation) =>
  role === 'resident'
    ? t('دعوت به‌عنوان مستأجر واحد', 'Unit tenancy invitation', 'دعوة كمستأجر لوحدة')
    : t('دعوت مالکیت واحد', 'Unit ownership invitation', 'دعوة كمالك لوحدة');

interface InvitationProps {
  code: string;
  invitation: UnitInvitation;
}

function Invitation({ code, invitation }: InvitationProps) {
  const t = useTexts();
  // The unit's own title is preferred, and an empty one gives way to its number. The masked mobile
  // is set in a left-to-right bdi below, so that its characters keep their order within Persian or
  // Arabic text.
  const { buildingName, unitTitle, unitNumber, maskedMobile } = invitation;
  return (
    <div className="w-full">
      <AppCard padding="flex flex-col items-center gap-10 p-24 text-center">
        <p className="text-body text-text-muted">{titleOf(t, invitation)}</p>
        <h1 className="text-headline font-black">{buildingName}</h1>
        <p className="text-body-large">{unitTitle || unitText(t, unitNumber)}</p>
        {maskedMobile && (
          <p className="text-body text-text-muted">
            {t('برای شماره ', 'For number ', 'للرقم ')}
            <bdi dir="ltr">{t(maskedMobile, maskedMobile, maskedMobile)}</bdi>
          </p>
        )}
        <Answering code={code} invitation={invitation} />
      </AppCard>
    </div>
  );
}

/**
 * The checks run from the invitation to the visitor: a spent invitation is settled before anybody
 * is asked to sign in for it.
 */
function Answering({ code, invitation: { status, role, canClaim } }: InvitationProps) {
  const t = useTexts();
  const isSignedIn = useAtomValue(signedInUserProvider) !== undefined;
  const [busy, setBusy] = useState(false);
  const opId = useAttempt(code);
  // Expired has its own branch because there is something to do about it; other statuses that are
  // not pending get only the way back.
  if (status === 'expired') return <Expired />;
  if (status !== 'pending') return <Back to="/app/buildings" />;
  // Two cases share the hint about the invited number. A visitor who is signed out gets the
  // sign-in button; one who is signed in but may not claim gets only the way home.
  if (!isSignedIn || !canClaim) {
    // The code is encoded twice on purpose: first as a part of the path, then with the whole path
    // as a query value. A code of a/b gives /unit-invite/a%2Fb, which becomes
    // %2Funit-invite%2Fa%252Fb in the query; decoding `from` once restores the path with the code
    // still in one piece.
    return (
      <>
        <p className="text-body text-text-muted">
          {t(
            'برای افزودن این واحد، با شماره‌ای که دعوت شده وارد شو.',
            'Sign in with the invited number to add this unit.',
            'سجّل الدخول بالرقم الذي وصلته الدعوة لإضافة هذه الوحدة.',
          )}
        </p>
        {isSignedIn ? (
          <Back to="/app/home" />
        ) : (
          <AppButton
            fullWidth
            icon="login"
            label={t('ورود به وارنو', 'Sign in to Varnu', 'تسجيل الدخول إلى وارنو')}
            onPress={() =>
              goToRoute(`/auth/login?from=${encodeURIComponent(`/unit-invite/${encodeURIComponent(code)}`)}`)
            }
            size="lg"
          />
        )}
      </>
    );
  }
  // Exists only past the checks above, so it does not repeat them.
  const claim = async () => {
    setBusy(true);
    const answer = await claimUnit(code, opId);
    // Cleared before the answer is looked at, so the button is usable again after a failure.
    setBusy(false);
    if (!answer.ok) {
      const title = t('تصاحب واحد ناموفق بود.', 'Couldn’t claim the unit.', 'تعذّر تملّك الوحدة.');
      // Ends the claim here, so a failure neither shows the success toast nor leaves the page, and
      // the person can press again.
      return void showSaveFailure(answer.error, title);
    }
    showToast({
      kind: 'success',
      icon: 'check_circle',
      title: t('واحد به شما تخصیص یافت.', 'The unit was assigned to you.', 'تم إسناد الوحدة إليك.'),
    });
    goToRoute('/app/buildings');
  };
  // Replaced by a progress text while the claim is running.
  const label =
    role === 'resident'
      ? t('پذیرش به‌عنوان مستأجر', 'Accept as tenant', 'القبول كمستأجر')
      : t('این واحدِ من است', 'This is my unit', 'هذه وحدتي');
  return (
    <AppButton
      fullWidth
      icon="how_to_reg"
      label={busy ? t('در حال ثبت…', 'Claiming…', 'جارٍ التسجيل…') : label}
      loading={busy}
      onPress={() => void claim()}
      size="lg"
    />
  );
}

/**
 * Shown inside the invitation's card, below the unit, so the visitor still sees what the
 * invitation was for. The status role lets screen readers announce the box.
 */
function Expired() {
  const t = useTexts();
  return (
    <>
      <div className="flex w-full items-start gap-10 rounded-12 bg-warning-soft p-12 text-start" role="status">
        <Icon className="shrink-0 text-warning" name="hourglass_bottom" size={22} />
        <p className="text-body">
          <strong className="block">
            {t('این دعوت منقضی شده', 'This invitation has expired', 'انتهت صلاحية هذه الدعوة')}
          </strong>
          {t(
            'از مدیر ساختمان بخواهید دوباره دعوتتان کند.',
            'Ask the building manager to invite you again.',
            'اطلب من مدير المبنى دعوتك مرة أخرى.',
          )}
        </p>
      </div>
      <Back to="/app/buildings" />
    </>
  );
}
