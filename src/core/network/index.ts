// The front door to the server.

export { type ApiError, ApiException, apiErrorOf, errorMessageOf, HttpClientException } from '#core/model/api-error.ts';
export { type ApiClient, apiClientProvider, type Query, type RequestOptions, sessionRefusal } from './api-client.ts';
export { apiPath } from './api-path.ts';
export {
  type ApiResult,
  changeThenRenew,
  dataOrThrow,
  guardApiCall,
  ifOffered,
  notOffered,
  type Offered,
  unwrapData,
} from './api-result.ts';
export { AuthSession } from './auth-session.ts';
export { type Attempt, accepted, ask, post } from './calls.ts';
export { sendEdit } from './edits.ts';
export { onlineProvider } from './online.ts';
export { whenReachable } from './reachable.ts';
export { type RealtimeStatus, realtimeClientProvider, whenBack } from './realtime.ts';
export { resourceApi } from './resource-api.ts';
export type { ServerEvent } from './server-events.ts';
export { openTokenStore, type TokenStore, tokenStoreProvider } from './token-store.ts';
