// What the members of a group are called on screen.
import { useAtomValue } from 'jotai';
import type { DongMember } from '#core/model/records/dong.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { nameOf } from './texts.ts';

/** Whoever looks is "me", also before they have given a name. */
export function useMemberName(): (member: DongMember) => string {
  const t = useTexts();
  const ownId = useAtomValue(signedInUserProvider)?.userId;
  return (member) => {
    const name = nameOf(t, member);
    if (member.userId !== ownId) return name;
    return member.displayName ? t(`${name} (من)`, `${name} (me)`, `${name} (أنا)`) : t('من', 'Me', 'أنا');
  };
}
