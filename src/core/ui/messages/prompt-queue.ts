// Sheets that nobody asked for, such as what is due or a first tour, come one after another and never in a pile.
import { atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';
import { whenNoSheetIsOpen } from './overlays.tsx';

const count = atom(0);

/** How many are open or wait for their turn. Other offers stay away meanwhile. */
export const waitingPromptsProvider = atom((get) => get(count));

let last: Promise<unknown> = Promise.resolve();

/** Shows it when those before it and every other sheet are closed; never to another person than the one it was meant for. */
export function promptInTurn<R>(show: () => Promise<R>): Promise<R | undefined> {
  const store = appStore();
  store.set(count, (waiting) => waiting + 1);
  const turn = last
    .then(whenNoSheetIsOpen)
    .then(() => (store === appStore() ? show() : undefined))
    .finally(() => store.set(count, (waiting) => waiting - 1));
  last = turn.catch(() => {});
  return turn;
}
