// One group of the list: who is in it and how the person stands there.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { balanceOf, standingOf } from '#core/model/dong/standing.ts';
import type { Dong } from '#core/model/records/dong.ts';
import { words } from '#core/model/words.ts';
import { RecordRow } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { deletionOf } from '../../store/changes.ts';
import { isManagerOf, membersOf, ownMemberOf } from '../../store/groups.ts';
import { MemberAvatars } from '../member-avatars.tsx';
import { openGroupForm } from '../open.tsx';
import { BalanceFigure, StandingChip } from '../standing.tsx';
import { memberCountText, pendingText } from '../texts.ts';

/**
 * Combines three reads from the store by group id: whether the person manages it, all its members,
 * and the person's own membership. The last decides the balance and the chip, the full list
 * decides the detail line and the warning before deletion.
 */
export function GroupRow({ group }: { group: Dong }) {
  const { id, title } = group;
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  const isManager = useAtomValue(isManagerOf(id));
  // Undefined until the members are there, which leaves the detail line out. Otherwise at most
  // four faces are drawn, but the count is of the whole list: seven members give four avatars and
  // the number 7.
  const members = useAtomValue(membersOf(id));
  // Without an own membership the row shows neither a balance nor a chip.
  const own = useAtomValue(ownMemberOf(id));
  // Takes both the manager role in this group and the general permission. Deleting pairs the same
  // role with its own permission, so one action can be offered without the other.
  const mayEdit = isManager && permissions.allows('dong_update');
  // A pending membership swaps the standing chip for the pending one and hides the balance.
  const isPending = own?.status === 'pending';
  // One unsettled member is enough for the warning about unpaid shares. With everybody settled, or
  // while the members are unknown, confirmMessage is undefined.
  const isOpen = members?.some((member) => standingOf(balanceOf(member)) !== 'settled');
  return (
    <RecordRow
      actions={mayEdit ? [{ key: 'edit', label: t(...words.edit), icon: 'edit', color: 'primary' }] : []}
      amount={own && !isPending && <BalanceFigure balance={balanceOf(own)} />}
      canDelete={isManager && permissions.allows('dong_delete')}
      chip={
        isPending ? (
          <StatusChip icon="schedule" label={pendingText(t)} variant="warning" />
        ) : (
          own && <StandingChip standing={standingOf(balanceOf(own))} />
        )
      }
      confirmMessage={
        isOpen
          ? t(
              'هنوز همه تسویه نکرده‌اند. با حذف گروه، سهم‌های پرداخت‌نشده هم برای همه پاک می‌شوند.',
              'Not everybody has settled up. Deleting the group also removes the unpaid shares for everyone.',
              'لم تتم تسوية كل الحسابات. بحذف المجموعة تختفي الحصص غير المدفوعة لدى الجميع.',
            )
          : undefined
      }
      deletedMessage={t('گروه دنگ حذف شد', 'Dong group deleted', 'تم حذف مجموعة الدونغ')}
      detail={
        members && (
          <>
            <MemberAvatars members={members.slice(0, 4)} />
            {memberCountText(t, members.length)}
          </>
        )
      }
      icon={<IconTile icon="groups" />}
      id={id}
      name={title}
      onAction={() => void openGroupForm(group)}
      onDelete={deletionOf('dong', id, id)}
      onPress={() => void pushRoute(`/app/dong/${encodeURIComponent(id)}`)}
    />
  );
}
