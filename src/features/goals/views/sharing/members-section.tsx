// The members of the person's own goal, with the ways to invite somebody and to take somebody out.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { GoalSaver } from '#core/model/goals/sharing.ts';
import { tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { isGoalKnownToServer, membersOfGoal, removeMember } from '../../store/shared-goals.ts';
import { InviteSheet } from './invite-sheet.tsx';
import { MembersCard } from './members-card.tsx';

/**
 * Asks first whether the server knows the goal, and mounts the inner component only then, so the
 * members are not read for a goal the server has not got.
 */
export function MembersSection({ goalId }: { goalId: string }) {
  return useAtomValue(isGoalKnownToServer(goalId)) && <KnownMembers goalId={goalId} />;
}

/** Nothing while nobody can say who they are. */
function KnownMembers({ goalId }: { goalId: string }) {
  const { value: members } = useAtomValue(membersOfGoal(goalId));
  const mayManage = useAtomValue(permissionSetProvider).allows('hadaf_update');
  // Only a missing list hides the card. An empty one passes, and the card then shows its
  // invitation to save together.
  if (!members) return null;
  const manage = {
    onInvite: () => void showAppSheet<void>(() => <InviteSheet goalId={goalId} />),
    onRemove: (member: GoalSaver) => void askToRemove(goalId, member),
  };
  // Without the permission the spread adds nothing, so both handlers are absent and the card shows
  // neither the invite part nor the remove buttons.
  return <MembersCard members={members} {...(mayManage && manage)} />;
}

/**
 * Runs outside rendering, so it takes its texts from `tr` instead of the hook.
 */
async function askToRemove(goalId: string, member: GoalSaver) {
  const { displayName: name } = member;
  const confirmed = await showConfirmSheet({
    title: tr('حذف هم‌پس‌انداز', 'Remove co-saver', 'إزالة شريك الادخار'),
    message: tr(
      `${name} از هدف خارج می‌شه؛ واریزهای قبلیش در هدف می‌مونه.`,
      `${name} leaves the goal; past deposits stay in it.`,
      `سيخرج ${name}؛ تبقى إيداعاته السابقة.`,
    ),
    confirmLabel: tr('حذف از هدف', 'Remove', 'إزالة'),
    icon: 'person_remove',
    destructive: true,
  });
  // Anything but a clear yes ends here, before the server is asked.
  if (!confirmed) return;
  const answer = await removeMember(goalId, member);
  // Only a failure is announced.
  if (!answer.ok) showErrorToast(answer.error);
}
