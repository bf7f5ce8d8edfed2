/*
 * Loads the permission tree from the server and keeps it as a snapshot that the components share.
 */
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf } from '#core/model/json.ts';
import { Permission } from '#core/model/records/permission.ts';
import { guardApiCall } from '#core/network/index.ts';

/** All that can be allowed, in the words of the server. */
export const permissionTreeProvider = serverSnapshot<readonly Permission[]>({
  load: (client) =>
    guardApiCall(
      (answer) => {
        // An answer without a list of permissions becomes an empty tree, not an error, so readers
        // can tell it from a tree that is still undefined.
        const { permissions } = docOf(answer);
        return Array.isArray(permissions) ? permissions.map(Permission.read) : [];
      },
      () => client.get('/basic-info', { items: 'permissions' }),
    ),
  freshFor: 60_000,
});
