// A group that splits its bills takes in whoever follows its link.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { type GroupInvitation, joinGroup } from '#features/dong/index.ts';
import { Greeting, signInForInvitation } from './greeting.tsx';

interface GroupInvitationProps {
  code: string;
  group: GroupInvitation;
}

/**
 * Works from the preview that findInvitation brought along and loads nothing itself. The number in
 * the greeting is memberCount, not the length of the list, and with no members listed the list is
 * left out. English needs its own singular: 1 gives "1 member", 0 gives "0 members".
 */
export function GroupInvitationView({ code, group }: GroupInvitationProps) {
  const { title, memberCount, members } = group;
  const t = useTexts();
  return (
    <>
      <Greeting
        body={t(
          `${memberCount} عضو`,
          memberCount === 1 ? '1 member' : `${memberCount} members`,
          `${memberCount} أعضاء`,
        )}
        headline={title || t('دنگ', 'Dong', 'دونغ')}
        icon="group_add"
        title={t('دعوت به گروه دنگ', 'Invitation to a Dong group', 'دعوة إلى مجموعة دونغ')}
      />
      <AppCard padding="flex flex-col gap-16 p-16">
        {members.length > 0 && (
          <ul className="flex flex-wrap gap-8">
            {members.map(({ displayName }, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: members have nothing but a name here, and stay in order
              <Member key={place} name={displayName || t('عضو', 'Member', 'عضو')} />
            ))}
          </ul>
        )}
        <Joining code={code} group={group} />
      </AppCard>
    </>
  );
}

const Member = ({ name }: { name: string }) => (
  <li className="flex items-center gap-6 rounded-full border border-border py-4 ps-4 pe-12 text-body">
    <PersonAvatar name={name} radius={13} />
    {name}
  </li>
);

/**
 * The id is encoded so that a slash or question mark in it cannot change the route.
 */
const openGroup = ({ id }: GroupInvitation) => goToRoute(`/app/dong/${encodeURIComponent(id)}`);

/**
 * Goes through three cases in order: already a member, signed out, and free to join. The hooks
 * stand above the early returns because React needs them in the same order on each render, and the
 * case can change while this is mounted, for instance by signing in.
 */
function Joining({ code, group }: GroupInvitationProps) {
  const t = useTexts();
  const isSignedIn = useAtomValue(signedInUserProvider) !== undefined;
  const [name, setName] = useState('');
  const [busy, setBusy] = useState(false);
  // newId is handed over uncalled, so React runs it just for the first render. Pressing again
  // after a failure sends the same id as before, which marks the attempts as one and the same wish
  // to join.
  const [opId] = useState(newId);
  // Asked before the session, because a member needs no form, only the way into the group.
  if (group.isMember) {
    return (
      <AppButton
        fullWidth
        icon="check_circle"
        label={t('شما عضو هستید؛ ورود به گروه', 'You’re already a member; open group', 'أنت عضو بالفعل؛ افتح المجموعة')}
        onPress={() => openGroup(group)}
        size="lg"
      />
    );
  }
  if (!isSignedIn) {
    return (
      <>
        <p className="text-center text-body text-text-muted">
          {t('برای پیوستن ابتدا وارد شوید.', 'Sign in first to join.', 'سجّل الدخول أولًا للانضمام.')}
        </p>
        <AppButton
          fullWidth
          icon="login"
          label={t('ورود به وارنو', 'Sign in to Varnu', 'الدخول إلى وارنو')}
          onPress={() => signInForInvitation(code)}
          size="lg"
        />
      </>
    );
  }
  // The display name is optional: it is trimmed, and an empty one is passed on as an empty string.
  const join = async () => {
    setBusy(true);
    const answer = await joinGroup(code, name.trim(), opId);
    setBusy(false);
    // On failure the form stays with the typed name, and the message goes to a toast. Neither
    // confetti nor the route change below is reached.
    if (!answer.ok) {
      return void showSaveFailure(answer.error, t('پیوستن ناموفق بود', 'Failed to join', 'فشل الانضمام'));
    }
    void burstConfetti();
    showToast({
      kind: 'success',
      icon: 'celebration',
      title: t('به گروه پیوستید', 'You joined the group', 'انضممت إلى المجموعة'),
    });
    // Uses the id from the preview, as the answer to joining is checked only for success.
    openGroup(group);
  };
  return (
    <>
      <AppTextField
        enabled={!busy}
        label={t('نام نمایشی (اختیاری)', 'Display name (optional)', 'اسم العرض (اختياري)')}
        onChanged={setName}
        value={name}
      />
      <AppButton
        fullWidth
        icon="group_add"
        label={
          busy
            ? t('در حال پیوستن…', 'Joining…', 'جارٍ الانضمام…')
            : t('پیوستن به گروه', 'Join group', 'انضم إلى المجموعة')
        }
        loading={busy}
        onPress={() => void join()}
        size="lg"
      />
    </>
  );
}
