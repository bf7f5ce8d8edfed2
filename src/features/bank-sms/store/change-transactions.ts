import type { Transaction } from '#core/model/records/transaction.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { changeTogether, collections, type JointChange } from '#core/storage/index.ts';

interface Changes {
  readonly saved?: readonly Transaction[];
  readonly removed?: readonly string[];
  readonly created?: readonly Transaction[];
  readonly createdUnlessKnown?: readonly Transaction[];
}

const kind = 'transaction';
/** In ms. Where nothing became different, the list stays as it is. */
const longestWait = 500;

/** Completes once the list shows them: it follows the store a moment later, and until then the next look would do the same again. */
export async function changeTransactions(store: AppStore, changes: Changes): Promise<void> {
  const { saved = [], removed = [], created = [], createdUnlessKnown = [] } = changes;
  const all: readonly JointChange[] = [
    ['save', kind, saved],
    ['remove', kind, removed],
    ['create', kind, created],
    ['createUnlessKnown', kind, createdUnlessKnown],
  ];
  if (saved.length + removed.length + created.length + createdUnlessKnown.length === 0) return;
  const list = collections.transaction.listProvider;
  const before = store.get(list);
  let stop = () => {};
  const isShown = new Promise<void>((resolve) => {
    stop = store.sub(list, () => store.get(list) !== before && resolve());
    setTimeout(resolve, longestWait);
  });
  await changeTogether(...all.filter(([, , records]) => (records as readonly unknown[]).length > 0));
  await isShown;
  stop();
}
