// What the server answers to every call that signs a person in, and to a token refresh.
import { flag, id, raw, record, text, textMust } from '#core/model/record.ts';

export const AuthSession = record('AuthSession', {
  userId: id,
  firstName: textMust,
  mobile: textMust,
  token: textMust,
  refreshToken: text,
  lastName: text,
  expration: text,
  hasPassword: flag(),
  /** How the person came to know the app; null while that question is open. */
  manbaAshnaei: text,
  hasData: flag(true),
  hasHesabBanki: flag(true),
  rank: raw,
});
export type AuthSession = ReturnType<typeof AuthSession.read>;
