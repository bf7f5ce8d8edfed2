// The server's sign-in calls. All but the registration of a fingerprint go without the bearer token.
import { flag, id, int, intOrNull, record, text } from '#core/model/record.ts';
import { AuthSession, accepted, apiClientProvider, guardApiCall, type RequestOptions } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

const MobileCheckResult = record('MobileCheckResult', {
  exists: flag(),
  hasPassword: flag(),
  expiresIn: intOrNull,
});

const CodeRequestResult = record('CodeRequestResult', { expiresIn: int() });

const BiometricChallenge = record('BiometricChallenge', { nonce: id, expiresAt: text, expiresIn: int() });

function post<T>(
  path: string,
  body: object,
  read: (value: unknown) => T,
  options: RequestOptions = { skipAuth: true },
) {
  return guardApiCall(read, () => appStore().get(apiClientProvider).request(path, body, undefined, options));
}

export interface BiometricRegistration {
  readonly credentialId: string;
  readonly publicKey: string;
  readonly algorithm: string;
  readonly deviceName: string;
  readonly platform: string;
}

export const authApi = {
  /** For a number that the server does not know yet, this also sends the code that registers it. */
  checkMobile: (mobile: string) => post('/auth/mobile/check', { mobile }, MobileCheckResult.read),
  requestLoginCode: (mobile: string) => post('/auth/login/mobile/request', { mobile }, CodeRequestResult.read),
  verifyLoginCode: (mobile: string, code: string) =>
    post('/auth/login/mobile/verify', { mobile, code }, AuthSession.read),
  verifyRegisterCode: (mobile: string, code: string) =>
    post('/auth/register/mobile/verify', { mobile, code }, AuthSession.read),
  signInWithPassword: (mobile: string, password: string) => post('/auth/login', { mobile, password }, AuthSession.read),
  biometricChallenge: (credentialId: string) =>
    post('/auth/biometric/challenge', { credentialId }, BiometricChallenge.read),
  biometricVerify: (credentialId: string, signature: string) =>
    post('/auth/biometric/verify', { credentialId, signature }, AuthSession.read),
  registerBiometric: (registration: BiometricRegistration) =>
    post('/auth/biometric/register', registration, accepted, {}),
  requestPasswordResetCode: (mobile: string) =>
    post('/auth/forgot-password/mobile/request', { mobile }, CodeRequestResult.read),
  verifyPasswordResetCode: (mobile: string, code: string) =>
    post('/auth/forgot-password/mobile/verify', { mobile, code }, accepted),
  finishPasswordReset: (mobile: string, code: string, password: string) =>
    post('/auth/forgot-password/mobile/finish', { mobile, code, password }, accepted),
};
