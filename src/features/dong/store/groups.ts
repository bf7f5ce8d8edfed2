// Groups with their members and expenses. They live on the server, since they belong to all who are in them; the phone keeps
// the last answers, so that nobody who owes something looks settled without a network.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { plainCopy, serverSnapshot, serverSnapshots } from '#core/live/server-snapshot.ts';
import { managesGroup } from '#core/model/dong/members.ts';
import { isOpen, sharesOwedBy } from '#core/model/dong/standing.ts';
import type { DueBadge } from '#core/model/due.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { RecordType } from '#core/model/record.ts';
import { Dong, DongExpense, DongMember, DongSummary } from '#core/model/records/dong.ts';
import { guardApiCall, resourceApi } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { signedInUserProvider } from '#core/state/session.ts';

export const groupsApi = resourceApi('dong', Dong.read);
export const membersApi = resourceApi('dong-member', DongMember.read);
export const expensesApi = resourceApi('dong-transaction', DongExpense.read);

/** Others change groups, too: a screen asks whenever it begins to show them, and when the server says that they changed. */
const live = { freshFor: 0, table: 'dong' };

const copyOf = <T>(name: string, { read, toJson }: RecordType<T>, most?: number) =>
  plainCopy<readonly T[]>(
    `dong.${name}`,
    (value) => listOf(value, read),
    (records) => records.slice(0, most).map(toJson),
  );

export const groupsProvider = serverSnapshot<readonly Dong[]>({
  ...live,
  load: () => groupsApi.fetchAll({ limit: 200 }),
  copy: copyOf('groups', Dong),
});

/** Of all groups. */
export const membersProvider = serverSnapshot<readonly DongMember[]>({
  ...live,
  load: () => membersApi.fetchAll({ limit: 500, preloads: 'user,user.profile' }),
  copy: copyOf('members', DongMember),
});

/** Of one group, the newest first. */
export const expensesOf = serverSnapshots<readonly DongExpense[]>((groupId) => ({
  ...live,
  load: () => expensesApi.fetchAll({ limit: 200, 'q[dongId]': groupId, preloads: 'items,items.payments' }),
  copy: copyOf(`expenses.${groupId}`, DongExpense, 100),
}));

export const summaryProvider = serverSnapshot<DongSummary>({
  ...live,
  load: (client) => guardApiCall(DongSummary.read, () => client.get('/dong/summary')),
  copy: plainCopy('dong.summary', DongSummary.read, DongSummary.toJson),
});

export const groupById = perKey((id) => atom((get) => get(groupsProvider).value?.find((group) => group.id === id)));

/** Undefined until they are known. */
export const membersOf = perKey((groupId) =>
  atom((get) => get(membersProvider).value?.filter(({ dongId }) => dongId === groupId)),
);

const userIdProvider = atom((get) => get(signedInUserProvider)?.userId);

/** Who is signed in, as a member. */
export const ownMemberOf = perKey((groupId) =>
  atom((get) => {
    const userId = get(userIdProvider);
    return userId === undefined ? undefined : get(membersOf(groupId))?.find((member) => member.userId === userId);
  }),
);

export const isManagerOf = perKey((groupId) =>
  atom((get) => managesGroup(get(ownMemberOf(groupId)), get(permissionSetProvider))),
);

/** In how many expenses the person still owes a share. Groups in which nothing is owed need no look at their expenses. */
export const openShareCountProvider = atom((get): number => {
  const userId = get(userIdProvider);
  const owing = (get(membersProvider).value ?? []).filter(
    (member) => member.userId === userId && member.status === 'accepted' && member.bedehkarMablagh > 0,
  );
  return owing.flatMap(({ id, dongId }) =>
    (get(expensesOf(dongId)).value ?? []).filter((expense) => sharesOwedBy(expense, id).some(isOpen)),
  ).length;
});

export const dueBadgeProvider = atom((get): DueBadge | undefined => {
  const count = get(openShareCountProvider);
  return count > 0 ? { count, isOverdue: false } : undefined;
});

/** Asks for everything that a change in the group may have moved. */
export async function renewGroups(groupId?: string): Promise<void> {
  const { set } = appStore();
  await Promise.all([
    set(groupsProvider, 'now'),
    set(membersProvider, 'now'),
    set(summaryProvider, 'now'),
    groupId !== undefined && set(expensesOf(groupId), 'now'),
  ]);
}
