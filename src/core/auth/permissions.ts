// What a role allows, and the copy of it that counts until the next run has read the profile.
import { textListOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { json } from '#core/state/preferences.ts';

export interface PermissionSet {
  readonly codes: ReadonlySet<string>;
  readonly isRoot: boolean;
  /** Comes from a profile or from the copy of one. */
  readonly loaded: boolean;
  allows(code: string): boolean;
}

export const permissionSet = (codes: readonly string[], isRoot: boolean, loaded = true): PermissionSet => {
  const held = new Set(codes);
  return { codes: held, isRoot, loaded, allows: (code) => isRoot || held.has(code) };
};

export const noPermissions = permissionSet([], false, false);

const key = 'auth.permissions';
const copy = json((value) => {
  if (!isDoc(value)) throw new TypeError('permissions expected');
  return { codes: textListOf(value.codes), isRoot: value.isRoot === true };
});

export function readPermissionCopy(preferences: KeyValueStore): PermissionSet {
  const stored = copy.read(preferences, key);
  return stored ? permissionSet(stored.codes, stored.isRoot) : noPermissions;
}

export const writePermissionCopy = (preferences: KeyValueStore, { codes, isRoot }: PermissionSet) =>
  copy.write(preferences, key, { codes: [...codes], isRoot });
