// Notices the moment in which the last debt of a group is paid.
import { balanceOf, standingOf } from '#core/model/dong/standing.ts';
import { appStore } from '#core/state/app-store.ts';
import { membersOf, membersProvider, ownMemberOf } from './groups.ts';

/** Runs `onSettled` when everybody has become settled, until the returned function is called. */
export function watchSettling(groupId: string, onSettled: () => void): () => void {
  const store = appStore();
  const members = membersOf(groupId);
  /** Undefined for who does not see all debts: the group was deleted, or they were taken out of it. */
  const isSettled = () => {
    const held = store.get(members) ?? [];
    if (held.length === 0 || store.get(ownMemberOf(groupId))?.isActive === false) return;
    return held.every((member) => standingOf(balanceOf(member)) === 'settled');
  };
  let before: boolean | undefined;
  const stop = store.sub(members, () => {
    const after = isSettled();
    if (before === false && after) onSettled();
    if (before !== undefined) before = after;
  });
  // What was paid while nobody looked is no news: the first answer of the server only says how things stand.
  void store.set(membersProvider, 'whenOld').then(() => {
    before = isSettled();
  });
  return stop;
}
