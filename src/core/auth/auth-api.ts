// The server's calls about one's own account: signing in, which goes without the bearer token, and what a signed-in
// person changes.

import { flag, id, int, intOrNull, record, text, textMust, textOr } from '#core/model/record.ts';
import type { ProfileTerms } from '#core/model/records/profile-terms.ts';
import {
  type Attempt,
  AuthSession,
  accepted,
  apiClientProvider,
  apiPath,
  guardApiCall,
  post,
  resourceApi,
  sendEdit,
} from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

/**
 * Pairs each path with a reader for its answer, or with accepted where no record is read from it.
 * Calls made before signing in go through knock, which leaves out the token; the others go as the
 * signed-in person. A successful sign-in gives back an AuthSession but does not start it: the
 * caller does that, as biometricLogin does by handing it to signIn.
 */
const MobileCheckResult = record('MobileCheckResult', {
  exists: flag(),
  hasPassword: flag(),
  expiresIn: intOrNull,
  message: text,
});

const CodeRequestResult = record('CodeRequestResult', { expiresIn: int(), message: text });

/**
 * The nonce is what the phone's key signs. biometricLogin.signIn stops at an empty one before it
 * asks for a signature.
 */
const BiometricChallenge = record('BiometricChallenge', { nonce: textMust, expiresAt: text, expiresIn: int() });

/**
 * Two ids that must not be mixed up: credentialId was made on the phone when it enrolled, while id
 * is what deleteBiometricCredential takes. biometricLogin.disable finds its entry by the first and
 * deletes by the second.
 */
export const BiometricCredential = record('BiometricCredential', {
  id,
  credentialId: id,
  deviceName: textOr(''),
  platform: textOr(''),
  lastUsedAt: text,
  createdAt: text,
});
/**
 * Shares its name with the record above, so one import gives both reader and type, and a field
 * added there appears here too.
 */
export type BiometricCredential = ReturnType<typeof BiometricCredential.read>;

const biometricCredentials = resourceApi('auth/biometric/credentials', BiometricCredential.read);

/** Before anybody is signed in. */
const knock = <T>(read: (answer: unknown) => T, path: string, body: object) =>
  post(read, path, body, { skipAuth: true });

/**
 * Sent as the body just as it is, so these field names are the ones the server receives.
 */
export interface BiometricRegistration {
  readonly credentialId: string;
  readonly publicKey: string;
  readonly algorithm: string;
  readonly deviceName: string;
  readonly platform: string;
}

export const authApi = {
  /** For a number that the server does not know yet, this also sends the code that registers it. */
  checkMobile: (mobile: string) => knock(MobileCheckResult.read, '/auth/mobile/check', { mobile }),
  requestLoginCode: (mobile: string) => knock(CodeRequestResult.read, '/auth/login/mobile/request', { mobile }),
  verifyLoginCode: (mobile: string, code: string) =>
    knock(AuthSession.read, '/auth/login/mobile/verify', { mobile, code }),
  // Has no request call of its own: the code it takes was sent by checkMobile for a number not yet
  // known.
  verifyRegisterCode: (mobile: string, code: string) =>
    knock(AuthSession.read, '/auth/register/mobile/verify', { mobile, code }),
  signInWithPassword: (mobile: string, password: string) =>
    knock(AuthSession.read, '/auth/login', { mobile, password }),
  biometricChallenge: (credentialId: string) =>
    knock(BiometricChallenge.read, '/auth/biometric/challenge', { credentialId }),
  // The signature must be over the nonce that biometricChallenge gave for the same credentialId.
  biometricVerify: (credentialId: string, signature: string) =>
    knock(AuthSession.read, '/auth/biometric/verify', { credentialId, signature }),
  // Goes with the token, since a key is registered for somebody already signed in. The
  // credentialId travels in the body and also as the last argument of post, where changePassword
  // hands over its attempt.
  registerBiometric: (registration: BiometricRegistration) =>
    post(accepted, '/auth/biometric/register', registration, registration.credentialId),
  listBiometricCredentials: () => biometricCredentials.fetchAll(),
  // The client is looked up in the store when the call is made, not when this module loads, so the
  // store need not have started by then.
  deleteBiometricCredential: (id: string) =>
    guardApiCall(accepted, () => appStore().get(apiClientProvider).delete(apiPath`/auth/biometric/credentials/${id}`)),
  requestPasswordResetCode: (mobile: string) =>
    knock(CodeRequestResult.read, '/auth/forgot-password/mobile/request', { mobile }),
  // Brings no session and no token for the next step: finishPasswordReset sends the same code
  // again, so the caller has to keep it until then.
  verifyPasswordResetCode: (mobile: string, code: string) =>
    knock(accepted, '/auth/forgot-password/mobile/verify', { mobile, code }),
  /** Ends the other sessions; who is signed in here stays so. */
  finishPasswordReset: (mobile: string, code: string, password: string) =>
    post(accepted, '/auth/forgot-password/mobile/finish', { mobile, code, password }),
  /** @param opened whose changes these are, as the person saw themselves when they began */
  updateProfile: (
    opened: object,
    before: ProfileTerms,
    edited: ProfileTerms,
    { mobile, signal }: { readonly mobile: string; readonly signal?: AbortSignal | undefined },
  ) =>
    sendEdit(opened, { ...before }, { ...edited }, (body) =>
      post(accepted, '/profile', { ...body, mobile, lastName: edited.lastName ?? undefined }, { signal }),
    ),
  /** For an account that has no password yet. */
  setPassword: (password: string, attempt: Attempt) =>
    post(accepted, '/profile/set-password', { password, confirmPassword: password }, attempt),
  // The confirmation is filled from the same value, so the server cannot notice a slip in typing;
  // comparing two entries has to happen before this call.
  changePassword: (currentPassword: string, password: string, attempt: Attempt) =>
    post(accepted, '/profile/change-password', { currentPassword, password, confirmPassword: password }, attempt),
};
