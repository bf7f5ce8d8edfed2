// The wallet lives on the server. The device keeps the last answers, so that it shows them without a network, too.
import { atom, useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { revisionOf } from '#core/live/revisions.ts';
import { plainCopy, type SnapshotCopy, type SnapshotSource, serverSnapshot } from '#core/live/server-snapshot.ts';
import { formatCoins } from '#core/model/coins.ts';
import { coveredAmount } from '#core/model/format.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { readAmount } from '#core/model/money.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { ReferralStatus } from '../logic/referral.ts';
import { Rewards } from '../logic/rewards.ts';

/** The server writes in the language of the person: what it said in another one is no copy. */
function copyByLanguage<T>(path: string, read: (value: unknown) => T): SnapshotCopy<T> {
  const copy = () => plainCopy(`${path}.${appStore().get(localeControllerProvider)}`, read);
  return {
    read: (preferences) => copy().read(preferences),
    write: (preferences, value, at) => copy().write(preferences, value, at),
  };
}

/** All of them change together, and the server tells it by one name. */
const answerOf = <T>(path: string, read: (answer: unknown) => T, readCopy = read): SnapshotSource<T> => ({
  load: (client) => guardApiCall(read, () => client.get(path)),
  freshFor: 0,
  copy: copyByLanguage(path, readCopy),
  table: 'kifpool',
  basis: localeControllerProvider,
});

/** In rials. */
export const balanceProvider = serverSnapshot(
  answerOf('/kifpool', (answer) => readAmount(docOf(answer).mandeRial), readAmount),
);

export const referralStatusProvider = serverSnapshot(answerOf('/moaref/vaziat', ReferralStatus.read));

export const rewardsProvider = serverSnapshot(answerOf('/padash', Rewards.read));

/** One movement of coins; above zero they came in. */
export interface Activity {
  readonly mablagh: number;
  readonly babat: string;
  readonly sharh: string;
}

export const activityProvider = serverSnapshot(
  answerOf('/moaref/etebar', (answer) =>
    listOf(
      answer,
      ({ mablagh, babat, sharh }): Activity => ({
        mablagh: readAmount(mablagh),
        babat: textOf(babat),
        sharh: textOf(sharh),
      }),
    ),
  ),
);

/** Whom to call for a top-up. */
export interface TopUpContact {
  readonly name: string;
  /** As it was written down. */
  readonly number: string;
}

export const topUpContactsProvider = serverSnapshot<readonly TopUpContact[]>({
  load: (client) =>
    guardApiCall(
      (answer) => listOf(docOf(answer).items, ({ nam, shomare }) => ({ name: textOf(nam), number: textOf(shomare) })),
      () => client.get('/kifpool/tamas'),
    ),
  freshFor: 60_000,
  basis: revisionOf('kifpool-tamas'),
});

export async function renewWallet() {
  const store = appStore();
  const permissions = store.get(permissionSetProvider);
  await Promise.all([
    store.set(balanceProvider, 'now'),
    ...(permissions.allows('moaref_vaziat')
      ? [store.set(referralStatusProvider, 'now'), store.set(activityProvider, 'now')]
      : []),
    permissions.allows('padash_vaziat') && store.set(rewardsProvider, 'now'),
  ]);
}

/** Writes rials as coins; bullets while amounts are hidden. */
const coinWriterProvider = atom((get) => {
  const [isHidden, language] = [get(hideBalanceProvider), get(localeControllerProvider)];
  return (rials: number, style?: { signed: boolean }) =>
    isHidden ? coveredAmount : formatCoins(rials, language, style);
});
export const useCoins = () => useAtomValue(coinWriterProvider);
