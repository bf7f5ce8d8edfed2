// Where an invitation link leads, also for somebody who does not have the app yet.
import { useInvitation } from '#core/live/use-invitation.ts';
import { inviteCodeIn } from '#core/model/invite-code.ts';
import { words } from '#core/model/words.ts';
import { goToRoute, usePage } from '#core/navigation/index.ts';
import { type ApiError, type ApiResult, errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { findInvitation, type Invitation } from '../store/invitation.ts';
import { FriendInvitation } from './friend-invitation.tsx';
import { Greeting, invitationTitle } from './greeting.tsx';
import { GroupInvitationView } from './group-invitation.tsx';

/**
 * The code comes from the route, an absent one counting as empty text, and goes through
 * inviteCodeIn before anything uses it. useInvitation asks findInvitation what it leads to; until
 * there is an answer, Waiting fills the page.
 */
export function InviteScreen() {
  const code = inviteCodeIn(usePage().params.code ?? '');
  const { answer, retry } = useInvitation(code, findInvitation);
  return (
    <div className="mx-auto flex min-h-full w-full max-w-520 flex-col gap-14 px-16 pt-safe-12 pb-safe-32">
      {answer ? <Content answer={answer} code={code} onRetry={retry} /> : <Waiting />}
    </div>
  );
}

interface ContentProps {
  answer: ApiResult<Invitation>;
  code: string;
  onRetry: () => void;
}

/**
 * Keeps two kinds of bad news apart. A failed answer means the question could not be settled, so
 * it offers a retry; "unknown" is a successful answer saying that the code leads nowhere, so it
 * does not. The switch has no default: a new kind of Invitation needs its own case here.
 */
function Content({ answer, code, onRetry }: ContentProps) {
  if (!answer.ok) return <NotOpened code={code} error={answer.error} onRetry={onRetry} />;
  switch (answer.value.kind) {
    case 'group':
      return <GroupInvitationView code={code} group={answer.value.group} />;
    case 'friend':
      return <FriendInvitation code={code} />;
    case 'unknown':
      return <NoInvitation code={code} />;
  }
}

/**
 * The lower bar has the height and radius of the one in Entering, so for a signed-in person the
 * wait for the referral status looks like a continuation of this one.
 */
const Waiting = () => (
  <>
    <SkeletonBar height={220} radius={20} />
    <SkeletonBar height={48} radius={16} />
  </>
);

function NotOpened({ code, error, onRetry }: { code: string; error: ApiError; onRetry: () => void }) {
  const t = useTexts();
  return (
    <>
      <Greeting
        body={errorMessageOf(t, error)}
        headline={t('دعوت‌نامه باز نشد', 'The invitation could not be opened', 'تعذر فتح الدعوة')}
        icon="cloud_off"
        title={invitationTitle(t)}
      />
      <AppButton fullWidth icon="refresh" label={t(...words.retry)} onPress={onRetry} size="lg" />
      <CodeLine code={code} />
    </>
  );
}

/**
 * Goes to the root and not to /app/home as Outcome does: Outcome appears only for signed-in
 * people, while this view also meets those without a session.
 */
function NoInvitation({ code }: { code: string }) {
  const t = useTexts();
  return (
    <>
      <Greeting
        body={t(
          'کد پیدا نشد یا غیرفعال شده. از دوستت بخواه لینک تازه‌اش را برایت بفرستد.',
          'The code wasn’t found or was disabled. Ask your friend for a fresh link.',
          'لم يُعثر على الرمز أو تم تعطيله. اطلب من صديقك رابطًا جديدًا.',
        )}
        headline={t('این لینک دعوت معتبر نیست', 'This invite link isn’t valid', 'رابط الدعوة هذا غير صالح')}
        icon="link_off"
        title={invitationTitle(t)}
      />
      <AppButton
        fullWidth
        icon="home"
        label={t('رفتن به خانه', 'Go home', 'الذهاب إلى الرئيسية')}
        onPress={() => goToRoute('/')}
        size="lg"
      />
      <CodeLine code={code} />
    </>
  );
}

/**
 * Unlike the pill in the greeting, this writes the code unchanged and offers no copying.
 */
const CodeLine = ({ code }: { code: string }) => (
  <p className="text-center text-body tracking-[2px] text-text-muted" dir="ltr">
    {code}
  </p>
);
