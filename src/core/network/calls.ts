// The usual ways to ask the server and to tell it something. They never throw: see guardApiCall.
import { appStore } from '#core/state/app-store.ts';
import { apiClientProvider, type Query, type RequestOptions } from './api-client.ts';
import { guardApiCall } from './api-result.ts';

/** For calls whose answer only matters as a yes. */
export const accepted = (): true => true;

export const ask = <T>(read: (answer: unknown) => T, path: string, query?: Query, options?: RequestOptions) =>
  guardApiCall(read, () => appStore().get(apiClientProvider).get(path, query, options));

/** The operation id of a change, alone or with what else its request needs, such as the signal that ends it. */
export type Attempt = string | RequestOptions;

export const attemptOptions = (attempt: Attempt = {}): RequestOptions =>
  typeof attempt === 'string' ? { opId: attempt } : attempt;

/** Without an operation id it is not sent again after silence, since it may have arrived. */
export const post = <T>(read: (answer: unknown) => T, path: string, body: unknown = {}, attempt?: Attempt) =>
  guardApiCall(read, () => appStore().get(apiClientProvider).request(path, body, undefined, attemptOptions(attempt)));
