// The page of one group: its members, what they paid for each other, and what is left of it.
import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect, useState } from 'react';
import type { Dong, DongMember } from '#core/model/records/dong.ts';
import { usePage } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { OfflineDataNotice } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { watchSettling } from '../../store/all-settled.ts';
import { groupById, groupsProvider, membersOf, ownMemberOf, renewGroups } from '../../store/groups.ts';
import { MemberAvatars } from '../member-avatars.tsx';
import { dongText, inviteMembersText, memberCountText } from '../texts.ts';
import { ExpensesCard } from './expenses-card.tsx';
import { InvitationView } from './invitation-view.tsx';
import { shareInviteLink } from './invite-link.ts';
import { MembersCard } from './members-card.tsx';

export function GroupScreen() {
  const { id = '' } = usePage().params;
  const group = useAtomValue(groupById(id));
  const members = useAtomValue(membersOf(id));
  const own = useAtomValue(ownMemberOf(id));
  const { value: groups, error } = useAtomValue(groupsProvider);
  const isAsked = useFreshGroups();
  useEffect(() => watchSettling(id, celebrate), [id]);
  if (!groups && error) return <Unreachable />;
  // A group that is not among those of the last answer may be a new one.
  if (!group) return <NotFoundPage loading={!isAsked} />;
  if (own?.status === 'pending') return <InvitationView group={group} members={members ?? []} own={own} />;
  return <GroupPage group={group} mayInvite={own?.isActive !== false} members={members} />;
}

/** True once the server has said which groups there are, or could not be asked. */
function useFreshGroups(): boolean {
  const renew = useSetAtom(groupsProvider);
  const [isAsked, setAsked] = useState(false);
  useEffect(() => {
    void renew('whenOld').then(() => setAsked(true));
  }, [renew]);
  return isAsked;
}

const Unreachable = () => (
  <div className="flex min-h-full flex-col">
    <PageTopBar padded showBack />
    <OfflineDataNotice />
  </div>
);

function celebrate() {
  tick('medium');
  void burstConfetti();
  showToast({
    kind: 'success',
    icon: 'celebration',
    title: `${tr('حساب صاف شد', 'All settled up', 'تمت التسوية بالكامل')} 🎉`,
    subtitle: tr(
      'همهٔ اعضای این دنگ تسویه شدند',
      'Everyone in this group is settled',
      'تمت تسوية جميع أعضاء هذه المجموعة',
    ),
  });
}

interface GroupPageProps {
  group: Dong;
  /** Whoever was taken out hands out no links. */
  mayInvite: boolean;
  members: readonly DongMember[] | undefined;
}

function GroupPage({ group, mayInvite, members }: GroupPageProps) {
  const { id, title, inviteCode } = group;
  const t = useTexts();
  const [initial = '؟'] = title.trim();
  return (
    <>
      <HeroHeader
        fallbackRoute="/app/dong"
        overlap={
          mayInvite &&
          inviteCode && (
            <AppButton
              fullWidth
              icon="person_add"
              label={inviteMembersText(t)}
              onPress={() => void shareInviteLink(inviteCode)}
            />
          )
        }
        title={title || dongText(t)}
      >
        <div className="flex items-center gap-14 pt-8 pb-16">
          <span
            aria-hidden="true"
            className="grid size-54 shrink-0 place-items-center rounded-16 bg-current/15 text-title font-black"
          >
            {initial}
          </span>
          {members && (
            <div className="flex flex-col gap-6 font-bold">
              <MemberAvatars members={members.slice(0, 3)} />
              {memberCountText(t, members.length)}
            </div>
          )}
        </div>
      </HeroHeader>
      <PullToRefresh onRefresh={() => renewGroups(id)}>
        <div className="flex flex-col gap-16 px-16 pt-16 pb-safe-24">
          <MembersCard groupId={id} />
          <ExpensesCard groupId={id} />
        </div>
      </PullToRefresh>
    </>
  );
}
