// The server's calls about one's own account: signing in, which goes without the bearer token, and what a signed-in
// person changes.
import { flag, id, int, intOrNull, record, text, textMust, textOr } from '#core/model/record.ts';
import {
  AuthSession,
  accepted,
  apiClientProvider,
  apiPath,
  guardApiCall,
  type RequestOptions,
  resourceApi,
} from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

const MobileCheckResult = record('MobileCheckResult', {
  exists: flag(),
  hasPassword: flag(),
  expiresIn: intOrNull,
  message: text,
});

const CodeRequestResult = record('CodeRequestResult', { expiresIn: int(), message: text });

const BiometricChallenge = record('BiometricChallenge', { nonce: textMust, expiresAt: text, expiresIn: int() });

export const BiometricCredential = record('BiometricCredential', {
  id,
  credentialId: id,
  deviceName: textOr(''),
  platform: textOr(''),
  lastUsedAt: text,
  createdAt: text,
});
export type BiometricCredential = ReturnType<typeof BiometricCredential.read>;

const biometricCredentials = resourceApi('auth/biometric/credentials', BiometricCredential.read);

const client = () => appStore().get(apiClientProvider);

function post<T>(
  path: string,
  body: object,
  read: (value: unknown) => T,
  options: RequestOptions = { skipAuth: true },
) {
  return guardApiCall(read, () => client().request(path, body, undefined, options));
}

export interface BiometricRegistration {
  readonly credentialId: string;
  readonly publicKey: string;
  readonly algorithm: string;
  readonly deviceName: string;
  readonly platform: string;
}

export interface ProfileEdits {
  readonly firstName: string;
  readonly lastName: string | null;
  readonly mobile: string;
  readonly currencyId?: string | undefined;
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
  listBiometricCredentials: () => biometricCredentials.fetchAll(),
  deleteBiometricCredential: (id: string) =>
    guardApiCall(accepted, () => client().delete(apiPath`/auth/biometric/credentials/${id}`)),
  requestPasswordResetCode: (mobile: string) =>
    post('/auth/forgot-password/mobile/request', { mobile }, CodeRequestResult.read),
  verifyPasswordResetCode: (mobile: string, code: string) =>
    post('/auth/forgot-password/mobile/verify', { mobile, code }, accepted),
  /** Ends the other sessions; who is signed in here stays so. */
  finishPasswordReset: (mobile: string, code: string, password: string) =>
    post('/auth/forgot-password/mobile/finish', { mobile, code, password }, accepted, {}),
  updateProfile: ({ lastName, ...edits }: ProfileEdits) =>
    post('/profile', { ...edits, lastName: lastName ?? undefined }, accepted, {}),
  /** For an account that has no password yet. */
  setPassword: (password: string) =>
    post('/profile/set-password', { password, confirmPassword: password }, accepted, {}),
  changePassword: (currentPassword: string, password: string) =>
    post('/profile/change-password', { currentPassword, password, confirmPassword: password }, accepted, {}),
};
