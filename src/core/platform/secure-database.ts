// The browser's private database for what must never lie in the open: keys that cannot be taken out, and texts that
// one of them encrypted.

const stores = ['keys', 'values'] as const;
type StoreName = (typeof stores)[number];

export interface SecureDatabase {
  read<T>(store: StoreName, key: string): Promise<T | undefined>;
  /** Resolves once the change is safe on the disk; undefined deletes. */
  write(store: StoreName, key: string, value: unknown): Promise<void>;
}

export function openSecureDatabase(name = 'varnu.secure'): SecureDatabase {
  let connection = connect(name);

  async function begin(store: StoreName, mode: IDBTransactionMode) {
    const present = connection;
    const beginOn = (database: IDBDatabase) => database.transaction(store, mode, { durability: 'strict' });
    try {
      return beginOn(await present);
    } catch {
      // An iPhone closes the connection while the app sleeps.
      if (connection === present) connection = connect(name);
      return beginOn(await connection);
    }
  }
  return {
    read: async (store, key) => answerOf((await begin(store, 'readonly')).objectStore(store).get(key)),
    async write(store, key, value) {
      const transaction = await begin(store, 'readwrite');
      if (value === undefined) transaction.objectStore(store).delete(key);
      else transaction.objectStore(store).put(value, key);
      await new Promise<void>((resolve, reject) => {
        transaction.oncomplete = () => resolve();
        transaction.onabort = () => reject(transaction.error);
      });
    },
  };
}

function connect(name: string): Promise<IDBDatabase> {
  const request = indexedDB.open(name, 1);
  request.onupgradeneeded = () => {
    for (const store of stores) request.result.createObjectStore(store);
  };
  return answerOf(request);
}

const answerOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
