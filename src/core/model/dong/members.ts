// What somebody may do in a group.
import type { DongMember } from '../records/dong.ts';

type Standing = Pick<DongMember, 'isActive' | 'status'>;

/** Who declined or was taken out takes no part in new expenses; who has not answered yet does. */
export const isActiveMember = ({ isActive, status }: Standing): boolean => isActive && status !== 'rejected';

/**
 * Its admin, and the one who may do everything. Who founded the group and handed it over is a member like the others, and who
 * was taken out manages nothing.
 */
export const managesGroup = (
  own: Pick<DongMember, 'isActive' | 'isOwner' | 'status'> | undefined,
  { isRoot }: { readonly isRoot: boolean },
): boolean => own?.isActive === true && own.status === 'accepted' && (isRoot || own.isOwner);

/** Who can take over the group. */
export const canManage = ({ isActive, isOwner, status, userId }: DongMember): boolean =>
  !isOwner && isActive && status === 'accepted' && userId !== null;
