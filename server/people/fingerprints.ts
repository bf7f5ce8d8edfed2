// Sign-in by fingerprint: the phone keeps a private key behind its reader and proves it by signing a fresh challenge.
import { createPublicKey, randomBytes, verify } from 'node:crypto';
import { newId } from '#core/model/ids.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';

/**
 * Keeps public keys in the fingerprint table and turns a signed challenge into a person's id. A
 * device is registered first; each sign-in then asks for a challenge and hands its signature to
 * verify. Open challenges live only in this instance's memory, so a restart voids them, and both
 * steps must reach the same instance.
 */
const challengeSeconds = 60;

export interface Registration {
  readonly credentialId: string;
  /** The SubjectPublicKeyInfo of a P-256 key, in base64url. */
  readonly publicKey: string;
  readonly deviceName: string;
  readonly platform: string;
}

export class Fingerprints {
  readonly #db: Database;
  readonly #challenges = new Map<string, { readonly nonce: string; readonly until: number }>();

  constructor(db: Database) {
    this.#db = db;
  }

  register(personId: string, { credentialId, publicKey, deviceName, platform }: Registration) {
    // The key is parsed before it is stored, so verify can later read what the row holds.
    if (!credentialId || !readKey(publicKey)) throw unusableKey;
    const createdAt = new Date().toISOString();
    const { changes } = this.#db.sql.run`
      INSERT INTO fingerprint (credentialId, id, personId, publicKey, deviceName, platform, createdAt)
      VALUES (${credentialId}, ${newId()}, ${personId}, ${publicKey}, ${deviceName}, ${platform}, ${createdAt})
      ON CONFLICT DO NOTHING`;
    // On a conflict no row is written: the earlier registration keeps its person and key, and the
    // newcomer is refused.
    if (changes === 0) throw unusableKey;
  }

  challenge(credentialId: string) {
    if (!this.#find(credentialId)) throw unknownDevice;
    const nonce = randomBytes(32).toString('base64url');
    const until = Date.now() + challengeSeconds * 1000;
    // A second request replaces the first nonce, so only the newest one can be answered.
    this.#challenges.set(credentialId, { nonce, until });
    return { nonce, expiresAt: new Date(until).toISOString(), expiresIn: challengeSeconds };
  }

  /** The person whose key signed the last challenge of the credential. A challenge can be answered once. */
  verify(credentialId: string, signature: string): string {
    const asked = this.#challenges.get(credentialId);
    // Removed before anything is checked, so a wrong signature uses the challenge up too.
    this.#challenges.delete(credentialId);
    const kept = this.#find(credentialId);
    const key = kept && readKey(kept.publicKey);
    // A challenge made at 0 ms still passes at 59,999 and fails at 60,000.
    if (!asked || !key || asked.until <= Date.now()) throw unknownDevice;
    // What is signed is the nonce's text, 43 characters for 32 random bytes, not the decoded
    // bytes. The signature is r and s side by side, 64 bytes, not DER.
    const isValid = verify(
      'sha256',
      Buffer.from(asked.nonce),
      { key, dsaEncoding: 'ieee-p1363' },
      Buffer.from(signature, 'base64url'),
    );
    if (!isValid) throw unknownDevice;
    this.#db.sql
      .run`UPDATE fingerprint SET lastUsedAt = ${new Date().toISOString()} WHERE credentialId = ${credentialId}`;
    return kept.personId;
  }

  list = (personId: string) =>
    this.#db.sql.all`
      SELECT id, credentialId, deviceName, platform, createdAt, lastUsedAt FROM fingerprint
      WHERE personId = ${personId} ORDER BY createdAt DESC`;

  remove(personId: string, id: string) {
    // Takes the row's id or the credential's; personId keeps the deletion to that person's own
    // rows.
    this.#db.sql.run`DELETE FROM fingerprint WHERE personId = ${personId} AND (id = ${id} OR credentialId = ${id})`;
  }

  removeAll(personId: string) {
    this.#db.sql.run`DELETE FROM fingerprint WHERE personId = ${personId}`;
  }

  #find = (credentialId: string) =>
    this.#db.sql.get`SELECT personId, publicKey FROM fingerprint WHERE credentialId = ${credentialId}` as
      | { readonly personId: string; readonly publicKey: string }
      | undefined;
}

function readKey(spki: string) {
  try {
    const key = createPublicKey({ key: Buffer.from(spki, 'base64url'), format: 'der', type: 'spki' });
    // prime256v1 is OpenSSL's name for P-256. Other keys give undefined, as does malformed input,
    // on which createPublicKey throws.
    return key.asymmetricKeyDetails?.namedCurve === 'prime256v1' ? key : undefined;
  } catch {}
}

const unusableKey = new Refusal(422, (t) =>
  t(
    'این دستگاه را نمی‌شود برای ورود با اثر انگشت ثبت کرد.',
    'This device can’t be registered for fingerprint sign-in.',
    'لا يمكن تسجيل هذا الجهاز للدخول ببصمة الإصبع.',
  ),
);
const unknownDevice = new Refusal(422, (t) =>
  t(
    'ورود با اثر انگشت انجام نشد. با کد یا رمز وارد شو.',
    'Fingerprint sign-in didn’t work. Sign in with a code or your password.',
    'تعذّر الدخول ببصمة الإصبع. سجّل الدخول برمز أو بكلمة المرور.',
  ),
);
