// Keys that only the person's finger or face can use. The browser keeps them and never gives out the secret half; a
// question on the phone's screen stands in for the sensor. A test plays it through `varnuPhone.biometric`.
import { phone } from './phone.ts';
import { askOnPhone } from './phone-screen.ts';
import { openSecureDatabase } from './secure-database.ts';

export interface BiometricKeyPair {
  readonly publicKey: string;
  /** The name under which the phone keeps the pair. */
  readonly alias: string;
  readonly algorithm: string;
}

export type BiometricErrorCode = 'keyInvalidated' | 'userCancel' | 'notEnrolled' | 'unavailable' | 'registerFailed';

export class BiometricError extends Error {
  override readonly name = 'BiometricError';
  readonly code: BiometricErrorCode;

  constructor(code: BiometricErrorCode) {
    super(code);
    this.code = code;
  }
}

export const biometric = {
  isSupported: true,
  /** When set, the next use of a key fails with it. */
  nextError: undefined as 'userCancel' | 'keyInvalidated' | undefined,
};
Object.assign(phone, { biometric });

const curve = { name: 'ECDSA', namedCurve: 'P-256' };
const base64url = (bytes: ArrayBuffer) =>
  btoa(String.fromCharCode(...new Uint8Array(bytes)))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '');

const readKey = (alias: string) => openSecureDatabase().read<CryptoKey>('keys', alias);

export const biometricKeys = {
  isSupported: () => biometric.isSupported,

  keyExists: async (alias: string) => (await readKey(alias)) !== undefined,

  async createKeyPair(credentialId: string): Promise<BiometricKeyPair> {
    const { privateKey, publicKey } = await crypto.subtle.generateKey(curve, false, ['sign', 'verify']);
    const alias = `biometric.${credentialId}`;
    await openSecureDatabase().write('keys', alias, privateKey);
    return { alias, algorithm: 'ES256', publicKey: base64url(await crypto.subtle.exportKey('spki', publicKey)) };
  },

  /** Signs the server's challenge once the person has shown who they are. */
  async sign(alias: string, challenge: string, title: string): Promise<string> {
    const error = biometric.nextError;
    biometric.nextError = undefined;
    if (error) throw new BiometricError(error);
    const key = await readKey(alias);
    if (!key) throw new BiometricError('keyInvalidated');
    if (!(await askOnPhone('fingerprint', title))) throw new BiometricError('userCancel');
    const bytes = new TextEncoder().encode(challenge);
    return base64url(await crypto.subtle.sign({ name: 'ECDSA', hash: 'SHA-256' }, key, bytes));
  },

  deleteKeyPair: (alias: string) => openSecureDatabase().write('keys', alias, undefined),
};
