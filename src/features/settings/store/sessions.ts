// Where the account is signed in. Only the server knows.
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { date, flag, record, textOr } from '#core/model/record.ts';
import { accepted, apiClientProvider, guardApiCall, resourceApi } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

const LoginSession = record('LoginSession', {
  id: textOr(''),
  ip: textOr(''),
  userAgent: textOr(''),
  createdAt: date,
  isRevoked: flag(),
  isExpired: flag(),
  isCurrent: flag(),
});
export type LoginSession = ReturnType<typeof LoginSession.read>;

const { fetchAll } = resourceApi('profile/sessions', LoginSession.read);

/** Somebody may sign in at any time: each look asks anew. */
export const sessionsProvider = serverSnapshot<readonly LoginSession[]>({ load: () => fetchAll(), freshFor: 0 });

export const endOtherSessions = () =>
  guardApiCall(accepted, () => appStore().get(apiClientProvider).delete('/profile/sessions/revoke-all'));
