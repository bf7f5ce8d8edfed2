// The faces of a group's first members, one lying over the next.
import type { DongMember } from '#core/model/records/dong.ts';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';

export const MemberAvatars = ({ members }: { members: readonly DongMember[] }) => (
  <span className="flex">
    {members.map(({ id, displayName }) => (
      <span className="-me-9 rounded-full border-2 border-surface bg-surface last:me-0" key={id}>
        <PersonAvatar name={displayName} radius={11} />
      </span>
    ))}
  </span>
);
