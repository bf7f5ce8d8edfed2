// Notices the moment in which the last debt of a group is paid.
import { balanceOf, standingOf } from '#core/model/dong/standing.ts';
import { appStore } from '#core/state/app-store.ts';
import { membersOf, membersProvider } from './groups.ts';

/** Runs `onSettled` when everybody has become settled, until the returned function is called. */
export function watchSettling(groupId: string, onSettled: () => void): () => void {
  const store = appStore();
  const members = membersOf(groupId);
  const isSettled = () => store.get(members)?.every((member) => standingOf(balanceOf(member)) === 'settled');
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
