import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { Role } from '#core/model/records/role.ts';
import { resourceApi } from '#core/network/index.ts';
import { revisionOf } from '../../common/index.ts';

/** All roles, to choose from. */
export const rolesProvider = serverSnapshot<readonly Role[]>({
  load: () => resourceApi('role', Role.read).fetchAll({ limit: 1000 }),
  freshFor: 60_000,
  basis: revisionOf('role'),
});
