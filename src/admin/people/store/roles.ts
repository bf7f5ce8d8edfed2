/*
 * Loads the roles once for everybody who needs them, and offers them in two shapes, as full
 * records and as choices for a field. The second is derived from the first, so both show the same
 * names and the same error.
 */
import { atom } from 'jotai';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { Role } from '#core/model/records/role.ts';
import { resourceApi } from '#core/network/index.ts';
import { calledByReader } from '#core/storage/index.ts';
import { revisionOf } from '../../common/index.ts';

const snapshot = serverSnapshot<readonly Role[]>({
  load: () => resourceApi('role', Role.read).fetchAll({ limit: 1000 }),
  freshFor: 60_000,
  basis: revisionOf('role'),
});

/**
 * Replaces the value only; the error is still read from the snapshot itself.
 */
const called = calledByReader(
  'role',
  atom((get) => get(snapshot).value),
);

/** All roles, to choose from. */
export const rolesProvider = atom((get) => ({ value: get(called), error: get(snapshot).error }));

/** The same for fields and filters. */
export const roleChoicesProvider = atom((get) => {
  // While the roles are unknown the value stays undefined, so a field can tell that from an empty
  // list.
  const { value, error } = get(rolesProvider);
  return { value: value?.map(({ id, name }) => ({ value: id, label: name })), error };
});
