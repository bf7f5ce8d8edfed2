// Secrets at rest: texts encrypted under a key that the browser keeps and never gives out.
import { openSecureDatabase, type SecureDatabase } from './secure-database.ts';

interface SealedText {
  readonly iv: Uint8Array<ArrayBuffer>;
  readonly bytes: ArrayBuffer;
}

export interface SecureStorage {
  read(name: string): Promise<string | undefined>;
  /** Writes are carried out in the order of their calls. An undefined value deletes. */
  write(name: string, value: string | undefined): Promise<void>;
}

export async function openSecureStorage(databaseName?: string): Promise<SecureStorage> {
  const database = openSecureDatabase(databaseName);
  const key = (await database.read<CryptoKey>('keys', 'storage')) ?? (await makeKey(database));
  let last: Promise<void> = Promise.resolve();

  async function store(name: string, value: string | undefined) {
    await database.write('values', name, value === undefined ? undefined : await seal(key, name, value));
  }
  return {
    async read(name) {
      await last;
      const sealed = await database.read<SealedText>('values', name);
      return sealed && unseal(key, name, sealed);
    },
    write(name, value) {
      const written = last.then(() => store(name, value));
      last = written.catch(() => {});
      return written;
    },
  };
}

async function makeKey(database: SecureDatabase) {
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  await database.write('keys', 'storage', key);
  return key;
}

// The name is sealed along with its text, so an entry moved under another name does not open.
const sealing = (name: string, iv: SealedText['iv']) => ({
  name: 'AES-GCM',
  iv,
  additionalData: new TextEncoder().encode(name),
});

async function seal(key: CryptoKey, name: string, value: string): Promise<SealedText> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  return { iv, bytes: await crypto.subtle.encrypt(sealing(name, iv), key, new TextEncoder().encode(value)) };
}

/** A text that no longer opens counts as absent: the person signs in again instead of facing a dead start. */
async function unseal(key: CryptoKey, name: string, { iv, bytes }: SealedText): Promise<string | undefined> {
  try {
    return new TextDecoder().decode(await crypto.subtle.decrypt(sealing(name, iv), key, bytes));
  } catch (error) {
    console.warn(`the stored secret ${name} could not be opened`, error);
  }
}
