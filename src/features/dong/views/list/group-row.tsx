// One group of the list: who is in it and how the person stands there.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { balanceOf, standingOf } from '#core/model/dong/standing.ts';
import type { Dong } from '#core/model/records/dong.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { deletionOf } from '../../store/changes.ts';
import { isManagerOf, membersOf, ownMemberOf } from '../../store/groups.ts';
import { MemberAvatars } from '../member-avatars.tsx';
import { openGroupForm } from '../open.tsx';
import { Balance } from '../standing.tsx';
import { memberCountText, pendingText } from '../texts.ts';

export function GroupRow({ group }: { group: Dong }) {
  const { id, title } = group;
  const t = useTexts();
  const nameId = useId();
  const permissions = useAtomValue(permissionSetProvider);
  const isManager = useAtomValue(isManagerOf(id));
  const members = useAtomValue(membersOf(id));
  const own = useAtomValue(ownMemberOf(id));
  const mayEdit = isManager && permissions.allows('dong_update');
  const isOpen = members?.some((member) => standingOf(balanceOf(member)) !== 'settled');
  return (
    <SwipeToDelete
      actions={mayEdit ? [{ key: 'edit', label: t('ویرایش', 'Edit', 'تعديل'), icon: 'edit', color: 'primary' }] : []}
      bottomGap={10}
      confirmMessage={
        isOpen
          ? t(
              'هنوز همه تسویه نکرده‌اند. با حذف گروه، سهم‌های پرداخت‌نشده هم برای همه پاک می‌شوند.',
              'Not everybody has settled up. With the group, the unpaid shares disappear for everyone.',
              'لم تتم تسوية كل الحسابات. بحذف المجموعة تختفي الحصص غير المدفوعة لدى الجميع.',
            )
          : undefined
      }
      canDelete={isManager && permissions.allows('dong_delete')}
      deletedMessage={t('گروه دنگ حذف شد', 'Dong group deleted', 'تم حذف مجموعة الدونغ')}
      itemId={id}
      labelledBy={nameId}
      onAction={() => void openGroupForm(group)}
      onDelete={deletionOf('dong', id, id)}
      onPress={() => void pushRoute(`/app/dong/${encodeURIComponent(id)}`)}
    >
      <div className="capped-growth flex items-center gap-12 rounded-16 border border-border p-14">
        <span className="grid size-42 shrink-0 place-items-center rounded-12 bg-primary/12 text-primary">
          <Icon name="groups" size={20} />
        </span>
        <div className="flex min-w-0 grow flex-wrap items-center justify-end gap-x-12 gap-y-8">
          <div className="flex min-w-0 grow basis-112 flex-col gap-6">
            <span className="line-clamp-2 text-body font-bold" id={nameId}>
              {title}
            </span>
            {members && (
              <span className="flex flex-wrap items-center gap-8 text-caption text-text-muted">
                <MemberAvatars members={members.slice(0, 4)} />
                {memberCountText(t, members.length)}
              </span>
            )}
          </div>
          {own?.status === 'pending' ? (
            <StatusChip icon="schedule" label={pendingText(t)} variant="warning" />
          ) : (
            own && <Balance balance={balanceOf(own)} />
          )}
        </div>
      </div>
    </SwipeToDelete>
  );
}
