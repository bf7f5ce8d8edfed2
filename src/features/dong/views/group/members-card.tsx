// Who is in the group and how each of them stands.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { DongMember } from '#core/model/records/dong.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { isManagerOf, membersOf, membersProvider, ownMemberOf } from '../../store/groups.ts';
import { balancesIn } from '../../store/settling.ts';
import { useMemberName } from '../member-name.ts';
import { openAddMember } from '../open.tsx';
import { Balance } from '../standing.tsx';
import { pendingText } from '../texts.ts';
import { useMemberActions } from './member-actions.ts';

/**
 * The own member steers two things: the subtitle about standing "with you" makes sense only for
 * somebody who is in the group, and adding members takes an active membership besides the
 * permission. Loading and failure are left to Members, so the card's frame is there from the
 * start.
 */
export function MembersCard({ groupId }: { groupId: string }) {
  const t = useTexts();
  const mayAdd = useAtomValue(permissionSetProvider).allows('dong_member_create');
  const own = useAtomValue(ownMemberOf(groupId));
  return (
    <TitledCard
      icon="group"
      subtitle={own && t('حساب هرکس با تو', 'How each stands with you', 'حساب كل واحد معك')}
      title={t('اعضا', 'Members', 'الأعضاء')}
    >
      <div className="flex flex-col gap-12">
        <Members groupId={groupId} />
        {mayAdd && own?.isActive && (
          <AppButton
            fullWidth
            icon="person_add"
            label={t('افزودن عضو', 'Add member', 'إضافة عضو')}
            onPress={() => void openAddMember(groupId)}
            variant="light"
          />
        )}
      </div>
    </TitledCard>
  );
}

/** The admin first, those who were taken out last. */
const rankOf = ({ isOwner, isActive }: DongMember) => (isOwner ? 0 : isActive ? 1 : 2);

/**
 * Has three outcomes: the list, a skeleton while nothing has arrived, and a message once the
 * request has failed without a list.
 */
function Members({ groupId }: { groupId: string }) {
  const t = useTexts();
  // The error belongs to the provider of the members as a whole, while the list below is that of
  // this group. It is looked at only when there is no list, so members already at hand stay
  // visible through a failed renewal.
  const { error } = useAtomValue(membersProvider);
  const members = useAtomValue(membersOf(groupId));
  // Members whose deletion is still pending are hidden at once; if an id leaves this set while the
  // member still exists, the row comes back.
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  if (!members) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return (
      <p className="text-body">
        {t(
          'دریافت اعضا ناموفق بود (نیازمند اتصال).',
          'Failed to load members (connection required).',
          'تعذّر تحميل الأعضاء (الاتصال مطلوب).',
        )}
      </p>
    );
  }
  // Both steps make new arrays, so the list held in the store is not reordered. The sort is
  // stable: ranks 1, 2, 0, 1 become 0, 1, 1, 2, and the two of rank 1 keep their order. An owner
  // ranks first even when inactive.
  const shown = members.filter(({ id }) => !deleted.has(id)).toSorted((a, b) => rankOf(a) - rankOf(b));
  return (
    <ul className="flex flex-col gap-6">
      {shown.map((member) => (
        <li key={member.id}>
          <MemberRow member={member} />
        </li>
      ))}
    </ul>
  );
}

/**
 * The press area is an empty button laid behind the content, so the whole row reacts without the
 * name and chips being nested inside a button.
 */
function MemberRow({ member }: { member: DongMember }) {
  const { displayName, dongId, isActive, isOwner, status } = member;
  const t = useTexts();
  const nameOfMember = useMemberName();
  // The button has no text of its own, so it is labelled by the element that carries the name.
  // useId keeps the ids of different rows apart.
  const nameId = useId();
  const isManager = useAtomValue(isManagerOf(dongId));
  // Called for every row, also when the person is no manager, because a hook cannot depend on
  // that; the result is then simply not used.
  const showActions = useMemberActions(member);
  // A member without an entry gives undefined and no balance is drawn. The check below is against
  // undefined and not for truth, so a balance of 0 is still shown.
  const balance = useAtomValue(balancesIn(dongId)).get(member.id);
  // Takes both: being the manager, and at least one action being possible. It governs the button,
  // the arrow and the content's class together, so that a row never looks tappable without being
  // so.
  const isTappable = isManager && showActions !== undefined;
  return (
    <div className="relative -mx-8 rounded-12">
      {isTappable && (
        <Button
          aria-labelledby={nameId}
          className="absolute inset-0 rounded-12 data-pressed:bg-surface-muted"
          onPress={showActions}
        />
      )}
      <div
        className={`capped-growth relative flex items-center gap-10 px-8 py-6 ${isTappable ? 'stretched-button-content' : ''}`}
      >
        <span className={isActive ? '' : 'opacity-45'}>
          <PersonAvatar name={displayName} radius={16} />
        </span>
        <div className="flex whole-words flex-wrap items-center justify-end gap-x-8 gap-y-4">
          <div className="flex whole-words basis-112 flex-wrap items-center gap-6">
            <span className={`line-clamp-2 text-body font-semibold ${isActive ? '' : 'text-text-muted'}`} id={nameId}>
              {nameOfMember(member)}
            </span>
            {isOwner && <StatusChip icon="shield" label={t('ادمین', 'Admin', 'مشرف')} variant="primary" />}
            {!isActive && <StatusChip label={t('غیرفعال', 'Inactive', 'غير نشط')} />}
            {status === 'pending' && <StatusChip icon="schedule" label={pendingText(t)} variant="warning" />}
            {status === 'rejected' && <StatusChip label={t('رد شده', 'Declined', 'مرفوض')} variant="danger" />}
          </div>
          {balance !== undefined && <Balance balance={balance} />}
        </div>
        {isTappable && <Icon className="text-icon-muted" name="chevron_right" size={18} />}
      </div>
    </div>
  );
}
