// Signing in with a fingerprint or face: a key on this phone answers the server's challenge.
import { newId } from '#core/model/ids.ts';
import { looksUnnamed } from '#core/model/mobile-number.ts';
import { record, textOr } from '#core/model/record.ts';
import type { ApiResult, AuthSession } from '#core/network/index.ts';
import { BiometricError, biometricKeys } from '#core/platform/biometric.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { json, kvStoreProvider } from '#core/state/preferences.ts';
import type { SessionUser } from '#core/state/session.ts';
import { authApi } from './auth-api.ts';
import { signIn } from './session.ts';

const platform = 'android';
const enrollmentKey = 'biometric.enrollment';
const declinedKey = 'biometric.enrollPromptDismissed';

const Enrollment = record('BiometricEnrollment', {
  credentialId: textOr(''),
  alias: textOr(''),
  userId: textOr(''),
  displayName: textOr(''),
  platform: textOr(''),
});
const enrollments = json(Enrollment.read);

const preferences = () => appStore().get(kvStoreProvider);
const readEnrollment = () => enrollments.read(preferences(), enrollmentKey);

export const biometricLogin = {
  isSupported: biometricKeys.isSupported,

  /** Tells this phone among the registered ones. */
  credentialId: () => readEnrollment()?.credentialId,

  /** Whether this phone holds a key that still works; the memory of a lost one is dropped. */
  async checkEnrollment(): Promise<boolean> {
    const enrollment = readEnrollment();
    if (!enrollment || !biometricKeys.isSupported()) return false;
    const exists = await biometricKeys.keyExists(enrollment.alias).catch(() => false);
    if (!exists) await preferences().remove(enrollmentKey);
    return exists;
  },

  async shouldOfferEnrollment(): Promise<boolean> {
    if (preferences().getString(declinedKey) === '1' || !biometricKeys.isSupported()) return false;
    return !(await biometricLogin.checkEnrollment());
  },

  dismissEnrollPrompt: () => preferences().setString(declinedKey, '1'),

  /** Needs a signed-in person; throws a BiometricError when it cannot be done. */
  async enroll({ userId, firstName, lastName, mobile }: SessionUser): Promise<void> {
    if (!biometricKeys.isSupported()) throw new BiometricError('unavailable');
    const credentialId = newId();
    const { alias, algorithm, publicKey } = await biometricKeys.createKeyPair(credentialId);
    const deviceName = tr('دستگاه اندروید', 'Android device', 'جهاز أندرويد');
    const registered = await authApi.registerBiometric({ credentialId, publicKey, algorithm, deviceName, platform });
    if (!registered.ok) {
      await biometricKeys.deleteKeyPair(alias);
      throw new BiometricError('registerFailed');
    }
    const displayName = looksUnnamed(firstName) ? mobile : `${firstName} ${lastName ?? ''}`.trim();
    await enrollments.write(preferences(), enrollmentKey, { credentialId, alias, userId, displayName, platform });
    await preferences().remove(declinedKey);
  },

  /** The key goes from the phone in any case, and from the server's list when that can be reached. */
  async disable(): Promise<void> {
    const enrollment = readEnrollment();
    if (!enrollment) return;
    const known = await authApi.listBiometricCredentials();
    const own = known.ok && known.value.find(({ credentialId }) => credentialId === enrollment.credentialId);
    if (own) await authApi.deleteBiometricCredential(own.id);
    await biometricKeys.deleteKeyPair(enrollment.alias);
    await preferences().remove(enrollmentKey);
  },

  /** Throws a BiometricError when the phone does not sign; what the server refuses is a failed result. */
  async signIn(): Promise<ApiResult<AuthSession>> {
    const enrollment = readEnrollment();
    if (!enrollment) throw new BiometricError('notEnrolled');
    const { credentialId, alias, displayName } = enrollment;
    const challenge = await authApi.biometricChallenge(credentialId);
    if (!challenge.ok) return challenge;
    if (!challenge.value.nonce) return { ok: false, error: { kind: 'unknown', cause: 'an empty challenge' } };
    const signature = await biometricKeys
      .sign(alias, challenge.value.nonce, displayName || tr('ورود', 'Sign in', 'تسجيل الدخول'))
      .catch(async (error) => {
        if (error instanceof BiometricError && error.code === 'keyInvalidated')
          await preferences().remove(enrollmentKey);
        throw error;
      });
    const verified = await authApi.biometricVerify(credentialId, signature);
    if (verified.ok) await signIn(verified.value);
    return verified;
  },
};
