// Sheets that nobody asked for, such as what is due or a first tour, come one after another and never in a pile.
import { atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';
import { whenNothingIsOpen } from './sheets.ts';

const count = atom(0);

/** How many are open or wait for their turn. Other offers stay away meanwhile. */
export const waitingPromptsProvider = atom((get) => get(count));

/** A person's prompts go with them, however far they were. */
const lastProvider = atom<{ turn: Promise<unknown> }>({ turn: Promise.resolve() });

let wasAskedOnTheWayIn = false;

/** Who was asked something while signing in sees home first, and not the next sheet. */
export const noteAskedOnTheWayIn = () => {
  wasAskedOnTheWayIn = true;
};

/** True once after that. */
export function isToBeLeftInPeace(): boolean {
  const is = wasAskedOnTheWayIn;
  wasAskedOnTheWayIn = false;
  return is;
}

/** Shows it when those before it and every other sheet are closed; never to another person than the one it was meant for. */
export function promptInTurn<R>(show: () => Promise<R>): Promise<R | undefined> {
  const store = appStore();
  store.set(count, (waiting) => waiting + 1);
  const turn = store
    .get(lastProvider)
    .turn.then(whenNothingIsOpen)
    .then(() => (store === appStore() ? show() : undefined))
    .finally(() => store.set(count, (waiting) => waiting - 1));
  store.set(lastProvider, { turn: turn.catch(() => {}) });
  return turn;
}
