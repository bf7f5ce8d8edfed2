// Whether this phone may sign in by fingerprint, and whether the person still wants to be told about it.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { authApi, type BiometricCredential, biometricLogin } from '#core/auth/index.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { digitFlag, prefAtom } from '#core/state/preferences.ts';

const checks = atom(0);

/** Looks again, after the phone was registered or removed. */
export const checkFingerprintProvider = atom(null, (get, set) => set(checks, get(checks) + 1));

/** Undefined until the phone has answered. */
export const hasFingerprintProvider = unwrap(
  atom((get) => {
    get(checks);
    return biometricLogin.checkEnrollment();
  }),
  (earlier) => earlier,
);

/** All phones that may sign in so. */
export const fingerprintDevicesProvider = serverSnapshot<readonly BiometricCredential[]>({
  load: () => authApi.listBiometricCredentials(),
  freshFor: 0,
});

/** The person left the introduction without turning it on. */
export const declinedFingerprintProvider = prefAtom('biometric.guidedHintDeclined', digitFlag, false);

export const fingerprintHintProvider = atom(
  (get) => biometricLogin.isSupported() && !get(declinedFingerprintProvider) && get(hasFingerprintProvider) === false,
);
