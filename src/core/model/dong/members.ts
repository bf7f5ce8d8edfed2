// What somebody may do in a group.
import type { Dong, DongMember } from '../records/dong.ts';

type Standing = Pick<DongMember, 'isActive' | 'status'>;

/** Who declined or was taken out takes no part in new expenses; who has not answered yet does. */
export const isActiveMember = ({ isActive, status }: Standing): boolean => isActive && status !== 'rejected';

interface Asking {
  readonly userId: string | undefined;
  readonly isRoot: boolean;
}

/** Its manager, whoever founded it, and the one who may do everything. */
export const managesGroup = (
  group: Pick<Dong, 'createdById'> | undefined,
  own: Pick<DongMember, 'isOwner'> | undefined,
  { userId, isRoot }: Asking,
): boolean => isRoot || own?.isOwner === true || (userId !== undefined && group?.createdById === userId);

/** Who can take over the group. */
export const canManage = ({ isActive, isOwner, status, userId }: DongMember): boolean =>
  !isOwner && isActive && status === 'accepted' && userId !== null;
