// Where the account is signed in. Only the server knows.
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

export const fetchSessions = () => resourceApi('profile/sessions', LoginSession.read).fetchAll();

export const endOtherSessions = () =>
  guardApiCall(accepted, () => appStore().get(apiClientProvider).delete('/profile/sessions/revoke-all'));
