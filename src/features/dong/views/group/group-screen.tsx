// The page of one group: its members, what they paid for each other, and what is left of it.
import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useAsked } from '#core/live/use-asked.ts';
import type { Dong } from '#core/model/records/dong.ts';
import { usePage } from '#core/navigation/index.ts';
import type { ApiError } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { watchSettling } from '../../store/all-settled.ts';
import { groupById, groupsProvider, membersOf, ownMemberOf, renewGroups } from '../../store/groups.ts';
import { sharersOf } from '../../store/split-transactions.ts';
import { openExpenseForm } from '../open.tsx';
import { expenseText } from '../texts.ts';
import { ExpensesCard } from './expenses-card.tsx';
import { GroupHeader } from './group-header.tsx';
import { InvitationView } from './invitation-view.tsx';
import { MembersCard } from './members-card.tsx';

/**
 * The checks run from the widest to the narrowest: no list at all, no such group, an open
 * invitation, and last the page itself. All hooks stand above the first return, because React
 * needs the same hooks in every render.
 */
export function GroupScreen() {
  const { id = '' } = usePage().params;
  const group = useAtomValue(groupById(id));
  const members = useAtomValue(membersOf(id));
  const own = useAtomValue(ownMemberOf(id));
  const { value: groups, error } = useAtomValue(groupsProvider);
  const isAsked = useAsked(groupsProvider);
  // What watchSettling returns is handed to React as the cleanup, run when the id changes or the
  // page goes away. The function celebrate lives outside the component, so it is the same in every
  // render and need not be a dependency.
  useEffect(() => watchSettling(id, celebrate), [id]);
  // An error matters only when there is no list to show. If a later request fails while a list is
  // still held, the page goes on with that list.
  if (!groups && error) return <Unreachable error={error} />;
  // A group that is not among those of the last answer may be a new one.
  if (!group) return <NotFoundPage loading={!isAsked} />;
  // The view follows the member's status alone. Once the stored status is no longer pending, the
  // next render passes this line and shows the group without any navigation.
  if (own?.status === 'pending') return <InvitationView group={group} members={members ?? []} own={own} />;
  // A component of its own, so that its hooks, the page action among them, run only for a group
  // that exists and is not waiting for an answer.
  return <GroupPage group={group} />;
}

/**
 * The retry names no group, because it is the list of groups that is missing; pulling to refresh
 * in GroupPage passes the id.
 */
const Unreachable = ({ error }: { error: ApiError }) => (
  <div className="flex min-h-full flex-col">
    <PageTopBar padded showBack />
    <NoAnswer error={error} onRetry={() => void renewGroups()} />
  </div>
);

/**
 * Called from the watcher and not while rendering, so it takes its words from tr instead of the
 * useTexts hook.
 */
function celebrate() {
  tick('medium');
  void burstConfetti();
  showToast({
    kind: 'success',
    icon: 'celebration',
    title: `${tr('حساب صاف شد', 'All settled up', 'تمت التسوية بالكامل')} 🎉`,
    subtitle: tr(
      'همه‌ی اعضای این دنگ تسویه شدند',
      'Everyone in this group is settled',
      'تمت تسوية جميع أعضاء هذه المجموعة',
    ),
  });
}

/**
 * The group comes in as a property, while the sharers and the own member are read from the store
 * by its id and so may change on their own.
 */
function GroupPage({ group }: { group: Dong }) {
  const { id } = group;
  const t = useTexts();
  const sharers = useAtomValue(sharersOf(id));
  const own = useAtomValue(ownMemberOf(id));
  const mayCreate = useAtomValue(permissionSetProvider).allows('dong_transaction_create');
  // The strict comparison with true also shuts out a person whose member record is not known yet.
  // An expense is shared between at least two: with one sharer the action is not offered, with two
  // it is.
  const mayShare = mayCreate && own?.isActive === true && sharers.length >= 2;
  const add = () => void openExpenseForm(id, sharers);
  // The hook is called either way and gets undefined when nothing is offered; putting the call
  // itself behind a condition would break the order of hooks.
  usePageAction(mayShare ? { primary: { icon: 'add', label: expenseText(t), onPress: add } } : undefined);
  return (
    <>
      <GroupHeader group={group} />
      <PullToRefresh onRefresh={() => renewGroups(id)}>
        <div className="flex flex-col gap-16 px-16 pt-16">
          <MembersCard groupId={id} />
          <ExpensesCard groupId={id} />
        </div>
      </PullToRefresh>
    </>
  );
}
