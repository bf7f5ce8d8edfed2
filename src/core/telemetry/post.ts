// How reports reach the server.
import { apiClientProvider } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, telemetryAppVersion } from '#core/state/environment.ts';

export type Post = (path: string, body: object, timeoutMs?: number) => Promise<unknown>;

/**
 * The store is looked up at each call, so reporters can be built before it starts. Without a
 * timeout the options stay empty instead of carrying an undefined timeoutMs.
 */
export const post: Post = (path, body, timeoutMs) =>
  appStore()
    .get(apiClientProvider)
    .request(path, body, undefined, timeoutMs === undefined ? {} : { timeoutMs });

export const appInUse = () => ({
  platform: 'android',
  version: telemetryAppVersion(appStore().get(appEnvironmentProvider)),
});
