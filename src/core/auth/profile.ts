// The signed-in person as the server knows them, and what their role allows.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { VarnuRank } from '#core/model/enums.ts';
import { equal } from '#core/model/equal.ts';
import { textListOf, textOf, textOrNull } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { type SessionUser, signedInUserProvider } from '#core/state/session.ts';
import {
  noPermissions,
  type PermissionSet,
  permissionSet,
  readPermissionCopy,
  writePermissionCopy,
} from './permissions.ts';
import { updateUser } from './session.ts';

export interface RankVisibility {
  readonly visible: boolean;
  readonly tier: VarnuRank | null;
}

export interface UserProfile {
  readonly id: string;
  readonly firstName: string;
  readonly lastName: string | null;
  /** Undefined where the server does not say. */
  readonly hasPassword: boolean | undefined;
  readonly profileId: string | null;
  readonly currencyId: string | null;
  /** "root" may do everything. */
  readonly roleType: string | null;
  readonly permissions: readonly string[];
  readonly rank: RankVisibility | null;
}

const reloads = atom(0);
const userIdProvider = atom((get) => get(signedInUserProvider)?.userId);

const profileAnswerProvider = atom(async (get) => {
  get(reloads);
  if (!get(userIdProvider)) return;
  const client = get(apiClientProvider);
  const asked = appStore().get(signedInUserProvider);
  const result = await guardApiCall(readProfile, () => client.get('/profile'));
  const profile = result.ok ? result.value : undefined;
  // Another device may have changed the name or set a password; what was changed here since is newer.
  if (profile && asked && appStore().get(signedInUserProvider) === asked) await followProfile(asked, profile);
  // A copy that cannot be written is only missed at the next start.
  if (profile) writePermissionCopy(get(kvStoreProvider), permissionsOf(profile)).catch(() => {});
  return profile;
});

async function followProfile(user: SessionUser, { firstName, lastName, hasPassword = user.hasPassword }: UserProfile) {
  const named = { hasPassword, ...(firstName && { firstName, lastName }) };
  if (!equal({ ...user, ...named }, user)) await updateUser(named);
}

/** Undefined while it is being read, while nobody is signed in, and when the server could not be asked. */
export const profileProvider = unwrap(profileAnswerProvider);

/** Asks the server again, for instance after it said that the role changed. */
export const reloadProfileProvider = atom(null, (get, set) => set(reloads, get(reloads) + 1));

/** Asks again only when the last question got no answer. */
export const retryProfileProvider = atom(null, async (get, set) => {
  if (!(await get(profileAnswerProvider))) set(reloadProfileProvider);
});

export const permissionSetProvider = atom((get): PermissionSet => {
  if (!get(userIdProvider)) return noPermissions;
  const profile = get(profileProvider);
  return profile ? permissionsOf(profile) : readPermissionCopy(get(kvStoreProvider));
});

/** For what is decided once: right after signing in nothing is known yet. */
export async function permissionsOnceLoaded(): Promise<PermissionSet> {
  const store = appStore();
  const known = store.get(permissionSetProvider);
  const profile = known.loaded ? undefined : await store.get(profileAnswerProvider);
  return profile ? permissionsOf(profile) : known;
}

const permissionsOf = ({ permissions, roleType }: UserProfile) => permissionSet(permissions, roleType === 'root');

/** What names nobody is no profile; taking it for one would take every right away. */
function readProfile(value: unknown): UserProfile | undefined {
  if (!isDoc(value) || !textOf(value.id)) return;
  return {
    id: textOf(value.id),
    firstName: textOf(value.firstName),
    lastName: textOrNull(value.lastName),
    hasPassword: typeof value.hasPassword === 'boolean' ? value.hasPassword : undefined,
    profileId: isDoc(value.profile) ? textOrNull(value.profile.id) : null,
    currencyId: textOrNull(value.currencyId),
    roleType: textOrNull(value.roleType),
    permissions: textListOf(value.permissions),
    rank: isDoc(value.rank) ? readRank(value.rank) : null,
  };
}

/** A rank is only visible with a tier that we know. */
function readRank({ visible, key }: Record<string, unknown>): RankVisibility {
  const tier = VarnuRank.find((rank) => visible === true && rank === key) ?? null;
  return { visible: tier !== null, tier };
}
