// Where a person is signed in, and the devices whose fingerprint opens the app.
import { date, flag, id, record, text, textOr } from '../record.ts';

export const SessionDto = record('SessionDto', {
  id: textOr(''),
  ip: textOr(''),
  userAgent: textOr(''),
  createdAt: date,
  isRevoked: flag(),
  isExpired: flag(),
  isCurrent: flag(),
});
export type SessionDto = ReturnType<typeof SessionDto.read>;

export const BiometricCredentialDto = record('BiometricCredentialDto', {
  id,
  credentialId: id,
  deviceName: textOr(''),
  platform: textOr(''),
  lastUsedAt: text,
  createdAt: text,
});
export type BiometricCredentialDto = ReturnType<typeof BiometricCredentialDto.read>;
